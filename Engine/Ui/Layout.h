#pragma once

#include "Engine/Ui/Alignment.h"

// Automatic layout. Dirty layouts are rebuilt before drawing. Layouts that don't change cost nothing.
namespace Engine {

// Rebuilds dirty layouts now, so that positions and sizes can be read.
void RebuildLayouts();
// Marks the object's layout as dirty after its preferred size has changed. Cheap if no layout depends on it.
void MarkLayout(const SceneObject& object);

// The size that an element needs along one axis. Axis 0 is the width, 1 the height.
struct LayoutSize {
    float minimum = 0;
    float preferred = -1;  // negative: not specified
    float flexible = 0;    // share of the remaining space
};
// Returns the size that the object's LayoutElement asks for, else its layout group, else its graphic.
LayoutSize WantedSize(const SceneObject& object, int axis);

// Sets the child's size and its distance from the left or top edge of its parent.
void PlaceInParent(SceneObject& child, int axis, float inset, float size);

// Overrides the size that an object's content asks for. Negative values have no effect.
class LayoutElement : public Behaviour {
public:
    bool ignored = false;  // not part of the layout
    Vector2 minimum{-1, -1}, preferred{-1, -1}, flexible{-1, -1};
    // Call it after changing a field.
    void Mark() { MarkLayout(Owner()); }

    void Describe(Fields& fields) override;
    void OnEnabled() override { Mark(); }
    void OnDisabled() override { Mark(); }
};

// Base class of layout groups and fitters.
class LayoutWorker : public Behaviour {
public:
    void OnEnabled() override { MarkForRebuild(); }
    void OnDisabled() override { MarkForRebuild(); }
    void OnRectChanged() override { MarkForRebuild(); }

protected:
    void MarkForRebuild();

private:
    friend class LayoutPass;
    bool inPass = false;  // ignore changes that the layout pass itself makes
};

// Resizes its object to fit the content.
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
// Parses "left, right, top, bottom", or one number for all sides.
bool ReadField(Padding& value, std::string_view text, FieldReader&);

// Arranges the active children of its object. While disabled, it doesn't move them.
class LayoutGroup : public LayoutWorker {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value) { Set(padding, value); }
    void SetChildAlignment(Alignment value) { Set(childAlignment, value); }
    const LayoutSize& Wanted(int axis) const { return wanted[axis]; }
    // Returns where the first child begins, from the left or top edge, if all together need `required`.
    float StartOffset(int axis, float required) const;

    void Describe(Fields& fields) override;
    void OnChildrenChanged() override { MarkForRebuild(); }

protected:
    // Called for the width first, then for the height. Measure must call Want with the group's size.
    virtual void Measure(int axis) = 0;
    virtual void Place(int axis) = 0;

    void Want(int axis, const LayoutSize& size) { wanted[axis] = size; }
    // Returns the children to arrange, in sibling order.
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
