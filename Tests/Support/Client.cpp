#include "Tests/Support/Client.h"

#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Init.h"
#include "Model/Core/Game.h"

Client::Client(Options options)
    : world(options.installed),
      app({.time = Engine::Clock::Mode::Stepped,
           .dataFolder = options.data,
           .contentFolder = world.ContentFolder()}) {
    if (options.host) Model::Game::additions.push_back(std::move(options.host));
    if (options.logic) Hotfix::Game::additions.push_back(std::move(options.logic));
    Model::Hotfix::entry = Hotfix::Init::Start;
    startup.emplace(app);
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
