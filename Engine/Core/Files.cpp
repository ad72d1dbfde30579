/*
 * Reads files in pieces, and replaces them by renaming a finished temporary file over the old one.
 * ReadFile is built on ReadPieces. Both replacing functions share one template and differ in how
 * they send the written data to the disk; after a batch of ReplaceFileSoon, FlushFiles does the
 * waiting. Fail reads errno, so it has to follow the failed call directly.
 */
#include "Engine/Core/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <system_error>

namespace Engine {
namespace {

[[noreturn]] void Fail(const std::filesystem::path& file) {
    throw std::system_error(errno, std::generic_category(), file.string());
}

struct Descriptor {
    int number;
    ~Descriptor() { close(number); }
};

// `toDisk` flushes the file descriptor. Returns false if that fails.
template <class ToDisk>
void Replace(const std::filesystem::path& file, std::string_view bytes, std::filesystem::perms readers,
             const ToDisk& toDisk) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    // In the same folder, so that the final rename is atomic.
    std::string fresh = file.string() + ".XXXXXX";
    // mkostemp overwrites the X's in `fresh` with the name it chose, which the rename and the
    // cleanup below rely on.
    const Descriptor out{mkostemp(fresh.data(), O_CLOEXEC)};
    if (out.number < 0) Fail(file);
    try {
        while (!bytes.empty()) {
            // write may take fewer bytes than offered, so the loop goes on with what is left.
            const ssize_t count = write(out.number, bytes.data(), bytes.size());
            if (count < 0) Fail(file);
            bytes.remove_prefix(static_cast<std::size_t>(count));
        }
        // mkostemp creates the file for its owner only, so the permissions are set here. `toDisk`
        // runs before the rename, so that with ReplaceFile the name can't lead to content that
        // isn't flushed yet.
        if (fchmod(out.number, static_cast<mode_t>(readers)) != 0 || !toDisk(out.number)) Fail(file);
        std::filesystem::rename(fresh, file);
    } catch (...) {
        unlink(fresh.c_str());
        throw;
    }
}

}  // namespace

std::string ReadFile(const std::filesystem::path& file) {
    std::string bytes;
    std::error_code unknown;
    // The size only saves reallocations. If it is unknown or changes meanwhile, the bytes actually
    // read still decide.
    const std::uintmax_t size = std::filesystem::file_size(file, unknown);
    if (!unknown) bytes.reserve(size);
    ReadPieces(file, [&bytes](std::string_view piece) { bytes += piece; });
    return bytes;
}

void ReadPieces(const std::filesystem::path& file, const std::function<void(std::string_view)>& take) {
    const Descriptor in{open(file.c_str(), O_RDONLY | O_CLOEXEC)};
    if (in.number < 0) Fail(file);
    std::array<char, 1 << 16> piece;
    while (true) {
        const ssize_t count = read(in.number, piece.data(), piece.size());
        if (count < 0) Fail(file);
        if (count == 0) return;
        // The view points into a buffer that the next read overwrites, so `take` has to copy what
        // it wants to keep. Pieces can end anywhere, even inside a UTF-8 character.
        take({piece.data(), static_cast<std::size_t>(count)});
    }
}

void ReplaceFile(const std::filesystem::path& file, std::string_view bytes, std::filesystem::perms readers) {
    Replace(file, bytes, readers, [](int written) { return fsync(written) == 0; });
}

void ReplaceFileSoon(const std::filesystem::path& file, std::string_view bytes) {
    Replace(file, bytes, std::filesystem::perms{0644}, [](int written) {
        sync_file_range(written, 0, 0, SYNC_FILE_RANGE_WRITE);  // starts writing, for FlushFiles
        return true;
    });
}

void FlushFiles(const std::filesystem::path& folder) {
    const Descriptor disk{open(folder.c_str(), O_RDONLY | O_CLOEXEC)};
    if (disk.number < 0 || syncfs(disk.number) != 0) Fail(folder);
}

}  // namespace Engine
