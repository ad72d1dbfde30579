/*
 * Turns the visible graphics into one vertex list, one index list and a few batches. Update() lets
 * Place() project each graphic's mesh to canvas coordinates, with the origin in the centre of the
 * screen, and caches the result in the graphic. It also compares material, texture and clip with
 * the entries of the previous frame. Only if something differs does Assemble() build the picture
 * again, from the cached vertices. Version numbers of meshes, transforms and projections tell
 * whether a cache still holds.
 */
#include "Engine/Ui/CanvasPainter.h"

#include "Engine/Core/Log.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/GlyphAtlas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {
namespace {

// A batch: graphics that are drawn with one draw call.
struct Group {
    Material* material;
    Texture* texture;
    Rect clip;
    // Encloses all `bounds`, so that one test can often rule out an overlap with any of them.
    Rect around;
    std::vector<Rect> bounds;
    std::uint32_t indexCount;
    std::uint32_t nextIndex;  // where the next piece's indices are written
};

// A graphic in a batch. Its indices are written directly into the picture: if each group collected its own, it
// would keep the memory of the largest batch that it has ever been.
struct Piece {
    std::size_t group;
    const std::vector<std::uint32_t>* triangles;
    // Mesh indices count from 0 for each graphic; this offset makes them valid in the shared
    // vertex list.
    std::uint32_t firstVertex;
};

// Maps 0 to 1 onto the full range of 16 bits, cutting off the fraction: 0.5 becomes 32767. Values
// outside are clamped, as they would not fit the type.
std::uint16_t Share(float value) { return static_cast<std::uint16_t>(Clamp01(value) * UINT16_MAX); }

// Rectangles that merely touch don't overlap: 0 to 10 and 10 to 20 are separate, so neighbouring
// graphics don't block each other's batching.
bool Overlap(const Rect& a, const Rect& b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

Rect Around(const Rect& a, const Rect& b) {
    return Rect::FromMinMax({std::min(a.x, b.x), std::min(a.y, b.y)},
                            {std::max(a.Max().x, b.Max().x), std::max(a.Max().y, b.Max().y)});
}

}  // namespace

CanvasPainter& CanvasPainter::Instance() {
    static CanvasPainter painter;
    return painter;
}

const CanvasPicture& CanvasPainter::Update() {
    const std::vector<VisibleGraphic>& shown = VisibleGraphics();
    for (Projection& eye : eyes) eye.isUsed = false;
    GlyphAtlas& glyphs = GlyphAtlas::Instance();
    glyphs.BeginFrame();
    // Building texts below can reset the atlas, which shows as a different version after the loop.
    const std::uint32_t glyphVersion = glyphs.Version();
    bool changed = entries.size() != shown.size();
    entries.resize(shown.size());
    for (std::size_t i = 0; i < shown.size(); ++i) {
        Graphic& graphic = *shown[i].graphic;
        // `|=` doesn't short-circuit as `||` would: each graphic has to be placed, even if a
        // change is already known.
        changed |= Place(graphic, shown[i].alpha, ProjectionOf(*shown[i].eye));
        Material* material = graphic.GetMaterial();
        Texture* texture = graphic.MainTexture();
        if (!texture && material) texture = material->MainTexture();
        const Entry entry{&graphic, material, texture, shown[i].clip};
        if (entries[i] == entry) continue;
        entries[i] = entry;
        changed = true;
    }
    if (glyphs.Version() != glyphVersion) {  // the atlas was reset: rebuild the texts before that
        for (const VisibleGraphic& entry : shown)
            Place(*entry.graphic, entry.alpha, ProjectionOf(*entry.eye));
    }
    // Forgets cameras that nothing was seen by in this frame. If one returns, it gets a new
    // version, so vertices cached under the old one are not taken for current.
    std::erase_if(eyes, [](const Projection& eye) { return !eye.isUsed; });
    if (changed) Assemble();
    return picture;
}

// Computes a camera's projection once per frame, on its first use. The returned reference holds
// only until the next call, which may insert another camera and move the list.
const CanvasPainter::Projection& CanvasPainter::ProjectionOf(const Camera& camera) {
    auto eye = std::ranges::find(eyes, &camera, &Projection::camera);
    if (eye == eyes.end()) eye = eyes.insert(eye, {&camera, {}, 0, 0, false});
    if (eye->isUsed) return *eye;
    eye->isUsed = true;
    // Half the height that the camera sees, for perspective at a distance of 1. With 1334 pixels
    // and an orthographic size of 6.67, the scale is 667 / 6.67 = 100 pixels per world unit, which
    // cancels the canvas scale of 0.01. With a field of view of 90 degrees, it is 667 at distance
    // 1.
    const float seen =
        camera.orthographic ? camera.orthographicSize : std::tan(camera.fieldOfView * DegreesToRadians / 2);
    const float scale = Screen::Size().y / 2 / seen;
    // Only x and y are scaled: depth stays in metres, for the perspective division.
    const Matrix toCanvas = Matrix::Placed({}, {}, {scale, scale, 1}) * camera.WorldToCamera();
    // 0 also serves as the mark of an orthographic camera: Place() then skips the division by
    // depth.
    const float nearPlane = camera.orthographic ? 0 : camera.nearPlane;
    // Version 0 marks an entry that was just inserted; real versions start at 1. The version
    // changes only with the projection, so a camera at rest keeps the cached vertices valid.
    if (eye->version == 0 || eye->nearPlane != nearPlane ||
        !std::ranges::equal(eye->toCanvas.m, toCanvas.m)) {
        eye->toCanvas = toCanvas;
        eye->nearPlane = nearPlane;
        eye->version = ++eyeVersion;
    }
    return *eye;
}

// Updates the graphic's mesh and its projected vertices. Returns false if nothing that they depend
// on has changed, so that the caller can keep the picture.
bool CanvasPainter::Place(Graphic& graphic, float alpha, const Projection& eye) {
    try {
        // Comes before the version check, which must see the result of a rebuild. An exception is
        // logged here, so one broken graphic doesn't stop the others from being drawn.
        graphic.Mesh();
    } catch (...) {
        LogCaught("The mesh of '" + graphic.Owner().Name() + "'");
    }
    const Transform& transform = graphic.Owner().transform;
    Graphic::Placed& placed = graphic.placed;
    const Color tint = graphic.Tint();
    const Color factor = tint.WithAlpha(tint.a * alpha);
    const float pixelScale = Screen::PixelScale();
    if (placed.mesh == graphic.meshVersion && placed.transform == transform.Version() &&
        placed.eye == eye.version && placed.factor == factor && placed.pixelScale == pixelScale) {
        return false;
    }
    placed.mesh = graphic.meshVersion;
    placed.eye = eye.version;
    placed.factor = factor;
    placed.pixelScale = pixelScale;

    Matrix place = eye.toCanvas * transform.LocalToWorld();
    placed.transform = transform.Version();
    const auto is = [](float value, float wanted) { return std::abs(value - wanted) < 1e-4f; };
    const bool isFlat = eye.nearPlane == 0;
    // Only graphics that are neither scaled nor turned on the screen are moved to whole device
    // pixels; for others, rounding the position would not align their edges.
    if (isFlat && graphic.FitsPixels() && is(place.m[0], 1) && is(place.m[5], 1) && is(place.m[1], 0) &&
        is(place.m[4], 0)) {
        const Vector2 corner = Screen::Size() / 2;
        // Rounds from the corner of the screen, where the pixel grid starts: with a width of 751,
        // the centre lies at 375.5. At 2 device pixels per unit, 10.3 from the corner becomes
        // round(20.6) / 2 = 10.5.
        place.m[12] = std::round((place.m[12] + corner.x) * pixelScale) / pixelScale - corner.x;
        place.m[13] = std::round((place.m[13] + corner.y) * pixelScale) / pixelScale - corner.y;
    }
    const Rect rect = transform.LocalRect();
    // The lower limit avoids a division by zero for rectangles without width or height.
    const Vector2 perSize{1 / std::max(rect.width, 1e-3f), 1 / std::max(rect.height, 1e-3f)};
    const std::vector<UiVertex>& vertices = graphic.mesh.vertices;
    placed.vertices.resize(vertices.size());
    Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 seen = place.Point(vertices[i].position);
        // Limiting the depth to the near plane keeps vertices at or behind the camera from
        // dividing by zero or flipping to the other side.
        const Vector2 position = Vector2(seen) / (isFlat ? 1 : std::max(seen.z, eye.nearPlane));
        // The vertex's place within the layout rectangle, from 0 to 1: in a rectangle from -50 to
        // 50, x = 25 gives 0.75.
        const Vector2 part = (Vector2(vertices[i].position) - rect.Min()) * perSize;
        placed.vertices[i] = {
            position, vertices[i].uv, Pack(vertices[i].color * factor), {Share(part.x), Share(part.y)}};
        min = {std::min(min.x, position.x), std::min(min.y, position.y)};
        max = {std::max(max.x, position.x), std::max(max.y, position.y)};
    }
    // Without vertices, `min` and `max` are still infinite and would make no usable rectangle.
    placed.bounds = vertices.empty() ? Rect{} : Rect::FromMinMax(min, max);
    return true;
}

void CanvasPainter::Assemble() {
    // A graphic can join an earlier batch if it overlaps nothing that is drawn in between. The limit avoids
    // quadratic time if all textures are different.
    constexpr std::size_t PiecesToLookBack = 24;

    // Kept between calls to reuse their memory, including that of each group's `bounds`. Only the
    // first `count` groups belong to the current picture; the rest are left over.
    static std::vector<Group> groups;
    static std::vector<Piece> pieces;
    std::size_t count = 0;
    pieces.clear();
    picture.vertices.clear();
    const Vector2 corner = Screen::Size() / 2;
    for (const Entry& entry : entries) {
        const Graphic::Placed& placed = entry.graphic->placed;
        // Clips are measured from the bottom left corner, bounds from the centre: on a screen of
        // 750 x 1334, (0, 0) becomes (-375, -667).
        const Rect clip{entry.clip.x - corner.x, entry.clip.y - corner.y, entry.clip.width,
                        entry.clip.height};
        if (!entry.texture || !Overlap(placed.bounds, clip)) continue;

        Group* group = nullptr;
        // Searches from the newest batch backwards. The limit counts batches, not graphics: with
        // 30 of them, `i` runs from 30 down to 7.
        for (std::size_t i = count; i > 0 && i + PiecesToLookBack > count; --i) {
            Group& earlier = groups[i - 1];
            if (earlier.material == entry.material && earlier.texture == entry.texture &&
                earlier.clip == entry.clip) {
                group = &earlier;
                break;
            }
            const auto covers = [&](const Rect& other) { return Overlap(other, placed.bounds); };
            // This batch is drawn below the graphic, so the graphic can't move to an earlier one.
            // The match is tested first, since overlaps within a batch do no harm: its pieces keep
            // their order.
            if (covers(earlier.around) && std::ranges::any_of(earlier.bounds, covers)) break;
        }
        if (!group) {
            if (count == groups.size()) groups.emplace_back();
            group = &groups[count++];
            group->material = entry.material;
            group->texture = entry.texture;
            group->clip = entry.clip;
            group->around = placed.bounds;
            group->bounds.clear();
            group->indexCount = 0;
        }
        group->around = Around(group->around, placed.bounds);
        group->bounds.push_back(placed.bounds);
        const std::vector<std::uint32_t>& triangles = entry.graphic->mesh.triangles;
        group->indexCount += static_cast<std::uint32_t>(triangles.size());
        // Stores the group's index because `groups` may still grow and move. The vertex count must
        // be taken before this graphic's vertices are appended.
        pieces.push_back({static_cast<std::size_t>(group - groups.data()), &triangles,
                          static_cast<std::uint32_t>(picture.vertices.size())});
        picture.vertices.insert(picture.vertices.end(), placed.vertices.begin(), placed.vertices.end());
    }
    picture.batches.clear();
    std::uint32_t indexCount = 0;
    for (std::size_t i = 0; i < count; ++i) {
        Group& group = groups[i];
        picture.batches.push_back({group.material, group.texture, group.clip, indexCount, group.indexCount});
        // Each batch gets a contiguous range of the index list: with 6 and 12 indices, the first
        // starts at 0 and the second at 6.
        group.nextIndex = indexCount;
        indexCount += group.indexCount;
    }
    picture.indices.resize(indexCount);
    // Pieces are in drawing order, so later graphics end up on top within their batch. `nextIndex`
    // moves on past each piece.
    for (const Piece& piece : pieces) {
        std::uint32_t* next = picture.indices.data() + groups[piece.group].nextIndex;
        for (const std::uint32_t index : *piece.triangles) *next++ = piece.firstVertex + index;
        groups[piece.group].nextIndex += static_cast<std::uint32_t>(piece.triangles->size());
    }
    // Lets users of the picture notice that its contents were replaced.
    ++picture.version;
}

}  // namespace Engine
