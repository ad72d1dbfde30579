/*
 * Leads a group of heroes through an exploration scene, with the first member as leader.
 * ChangeTeamMember halts the team, exchanges heroes while keeping those it can identify, and sets
 * it out again. TeamAutoExploreComponent picks a room, sends the leader and the others there, and
 * hides them behind an effect on arrival; TeamFollowComponent instead chains each hero to the one
 * in front. Loading heroes and delayed walks can be overtaken by newer calls, which `changes` and
 * `walk` detect.
 */
#include "Hotfix/Adventure/Team.h"

#include "Engine/Core/Application.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Model/Config/HostRows.h"
#include "Model/Config/ProtoConfigComponent.h"
#include "Model/Core/TimerComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"
#include "Model/View/PositionHelper.h"

namespace Hotfix {
namespace {

constexpr int AUTO_EXPLORE_BATTLE_EFFECT = 10000;

// Returns an offset to the leader, so that the heroes don't overlap.
Engine::Vector3 PlaceInTeam(std::size_t member) {
    constexpr Engine::Vector3 places[] = {
        {0, 0, 0}, {-1.3f, 0, -1.5f}, {1.3f, 0, -1.7f}, {-0.8f, 0, -3.2f}, {1, 0, -3.4f}};
    // Heroes beyond the fifth share the last place: index 7 becomes 4.
    return places[std::min(member, std::size(places) - 1)];
}

}  // namespace

void Team::Awake(const Engine::SceneObject* anchor, std::string memberId) {
    memeberId = std::move(memberId);
    // Until there is a leader, new heroes are placed by these values.
    place = anchor->transform.Position();
    rotation = anchor->transform.Rotation();
}

std::vector<Body*> Team::Members() const {
    std::vector<Body*> bodies;
    for (const Member& member : members) bodies.push_back(member.body);
    return bodies;
}

Engine::Task<> Team::ChangeTeamMember(Ref<Team> self, std::vector<TeamMemberData> infos) {
    // Only a team without heroes arrives: its heroes are spread out. Later additions appear
    // exactly where the leader stands.
    const bool arrives = self->members.empty();
    // Must come before heroes are disposed, because it reads the leader's position.
    const int change = self->Halt();
    std::erase_if(self->members, [&](const Member& member) {
        // Heroes of the idle team have no id, so it is unknown who they are.
        if (!member.sid.empty() && std::ranges::count(infos, member.sid, &TeamMemberData::Sid) > 0)
            return false;
        member.body->Dispose();
        return true;
    });
    std::ranges::sort(infos, {}, &TeamMemberData::Pos);
    for (const TeamMemberData& info : infos) {
        if (info.Tid == 0) continue;
        const auto known = std::ranges::find_if(
            self->members, [&](const Member& member) { return !info.Sid.empty() && member.sid == info.Sid; });
        if (known != self->members.end()) {
            // A hero who remains keeps his body and his place in the scene. SetOut sorts by the
            // new position.
            known->position = info.Pos;
            continue;
        }
        Body* const body = co_await CreatureFactory::CreateAsync(CreatureFactory::Hero(info.Tid, info.Star));
        // A newer change has raised the number during the load, for example from 3 to 4. This hero
        // is dropped, and the newer call finishes the team and sets it out.
        if (!self || self->changes != change) {
            if (body) body->Dispose();
            co_return;
        }
        if (!body) continue;
        const Engine::Vector3 beside = arrives ? PlaceInTeam(self->members.size()) : Engine::Vector3();
        // The offset is turned with the team, so the others stand behind the leader whichever way
        // he faces.
        body->InitPosAndRot(self->place + self->rotation * beside, self->rotation);
        self->members.push_back({info.Sid, info.Pos, body});
    }
    self->SetOut(arrives);
}

// Stops the team. Returns the number of the change that begins.
int Team::Halt() {
    auto* const walkers = GetComponent<TeamAutoExploreComponent>();
    if (walkers && walkers->IsAutoExploring()) {
        // Never reset here: if a second change overlaps, exploration is already off, but SetOut
        // must still resume it.
        explores = true;
        walkers->SetAutoExplore(false);
    }
    walk.Cancel();
    for (const Body* member : Members()) member->Move().Stop();
    if (const Body* const first = Leader()) {
        place = first->Position();
        rotation = first->Rotation();
    }
    return ++changes;
}

void Team::SetOut(bool arrives) {
    // Sorting comes first, since Leader() is whoever is at the front.
    std::ranges::sort(members, {}, &Member::position);
    for (const Body* member : Members()) member->Move().SetTeamLeader(member == Leader());
    // If Halt interrupted a fight, the heroes are still hidden, and Update no longer gets to
    // showing them.
    ShowTeamMemebers();
    if (Leader() && IsSelfTeam())
        Model::CameraComponent::Instance().SetFollowTarget(&Leader()->Model(), arrives);
    if (std::exchange(explores, false)) GetComponent<TeamAutoExploreComponent>()->SetAutoExplore(true);
}

void Team::Dispose() {
    if (IsDisposed()) return;
    // Ends a delayed StartMembersMove before the heroes that it would move are gone.
    walk.Cancel();
    for (const Member& member : std::exchange(members, {})) member.body->Dispose();
    Entity::Dispose();
}

void Team::ShowTeamMemebers() const {
    for (const Body* member : Members()) member->ShowInCamera();
}
void Team::HideTeamMemebers() const {
    for (const Body* member : Members()) member->HideInCamera();
}

void Team::ControlCreatureMove(Engine::Vector2 dir) const {
    if (!Leader()) return;
    // With x before y, up (0, 1) gives 0 degrees and right (1, 0) gives 90. If the camera is
    // turned by 30, right becomes 120. A zero vector also counts as up, so stopping needs
    // StopControlCreatureMove.
    const float pulled = std::atan2(dir.x, dir.y) / Engine::DegreesToRadians;  // clockwise from up
    const float yaw = pulled + Model::CameraComponent::Instance().GetCameraRot().y;
    Leader()->Move().MoveToDir(Engine::Quaternion::FromEuler({0, yaw, 0}) * Engine::Vector3{0, 0, 1});
}

void Team::StopControlCreatureMove() const {
    if (Leader()) Leader()->Move().Stop();
}

Engine::Task<> Team::StartMembersMove(Engine::Vector3 destination) {
    walk.Cancel();
    // A cancelled source stays cancelled, so the new walk needs a fresh one.
    walk = {};
    const Engine::CancellationToken token = walk.Token();
    // Starts at 1, as the caller moves the leader. The waits add up: the second hero leaves after
    // 5 frame times, the third after 10.
    for (std::size_t i = 1; i < members.size(); ++i) {
        co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS * 5, token);
        members[i].body->Move().MoveToDest(destination + PlaceInTeam(i), nullptr);
    }
}

void TeamFollowComponent::Update() {
    constexpr float gap = 1.8f;  // closer heroes would overlap
    const std::vector<Body*> members = GetParent<Team>()->Members();
    for (std::size_t i = 1; i < members.size(); ++i) {
        const Body &before = *members[i - 1], &member = *members[i];
        const bool isLed = !members.front()->Move().IsArrived();  // all start together
        // While the leader walks, everyone does. Once he has arrived, a hero 2.5 behind the one in
        // front walks on, while one at 1.7 stops as soon as that one has arrived too.
        if (isLed || Model::PositionHelper::Distance2D(member.Position(), before.Position()) > gap) {
            member.Move().SetAutoExplore();  // to keep up with a leader that the joystick moves
            member.Move().MoveToDest(before.Position(), nullptr);
        } else if (before.Move().IsArrived()) {
            member.Move().Stop();
        }
    }
}

void TeamStatusSyncComponent::ShowExploreEffect(Engine::SceneObject& place) {
    // Only one id is stored, so an earlier effect must go before it is overwritten.
    HideExploreEffect();
    exploreEffect = Model::EffectComponent::Instance().ShowEffect(AUTO_EXPLORE_BATTLE_EFFECT, &place);
}

void TeamStatusSyncComponent::HideExploreEffect() {
    Model::EffectComponent::Instance().RemoveEffect(std::exchange(exploreEffect, 0));
}

void TeamStatusSyncComponent::Dispose() {
    if (IsDisposed()) return;
    HideExploreEffect();
    Component::Dispose();
}

// Automatic exploration

void TeamAutoExploreComponent::Awake() {
    team = GetParent<Team>();
    const auto* const effect =
        Model::ProtoConfigComponent::Instance().Get<Model::effect_proto>(AUTO_EXPLORE_BATTLE_EFFECT);
    // Without a table row, a fight ends at the next update.
    effectDuration = effect ? effect->duration : 0;
}

void TeamAutoExploreComponent::Dispose() {
    if (IsDisposed()) return;
    Model::EffectComponent::Instance().RemoveEffect(fightEffect);
    Component::Dispose();
}

void TeamAutoExploreComponent::SetAutoExplore(bool on) {
    // Switching on starts with the choice of a room, but rooms visited before remain remembered.
    state = on ? State::Exploring : State::None;
    if (on) {
        for (const Body* member : team->Members()) member->Move().SetAutoExplore();
    } else if (team->Leader()) {
        team->Leader()->Move().Stop();
    }
}

void TeamAutoExploreComponent::ResumeAutoExplore() {
    isPause = false;
    // Lets the next update end a fight. Outside a fight this has no effect, since Arrive starts
    // again from 0.
    fightTime = effectDuration;
}

void TeamAutoExploreComponent::Update(int frameTime) {
    if (isPause || !team->Leader()) return;
    if (state == State::Fighting) {
        // The cloud plays in real time: on slow devices, counting frames would hide the team for longer.
        const float passed = Engine::Application::Current().clock.Delta() * 1000;
        // Takes the larger value: a frame reported as 33 ms that really took 100 counts as 100.
        fightTime += std::max(frameTime, static_cast<int>(passed));
        if (fightTime < effectDuration) return;
        Model::EffectComponent::Instance().RemoveEffect(std::exchange(fightEffect, 0));
        team->ShowTeamMemebers();
        state = State::Exploring;
    } else if (state == State::Exploring) {
        Engine::SceneObject* const room = FindNextRoom();
        // Set before the move starts, so that Arrive has the last word on the state. In End,
        // nothing more happens until SetAutoExplore is called.
        state = room ? State::Running : State::End;
        if (!room) return;
        const Engine::Vector3 place = room->transform.Position();
        team->StartMembersMove(place).Forget();
        team->Leader()->Move().MoveToDest(place, [this, room] { Arrive(*room); });
    }
}

// Returns the nearest unvisited room by walking distance. If there is none, all but the last one count again.
Engine::SceneObject* TeamAutoExploreComponent::FindNextRoom() {
    const std::vector<Engine::SceneObject*> rooms = VorrimComponent::Instance().Rooms();
    const auto findNearest = [&] {
        Engine::SceneObject* best = nullptr;
        float nearest = std::numeric_limits<float>::max();
        for (Engine::SceneObject* room : rooms) {
            const float distance = team->Leader()->Move().GetPathDis(room->transform.Position());
            // Of equally distant rooms, the first in the list wins. A room at the maximum float
            // distance is never chosen.
            if (distance >= nearest || std::ranges::count(visited, room) > 0) continue;
            best = room;
            nearest = distance;
        }
        return best;
    };
    Engine::SceneObject* best = findNearest();
    if (!best && visited.size() > 1) {  // all reachable rooms were visited
        // After A, B and C, only C stays excluded, so the team doesn't pick the room where it
        // stands. With a single visited room there is no restart, and exploration ends.
        visited = {visited.back()};
        best = findNearest();
    }
    if (best) visited.push_back(best);
    return best;
}

void TeamAutoExploreComponent::Arrive(Engine::SceneObject& room) {
    state = State::Fighting;
    fightTime = 0;
    fightEffect = Model::EffectComponent::Instance().ShowEffect(AUTO_EXPLORE_BATTLE_EFFECT, &room);
    // The visit goes on during a pause, but without its sound.
    if (!isPause) Game::EventSystem().Run(EventIdType::PlaySound, int{SoundDefine::AUTO_EXPLORE_BATTLE});
    team->HideTeamMemebers();
}

}  // namespace Hotfix
