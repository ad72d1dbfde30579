#include "Tests/Support/Client.h"

#include "Engine/Assets/ReferenceCollector.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Init.h"
#include "Model/Core/Game.h"

Client::Client(Options options)
    : world(options.installed),
      app({.time = Engine::Clock::Mode::Stepped,
           .developmentBuild = options.development,
           .dataFolder = options.data,
           .contentFolder = world.ContentFolder()}),
      display(app, options.picture) {
    if (options.host) Model::Game::additions.push_back(std::move(options.host));
    if (options.logic) Hotfix::Game::additions.push_back(std::move(options.logic));
    Model::Hotfix::entry = options.logsIn ? Hotfix::Init::Start : Hotfix::Init::StartServices;
    startup.emplace(app);
}

Client::~Client() {
    app.RequestQuit();
    app.Step();
    Model::Game::additions.clear();
    Hotfix::Game::additions.clear();
}

void Client::Click(const std::string& part) {
    const std::size_t slash = part.find('/');
    const auto* window = app.scene.FindByName(part.substr(0, slash) + "(Clone)");
    const auto* references = window ? window->Get<Engine::ReferenceCollector>() : nullptr;
    const auto* object = references ? references->Get<Engine::SceneObject>(part.substr(slash + 1)) : nullptr;
    if (!object) throw std::runtime_error("there is no " + part + " to click");
    finger.Click(*object);
}

bool Client::Until(const std::function<bool()>& condition) {
    for (int frame = 0; frame < 60 * Engine::Clock::FramesPerSecond; ++frame) {
        if (condition()) return true;
        Step();
    }
    return condition();
}
