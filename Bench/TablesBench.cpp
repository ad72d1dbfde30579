/*
 * Compares Model::ConfigTables with the hand-written reader Plain in three tasks: opening a table,
 * reading its rows once, and reading them again. Files writes the table to a temporary folder with
 * the same writer and column lists that the program's row types provide, and both sides load it
 * through Files::Read. The results come in pairs, so that each task can be judged by the ratio of
 * its two times.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <random>
#include <unordered_map>

#include "Hotfix/Config/Rows/Battle.h"
#include "Model/Config/ConfigTables.h"

// A table of 20,000 rows, compared with hand-written code. Opening it and reading all rows once must stay
// within 2 times that code's time. Reading a row again must cost one lookup.
namespace {

using Hotfix::skill_proto;

constexpr int rowCount = 20'000;
// Leaves gaps between the ids, so a row can't be found by using its id as an index. Rows 0, 1 and
// 2 have the ids 1000, 1007 and 1014, and the last has 140993.
int IdOf(int row) { return 1000 + 7 * row; }

// Owns the table files for the life of the process. The process id in the folder's name keeps
// simultaneous runs apart.
class Files {
public:
    Files() {
        // Otherwise memory is randomly returned to the system during one of the measurements.
        mallopt(M_TRIM_THRESHOLD, 1 << 30);
        mallopt(M_MMAP_THRESHOLD, 1 << 30);
        const Model::DataConfig table = Model::RowTypeOf<skill_proto>().table;
        Model::TableWriter skills(table);
        for (int i = 0; i < rowCount; ++i) {
            // The lists and texts give the decoders columns of different shapes. Fields that
            // aren't named here, such as cd, keep their defaults.
            const skill_proto skill{.Id = IdOf(i),
                                    .c_name = "skill_name_" + std::to_string(i),
                                    .c_des = "skill_description_" + std::to_string(i),
                                    .c_skill_icon = "icon",
                                    .dmg_rate_list = {1000, 1500, 2000},
                                    .buff_list = {i},
                                    .passive_attr_add = {{10, 100}, {20, 5}}};
            Write(skill, skills.AddRow());
        }
        Model::TableWriter dataConfig(Model::RowTypeOf<Model::DataConfig>().table);
        // The description of the skill table is itself a row of data_config, so that ConfigTables
        // can look it up there.
        Write(table, dataConfig.AddRow());
        std::filesystem::create_directory(folder);
        // The temporary stream is closed at the end of the statement, so the file is complete
        // before it is read.
        std::ofstream(folder / "skill_proto") << skills.Finish();
        std::ofstream(folder / "data_config") << dataConfig.Finish();
    }
    ~Files() { std::filesystem::remove_all(folder); }

    static std::string Read(const std::string& name) {
        // Created by the first call, which writes the files, and destroyed at exit, which deletes
        // the folder.
        static const Files files;
        std::ifstream file(files.folder / name, std::ios::binary);
        std::string content(std::filesystem::file_size(files.folder / name), '\0');
        file.read(content.data(), static_cast<std::streamsize>(content.size()));
        return content;
    }

private:
    template <class Row>
    static void Write(const Row& row, Model::ByteArray& bytes) {
        // Writes the values in the order of the column list. Plain::Decode walks the same list,
        // which keeps writer and reader in step.
        Row::columns::ForEach(row, [&](const auto& value) { bytes.Write(value); });
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("tables-" + std::to_string(getpid()));
};

// The hand-written code. It doesn't check its input.
struct Plain {
    explicit Plain(std::string file) : content(std::move(file)) {
        at = content.data();
        // Skips a count and that many 4-byte values. The right side of += is evaluated first, so
        // at has already moved past the count when the distance is added.
        at += 4 * Next<int>();
        // Skips names with a 2-byte length in front: a name of 5 characters takes 7 bytes.
        for (int names = Next<int>(); names > 0; --names) at += Next<std::uint16_t>();
        const int count = Next<int>();
        rows.reserve(count);
        // Collects the rows' offsets, which count from the start of the file. The id is read from
        // a row's first 4 bytes, so it must be the first column. Nothing else of the row is
        // decoded yet.
        for (const char* offsets = at; offsets < at + 4 * count; offsets += 4) {
            int offset, id;
            std::memcpy(&offset, offsets, 4);
            std::memcpy(&id, content.data() + offset, 4);
            rows[id] = offset;
        }
    }

    template <class T>
    T Next() {
        T value;
        // Copies the bytes because values in the file needn't be aligned for their type.
        std::memcpy(&value, at, sizeof value);
        at += sizeof value;
        return value;
    }
    // The overloads take their argument by non-constant reference, so a column of another type
    // doesn't compile until it gets its own overload.
    void Read(int& value) { value = Next<int>(); }
    void Read(std::string& value) {
        const int length = Next<std::uint16_t>();
        value.assign(at, length);
        at += length;
    }
    void Read(std::vector<int>& list) {
        list.resize(Next<int>());
        // An empty vector may have a null pointer, which memcpy doesn't accept even for zero
        // bytes.
        if (!list.empty()) std::memcpy(list.data(), at, 4 * list.size());
        at += 4 * list.size();
    }
    // A count, followed by the lists with their own counts. {{10, 100}, {20, 5}} takes 4 + 12 + 12
    // = 28 bytes.
    void Read(std::vector<std::vector<int>>& lists) {
        lists.resize(Next<int>());
        for (auto& list : lists) Read(list);
    }

    // Jumps to the row's offset and reads its columns in order. The id must be one of those found
    // by the constructor.
    std::unique_ptr<skill_proto> Decode(int id) {
        auto row = std::make_unique<skill_proto>();
        at = content.data() + rows.find(id)->second;
        skill_proto::columns::ForEach(*row, [this](auto& value) { Read(value); });
        return row;
    }

    std::string content;
    // The reading position within content. The constructor and Decode set it before they read, so
    // rows can be decoded in any order.
    const char* at;
    std::unordered_map<int, int> rows;
};

void OpenByHand(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Plain(Files::Read("skill_proto")).rows.size());
}
void Open(benchmark::State& state) {
    // The ids start at 1000, so 0 matches no row: this opens the table without decoding one of its
    // rows.
    for (auto _ : state) benchmark::DoNotOptimize(Model::ConfigTables(&Files::Read).Get<skill_proto>(0));
}

void ReadAllByHand(benchmark::State& state) {
    for (auto _ : state) {
        Plain table(Files::Read("skill_proto"));
        // Keeps the rows until the iteration ends, so freeing them is part of the time.
        std::vector<std::unique_ptr<skill_proto>> rows;
        for (int i = 0; i < rowCount; ++i) rows.push_back(table.Decode(IdOf(i)));
    }
}
void ReadAll(benchmark::State& state) {
    for (auto _ : state) {
        // New tables in each iteration, so that each row is read for the first time.
        Model::ConfigTables tables(&Files::Read);
        for (int i = 0; i < rowCount; ++i) tables.Get<skill_proto>(IdOf(i));
    }
}

std::vector<int> ShuffledIds() {
    std::vector<int> ids(rowCount);
    for (int i = 0; i < rowCount; ++i) ids[i] = IdOf(i);
    // The fixed seed gives both benchmarks the same order. Shuffling keeps them from profiting
    // from neighbouring rows.
    std::shuffle(ids.begin(), ids.end(), std::mt19937(1));
    return ids;
}
void ReadAgainByHand(benchmark::State& state) {
    Plain table(Files::Read("skill_proto"));
    std::unordered_map<int, std::unique_ptr<skill_proto>> rows;
    const std::vector<int> ids = ShuffledIds();
    for (int i = 0; i < rowCount; ++i) rows[IdOf(i)] = table.Decode(IdOf(i));
    // One iteration is 20,000 lookups. Reading cd touches the row itself and not just the map.
    for (auto _ : state)
        for (const int id : ids) benchmark::DoNotOptimize(rows.find(id)->second->cd);
}
void ReadAgain(benchmark::State& state) {
    Model::ConfigTables tables(&Files::Read);
    const std::vector<int> ids = ShuffledIds();
    // Reads the rows once before the timing, so that the loop measures repeated access.
    for (int i = 0; i < rowCount; ++i) tables.Get<skill_proto>(IdOf(i));
    for (auto _ : state)
        for (const int id : ids) benchmark::DoNotOptimize(tables.Get<skill_proto>(id)->cd);
}

BENCHMARK(OpenByHand);
BENCHMARK(Open);
BENCHMARK(ReadAllByHand);
BENCHMARK(ReadAll);
BENCHMARK(ReadAgainByHand);
BENCHMARK(ReadAgain);

}  // namespace
