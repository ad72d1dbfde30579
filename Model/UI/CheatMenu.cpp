/*
 * Keeps logs of battles as pages and shows them in a window. Battle code calls StartNewPage and
 * then AddRoundLog, which writes to the last page. Update measures how long the corner is held and
 * opens CheatMenuWindow. That window works directly on the pages and the page index, pausing the
 * game clock and the overdraw measurement from Awake until Dispose. A page index of -1 means that
 * no page is shown.
 */
#include "Model/UI/CheatMenu.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Input.h"
#include "Engine/Ui/Text.h"
#include "Model/UI/OverdrawMonitor.h"

namespace Model {
namespace {

constexpr float corner = 50;   // pixels
constexpr float holdTime = 2;  // seconds

}  // namespace

void CheatMenu::Update() {
    const auto held = Engine::Input::Held();
    if (!held) {
        // Letting go resets the time. While the pointer is held elsewhere, it stands still.
        procTime = 0;
    } else if (held->x < corner && held->y < corner) {
        // Unscaled, so the gesture also works while the time scale is 0.
        procTime += Engine::Application::Current().clock.UnscaledDelta();
    }
    if (procTime < holdTime) return;
    // Otherwise the window would be requested in every further frame of the same hold.
    procTime = 0;
    UIComponent::Instance().Create(UIType::CheatMenu);
}

void CheatMenu::StartNewPage() {
    // With 20 pages the list stays as it is, and the index becomes 19, the last page. A new battle
    // also moves the view to its page.
    if (std::ssize(battleLogList) < maxPage) battleLogList.emplace_back();
    pageIndex = static_cast<int>(battleLogList.size()) - 1;
}

void CheatMenu::AddRoundLog(std::string_view str) {
    // Lines that come before the first page, or after Clear, are dropped.
    if (battleLogList.empty()) return;
    battleLogList.back().append(str).append("\n");
}

void CheatMenu::Clear() {
    battleLogList.clear();
    // The old index would point past the end of the empty list when Refresh reads it.
    pageIndex = -1;
}

void CheatMenuWindow::Awake() {
    Engine::Application::Current().clock.timeScale = 0;
    const auto bind = [this](std::string_view button, std::function<void()> action) {
        GetParent<UI>()->Require<Engine::Button>(button).onClick.Add(std::move(action));
    };
    bind("prevBtn", [this] { TurnPages(-1); });
    bind("nextBtn", [this] { TurnPages(1); });
    bind("clearBtn", [this] {
        if (auto* menu = CheatMenu::InstanceOrNone()) menu->Clear();
        if (auto* overdraw = OverdrawMonitor::InstanceOrNone()) {
            overdraw->ResetSampling();
            overdraw->ResetExtreemes();
        }
        Refresh();
    });
    bind("closeBtn", [] { UIComponent::Instance().Remove(UIType::CheatMenu); });
    if (auto* overdraw = OverdrawMonitor::InstanceOrNone()) overdraw->Stop();  // don't measure this window
    Refresh();
}

void CheatMenuWindow::Dispose() {
    // A second call must not start the clock again, as something else may have paused it by then.
    if (IsDisposed()) return;
    Component::Dispose();
    if (auto* overdraw = OverdrawMonitor::InstanceOrNone()) overdraw->StartMeasurement();
    Engine::Application::Current().clock.timeScale = 1;
}

void CheatMenuWindow::TurnPages(int pages) {
    if (auto* menu = CheatMenu::InstanceOrNone()) {
        const int last = static_cast<int>(menu->battleLogList.size()) - 1;
        // With 3 pages, going on from index 2 stays at 2, and going back from 0 gives -1, an empty
        // view labelled "0/3". Without pages, both limits are -1, which is still a valid range.
        menu->pageIndex = std::clamp(menu->pageIndex + pages, -1, last);
    }
    Refresh();
}

void CheatMenuWindow::Refresh() {
    const auto* const menu = CheatMenu::InstanceOrNone();
    const int page = menu ? menu->pageIndex : -1,
              count = menu ? static_cast<int>(menu->battleLogList.size()) : 0;
    // Without a menu the page is -1, so the list is read only if the menu exists.
    GetParent<UI>()->Require<Engine::Text>("logText").SetText(page < 0 ? "" : menu->battleLogList[page]);
    GetParent<UI>()->Require<Engine::Text>("pageText").SetText(Engine::Format("{0}/{1}", page + 1, count));
    if (const auto* overdraw = OverdrawMonitor::InstanceOrNone()) {
        // The maximum is raised to the average if it is lower, so that the line doesn't contradict
        // itself.
        const float usual = overdraw->IntervalAverageOverdraw, most = std::max(usual, overdraw->MaxOverdraw);
        GetParent<UI>()
            ->Require<Engine::Text>("overdrawText")
            .SetText(Engine::Format("Each pixel is drawn {0:F1} times, at most it was {1:F1}", usual, most));
    }
}

}  // namespace Model
