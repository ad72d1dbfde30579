#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"
#include "Model/UI/UITextBgSelfAdaption.h"

namespace Hotfix {

// What one of the lobby's walkers says.
class UiLobbyParadeTipsComponent : public AUIBaseComponent {
public:
    // Above a place of the world. It moves aside where the page ends.
    void SetUp(const std::string& strtext, Engine::Vector3 place);

private:
    Part<Model::UITextBgSelfAdaption> ground = Require("ground");
};

}  // namespace Hotfix
