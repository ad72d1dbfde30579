#pragma once

#include "Engine/Ui/Alignment.h"

// Automatic places and sizes. Layouts are brought up to date before drawing, when something changed that
// concerns them; a still screen costs nothing.
namespace Engine {

// Brings all layouts up to date now, so that places and sizes can be read.
void RebuildLayouts();
// The size that the object's content wants has changed. Cheap where no layout cares.
void MarkLayout(const SceneObject& object);

// What something wants to take along one axis. Axis 0 is the width, 1 the height.
struct LayoutSize {
    float minimum = 0;
    float preferred = -1;  // negative: it doesn't care
    float flexible = 0;    // its share of the room that is left over
};
// By its LayoutElement, else its layout group, else its graphic.
LayoutSize WantedSize(const SceneObject& object, int axis);

// Puts the object at this distance from the left or top edge of its parent's rectangle.
void PlaceInParent(SceneObject& child, int axis, float inset, float size);

// Own wishes of an object towards the group that places it. Negative: as its content wants.
class LayoutElement : public Behaviour {
public:
    bool ignored = false;  // the group leaves it alone
    Vector2 minimum{-1, -1}, preferred{-1, -1}, flexible{-1, -1};
    // After changing one of the above.
    void Mark() { MarkLayout(Owner()); }

    void Describe(Fields& fields) override;
    void OnEnabled() override { Mark(); }
    void OnDisabled() override { Mark(); }
};

// What a pass over the layouts visits.
class LayoutWorker : public Behaviour {
public:
    void OnEnabled() override { MarkForRebuild(); }
    void OnDisabled() override { MarkForRebuild(); }
    void OnRectChanged() override { MarkForRebuild(); }

protected:
    void MarkForRebuild();

private:
    friend class LayoutPass;
    bool inPass = false;  // its own work is no reason to work again
};

// Gives its object the size that its content wants.
class ContentFitter : public LayoutWorker {
public:
    bool width = true, height = true;
    void Describe(Fields& fields) override { fields("width", width)("height", height); }
};

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    bool operator==(const Padding&) const = default;
    float Before(int axis) const { return axis == 0 ? left : top; }
    float After(int axis) const { return axis == 0 ? right : bottom; }
    float Both(int axis) const { return Before(axis) + After(axis); }
};
// "left, right, top, bottom", or one number for all.
bool ReadField(Padding& value, std::string_view text, FieldReader&);

// Places the active children of its object. Switched off, it leaves them where they are.
class LayoutGroup : public LayoutWorker {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value) { Set(padding, value); }
    void SetChildAlignment(Alignment value) { Set(childAlignment, value); }
    const LayoutSize& Wanted(int axis) const { return wanted[axis]; }
    // Where children that need `required` in all begin, from the left or top edge.
    float StartOffset(int axis, float required) const;

    void Describe(Fields& fields) override;
    void OnChildrenChanged() override { MarkForRebuild(); }

protected:
    // Called for the width, then `Place` for it, then both for the height. Measure says what the group wants.
    virtual void Measure(int axis) = 0;
    virtual void Place(int axis) = 0;

    void Want(int axis, const LayoutSize& size) { wanted[axis] = size; }
    // In sibling order, without those that are ignored.
    const std::vector<SceneObject*>& PlacedChildren() const { return children; }
    float InnerSize(int axis) const { return Owner().transform.Size()[axis] - padding.Both(axis); }
    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MarkForRebuild();
    }

private:
    friend class LayoutPass;
    Padding padding;
    Alignment childAlignment = Alignment::UpperLeft;
    LayoutSize wanted[2];
    std::vector<SceneObject*> children;
};

}  // namespace Engine
