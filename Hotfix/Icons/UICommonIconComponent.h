#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/Widgets/UIStarComponent.h"

namespace Hotfix {

struct item_proto;
class reward_info;

class UICommonIconHelper {
public:
    // Returns the frame for a quality, a sprite of the common atlas.
    static std::string_view GetFrameName(int quality);
    static Engine::Sprite* GetFrame(int quality, UI& ui);
};

// An icon for one kind of thing. Each kind has its own template ("UICommonIconItem" etc.). Parts of a look
// that the template lacks are ignored.
class UICommonIconCellComponent : public AUIBaseComponent {
public:
    struct Look {
        Engine::Sprite* icon = nullptr;
        int quality = 0;
        std::int64_t count = 0;  // 0 is hidden
        std::string level;
        int stars = 0;
        int element = 0;
        bool isFragment = false;
    };
    void Show(const Look& look);

private:
    Part<Image> iconImg = Require("iconImg"), frameImg = Require("frameImg");
    Part<Image> fragmentImg = Find("fragmentImg"), raceImg = Find("raceImg");
    Part<Text> numbTxt = Require("numbTxt"), levelTxt = Find("levelTxt");
    Part<Text> strengthenTxt = Find("strengthenTxt");  // the level of equipment
    Part<UIStarComponent> starRoot = Find("starRoot");
};

// The icon of anything that a player can own: an item, a piece of gear, a hero, or a fragment of one. The
// window provides an object for it. A touch of the object's "clickBtn" opens a description, unless the window
// handles the touch. All Show functions reset the colours.
//
//     Part<UICommonIconComponent> icon = Require("icon");
//
//     icon->ShowItemByConfig(CurrencyDefine::Gold, 500);
//     icon->SetBlack(isCollected);
class UICommonIconComponent : public AUIBaseComponent {
public:
    void Awake();

    void ShowItemByConfig(int itemId, std::int64_t count = 0);
    void ShowIconByReward(const reward_info& reward);
    // Shows one entry of a loot row.
    void ShowItemByLoot(int lootId, int position);
    // With a given level instead of that of the item's row.
    void ShowEquipData(int itemId, int strengthen, std::int64_t count = 0) {
        ShowItem(itemId, count, strengthen);
    }
    void ShowPetData(int itemId, int level, std::int64_t count = 0) { ShowItem(itemId, count, level); }

    // A hero with the stars of its row, or with given stars. Level 0 is hidden.
    void ShowRoleByConfig(int roleId, int level = 0);
    void ShowRoleData(int roleId, int star, int level);
    // A portrait without a hero's row. 0 stars are hidden.
    void ShowRoleData(std::string_view headSpriteName, int element, int star, int quality);

    // Only one at a time: gray if something isn't available yet, black if it is locked or taken.
    void SetGray(bool flag) { SetColorState(ColorState::Gray, flag); }
    void SetBlack(bool flag) { SetColorState(ColorState::Black, flag); }

    // Replaces opening the description. Called with the item that was shown last.
    void RegisterClickBtnAction(Callback<void(int itemId)> action) { clickBtnAction = std::move(action); }
    void OnClickBtn();

private:
    enum class Kind { Item, Equip, Artifact, Role, Pet, Count };
    enum class ColorState { Normal, Gray, Black };
    using Look = UICommonIconCellComponent::Look;

    static Kind KindOf(const item_proto& item);
    void ShowItem(int id, std::int64_t count, std::optional<int> level);
    void Show(Kind kind, const Look& look);
    void SetColorState(ColorState state, bool flag);
    SceneObject& CellParent() const { return iconParent ? *iconParent : *mUI().RootObject; }

    Part<SceneObject> iconParent = Find("iconParent"), clickBtn = Find("clickBtn");
    std::array<UICommonIconCellComponent*, static_cast<int>(Kind::Count)> cellComps{};
    Callback<void(int)> clickBtnAction;
    int itemId = 0;
    int tipItem = 0;  // described on a touch
    ColorState colorState = ColorState::Normal;
};

}  // namespace Hotfix
