/*
 * Turns what a camera sees into a WorldPicture: vertices, indices and batches in drawing order,
 * plus the view with its light and fog. Paint clears the shared picture in Begin, then adds opaque
 * meshes, their outlines, translucent meshes and shapes. AddLights comes last, since it applies
 * the veil and tints gathered until then to the finished batches. The other Paint draws chosen
 * renderers with one material. Both return the same picture, so the result only holds until the
 * next call.
 */
#include "Engine/Render/WorldPainter.h"

#include "Engine/Core/Log.h"
#include "Engine/Figures/Skeleton.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Light.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Render/WorldShape.h"

namespace Engine {
namespace {

constexpr int MaxParts = 7;

// The states of a figure's parts, by their numbers.
struct PartStates {
    bool dead[MaxParts + 1] = {}, flashes[MaxParts + 1] = {};

    explicit PartStates(const Material& material) {
        struct Names {
            PropertyId dead, flashes;
        };
        // Built once, on first use, so that the strings aren't put together for each figure in
        // each frame.
        static const std::vector<Names> names = [] {
            std::vector<Names> all;
            for (int part = 0; part <= MaxParts; ++part) {
                const std::string prefix = "_Part" + std::to_string(part);
                all.push_back({PropertyId(prefix + "Dead"), PropertyId(prefix + "ChangeCol")});
            }
            return all;
        }();
        // Part 0 is left out, so its states stay false.
        for (std::size_t part = 1; part <= MaxParts; ++part) {
            dead[part] = material.Get<float>(names[part].dead) > 0;
            flashes[part] = material.Get<float>(names[part].flashes) > 0;
        }
    }
};

void Set(float (&into)[4], Vector3 v, float w = 0) {
    into[0] = v.x;
    into[1] = v.y;
    into[2] = v.z;
    into[3] = w;
}
void SetColor(float (&into)[4], const Color& c) {
    into[0] = c.r;
    into[1] = c.g;
    into[2] = c.b;
    into[3] = c.a;
}

WorldPicture::View ViewOf(const Camera& camera) {
    WorldPicture::View view;
    view.toClip = camera.WorldToClip();
    const Transform& place = camera.Owner().transform;
    const Quaternion turn = place.Rotation();
    const Vector3 right = turn * Vector3(1, 0, 0), up = turn * Vector3(0, 1, 0),
                  ahead = turn * Vector3(0, 0, 1);
    // Height of the visible area at a distance of 1: about 1.155 for a field of view of 60
    // degrees. Orthographic cameras store 0 instead, by which StaticMesh::AddVisible recognizes
    // them.
    const float tall = 2 * std::tan(camera.fieldOfView * DegreesToRadians / 2);
    Set(view.eye, place.Position(), camera.orthographic ? 0 : tall);

    // The sun determines where the light comes from. A part of it always comes from the viewer, otherwise
    // faces that look at him would be dark.
    const Light* const light = Light::For(camera.layers);
    // The vectors point towards the light, hence the light's backward axis. Without a light, it
    // comes from above, from the left and from the viewer's side.
    const Vector3 sun = light ? (light->Owner().transform.Rotation() * Vector3(0, 0, -1)).Normalized()
                              : (up * 0.72f - right * 0.45f - ahead * 0.3f).Normalized();
    const Vector3 key = (sun - ahead * 0.45f).Normalized();
    // The rim light comes from behind the object and from the side opposite to the key light: if
    // that is on the right, `side` is -1 and the rim is on the left.
    const float side = Dot(key, right) > 0 ? -1.0f : 1.0f;
    Set(view.key, key);
    Set(view.rim, (right * (0.55f * side) + up * 0.45f + ahead * 0.7f).Normalized());
    // Highlights are crescents: a disc with another one cut out. Round ones would look like rubber.
    const Vector3 shine = (key - ahead * 1.2f).Normalized();
    Set(view.shine, shine);
    Set(view.shineCut, (shine + right * (0.2f * side) - up * 0.24f).Normalized());
    Set(view.viewer, -ahead);

    // Orthographic cameras and those with a transparent background are for windows, not for the scene.
    static const Surroundings none;
    const bool isInWindow = camera.orthographic || (camera.target && camera.background.a == 0);
    const Surroundings& around = isInWindow ? none : Surroundings::Current();
    const Color tint = around.ambient * (light ? light->color : Color());
    SetColor(view.ambient, tint);
    SetColor(view.fog, around.fogColor);
    // The reciprocal of the fog's depth is stored: fog from 20 to 70 gives 0.02. The minimum
    // prevents a division by zero if both ends are equal.
    Set(view.fogRange, {around.fogFrom, 1 / std::max(around.fogTo - around.fogFrom, 0.001f), around.roll},
        around.fog ? 1.0f : 0.0f);
    constexpr float behind = 0.0018f;
    const bool isSmall = camera.orthographic && camera.target;
    // The width is a share of the picture's height. A small picture gets 1.5 of its own pixels,
    // which is 0.005 for a height of 300.
    const float width = isSmall ? 1.5f / static_cast<float>(camera.target->Height()) : 2.1f / 1334;
    // The third number is the height of the visible area for orthographic cameras and 0 for the
    // others. It complements eye[3], so MeshFor can add both terms without asking for the kind of
    // camera.
    Set(view.outline, {width, behind, camera.orthographic ? 2 * camera.orthographicSize : 0});
    return view;
}

// Selects the level of detail by the object's size in the picture.
const Mesh& MeshFor(const WorldPicture::View& view, const MeshRenderer& renderer) {
    const Vector3 way = renderer.Middle() - Vector3(view.eye[0], view.eye[1], view.eye[2]);
    // `seen` is the height of the visible area at the object's distance, and `metre` is the length
    // of one local unit in the world. At a distance of 10 with a field of view of 60 degrees,
    // `seen` is about 11.5: a scale of 1 is below 0.28 * 11.5 = 3.2 but not below 0.08 * 11.5 =
    // 0.92, so Far is chosen.
    const float seen = view.outline[2] + way.Length() * view.eye[3],
                metre = renderer.Owner().transform.LocalToWorld().Axis(1).Length();
    // The smallest level has to be tested first, because whatever is small enough for it also
    // passes the limit of the next one. A level without a mesh is skipped. The usual mesh is the
    // last resort and must exist, which the callers check.
    for (const auto& [detail, most] :
         {std::pair(MeshRenderer::Tiny, 0.08f), std::pair(MeshRenderer::Far, 0.28f)}) {
        if (const Mesh* const mesh = renderer.GetMesh(detail); mesh && metre < most * seen) return *mesh;
    }
    return *renderer.GetMesh();
}

bool IsVisible(const Camera& camera, const MeshRenderer& renderer) {
    const Matrix& place = renderer.Owner().transform.LocalToWorld();
    // Takes the largest scale of the three axes, so that the sphere also encloses an unevenly
    // scaled mesh.
    const float size = std::max({place.Axis(0).Length(), place.Axis(1).Length(), place.Axis(2).Length()});
    constexpr float stretched = 1.5f;  // arms and weapons reach farther than in the bind pose
    return camera.Sees(renderer.Middle(), renderer.GetMesh()->Reach() * size * stretched);
}

bool HasOutline(const Material& material) { return material.GetShader()->PassCount() > 1; }
bool IsOpaque(const Material& material) {
    static const PropertyId solid("_Solid");
    return material.Get<float>(solid) > 0;
}

// Objects to draw, lowest number first.
template <class T>
using DrawList = std::vector<std::pair<float, T*>>;

void Sort(auto& list) {
    std::ranges::stable_sort(list, {}, [](const auto& entry) { return entry.first; });
}

struct VisibleMeshes {
    DrawList<const MeshRenderer> outlined, ground, translucent;
};

// Returns what the camera sees, in drawing order. Valid until the next call.
const VisibleMeshes& FindVisible(const Camera& camera, std::span<MeshRenderer* const> renderers) {
    static VisibleMeshes visible;  // static, so that a frame doesn't allocate
    auto& [outlined, ground, translucent] = visible;
    for (auto* const list : {&outlined, &ground, &translucent}) list->clear();
    const Matrix toCamera = camera.WorldToCamera();
    for (const MeshRenderer* renderer : renderers) {
        const Material* const material = renderer->SharedMaterial();
        if (!(camera.layers >> renderer->Owner().Layer() & 1) || !renderer->GetMesh() || !material) continue;
        if (!IsVisible(camera, *renderer)) continue;
        const float depth = toCamera.Point(renderer->Middle()).z;
        if (!IsOpaque(*material)) {
            // The negative depth sorts from back to front: blending needs what lies behind to be
            // drawn already.
            translucent.emplace_back(-depth, renderer);
        } else {
            // Front to back, so that hidden pixels are rejected early. Meshes without outlines are ground and
            // sky: they come last.
            (HasOutline(*material) ? outlined : ground).emplace_back(depth, renderer);
        }
    }
    // The sorting is stable, so objects at equal depth keep their order from frame to frame and
    // don't flicker.
    for (auto* const list : {&outlined, &ground, &translucent}) Sort(*list);
    return visible;
}

// Returns true if one draw call can draw both.
bool CanMerge(const WorldPicture::Batch& last, const WorldPicture::Batch& next) {
    // Batches of meshes are excluded by their renderer: AddLights sets a veil and a tint for each
    // of them, which a shared batch couldn't hold.
    return last.kind == WorldPicture::Batch::Translucent && !last.renderer &&
           last.material == next.material && last.texture == next.texture;
}

}  // namespace

WorldPainter& WorldPainter::Instance() {
    static WorldPainter painter;
    return painter;
}

// Clearing keeps the memory of the vectors for the next frame. As the veil and the tints are reset
// here, Darken and Tint only count if they are called between Begin and AddLights.
void WorldPainter::Begin(const Camera& camera) {
    picture.vertices.clear();
    picture.indices.clear();
    picture.batches.clear();
    picture.view = ViewOf(camera);
    veil.a = 0;
    tints.clear();
}

void WorldPainter::Darken(const Color& tone) {
    // The strongest veil wins; veils don't add up, so several effects at once can't turn the scene
    // black.
    if (tone.a > veil.a) veil = tone;
}

void WorldPainter::Tint(const SceneObject& object, const Color& tone) {
    const auto* const figure = object.GetInParents<Skeleton>();
    if (!figure) return;
    // A new entry starts with no opacity, so a tone with an alpha of 0 changes nothing. As in
    // Darken, the strongest tone wins, separately for each figure.
    Color& tint = tints.try_emplace(figure, Color{0, 0, 0, 0}).first->second;
    if (tone.a > tint.a) tint = tone;
}

void WorldPainter::AddLights() {
    if (veil.a <= 0 && tints.empty()) return;
    for (WorldPicture::Batch& batch : picture.batches) {
        // Batches without a renderer are shapes, which keep their own colours.
        if (!batch.renderer) continue;
        const auto* const figure = batch.renderer->Owner().GetInParents<Skeleton>();
        // The veil only darkens what isn't part of a figure, so figures stand out from the scene.
        // Tints are found for figures alone, because Tint doesn't store a null key. Outline
        // batches are copies that keep their renderer, so they are treated like their meshes.
        if (!figure) batch.veil = veil;
        if (const auto found = tints.find(figure); found != tints.end()) batch.tint = found->second;
    }
}

const WorldPicture& WorldPainter::Paint(const Camera& camera, std::span<const MeshRenderer* const> only,
                                        Material& material, float outlineWidth) {
    Begin(camera);
    for (const MeshRenderer* renderer : only) {
        if (renderer->GetMesh() && renderer->SharedMaterial() && IsVisible(camera, *renderer))
            AddDynamic(*renderer);
    }
    // Replaces the materials only after all meshes were added, because AddDynamic reads the states
    // of the parts and the opacity from each renderer's own material.
    for (WorldPicture::Batch& batch : picture.batches) {
        batch.material = &material;
        batch.kind = outlineWidth > 0 ? WorldPicture::Batch::Outline : WorldPicture::Batch::Opaque;
    }
    if (outlineWidth > 0) {  // independent of the distance
        // Has to follow AddDynamic: MeshFor takes the level of detail from these two numbers,
        // which describe the real camera until here.
        picture.view.eye[3] = 0;
        picture.view.outline[0] = outlineWidth;
        picture.view.outline[2] = 1;
    }
    return picture;
}

const WorldPicture& WorldPainter::Paint(const Camera& camera) {
    Begin(camera);
    AddMeshes(camera);
    AddShapes(camera);
    AddLights();
    return picture;
}

void WorldPainter::AddMeshes(const Camera& camera) {
    const VisibleMeshes& visible = FindVisible(camera, renderers);
    for (const auto& [order, renderer] : visible.outlined) Add(*renderer);
    // Counted in batches, not renderers, since a static mesh without visible triangles adds none.
    // It is taken before the ground is added, so that the ground gets no outlines.
    const std::size_t outlined = picture.batches.size();
    for (const auto& [order, renderer] : visible.ground) Add(*renderer);
    AddOutlines(outlined);
    for (const auto& [order, renderer] : visible.translucent) Add(*renderer);
}

// Adds the outlines of the first batches. They are drawn after all opaque meshes: the depth test then rejects
// most of their pixels.
void WorldPainter::AddOutlines(std::size_t count) {
    for (std::size_t i = 0; i < count; ++i) {
        // This must be a copy: adding to `batches` may move its elements, which would leave a
        // reference dangling.
        WorldPicture::Batch outline = picture.batches[i];
        outline.kind = WorldPicture::Batch::Outline;
        // A static mesh needs a new index list, with the triangles that face away. For the others,
        // the outline shares the index range of the original batch.
        outline.staticMesh ? AddStatic(outline) : picture.batches.push_back(outline);
    }
}

void WorldPainter::AddShapes(const Camera& camera) {
    static DrawList<WorldShape> sorted;  // static, so that a frame doesn't allocate
    sorted.clear();
    const Matrix toCamera = camera.WorldToCamera();
    for (WorldShape* shape : shapes) {
        if (!(camera.layers >> shape->Owner().Layer() & 1)) continue;
        // Sorts by the object's position alone, from back to front. A large shape is placed by its
        // origin, not by its nearest point.
        sorted.emplace_back(-toCamera.Point(shape->Owner().transform.Position()).z, shape);
    }
    Sort(sorted);
    for (const auto& [order, shape] : sorted) AddShape(camera, *shape);
}

void WorldPainter::AddShape(const Camera& camera, WorldShape& shape) {
    const auto first = picture.indices.size();
    try {
        shape.Draw(camera, picture.vertices, picture.indices);
    } catch (...) {
        LogCaught("'" + shape.Owner().Name() + "' can't be drawn");
        // Drops what the shape had added before it failed, so the picture has no half-drawn shape
        // and the others are still drawn. Vertices it left behind do no harm, as no index refers
        // to them.
        picture.indices.resize(first);
    }
    const auto count = static_cast<std::uint32_t>(picture.indices.size() - first);
    if (count == 0) return;
    const WorldPicture::Batch batch{WorldPicture::Batch::Translucent, shape.GetMaterial(), shape.GetTexture(),
                                    static_cast<std::uint32_t>(first), count};
    // Only the last batch is considered, so the order from back to front is kept. Its indices end
    // where the new ones begin, therefore a larger count is enough to include them.
    if (!picture.batches.empty() && CanMerge(picture.batches.back(), batch)) {
        picture.batches.back().indexCount += count;
    } else {
        picture.batches.push_back(batch);
    }
}

void WorldPainter::Add(const MeshRenderer& renderer) {
    Material& material = *renderer.SharedMaterial();
    // Translucent meshes take the dynamic path even if they have a static mesh.
    const StaticMesh* const mesh = IsOpaque(material) ? renderer.GetStaticMesh() : nullptr;
    if (!mesh) return AddDynamic(renderer);
    // The two zeros are the index range, which AddStatic fills in.
    AddStatic({WorldPicture::Batch::Opaque, &material, material.MainTexture(), 0, 0, mesh, &renderer});
}

void WorldPainter::AddStatic(WorldPicture::Batch batch) {
    // The indices refer to the static mesh's own vertices, not to those of the picture, so nothing
    // is added to `picture.vertices`. The start must be noted before AddVisible appends to the
    // list.
    batch.firstIndex = static_cast<std::uint32_t>(picture.indices.size());
    batch.staticMesh->AddVisible(picture.view, batch.kind == WorldPicture::Batch::Outline, picture.indices);
    batch.indexCount = static_cast<std::uint32_t>(picture.indices.size()) - batch.firstIndex;
    if (batch.indexCount > 0) picture.batches.push_back(batch);
}

void WorldPainter::AddDynamic(const MeshRenderer& renderer) {
    const Mesh& mesh = MeshFor(picture.view, renderer);
    Material& material = *renderer.SharedMaterial();
    // The mesh counts its vertices from 0, while all dynamic meshes share one list. With 500
    // vertices already there, corner 3 becomes index 503.
    const auto firstVertex = static_cast<std::uint32_t>(picture.vertices.size());
    const auto firstIndex = picture.indices.size();
    renderer.AddVertices(mesh, picture.vertices);

    const auto add = [&](std::size_t from, std::size_t to, bool flashes) {
        for (std::size_t i = from; i < to; ++i) {
            const std::uint32_t vertex = firstVertex + static_cast<std::uint32_t>(mesh.triangles[i]);
            picture.indices.push_back(vertex);
            // The fourth component of the normal isn't needed for a direction and carries the mark
            // for flashing.
            if (flashes) picture.vertices[vertex].normal[3] = 127;
        }
    };
    // `next` is the end of what has been handled. Indices between sections belong to no part and
    // are always drawn. The sections must be in ascending order and not overlap, otherwise
    // triangles would be added twice.
    std::size_t next = 0;
    if (!mesh.sections.empty()) {
        const PartStates states(material);
        for (const Mesh::Section& section : mesh.sections) {
            add(next, section.first, false);
            next = section.first + section.count;
            const bool known = section.part >= 1 && section.part <= MaxParts;
            // A dead part shows its broken sections and hides its intact ones; a living part does
            // the opposite. Take 120 indices with part 2 intact in 30 to 60 and broken in 60 to
            // 90: if it is dead, 0 to 30 and 60 to 120 are drawn. Parts with unknown numbers count
            // as alive and never flash.
            if ((known && states.dead[section.part]) == section.isBroken) {
                add(section.first, next, known && states.flashes[section.part]);
            }
        }
    }
    add(next, mesh.triangles.size(), false);
    picture.batches.push_back(
        {IsOpaque(material) ? WorldPicture::Batch::Opaque : WorldPicture::Batch::Translucent, &material,
         material.MainTexture(), static_cast<std::uint32_t>(firstIndex),
         static_cast<std::uint32_t>(picture.indices.size() - firstIndex), nullptr, &renderer});
}

// The painter holds plain pointers to the enabled shapes, so a shape has to be disabled before it
// is destroyed.
void WorldShape::OnEnabled() { WorldPainter::Instance().shapes.push_back(this); }
void WorldShape::OnDisabled() { std::erase(WorldPainter::Instance().shapes, this); }

}  // namespace Engine
