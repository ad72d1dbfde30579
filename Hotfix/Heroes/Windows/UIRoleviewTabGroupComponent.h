#pragma once

#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

class UIRoleViewTabItemComponent : public AUIBaseComponent {
public:
    void Show(int tab, bool isSelected);

private:
    Part<Text> titleText = Require("titleText");
    Part<Image> icon = Require("icon");
    Part<SceneObject> select = Require("select");
};

// The tabs of "UIRoleView". The template is "UIRoleviewTabGroup".
class UIRoleviewTabGroupComponent : public AUIBaseComponent {
public:
    // The ids of the tabs are those of their names' texts.
    static constexpr int Details = LanguageKey::DETAILS, Gear = LanguageKey::EQUIP,
                         Classes = LanguageKey::CLASS_TREE, Stars = LanguageKey::ROLE_STAR_AWAKEN;

    void Awake();
    Callback<void(int tab)> OnSelect;
    // Shows the tabs that the hero has. The selected one stays selected if possible.
    void RefreshTab(CreatureData& role, bool isPreviewMode);
    // If the hero can't use the tab yet, tells the player why.
    void SelectTab(int tab);

private:
    Part<ItemGroup<UIRoleViewTabItemComponent>> cells = Require("node");
    std::vector<int> tabList;
    int curTab = Details;
    Ref<CreatureData> data;
};

}  // namespace Hotfix
