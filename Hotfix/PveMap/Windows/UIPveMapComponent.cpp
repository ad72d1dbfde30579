/*
 * Lays out one layer of a map as node widgets, answers taps on them, and keeps the leader's figure
 * and the suggested path in step with the map's data. InitMapNodes has to run first, because it
 * sets the map, the layer and the range of widgets in which WidgetOf finds nodes. A tap on an
 * unlocked fight and a change of nodes both end in MoveHero and RefreshPath, which start from the
 * map's LastNodeId. Walk and Poll are coroutines that outlast their callers, so they check after a
 * wait whether their work still counts.
 */
#include "Hotfix/PveMap/Windows/UIPveMapComponent.h"

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Bag/Windows/UIRewardComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/pvemap.pb.h"
#include "Hotfix/PveMap/PveMapData.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/Core/LayerNames.h"
#include "Model/Core/TimerComponent.h"
#include "Model/UI/MonoBaseTouch.h"
#include "Model/View/EasyDrag.h"

namespace Hotfix {
namespace {

// Returns the shortest path within the layer, forwards or backwards, without the first node.
std::vector<const PveMapNode*> ShortestPath(const PveMapNode& from, const PveMapNode& to) {
    // A breadth-first search: the map holds the node from which each one was first reached, and
    // its keys double as the visited set. Since nearer nodes leave the queue first, that first way
    // is a shortest one.
    std::map<const PveMapNode*, const PveMapNode*> cameFrom{{&from, nullptr}};
    std::deque<const PveMapNode*> next{&from};
    while (!next.empty() && !cameFrom.contains(&to)) {
        const PveMapNode* const node = next.front();
        next.pop_front();
        for (const auto* const ways : {&node->NextNodes, &node->PrevNodes}) {
            for (const PveMapNode* const neighbour : *ways) {
                if (neighbour->Layer() == from.Layer() && cameFrom.emplace(neighbour, node).second)
                    next.push_back(neighbour);
            }
        }
    }
    std::vector<const PveMapNode*> way;
    // Without a connection within the layer, the way is one direct step to the goal. If both nodes
    // are the same, the result is empty.
    if (!cameFrom.contains(&to)) return {&to};
    for (const PveMapNode* node = &to; node != &from; node = cameFrom[node]) way.push_back(node);
    std::ranges::reverse(way);
    return way;
}

}  // namespace

void UIPveMapComponent::Awake() {
    Model::DeviceHelper::SetMultyTouch(true);
    // Objects on another layer would keep the map from being dragged.
    Model::LayerNames::SetObjectLayer(Model::LayerNames::UI3D, mUI().RootObject.Get());
    // A drag that begins on a node isn't a tap.
    mUI().RootObject->GetOrAdd<Model::MonoBaseTouch>().OnHandleDrag = [](const Engine::PointerEvent&) {};
}

void UIPveMapComponent::Dispose() {
    // A second call must not switch multi-touch off again, as another map may have switched it on
    // since.
    if (IsDisposed()) return;
    Model::DeviceHelper::SetMultyTouch(false);
    AUIBaseComponent::Dispose();
}

// Also used to change the layer or the map of a view that exists already, so it resets what
// belongs to the previous one. The widgets have to be shown before the hero and the path are set,
// since both look their nodes up through WidgetOf.
void UIPveMapComponent::InitMapNodes(PveMapData& newMap, int layer) {
    map = &newMap;
    currentLayer = layer;
    path.clear();
    for (UIPveMapNodeComponent* const widget : widgets) widget->Hide();
    // Layers count from 1 and the children from 0, so layer 2 shows child 1.
    for (int i = 0; lands && i < lands->ChildCount(); ++i) lands->Child(i)->SetActive(i == layer - 1);

    const int columns = newMap.Proto->c_events_maximum;
    // The outer columns lie on the edges, so there is one gap fewer than columns: a width of 600
    // with 7 columns gives 100 per gap. The division drops fractions, and a single column gives 0.
    const int width = static_cast<int>(nodeRoot->transform.Size().x);
    const UIPveMapNodeComponent::Ground ground{*lineRoot, *eventRoot, *cameraObject,
                                               static_cast<float>(columns > 1 ? width / (columns - 1) : 0)};
    std::vector<PveMapNode*> nodes = newMap.GetNodes(layer);
    // Draw near nodes in front of far ones.
    std::ranges::stable_sort(nodes, std::greater(), &PveMapNode::Row);
    shownCount = 0;
    for (PveMapNode* const node : nodes) {
        // Widgets are reused from the front, and a new one is created when a layer needs more than
        // any layer before it.
        if (shownCount == widgets.size()) {
            auto& widget =
                CreateSubUI("UIPveMapNode", nodeRoot.Get()).AddUIComponent<UIPveMapNodeComponent>();
            // The node is read at the time of the tap, because a reused widget stands for another
            // node than when it was created.
            widget.onClick = [this](UIPveMapNodeComponent& clicked) {
                if (PveMapNode* const touched = clicked.Data()) OnNodeClick(*touched);
            };
            widgets.push_back(&widget);
        }
        widgets[shownCount++]->Show(*node, ground);
    }
    if (newMap.MapType() == PveMapDefine::MAP_TYPE_GROUP) StartPolling();
    // Without a previous node, MoveHero puts the hero in place at once and centres the map, rather
    // than letting him walk over from the old layer.
    heroNode = {};
    SetHeroModel();
    MoveHero();
    RefreshPath();
}

// Searches the first shownCount widgets, since the hidden ones behind them don't stand for a node
// of this layer. Returns null for a null node and for nodes of other layers, which callers use as
// their test for both.
UIPveMapNodeComponent* UIPveMapComponent::WidgetOf(const PveMapNode* node) const {
    const auto end = widgets.begin() + static_cast<std::ptrdiff_t>(shownCount);
    const auto found =
        std::find_if(widgets.begin(), end, [&](const auto* each) { return each->Data() == node; });
    return node && found != end ? *found : nullptr;
}

void UIPveMapComponent::RefreshNodes(const std::vector<PveMapNode*>& changed) {
    for (const PveMapNode* const node : changed) {
        UIPveMapNodeComponent* const widget = WidgetOf(node);
        if (!widget) continue;
        widget->Refresh();
        // A line belongs to the later of its two nodes but also depends on the state of the
        // earlier one, so the nodes behind a changed one are refreshed too.
        for (const PveMapNode* const next : node->NextNodes) {
            if (UIPveMapNodeComponent* const behind = WidgetOf(next)) behind->Refresh();
        }
    }
    MoveHero();
    RefreshPath();
}

// Taps

void UIPveMapComponent::OnNodeClick(PveMapNode& node) {
    if (!map || node.IsNullNode() || node.IsPassed()) return;
    auto& windows = UIComponent::Instance();
    if (node.IsBuffNode()) {
        windows.Show("UIPveMapBuffReward", map.Get(), &node);
    } else if (node.IsBoxNode()) {
        OpenBox(node);
    } else {
        const int battleType = PveMapHelper::GetLevel(node).battle_type;
        // A locked boss can be looked at as well, so the window opens before the lock is checked.
        if (battleType == 1) windows.Show("UIPveBossInfo", map.Get(), &node);
        if (battleType == 2) windows.Show("UIPveBossInfo6v6", map.Get(), &node);
        if (node.State == PveMapDefine::NODE_STATE_LOCKED) return;
        // CurrentNode and SuggestedPath read this id, so it has to change before the hero and the
        // path are updated.
        map->LastNodeId = node.NodeId();
        MoveHero();
        RefreshPath();
    }
}

void UIPveMapComponent::OpenBox(PveMapNode& node) {
    const bool isLocked = node.State == PveMapDefine::NODE_STATE_LOCKED;
    // A locked box still shows its content. The button then gives a hint instead of triggering the
    // node.
    const auto collect = [isLocked, box = Ref<PveMapNode>(&node), of = map] {
        if (isLocked) {
            ShowSystemTips(LanguageKey::PVE_NODE_LOCK_PROMPT);
        } else {
            PveMapHelper::TriggerNode(of, box).Forget();
        }
    };
    UI* const window =
        UIComponent::Instance().Show("UIReward", LootHelper::GetRewardByChestId(node.EventArg()),
                                     LanguageHelper::Get(LanguageKey::DROP_REWARD),
                                     UIRewardComponent::Action(), UIRewardComponent::Action(collect));
    if (isLocked && window)
        window->GetUIComponent<UIRewardComponent>()->SetCollectBtnGray(
            UIRewardComponent::Gray::WithoutEffects);
}

std::vector<PveMapNode*> UIPveMapComponent::SuggestedPath() const {
    // An unknown id gives null, for which WidgetOf returns null too, so IsEndNode isn't reached
    // without a node.
    PveMapNode* const last = map->Get(map->LastNodeId);
    if (!WidgetOf(last) || last->IsEndNode()) return {};
    const std::vector<PveMapNode*> way = map->Rules().GetPath(*last);
    const auto waits = [](const PveMapNode* node) { return !node->IsNullNode() && !node->IsPassed(); };
    const auto first = std::ranges::find_if(way, waits);
    // The base of the reverse iterator is one past the last waiting node. For passed, fight,
    // empty, box, empty, first is at 1 and end at 4, which leaves fight, empty, box.
    const auto end = std::find_if(way.rbegin(), way.rend(), waits).base();
    // A single node has no line to show. If no node waits, first is the end of the way and end its
    // beginning, so the difference is zero or negative and this returns as well.
    if (end - first < 2) return {};
    return {first, end};
}

void UIPveMapComponent::RefreshPath() {
    if (!map || map->LastNodeId == 0) return;
    const std::vector<PveMapNode*> way = SuggestedPath();
    // Nodes that stay on the path keep their effects, which would start again otherwise.
    for (UIPveMapNodeComponent* const widget : std::exchange(path, {})) {
        if (std::ranges::count(way, widget->Data()) == 0) widget->PathVisible(false);
    }
    // Each widget gets the node before it, so that it can mark the line between the two. The first
    // gets null and marks no line.
    const PveMapNode* previous = nullptr;
    for (const PveMapNode* const node : way) {
        UIPveMapNodeComponent* const widget = WidgetOf(node);
        if (!widget) continue;
        widget->PathVisible(true, previous);
        path.push_back(widget);
        previous = node;
    }
}

// Other players

void UIPveMapComponent::StartPolling() {
    // An end this far off turns the countdown into a repeating timer.
    constexpr std::int64_t always = INT32_MAX;
    CountDown({.EndTime = always, .OnTick = [this](int) { Poll().Forget(); }, .Interval = 2000});
}

Engine::Task<> UIPveMapComponent::Poll() {
    // A tick is skipped while an earlier request still waits for its reply, so slow replies don't
    // pile up requests.
    if (isPolling || !map || map->IsExpired()) co_return;
    isPolling = true;
    get_many_pve_info_c2s request;
    request.set_syn_time(map->SyncTime);
    const auto reply =
        co_await Ask<get_many_pve_info_s2c>(request, Lock::Nothing, NetMsgHelper::Tips::Hidden);
    isPolling = false;
    // The map may be gone after the wait. Without a reply the nodes stay as they are until a later
    // tick.
    if (reply && map) map->Rules().UpdateNodesByPoll(reply->nodes());
}

// The hero

PveMapNode* UIPveMapComponent::CurrentNode() const {
    PveMapNode* const last = map->Get(map->LastNodeId);
    if (last && last->Layer() == currentLayer) return last;
    // If the last visited node is on another layer, the hero stands at the first node that the map
    // lists for this one. An empty layer gives null, and MoveHero then does nothing.
    const auto nodes = map->GetNodes(currentLayer);
    return nodes.empty() ? nullptr : nodes.front();
}

void UIPveMapComponent::SetHeroModel() {
    if (!hero || !heroStand) return;
    const int team = TeamHelper::GetTeamIdByLevelType(map->LevelType());
    std::vector<TeamMemberData> members =
        TeamManagerComponent::Instance().GeTTeamData(team).GetAllTeamMembers();
    // A leader position above the maximum means that this team has no usable leader, so the main
    // team stands in. The position is looked up again below, because the members may have been
    // replaced.
    if (TeamHelper::GetTeamLeaderPos(members) > TeamDefine::TEAM_MAX_NUM)
        members = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllTeamMembers();
    const auto leader =
        std::ranges::find(members, TeamHelper::GetTeamLeaderPos(members), &TeamMemberData::Pos);
    heroStand->SetActive(leader != members.end());
    // The model is loaded again only if the leader is another hero than last time.
    if (leader == members.end() || std::exchange(heroTid, leader->Tid) == leader->Tid) return;
    const role_model_res* const look = RoleHelper::GetRoleRes(leader->Tid, leader->Star);
    if (!look) return;
    hero->SetData(mUI().AssetComponent()->GetAsset<Engine::SkeletonData>(look->c_model,
                                                                         look->c_model + "_SkeletonData"));
    hero->Initialize();
}

// Returns a position in front of the node's event, or on the empty node.
Engine::Vector3 UIPveMapComponent::HeroPlace(const PveMapNode& node) const {
    const UIPveMapNodeComponent* const widget = WidgetOf(&node);
    if (!widget) return {};
    constexpr float distance = 70;
    // He stands 70 below an event that still waits and moves onto the node once it is passed: from
    // y 230 to y 300 if the node is at 300. MoveHero notices this as a new goal on the same node.
    const bool waits = !node.IsNullNode() && !node.IsPassed();
    return widget->Place() - Engine::Vector3{0, waits ? distance : 0, 0};
}

void UIPveMapComponent::MoveHero() {
    PveMapNode* const node = map ? CurrentNode() : nullptr;
    if (!node) return;
    const bool isNew = !heroNode;
    // This comes before the check of the hero, who is optional, so that a map without him is
    // centred too.
    if (isNew) LookAt(*node);
    if (!hero || !heroStand) return;
    // Changes by other players don't interrupt his walk.
    if (const Engine::Vector3 goal = HeroPlace(*node); std::exchange(heroGoal, goal) == goal && !isNew)
        return;
    // On the same node, the way is just the step to his new place there. Otherwise it starts from
    // the old heroNode, which must therefore not be replaced before this.
    const std::vector<const PveMapNode*> way =
        isNew || heroNode == node ? std::vector<const PveMapNode*>{node} : ShortestPath(*heroNode, *node);
    heroNode = node;
    if (isNew) {
        // Makes a walk that is still waiting give up, so that it can't move him away from here
        // afterwards.
        ++walks;
        Engine::Tween::KillAll(*heroStand);
        heroStand->transform.SetLocalPosition(HeroPlace(*node));
        hero->SetAnimation("idle", true);
    } else {
        Walk(way, ++walks).Forget();
    }
}

// Takes the way by value, because the coroutine goes on after the caller's vector is gone. The
// number tells whether a newer walk or a placement has replaced this one.
Engine::Task<> UIPveMapComponent::Walk(std::vector<const PveMapNode*> way, int walk) {
    constexpr float speed = 420;
    // All places are worked out before the first wait, so changes to nodes during the walk don't
    // bend it.
    std::vector<Engine::Vector3> places;
    for (const PveMapNode* const node : way) places.push_back(HeroPlace(*node));
    bool walked = false;
    for (const Engine::Vector3 place : places) {
        const Engine::Vector3 step = place - heroStand->transform.LocalPosition();
        // He is there already. Skipping such steps also keeps him from starting to run for
        // nothing.
        if (step.Length() < 1) continue;
        if (!std::exchange(walked, true)) hero->SetAnimation("run", true);
        // Steps to the left mirror the figure. Straight up or down, x is about 0 and he faces
        // right.
        const float side = step.x < -1 ? -1.0f : 1.0f;
        hero->Owner().transform.SetLocalScale({side, 1, 1});
        const float seconds = step.Length() / speed;
        Engine::Tween::KillAll(*heroStand);
        Engine::TweenLocalPosition(*heroStand, place, seconds);
        // Waits as long as the tween takes: 210 units at 420 per second are 0.5 seconds, so 500
        // ms.
        co_await TimeHelper::Timer().WaitAsync(static_cast<int>(seconds * 1000), Lifetime());
        // The newer walk controls the tween and the animation now, so this one must leave both
        // alone.
        if (walk != walks || !hero) co_return;
    }
    if (walked) hero->SetAnimation("idle", true);
}

// Centres the node on the screen, as far as the map's edges allow.
void UIPveMapComponent::LookAt(const PveMapNode& node) {
    const UIPveMapNodeComponent* const widget = WidgetOf(&node);
    auto* const drag = cameraObject->Get<Model::EasyDrag>();
    if (!widget || !drag) return;
    // This is the point of the map's plane that is now in the middle of the screen. Moving the
    // camera by the distance from there to the node brings the node to the middle.
    const auto middle = Engine::ScreenToPlane(Engine::Screen::Size() / 2, nodeRoot->transform,
                                              &Engine::Canvas::CameraOf(*nodeRoot));
    if (!middle) return;
    Engine::Vector3 place =
        cameraObject->transform.Position() + nodeRoot->transform.ToWorld(widget->Place()) - *middle;
    // The limits of the drag are two-dimensional: their y bounds the camera's z, while its height
    // stays the same. They have to be set by the time this runs.
    place.x = std::clamp(place.x, drag->from.x, drag->to.x);
    place.y = cameraObject->transform.Position().y;
    place.z = std::clamp(place.z, drag->from.y, drag->to.y);
    // A drag that is still moving the camera would carry it away from the new position.
    drag->Stop();
    cameraObject->transform.SetPosition(place);
}

}  // namespace Hotfix
