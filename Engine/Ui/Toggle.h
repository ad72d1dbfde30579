#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

class ToggleGroup;

// A check box, or one of a group of radio buttons.
class Toggle : public Control {
public:
    bool IsOn() const { return on; }
    // Raises onChanged if the state changes.
    void SetOn(bool value) { Change(value, true); }
    void SetOnSilently(bool value) { Change(value, false); }
    Listeners<bool> onChanged;
    Listeners<> onClick;  // raised before onChanged, and only if the player has switched it

    ToggleGroup* Group() const { return group.Get(); }
    // Doesn't switch any toggle on or off.
    void SetGroup(ToggleGroup* value);
    // Returns the object that is active while the toggle is on, or null.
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

// Radio buttons: at most one of the toggles is on. Switching one on changes all states first. Then onChanged
// is raised for the old one and for the new one, unless a listener has changed their states back. A touch of
// the one that is on does nothing.
class ToggleGroup : public Behaviour {
public:
    Toggle* Selected() const;

private:
    friend class Toggle;
    std::vector<Handle<Toggle>> SwitchedOn(const Toggle* except) const;
    std::vector<Handle<Toggle>> members;
};

}  // namespace Engine
