#pragma once

#include "Engine/Core/Maths.h"

namespace Model {

// Places and directions on the ground, which is the plane of x and z. Angles are degrees.
class PositionHelper {
public:
    using Vector2 = Engine::Vector2;
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;

    static Vector3 RayCastV2ToV3(Vector2 pos) { return {pos.x, 0, pos.y}; }
    static Vector3 RayCastXYToV3(float x, float y) { return {x, 0, y}; }
    static Vector3 RayCastV3ToV3(Vector3 pos) { return {pos.x, 0, pos.z}; }
    static Vector2 IgnoreYAxis(Vector3 v) { return {v.x, v.z}; }

    // Turned by 90 - angle about the vertical.
    static Quaternion AngleToQuaternion(int angle) { return GetAngleToQuaternion(static_cast<float>(angle)); }
    static Quaternion GetAngleToQuaternion(float angle);
    // Looking from one point to the other; all zero, which is no rotation, when both are the same.
    static Quaternion GetVector3ToQuaternion(Vector3 source, Vector3 dire);

    static float Distance2D(Vector3 p, Vector3 q) { return (IgnoreYAxis(p) - IgnoreYAxis(q)).Length(); }
    static float GGTheorem(float x, float y) { return Vector2{x, y}.Length(); }
    // From 0 to 360, and 360 for one and the same direction.
    static float Vector3ToAngle360(Vector3 from, Vector3 to);
    // From the point to the line through the two others, which must differ.
    static float DistanceOfPointToVector(Vector3 startPoint, Vector3 endPoint, Vector3 point);

    // How far from its origin the ray meets the ball; none when it passes by.
    static std::optional<float> RayCastSphere(Vector3 origin, Vector3 direction, Vector3 center,
                                              float radius);
    // On the ground, seen from above by somebody at the origin who looks along the vector.
    static bool PointOnLeftSideOfVector(Vector3 vector3, Vector3 originPoint, Vector3 point);

    // In thousandths of the whole part: 1.5 gives 1000.
    static std::vector<int> ToIntList(Vector3 vector3);
    // Leaves 100 pixels at the right and upper edges of the screen.
    static Vector3 LimitScreenPos(Vector3 screenPos);
    // Keeps an element of this size on the screen that stands on the point.
    static Vector3 LimitScreenPos(Vector3 screenPos, float w, float h);
};

}  // namespace Model
