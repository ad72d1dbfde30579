/*
 * Converts between a list of files and the bytes of a ZIP archive, using libzip on memory buffers.
 * UnpackBundle checks sizes and checksums while it reads; PackBundle adds all files, closes the
 * archive to produce its bytes, then reads them back from the target. The small owner types free
 * libzip's objects when an exception leaves a function. Where libzip takes over an object, the
 * owner must release it, but only after the call succeeded.
 */
#include "Engine/Assets/BundleFile.h"

#include <zip.h>

#include "Engine/Core/Files.h"

namespace Engine {
namespace {

constexpr zip_uint64_t MaxBytes = 1u << 30;  // total size of a bundle's files

struct Error {
    zip_error_t error;
    Error() { zip_error_init(&error); }
    ~Error() { zip_error_fini(&error); }
    // The exception copies the message, which the destructor may free.
    [[noreturn]] void Throw() { throw std::runtime_error(zip_error_strerror(&error)); }
};

struct Discard {
    // Drops the archive without writing it. Writing needs zip_close.
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_file_t* file) const { zip_fclose(file); }
    void operator()(zip_source_t* source) const { zip_source_free(source); }
};
using Archive = std::unique_ptr<zip_t, Discard>;
using Source = std::unique_ptr<zip_source_t, Discard>;

// Returns true for formats that are compressed already: compressing them again would only cost time.
bool IsPacked(std::string_view name) {
    return name.ends_with(".png") || name.ends_with(".ogg") || name.ends_with(".ttc");
}

// The bytes aren't copied or owned (the 0), so they must outlive the source. PackBundle relies on
// this until zip_close, which is when the contents are read.
Source MakeSource(const void* bytes, std::size_t size) {
    Error error;
    Source source(zip_source_buffer_create(bytes, size, 0, &error.error));
    if (!source) error.Throw();
    return source;
}

// The archive keeps a reference of its own to the source.
Archive Open(zip_source_t* source, int flags) {
    Error error;
    // A successful open takes over one reference, a failed one doesn't. The extra reference lets
    // PackBundle read its target after the archive is closed, and is given back on failure.
    zip_source_keep(source);
    Archive archive(zip_open_from_source(source, flags, &error.error));
    if (!archive) {
        zip_source_free(source);
        error.Throw();
    }
    return archive;
}

BundleFile Unpack(zip_t* archive, zip_uint64_t index, zip_uint64_t& bytesLeft) {
    const auto fail = [&](const std::string& name) {
        throw std::runtime_error("'" + name + "': " + zip_strerror(archive));
    };
    zip_stat_t entry;
    if (zip_stat_index(archive, index, 0, &entry) != 0) fail("#" + std::to_string(index));
    BundleFile file{entry.name, {}};
    // Compression can't exceed 1032 : 1. This catches a false size before memory is allocated for it.
    if (entry.size > bytesLeft || entry.size / 1032 > entry.comp_size) {
        throw std::runtime_error("'" + file.name + "' is too large");
    }
    bytesLeft -= entry.size;
    const std::unique_ptr<zip_file_t, Discard> in(zip_fopen_index(archive, index, 0));
    if (!in) fail(file.name);
    file.content.resize(entry.size);
    // Read one byte past the end: only then is the checksum compared.
    char end;
    // The first read fails if there is less data than stated. The second must return 0: 1 means
    // more data than stated, and a negative result an error such as a wrong checksum.
    if (zip_fread(in.get(), file.content.data(), entry.size) != static_cast<zip_int64_t>(entry.size) ||
        zip_fread(in.get(), &end, 1) != 0) {
        throw std::runtime_error("'" + file.name + "' is damaged");
    }
    return file;
}

}  // namespace

std::vector<BundleFile> UnpackBundle(const std::string& zip) {
    const Source source = MakeSource(zip.data(), zip.size());
    // ZIP_CHECKCONS makes opening fail if the archive's headers contradict each other.
    const Archive archive = Open(source.get(), ZIP_RDONLY | ZIP_CHECKCONS);
    const zip_int64_t count = zip_get_num_entries(archive.get(), 0);
    if (count <= 0) throw std::runtime_error("the archive is empty");
    std::vector<BundleFile> files;
    files.reserve(static_cast<std::size_t>(count));
    // One budget for all files together, which each call of Unpack reduces.
    zip_uint64_t bytesLeft = MaxBytes;
    for (zip_int64_t i = 0; i < count; ++i) {
        files.push_back(Unpack(archive.get(), static_cast<zip_uint64_t>(i), bytesLeft));
    }
    return files;
}

std::string PackBundle(const std::vector<BundleFile>& files) {
    const Source target = MakeSource(nullptr, 0);
    Archive archive = Open(target.get(), ZIP_TRUNCATE);
    // Turns libzip's negative results into exceptions that name the file.
    const auto check = [&](auto result, const std::string& name) {
        if (result < 0) throw std::runtime_error("'" + name + "': " + zip_strerror(archive.get()));
        return static_cast<zip_uint64_t>(result);
    };
    for (const BundleFile& file : files) {
        // Stays owned here until the file is added, so that it is freed if adding fails.
        Source content = MakeSource(file.content.data(), file.content.size());
        const zip_uint64_t index =
            check(zip_file_add(archive.get(), file.name.c_str(), content.get(), ZIP_FL_ENC_UTF_8), file.name);
        content.release();  // belongs to the archive now
        check(zip_set_file_compression(archive.get(), index,
                                       IsPacked(file.name) ? ZIP_CM_STORE : ZIP_CM_DEFLATE, 0),
              file.name);
        constexpr zip_uint16_t firstDay = 1 << 5 | 1;  // of 1980: the bytes must depend on the files only
        check(zip_file_set_dostime(archive.get(), index, 0, firstDay, 0), file.name);
    }
    // Compresses and writes everything. The archive is freed only on success, so it is released
    // after the check; on failure its owner discards it.
    check(zip_close(archive.get()), "the bundle");
    archive.release();

    std::string zip;
    // Closing an archive without files leaves nothing to open.
    if (zip_source_open(target.get()) != 0) throw std::runtime_error("a bundle needs at least one file");
    std::array<char, 1 << 16> piece;
    // 150,000 bytes arrive as 65,536, 65,536 and 18,928; then 0 ends the loop.
    while (true) {
        const zip_int64_t size = zip_source_read(target.get(), piece.data(), piece.size());
        if (size < 0) throw std::runtime_error(zip_error_strerror(zip_source_error(target.get())));
        if (size == 0) break;
        zip.append(piece.data(), static_cast<std::size_t>(size));
    }
    zip_source_close(target.get());
    return zip;
}

void WriteBundle(const std::filesystem::path& file, const std::vector<BundleFile>& files) {
    // The archive is complete in memory before the file is touched.
    ReplaceFile(file, PackBundle(files));
}

}  // namespace Engine
