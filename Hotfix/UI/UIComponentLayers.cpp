// The stack of windows on a canvas: which windows cover others, which companions are open, and which window
// has the black background.

#include "Engine/Ui/Input.h"
#include "Hotfix/Core/Clocks.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {

// Each step depends on the one before: HideFrontUI and the companions compare positions, so the
// window must already be in its place. Hide callbacks of covered windows may close this one, so
// visibility is tested again before companions open and before OnShowComplete.
void UIComponent::Layer(const Window& window) {
    PutInFront(*window.ui);
    HideFrontUI(window);
    if (window.IsVisible()) CheckUINeedAddWhatUI(window);
    ResetBlackBg();
    if (window.IsVisible()) window.ui->GetUIComponent()->OnShowComplete();
}

// On the canvas of the loading screen a window goes right below that screen, and UIMessageBox
// right above it. On other canvases it simply goes last.
void UIComponent::PutInFront(const UI& window) const {
    if (window.OwnerCanvas != loadingTransfer->OwnerCanvas) return window.PutLast();
    // The server's final notice is the only way out for a player whose request never ends.
    const bool isLastWord = window.UIName == "UIMessageBox";
    const int screen = loadingTransfer->GetSiblingPosition();
    // Taking out a window from below the screen moves the screen down by one, hence the last term.
    // With the screen at 5, a window from 2 gets position 4 and the screen ends at 5 again; a
    // window from 7 gets 5 and pushes the screen to 6.
    window.SetSiblingPosition(screen + (isLastWord ? 1 : 0) - (window.GetSiblingPosition() < screen ? 1 : 0));
}

// Companions are settled first, while the closing window can still be compared with their next
// host. A window that isn't visible has covered nothing, so nothing has to come back.
void UIComponent::Unlayer(const Window& window) {
    window.ui->AsyncToken.Cancel();
    CheckUINeedHideWhatUI(window);
    if (window.IsVisible()) ReShowFrontUI(window);
}

// Covering

UIComponent::Windows UIComponent::StackOf(const Window& window) const {
    // Holds copies, from bottom to top, so callers can run callbacks that open or close windows
    // while they iterate. Entries without a UI are left out.
    Windows stack;
    for (const Window& each : windows) {
        if (each.ui && each.ui->OwnerCanvas == window.ui->OwnerCanvas) stack.push_back(each);
    }
    std::ranges::stable_sort(stack, {}, &Window::Position);
    return stack;
}

bool UIComponent::IsCovered(const Window& window) const {
    return std::ranges::any_of(StackOf(window), [&](const Window& each) {
        // The strict comparison keeps a window from covering itself.
        return each.entry->style.covers != Covers::Nothing && !each.closing && each.IsVisible() &&
               each.Position() > window.Position();
    });
}

void UIComponent::HideFrontUI(const Window& front) {
    if (front.entry->style.covers == Covers::Nothing) return;
    for (const Window& window : StackOf(front)) {
        // Each Hide callback can close the front window. Hiding more windows for it would then
        // leave an empty screen.
        if (!front.IsVisible()) return;
        if (window.closing || !window.IsVisible() || window.Position() >= front.Position()) continue;
        window.Call([](auto& component) { component.Hide(); });
        // The callback may have disposed the window, so its UI is tested again.
        if (window.ui) window.ui->SetActive(false);
        if (front.IsVisible()) continue;
        // Hiding the window has closed the front one: show it again, unless it is closed or covered, too.
        const Window* const open = Find(window.Name());
        // Looks the window up again by name, as the copy in the stack may be out of date after the
        // callback.
        if (open && !open->closing && !open->IsVisible() && !IsCovered(window)) ReShow(window);
        return;
    }
    UpdateWorldCamera();
}

// Needs the entry of a covering window to be marked as closing, or to be gone, by now. Otherwise
// IsCovered still counts it and the windows below stay hidden.
void UIComponent::ReShowFrontUI(const Window& closing) {
    Windows below = StackOf(closing);
    below.erase(std::ranges::find(below, closing.ui, &Window::ui), below.end());
    // From the topmost covering window on.
    const auto covering = std::find_if(below.rbegin(), below.rend(), [](const Window& window) {
        return window.entry->style.covers != Covers::Nothing && !window.closing;
    });
    // The base of a reverse iterator is one past its element, hence the -1. For plain A, covering
    // B and plain C below the closing window, A is dropped and B and C are shown: A stays hidden
    // under B.
    if (covering != below.rend()) below.erase(below.begin(), covering.base() - 1);
    for (const Window& window : below) {
        // A callback may have opened a window over this one.
        if (window.closing || !window.ui || IsCovered(window)) continue;
        if (!window.IsVisible()) ReShow(window);
        // Also runs for windows that were visible all along, since their companions may have to be
        // opened again.
        if (window.IsVisible()) CheckUINeedAddWhatUI(window);
    }
    if (closing.entry->style.covers != Covers::Nothing) UpdateWorldCamera();
}

void UIComponent::ReShow(const Window& window) {
    window.ui->SetActive(true);
    window.Call([](auto& component) { component.Hide2Show(); });
    // Hide2Show may have closed the window, so its visibility is tested before the asynchronous
    // part starts. Nothing waits for that part.
    if (window.IsVisible() && window.ui->AsyncStep) OnAsyncShow(window).Forget();
}

// Unlike IsCovered, this looks at the windows of all canvases, and only Covers::World counts.
void UIComponent::UpdateWorldCamera() const {
    const bool covered = std::ranges::any_of(windows, [](const Window& window) {
        return window.entry->style.covers == Covers::World && !window.closing && window.IsVisible();
    });
    Model::CameraComponent::Instance().SetWorldCameraEnable(!covered);
}

// Companions

void UIComponent::Place(const Window& companion, const Window& host, bool behind) {
    const int position = host.Position();
    // The limit keeps a host at position 0 from asking for -1.
    companion.ui->SetSiblingPosition(behind ? std::max(0, position - 1) : position + 1);
    companion.Call([&](auto& component) { component.OnUpdateSiblingIndex(companion.Name(), host.Name()); });
}

void UIComponent::CheckUINeedAddWhatUI(const Window& host) {
    for (const Companion& companion : companions) {
        // Companions of features that aren't registered are optional.
        if (!host.entry->Has(companion) || !FindWindow(companion.name)) continue;
        Show(companion.name);
        // Showing a companion can run code that closes the host. The remaining companions are then
        // not wanted.
        if (!host.IsVisible()) return;
        const Window* const window = Find(companion.name);
        // Passes a copy, because the callback in Place may change the list that the pointer points
        // into.
        if (window && window->ui) Place(Window(*window), host, companion.opensBehindHost);
    }
}

void UIComponent::CheckUINeedHideWhatUI(const Window& closing) {
    using AtNextHost = Companion::AtNextHost;
    for (const Companion& companion : companions) {
        if (!closing.entry->Has(companion)) continue;
        // Searches from the end of the list, so the host added last takes over the companion,
        // whatever its position on a canvas.
        const auto next = std::find_if(windows.rbegin(), windows.rend(), [&](const Window& each) {
            return !each.closing && each.ui && each.entry->Has(companion);
        });
        // A hidden host leaves the companion as it is while another host remains.
        if (next != windows.rend() && !closing.IsVisible()) continue;
        const Window* const found = Find(companion.name);
        // Without another host the companion closes. With AtNextHost::Closes it also closes if the
        // next host is hidden, but moves on to a visible one.
        const bool closes =
            next == windows.rend() || (companion.atNextHost == AtNextHost::Closes && !next->IsVisible());
        if (closes || !found || !found->ui) {
            Hide(companion.name, Associated::LeaveAlone);
            continue;
        }
        // Copies both, since callbacks below may change the list and invalidate the pointer and
        // the iterator.
        const Window window = *found, host = *next;
        Place(window, host, companion.atNextHost == AtNextHost::Behind);
        // Brings the companion's visibility into line with its new host: under a hidden host it is
        // hidden, too, but stays open. Place may have closed either of them, hence the tests of
        // the UIs.
        if (!window.ui || !host.ui || window.IsVisible() == host.IsVisible()) continue;
        if (host.IsVisible()) {
            ReShow(window);
        } else {
            window.ui->SetActive(false);
            window.Call([](auto& component) { component.Hide(); });
        }
    }
}

// The black background

void UIComponent::ResetBlackBg() {
    const auto depth = [](const Window& window) {
        // Pairs compare the canvas first: position 0 on canvas 2 is in front of position 9 on
        // canvas 1.
        return std::pair(window.ui->OwnerCanvas->SiblingIndex(), window.Position());
    };
    const Window* front = nullptr;
    for (const Window& window : windows) {
        const bool wantsIt = window.entry->style.blackBg && !window.entry->IsCompanion();
        if (!wantsIt || window.closing || !window.IsVisible()) continue;
        if (!front || depth(*front) < depth(window)) front = &window;
    }
    const std::string owner = front ? front->Name() : "";
    // The time restarts only when the owner changes, so further calls for the same window don't
    // prolong the pause in OnBlackClick.
    if (std::exchange(blackBgOwner, owner) != owner) blackBgSince = Clocks::ClientNow();
    UI& background = *uiBlackBg;
    background.SetActive(front != nullptr);
    if (!front) return;
    int position = front->Position();
    if (background.OwnerCanvas == front->ui->OwnerCanvas) {
        // Leaving its place below the window moves the window down by one. With the background at
        // 2 and the window at 5, position 4 puts it right behind; from 7 it takes 5 and pushes the
        // window to 6.
        if (background.GetSiblingPosition() < position) --position;
    } else {
        background.OwnerCanvas = front->ui->OwnerCanvas;
        background.RootObject->SetParent(front->ui->RootObject->Parent());
    }
    background.SetSiblingPosition(position);
}

void UIComponent::OnBlackClick() {
    // Ignores the second tap of a double tap on the button that has opened the window.
    constexpr int secondTap = 300;  // milliseconds
    // With an owner since 1000 ms, a click at 1299 is ignored and one at 1300 counts. A click that
    // has just ended text input doesn't close the window, either.
    if (Clocks::ClientNow() - blackBgSince < secondTap || Engine::Input::EndedWriting()) return;
    const Window* const owner = Find(blackBgOwner);
    if (owner && owner->entry->style.closesOnBlackClick) Hide(owner->Name());
}

}  // namespace Hotfix
