#include "Tests/Support/Client.h"

#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Init.h"
#include "Model/Core/Game.h"
#include "Model/Core/Init.h"

Client::Client(Options options) : app({.time = Engine::Clock::Mode::Stepped}) {
    if (options.host) Model::Game::additions.push_back(std::move(options.host));
    if (options.logic) Hotfix::Game::additions.push_back(std::move(options.logic));
    Model::Hotfix::entry = Hotfix::Init::Start;
    app.scene.makeScene = [](const std::string& scene) {
        if (scene == "Init") Engine::SceneObject::Create("Global").Add<Model::Init>();
    };
    Engine::SceneObject::Create("Launch").Add<Model::Launch>();
}

Client::~Client() {
    app.RequestQuit();
    app.Step();
    Model::Game::additions.clear();
    Hotfix::Game::additions.clear();
}

bool Client::Until(const std::function<bool()>& condition) {
    for (int frame = 0; frame < 60 * Engine::Clock::FramesPerSecond; ++frame) {
        if (condition()) return true;
        Step();
    }
    return condition();
}
