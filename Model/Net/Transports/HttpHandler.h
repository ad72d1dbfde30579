#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Core/Log.h"
#include "Engine/Net/HttpListener.h"
#include "Model/Core/Framework/Registry.h"
#include "Model/Core/JsonHelper.h"

namespace Model {

// The roles of a process. It can have several: they are bits.
enum class AppType : std::uint32_t {
    None = 0,
    Manager = 1,
    Realm = 2,
    Gate = 4,
    Http = 8,
    DB = 16,
    Location = 32,
    Map = 64,
    AllServer = 127,
    Robot = 1u << 29,
    Benchmark = 1u << 30,
    Client = 1u << 31
};

struct AppTypeHelper {
    static bool Is(AppType a, AppType b) {
        return (static_cast<unsigned>(a) & static_cast<unsigned>(b)) != 0;
    }
};

// The usual result of a handler. Sent as JSON.
struct HttpResult {
    int code = 0;
    bool status = false;
    std::string msg;
    JsonValue data = nullptr;
};

// Maps requests to the methods of handlers.
class HttpRoutes {
public:
    using Answer =
        std::function<void(const Engine::HttpIncoming& request, const Engine::HttpListener::Reply&)>;

    // The method's parameters are read from the query, by these names. Missing and invalid ones are 0 or
    // empty. A parameter of type Engine::HttpIncoming receives the whole request and has no name.
    template <class T, class Result, class... Parameters>
    void Get(const std::string& path, Result (T::*method)(Parameters...),
             std::vector<std::string> names = {}) {
        Add("GET", path, Bind<T>(method, [names = std::move(names)](const Engine::HttpIncoming& request) {
                std::size_t next = 0;
                return std::tuple{FromQuery<std::decay_t<Parameters>>(request, names, next)...};
            }));
    }
    // The method receives the body: as a string, or as a struct that is read from JSON.
    template <class T, class Result, class... Parameters>
    void Post(const std::string& path, Result (T::*method)(Parameters...)) {
        Add("POST", path, Bind<T>(method, [](const Engine::HttpIncoming& request) {
                return std::tuple{FromBody<std::decay_t<Parameters>>(request)...};
            }));
    }

    // Returns null if the path is unknown.
    const Answer* Find(const std::string& method, const std::string& path) const;

private:
    friend class HttpComponent;
    void Add(const std::string& method, const std::string& path, Answer answer);
    static std::optional<std::string> QueryValue(const std::string& target, const std::string& name);
    static std::string Text(const HttpResult& result);
    static std::string Text(std::string text) { return text; }
    template <class Record>
    static std::string Text(const Record& record) {
        return JsonHelper::ToJson(record);
    }

    template <class T>
    static T FromQuery(const Engine::HttpIncoming& request, const std::vector<std::string>& names,
                       std::size_t& next) {
        if constexpr (std::same_as<T, Engine::HttpIncoming>) {
            return request;
        } else {
            T value{};
            const std::string name = next < names.size() ? names[next++] : "";
            const auto text = QueryValue(request.target, name);
            if (!text) return value;
            if constexpr (std::same_as<T, std::string>) return *text;
            Guarded(name, [&] { value = JsonHelper::FromJson<T>(*text); });
            return value;
        }
    }
    template <class T>
    static T FromBody(const Engine::HttpIncoming& request) {
        if constexpr (std::same_as<T, Engine::HttpIncoming>) {
            return request;
        } else if constexpr (std::same_as<T, std::string>) {
            return request.body;
        } else {
            T value{};
            if (!request.body.empty())
                Guarded("the body", [&] { value = JsonHelper::FromJson<T>(request.body); });
            return value;
        }
    }
    template <class F>
    static void Guarded(const std::string& what, const F& read) {
        try {
            read();
        } catch (...) {
            Engine::LogCaught("http parameter " + what);
        }
    }

    template <class T, class Method, class Read>
    Answer Bind(Method method, Read read) {
        return [handler = static_cast<T*>(current), method, read = std::move(read)](
                   const Engine::HttpIncoming& request, const Engine::HttpListener::Reply& reply) {
            const auto call = [&](auto&&... values) { return (handler->*method)(std::move(values)...); };
            using Result = decltype(std::apply(call, read(request)));
            if constexpr (std::same_as<Result, void>) {
                std::apply(call, read(request));
                reply({});
            } else if constexpr (requires(Result task) { task.Forget(); }) {
                Finish(std::apply(call, read(request)), reply).Forget();
            } else {
                reply({200, Text(std::apply(call, read(request)))});
            }
        };
    }
    template <class Result>
    static Engine::Task<> Finish(Engine::Task<Result> task, Engine::HttpListener::Reply reply) {
        if constexpr (std::same_as<Result, void>) {
            co_await std::move(task);
            reply({});
        } else {
            reply({200, Text(co_await std::move(task))});
        }
    }

    std::map<std::pair<std::string, std::string>, Answer> answers;
    std::string prefix;       // of the current handler
    void* current = nullptr;  // the handler whose routes are being added
};

// Handles requests to an HttpComponent.
//
//     class PlayerHandler : public AHttpHandler {
//     public:
//         void Describe(HttpRoutes& routes) override { routes.Get("/name", &PlayerHandler::Name, {"id"}); }
//         HttpResult Name(int id);
//     };
//     registry.Add<PlayerHandler>(AppType::Gate, "/player");       GET /player/name?id=5
class AHttpHandler {
public:
    virtual ~AHttpHandler() = default;
    virtual void Describe(HttpRoutes& routes) = 0;

    static HttpResult Ok(std::string msg = "", JsonValue data = nullptr) {
        return {1000, true, std::move(msg), std::move(data)};
    }
    static HttpResult Error(std::string msg = "") { return {999, false, std::move(msg)}; }

    template <class T>
    static void Enter(Framework::Registry& registry, AppType type, std::string path);
};

struct HttpHandlerAttribute {
    Model::AppType AppType;  // the roles of processes that have this handler
    std::string Path;        // the prefix of its paths
    std::unique_ptr<AHttpHandler> (*make)();
};

template <class T>
void AHttpHandler::Enter(Framework::Registry& registry, AppType type, std::string path) {
    registry.Put(HttpHandlerAttribute{
        type, std::move(path), []() -> std::unique_ptr<AHttpHandler> { return std::make_unique<T>(); }});
}

}  // namespace Model
