/*
 * Shows the fusion recipes of an element and the details of the chosen one, and sends the fusion
 * to the server. Choose is the centre: it stores the recipe, shows a temporary hero built from it
 * and fills the cost slots automatically. Hero updates go through RefreshHeroes instead, which
 * keeps the player's own choice of heroes as long as none of them has disappeared. Fuse reads the
 * recipe and the slots, and works on without the window if it is closed while the request is under
 * way.
 */
#include "Hotfix/Heroes/Windows/UIRoleFusionComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemSort.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/RoleModelShowComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

// The hero that is upgraded is the largest.
void Arrange(UIRoleCostItemComponent& cell, bool isMain) {
    constexpr float small = 0.735f;
    const float size = isMain ? 1 : small;
    cell.mUI().RootObject->transform.SetSizeDelta({isMain ? 136.f : 100.f, 172});
    cell.ItemParent().transform.SetLocalScale({size, size, 1});
    cell.ItemParent().transform.SetAnchoredPosition({0, isMain ? 0.f : -34.f});
}

}  // namespace

void UIRoleFusionComponent::Awake() {
    // The two labels are looked up with Find and a null check, so a template without them also
    // works.
    if (auto* label = Find<Text>("fuseText")) label->SetText(LanguageHelper::Get("hero_fuse"));
    if (auto* label = Find<Text>("nonSelectText"))
        label->SetText(LanguageHelper::Get(LanguageKey::ROLE_FUSE_DESC));
    OnClick("CloseBtn", [this] { Close(); });
    OnClick("fuseBtn", [this] { Fuse(this).Forget(); });
    OnClick("helpBtn", [] {
        UIComponent::Instance().Show("UICommonExplain", LanguageHelper::Get(LanguageKey::ROLE_FUSE_DESC));
    });
    OnClick("evaluateBtn", [this] {
        // The second argument hides the button for writing a comment: the player may not have this hero.
        if (tempRoleData) UIComponent::Instance().Show("UIHeroComment", tempRoleData->Tid(), 0);
    });

    stars = &CreateSubUI("UIStars", &Require<SceneObject>("starNode")).AddUIComponent<UIStarComponent>();
    models = &mUI().AddComponent<RoleModelShowComponent>();
    models->ShowIn(*modelImage);
    models->SetQuadBgTexture(
        mUI().AssetComponent()->GetTexture("uitexture_role_formation", "role_synthesis_bg"));
    models->SetCameraParamForRole();
    models->AddDragComponent(modelImage->Owner(), mUI());

    recipes->OnCellRender = [this](UIRoleHeadItemComponent& head, const role_fuse* recipe) {
        head.ShowByTidAndStar(recipe->role_id, recipe->star);
        head.SetSelectActive(recipe == curRoleFuse);
        RedDotComponent::On(mUI()).SetRedDotActive(*head.mUI().RootObject,
                                                   RoleComponent::Instance().CanFuse(*recipe));
    };
    recipes->OnCellClick = [this](UIRoleHeadItemComponent&, SceneObject&, const role_fuse* recipe) {
        // Choosing the same recipe again would rebuild the slots and discard heroes picked by
        // hand.
        if (recipe != curRoleFuse) Choose(recipe);
    };
    costs->OnCellRender = [this](UIRoleCostItemComponent& cell, const StarRiseSlotData& slot) {
        Arrange(cell, slot.IsMain);
        RedDotComponent::On(mUI()).SetRedDotActive(cell.ItemParent(),
                                                   RoleFuseHelper::CanFill(slot, costs->Slots()));
    };
    races->OnSelect = [this](int) { RefreshList(); };
    // Selects the first element without calling OnSelect, so the list isn't filled until OnShow.
    races->SetRaces(RoleDefine::RACE_LIST);
}

void UIRoleFusionComponent::Dispose() {
    if (IsDisposed()) return;
    // The temporary hero belongs to this window, which therefore has to dispose of it.
    if (tempRoleData) tempRoleData->Dispose();
    AUIBaseComponent::Dispose();
}

void UIRoleFusionComponent::OnShow(const WindowData&) {
    models->OnShow();
    RefreshList();
    // Rebuilds the details and slots of the current recipe. If there is none, the hint is shown
    // and the slots are cleared.
    Choose(curRoleFuse);
}

void UIRoleFusionComponent::OnHide2Show() {
    models->OnShow();
    // Choose isn't called here, so that coming back from another window, such as the one for
    // selecting heroes, keeps the chosen ones.
    RefreshHeroes();
}

void UIRoleFusionComponent::OnHide() { models->OnHide(); }

void UIRoleFusionComponent::AddListener() {
    Listen(EventIdType::UPDATE_ROLE, [this] { RefreshHeroes(); });
}

// The server may report the consumed heroes only after the fusion. Fill their slots again.
void UIRoleFusionComponent::RefreshHeroes() {
    // Redrawn even if no chosen hero is gone, because the red dots depend on which heroes the
    // player has.
    recipes->RefreshCells();
    if (!costs->RefreshCosts()) return;
    RoleFuseHelper::AutoFill(costs->Slots());
    // AutoFill only changes the lists of sids, so the slots have to be drawn a second time.
    costs->RefreshCosts();
}

void UIRoleFusionComponent::RefreshList() {
    recipes->ObjectsToFill(RoleFuseHelper::GetRoleFuses(races->Race()));
}

void UIRoleFusionComponent::Choose(const role_fuse* recipe) {
    curRoleFuse = recipe;
    recipes->RefreshCells();
    RefreshRoleInfo();
    ShowEmptySlots();
}

void UIRoleFusionComponent::RefreshRoleInfo() {
    const bool isChosen = curRoleFuse != nullptr;
    info->SetActive(isChosen);
    evaluateBtn->SetActive(isChosen);
    fuseBtn->SetActive(isChosen);
    nonSelect->SetActive(!isChosen);
    if (!isChosen) return;
    // Each recipe gets a new temporary hero. The previous one is disposed of before its pointer is
    // overwritten.
    if (tempRoleData) tempRoleData->Dispose();
    tempRoleData = &RoleHelper::CreateTempRoleData(curRoleFuse->role_id, curRoleFuse->star, 1);
    const role_proto* const role = RoleHelper::GetRoleProto(curRoleFuse->role_id);
    nameText->SetText(role ? LanguageHelper::Get(role->c_name) : "");
    qualityIcon->SetSprite(RoleHelper::RoleQualityIcon(mUI(), role ? role->quality : 0));
    raceIcon->SetSprite(RoleHelper::RoleRaceIcon(mUI(), role ? role->ele : 0));
    stars->ShowStars(curRoleFuse->star, StarType::Role);
    fightText->SetText(std::to_string(tempRoleData->GetByKey(AttrKeyDefine::FIGHT_POWER)));
    models->ShowRoleWithFixCamera(*tempRoleData, curRoleFuse->star);
}

// Shows the recipe's slots. Heroes are chosen automatically as far as possible.
void UIRoleFusionComponent::ShowEmptySlots() {
    std::vector<StarRiseSlotData> slots;
    if (curRoleFuse) RoleFuseHelper::FillSlotDatas(*curRoleFuse, slots);
    // Without a recipe there is nothing to fill, and ShowSlots receives an empty list, which
    // removes the slots of the previous recipe.
    RoleFuseHelper::AutoFill(slots);
    costs->ShowSlots(std::move(slots));
}

void UIRoleFusionComponent::PlayEffect() {
    UIEffectComponent::Replay(mUI(), effect, UIEffectNameDefine::UI_ROLE_FUSE, *effectParent);
}

// Static, so that the player also sees his new hero if he has left the window in the meantime.
Engine::Task<> UIRoleFusionComponent::Fuse(Ref<UIRoleFusionComponent> self) {
    // Remembered before the request, because the player may choose another recipe while the reply
    // is awaited. The reward must still show the hero that was fused.
    const role_fuse* const recipe = self->curRoleFuse;
    if (!recipe || !self->pause.IsOver()) co_return;
    // IsFull() is true for an empty list, so that case is tested separately.
    if (self->costs->Slots().empty() || !self->costs->IsFull()) {
        co_return ShowSystemTips(LanguageKey::ROLE_FUSE_PROMPT);
    }
    role_compose_c2s request;
    request.set_tid(recipe->role_id);
    request.set_star(recipe->star);
    self->costs->AddTo(request);
    const auto reply = co_await Ask<role_compose_s2c>(request);
    if (!reply) co_return;

    auto rewards = GameResHelper::FilterNullRewardList(reply->reward(), GameResHelper::Order::AsSent);
    // The new hero is added to the rewards from the recipe. This happens before sorting, so that
    // he takes his proper place among them.
    reward_info& hero = rewards.emplace_back();
    hero.set_type(ResourceDefine::ROLE);
    hero.set_tid(recipe->role_id);
    hero.set_star(recipe->star);
    hero.set_count(1);
    SortHelper::Sort(rewards, SortHelper::SortReward);
    // The window may be gone after the wait. If it is still there, new slots replace the consumed
    // choice, and the pause holds back the next fusion until it is over.
    if (self) {
        self->ShowEmptySlots();
        self->PlayEffect();
        self->pause.Start();
    }
    // The wait isn't bound to the window's lifetime, so the reward also appears if the window
    // closes during these 825 ms.
    co_await TimeHelper::Timer().WaitAsync(825);
    UIComponent::Instance().Show("UIReward", rewards, LanguageHelper::Get(LanguageKey::REWARD));
}

}  // namespace Hotfix
