#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"
#include "Model/UI/UITextBgSelfAdaption.h"

namespace Hotfix {

// The speech bubble of a hero in the lobby.
class UiLobbyParadeTipsComponent : public AUIBaseComponent {
public:
    // Places it above a world position, moved sideways if the page would cut it off.
    void SetUp(const std::string& strtext, Engine::Vector3 place);

private:
    Part<Model::UITextBgSelfAdaption> ground = Require("ground");
};

}  // namespace Hotfix
