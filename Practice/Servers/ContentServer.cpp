#include "Practice/Servers/ContentServer.h"

#include "Engine/Core/Files.h"

namespace Practice {
namespace {

// Replaces percent-encoded characters, such as "%20".
std::string Decoded(const std::string& target) {
    std::string path;
    for (std::size_t i = 0; i < target.size(); ++i) {
        if (target[i] == '%' && i + 2 < target.size()) {
            path += static_cast<char>(std::strtol(target.substr(i + 1, 2).c_str(), nullptr, 16));
            i += 2;
        } else {
            path += target[i];
        }
    }
    return path;
}

// Returns the file's path in the folder. Ignores the version in the URL: all clients get the newest content,
// as that of old versions may have been deleted.
std::string FileOf(const std::string& target) {
    const std::size_t content = target.find("/StreamingAssets/");
    return target.substr((content == target.npos ? target.rfind('/') : content) + 1);
}

}  // namespace

ContentServer::ContentServer(std::filesystem::path folder, std::uint16_t port)
    : folder(std::move(folder)),
      server([this](const HttpServer::Request& request) { return Answer(request); }, port) {}

void ContentServer::Replace(const std::string& target, std::string body) {
    std::lock_guard guard(lock);
    replaced[target] = std::move(body);
}

HttpServer::Reply ContentServer::Answer(const HttpServer::Request& request) const {
    const std::string target = Decoded(request.target);
    {
        std::lock_guard guard(lock);
        if (const auto found = replaced.find(target); found != replaced.end()) return {200, found->second};
    }
    const auto path = (folder / FileOf(target)).lexically_normal();
    const bool inFolder = path.lexically_relative(folder.lexically_normal()).native().substr(0, 2) != "..";
    if (!inFolder || !std::filesystem::is_regular_file(path)) return {404, "there is no " + target};
    return {200, Engine::ReadFile(path)};
}

}  // namespace Practice
