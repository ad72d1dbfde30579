/*
 * Keeps a toggle's state, its mark object and its group in step. Clicks and both setters end in
 * Change, which updates the whole group before it raises events. The group only holds handles;
 * toggles enter and leave it through SetGroup.
 */
#include "Engine/Ui/Toggle.h"

namespace Engine {

void Toggle::Describe(Fields& fields) {
    Control::Describe(fields);
    fields("on", on)("group", group)("mark", mark);
}

void Toggle::OnCreated() {
    SetGroup(group.Get());  // the template has set it, but the group doesn't know this toggle yet
    Put(on);
}

void Toggle::SetGroup(ToggleGroup* value) {
    // Handles of destroyed toggles are dropped on the way. Leaving before joining also keeps a
    // toggle from being listed twice if it sets the same group again.
    const auto leave = [this](const Handle<Toggle>& member) { return !member || member == this; };
    if (group) std::erase_if(group->members, leave);
    group = value;
    if (group) group->members.emplace_back(this);
}

void Toggle::Put(bool value) {
    on = value;
    if (mark) mark->SetActive(on);
}

void Toggle::Change(bool value, bool tell) {
    if (on == value) return;
    std::vector<Handle<Toggle>> before;
    if (value && group) before = group->SwitchedOn(this);
    Put(value);
    // Listeners run only after this loop, so they never see two toggles of the group on because of
    // this change.
    for (const auto& old : before) {
        if (old) old->Put(false);
    }
    if (!tell) return;
    for (const auto& old : before) {
        if (old && !old->on) old->onChanged.Raise(false);
    }
    // A listener above may have destroyed this toggle or switched it back, and then the event
    // would report a state that no longer holds.
    if (!IsDestroyed() && on == value) onChanged.Raise(value);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (!CanReact() || (group && on)) return;
    onClick.Raise();
    if (!IsDestroyed()) SetOn(!on);
}

std::vector<Handle<Toggle>> ToggleGroup::SwitchedOn(const Toggle* except) const {
    std::vector<Handle<Toggle>> found;
    std::ranges::copy_if(members, std::back_inserter(found), [&](const Handle<Toggle>& member) {
        return member && !(member == except) && member->IsOn();
    });
    return found;
}

Toggle* ToggleGroup::Selected() const {
    const auto found = SwitchedOn(nullptr);
    return found.empty() ? nullptr : found.front().Get();
}

}  // namespace Engine
