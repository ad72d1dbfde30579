#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class RandomPlayerNameHelper {
public:
    // Returns a part of a name. `id` is a row of `player_random_name`.
    static std::string GetRandomPlayerName(int id);
};

// Asks a new player for a name, and can suggest random ones. It stays open until there is a valid name.
class UIPlayerSetNameComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    Part<Engine::TextInput> inputField = Require("inputObj");
};

}  // namespace Hotfix
