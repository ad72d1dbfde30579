/*
 * Reads a binary glTF model and checks that it has what a figure needs. ReadDescription cuts the
 * JSON out of the file and parses the few fields declared here; ReadExported takes the height, the
 * bones and the clips from them. A std::runtime_error raised during these checks leaves as a
 * ContentError that names the file.
 */
#include "Practice/Pack/Figures/Exported.h"

#include "Engine/Core/Files.h"
#include "Model/Core/JsonHelper.h"
#include "Practice/Pack/Content.h"

namespace Practice {

// What is read of a glTF file's description.
struct GltfName {
    std::string name;
    using json = Model::JsonFields<&GltfName::name>;
};
struct GltfAttributes {
    // Index into Gltf::accessors; stays -1 if the primitive has no positions.
    int POSITION = -1;
    using json = Model::JsonFields<&GltfAttributes::POSITION>;
};
struct GltfPrimitive {
    GltfAttributes attributes;
    using json = Model::JsonFields<&GltfPrimitive::attributes>;
};
struct GltfMesh {
    std::vector<GltfPrimitive> primitives;
    using json = Model::JsonFields<&GltfMesh::primitives>;
};
struct GltfAccessor {
    std::vector<double> max;
    using json = Model::JsonFields<&GltfAccessor::max>;
};
struct Gltf {
    std::vector<GltfName> animations, skins;
    std::vector<GltfMesh> meshes;
    std::vector<GltfAccessor> accessors;
    using json = Model::JsonFields<&Gltf::animations, &Gltf::skins, &Gltf::meshes, &Gltf::accessors>;
};

namespace {

// The first chunk behind the file's header.
Gltf ReadDescription(const std::string& file) {
    constexpr std::size_t header = 12, chunkHeader = 8;
    if (!file.starts_with("glTF") || file.size() < header + chunkHeader)
        throw std::runtime_error("its content is no glTF binary");
    // The chunk's header begins with the length of its data. substr cuts a length that goes beyond
    // the end of the file.
    std::uint32_t length = 0;
    std::memcpy(&length, file.data() + header, sizeof length);
    return Model::JsonHelper::FromJson<Gltf>(std::string_view(file).substr(header + chunkHeader, length));
}

}  // namespace

Exported ReadExported(const std::filesystem::path& file) {
    Exported model{Engine::ReadFile(file)};
    try {
        const Gltf description = ReadDescription(model.content);
        for (const GltfMesh& mesh : description.meshes) {
            for (const GltfPrimitive& part : mesh.primitives) {
                // An absent index of -1 becomes a huge number here, so the one comparison below
                // rejects it along with indices that are too large.
                const auto places = static_cast<std::size_t>(part.attributes.POSITION);
                if (places >= description.accessors.size() || description.accessors[places].max.size() < 3)
                    continue;
                // max holds x, y and z, so [1] is the highest y of the primitive. The model's
                // height is the largest of them, and at least 0.
                model.height =
                    std::max(model.height, static_cast<float>(description.accessors[places].max[1]));
            }
        }
        model.moves = !description.skins.empty();
        std::string has, lacks;
        for (const GltfName& clip : description.animations) has += " " + clip.name;
        for (const char* needed : {"idle", "run", "attack"}) {
            // The spaces on both sides make whole names match: a clip "run2" doesn't count as
            // "run".
            if ((has + " ").find(" " + std::string(needed) + " ") == std::string::npos)
                lacks += " " + std::string(needed);
        }
        // A model without a skin stands still and needs no clips.
        if (model.moves && !lacks.empty())
            throw std::runtime_error("it lacks the clips" + lacks + "; it has" +
                                     (has.empty() ? " none" : has));
    } catch (const std::runtime_error& error) {
        throw ContentError(file.string() + ": " + error.what());
    }
    return model;
}

}  // namespace Practice
