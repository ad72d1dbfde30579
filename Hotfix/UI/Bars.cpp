/*
 * Implements the bars that accompany a window: quick buttons at the bottom, currencies at the top
 * and a way back. When a bar is placed beside a host window, OnUpdateSiblingIndex receives the
 * host's name; the quick bar derives the highlighted button from it, the top bar its list of
 * currencies. Both draw through an ItemGroup whose render callback reads the stored state, so that
 * state must be set before the group is refreshed.
 */
#include "Hotfix/UI/Bars.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Core/TimeHelper.h"
#include "Hotfix/Heroes/GameResHelper.h"
#include "Hotfix/Heroes/ItemDefine.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/RedDotComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

struct QuickButton {
    std::string_view window, icon, selectIcon;
    int name;
};
using Sprite = SpriteNameDefine;
// The position in this table is the index of the cell, and Awake relies on it for the red dots: 2
// is the lobby and 4 the bag. Whoever reorders the rows must adapt those numbers.
constexpr QuickButton quickButtons[] = {
    {"UILevelGroup", Sprite::QUICK_BAR_HUNT_BUTTON, Sprite::QUICK_BAR_HUNT_BUTTON_Select,
     LanguageKey::PLAY_MODEL_NAME},
    {"UILevelChoose", Sprite::QUICK_BAR_VORRIM_BUTTON, Sprite::QUICK_BAR_VORRIM_BUTTON_Select,
     LanguageKey::VORRIM},
    {"UILobby", Sprite::QUICK_BAR_MAIN_BUTTON, Sprite::QUICK_BAR_MAIN_BUTTON_Select, LanguageKey::LOBBY},
    {"UIRoleMain", Sprite::QUICK_BAR_ROLE_BUTTON, Sprite::QUICK_BAR_ROLE_BUTTON_Select, LanguageKey::ROLE},
    {"UIBag", Sprite::QUICK_BAR_BAG_BUTTON, Sprite::QUICK_BAR_BAG_BUTTON_Select, LanguageKey::BAG},
};

// The order of the ids is the order of the cells. A window that isn't named here gets diamonds and
// gold.
std::vector<int> CurrenciesOf(std::string_view window) {
    using Currency = CurrencyDefine;
    if (window == "UIRoleView") return {Currency::RoleExp, Currency::Gold};
    if (window == "UIRoleGradeUpgrade") return {Currency::RoleGrade, Currency::Gold};
    if (window == "UILevelChoose") return {Currency::Gold, Currency::RoleExp};
    if (window == "UITurntableDraw")
        return {Currency::TURNTABLEDRAW_NORMAL_TICKET, Currency::TURNTABLEDRAW_HIGH_TICKET};
    if (window == "UIPrizeDraw")
        return {Currency::Diamond, Currency::Gold, Currency::LotteryNormal, Currency::LotterySupreme};
    return {Currency::Diamond, Currency::Gold};
}

}  // namespace

void UIQuickBarItemComponent::Show(Engine::Sprite* sprite, Engine::Sprite* selectSprite,
                                   const std::string& name) {
    icon->SetSprite(sprite);
    selectImg->SetSprite(selectSprite);
    nameText->SetText(name);
}

void UIQuickBarComponent::Awake() {
    readyTime = 0;
    current.clear();
    buttons->OnCellRender = [this](UIQuickBarItemComponent& cell, int index) {
        const QuickButton& button = quickButtons[index];
        AtlasComponent& atlas = mUI().AtlasComponent();
        cell.Show(atlas.GetQuickBarSprite(button.icon), atlas.GetQuickBarSprite(button.selectIcon),
                  LanguageHelper::Get(button.name));
        cell.SetSelect(button.window == current);
    };
    buttons->cellSound = Silent;  // a second touch soon after the first does nothing
    buttons->OnCellClick = [this](UIQuickBarItemComponent&, SceneObject&, int index) { Click(index); };
    // Must come after the callbacks, through which it renders, and before the calls of Get below,
    // which need the cells.
    buttons->RefreshGroup(std::size(quickButtons));

    auto& dots = RedDotComponent::On(mUI());
    dots.Regist(RedDotDefine::TYPE_MAIN, buttons->Get(2)->RedParent());
    dots.Regist(RedDotDefine::TYPE_BAG, buttons->Get(4)->RedParent());

    // The resting height is read before the content is moved down. With a template height of 40,
    // home is 40, the bar starts at -160 and slides up to 40; read after the move, home would be
    // -160.
    Engine::Vector3 place = content->transform.LocalPosition();
    home = place.y;
    place.y -= 200;
    content->transform.SetLocalPosition(place);
    Slide(true);
}

// The exchange stores the new host and yields the old one, so the bar slides in only when the host
// changes. The highlight is refreshed in either case.
void UIQuickBarComponent::OnUpdateSiblingIndex(std::string_view, std::string_view host) {
    // The lobby may have pushed it away, and has no page to turn while another window covers it.
    if (std::exchange(current, host) != host) Slide(true);
    RefreshSelect();
}

void UIQuickBarComponent::RefreshSelect() { buttons->RefreshGroup(std::size(quickButtons)); }

void UIQuickBarComponent::AddListener() {
    // The lobby turns its page and wants the room.
    Listen(EventIdType::ContDelegateDragRefreshUiShow, [this](bool show) { Slide(show); });
}

// A running slide is killed first, or two tweens would pull the content to different heights. The
// targets are absolute, so repeated calls don't add up: with home at 40, hiding ends at -160
// however often it is requested.
void UIQuickBarComponent::Slide(bool show) {
    Engine::Tween::KillAll(*content);
    Engine::TweenLocalPosition(*content, 1, show ? home : home - 200, 0.5f).SetEase(Engine::Ease::OutQuad);
}

void UIQuickBarComponent::Click(int index) {
    const std::int64_t now = TimeHelper::ClientNow();
    if (now <= readyTime) return;
    // One limit for the whole bar: after a click at 1000, clicks up to and including 1300 are
    // dropped, even on another button, and 1301 counts again.
    readyTime = now + 300;
    ClickSound().Play();
    const std::string window(quickButtons[index].window);
    // Tested after the sound, so the button of a window that isn't built still clicks audibly but
    // opens nothing.
    if (!IsBuilt(window)) return;
    if (window == "UILobby") RedDotDataManager::Instance().SetRedDotActive(RedDotDefine::TYPE_MAIN, false);
    UIComponent::Instance().Show(window);
}

void UITopBarItemComponent::Awake() {
    OnAddClick = nullptr;
    OnClick("addBtn", [this] { OnAddClick(); });
}

void UITopBarItemComponent::Show(int tid) {
    numText->SetText(NumHelper::GetNumStrWithKM(GameResHelper::GetItemNum(tid)));
    // An id without a row in the item table still shows its amount, but the cell keeps the icon it
    // had.
    if (const auto* item = ConfigComponent::Get<item_proto>(tid)) {
        icon->SetSprite(mUI().AtlasComponent().GetItemSprite(item->c_res_name));
    }
}

void UITopInformationComponent::Awake() {
    curUIName.clear();
    cells->OnCellRender = [this](UITopBarItemComponent& cell, int index) {
        cell.Show(itemList[static_cast<std::size_t>(index)]);
    };
    RefreshItems(CurrenciesOf(curUIName));
}

void UITopInformationComponent::OnUpdateSiblingIndex(std::string_view, std::string_view host) {
    // The same host keeps its list, even one set through RefreshItems, and just gets new amounts.
    // Another host replaces the list.
    if (curUIName == host) return RefreshItemsInfo();
    curUIName = host;
    RefreshItems(CurrenciesOf(host));
}

void UITopInformationComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshItemsInfo(); });
}

void UITopInformationComponent::RefreshItems(std::vector<int> items) {
    itemList = std::move(items);
    RefreshItemsInfo();
}

// An index in itemList is also the index of a cell: in {Diamond, Gold}, Gold is at 1 and gives the
// icon of cell 1. This holds because RefreshItems refreshes the group as soon as it has changed
// the list.
SceneObject* UITopInformationComponent::GetIconPosByTid(int tid) const {
    const auto item = std::ranges::find(itemList, tid);
    return item == itemList.end() ? nullptr : &cells->Get(static_cast<int>(item - itemList.begin()))->Icon();
}

void UIBottomBackBarComponent::Awake() {
    Callback = nullptr;
    OnClick("backBtn", [this] {
        // Callback is cleared before it runs, so one that it sets anew while running is kept for
        // the next click.
        if (const auto callback = std::exchange(Callback, nullptr)) {
            callback();
        } else {
            UIComponent::Instance().HideTopInfoRefUI();
        }
    });
}

}  // namespace Hotfix
