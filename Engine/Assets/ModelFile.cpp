/*
 * Builds a template object from a binary glTF file, with its hierarchy, meshes, materials,
 * textures, skeleton and animations. ModelReader works in passes: it creates an object for each
 * node of the scene, then attaches the meshes, and finally adds the skeleton and the clips, since
 * skins and clips refer to nodes by index. Primitives with a skin are merged into shared bodies
 * below the root, while the others stay at their node. The bundle becomes the owner of the meshes,
 * materials, textures and the controller, and the reader only keeps pointers to them for reuse.
 * Damaged input ends the reading with an exception.
 */
#include "Engine/Assets/ModelFile.h"

#include <numeric>

#include "Engine/Animation/Animator.h"
#include "Engine/Assets/ModelClips.h"
#include "Engine/Figures/Skeleton.h"
#include "Engine/Render/MeshRenderer.h"

namespace Engine {
namespace {

// MaxBones keeps the index of a bone within the single byte that a vertex has for it. MaxVertices
// applies to a merged mesh, not to each primitive.
constexpr std::size_t MaxNodes = 1000, MaxBones = 250, MaxVertices = 200'000;
// Limits the recursion of Add. The limit on JSON nesting doesn't help there, because nodes refer
// to their children by index.
constexpr int MaxDepth = 64;

class ModelReader {
public:
    ModelReader(const AssetFile& file, BundleContent& bundle) : data(file.content), bundle(bundle) {
        if (data.model.nodes.size() > MaxNodes)
            throw std::runtime_error("more than " + std::to_string(MaxNodes) + " nodes");
        // The list gets its final size here, so that Add can hold a reference to an element while
        // it recurses.
        objects.resize(data.model.nodes.size());
    }

    std::unique_ptr<SceneObject> Read(const std::string& name) {
        auto root = SceneObject::CreateTemplate(name);
        // The index is -1 if the file names no default scene: the first one is used then.
        const int scene = std::max(data.model.defaultScene, 0);
        for (const int node : ModelData::At(data.model.scenes, scene, "scene").nodes) Add(node, *root, 0);

        // Needs the complete hierarchy, because a skin's joints may be anywhere in it. Nodes
        // outside the scene have no object and are skipped.
        for (std::size_t i = 0; i < objects.size(); ++i) {
            if (objects[i] && data.model.nodes[i].mesh >= 0) AddMesh(data.model.nodes[i], *objects[i], *root);
        }
        if (data.model.skins.empty() && data.model.animations.empty()) return root;
        auto& skeleton = root->Add<Skeleton>();
        // Indexed by node like `objects`, as ReadClips expects, whereas the skeleton's list leaves
        // out nodes without an object.
        std::vector<std::string> names(objects.size());
        for (std::size_t i = 0; i < objects.size(); ++i) {
            if (!objects[i]) continue;
            skeleton.bones.emplace_back(objects[i]);
            names[i] = objects[i]->Name();
        }
        if (!data.model.animations.empty()) {
            root->Add<Animator>().SetController(&bundle.Own(ReadClips(data, names)));
        }
        return root;
    }

private:
    using Primitive = tinygltf::Primitive;

    // Creates the objects of a node and its descendants, parents first.
    void Add(int index, SceneObject& parent, int depth) {
        const tinygltf::Node& node = ModelData::At(data.model.nodes, index, "node");
        SceneObject*& object = objects[static_cast<std::size_t>(index)];
        // An object that exists already means that the node was reached twice. As it is stored
        // before the children are visited, a cycle is found when it returns to its first node.
        if (object || depth > MaxDepth)
            throw std::runtime_error(
                "the node hierarchy has a cycle or a node with two parents, or is too deep");
        object = &SceneObject::Create(node.name.empty() ? "node" : node.name, &parent);
        Place(object->transform, node);
        for (const int child : node.children) Add(child, *object, depth + 1);
    }

    static void Place(Transform& transform, const tinygltf::Node& node) {
        const auto numbers = [](const std::vector<double>& from, float* into, std::size_t count) {
            // A list of another length is ignored, so that the defaults below remain for
            // properties that the node doesn't state.
            for (std::size_t i = 0; i < count && from.size() == count; ++i)
                into[i] = static_cast<float>(from[i]);
        };
        float position[3] = {}, rotation[4] = {0, 0, 0, 1}, scale[3] = {1, 1, 1};
        numbers(node.translation, position, 3);
        numbers(node.rotation, rotation, 4);
        numbers(node.scale, scale, 3);
        // A matrix replaces all three properties. It is stored by columns, so that the translation
        // is in elements 12 to 14. The lengths of the axes give the scale, and the directions of
        // the z and y axes give the rotation.
        if (node.matrix.size() == 16) {
            Matrix matrix;
            numbers(node.matrix, matrix.m, 16);
            std::copy_n(matrix.m + 12, 3, position);
            for (int axis = 0; axis < 3; ++axis) scale[axis] = matrix.Axis(axis).Length();
            const Quaternion turn = Quaternion::Look(matrix.Axis(2), matrix.Axis(1));
            rotation[0] = turn.x, rotation[1] = turn.y, rotation[2] = turn.z, rotation[3] = turn.w;
        }
        // Position and rotation were still in the file's coordinates up to here. Scale needs no
        // conversion: mirroring x before and after scaling along the axes cancels out.
        transform.SetLocalPosition(Mirrored(position));
        transform.SetLocalRotation(MirroredRotation(rotation));
        transform.SetLocalScale({scale[0], scale[1], scale[2]});
    }

    void AddMesh(const tinygltf::Node& node, SceneObject& object, SceneObject& root) {
        for (const Primitive& primitive : ModelData::At(data.model.meshes, node.mesh, "mesh").primitives) {
            // A mode of -1 means that the file states none, for which triangles are the default.
            // Lines, points, strips and fans are skipped.
            if (primitive.mode >= 0 && primitive.mode != TINYGLTF_MODE_TRIANGLES) continue;
            if (node.skin >= 0) {
                AddSkinned(primitive, node, root);
            } else {
                // An object has one renderer: further materials need objects of their own.
                SceneObject& place =
                    object.Get<MeshRenderer>() ? SceneObject::Create(object.Name(), &object) : object;
                auto& renderer = place.Add<MeshRenderer>();
                Mesh& mesh = bundle.Own(std::make_unique<Mesh>());
                AddTriangles(mesh, primitive, 0);
                renderer.SetMesh(&mesh);
                renderer.SetMaterial(&MaterialOf(primitive.material));
            }
        }
    }

    // Merges primitives with the same skin and material. Parts that can break off become sections.
    void AddSkinned(const Primitive& primitive, const tinygltf::Node& node, SceneObject& root) {
        // A reference to the map's entry, so that the assignment below also registers the new
        // renderer for later primitives.
        SkinnedMeshRenderer*& renderer = bodies[{node.skin, primitive.material}];
        const tinygltf::Skin& skin = ModelData::At(data.model.skins, node.skin, "skin");
        if (!renderer) {
            // The body hangs below the root instead of the mesh's node, so that this node's own
            // transform doesn't move it: joints place a skinned mesh.
            renderer = &SceneObject::Create("body", &root).Add<SkinnedMeshRenderer>();
            if (skin.joints.empty() || skin.joints.size() > MaxBones)
                throw std::runtime_error("a skin has " + std::to_string(skin.joints.size()) +
                                         " joints; 1 to " + std::to_string(MaxBones) + " are supported");
            // Keeps the order of the skin's joints, because the vertices refer to bones by their
            // position in this list.
            for (const int joint : skin.joints) {
                SceneObject* const bone = ModelData::At(objects, joint, "node");
                if (!bone) throw std::runtime_error("a joint isn't part of the scene");
                renderer->bones.emplace_back(bone);
            }
            renderer->SetMaterial(&MaterialOf(primitive.material));
        }
        // The node's name selects level of detail and section. "Part3DeadFar" first loses "Far",
        // which selects that detail. The remaining "Part3Dead" is a section with part 3 that is
        // marked as dead.
        std::string_view name = node.name;
        MeshRenderer::Detail detail = MeshRenderer::Whole;
        for (const auto& [suffix, itsDetail] :
             {std::pair("Far", MeshRenderer::Far), std::pair("Tiny", MeshRenderer::Tiny)}) {
            if (!name.ends_with(suffix)) continue;
            name.remove_suffix(std::strlen(suffix));
            detail = itsDetail;
        }
        // Each level of detail has a mesh of its own, with its own copy of the bind matrices.
        // Later primitives of the same body and detail are appended to it.
        if (!renderer->GetMesh(detail)) {
            Mesh& made = bundle.Own(std::make_unique<Mesh>());
            ReadBindMatrices(made, skin);
            renderer->SetMesh(&made, detail);
        }
        Mesh& mesh = *renderer->GetMesh(detail);
        // Counts corners, not triangles: the section covers exactly the entries that the next call
        // appends.
        const std::size_t first = mesh.triangles.size();
        AddTriangles(mesh, primitive, renderer->bones.size());
        if (!name.starts_with("Part")) return;
        Mesh::Section section{0, name.ends_with("Dead"), first, mesh.triangles.size() - first};
        // Parsing stops at the first character that isn't a digit. Without a number after "Part"
        // the value stays 0, and the triangles are drawn without a section of their own.
        std::from_chars(name.data() + 4, name.data() + name.size(), section.part);
        if (section.part > 0) mesh.sections.push_back(section);
    }

    // The matrices are in the order of the skin's joints, like the renderer's bones.
    void ReadBindMatrices(Mesh& mesh, const tinygltf::Skin& skin) const {
        mesh.inverseBindMatrices.resize(skin.joints.size());
        if (skin.inverseBindMatrices < 0) return;
        const std::vector<float> numbers = data.Numbers(skin.inverseBindMatrices, 16);
        if (numbers.size() != mesh.inverseBindMatrices.size() * 16)
            throw std::runtime_error("a skin needs one inverse bind matrix per joint");
        for (std::size_t i = 0; i < numbers.size(); ++i) {
            const std::size_t column = i % 16 / 4, row = i % 4;
            // Mirrors the matrix on both sides, which negates the elements where either the row or
            // the column is x, but not both. Element 12 (column 3, row 0), the x translation,
            // changes its sign; element 0 (column 0, row 0) keeps it.
            mesh.inverseBindMatrices[i / 16].m[i % 16] =
                (column == 0) == (row == 0) ? numbers[i] : -numbers[i];
        }
    }

    // Appends a primitive to a mesh that may already hold others. The lists per vertex have to
    // stay parallel, so each is extended to `all`, even if the file lacks the attribute. A
    // `boneCount` of 0 means that there is no skin.
    void AddTriangles(Mesh& mesh, const Primitive& primitive, std::size_t boneCount) {
        const auto attribute = [&](const char* name) {
            const auto found = primitive.attributes.find(name);
            return found == primitive.attributes.end() ? -1 : found->second;
        };
        const std::size_t before = mesh.vertices.size();
        // Positions are required: without them the index is -1, and Numbers throws.
        const std::vector<float> places = data.Numbers(attribute("POSITION"), 3);
        const std::size_t count = places.size() / 3, all = before + count;
        if (all > MaxVertices)
            throw std::runtime_error("a mesh has more than " + std::to_string(MaxVertices) + " vertices");
        for (std::size_t i = 0; i < count; ++i) mesh.vertices.push_back(Mirrored(&places[3 * i]));

        // Returns an empty list for a missing attribute, so that the loops below do nothing and
        // the values added by resize remain.
        const auto read = [&](const char* name, int components) {
            std::vector<float> numbers;
            if (attribute(name) < 0) return numbers;
            numbers = data.Numbers(attribute(name), components);
            if (numbers.size() != count * static_cast<std::size_t>(components))
                throw std::runtime_error(std::string("a mesh needs one ") + name + " per vertex");
            return numbers;
        };
        const auto uvs = read("TEXCOORD_0", 2), surfaces = read("_SURFACE", 4);
        mesh.textureCoordinates.resize(all);
        for (std::size_t i = 0; i < uvs.size() / 2; ++i) {
            // Texture rows run from the bottom up.
            mesh.textureCoordinates[before + i] = {uvs[2 * i], 1 - uvs[2 * i + 1]};
        }
        mesh.surfaces.resize(all);
        for (std::size_t i = 0; i < surfaces.size() / 4; ++i) {
            const auto byte = [&](std::size_t c) {
                // Adding 0.5 rounds to the nearest byte: 0.5 becomes 128, and 1 becomes 255.
                return static_cast<std::uint8_t>(std::clamp(surfaces[4 * i + c], 0.0f, 1.0f) * 255 + 0.5f);
            };
            mesh.surfaces[before + i] = {byte(0), byte(1), byte(2), byte(3)};
        }
        if (boneCount > 0) AddWeights(mesh, read("JOINTS_0", 4), read("WEIGHTS_0", 4), boneCount, all);

        std::vector<std::uint32_t> indices;
        if (primitive.indices >= 0) {
            indices = data.Integers(primitive.indices);
        } else {
            // Without indices, each three consecutive vertices form a triangle.
            indices.resize(count);
            std::iota(indices.begin(), indices.end(), 0u);
        }
        // One or two indices left over at the end are dropped.
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
            for (const std::size_t corner : {i, i + 1, i + 2}) {
                // Must be checked before `before` is added: in a merged mesh, a wrong index could
                // otherwise hit a vertex of another primitive.
                if (indices[corner] >= count)
                    throw std::runtime_error("a triangle refers to vertex " +
                                             std::to_string(indices[corner]) + ", but the mesh has " +
                                             std::to_string(count));
                // Indices in the file count from the primitive's own first vertex: with 100
                // vertices before it, index 7 becomes 107.
                mesh.triangles.push_back(static_cast<int>(before + indices[corner]));
            }
        }
        const auto normals = read("NORMAL", 3);
        mesh.normals.resize(all);
        for (std::size_t i = 0; i < normals.size() / 3; ++i)
            mesh.normals[before + i] = Mirrored(&normals[3 * i]);
        // Has to come last, because it needs the primitive's triangles as well as the resized list
        // of normals.
        if (normals.empty()) AddNormals(mesh, before);
    }

    // Gives each vertex from `first` on the average direction of its triangles. The cross product
    // is as long as twice the triangle's area, so that large triangles count more.
    static void AddNormals(Mesh& mesh, std::size_t first) {
        for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
            const auto corner = [&](std::size_t c) {
                return static_cast<std::size_t>(mesh.triangles[i + c]);
            };
            // Checking one corner is enough, since the corners of a triangle belong to the same
            // primitive. Normals of earlier primitives remain untouched.
            if (corner(0) < first) continue;
            const Vector3 a = mesh.vertices[corner(0)], b = mesh.vertices[corner(1)],
                          c = mesh.vertices[corner(2)];
            // Mirroring has reversed the order of the corners.
            const Vector3 normal = Cross(c - a, b - a);
            for (std::size_t k = 0; k < 3; ++k) mesh.normals[corner(k)] += normal;
        }
        for (std::size_t i = first; i < mesh.normals.size(); ++i)
            mesh.normals[i] = mesh.normals[i].Normalized();
    }

    // Converts up to four joints per vertex to bytes. Both lists hold four numbers for each new
    // vertex, which `read` has checked, so that one entry per vertex is appended.
    static void AddWeights(Mesh& mesh, const std::vector<float>& joints, const std::vector<float>& shares,
                           std::size_t boneCount, std::size_t all) {
        if (joints.empty() || joints.size() != shares.size())
            throw std::runtime_error("a mesh with a skin needs JOINTS_0 and WEIGHTS_0");
        for (std::size_t i = 0; i < joints.size(); i += 4) {
            std::array<std::pair<float, std::size_t>, 4> carried;
            float sum = 0;
            for (std::size_t k = 0; k < 4; ++k) {
                constexpr float largest = 65535;  // a damaged file may contain any number
                carried[k] = {std::max(shares[i + k], 0.0f),
                              static_cast<std::size_t>(std::clamp(joints[i + k], 0.0f, largest))};
                // Only joints with a weight are checked, because unused slots may contain any
                // index.
                if (carried[k].first > 0 && carried[k].second >= boneCount)
                    throw std::runtime_error("a vertex refers to joint " + std::to_string(carried[k].second) +
                                             ", but the skin has " + std::to_string(boneCount));
                sum += carried[k].first;
            }
            // Sort by weight, and make the sum exactly 255.
            std::ranges::sort(carried, std::greater(), [](const auto& entry) { return entry.first; });
            Mesh::Weights& weights = mesh.weights.emplace_back();
            int rest = 255;
            for (std::size_t k = 0; k < 4 && sum > 0; ++k) {
                // Rounding can exceed 255 in total, hence the limit: 0.5, 0.25 and 0.25 become
                // 128, 64 and 63 instead of 64. If all weights are 0, the loop is skipped, which
                // also avoids dividing by 0.
                const int share = std::min(static_cast<int>(std::lround(carried[k].first / sum * 255)), rest);
                weights.bones[k] = share > 0 ? static_cast<std::uint8_t>(carried[k].second) : 0;
                weights.shares[k] = static_cast<std::uint8_t>(share);
                rest -= share;
            }
            // Rounding down can leave something over, which goes to the largest weight, where it
            // shows least: 0.55 and three times 0.15 give 140 and three times 38, so that the rest
            // of 1 makes the first share 141.
            weights.shares[0] = static_cast<std::uint8_t>(weights.shares[0] + (sum > 0 ? rest : 0));
        }
        mesh.weights.resize(all);
    }

    // Creates a material on its first use and returns the same one afterwards. Primitives without
    // a material share the entry for -1.
    Material& MaterialOf(int index) {
        Material*& made = materials[index];
        if (made) return *made;
        // Supplies the library's defaults for a missing material. It is declared out here because
        // `source` may refer to it until the end.
        tinygltf::Material none;
        const tinygltf::Material& source =
            index < 0 ? none : ModelData::At(data.model.materials, index, "material");
        const char* shader = source.alphaMode == "OPAQUE" ? "World/Figure" : "UI/Default";
        made = &bundle.Own(std::make_unique<Material>(Shader::Find(shader)));
        made->SetName(source.name);
        made->SetMainTexture(TextureOf(source.pbrMetallicRoughness));
        const auto has = [&](const char* name) {
            return source.extras.Has(name) && source.extras.Get(name).IsBool() &&
                   source.extras.Get(name).Get<bool>();
        };
        if (has("shades")) made->Set("_Shades", 1.0f);
        // Replaces the shader chosen above, whatever the alpha mode is.
        if (has("unlit")) made->SetShader(Shader::Find("World/Ground"));
        return *made;
    }

    // Returns the texture of a material, or a single pixel in its base colour if it has none. The
    // result is null if the picture can't be decoded.
    Texture* TextureOf(const tinygltf::PbrMetallicRoughness& source) {
        const int index = source.baseColorTexture.index;
        if (index < 0) {
            // Colour factors are linear: convert them for display.
            float rgba[4] = {1, 1, 1, 1};
            // A linear 0.5 becomes about 0.73. Alpha isn't a colour and stays as it is. A factor
            // that doesn't have four numbers leaves the pixel white.
            for (std::size_t i = 0; i < 4 && source.baseColorFactor.size() == 4; ++i) {
                const float amount = Clamp01(static_cast<float>(source.baseColorFactor[i]));
                rgba[i] = i < 3 ? std::pow(amount, 1 / 2.2f) : amount;
            }
            Bitmap pixel(1, 1);
            pixel.Fill({rgba[0], rgba[1], rgba[2], rgba[3]});
            return &bundle.Own(std::make_unique<Texture>(std::move(pixel)));
        }
        const int image = ModelData::At(data.model.textures, index, "texture").source;
        // Stored by image, not by texture, so that several textures with the same picture share
        // one decoded copy.
        Texture*& made = textures[image];
        if (!made) {
            auto read = Texture::FromPng("texture of a model", data.Picture(image));
            // A failure leaves the entry null and isn't an error: the next material with this
            // picture tries again.
            if (read) made = &bundle.Own(std::move(read));
        }
        return made;
    }

    const ModelData data;
    // Receives whatever has to outlive the reader. The pointers in the maps below don't own
    // anything.
    BundleContent& bundle;
    std::vector<SceneObject*> objects;  // by node; null if it isn't part of the scene
    std::map<std::pair<int, int>, SkinnedMeshRenderer*> bodies;  // by skin and material
    std::map<int, Material*> materials;
    std::map<int, Texture*> textures;
};

}  // namespace

// The reader and its parsed file exist only during this call; the results are in the returned
// object and in `bundle`.
std::unique_ptr<SceneObject> ReadModel(const AssetFile& file, BundleContent& bundle) {
    return ModelReader(file, bundle).Read(file.name);
}

}  // namespace Engine
