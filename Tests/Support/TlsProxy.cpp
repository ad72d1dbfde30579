/*
 * Accepts TLS connections, decrypts what arrives and forwards it to a port on the loopback, and
 * encrypts the answers. Each connection has a Pair of sockets that two coroutines share, one for
 * each direction. When one direction ends, it closes both sockets, which ends the other too.
 */
#include "Tests/Support/TlsProxy.h"

#include "Engine/Device/Process.h"
#include "Practice/Servers/Listener.h"
#include "Tests/Support/TemporaryFolder.h"

#include <boost/asio/ssl.hpp>

using namespace Engine::Net;
namespace ssl = asio::ssl;

namespace {

struct Pair {
    ssl::stream<tcp::socket> outside;
    tcp::socket impl;
};

template <class From, class Into>
asio::awaitable<void> Pass(std::shared_ptr<Pair> pair, From& from, Into& into) {
    std::array<char, 1 << 14> bytes;
    error_code error;
    while (!error) {
        const std::size_t count = co_await from.async_read_some(asio::buffer(bytes), To(error));
        if (!error) co_await asio::async_write(into, asio::buffer(bytes.data(), count), To(error));
    }
    // End of file is an error as well, so this runs as soon as either side stops sending. Closing
    // both sockets makes the other direction's pending operation fail.
    pair->impl.close(error);
    pair->outside.lowest_layer().close(error);
}

ssl::context SelfSigned(const std::filesystem::path& folder) {
    Engine::Process openssl(
        "openssl",
        {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-keyout", "key.pem", "-out", "certificate.pem",
         "-subj", "/CN=test", "-addext", "subjectAltName=IP:127.0.0.1"},
        folder);
    // Waits, because both files must be complete before the context loads them.
    if (openssl.Wait() != 0) throw std::runtime_error("can't create a certificate: " + openssl.ErrorText());
    ssl::context context(ssl::context::tls_server);
    context.use_certificate_file(folder / "certificate.pem", ssl::context::pem);
    context.use_private_key_file(folder / "key.pem", ssl::context::pem);
    return context;
}

}  // namespace

struct TlsProxy::Impl {
    // Members are initialized in this order: the certificate needs the folder, and the listener
    // comes last because Serve uses the target and the context.
    tcp::endpoint target;
    TemporaryFolder folder;
    ssl::context context = SelfSigned(folder.path);
    Practice::Listener listener{[this](tcp::socket socket) { return Serve(std::move(socket)); }};

    asio::awaitable<void> Serve(tcp::socket socket) {
        const auto executor = socket.get_executor();
        const std::shared_ptr<Pair> pair(new Pair{{std::move(socket), context}, tcp::socket(executor)});
        error_code error;
        co_await pair->outside.async_handshake(ssl::stream_base::server, To(error));
        if (!error) co_await pair->impl.async_connect(target, To(error));
        if (error) co_return;
        // Pass takes the pair by value because its two references point into it; the last
        // coroutine to finish frees it.
        asio::co_spawn(executor, Pass(pair, pair->outside, pair->impl), asio::detached);
        co_await Pass(pair, pair->impl, pair->outside);
    }
};

TlsProxy::TlsProxy(const std::string& address) {
    // Reads the number after the last colon: an address that ends in ":8080" gives 8080.
    const auto port = static_cast<unsigned short>(std::stoi(address.substr(address.rfind(':') + 1)));
    impl.reset(new Impl{{asio::ip::address_v4::loopback(), port}});
}
TlsProxy::~TlsProxy() = default;

std::string TlsProxy::Address(const std::string& scheme) const { return impl->listener.Address(scheme); }
std::filesystem::path TlsProxy::Certificate() const { return impl->folder.path / "certificate.pem"; }
