#pragma once

#include "Engine/Core/Maths.h"

namespace Engine {

class SceneObject;

// Position, rotation and scale of a scene object, relative to its parent and in the world. User interface
// objects also have a layout rectangle, relative to that of their parent, and use layout units. All values
// are always up to date.
class Transform {
public:
    Transform(SceneObject& owner, bool hasRect) : owner(owner), hasRect(hasRect) {}
    Transform(const Transform&) = delete;

    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 value);
    Quaternion LocalRotation() const { return rotation; }
    void SetLocalRotation(Quaternion value);
    Vector3 LocalEulerAngles() const { return rotation.ToEuler(); }
    void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Quaternion::FromEuler(degrees)); }
    Vector3 LocalScale() const { return scale; }
    void SetLocalScale(Vector3 value);

    Vector3 Position() const;
    void SetPosition(Vector3 value);
    Quaternion Rotation() const;
    void SetRotation(Quaternion value);
    Vector3 EulerAngles() const { return Rotation().ToEuler(); }

    const Matrix& LocalToWorld() const;
    Vector3 ToWorld(Vector3 local) const { return LocalToWorld().Point(local); }
    // Converts x and y only, as list cells have a depth scale of zero: z becomes 0.
    Vector3 ToLocal(Vector3 world) const;

    // The layout rectangle: two anchors, as fractions of the parent's rectangle; the position of the pivot
    // relative to them; and the size in addition to their distance.
    bool HasRect() const { return hasRect; }
    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    Vector2 AnchoredPosition() const { return anchored; }
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 value);
    void SetAnchoredPosition(Vector2 value);
    void SetSizeDelta(Vector2 value);
    // Sets the distances of the corners from the anchors. If both are zero, the area between them is filled.
    void SetOffsets(Vector2 min, Vector2 max);
    Vector2 Size() const;
    void SetSize(Vector2 value);
    void SetSize(int axis, float value);
    // Returns the rectangle in local space, with the pivot at the origin.
    Rect LocalRect() const;
    // Bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> WorldCorners() const;
    // Returns the bounds of this rectangle in the local space of `other`.
    Rect RectIn(const Transform& other) const;

    // Changes whenever the position, the size or the shape in the world may have changed.
    std::uint32_t Version() const { return version; }
    // Called by the hierarchy when a value that depends on the parent may have changed.
    void ParentChanged();
    void CopyFrom(const Transform& other);

private:
    void Changed(bool size);
    Vector2 AnchorReference() const;
    const Transform* Parent() const;

    SceneObject& owner;
    bool hasRect;
    mutable bool worldValid = false;
    mutable bool sizeValid = false;
    std::uint32_t version = 1;
    float localZ = 0;
    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vector2 anchored;  // without a rectangle: the local position
    Vector2 sizeDelta{100, 100};
    Quaternion rotation;
    Vector3 scale{1, 1, 1};
    mutable Vector2 size;
    mutable Matrix world;
};

}  // namespace Engine
