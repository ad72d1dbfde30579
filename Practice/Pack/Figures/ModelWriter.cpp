/*
 * Writes a figure, its two coarser versions and its motions as one binary glTF file. The Writer
 * first registers the tones and drawings in a sheet, then fills a tinygltf model step by step:
 * material, bones, meshes, animations. Pieces are collected in Vertices by mesh name, and Store
 * appends all numbers to a single buffer and describes them with an accessor. The steps refer to
 * each other by index, so their order is fixed: the bones must be the first nodes, and the sheet
 * must be complete before it is drawn.
 */
#include "Practice/Pack/Figures/ModelWriter.h"

#include <tiny_gltf.h>

#include <sstream>

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Figures/ToneSheet.h"

namespace Practice {
namespace {

// Vertex attributes, in the layout of the file.
struct Vertices {
    // Parallel lists: a vertex takes 3 positions, 3 normals, 2 uvs and 4 entries in each of
    // surfaces, joints and shares. The indices count whole vertices, not numbers.
    std::vector<float> positions, normals, uvs;
    std::vector<std::uint8_t> surfaces, joints, shares;
    std::vector<std::uint32_t> indices;
};

// Clamps first, so that the cast can't wrap, and rounds to the nearest: 0.5 becomes 128.
std::uint8_t Byte(float share) {
    return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f);
}

// Meant for a single Write, since each step appends to the model. It keeps a reference to the
// figure, which must outlive it.
class Writer {
public:
    Writer(const Figure& figure, const Look& look) : figure(figure), sheet(look) {
        model.asset.version = "2.0";
        model.buffers.emplace_back();
        // Decides for the whole file: without it, AddNodes makes no skin and AddMesh leaves out
        // joints and weights.
        isSkinned = !figure.with.empty();
        // Add all tones first: the texture coordinates depend on the size of the sheet.
        for (const Piece& piece : figure.pieces) {
            // Only the full figure is registered. The coarser ones must get by with its tones and
            // drawings, because the sheet is already drawn when their pieces are added.
            sheet.Tone(piece.tone);
            if (!piece.face.svg.empty()) sheet.Drawing(piece.face.svg, piece.tone);
            if (!piece.face.fallenSvg.empty()) sheet.Drawing(piece.face.fallenSvg, piece.tone);
        }
    }

    std::string Write(const Figure& far, const Figure& tiny, const std::vector<Motion>& motions,
                      Cache& cache) {
        // Material 0 is the one that all meshes name. The nodes come next, as AddMesh needs the
        // scene, and as skin and animations use a bone's index as the index of its node.
        AddMaterial(cache);
        AddNodes();
        AddPieces(figure.pieces, "");
        AddPieces(far.pieces, "Far");
        AddPieces(tiny.pieces, "Tiny");
        for (const Motion& motion : motions) AddMotion(motion);

        tinygltf::TinyGLTF writer;
        // The PNG is already in the buffer, so there is no image left for the library to write.
        writer.SetImageWriter(nullptr, nullptr);
        std::ostringstream stream;
        // The flags turn off indented JSON and turn on the binary format.
        if (!writer.WriteGltfSceneToStream(&model, stream, false, true))
            throw ContentError(figure.name + " can't be written as glTF");
        return stream.str();
    }

private:
    void AddPieces(const std::vector<Piece>& pieces, const char* suffix) {
        // Pieces with the same name share a mesh. The map sorts by name, so the order of the
        // meshes doesn't depend on that of the pieces.
        std::map<std::string, Vertices> groups;
        for (const Piece& piece : pieces) {
            std::string name = "body";
            // A wound of part 2 in the far figure goes to "Part2DeadFar". Part 0 is always "body",
            // wound or not.
            if (piece.part > 0) name = "Part" + std::to_string(piece.part) + (piece.isWound ? "Dead" : "");
            AddPiece(piece, groups[name + suffix]);
        }
        for (const auto& [name, vertices] : groups) {
            if (!vertices.indices.empty()) AddMesh(name, vertices);  // coarse pieces may be empty
        }
    }

    // Adds a piece. Triangles that face forward get its drawing.
    void AddPiece(const Piece& piece, Vertices& into) {
        const ToneSheet::Cell tone = sheet.Tone(piece.tone);
        std::vector<std::array<int, 3>> plain, drawn;
        for (const auto& triangle : piece.triangles) {
            // All three corners must face forward and lie on the drawing or within a margin of 15%
            // around it. The other triangles, such as those at the back of the head, keep the
            // plain tone.
            const bool isDrawn = !piece.face.svg.empty() && std::ranges::all_of(triangle, [&](int corner) {
                const Vector2 at = OnFace(piece, corner);
                return piece.normals[static_cast<std::size_t>(corner)].z > 0.05f && at.x > -0.15f &&
                       at.x < 1.15f && at.y > -0.15f && at.y < 1.15f;
            });
            (isDrawn ? drawn : plain).push_back(triangle);
        }
        // All corners of plain triangles get the same point of the sheet. Each step of shade moves
        // it to the right by a quarter of the sheet's width.
        AddTriangles(
            piece, plain, into,
            [&](int) { return sheet.At(tone, {}) + Vector2(0.25f * static_cast<float>(piece.shade), 0); }, {},
            0);
        if (drawn.empty()) return;
        // A figure that can close its eyes has two versions of its face. One of them is always scaled to 0.
        const bool blinks = !piece.face.fallenSvg.empty();
        // With two versions, the same triangles are added twice at the same place, each tied to
        // its own bone. The last argument keeps the face from getting darker than half the light.
        const auto draw = [&](const std::string& svg, const char* bone) {
            const ToneSheet::Cell cell = sheet.Drawing(svg, piece.tone);
            AddTriangles(
                piece, drawn, into, [&](int corner) { return sheet.At(cell, OnFace(piece, corner)); },
                blinks ? bone : "", 0.5f);
        };
        draw(piece.face.svg, "awake");
        if (blinks) draw(piece.face.fallenSvg, "fallen");
    }

    // Maps a square around the face to 0..1, with y pointing down as in a drawing. With a radius
    // of 0.1, a corner 0.1 along x and 0.05 above the centre lands at (1, 0.25).
    static Vector2 OnFace(const Piece& piece, int corner) {
        const Vector3 at = piece.positions[static_cast<std::size_t>(corner)] - piece.face.at;
        // The figure's left is on the right in the drawing.
        return {0.5f + at.x / (2 * piece.face.radius), 0.5f - at.y / (2 * piece.face.radius)};
    }

    template <class F>
    void AddTriangles(const Piece& piece, const std::vector<std::array<int, 3>>& triangles, Vertices& into,
                      const F& uvOf, const std::string& faceBone, float leastLight) {
        // Maps a corner of the piece to its vertex in the mesh. It is new for each call, so plain
        // and drawn triangles never share a vertex; they need different texture coordinates and
        // perhaps different bones.
        std::map<int, std::uint32_t> known;
        for (const auto& triangle : triangles) {
            for (const int corner : triangle) {
                // The index is computed before the vertex is appended: with 12 numbers in
                // positions, the new vertex is number 4.
                const auto [entry, isNew] =
                    known.try_emplace(corner, static_cast<std::uint32_t>(into.positions.size() / 3));
                into.indices.push_back(entry->second);
                if (!isNew) continue;
                const auto i = static_cast<std::size_t>(corner);
                const Vector3 position = piece.positions[i], normal = piece.normals[i];
                const Vector2 uv = uvOf(corner);
                into.positions.insert(into.positions.end(), {position.x, position.y, position.z});
                into.normals.insert(into.normals.end(), {normal.x, normal.y, normal.z});
                into.uvs.insert(into.uvs.end(), {uv.x, uv.y});
                // Squeezes the light into the range from leastLight to 1: with 0.5, a light of 0.2
                // becomes 0.6.
                const float light = leastLight + (1 - leastLight) * piece.light[i];
                into.surfaces.insert(into.surfaces.end(),
                                     {Byte(light), Byte(piece.shine), Byte(piece.glow), Byte(piece.line)});
                AddWeights(piece.weights[i], faceBone, into);
            }
        }
    }

    void AddWeights(Piece::Weights boneWeights, const std::string& faceBone, Vertices& into) const {
        // Sorts a copy, strongest first, since a vertex has room for only four bones. The shares
        // that remain are scaled up to make a whole again, so they must add up to more than 0.
        std::ranges::sort(boneWeights, std::greater(), [](const auto& entry) { return entry.second; });
        boneWeights.resize(std::min<std::size_t>(boneWeights.size(), 4));
        float sum = 0;
        for (const auto& [bone, share] : boneWeights) sum += share;
        // Fills up with empty entries, as each vertex must store exactly four.
        boneWeights.resize(4);
        int rest = 255;
        // Runs from the weakest to the strongest, so that the parts add up to exactly 255. Shares
        // of 0.5, 0.25 and 0.25 give 0, 64 and 64, and the first gets the remaining 127.
        for (std::size_t k = 4; k-- > 0;) {  // the first weight takes the rounding error
            auto [bone, share] = boneWeights[k];
            const int part = k == 0 ? rest : static_cast<int>(std::lround(share / sum * 255));
            rest -= part;
            // Moves the head's share of a face to "awake" or "fallen", whose scale shows or hides
            // that version. Shares of other bones stay where they are.
            if (part > 0 && !faceBone.empty() &&
                figure.bones.all[static_cast<std::size_t>(bone)].name == "head")
                bone = figure.bones.Find(faceBone);
            // Entries without a share point to bone 0, so no unused index gets into the file.
            boneWeights[k] = {part > 0 ? bone : 0, static_cast<float>(part)};
        }
        for (const auto& [bone, part] : boneWeights) {
            into.joints.push_back(static_cast<std::uint8_t>(bone));
            into.shares.push_back(static_cast<std::uint8_t>(part));
        }
    }

    // Appends numbers to the buffer and returns their accessor.
    template <class T>
    int Store(const std::vector<T>& numbers, int type, int component, bool isShare = false, int target = 0) {
        std::vector<unsigned char>& bytes = model.buffers[0].data;
        // Starts each block at a multiple of 4, as glTF asks for floats and vertex attributes: 10
        // bytes are padded to 12.
        bytes.resize((bytes.size() + 3) / 4 * 4);
        tinygltf::BufferView view;
        view.buffer = 0;
        view.byteOffset = bytes.size();
        view.byteLength = numbers.size() * sizeof(T);
        view.target = target;
        const auto* const begin = reinterpret_cast<const unsigned char*>(numbers.data());
        bytes.insert(bytes.end(), begin, begin + view.byteLength);
        model.bufferViews.push_back(view);

        tinygltf::Accessor accessor;
        accessor.bufferView = static_cast<int>(model.bufferViews.size()) - 1;
        accessor.byteOffset = 0;
        // Normalized integers are read as fractions: an unsigned byte of 255 means 1.
        accessor.normalized = isShare;
        accessor.componentType = component;
        accessor.type = type;
        // Counts elements, not numbers: 12 floats of the type VEC3 are 4 elements.
        accessor.count =
            numbers.size() /
            static_cast<std::size_t>(tinygltf::GetNumComponentsInType(static_cast<std::uint32_t>(type)));
        model.accessors.push_back(accessor);
        return static_cast<int>(model.accessors.size()) - 1;
    }

    void AddMaterial(Cache& cache) {
        const std::string png = sheet.Draw(cache);
        // Store serves only to get the bytes into the buffer. An image refers to its buffer view
        // directly, so the accessor, still the last one, is removed again below.
        const int bytes = Store(std::vector<char>(png.begin(), png.end()), TINYGLTF_TYPE_SCALAR,
                                TINYGLTF_COMPONENT_TYPE_BYTE);
        tinygltf::Image image;
        image.mimeType = "image/png";
        image.bufferView = model.accessors[static_cast<std::size_t>(bytes)].bufferView;
        model.accessors.pop_back();
        model.images.push_back(image);
        tinygltf::Texture texture;
        texture.source = 0;
        model.textures.push_back(texture);
        tinygltf::Material material;
        material.name = figure.name;
        material.pbrMetallicRoughness.baseColorTexture.index = 0;
        material.pbrMetallicRoughness.metallicFactor = 0;
        // The material carries one of two flags in its extras, for the reader of the file.
        const char* const kind = figure.isUnlit ? "unlit" : "shades";
        material.extras = tinygltf::Value(tinygltf::Value::Object{{kind, tinygltf::Value(true)}});
        model.materials.push_back(material);
    }

    void AddNodes() {
        tinygltf::Scene scene;
        for (const Bones::Bone& bone : figure.bones.all) {
            tinygltf::Node node;
            node.name = bone.name;
            node.translation = {bone.at.x, bone.at.y, bone.at.z};
            const int index = static_cast<int>(model.nodes.size());
            model.nodes.push_back(node);
            // A parent must come before its children in the list, or its node wouldn't exist yet.
            // The reference is taken after push_back, which may move the nodes.
            auto& siblings =
                bone.parent < 0 ? scene.nodes : model.nodes[static_cast<std::size_t>(bone.parent)].children;
            siblings.push_back(index);
        }
        model.scenes.push_back(scene);
        model.defaultScene = 0;
        if (!isSkinned) return;
        tinygltf::Skin skin;
        std::vector<float> binds;
        for (std::size_t i = 0; i < figure.bones.all.size(); ++i) {
            // The node above holds the place relative to the parent, while the skin needs the one
            // in the whole figure. The matrix is stored column by column and only moves back by
            // that place, so bones have no rotation at rest.
            const Vector3 at = figure.bones.all[i].position;
            skin.joints.push_back(static_cast<int>(i));
            binds.insert(binds.end(), {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -at.x, -at.y, -at.z, 1});
        }
        skin.inverseBindMatrices = Store(binds, TINYGLTF_TYPE_MAT4, TINYGLTF_COMPONENT_TYPE_FLOAT);
        model.skins.push_back(skin);
    }

    void AddMesh(const std::string& name, const Vertices& vertices) {
        constexpr int ofVertices = TINYGLTF_TARGET_ARRAY_BUFFER, isFloat = TINYGLTF_COMPONENT_TYPE_FLOAT,
                      isByte = TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE;
        tinygltf::Primitive primitive;
        primitive.mode = TINYGLTF_MODE_TRIANGLES;
        primitive.material = 0;
        const int positions = Store(vertices.positions, TINYGLTF_TYPE_VEC3, isFloat, false, ofVertices);
        // The next call of Store may move the accessors, so this reference must not be used after
        // the loop.
        tinygltf::Accessor& accessor = model.accessors[static_cast<std::size_t>(positions)];
        // glTF requires the bounds of positions. The start values assume coordinates between -1000
        // and 1000.
        accessor.minValues.assign(3, 1e3);
        accessor.maxValues.assign(3, -1e3);
        for (std::size_t i = 0; i < vertices.positions.size(); ++i) {
            accessor.minValues[i % 3] = std::min<double>(accessor.minValues[i % 3], vertices.positions[i]);
            accessor.maxValues[i % 3] = std::max<double>(accessor.maxValues[i % 3], vertices.positions[i]);
        }
        primitive.attributes["POSITION"] = positions;
        primitive.attributes["NORMAL"] =
            Store(vertices.normals, TINYGLTF_TYPE_VEC3, isFloat, false, ofVertices);
        primitive.attributes["TEXCOORD_0"] =
            Store(vertices.uvs, TINYGLTF_TYPE_VEC2, isFloat, false, ofVertices);
        // glTF reserves names with a leading underscore for an application's own attributes. The
        // four bytes are light, shine, glow and line.
        primitive.attributes["_SURFACE"] =
            Store(vertices.surfaces, TINYGLTF_TYPE_VEC4, isByte, true, ofVertices);
        if (isSkinned) {
            primitive.attributes["JOINTS_0"] =
                Store(vertices.joints, TINYGLTF_TYPE_VEC4, isByte, false, ofVertices);
            primitive.attributes["WEIGHTS_0"] =
                Store(vertices.shares, TINYGLTF_TYPE_VEC4, isByte, true, ofVertices);
        }
        primitive.indices =
            Store(vertices.indices, TINYGLTF_TYPE_SCALAR, TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT, false,
                  TINYGLTF_TARGET_ELEMENT_ARRAY_BUFFER);
        tinygltf::Mesh mesh;
        mesh.name = name;
        mesh.primitives.push_back(primitive);
        model.meshes.push_back(mesh);
        // Mesh nodes follow the bones, whose indices therefore stay valid. A skin of -1 means
        // none.
        tinygltf::Node node;
        node.name = name;
        node.mesh = static_cast<int>(model.meshes.size()) - 1;
        node.skin = isSkinned ? 0 : -1;
        model.scenes[0].nodes.push_back(static_cast<int>(model.nodes.size()));
        model.nodes.push_back(node);
    }

    void AddMotion(const Motion& motion) {
        tinygltf::Animation animation;
        animation.name = motion.name;
        tinygltf::Value::Array events;
        for (const auto& [frame, name] : motion.events) {
            events.emplace_back(tinygltf::Value::Object{
                {"at",
                 tinygltf::Value(static_cast<double>(static_cast<float>(frame) * Motion::FrameSeconds))},
                {"name", tinygltf::Value(name)}});
        }
        tinygltf::Value::Object extras{{"loop", tinygltf::Value(motion.loops)}};
        if (!events.empty()) extras["events"] = tinygltf::Value(std::move(events));
        animation.extras = tinygltf::Value(std::move(extras));

        std::vector<float> times;
        for (std::size_t i = 0; i < motion.poses.size(); ++i) {
            times.push_back(static_cast<float>(i) * Motion::FrameSeconds);
        }
        // glTF requires the bounds of key times. front and back need at least one entry, so a
        // motion must have a pose.
        const auto timeAccessor = [&](const std::vector<float>& all) {
            const int index = Store(all, TINYGLTF_TYPE_SCALAR, TINYGLTF_COMPONENT_TYPE_FLOAT);
            model.accessors[static_cast<std::size_t>(index)].minValues = {all.front()};
            model.accessors[static_cast<std::size_t>(index)].maxValues = {all.back()};
            return index;
        };
        const int allTimes = timeAccessor(times), oneTime = timeAccessor({0});

        // Adds a track for one property of a bone. If all poses equal the first one exactly, only
        // that is stored, with the single time 0: 30 equal rotations shrink from 120 numbers to 4.
        // Times and values must be shortened together, since a linear sampler needs one value for
        // each time.
        const auto add = [&](std::size_t bone, const char* path, auto values, int type, int component) {
            const std::size_t width = values.size() / motion.poses.size();
            bool isStill = true;
            for (std::size_t i = width; i < values.size(); ++i)
                isStill = isStill && values[i] == values[i % width];
            if (isStill) values.resize(width);
            tinygltf::AnimationSampler sampler;
            sampler.input = isStill ? oneTime : allTimes;
            // Components other than floats are stored as normalized, which the rotations rely on.
            sampler.output = Store(values, type, component, component != TINYGLTF_COMPONENT_TYPE_FLOAT);
            sampler.interpolation = "LINEAR";
            tinygltf::AnimationChannel channel;
            channel.sampler = static_cast<int>(animation.samplers.size());
            channel.target_node = static_cast<int>(bone);
            channel.target_path = path;
            animation.samplers.push_back(sampler);
            animation.channels.push_back(channel);
        };
        for (std::size_t bone = 0; bone < figure.bones.all.size(); ++bone) {
            const std::string& name = figure.bones.all[bone].name;
            // These bones are anchors, which don't move.
            if (name == "shadow" || name == "foot" || name == "head_alone") continue;
            if (name == "root" || name == "awake" || name == "fallen") {
                std::vector<float> scales;
                for (const Motion::Pose& pose : motion.poses) {
                    // Exactly one of the two faces has the scale 1: with open eyes "awake", with
                    // closed eyes "fallen". For "root" the value isn't used, as it takes the
                    // pose's stretch.
                    const float open = pose.eyesClosed == (name == "fallen") ? 1.0f : 0.0f;
                    const Vector3 scale = name == "root" ? pose.stretch : Vector3(open, open, open);
                    scales.insert(scales.end(), {scale.x, scale.y, scale.z});
                }
                add(bone, "scale", std::move(scales), TINYGLTF_TYPE_VEC3, TINYGLTF_COMPONENT_TYPE_FLOAT);
                continue;
            }
            std::vector<std::int16_t> rotations;
            std::vector<float> positions;
            for (const Motion::Pose& pose : motion.poses) {
                const Quaternion& q = pose.rotations[bone];
                // Maps -1..1 to the range of a normalized 16-bit integer: 0.5 becomes 16384. This
                // takes half the space of floats.
                for (const float part : {q.x, q.y, q.z, q.w})
                    rotations.push_back(static_cast<std::int16_t>(std::lround(part * 32767)));
                const Vector3& position = pose.positions[bone];
                positions.insert(positions.end(), {position.x, position.y, position.z});
            }
            add(bone, "rotation", std::move(rotations), TINYGLTF_TYPE_VEC4, TINYGLTF_COMPONENT_TYPE_SHORT);
            // Other bones only turn. They keep the translation of their node, so positions that a
            // pose sets for them have no effect.
            if (name == "hips" || name == "Camera" || name == "CameraTarget") {
                add(bone, "translation", std::move(positions), TINYGLTF_TYPE_VEC3,
                    TINYGLTF_COMPONENT_TYPE_FLOAT);
            }
        }
        model.animations.push_back(std::move(animation));
    }

    const Figure& figure;
    ToneSheet sheet;
    tinygltf::Model model;
    bool isSkinned = false;
};

}  // namespace

std::string WriteModel(const Figure& figure, const Figure& far, const Figure& tiny,
                       const std::vector<Motion>& motions, const Look& look, Cache& cache) {
    // A new Writer for each call, so that nothing of one model gets into the next.
    return Writer(figure, look).Write(far, tiny, motions, cache);
}

}  // namespace Practice
