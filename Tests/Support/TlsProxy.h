#pragma once

#include <filesystem>
#include <memory>
#include <string>

// A TLS proxy for a server on the loopback interface, with a self-signed certificate for 127.0.0.1.
class TlsProxy {
public:
    explicit TlsProxy(const std::string& address);
    ~TlsProxy();

    std::string Address(const std::string& scheme) const;
    // For SSL_CERT_FILE.
    std::filesystem::path Certificate() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};
