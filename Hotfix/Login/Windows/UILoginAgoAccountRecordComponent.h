#pragma once

#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// The accounts that this device has logged in with, oldest first, as one text in the settings.
struct PastAccounts {
    static constexpr std::size_t MostKept = 21;

    static std::vector<std::string> Read();
    // Makes it the newest one. An id with a comma isn't kept: it would come back as two.
    static void SaveAccount(const std::string& id);
};

class UILoginAccountItemModelComponent : public AUIBaseComponent {
public:
    void Show(const std::string& id) { accountText->SetText(TextHelper::AsTyped(id)); }

private:
    Part<Text> accountText = Require("AccountText");
};

// Offers the past accounts below the field where one is written.
class UILoginAgoAccountRecordComponent : public AUIBaseComponent {
public:
    Callback<void(const std::string& id)> EventOnClickAccountItem;

    void Awake();
    // All but the one that is written there already, newest first; hides them when they are in sight.
    void ShowAgoAccount(const std::string& now);
    void HideAgoAccount() { mUI().SetActive(false); }

private:
    void Choose(const std::string& id);

    std::vector<std::string> ltstrAccount;
    Part<LoopList<UILoginAccountItemModelComponent, std::string>> loopList = Require("LoopList");
};

}  // namespace Hotfix
