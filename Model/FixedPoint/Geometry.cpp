/*
 * Transforms points between coordinate systems and intersects segments and polygons, all in
 * integers. The overloads that take a forward vector build their axes with Around and pass them
 * on. SegIntersectPlg calls IntersectSegment for each edge, which in turn relies on Segment::Has
 * to limit the intersection of the lines to the segments.
 */
#include "Model/FixedPoint/Geometry.h"

#include "Engine/Core/Format.h"

namespace FixedPoint {

std::string VRect::ToString() const { return ToString("F2"); }
std::string VRect::ToString(const std::string& format) const {
    const auto text = [&](Int number) { return Engine::FormatArgument(number).Text(format); };
    return Engine::Format("(x:{0}, y:{1}, width:{2}, height:{3})", text(m_XMin), text(m_YMin), text(m_Width),
                          text(m_Height));
}

VInt3 Transform(const VInt3& point, const Axes& axes, const VInt3& trans) {
    const auto part = [&](Int VInt3::*side) {
        // These sums wrap at 32 bits, unlike those of the overload with a scale.
        const Int32 sum = Int32(point.x) * (axes.x.*side) + Int32(point.y) * (axes.y.*side) +
                          Int32(point.z) * (axes.z.*side);
        return (Divide(sum, Int32(VInt3::Precision)) + trans.*side).value;
    };
    return {part(&VInt3::x), part(&VInt3::y), part(&VInt3::z)};
}

VInt3 Transform(const VInt3& point, const Axes& axes, const VInt3& trans, Int scale) {
    const auto part = [&](Int VInt3::*side) {
        const Int64 sum = Int64(point.x) * (axes.x.*side) + Int64(point.y) * (axes.y.*side) +
                          Int64(point.z) * (axes.z.*side);
        constexpr Long unit = Long{VInt3::Precision} * VInt3::Precision;
        // Divides by both factors at once, so it rounds only once. For x = 500, an axis of 1000
        // and a scale of 2000, the result is 500 * 1000 * 2000 / 1000000 = 1000.
        return (Int32(Divide(sum * scale, Int64(unit)).value) + trans.*side).value;
    };
    return {part(&VInt3::x), part(&VInt3::y), part(&VInt3::z)};
}

namespace {
// Up stays fixed, so the axes are perpendicular only if `forward` is horizontal.
Axes Around(const VInt3& forward) { return {VInt3::Cross(VInt3::up, forward), VInt3::up, forward}; }
}  // namespace
VInt3 Transform(const VInt3& point, const VInt3& forward, const VInt3& trans) {
    return Transform(point, Around(forward), trans);
}
VInt3 Transform(const VInt3& point, const VInt3& forward, const VInt3& trans, Int scale) {
    return Transform(point, Around(forward), trans, scale);
}

bool Segment::Has(VInt2 point) const {
    const VInt2 way = point - src;
    // The first test rejects points behind `src`, the second those beyond the end. Both ends
    // belong to the segment.
    return VInt2::DotLong(vec, way) >= 0 && way.sqrMagnitudeLong() <= vec.sqrMagnitudeLong();
}

Hit IntersectSegment(const Segment& a, const Segment& b) {
    const Int64 det = VInt2::DetLong(a.vec, b.vec);
    // Parallel segments give no hit, even if they overlap.
    if (det.value == 0) return {};
    const Int64 first = VInt2::DetLong(a.vec, a.src), second = VInt2::DetLong(b.vec, b.src);
    const auto part = [&](Int ofA, Int ofB) {
        return static_cast<Int>(Divide(first * ofB - second * ofA, det).value);
    };
    const VInt2 point{part(a.vec.x, b.vec.x), part(a.vec.y, b.vec.y)};
    // Tests the rounded point. From (0, 0) by (10, 0) and from (5, -5) by (0, 10) meet at (5, 0).
    return {a.Has(point) && b.Has(point), point};
}

PolygonHit SegIntersectPlg(const Segment& segment, std::span<const VInt2> polygon) {
    PolygonHit found;
    if (polygon.size() < 2) return found;
    VInt2 edge;
    Long nearest = INT64_MAX;
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        // The modulo closes the polygon with an edge from the last corner to the first.
        const VInt2 way = polygon[(i + 1) % polygon.size()] - polygon[i];
        const Hit hit = IntersectSegment(segment, {polygon[i], way});
        const Long distance = (hit.point - segment.src).sqrMagnitudeLong();
        // On a tie, such as at a shared corner, the earlier edge stays.
        if (!hit.isHit || distance >= nearest) continue;
        nearest = distance;
        edge = way;
        found = {true, hit.point, {}};
    }
    if (!found.isHit) return found;
    const Long along = VInt2::DotLong(edge, segment.src + segment.vec - found.nearPoint);
    // The edge can't have length zero here, since such an edge is parallel to everything and gives
    // no hit.
    found.projectVec = edge * VFactor{along, edge.sqrMagnitudeLong()};
    return found;
}

}  // namespace FixedPoint
