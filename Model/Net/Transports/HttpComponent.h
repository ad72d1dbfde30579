#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Net/Transports/HttpHandler.h"

namespace Model {

struct HttpConfig {
    std::string Url;  // where to listen, separated by semicolons: "http://127.0.0.1:8000/"
    Engine::HttpListener::Reach Reach = Engine::HttpListener::Reach::Loopback;
};

// An HTTP server. Requests are handled by the AHttpHandlers that are registered for this process's roles.
// Unknown paths get status 404, methods other than GET and POST 405, and exceptions 500.
class HttpComponent : public Component {
public:
    // Throws std::runtime_error if two handlers have the same path, or if it can't listen there.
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
