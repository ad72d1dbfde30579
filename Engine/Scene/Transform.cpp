/*
 * Computes positions and layout rectangles on demand and caches the world matrix and the size.
 * Setters store local values and call Changed, which marks the caches of this object and its
 * descendants as outdated; the next read rebuilds them, parents first. A position is stored as
 * `anchored`, relative to a reference point that the anchors define in the parent's rectangle, so
 * it follows when that rectangle changes. Without rectangles the reference is zero.
 */
#include "Engine/Scene/Transform.h"

#include "Engine/Scene/SceneObject.h"

namespace Engine {

const Transform* Transform::Parent() const {
    const SceneObject* parent = owner.Parent();
    return parent ? &parent->transform : nullptr;
}

// Stopping early is correct because reading a child's cache also fills those of its parent: below
// an outdated matrix there is no valid one. `version` therefore counts once for several changes
// without a read in between.
void Transform::Changed(bool sizeChanged) {
    // If nothing was read since the last change, everything that depends on it is marked as outdated already.
    if (!worldValid && !(sizeChanged && sizeValid)) return;
    ++version;
    worldValid = false;
    if (sizeChanged) {
        sizeValid = false;
        owner.RectChanged();
    }
    owner.EachChild([](SceneObject& child) { child.transform.ParentChanged(); });
}

// With equal anchors the size is just `sizeDelta`, so only the position can depend on the parent.
void Transform::ParentChanged() { Changed(hasRect && !(anchorMin == anchorMax)); }

Vector2 Transform::AnchorReference() const {
    const Transform* parent = Parent();
    if (!hasRect || !parent || !parent->hasRect) return {};
    const Rect around = parent->LocalRect();
    // In a parent of 200 x 100 with a centred pivot, Min is (-100, -50). Both anchors at (1, 1)
    // give its top right corner, (100, 50).
    return around.Min() + around.Size() * (anchorMin + (anchorMax - anchorMin) * pivot);
}

Vector3 Transform::LocalPosition() const {
    const Vector2 xy = AnchorReference() + anchored;
    return {xy.x, xy.y, localZ};
}

void Transform::SetLocalPosition(Vector3 value) {
    // Inverts LocalPosition: with the reference at (100, 50), a value of (90, 50) is stored as
    // (-10, 0).
    anchored = Vector2(value) - AnchorReference();
    localZ = value.z;
    Changed(false);
}

void Transform::SetLocalRotation(Quaternion value) {
    rotation = value;
    Changed(false);
}

void Transform::SetLocalScale(Vector3 value) {
    scale = value;
    Changed(false);
}

const Matrix& Transform::LocalToWorld() const {
    if (!worldValid) {
        world = Matrix::Placed(LocalPosition(), rotation, scale);
        if (const Transform* parent = Parent()) world = parent->LocalToWorld() * world;
        worldValid = true;
    }
    return world;
}

Vector3 Transform::Position() const { return LocalToWorld().Point({}); }

void Transform::SetPosition(Vector3 value) {
    const Transform* parent = Parent();
    if (!parent) return SetLocalPosition(value);
    // ToLocal yields x and y only. The rest is projected onto the parent's depth axis and divided
    // by its squared length: for an axis (0, 0, 2) and a remaining distance of 6, z is 12 / 4 = 3.
    Vector3 local = parent->ToLocal(value);
    // A depth axis of length zero can't be inverted.
    const Vector3 depth = parent->LocalToWorld().Axis(2);
    if (const float length = Dot(depth, depth); length > 0) {
        local.z = Dot(value - parent->ToWorld({local.x, local.y, 0}), depth) / length;
    }
    SetLocalPosition(local);
}

Quaternion Transform::Rotation() const {
    const Transform* parent = Parent();
    return parent ? parent->Rotation() * rotation : rotation;
}

void Transform::SetRotation(Quaternion value) {
    const Transform* parent = Parent();
    // Rotation multiplies the parent's rotation back in, which cancels the inverse.
    SetLocalRotation(parent ? parent->Rotation().Inverse() * value : value);
}

// Solves d = a * x + b * y by least squares, so the axes needn't be perpendicular and any offset
// from their plane is dropped. With x = (2, 0, 0), y = (0, 4, 0) and d = (6, 8, 5), the result is
// (3, 2, 0). If an axis has length zero or both are parallel, it is the origin.
Vector3 Transform::ToLocal(Vector3 point) const {
    const Matrix& matrix = LocalToWorld();
    const Vector3 x = matrix.Axis(0), y = matrix.Axis(1), d = point - matrix.Point({});
    const float xx = Dot(x, x), yy = Dot(y, y), xy = Dot(x, y);
    const float determinant = xx * yy - xy * xy;
    if (determinant == 0) return {};
    return {(Dot(d, x) * yy - Dot(d, y) * xy) / determinant, (Dot(d, y) * xx - Dot(d, x) * xy) / determinant,
            0};
}

void Transform::SetAnchors(Vector2 min, Vector2 max) {
    anchorMin = min;
    anchorMax = max;
    Changed(true);
}

void Transform::SetPivot(Vector2 value) {
    pivot = value;
    // The size stays the same, but LocalRect shifts, and the reference points of children with it.
    Changed(true);
}

void Transform::SetAnchoredPosition(Vector2 value) {
    // An equal value returns early, which spares the subtree from being outdated.
    if (value.x == anchored.x && value.y == anchored.y) return;
    anchored = value;
    Changed(false);
}

void Transform::SetSizeDelta(Vector2 value) {
    if (value.x == sizeDelta.x && value.y == sizeDelta.y) return;
    sizeDelta = value;
    Changed(true);
}

void Transform::SetOffsets(Vector2 min, Vector2 max) {
    // Offsets (10, 20) and (-10, -20) with a centred pivot give a size delta of (-20, -40) and an
    // anchored position of (0, 0).
    sizeDelta = max - min;
    anchored = min + sizeDelta * pivot;
    Changed(true);
}

Vector2 Transform::Size() const {
    if (!hasRect) return {};
    if (!sizeValid) {
        const Transform* parent = Parent();
        // Anchors 0 and 1 in a parent 200 wide, with a delta of -20, give 180. A parent without a
        // rectangle counts as size zero.
        size = (parent ? (anchorMax - anchorMin) * parent->Size() : Vector2{}) + sizeDelta;
        sizeValid = true;
    }
    return size;
}

// Changes the delta by the missing amount: from 180 to 150, a delta of -20 becomes -50.
void Transform::SetSize(Vector2 value) { SetSizeDelta(sizeDelta + value - Size()); }

void Transform::SetSize(int axis, float value) {
    Vector2 wanted = Size();
    wanted[axis] = value;
    SetSize(wanted);
}

Rect Transform::LocalRect() const {
    const Vector2 extent = Size();
    return {-pivot.x * extent.x, -pivot.y * extent.y, extent.x, extent.y};
}

std::array<Vector3, 4> Transform::WorldCorners() const {
    const Rect rect = LocalRect();
    const Vector2 min = rect.Min(), max = rect.Max();
    return {ToWorld(min), ToWorld({min.x, max.y}), ToWorld(max), ToWorld({max.x, min.y})};
}

Rect Transform::RectIn(const Transform& other) const {
    // Starting from infinities, the first corner sets all bounds. A rotated rectangle yields the
    // larger upright one around it.
    Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
    for (const Vector3& corner : WorldCorners()) {
        const Vector3 p = other.ToLocal(corner);
        min = {std::min(min.x, p.x), std::min(min.y, p.y)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y)};
    }
    return Rect::FromMinMax(min, max);
}

// Copies only the settings. The owner stays, and the caches are outdated because they depend on
// this object's own parent.
void Transform::CopyFrom(const Transform& other) {
    hasRect = other.hasRect;
    localZ = other.localZ;
    anchorMin = other.anchorMin;
    anchorMax = other.anchorMax;
    pivot = other.pivot;
    anchored = other.anchored;
    sizeDelta = other.sizeDelta;
    rotation = other.rotation;
    scale = other.scale;
    Changed(true);
}

}  // namespace Engine
