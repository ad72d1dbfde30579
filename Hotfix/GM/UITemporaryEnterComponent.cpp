/*
 * Builds a foldable list of shortcut buttons, each a copy of one template with its own label and
 * action. Awake hides the template, adds the entries, and then folds the list, so that it starts
 * closed behind the switch button. The actions open windows, start a test battle, or leave for the
 * login or the shop.
 */
#include "Hotfix/GM/UITemporaryEnterComponent.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/Core/Game.h"
#include "Model/Res/VersionConfig.h"

namespace Hotfix {

void UITemporaryEnterComponent::Awake() {
    // The returned action keeps the bare pointer, so the window's name must be a string literal or
    // live as long as the button.
    const auto open = [](const char* window) { return [window] { UIComponent::Instance().Show(window); }; };
    temporaryEnter->SetActive(false);
    CreateTemporaryEnter("我要作弊", open("UIGM"));
    CreateTemporaryEnter("BattleTest", [] {});
    CreateTemporaryEnter("VorrimTest", [] {
        LevelManagerComponent::Instance().SendBattleRequest(LevelDefine::TEST_LEVEL, 1).Forget();
    });
    // Only shows the template, without its component, behind the shortcuts.
    CreateTemporaryEnter("load PrizePrefab", [this] {
        UI& lobby = *mUI().Window();
        lobby.AssetComponent()->GetUIPrefabInstance("UIPrizeDraw", lobby.RootObject.Get());
        mUI().RootObject->SetLastSibling();
    });
    CreateTemporaryEnter("重命名", open("UIPlayerRename"));
    CreateTemporaryEnter("返回登录", [] { Model::Game::BackToLogin(); });
    CreateTemporaryEnter("跳转到商店", [] { Model::VersionHelper::GotoShop(); });

    Text& label = *switchBtn->GetInDescendants<Text>();
    const auto fold = [this, &label](bool isOpen) {
        root->SetActive(isOpen);
        label.SetText(isOpen ? "Hide" : "Show");
    };
    fold(false);
    // Reads the present state from root itself, so there is no separate flag to keep in step.
    OnClick(*switchBtn, [this, fold] { fold(!root->IsActive()); });
}

void UITemporaryEnterComponent::CreateTemporaryEnter(const std::string& name, std::function<void()> action) {
    // The copy is made from the inactive template, so it has to be switched on.
    SceneObject& entry = UIHelper::AddChild(*temporaryEnter, *temporaryEnter->Parent(), name);
    entry.SetActive(true);
    entry.GetInDescendants<Text>()->SetText(name);
    OnClick(entry, std::move(action));
}

}  // namespace Hotfix
