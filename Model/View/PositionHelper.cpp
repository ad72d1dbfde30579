/*
 * Stateless geometry, largely on the ground plane. IgnoreYAxis puts z into the y of a Vector2, so
 * y means z in the 2D formulas below. RayCastSphere works in full 3D.
 */
#include "Model/View/PositionHelper.h"

#include "Engine/Ui/Canvas.h"

namespace Model {

using Engine::Cross;

Engine::Quaternion PositionHelper::GetAngleToQuaternion(float angle) {
    return Quaternion::FromEuler({0, -angle, 0}) * Quaternion::FromEuler({0, 90, 0});
}

Engine::Quaternion PositionHelper::GetVector3ToQuaternion(Vector3 source, Vector3 dire) {
    // MoveComponent recognises this value and then doesn't turn.
    if (source == dire) return {0, 0, 0, 0};
    return Quaternion::Look((dire - source).Normalized());
}

float PositionHelper::Vector3ToAngle360(Vector3 from, Vector3 to) {
    const float angle = Engine::AngleDegrees(from, to);
    // Turning from the z axis to the x axis gives 90, and from x to z gives 270.
    return Cross(from, to).y > 0 ? angle : 360 - angle;
}

float PositionHelper::DistanceOfPointToVector(Vector3 startPoint, Vector3 endPoint, Vector3 point) {
    const Vector2 a = IgnoreYAxis(startPoint), b = IgnoreYAxis(endPoint), p = IgnoreYAxis(point);
    // For a line from (0, 0) to (4, 0) and the point (1, 3), this is 12 / 4 = 3.
    return std::abs((b.y - a.y) * p.x + (a.x - b.x) * p.y + a.y * b.x - a.x * b.y) / (b - a).Length();
}

std::optional<float> PositionHelper::RayCastSphere(Vector3 origin, Vector3 direction, Vector3 center,
                                                   float radius) {
    const Vector3 way = center - origin;
    // `off` is the distance from the centre to the ray's line, `along` that from the origin to the
    // centre. With a centre at (8, 3, 0) from the origin, a direction along x and a radius of 5,
    // the result is 8 - 4 = 4.
    const float off = Cross(way, direction).Length() / direction.Length(), along = way.Length();
    // In this form, the check also rejects the NaN that a zero direction produces.
    if (!(radius > off)) return std::nullopt;
    return std::sqrt(along * along - off * off) - std::sqrt(radius * radius - off * off);
}

bool PositionHelper::PointOnLeftSideOfVector(Vector3 vector3, Vector3 originPoint, Vector3 point) {
    const Vector2 along = IgnoreYAxis(vector3), way = IgnoreYAxis(point - originPoint);
    // Looking along z, a point at x = -1 gives 0 > -1, so it's on the left. A point on the line
    // isn't.
    return along.x * way.y > along.y * way.x;
}

std::vector<int> PositionHelper::ToIntList(Vector3 vector3) {
    const auto thousandths = [](float value) {
        return static_cast<int>(std::int64_t{1000} * Engine::ToInt(value));  // wraps around
    };
    return {thousandths(vector3.x), thousandths(vector3.y), thousandths(vector3.z)};
}

Engine::Vector3 PositionHelper::LimitScreenPos(Vector3 screenPos) {
    const Vector2 screen = Engine::Screen::Size();
    return {std::min(screenPos.x, screen.x - 100), std::min(screenPos.y, screen.y - 100), screenPos.z};
}

Engine::Vector3 PositionHelper::LimitScreenPos(Vector3 screenPos, float w, float h) {
    const Vector2 screen = Engine::Screen::Size();
    const auto limit = [](float value, float low, float high) {
        // The lower limit wins if the two cross: an element 1200 wide on a screen of 1000 gets x =
        // 600.
        return std::max(low, std::min(value, high));
    };
    return {limit(screenPos.x, w / 2, screen.x - w / 2), limit(screenPos.y, h, screen.y - h), screenPos.z};
}

}  // namespace Model
