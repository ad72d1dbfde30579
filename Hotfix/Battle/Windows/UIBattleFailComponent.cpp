/*
 * Announces the defeat, stops the music and offers ways out of the finished battle. Awake fills in
 * the texts and wires the buttons; OnShow stores the level type, which the handlers read later,
 * when a button is clicked. The buttons that leave go through BattleEndHandle, which receives the
 * opening of the next window as a task.
 */
#include "Hotfix/Battle/Windows/UIBattleFailComponent.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

const std::vector<int> equipmentShop{JumpIdDefine::SHOP_VIEW, 1};

Engine::Task<> Open(std::string window) {
    UIComponent::Instance().Show(window);
    co_return;
}

}  // namespace

void UIBattleFailComponent::Awake() {
    Require<Text>("titleText").SetText(LanguageHelper::Get("battle_defeat"));
    Say({{"roleText", LanguageKey::UPGRADE},
         {"equipText", LanguageKey::ENHANCE},
         {"obtainText", LanguageKey::OBTAIN},
         {"btnText", LanguageKey::CONFIRM}});
    // The handlers that leave keep their own copies of this lambda, since the local ends with
    // Awake. It reads levelType through the window at the click, so it sees the value from OnShow.
    const auto leave = [this](std::function<Engine::Task<>()> then, bool isCover = true) {
        LevelManagerComponent::Instance().BattleEndHandle(levelType, std::move(then), isCover);
    };
    OnClick("backBtn", [leave] { leave(nullptr); });
    OnClick("roleBtn", [leave] { leave([] { return Open("UIRoleMain"); }); });
    OnClick("obtainBtn", [leave] { leave([] { return Open("UIPrizeDraw"); }, false); });
    OnClick("equipBtn", [leave] {
        // Check before leaving: if the shop is locked, the player stays in this window.
        if (!UIJumpHelper::CanJump(equipmentShop, WhenLocked::SaysWhy)) return;
        leave([]() -> Engine::Task<> {
            UIJumpHelper::Jump(equipmentShop);
            co_return;
        });
    });
    OnClick("dataBtn", [] { UIComponent::Instance().Show("UIBattleData"); });
}

void UIBattleFailComponent::OnShow(const WindowData& data) {
    levelType = data.Get<int>(1);
    const bool isFriendsBoss = levelType == LevelDefine::LEVEL_TYPE_FRIEND_BOSS;
    for (const char* button : {"roleBtn", "equipBtn", "obtainBtn"})
        Require<SceneObject>(button).SetActive(!isFriendsBoss);
    BGMComponent::Instance().Stop();
    Game::EventSystem().Run(EventIdType::PlaySound, SoundDefine::BATTLE_FAIL);
}

}  // namespace Hotfix
