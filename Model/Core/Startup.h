#pragma once

#include <memory>

namespace Engine {
class Application;
class Bundle;
}  // namespace Engine

namespace Model {

// Registers the classes that templates can use in addition to the engine's.
void RegisterClasses();

// Starts the client in an application: loads the resources from its content folder and creates the entry
// scene. Must live as long as the client runs.
class Startup {
public:
    // Throws std::runtime_error if the folder has no content.
    explicit Startup(Engine::Application& application);
    ~Startup();

private:
    std::unique_ptr<Engine::Bundle> resources;
};

}  // namespace Model
