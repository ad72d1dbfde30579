#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

class ToggleGroup;

// Something that is on or off, alone or as one of a group.
class Toggle : public Control {
public:
    bool IsOn() const { return on; }
    // Tells the listeners, and only of a change.
    void SetOn(bool value) { Change(value, true); }
    void SetOnSilently(bool value) { Change(value, false); }
    Listeners<bool> onChanged;

    ToggleGroup* Group() const { return group.Get(); }
    // Changes no state.
    void SetGroup(ToggleGroup* value);
    // Active exactly while it is on.
    SceneObject* Mark() const { return mark.Get(); }

    void Describe(Fields& fields) override;
    void OnCreated() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    void Change(bool value, bool tell);
    void Put(bool value);

    bool on = false;
    Handle<ToggleGroup> group;
    Handle<SceneObject> mark;
};

// At most one of its toggles is on. Switching one on first changes all states, then tells the listeners of
// the old one and then those of the new one. What a listener has changed back meanwhile is told no more. A
// touch of the one that is on does nothing.
class ToggleGroup : public Behaviour {
public:
    Toggle* Selected() const;

private:
    friend class Toggle;
    std::vector<Handle<Toggle>> SwitchedOn(const Toggle* except) const;
    std::vector<Handle<Toggle>> members;
};

}  // namespace Engine
