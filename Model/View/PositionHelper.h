#pragma once

#include "Engine/Core/Maths.h"

namespace Model {

// Positions and directions on the ground, which is the xz plane. Angles are in degrees.
class PositionHelper {
public:
    using Vector2 = Engine::Vector2;
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;

    static Vector3 RayCastV2ToV3(Vector2 pos) { return {pos.x, 0, pos.y}; }
    static Vector3 RayCastXYToV3(float x, float y) { return {x, 0, y}; }
    static Vector3 RayCastV3ToV3(Vector3 pos) { return {pos.x, 0, pos.z}; }
    static Vector2 IgnoreYAxis(Vector3 v) { return {v.x, v.z}; }

    // Returns a rotation by 90 - `angle` about the y axis.
    static Quaternion AngleToQuaternion(int angle) { return GetAngleToQuaternion(static_cast<float>(angle)); }
    static Quaternion GetAngleToQuaternion(float angle);
    // Looks from `source` to `dire`. If they are equal, all components are 0, which isn't a rotation.
    static Quaternion GetVector3ToQuaternion(Vector3 source, Vector3 dire);

    static float Distance2D(Vector3 p, Vector3 q) { return (IgnoreYAxis(p) - IgnoreYAxis(q)).Length(); }
    static float GGTheorem(float x, float y) { return Vector2{x, y}.Length(); }
    // From 0 to 360. Returns 360 for equal directions.
    static float Vector3ToAngle360(Vector3 from, Vector3 to);
    // Distance from `point` to the line through the others, which must differ.
    static float DistanceOfPointToVector(Vector3 startPoint, Vector3 endPoint, Vector3 point);

    // Returns the distance from the ray's origin to the sphere, or std::nullopt if the ray misses it.
    static std::optional<float> RayCastSphere(Vector3 origin, Vector3 direction, Vector3 center,
                                              float radius);
    // Seen from above, from `originPoint` in the direction of `vector3`.
    static bool PointOnLeftSideOfVector(Vector3 vector3, Vector3 originPoint, Vector3 point);

    // Truncates, then multiplies by 1000: 1.5 gives 1000.
    static std::vector<int> ToIntList(Vector3 vector3);
    // Keeps a distance of 100 pixels to the right and upper edges of the screen.
    static Vector3 LimitScreenPos(Vector3 screenPos);
    // Keeps an element of this size, which stands on the point, on the screen.
    static Vector3 LimitScreenPos(Vector3 screenPos, float w, float h);
};

}  // namespace Model
