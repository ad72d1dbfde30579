#pragma once

#include "Model/FixedPoint/Vectors.h"

namespace FixedPoint {

// A rectangle. Its maximum edges are exclusive.
struct VRect {
    Int m_XMin = 0, m_YMin = 0, m_Width = 0, m_Height = 0;

    static VRect MinMaxRect(Int left, Int top, Int right, Int bottom) {
        return {left, top, (Int32(right) - left).value, (Int32(bottom) - top).value};
    }
    Int xMin() const { return m_XMin; }
    Int yMin() const { return m_YMin; }
    Int xMax() const { return (Int32(m_XMin) + m_Width).value; }
    Int yMax() const { return (Int32(m_YMin) + m_Height).value; }
    VInt2 min() const { return {m_XMin, m_YMin}; }
    VInt2 max() const { return {xMax(), yMax()}; }
    VInt2 size() const { return {m_Width, m_Height}; }
    VInt2 center() const { return min() + VInt2{m_Width >> 1, m_Height >> 1}; }
    // These keep the opposite edges.
    void SetMin(VInt2 value) { *this = MinMaxRect(value.x, value.y, xMax(), yMax()); }
    void SetMax(VInt2 value) { *this = MinMaxRect(m_XMin, m_YMin, value.x, value.y); }
    // These keep the size.
    void SetPosition(VInt2 value) { *this = {value.x, value.y, m_Width, m_Height}; }
    void SetCenter(VInt2 value) { SetPosition(value - VInt2{m_Width >> 1, m_Height >> 1}); }

    // Makes the size non-negative. `rect.Ordered().Contains(p)` works for inverted rectangles, too.
    VRect Ordered() const {
        return MinMaxRect(std::min(xMin(), xMax()), std::min(yMin(), yMax()), std::max(xMin(), xMax()),
                          std::max(yMin(), yMax()));
    }
    bool Contains(VInt2 p) const { return xMin() <= p.x && p.x < xMax() && yMin() <= p.y && p.y < yMax(); }
    bool Contains(const VInt3& p) const { return Contains(VInt2{p.x, p.y}); }
    bool Overlaps(const VRect& o) const {
        return o.xMin() < xMax() && xMin() < o.xMax() && o.yMin() < yMax() && yMin() < o.yMax();
    }
    bool operator==(const VRect&) const = default;
    // Formats the numbers with two decimals, or with `format` ("F2" stands for two decimals).
    std::string ToString() const;
    std::string ToString(const std::string& format) const;
};

// Transforms a point from a local coordinate system, whose axes have length 1000, to the surrounding one.
struct Axes {
    VInt3 x, y, z;
};
VInt3 Transform(const VInt3& point, const Axes& axes, const VInt3& trans);
VInt3 Transform(const VInt3& point, const VInt3& forward, const VInt3& trans);
// Scales the point first, in thousandths.
VInt3 Transform(const VInt3& point, const Axes& axes, const VInt3& trans, Int scale);
VInt3 Transform(const VInt3& point, const VInt3& forward, const VInt3& trans, Int scale);

struct Segment {
    VInt2 src, vec;
    // Requires a point on the segment's line.
    bool Has(VInt2 point) const;
};
struct Hit {
    bool isHit = false;
    VInt2 point;  // intersection of the two lines; zero if they are parallel
};
Hit IntersectSegment(const Segment& a, const Segment& b);
// The first intersection with an edge, and the rest of the segment projected onto that edge.
struct PolygonHit {
    bool isHit = false;
    VInt2 nearPoint, projectVec;
};
PolygonHit SegIntersectPlg(const Segment& segment, std::span<const VInt2> polygon);

}  // namespace FixedPoint
