/*
 * Keeps the accounts used on this device as one comma-separated setting, and shows them as a list
 * to choose from. The order is oldest first in the setting and in memory, but newest first on
 * screen. The component reads the setting in Awake; Choose updates only its own copy and reports
 * the id.
 */
#include "Hotfix/Login/Windows/UILoginAgoAccountRecordComponent.h"

#include "Engine/Core/Application.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"

namespace Hotfix {
namespace {

// The device's settings, shared by all accounts.
Engine::Settings& Store() { return Engine::Application::Current().settings; }

}  // namespace

std::vector<std::string> PastAccounts::Read() {
    std::istringstream text(Store().GetString(PlayerPrefsDefine::CONS_ACCOUNT_PLAYERPREFS_KEY));
    std::vector<std::string> accounts;
    for (std::string id; std::getline(text, id, ',');) {
        if (!id.empty()) accounts.push_back(std::move(id));
    }
    return accounts;
}

void PastAccounts::SaveAccount(const std::string& id) {
    // A comma would split the id in two on the next Read.
    if (id.empty() || id.find(',') != id.npos) return;
    std::vector<std::string> accounts = Read();
    // A known id just moves to the end: with a,b stored, saving a gives b,a. Only a new id can
    // push out the oldest, and only when the list is full.
    if (std::erase(accounts, id) == 0 && accounts.size() >= MostKept) accounts.erase(accounts.begin());
    accounts.push_back(id);
    std::string text;
    for (const std::string& each : accounts) text += each + ",";
    Store().SetString(PlayerPrefsDefine::CONS_ACCOUNT_PLAYERPREFS_KEY, text);
}

void UILoginAgoAccountRecordComponent::Awake() {
    ltstrAccount = PastAccounts::Read();
    loopList->OnCellRender = [](UILoginAccountItemModelComponent& cell, const std::string& id) {
        cell.Show(id);
    };
    loopList->OnCellClick = [this](UILoginAccountItemModelComponent&, SceneObject&, const std::string& id) {
        Choose(id);
    };
    HideAgoAccount();
}

// Works as a toggle. The account given as now isn't offered, and if no other is left, the list
// stays closed.
void UILoginAgoAccountRecordComponent::ShowAgoAccount(const std::string& now) {
    if (mUI().IsActive()) return HideAgoAccount();
    std::vector<std::string> others(ltstrAccount.rbegin(), ltstrAccount.rend());
    std::erase(others, now);
    if (others.empty()) return;
    mUI().SetActive(true);
    loopList->ObjectsToFill(std::move(others));
}

void UILoginAgoAccountRecordComponent::Choose(const std::string& id) {
    std::erase(ltstrAccount, id);
    ltstrAccount.push_back(id);
    HideAgoAccount();
    EventOnClickAccountItem(id);
}

}  // namespace Hotfix
