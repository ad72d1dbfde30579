#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/Widgets/UIStarComponent.h"

namespace Hotfix {

struct item_proto;
class reward_info;

class UICommonIconHelper {
public:
    // The frame that tells the quality, a sprite of the common atlas.
    static std::string_view GetFrameName(int quality);
    static Engine::Sprite* GetFrame(int quality, UI& ui);
};

// How an icon looks for one kind of thing: "UICommonIconItem" and its like. Each template has what its kind
// shows, and the rest of a look is left out.
class UICommonIconCellComponent : public AUIBaseComponent {
public:
    struct Look {
        Engine::Sprite* icon = nullptr;
        int quality = 0;
        std::int64_t count = 0;  // from 1 on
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

// Anything that a player can own, by its row: an item, a piece of gear, a hero, or a fragment of one. A
// window puts it on an object of its own. A touch on the object's "clickBtn" tells about the thing, unless
// the window takes the touch. What is shown begins in its own colours each time.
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
    // One entry of what a loot gives.
    void ShowItemByLoot(int lootId, int position);
    // At a level of its own, not that of its row.
    void ShowEquipData(int itemId, int strengthen, std::int64_t count = 0) {
        ShowItem(itemId, count, strengthen);
    }
    void ShowPetData(int itemId, int level, std::int64_t count = 0) { ShowItem(itemId, count, level); }

    // A hero as it joins, or at a star and a level; 0 shows no level.
    void ShowRoleByConfig(int roleId, int level = 0);
    void ShowRoleData(int roleId, int star, int level);
    // A head without a row; 0 shows no stars.
    void ShowRoleData(std::string_view headSpriteName, int element, int star, int quality);

    // One at a time: gray for what can't be reached yet, black for what is locked or taken.
    void SetGray(bool flag) { SetColorState(ColorState::Gray, flag); }
    void SetBlack(bool flag) { SetColorState(ColorState::Black, flag); }

    // Takes the touches, with the item that was shown last.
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
    int tipItem = 0;  // that a touch tells about
    ColorState colorState = ColorState::Normal;
};

}  // namespace Hotfix
