#pragma once

#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// The accounts that have logged in on this device, oldest first. Stored as one string in the settings.
struct PastAccounts {
    static constexpr std::size_t MostKept = 21;

    static std::vector<std::string> Read();
    // Adds the id, or moves it to the end. Ignores ids with a comma, which is the separator.
    static void SaveAccount(const std::string& id);
};

class UILoginAccountItemModelComponent : public AUIBaseComponent {
public:
    void Show(const std::string& id) { accountText->SetText(TextHelper::AsTyped(id)); }

private:
    Part<Text> accountText = Require("AccountText");
};

// The drop-down list of past accounts below the account field.
class UILoginAgoAccountRecordComponent : public AUIBaseComponent {
public:
    Callback<void(const std::string& id)> EventOnClickAccountItem;

    void Awake();
    // Shows all accounts except `now`, newest first. If the list is visible already, hides it.
    void ShowAgoAccount(const std::string& now);
    void HideAgoAccount() { mUI().SetActive(false); }

private:
    void Choose(const std::string& id);

    std::vector<std::string> ltstrAccount;
    Part<LoopList<UILoginAccountItemModelComponent, std::string>> loopList = Require("LoopList");
};

}  // namespace Hotfix
