/*
 * Feeds arbitrary bytes to the table reader, first as a plain table and then as a sliced one, with
 * the column types of every_type. Only a TableError counts as a rejection; another exception or an
 * abort ends the run.
 */
#include <cstdlib>

#include "Model/Config/Category.h"

using namespace Model;

namespace {

struct every_type {
    std::int32_t Id;
    std::int64_t big;
    float part;
    double fine;
    std::string text;
    std::vector<std::int32_t> numbers;
    std::vector<std::int64_t> bigs;
    std::vector<float> parts;
    std::vector<double> fines;
    Lazy<std::vector<std::string>> texts;
    std::vector<std::vector<std::int32_t>> lists;
    using columns = Columns<&every_type::Id, &every_type::big, &every_type::part, &every_type::fine,
                            &every_type::text, &every_type::numbers, &every_type::bigs, &every_type::parts,
                            &every_type::fines, &every_type::texts, &every_type::lists>;
};

}  // namespace

// A table or a catalog: it must be rejected, or all of its rows can be read.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const RowType type = RowTypeOf<every_type>();
    // The requested name is ignored: each read returns the whole input, zero bytes included.
    const ReadAsset read = [&](const std::string&) { return std::string(data, data + size); };
    for (const bool sliced : {false, true}) {
        try {
            DataConfig announced = type.table;
            // The announced types come from the input itself. If that already throws, this pass
            // ends before a Category is made.
            announced.fieldTypes = Table("table", read("")).FieldTypes();
            announced.slicedTable = sliced;
            Category table(type, announced, read);
            // Ten bytes of input may not yield eleven texts.
            for (const void* row : table.GetAll())
                if (static_cast<const every_type*>(row)->texts->size() > size) std::abort();
            table.TryGet(1);
            table.TryGet("1");
        } catch (const TableError&) {
        }
    }
    return 0;
}
