/*
 * Moves the lobby's picture between its two pages and runs the places in it. A drag or a page
 * button ends in EndDrag, which picks the page and lets the elements finish their paths;
 * PlayAnimFinsh then brings the surrounding UI back. isDragged and bPlayDragAnim exclude each
 * other's input: while either is set, page turns, refitting and the parade wait. The hide and show
 * event sent on the way also moves the lobby's other bars. The background, lights and parade are
 * loaded in stages after Awake.
 */
#include "Hotfix/Lobby/UiLobbyMoveAnimComponent.h"

#include "Engine/Ui/Canvas.h"
#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/GM/UITemporaryEnterComponent.h"
#include "Hotfix/Lobby/UILobbyParadeComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/ShaderManager.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Model/Core/Define.h"
#include "Model/Core/TimerComponent.h"
#include "Model/UI/MonoBaseTouch.h"
#include "Model/UI/UIButton.h"
#include "Model/UI/UITextBgSelfAdaption.h"

namespace Hotfix {
namespace {

constexpr int lastPage = 1;

struct Entry {
    const char* button;
    // `page` is the page on which the place's sign is shown. A `redDot` of 0 means none, and
    // SystemDefine::NONE means that entering needs no unlock check.
    int page, label, redDot, system;
    std::string_view window;
    int sound = SoundDefine::UI_CLICK;
};
constexpr Entry entries[] = {
    {"associationBtn", 1, LanguageKey::AP_ENTRANCE, RedDotDefine::TYPE_AP, SystemDefine::AP,
     "UIAdventureLicense"},
    {"BulletinBoardBtn", 1, LanguageKey::MAIN_BOUNTY, RedDotDefine::TYPE_PUB, SystemDefine::PUB, "UIPub"},
    {"pubBtn", 0, LanguageKey::PUB, RedDotDefine::TYPE_PRIZEDRAW, SystemDefine::NONE, "UIPrizeDraw"},
    {"turntableBtn", 0, LanguageKey::TURNTABLE_ENTRANCE, RedDotDefine::TYPE_TURNTABLE_ENTRANCE,
     SystemDefine::TURNTABLE_DRAW, "UITurnTableEntrance"},
    {"shopBtn", 0, LanguageKey::SHOP, 0, SystemDefine::NONE, "UIShopView"},
    {"squareBtn", 0, LanguageKey::ROLE_FUSE_COMPOUND, 0, SystemDefine::NONE, "UIRoleFusion",
     SoundDefine::UI_BTN_PET},
};
// Places in the picture whose features don't exist yet. Those without a name are labelled "coming soon".
constexpr std::pair<const char*, int> closedPlaces[] = {{"LabourUnionBtn", LanguageKey::MAIN_GUILD},
                                                        {"ArenaBtn", LanguageKey::MAIN_ARENA},
                                                        {"btn1", LanguageKey::COMING_SOON},
                                                        {"btn2", LanguageKey::COMING_SOON}};

void Enter(const Entry& entry) {
    // Comes first, so that a locked place neither opens its window nor loses its red dot.
    if (entry.system != SystemDefine::NONE && !UISystemHelper::IsOpen(entry.system, WhenLocked::SaysWhy))
        return;
    if (entry.window == "UIShopView") {
        ShopHelper::OpenShopAsync(ConstHelper::GetConst(ConstProtoDefine::SHOP_MARKET));
    } else {
        UIComponent::Instance().Show(entry.window);
    }
    if (entry.redDot == RedDotDefine::TYPE_TURNTABLE_ENTRANCE) {
        RedDotDataManager::Instance().SetRedDotActive(entry.redDot, false);
    }
}

// Twice the width less the height: negative on tall screens.
float Wideness() {
    const Engine::Vector2 screen = Engine::Screen::Size();
    return 2 * screen.x - screen.y;
}

}  // namespace

void UiLobbyMoveAnimComponent::Awake() {
    auto& touch = page1->Add<Model::MonoBaseTouch>();
    const Ref<UiLobbyMoveAnimComponent> self = this;  // touch events may outlive the window
    touch.OnHandleBeginDrag = [self](const Engine::PointerEvent& event) {
        if (self) self->OnBeginDrag(event);
    };
    touch.OnHandleDrag = [self](const Engine::PointerEvent& event) {
        if (self) self->OnDrag(event);
    };
    touch.OnHandleEndDrag = [self](const Engine::PointerEvent& event) {
        // Also drops the end of a gesture that OnBeginDrag refused because the pages were still
        // moving.
        if (!self || !std::exchange(self->isDragged, false)) return;
        self->moveY = event.position.y - self->v2BeginPos.y;
        self->EndDrag();
    };
    BindButtons();
    RefreshLocks();
    RefreshPageButtons();
    LoadBackground().Forget();
    // Must come before FitScreen, which works on the list filled here.
    FindElements();
    FitScreen();
}

void UiLobbyMoveAnimComponent::BindButtons() {
    // One material serves all the buttons. They get a plain pointer to it, so this component has
    // to keep it alive.
    highlight =
        std::make_unique<Engine::Material>(ShaderManager::GetShader(ShaderDefine::SHADER_UI_BUTTON_HIGH));
    auto& dots = RedDotComponent::On(mUI());
    for (const Entry& entry : entries) {
        auto& button = Require<UIButton>(entry.button);
        button.SetUpHighMaterial(highlight.get());
        OnClick(
            entry.button, [&entry] { Enter(entry); }, Press::Plain, ClickSound{entry.sound});
        SceneObject* const sign = SetLabel(button, entry.label, entry.page);
        // Places without a sign have no object to carry the dot.
        if (sign && entry.redDot) dots.Regist(entry.redDot, *sign);
        // The button that leads to this page shows the dot, too.
        SceneObject* const pageButton = entry.page == 0 ? upBtn.Get() : downBtn.Get();
        if (pageButton && entry.redDot) dots.Regist(entry.redDot, *pageButton);
    }
    for (const char* pageButton : {"downBtn", "upBtn"}) {
        if (Find<SceneObject>(pageButton)) OnClick(pageButton, [this] { TurnPage(); });
    }
    for (const auto& [place, label] : closedPlaces) {
        auto& button = Require<UIButton>(place);
        button.SetUpHighMaterial(highlight.get());
        // These places count as part of the second page, so their signs appear there.
        SetLabel(button, label, lastPage);
        const auto say = [] { ShowSystemTips(LanguageKey::SYSTEM_OPEN_PROMPT); };
        OnClick(place, say, Press::Plain);
    }
}

void UiLobbyMoveAnimComponent::RefreshLocks() {
    for (const Entry& entry : entries) {
        SceneObject* const lock = Require<SceneObject>(entry.button).Find("lock");
        if (lock) lock->SetActive(!UISystemHelper::IsOpen(entry.system));
    }
}

void UiLobbyMoveAnimComponent::RefreshPageButtons() {
    if (downBtn) downBtn->SetActive(nTagIndex < lastPage);
    if (upBtn) upBtn->SetActive(nTagIndex > 0);
}

// Returns the sign's object, or null if the place has none. A fade is remembered together with its
// page, so that DragRefreshUiShow can choose the signs to show.
SceneObject* UiLobbyMoveAnimComponent::SetLabel(const UIButton& place, int label, int page) {
    auto* const sign = place.Owner().GetInDescendants<Model::UITextBgSelfAdaption>();
    if (!sign) return nullptr;
    sign->SetText(LanguageHelper::Get(label));
    if (auto* const fade = place.Owner().GetInDescendants<Model::UiTweenAlpha>())
        ltPlayFadeAnimObj.push_back({fade, page});
    return &sign->Owner();
}

float UiLobbyMoveAnimComponent::GetBgOffSetPos() {
    const float wideness = Wideness();
    // 1080 x 1920 gives 240 * 0.5 + 128 = 248; tall screens give 0.
    return wideness < 0 ? 0 : wideness * 0.5f + 128;
}

void UiLobbyMoveAnimComponent::FindElements() {
    // The names must be numbered without a gap, as the search ends at the first one missing. The
    // positions in the list matter too: FitScreen picks out 0 and 8.
    for (int i = 0;; ++i) {
        auto* const way = Find<Model::UiTweenMovePosition>("TweenMoveAnim" + std::to_string(i));
        if (!way) break;
        // Keeps the paths as they were designed. FitScreen starts from these values each time.
        ltUiListTweenMoveAnim.push_back({way, way->uiStartPos, way->uiEndPos, way->fUiMoveTime});
    }
}

void UiLobbyMoveAnimComponent::FitScreen() {
    screen = Engine::Screen::Size();
    const bool isTall = Wideness() < 0;
    const float offset = isTall ? -Wideness() * 0.5f : GetBgOffSetPos();
    for (std::size_t i = 0; i < ltUiListTweenMoveAnim.size(); ++i) {
        // A copy, so that the shifts below don't reach the stored path and add up when the screen
        // changes again.
        auto [way, first, second, seconds] = ltUiListTweenMoveAnim[i];
        if (!way) continue;
        const bool isLand = i == 0 || i == 8;  // the background, and the heroes and lights on it
        // Tall screens shift everything but the land, the others shift just the land. At 1080 x
        // 2400 the offset is 120: elements from below start 240 lower and end 120 lower, the rest
        // start 120 lower. At 1080 x 1920 the land's start moves up by 248.
        if (isTall != isLand) {
            // Elements that come from below belong to the second page.
            const bool comesFromBelow = first.y < 0 && std::abs(second.y) < std::abs(first.y);
            first.y += isLand ? offset : comesFromBelow ? -2 * offset : -offset;
            if (!isLand && comesFromBelow) second.y -= offset;
            seconds = 0.56f;
        } else if (way->uiStartPos == first) {
            continue;
        }
        way->ClearMoveState();
        way->SetUpPos(first, second, seconds, nTagIndex == 0, true);
        // The new path has to lead to the page that is open now. There is no callback, since no
        // page turn is being completed.
        way->ContinueMovePos(nTagIndex == lastPage, true, nullptr);
    }
}

void UiLobbyMoveAnimComponent::Update() {
    // Fitting resets the paths, which would disturb a drag or a page turn. The sizes still differ
    // afterwards, so the fit is made up for then.
    if (!isDragged && !bPlayDragAnim && !(screen == Engine::Screen::Size())) FitScreen();
}

// Spreads the work over several seconds: the picture after 200 ms and its load, the lights 2
// seconds later, the heroes another 2 seconds after that.
Engine::Task<> UiLobbyMoveAnimComponent::LoadBackground() {
    const Engine::CancellationToken lifetime = Lifetime();
    // Hidden until its texture is there.
    bgRimg->SetEnabled(false);
    co_await TimeHelper::Timer().WaitAsync(200, lifetime);
    Engine::Texture* const texture = co_await mUI().Window()->AssetComponent()->GetTextureAsync(
        std::string(BundleNameDefine::UITEXTURE_LOBBY), "main_interface_bg");
    bgRimg->SetTexture(texture);
    bgRimg->SetEnabled(true);
    if (Model::Define::IsDebug()) AddShortcuts().Forget();

    co_await TimeHelper::Timer().WaitAsync(2000, lifetime);
    if (objLightEffectPoint) {
        auto& effects = mUI().AddComponent<UIEffectComponent>();
        effects.ShowEffect(UIEffectNameDefine::UI_LOBBY_LIGHT_EFFECT, *objLightEffectPoint);
        effects.ShowEffect(UIEffectNameDefine::UI_LOBBY_LIGHT_EFFECT1, *objLightEffectPoint);
    }
    co_await TimeHelper::Timer().WaitAsync(2000, lifetime);
    if (!RolePoint) co_return;
    m_aUILobbyParadeComponent = &CreateSubUI(*RolePoint).AddUIComponent<UILobbyParadeComponent>();
    // The player may have turned the page or begun a drag before the parade existed, so it has to
    // be told the current state.
    RefreshParade();
}

void UiLobbyMoveAnimComponent::RefreshParade() {
    if (!m_aUILobbyParadeComponent) return;
    m_aUILobbyParadeComponent->ParadeSwitch(!isDragged && !bPlayDragAnim && nTagIndex != lastPage);
}

// Adds the developers' shortcuts, after everything else.
Engine::Task<> UiLobbyMoveAnimComponent::AddShortcuts() {
    co_await TimeHelper::Timer().WaitAsync(5000, Lifetime());
    CreateSubUI("UITemporaryEnter", mUI().Window()->RootObject.Get())
        .AddUIComponent<UITemporaryEnterComponent>();
}

void UiLobbyMoveAnimComponent::OnBeginDrag(const Engine::PointerEvent& event) {
    // Refused while the pages still move. The flag then stays false, and the later events of this
    // gesture are ignored too.
    isDragged = !bPlayDragAnim;
    if (!isDragged) return;
    // Stays true until the drag goes towards the other page; EndDrag takes it as a sign that
    // nothing was hidden.
    bMove = true;
    v2BeginPos = event.pressPosition;
    RefreshParade();
}

void UiLobbyMoveAnimComponent::OnDrag(const Engine::PointerEvent& event) {
    if (!isDragged) return;
    moveY = event.position.y - v2BeginPos.y;
    // The first page reacts to a drag upwards, the second to one downwards. Clearing bMove makes
    // the surrounding UI hide once per drag, not on each event.
    if (bMove && (nTagIndex == 0 ? moveY > 0 : moveY < 0)) {
        bMove = false;
        DragRefreshUiShow(false);
    }
    for (const Element& element : ltUiListTweenMoveAnim) {
        // The progress is the share of the screen's height: 300 of 2000 gives 0.15.
        if (element.way) element.way->SetUpMovePos(moveY / Engine::Screen::Size().y, true);
    }
}

void UiLobbyMoveAnimComponent::TurnPage() {
    if (isDragged || bPlayDragAnim) return;
    bMove = false;
    DragRefreshUiShow(false);
    // Poses as a drag over the full height, which is above the limit in EndDrag and so turns the
    // page.
    moveY = Engine::Screen::Size().y * (nTagIndex < lastPage ? 1.0f : -1.0f);
    EndDrag();
}

void UiLobbyMoveAnimComponent::EndDrag() {
    // Reset at once, because OnHide2Show takes a value other than 0 for a drag that was never
    // finished.
    const float distance = std::exchange(moveY, 0);
    // The page turns beyond 15 percent of the height: on a screen of 2000, 300 isn't enough but
    // 301 is. Shorter drags go back to the same page.
    if (std::abs(distance) > Engine::Screen::Size().y * 0.15f) {
        nTagIndex = std::clamp(nTagIndex + (distance > 0 ? 1 : -1), 0, lastPage);
    }
    bPlayDragAnim = !bMove && !ltUiListTweenMoveAnim.empty();
    RefreshPageButtons();
    RefreshParade();
    if (!bPlayDragAnim) return;
    std::function<void()> finish = [self = Ref(this)] {
        if (self) self->PlayAnimFinsh();
    };
    for (const Element& element : ltUiListTweenMoveAnim) {
        if (element.way)
            element.way->ContinueMovePos(nTagIndex == lastPage, true, std::exchange(finish, nullptr));
    }
}

void UiLobbyMoveAnimComponent::OnHide2Show() {
    RefreshLocks();
    isDragged = false;
    // A window that covered the lobby can swallow the end of a drag. The elements would be stuck
    // halfway, so the drag is ended with its last distance.
    if (!bPlayDragAnim && moveY != 0) EndDrag();
    RefreshParade();
}

void UiLobbyMoveAnimComponent::PlayAnimFinsh() {
    // Cleared before RefreshParade, which would otherwise keep the heroes waiting.
    bPlayDragAnim = false;
    DragRefreshUiShow(true);
    RefreshParade();
}

void UiLobbyMoveAnimComponent::DragRefreshUiShow(bool show) {
    Model::UIEventComponent::Instance().Invoke(EventIdType::ContDelegateDragRefreshUiShow, show);
    for (Sign& sign : ltPlayFadeAnimObj) {
        // Hiding fades out the signs of both pages. Showing comes after nTagIndex has its new
        // value, so just the signs of the page reached fade in.
        const bool isShown = show && sign.page == nTagIndex;
        // Signs that are already in the wanted state don't play their fade again.
        if (std::exchange(sign.isShown, isShown) != isShown && sign.fade) sign.fade->Play(isShown, nullptr);
    }
}

}  // namespace Hotfix
