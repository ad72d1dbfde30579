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

// What there is to see of one hero. The template is "UIRoleviewTabGroup".
class UIRoleviewTabGroupComponent : public AUIBaseComponent {
public:
    // The tabs are told by the texts that name them.
    static constexpr int Details = LanguageKey::DETAILS, Gear = LanguageKey::EQUIP,
                         Classes = LanguageKey::CLASS_TREE, Stars = LanguageKey::ROLE_STAR_AWAKEN;

    void Awake();
    Callback<void(int tab)> OnSelect;
    // For this hero. The selected tab stays if it has that, too.
    void RefreshTab(CreatureData& role, bool isPreviewMode);
    // Says why a hero can't have it.
    void SelectTab(int tab);

private:
    Part<ItemGroup<UIRoleViewTabItemComponent>> cells = Require("node");
    std::vector<int> tabList;
    int curTab = Details;
    Ref<CreatureData> data;
};

}  // namespace Hotfix
