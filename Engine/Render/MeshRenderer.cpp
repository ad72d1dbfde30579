/*
 * Turns meshes into vertices in world space for the painter, in whose list the enabled renderers
 * are. AddVertices copies the attributes that stay the same, then transforms positions and
 * directions by the object's matrix, or by a weighted mix of bone matrices for skinned meshes.
 * GetStaticMesh keeps the result for reuse once an object has stood still for long enough, and
 * drops it when the matrix changes.
 */
#include "Engine/Render/MeshRenderer.h"

#include "Engine/Render/WorldPainter.h"

namespace Engine {
namespace {

using Four = float __attribute__((vector_size(16)));
using FourBytes = std::int8_t __attribute__((vector_size(4)));

// A matrix for positions, as columns, and one for directions, which are scaled to the range of a signed byte.
struct VertexTransform {
    Four place[4];
    Four direction[3];

    explicit VertexTransform(const Matrix& matrix) {
        std::memcpy(place, matrix.m, sizeof place);
        // A unit vector along the longest axis gets length 126, within a signed byte's 127. With
        // scale 2, the factor is 63, and 2 * 63 = 126. A matrix of zeros gives 0 instead of a
        // division by zero.
        const float length =
            std::max({matrix.Axis(0).Length(), matrix.Axis(1).Length(), matrix.Axis(2).Length()});
        const float factor = length > 0 ? 126 / length : 0;
        for (int i = 0; i < 3; ++i) direction[i] = place[i] * factor;
    }
    VertexTransform() : place{}, direction{} {}
    void Add(const VertexTransform& other, float share) {
        for (int i = 0; i < 4; ++i) place[i] += other.place[i] * share;
        for (int i = 0; i < 3; ++i) direction[i] += other.direction[i] * share;
    }

    void Apply(Vector3 position, Vector3 normal, Vector3 outward, WorldVertex& into) const {
        const Four p = place[0] * position.x + place[1] * position.y + place[2] * position.z + place[3];
        into.position = {p[0], p[1], p[2]};
        Rotate(normal, into.normal);
        Rotate(outward, into.outward);
    }

private:
    // The conversion cuts off fractions. The fourth lane is unused, so just three bytes are
    // copied. Without rotation, (0, 0, -1) becomes (0, 0, -126).
    void Rotate(Vector3 v, std::int8_t* into) const {
        const Four rotated = direction[0] * v.x + direction[1] * v.y + direction[2] * v.z;
        const auto bytes = __builtin_convertvector(rotated, FourBytes);
        std::memcpy(into, &bytes, 3);
    }
};

// Appends vertices with all attributes that don't depend on the pose.
WorldVertex* AddAttributes(const Mesh& mesh, std::vector<WorldVertex>& vertices) {
    const std::size_t first = vertices.size(), count = mesh.vertices.size();
    vertices.resize(first + count);
    WorldVertex* const added = vertices.data() + first;
    for (std::size_t i = 0; i < mesh.textureCoordinates.size(); ++i) added[i].uv = mesh.textureCoordinates[i];
    // Surfaces are copied as raw bytes into the vertex colour, so light, shine, glow and ink
    // arrive in the order in which they are declared, which must not change.
    static_assert(sizeof(Mesh::Surface) == sizeof(WorldVertex::color));
    for (std::size_t i = 0; i < mesh.surfaces.size(); ++i) {
        std::memcpy(&added[i].color, &mesh.surfaces[i], sizeof added[i].color);
    }
    return added;
}

}  // namespace

Mesh& Quad() {
    static Mesh quad;
    if (quad.vertices.empty()) {
        quad.vertices = {{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}};
        quad.textureCoordinates = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
        quad.normals.assign(4, {0, 0, -1});
        quad.triangles = {0, 1, 2, 2, 3, 0};
    }
    return quad;
}

bool ReadField(Handle<Mesh>& value, std::string_view text, FieldReader& reader) {
    value = text == "quad" ? &Quad() : dynamic_cast<Mesh*>(reader.FindAsset(text, IsA<Mesh>));
    return value.Get() != nullptr;
}

void MeshRenderer::Describe(Fields& fields) {
    fields("mesh", meshes[Whole])("farMesh", meshes[Far])("tinyMesh", meshes[Tiny])("material", material);
}
void MeshRenderer::OnEnabled() { WorldPainter::Instance().renderers.push_back(this); }
void MeshRenderer::OnDisabled() {
    std::erase(WorldPainter::Instance().renderers, this);
    staticMesh = nullptr;
    unmovedFrames = 0;
}

const StaticMesh* MeshRenderer::GetStaticMesh() const {
    // InstanceId 21 gives 3 + 5 = 8, so the mesh is built by the ninth call in a row with the same
    // matrix. Calls are counted, not frames.
    const int framesUntilStatic = 3 + static_cast<int>(InstanceId() % 16);  // not all of a scene in one frame
    constexpr std::size_t minVertices = 100;                                // smaller ones don't benefit
    const Mesh* const mesh = GetMesh();
    if (!CanBeStatic() || !mesh || !mesh->sections.empty() || mesh->vertices.size() < minVertices)
        return nullptr;
    const Matrix& place = Owner().transform.LocalToWorld();
    // The stored vertices are in world space and thus wrong after the slightest movement.
    // Comparing bytes catches every change of the matrix.
    if (std::memcmp(place.m, lastMatrix.m, sizeof place.m) != 0) {
        lastMatrix = place;
        unmovedFrames = 0;
        staticMesh = nullptr;
    }
    if (!staticMesh && ++unmovedFrames > framesUntilStatic) {
        std::vector<WorldVertex> vertices;
        AddVertices(*mesh, vertices);
        staticMesh = std::make_unique<StaticMesh>(*mesh, std::move(vertices));
    }
    return staticMesh.get();
}

void MeshRenderer::SetMesh(Mesh* value, Detail detail) {
    meshes[detail] = value;
    // It was built from the old mesh. The count of unmoved frames is kept, so a resting object
    // that had a static mesh can get a new one at the next call.
    staticMesh = nullptr;
}

void MeshRenderer::SetMaterial(Material* value) {
    // SharedMaterial prefers `own`, which would hide the new material. References returned by
    // OwnMaterial become invalid here.
    own = nullptr;
    material = value;
}

Material& MeshRenderer::OwnMaterial() {
    if (!own) own = material ? material->Copy() : std::make_unique<Material>(Shader::Find("World/Figure"));
    return *own;
}

void MeshRenderer::AddVertices(const Mesh& mesh, std::vector<WorldVertex>& vertices) const {
    WorldVertex* const added = AddAttributes(mesh, vertices);
    const VertexTransform transform(Owner().transform.LocalToWorld());
    const bool hasNormals = !mesh.normals.empty();
    const std::vector<Vector3>& outward = mesh.OutwardDirections();
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        transform.Apply(mesh.vertices[i], hasNormals ? mesh.normals[i] : Vector3(), outward[i], added[i]);
    }
}

void SkinnedMeshRenderer::Describe(Fields& fields) {
    MeshRenderer::Describe(fields);
    fields("bones", bones);
}

void SkinnedMeshRenderer::AddVertices(const Mesh& mesh, std::vector<WorldVertex>& vertices) const {
    // Without a matching set of bones, matrices and weights, the mesh is drawn rigidly at its
    // object.
    if (bones.empty() || mesh.inverseBindMatrices.size() != bones.size() || mesh.weights.empty()) {
        return MeshRenderer::AddVertices(mesh, vertices);
    }
    static std::vector<VertexTransform> transforms;  // static, so that a frame doesn't allocate
    transforms.clear();
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const SceneObject* bone = bones[i].Get();
        // The product applies the right matrix first: from the bind pose to the bone's space, then
        // to the world. A missing bone is replaced by the renderer's object.
        transforms.emplace_back((bone ? bone : &Owner())->transform.LocalToWorld() *
                                mesh.inverseBindMatrices[i]);
    }
    WorldVertex* const added = AddAttributes(mesh, vertices);
    const std::vector<Vector3>& outward = mesh.OutwardDirections();
    // With the object at height 0, a vertex at -0.3 ends at -0.02, and one at 0.5 stays.
    const float ground = Owner().transform.Position().y;
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        const Mesh::Weights& weights = mesh.weights[i];
        if (weights.shares[0] == 255) {
            transforms[weights.bones[0]].Apply(mesh.vertices[i], mesh.normals[i], outward[i], added[i]);
        } else {
            VertexTransform mixed;
            // Stops at the first zero share, so the bones in use must come first. Shares of 128
            // and 127 give 0.502 + 0.498 = 1, which keeps the size of the mesh.
            for (int k = 0; k < 4 && weights.shares[k]; ++k) {
                mixed.Add(transforms[weights.bones[k]], static_cast<float>(weights.shares[k]) / 255);
            }
            mixed.Apply(mesh.vertices[i], mesh.normals[i], outward[i], added[i]);
        }
        // Flatten what is below the ground just beneath it: at the same height, the two would flicker.
        added[i].position.y = std::max(added[i].position.y, ground - 0.02f);
    }
}

Vector3 SkinnedMeshRenderer::Middle() const {
    // The first bone stands for the whole mesh, as the object itself may be elsewhere.
    return bones.empty() || !bones.front() ? MeshRenderer::Middle() : bones.front()->transform.Position();
}

}  // namespace Engine
