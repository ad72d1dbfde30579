#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class RandomPlayerNameHelper {
public:
    // One half of a name, by its row in `player_random_name`.
    static std::string GetRandomPlayerName(int id);
};

// A new player chooses his first name, or lets the game think of one. Only a name closes it.
class UIPlayerSetNameComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    Part<Engine::TextInput> inputField = Require("inputObj");
};

}  // namespace Hotfix
