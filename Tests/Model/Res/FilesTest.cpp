/*
 * Exercises the helpers for copying, hashing, compressing and encrypting, then the lookup of level
 * data. The helper checks call static functions or a local cipher and need no engine, while
 * DataManager is added to a scene object and is therefore tested after the client has started.
 * File tests write into a temporary folder and compare the resulting file lists.
 */
#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Files.h"
#include "Model/Core/Game.h"
#include "Model/Res/AESEncryptHelper.h"
#include "Model/Res/DataManager.h"
#include "Model/Res/FileHelper.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Model;

namespace {

std::string Names(const fs::path& folder) {
    std::vector<fs::path> files;
    FileHelper::GetAllFiles(files, folder);
    std::string names;
    for (const fs::path& file : files) names += file.lexically_relative(folder).string() + " ";
    return names;
}

TEST(Files, AreCopiedWithTheirFolders) {
    const TemporaryFolder folder;
    const fs::path source = folder.path / "res";
    for (const char* name : {"config", "a/config.manifest", "a/Temp/x", "a/other"}) {
        Engine::ReplaceFile(source / name, name);
    }
    FileHelper::CopyDirectory(source, folder.path / "res2", {"/Temp/"});
    // Only the lengths are compared, 7 + 18 + 8 = 33 characters, so the order of the files doesn't
    // matter here.
    EXPECT_EQ(Names(folder.path / "res2").size(), std::string("config a/config.manifest a/other ").size());
    // This list names what to keep, while the one for CopyDirectory names what to skip.
    FileHelper::CopyDir(source, folder.path / "some", {"config"});
    EXPECT_EQ(Names(folder.path / "some"), "config a/config.manifest ");
    // The last path has to be normalised before it is recognised as lying inside the source.
    for (const char* inside : {"res", "res/sub", "res/../res/a/b"}) {
        EXPECT_THROW(FileHelper::CopyDirectory(source, folder.path / inside), std::invalid_argument)
            << inside;
    }
    FileHelper::CopyDirectory(folder.path / "missing", folder.path / "nothing");
    EXPECT_FALSE(fs::exists(folder.path / "nothing"));
    FileHelper::CleanDirectory(source);
    EXPECT_TRUE(fs::is_empty(source));
}

TEST(Files, DigestsAndCompression) {
    EXPECT_EQ(MD5Helper::BytesMD5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    const std::string text(100'000, 'x');
    const std::string compressed = ZipHelper::Compress(text);
    EXPECT_LT(compressed.size(), 1000u);
    EXPECT_EQ(ZipHelper::Decompress(compressed), text);
    // Empty text still compresses to some bytes, because decompressing an empty string throws
    // below.
    EXPECT_EQ(ZipHelper::Decompress(ZipHelper::Compress("")), "");
    for (const std::string& bad : {std::string(), compressed.substr(0, 50), "x" + compressed}) {
        EXPECT_THROW(ZipHelper::Decompress(bad), std::runtime_error);
    }
}

TEST(Files, LevelDataIsEncrypted) {
    const AESEncryptHelper cipher("0123456789abcdef", "fedcba9876543210");
    // Padding is added even when the text fills a block, so 16 bytes become 32.
    EXPECT_EQ(cipher.Encrypt(std::string(16, 'a')).size(), 32u);
    EXPECT_EQ(cipher.Decipher(cipher.Encrypt("text")), "text");
    EXPECT_THROW(cipher.Decipher("text"), std::runtime_error);
    EXPECT_THROW(AESEncryptHelper("short", "fedcba9876543210").Encrypt("text"), std::runtime_error);

    Client client;
    client.Start();
    auto& levels = Engine::SceneObject::Create("levels").Add<DataManager>();
    ASSERT_NE(levels.GetDataByLevel(1), nullptr);
    EXPECT_EQ(levels.GetDataByLevel(1)->level, 1);
    // Repeated lookups return the same object.
    EXPECT_EQ(levels.GetDataByLevel(1), levels.GetDataByLevel(1));
    EXPECT_EQ(levels.GetDataByLevel(2), nullptr);
}

}  // namespace
