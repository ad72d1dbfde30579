#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Writes a mail to another player: Show("UIFriendMail", sid).
class UIFriendMailComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Engine::Task<> Send();

    Part<Text> nameTxt = Require("nameTxt");
    Part<Engine::TextInput> mailInput = Require("mailInput");
    std::int64_t playerId = 0;
};

}  // namespace Hotfix
