#pragma once

#include <memory>

namespace Engine {
class Application;
class Bundle;
}  // namespace Engine

namespace Model {

// What templates may name besides the engine's own classes.
void RegisterClasses();

// Starts the client in an application: opens what that brings along in its content folder, and makes the
// entry scene. It must live as long as the client runs.
class Startup {
public:
    // Throws std::runtime_error when the folder holds no content.
    explicit Startup(Engine::Application& application);
    ~Startup();

private:
    std::unique_ptr<Engine::Bundle> resources;
};

}  // namespace Model
