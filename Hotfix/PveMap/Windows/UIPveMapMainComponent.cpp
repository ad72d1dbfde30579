/*
 * Runs the window around a map: tickets, reward boxes, layer buttons and the countdown, with the
 * map itself as a separate view. OnShow stores the map and starts Open, which loads the view if
 * there is none and then fills everything in. The view isn't a child of the window, so showing,
 * hiding and replacing it is done by hand here. Events about changed or triggered nodes arrive at
 * the end of the code and are passed to the window if it exists.
 */
#include "Hotfix/PveMap/Windows/UIPveMapMainComponent.h"

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/pvemap.pb.h"
#include "Hotfix/PveMap/PveMapData.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/PveMap/Windows/UIPveMapBuffComponent.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/UI/LoadingCover.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

void UIPveMapBoxComponent::Show(int newState, int bosses) {
    state = newState;
    targetTxt->SetText(std::to_string(bosses));
    // The open picture is for a box whose reward was taken. One that can be taken still looks
    // closed.
    boxImg->Owner().SetActive(state != PveMapDefine::BOX_STATE_REWARD);
    boxOpenImg->Owner().SetActive(state == PveMapDefine::BOX_STATE_REWARD);
}

void UIPveMapMainComponent::Awake() {
    Say({{"buffBtnText", LanguageKey::PVE_BUFF_BTN_TEXT},
         {"shopBtnText", LanguageKey::PVE_SHOP_BTN_TEXT},
         {"teamBtnText", LanguageKey::PVE_TEAM_BTN_TEXT},
         {"rankBtnText", LanguageKey::PVE_RANK_BTN_TEXT},
         {"reset_text", LanguageKey::RESET}});
    OnClick("buffBtn", [this] { UIComponent::Instance().Show("UIPveMapBuff", map.Get()); });
    OnClick(*shopBtn, [] { ShopHelper::OpenShopAsync(ConstHelper::GetConst(ConstProtoDefine::SHOP_PVE)); });
    OnClick("teamBtn", [] { UIComponent::Instance().Show("UIRoleTeam"); });
    OnClick(*rankBtn, [] {});
    OnClick(*prevLayerBtn, [this] { ShowLayer(currentLayer - 1); });
    OnClick(*nextLayerBtn, [this] { ShowLayer(currentLayer + 1); });
    // A row holds the id of the reward and the number of bosses it needs. The map is read on each
    // call, as the window can be shown again with another one.
    boxes->OnCellRender = [this](UIPveMapBoxComponent& box, int index) {
        const auto& row = map->Proto->completion_reward[static_cast<std::size_t>(index)];
        box.Show(map->Rules().GetBoxState(At(row, 0)), At(row, 1));
        // Place each box where the progress bar reaches its target.
        const float share =
            static_cast<float>(At(row, 1)) /
            static_cast<float>(std::max(1, PveMapHelper::GetBoxProgressMaxValue(*map->Proto)));
        // With a target of 5 out of 20 and a width of 600, the box is at 150. RefreshBoxes divides
        // by the same maximum, so the bar reaches the box at 5 beaten bosses.
        box.mUI().RootObject->transform.SetLocalPosition(
            {share * boxes->mUI().RootObject->transform.Size().x, 0, 0});
    };
    boxes->OnCellClick = [this](UIPveMapBoxComponent&, SceneObject&, int index) { TakeBox(index).Forget(); };
}

bool UIPveMapMainComponent::IsGroup() const { return map->MapType() == PveMapDefine::MAP_TYPE_GROUP; }

void UIPveMapMainComponent::OnShow(const WindowData& data) {
    map = data.Get<PveMapData*>(0);
    // The window may be open already, with a map of the other type.
    if (std::exchange(templateName, map->Proto->c_map_res) != templateName && view) view->mUI().Dispose();
    // A view with the same template is kept, and Open gives it the new map through ShowLayer.
    if (view) view->SetActive(true);
    Open().Forget();
}

Engine::Task<> UIPveMapMainComponent::Open() {
    if (!view) {
        // A copy, because another OnShow can change templateName during the load. Comparing the
        // two afterwards reveals that.
        const std::string wanted = templateName;
        SceneObject* object = nullptr;
        {
            // The block ends the cover as soon as the load is over, before the further wait below.
            const LoadingCover cover;
            object = co_await mUI().AssetComponent()->GetUIPrefabInstanceAsync(wanted, {});
        }
        // An existing view means that another Open was faster. The object loaded here is then
        // surplus and is destroyed, but the window stays open for the other map. It closes only if
        // this was the current load and it failed or the map is gone.
        const bool isLate = view || templateName != wanted;  // another map was opened in the meantime
        if (!object || !map || isLate) {
            if (object) object->Destroy();
            if (!isLate) Close();
            co_return;
        }
        object->SurviveSceneLoads();
        view = &UIHelper::CreateComponent<UIPveMapComponent>(mUI(), *object);
        // The window may have been hidden during the load, and the view must follow it.
        view->SetActive(mUI().IsActive());
        // By then, the map's camera is initialised and knows its limits.
        co_await TimeHelper::Timer().WaitAsync(33, Lifetime());
        if (!map) co_return;
    }
    RefreshTicket();
    progressBoxParent->SetActive(IsGroup());
    RefreshBoxes();
    // Comes after the wait, since showing a layer centres the camera within its limits.
    ShowLayer(map->Rules().GetLastLayer());
    RefreshResetTime();  // closes the window when the map expires
}

void UIPveMapMainComponent::OnHide() {
    if (view) view->SetActive(false);
}

void UIPveMapMainComponent::OnHide2Show() {
    if (!view || !map) return;
    view->SetActive(true);
    RefreshTicket();  // the player may have been in the shop
}

void UIPveMapMainComponent::AddListener() {
    Listen(EventIdType::PLAYER_LEVEL_TIMES_CHANGE, [this](int levelType, std::int64_t) {
        if (levelType == LevelDefine::LEVEL_TYPE_SINGLE_PVE) RefreshTicket();
    });
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] {
        // Before the first RefreshTicket there is no item to update.
        if (map && costItem) RefreshTicket();
    });
}

void UIPveMapMainComponent::ShowLayer(int layer) {
    // Layers run from 1 to MaxLayer. The buttons pass the neighbouring number unchecked and rely
    // on this to ignore one outside the range.
    if (!view || !map || layer < 1 || layer > map->MaxLayer) return;
    currentLayer = layer;
    view->InitMapNodes(*map, layer);
    RefreshButtonVisible();
}

void UIPveMapMainComponent::RefreshNodes(const std::vector<PveMapNode*>& changed) {
    if (!view || !map) return;
    view->RefreshNodes(changed);
    // A beaten boss moves the progress and can unlock a box, and a passed end node opens the way
    // to the next layer.
    RefreshBoxes();
    RefreshButtonVisible();
}

void UIPveMapMainComponent::RefreshTicket() {
    if (IsGroup()) {
        const int item = At(ConstHelper::GetConstList(ConstProtoDefine::GROUP_PVE_ENTER_COSTTIMES), 0);
        // Both kinds of ticket display are created when first needed and then kept. The lines at
        // the end show the one that fits the type of map.
        if (!costItem) {
            costItem =
                &CreateSubUI("UIPveTopBarItem", ticketParent.Get()).AddUIComponent<UITopBarItemComponent>();
            costItem->OnAddClick = [item] { UIComponent::Instance().Show("UIItemObtainWay", item); };
        }
        costItem->Show(item);
    } else {
        if (!tickets)
            tickets =
                &CreateSubUI("UITicketGroup", ticketParent.Get()).AddUIComponent<UITicketGroupComponent>();
        tickets->Show(LevelDefine::LEVEL_TYPE_SINGLE_PVE);
    }
    if (tickets) tickets->mUI().SetActive(!IsGroup());
    if (costItem) costItem->mUI().SetActive(IsGroup());
}

void UIPveMapMainComponent::RefreshResetTime() {
    resetTimeParent->SetActive(!IsGroup());
    // Runs for a group's map too, although its text is hidden there, because the end of the
    // countdown closes the window.
    CountDown({.EndTime = map->EndTime,
               .OnTick = [this](int left) { resetCountDownText->SetText(TimeHelper::FormatSeconds(left)); },
               .OnFinish = [this] { Close(); }});
}

void UIPveMapMainComponent::RefreshBoxes() {
    if (!IsGroup()) return;
    const int most = PveMapHelper::GetBoxProgressMaxValue(*map->Proto);
    const int beaten = map->Rules().GetPassedNodesCount(PveMapDefine::NODE_EVENT_TYPE_BOSS);
    progressBar->SetValue(most > 0 ? static_cast<float>(beaten) / static_cast<float>(most) : 0);
    boxes->RefreshGroup(static_cast<int>(map->Proto->completion_reward.size()));
}

Engine::Task<> UIPveMapMainComponent::TakeBox(int index) {
    const UIPveMapBoxComponent* const box = boxes->Get(index);
    if (!box || box->State() != PveMapDefine::BOX_STATE_UNLOCK || !map) co_return;
    // Read before the request, so that nothing after the wait depends on the index or the box.
    const int id = At(map->Proto->completion_reward[static_cast<std::size_t>(index)], 0);
    take_pve_achieve_reward_c2s request;
    request.set_id(id);
    request.set_map_id(map->MapId());
    const auto reply = co_await Ask<take_pve_achieve_reward_s2c>(request);
    if (!reply || !map) co_return;
    // The box is marked as taken after the server has agreed. Without a reply it stays as it is
    // and can be tapped again.
    map->Rules().TakeBox(id);
    RefreshBoxes();
    ShowRewards(reply->rewards(), LanguageKey::REWARD);
}

void UIPveMapMainComponent::RefreshButtonVisible() {
    rankBtn->SetActive(IsGroup());
    shopBtn->SetActive(IsGroup());
    const PveMapNode* const end = map->GetEndNode(currentLayer);
    prevLayerBtn->SetActive(currentLayer > 1);
    // The next layer opens once the end node of this one is passed. On the last layer, or without
    // an end node, the button is hidden.
    nextLayerBtn->SetActive(end && end->IsPassed() && currentLayer < map->MaxLayer);
}

void UIPveMapMainComponent::ShowBuff(int buffId) {
    UI& cell = CreateSubUI("UIPveBuffItem", mUI().RootObject.Get());
    cell.AddUIComponent<UIPveBuffItemComponent>().Show(buffId, 1);
    SceneObject& object = *cell.RootObject;
    object.transform.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    object.transform.SetSize({410, 96});  // to the edge of the screen
    object.transform.SetAnchoredPosition({160, 0});
    Engine::TweenLocalPosition(object, 1, 230, 0.65f);
    // The fade starts when the movement ends, after 0.65 seconds, and takes 0.6, so the cell is
    // removed after 1.25 seconds. It is held by a Ref because the window may have been disposed of
    // by then, together with the cell.
    Engine::TweenAlpha(object.GetOrAdd<Engine::OpacityGroup>(), 0, 0.6f)
        .SetDelay(0.65f)
        .OnComplete([ended = Ref<UI>(&cell)] {
            if (ended) ended->Dispose();
        });
}

void PveMapEvent_nodeStateChange::Run(std::vector<PveMapNode*> changed) {
    // Without the window there is nothing to update, as it reads the state of the nodes when it
    // opens.
    if (auto* const window = UIComponent::Instance().Get<UIPveMapMainComponent>("UIPveMapMain"))
        window->RefreshNodes(changed);
}

void PveNodeEvent_triggered::Run(PveMapNode* node) {
    auto* const window = UIComponent::Instance().Get<UIPveMapMainComponent>("UIPveMapMain");
    // For a buff node, the event's argument is the id of the buff. Other nodes show nothing here.
    if (window && node->IsBuffNode()) window->ShowBuff(node->EventArg());
}

}  // namespace Hotfix
