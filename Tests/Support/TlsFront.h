#pragma once

#include <filesystem>
#include <memory>
#include <string>

// Stands before a server on the loopback and speaks TLS for it, with a certificate that it has signed itself
// for 127.0.0.1.
class TlsFront {
public:
    explicit TlsFront(const std::string& address);
    ~TlsFront();

    std::string Address(const std::string& scheme) const;
    // Who trusts this file trusts the certificate.
    std::filesystem::path Certificate() const;

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};
