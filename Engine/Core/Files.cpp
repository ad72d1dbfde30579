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

}  // namespace

std::string ReadFile(const std::filesystem::path& file) {
    const Descriptor in{open(file.c_str(), O_RDONLY | O_CLOEXEC)};
    if (in.number < 0) Fail(file);
    std::string bytes;
    std::array<char, 1 << 16> piece;
    while (true) {
        const ssize_t count = read(in.number, piece.data(), piece.size());
        if (count < 0) Fail(file);
        if (count == 0) return bytes;
        bytes.append(piece.data(), static_cast<std::size_t>(count));
    }
}

void ReplaceFile(const std::filesystem::path& file, std::string_view bytes, std::filesystem::perms readers) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    // In the same folder, so that the last step is a mere change of names.
    std::string fresh = file.string() + ".XXXXXX";
    const Descriptor out{mkostemp(fresh.data(), O_CLOEXEC)};
    if (out.number < 0) Fail(file);
    try {
        while (!bytes.empty()) {
            const ssize_t count = write(out.number, bytes.data(), bytes.size());
            if (count < 0) Fail(file);
            bytes.remove_prefix(static_cast<std::size_t>(count));
        }
        if (fchmod(out.number, static_cast<mode_t>(readers)) != 0 || fsync(out.number) != 0) Fail(file);
        std::filesystem::rename(fresh, file);
    } catch (...) {
        unlink(fresh.c_str());
        throw;
    }
}

}  // namespace Engine
