/*
 * Loads a model exported as binary glTF, rejects what the game can't use and measures its height.
 * ReadExported first checks the JSON description for compression and missing clips, which is
 * cheap, and only then asks the cache for the height, with MeasureHeight as the way to compute it.
 * ClipNames uses the same description on its own. Errors of the type std::runtime_error start
 * without a file name; ReadExported adds it and turns them into a ContentError, while ClipNames
 * lets them pass.
 */
#include "Practice/Pack/Figures/ExportedModel.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Files.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Scene/SceneObject.h"
#include "Model/Core/JsonHelper.h"
#include "Practice/Pack/Content.h"

namespace Practice {

// The parts of a glTF file's JSON that are read here.
struct GltfName {
    std::string name;
    using json = Model::JsonFields<&GltfName::name>;
};
struct Gltf {
    std::vector<GltfName> animations, skins;
    // Extensions without which, by the glTF standard, a file can't be loaded.
    std::vector<std::string> extensionsRequired;
    using json = Model::JsonFields<&Gltf::animations, &Gltf::skins, &Gltf::extensionsRequired>;
};

namespace {

// Reads the first chunk, which follows the file's header.
Gltf ReadDescription(const std::string& file) {
    constexpr std::size_t header = 12, chunkHeader = 8;
    if (!file.starts_with("glTF") || file.size() < header + chunkHeader)
        throw std::runtime_error("this isn't a binary glTF file (.glb)");
    std::uint32_t length = 0;
    std::memcpy(&length, file.data() + header, sizeof length);
    // The subtraction can't wrap below 0, because the check above ensures that both headers are
    // there.
    if (length > file.size() - header - chunkHeader) throw std::runtime_error("the file is incomplete");
    return Model::JsonHelper::FromJson<Gltf>(std::string_view(file).substr(header + chunkHeader, length));
}

// Returns the height in metres. Loads the model as the game does, since bones may scale the vertices. Throws
// the error that the game logs.
float MeasureHeight(const std::string& name, const std::string& content) {
    // Wraps the content in a bundle in memory, so that the engine's own loader can find it by
    // name.
    const auto bundle = Engine::Bundle::FromBytes(name, Engine::PackBundle({{name + ".glb", content}}));
    std::string error;
    // The lambda limits the reader's life to the loading. If several errors are logged, the last
    // one is kept.
    const auto* const model = [&] {
        const Engine::LogReader reader([&](Engine::LogLevel level, std::string_view text) {
            if (level == Engine::LogLevel::Error) error = text;
        });
        return bundle->Get<Engine::SceneObject>(name);
    }();
    // A logged error counts even if a model was returned.
    if (!model || !error.empty()) throw std::runtime_error(error);
    std::vector<Engine::WorldVertex> vertices;
    for (const auto* body : model->GetAll<Engine::MeshRenderer>()) {
        if (const auto* mesh = body->GetMesh()) body->AddVertices(*mesh, vertices);
    }
    // Starting at 0 means that a model entirely below its origin has the height 0.
    float height = 0;
    for (const Engine::WorldVertex& vertex : vertices) height = std::max(height, vertex.position.y);
    return height;
}

}  // namespace

ExportedModel ReadExported(const std::filesystem::path& file, Cache& cache) {
    ExportedModel model{Engine::ReadFile(file)};
    try {
        const Gltf description = ReadDescription(model.content);
        for (const std::string& extension : description.extensionsRequired) {
            // Matches names such as KHR_draco_mesh_compression. Checked before measuring, so that
            // the artist reads what to change and not an error of the loader.
            if (extension.ends_with("_compression"))
                throw std::runtime_error("export the model without compression (" + extension + ")");
        }
        model.moves = !description.skins.empty();
        std::string has, lacks;
        for (const GltfName& clip : description.animations) has += " " + clip.name;
        for (const char* needed : {"idle", "run", "attack"}) {
            // The added spaces prevent partial matches: "idle_long" isn't "idle".
            if ((has + " ").find(" " + std::string(needed) + " ") == std::string::npos)
                lacks += " " + std::string(needed);
        }
        if (model.moves && !lacks.empty())
            throw std::runtime_error("these clips are missing:" + lacks + "; the file has" +
                                     (has.empty() ? " none" : has));
        const auto measure = [&] { return std::to_string(MeasureHeight(file.stem(), model.content)); };
        // The key holds the whole content but not the file's name, so a changed model gets a new
        // key and identical copies share one. The height passes through the cache as text, with
        // the six decimals of std::to_string.
        model.height = std::stof(cache.Get("height 1" + model.content, measure));
    } catch (const std::runtime_error& error) {
        throw ContentError(file.string() + ": " + error.what());
    }
    return model;
}

std::vector<std::string> ClipNames(const std::string& content) {
    std::vector<std::string> names;
    // The loop binds to a member of the temporary, which keeps the whole description alive until
    // the end, so the names can be moved out. Before C++23, a function call in place of the member
    // wouldn't do that.
    for (GltfName& clip : ReadDescription(content).animations) names.push_back(std::move(clip.name));
    return names;
}

}  // namespace Practice
