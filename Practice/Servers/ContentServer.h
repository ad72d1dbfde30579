#pragma once

#include <filesystem>
#include <map>
#include <mutex>

#include "Practice/Servers/HttpServer.h"

namespace Practice {

// Serves the files of a folder. Tests can replace single files: by a newer version code, or a version file
// that lists a wrong name.
class ContentServer {
public:
    explicit ContentServer(std::filesystem::path folder, std::uint16_t port = 0);

    std::string Address() const { return server.Address(); }
    // `target` is the path of the URL: "/Release/Android/VersionCode.txt".
    void Replace(const std::string& target, std::string body);
    HttpServer& Server() { return server; }  // for its faults and requests

private:
    HttpServer::Reply Answer(const HttpServer::Request& request) const;

    const std::filesystem::path folder;
    mutable std::mutex lock;
    std::map<std::string, std::string> replaced;  // guarded by the lock
    HttpServer server;
};

}  // namespace Practice
