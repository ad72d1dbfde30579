#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Net/Transports/HttpHandler.h"

namespace Model {

struct HttpConfig {
    std::string Url;  // where it listens, divided by semicolons: "http://127.0.0.1:8000/"
    Engine::HttpListener::Reach Reach = Engine::HttpListener::Reach::Loopback;
};

// An HTTP server that is answered by the handlers of both layers for this process' roles. A target that
// nobody knows gets 404, a method other than GET and POST 405, and a handler that fails 500.
class HttpComponent : public Component {
public:
    // Throws when two handlers answer the same, or when nothing can listen there.
    void Awake(HttpConfig config, AppType appType);
    void Update();
    void Dispose() override;

    int Port() const { return listeners.empty() ? 0 : listeners[0]->Port(); }

private:
    void Load(const Framework::Registry& registry, AppType appType);
    void InvokeHandler(const Engine::HttpIncoming& request, const Engine::HttpListener::Reply& reply) const;

    std::vector<std::unique_ptr<AHttpHandler>> handlers;
    HttpRoutes routes;
    std::vector<std::unique_ptr<Engine::HttpListener>> listeners;
};

}  // namespace Model
