/*
 * Computes MD5 digests with OpenSSL, compresses texts in memory with zlib, and copies, lists and
 * cleans folders, all in static functions without shared state. The functions that copy a folder
 * differ only in the predicate they give to CopyWanted, which walks the tree.
 */
#include "Model/Res/FileHelper.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <fstream>

#include "Engine/Core/Files.h"
#include "Model/Core/ByteHelper.h"

namespace Model {
namespace {

// Copying a folder into itself would never end.
void CheckTarget(const fs::path& srcDir, const fs::path& tgtDir) {
    // Both paths are resolved first, so that links and ".." don't change the comparison.
    // weakly_canonical also accepts a target that doesn't exist yet.
    const auto whole = [](const fs::path& path) { return fs::weakly_canonical(fs::absolute(path)); };
    const fs::path way = whole(tgtDir).lexically_relative(whole(srcDir));
    // From /a to /a/b the relative path is "b", which is refused, and from /a to /c it is "../c",
    // which is allowed. The same folder gives "." and is refused, too. An empty path means that
    // neither can be expressed by the other.
    if (!way.empty() && *way.begin() != "..") throw std::invalid_argument("父目录不能拷贝到子目录！");
}

template <class Wanted>
void CopyWanted(const fs::path& srcDir, const fs::path& tgtDir, const Wanted& wanted) {
    // The check must come before the target is created. Subfolders are created even if none of
    // their files is wanted.
    CheckTarget(srcDir, tgtDir);
    if (!fs::exists(srcDir)) return;
    fs::create_directories(tgtDir);
    for (const auto& entry : fs::directory_iterator(srcDir)) {
        const fs::path target = tgtDir / entry.path().filename();
        if (entry.is_directory()) {
            CopyWanted(entry.path(), target, wanted);
        } else if (wanted(entry.path())) {
            fs::copy_file(entry.path(), target, fs::copy_options::overwrite_existing);
        }
    }
}

// Computes a single digest: Add may be called repeatedly, then Finish once. OpenSSL reports
// failure with 0, which Check turns into an exception.
class Md5 {
public:
    Md5() { Check(EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr)); }
    void Add(std::string_view bytes) { Check(EVP_DigestUpdate(context.get(), bytes.data(), bytes.size())); }
    std::string Finish() {
        // The buffer fits the largest digest of OpenSSL. MD5 fills 16 bytes of it, which become 32
        // digits.
        char digest[EVP_MAX_MD_SIZE];
        unsigned length = 0;
        Check(EVP_DigestFinal_ex(context.get(), reinterpret_cast<unsigned char*>(digest), &length));
        return ByteHelper::ToHex({digest, length}, ByteHelper::Digits::Lower);
    }

private:
    static void Check(int succeeded) {
        if (!succeeded) throw std::runtime_error("MD5 is not available");
    }

    // As a member with its own deleter, the context is freed even if Check throws in the
    // constructor.
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context{EVP_MD_CTX_new(), &EVP_MD_CTX_free};
};

}  // namespace

std::string MD5Helper::FileMD5(const fs::path& filePath) {
    Md5 md5;
    Engine::ReadPieces(filePath, [&md5](std::string_view piece) { md5.Add(piece); });
    return md5.Finish();
}

std::string MD5Helper::BytesMD5(std::string_view bytes) {
    Md5 md5;
    md5.Add(bytes);
    return md5.Finish();
}

std::string ZipHelper::Compress(std::string_view content) {
    // compressBound gives the largest possible size, so the output always fits. compress2 then
    // sets size to the actual length, to which the string is cut.
    uLongf size = compressBound(content.size());
    std::string compressed(size, '\0');
    if (compress2(reinterpret_cast<Bytef*>(compressed.data()), &size,
                  reinterpret_cast<const Bytef*>(content.data()), content.size(),
                  Z_BEST_COMPRESSION) != Z_OK) {
        throw std::bad_alloc();
    }
    compressed.resize(size);
    return compressed;
}

std::string ZipHelper::Decompress(std::string_view content) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) throw std::bad_alloc();
    // Frees zlib's state on each way out, including the exceptions below.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(content.data()));
    stream.avail_in = static_cast<uInt>(content.size());
    std::string all;
    char piece[16384];
    // Each round gives at most one piece: 40000 bytes arrive as 16384, 16384 and 7232. If the
    // input ends too early or is empty, inflate can't go on and returns Z_BUF_ERROR, which is
    // treated as damage, so the loop doesn't run forever.
    for (int state = Z_OK; state != Z_STREAM_END;) {
        stream.next_out = reinterpret_cast<Bytef*>(piece);
        stream.avail_out = sizeof piece;
        state = inflate(&stream, Z_NO_FLUSH);
        if (state != Z_OK && state != Z_STREAM_END)
            throw std::runtime_error("the compressed data is damaged");
        all.append(piece, sizeof piece - stream.avail_out);
    }
    return all;
}

void FileHelper::WriteToFile(const fs::path& filePath, std::string_view logStr) {
    std::ofstream file;
    // Set before opening, so that a failure to open the file throws, too.
    file.exceptions(std::ios::badbit | std::ios::failbit);
    file.open(filePath, std::ios::app);
    file << logStr << '\n';
}

void FileHelper::GetAllFiles(std::vector<fs::path>& files, const fs::path& dir, std::string_view endsFilter) {
    // Subfolders wait until the loop has added this folder's own files. Within a folder, the order
    // is that of the file system.
    std::vector<fs::path> folders;
    for (const auto& entry : fs::directory_iterator(dir)) {
        if (entry.is_directory()) {
            folders.push_back(entry.path());
        } else if (entry.path().native().ends_with(endsFilter)) {
            files.push_back(entry.path());
        }
    }
    for (const fs::path& folder : folders) GetAllFiles(files, folder, endsFilter);
}

// Keeps the folder itself, which must exist: otherwise the iterator throws.
void FileHelper::CleanDirectory(const fs::path& dir) {
    for (const auto& entry : fs::directory_iterator(dir)) fs::remove_all(entry.path());
}

void FileHelper::CopyDirectory(const fs::path& srcDir, const fs::path& tgtDir) {
    CopyDirectory(srcDir, tgtDir, {});
}

void FileHelper::CopyDirectory(const fs::path& srcDir, const fs::path& tgtDir,
                               const std::vector<std::string>& ignoreList) {
    CopyWanted(srcDir, tgtDir, [&](const fs::path& file) {
        // The search covers the whole path, including the folders above srcDir. With "/temp/" in
        // the list, files below such a folder are skipped.
        std::string path = fs::absolute(file).native();
        std::ranges::replace(path, '\\', '/');
        return std::ranges::none_of(ignoreList,
                                    [&](const auto& ignored) { return path.find(ignored) != path.npos; });
    });
}

void FileHelper::CopyDir(const fs::path& srcDir, const fs::path& tgtDir,
                         const std::vector<std::string>& copyList) {
    CopyWanted(srcDir, tgtDir, [&](const fs::path& file) {
        // Only the name is compared, so "ui" selects "ui" and "ui.manifest" in each subfolder, but
        // not "ui.txt".
        const std::string name = file.filename();
        return std::ranges::any_of(
            copyList, [&](const auto& copied) { return name == copied || name == copied + ".manifest"; });
    });
}

void FileHelper::CopyFile(const fs::path& srcFile, const fs::path& tgtFile) {
    if (!fs::exists(srcFile)) return;
    fs::create_directories(tgtFile.parent_path());
    fs::copy_file(srcFile, tgtFile, fs::copy_options::overwrite_existing);
}

}  // namespace Model
