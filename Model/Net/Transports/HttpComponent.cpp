/*
 * Serves HTTP by looking up each request's method and path in a table of routes. Awake loads the
 * handlers whose roles match this process, lets each one describe its routes, and only then opens
 * the listeners. Update polls these, and InvokeHandler passes each request to the answer that was
 * bound to its route.
 */
#include "Model/Net/Transports/HttpComponent.h"

#include <curl/curl.h>

#include "Model/Core/Game.h"
#include "Model/Net/Transports/UrlPrefixes.h"

namespace Model {
namespace {

std::string Decoded(std::string text) {
    // Pluses are replaced before unescaping, so that an escaped one survives: a+b%2Bc becomes "a
    // b+c".
    std::ranges::replace(text, '+', ' ');
    int length = 0;
    const std::unique_ptr<char, void (*)(void*)> plain(
        curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length), curl_free);
    return plain ? std::string(plain.get(), static_cast<std::size_t>(length)) : text;
}

}  // namespace

void HttpRoutes::Add(const std::string& method, const std::string& path, Answer answer) {
    if (!answers.try_emplace({method, prefix + path}, std::move(answer)).second)
        throw std::runtime_error("duplicate handler for " + method + " " + prefix + path);
}

const HttpRoutes::Answer* HttpRoutes::Find(const std::string& method, const std::string& path) const {
    const auto found = answers.find({method, path});
    return found == answers.end() ? nullptr : &found->second;
}

std::optional<std::string> HttpRoutes::QueryValue(const std::string& target, const std::string& name) {
    std::string_view rest = target;
    // Without a question mark nothing is left, and the loop is skipped.
    rest.remove_prefix(std::min(rest.find('?'), rest.size()));
    while (!rest.empty()) {
        // Drops the ? or & that starts each round. Looking for x in /name?id=5&x=1, the first
        // round skips id=5 and the second returns 1. The first match wins.
        rest.remove_prefix(1);
        const std::string_view pair = rest.substr(0, rest.find('&'));
        rest.remove_prefix(pair.size());
        const auto equals = std::min(pair.find('='), pair.size());
        if (Decoded(std::string(pair.substr(0, equals))) == name)
            return Decoded(std::string(pair.substr(std::min(equals + 1, pair.size()))));
    }
    return std::nullopt;
}

std::string HttpRoutes::Text(const HttpResult& result) {
    return WriteJson(JsonObject{{"code", std::int64_t{result.code}},
                                {"status", result.status},
                                {"msg", result.msg},
                                {"data", result.data}});
}

void HttpComponent::Awake(HttpConfig config, AppType appType) {
    Load(Game::Registry(), appType);
    for (const std::string& prefix : UrlPrefixes(config.Url)) {
        listeners.push_back(std::make_unique<Engine::HttpListener>(
            prefix, [this](const auto& request, const auto& reply) { InvokeHandler(request, reply); },
            config.Reach));
    }
}

void HttpComponent::Load(const Framework::Registry& registry, AppType appType) {
    for (const HttpHandlerAttribute& known : registry.All<HttpHandlerAttribute>()) {
        // Roles are bits, and one in common is enough: a Gate handler (4) is loaded by an
        // AllServer process (127), but not by a Map process (64).
        if (!AppTypeHelper::Is(known.AppType, appType)) continue;
        handlers.push_back(known.make());
        // Describe adds routes using prefix and current, so both must be set before it. The routes
        // keep the raw handler pointer, which stays valid while the vector grows because the
        // handlers are on the heap.
        routes.prefix = known.Path;
        routes.current = handlers.back().get();
        handlers.back()->Describe(routes);
    }
}

void HttpComponent::InvokeHandler(const Engine::HttpIncoming& request,
                                  const Engine::HttpListener::Reply& reply) const {
    if (request.method != "GET" && request.method != "POST") return reply({405, ""});
    const auto* const answer =
        routes.Find(request.method, request.target.substr(0, request.target.find('?')));
    if (!answer) return reply({404, ""});
    (*answer)(request, reply);
}

void HttpComponent::Update() {
    // No iterators: a handler may dispose this component.
    for (std::size_t i = 0; i < listeners.size(); ++i) listeners[i]->Poll();
}

void HttpComponent::Dispose() {
    if (IsDisposed()) return;
    // Handlers and routes are kept, since one of them may be what is calling this. The loop in
    // Update then ends because the size is 0.
    listeners.clear();
    Component::Dispose();
}

}  // namespace Model
