/*
 * Plays the parade in an endless loop: PlayParade draws the groups, runs a Walk for each and
 * pauses before the next draw. A Walk takes figures from the pool into its line, carries out the
 * group's steps and gives the figures back. Dance makes a hero speak as a step of the walk, and
 * Greet does so when a figure is touched. Both share one speech bubble, which belongs to the
 * latest speaker.
 */
#include "Hotfix/Lobby/UILobbyParadeComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIObjectPoolComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

constexpr int nSquadSystemId = 1;
constexpr int readingTime = 1800;  // of a greeting, in ms

}  // namespace

void UILobbyParadeComponent::Awake() {
    // The paths must be numbered from 0 without gaps, as the search stops at the first missing
    // number.
    for (int i = 0;; ++i) {
        auto* const point = Find<SceneObject>("ParadePoint" + std::to_string(i));
        if (!point) break;
        ltParadePoint.emplace_back(point);
    }
    uiLobbyParadeTips->mUI().SetActive(false);
    unLoadParadeRolePools =
        &UIHelper::CreateObjectPool<Figure>(mUI(), Require<SceneObject>("pool"), "UILobbyParadeRoleModel");
    PlayParade().Forget();
}

Engine::Awaitable<> UILobbyParadeComponent::Wait(int milliseconds) const {
    return TimeHelper::Timer().WaitAsync(milliseconds, Lifetime());
}

Engine::Task<> UILobbyParadeComponent::PlayParade() {
    const auto* const row = ConfigComponent::Get<squad>(nSquadSystemId);
    if (!row) {
        Log::Error("squad no Find " + std::to_string(nSquadSystemId) + " Info ！！！！");
        co_return;
    }
    for (;;) {
        const auto groups = DrawParade(*row, static_cast<int>(ltParadePoint.size()));
        std::vector<Engine::Task<>> walks;
        for (std::size_t i = 0; i < groups.size(); ++i) walks.push_back(Walk(groups[i], &lines[i]));
        // Each walk clears its line at the end, so after these waits the next parade can use the
        // lines again.
        for (auto& walk : walks) co_await walk;
        // At least one frame passes even if no group was drawn and `flashtime` is 0. Otherwise the
        // loop would spin.
        co_await Wait(std::max(row->flashtime, GameDefine::FRAME_TIME_MS));
    }
}

Engine::Task<> UILobbyParadeComponent::Walk(ParadeGroup group, Line* line) {
    SetUpFigures(group, *line);
    for (const ParadeStep& step : group.steps) {
        while (!isOpen) co_await Wait(1);
        if (step.eParadeType == ParadeStep::Delay) {
            co_await Wait(step.nDelayTime);
        } else if (step.eParadeType == ParadeStep::Dance) {
            co_await Dance(group, step.nRoleIndex, line);
        } else {
            for (Figure* figure : *line) figure->PlayParadeMove(step.progress);
            // Wait for the slowest hero.
            while (std::ranges::any_of(*line, &Figure::IsWalking)) co_await Wait(1);
        }
    }
    for (Figure* figure : *line) unLoadParadeRolePools->AddItemToPool(*figure);
    line->clear();
}

void UILobbyParadeComponent::SetUpFigures(const ParadeGroup& group, Line& line) {
    for (int i = 0; i < static_cast<int>(group.roles.size()); ++i) {
        Figure& figure = unLoadParadeRolePools->GetNextItem();
        SceneObject& object = *figure.mUI().RootObject;
        object.SetParent(ltParadePoint[static_cast<std::size_t>(group.point)].Get(),
                         Engine::Placement::KeepLocal);
        figure.SetUpParadeRole(group.roles[static_cast<std::size_t>(i)]);
        const float start = group.Start(i);
        // Every hero covers the same distance from his own start, so equal progress keeps the
        // spacing. With an interval of 100, hero 0 starts at -50 and hero 1 at -150.
        figure.SetUpMovePos({start, 0, 0}, {start + group.PathLength(), 0, 0}, group.bLeftToRight);
        // The callback keeps a reference to the line, which must therefore live as long as the
        // figure can be touched.
        figure.onTouched = [this, &figure, &line] { Greet(&figure, &line).Forget(); };
        line.push_back(&figure);
    }
}

Engine::Task<> UILobbyParadeComponent::Dance(ParadeGroup group, int role, Line* line) {
    Figure& dancer = *line->at(static_cast<std::size_t>(role));
    // The speaker turns back to the hero behind him. If he is the last, the hero in front turns back to him.
    const int before = 2 * role - group.Behind(role);
    // If heroes 0 to 2 walk to the right, hero 2 has nobody behind him: Behind() gives 3, `before`
    // is 4 - 3 = 1, and hero 1 turns. A hero who walks alone makes nobody turn.
    const int turning = group.Has(group.Behind(role)) ? role : before;
    if (group.Has(turning) && turning != role) line->at(static_cast<std::size_t>(turning))->TurnBack(true);
    if (turning == role) dancer.TurnBack(true);
    Say(dancer);
    co_await dancer.Greet();
    co_await Wait(dancer.IdleTime());
    EndSpeech(dancer);
    for (Figure* figure : *line) figure->TurnBack(false);
}

// The whole group pauses until he has finished.
Engine::Task<> UILobbyParadeComponent::Greet(Figure* figure, Line* line) {
    // Touching a hero again while he greets has no effect.
    if (figure->IsGreeting()) co_return;
    for (Figure* each : *line) each->Pause(true);
    Say(*figure);
    co_await figure->Greet();
    co_await Wait(readingTime);
    EndSpeech(*figure);
    for (Figure* each : *line) each->Pause(false);
}

void UILobbyParadeComponent::Say(Figure& figure) {
    const std::string text = figure.GetDanceTips();
    if (text.empty()) return;
    speaker = &figure;
    uiLobbyParadeTips->mUI().SetActive(true);
    uiLobbyParadeTips->SetUp(text, figure.OverHead());
}

void UILobbyParadeComponent::EndSpeech(const Figure& figure) {
    // Another figure may have taken over the bubble in the meantime, and hiding it now would cut
    // off his text.
    if (speaker != &figure) return;
    speaker = nullptr;
    uiLobbyParadeTips->mUI().SetActive(false);
}

}  // namespace Hotfix
