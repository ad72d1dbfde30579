/*
 * Fits an object's size to a label. Refresh does the measuring and is reached directly, through
 * SetText, or from OnFrame, either every frame or once on request.
 */
#include "Model/UI/UITextBgSelfAdaption.h"

namespace Model {

void UITextBgSelfAdaption::Describe(Engine::Fields& fields) {
    fields("target", target)("expand", expand)("heightChange", heightChange);
    fields("doInAwake", doInAwake)("isRealTimeUpdate", isRealTimeUpdate);
}

void UITextBgSelfAdaption::Initialize() {
    // Runs once, whether OnEnabled or an earlier SetText comes first.
    if (std::exchange(initFlag, true)) return;
    if (!target) target = Owner().GetInDescendants<Engine::Text>();
    if (doInAwake) Refresh();
}

void UITextBgSelfAdaption::SetText(std::string txt) {
    Initialize();
    if (target) target->SetText(std::move(txt));
    Refresh();
}

void UITextBgSelfAdaption::Refresh() {
    if (!target) return;
    Engine::Transform& transform = Owner().transform;
    transform.SetSize(0, target->PreferredWidth() + expand.x);
    // The height follows the font size, not the number of lines: size 24 with expand.y 10 gives
    // 34.
    if (heightChange) transform.SetSize(1, static_cast<float>(target->Style().size) + expand.y);
}

void UITextBgSelfAdaption::RefreshInNextFrame(std::function<void()> action) {
    // A second request before the frame comes replaces the first action.
    inNextFrame = true;
    nextFrameComplete = std::move(action);
}

void UITextBgSelfAdaption::OnFrame() {
    if (isRealTimeUpdate) Refresh();
    if (!std::exchange(inNextFrame, false)) return;
    Refresh();
    // The action is taken out before it runs, so it can request another refresh without losing the
    // new action.
    if (const auto complete = std::exchange(nextFrameComplete, {})) complete();
}

}  // namespace Model
