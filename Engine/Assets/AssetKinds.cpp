/*
 * Turns the files of a bundle into assets, choosing the reader by the kind of the file. MakeAsset
 * is the entry: parsed XML goes on to MakeXmlAsset, other content to the loader for its extension.
 * Readers look up what they refer to through the bundle. A missing shader or model throws and
 * gives no asset, while a missing picture or unknown material property is logged and left out.
 */
#include "Engine/Assets/AssetReader.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Assets/ControllerFile.h"
#include "Engine/Assets/ModelFile.h"
#include "Engine/Assets/Scene.h"
#include "Engine/Assets/Template.h"
#include "Engine/Assets/TextAsset.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Core/Log.h"
#include "Engine/Figures/SkeletonGraphic.h"
#include "Engine/Navigation/NavMeshFile.h"
#include "Engine/Render/Font.h"
#include "Engine/Render/Material.h"
#include "Engine/Render/Sprite.h"

namespace Engine {

// "left, bottom, right, top", or one number for all.
static bool ReadField(Sprite::Border& border, std::string_view text, FieldReader&) {
    float edges[4];
    // The border keeps its previous value if the text can't be read.
    if (!ReadEdges(text, edges)) return false;
    border = {edges[0], edges[1], edges[2], edges[3]};
    return true;
}

namespace {

std::unique_ptr<Object> ReadAtlas(AssetFile& file, BundleContent& bundle) {
    AssetReader reader(bundle);
    std::vector<SpriteAtlas::Picture> pictures;
    for (const pugi::xml_node node : file.xml->document_element().children("sprite")) {
        SpriteAtlas::Picture picture{node.attribute("name").value(), {}};
        // Pictures are parts named after the atlas: the sprite "star" in the atlas "icons" is
        // looked up as "icons/star".
        AssetFile* png = bundle.Part(file.name + '/' + picture.name);
        if (!png) {
            WriteLog(LogLevel::Error, Where(node) + ": there is no picture '" + picture.name + "'");
            continue;
        }
        // Takes the bytes out of the part instead of copying them, which is why the file is not
        // const.
        picture.png = std::move(png->content);
        reader.Read(node, "pivot", picture.pivot);
        reader.Read(node, "border", picture.border);
        pictures.push_back(std::move(picture));
    }
    return SpriteAtlas::FromPictures(file.name, std::move(pictures));
}

// <material shader="Blur" _Parameter="2"/>
std::unique_ptr<Object> ReadMaterial(const AssetFile& file, BundleContent& bundle) {
    AssetReader reader(bundle);
    const pugi::xml_node root = file.xml->document_element();
    // The default applies only if the attribute is absent.
    const std::string_view name = root.attribute("shader").as_string("UI/Default");
    // The bundle's own shader takes precedence over one of the same name found globally. The
    // filter IsA<Shader> is what makes the static_cast valid.
    auto* shader = static_cast<Shader*>(bundle.Find(name, IsA<Shader>));
    if (!shader) shader = Shader::Find(name);
    if (!shader) throw std::runtime_error("there is no shader '" + std::string(name) + "'");
    auto material = std::make_unique<Material>(shader);
    material->SetName(file.name);
    for (const pugi::xml_attribute attribute : root.attributes()) {
        if (attribute.name() == std::string_view("shader")) continue;
        const PropertyValue* const known = material->Find(attribute.name());
        if (!known) {
            WriteLog(LogLevel::Error,
                     Where(root) + ": the shader has no property '" + attribute.name() + "'");
            continue;
        }
        // The copy carries the type that the shader declares, and the visit parses the text as
        // that type. If the property holds a float, "2" is read as a float.
        PropertyValue value = *known;
        std::visit([&](auto& typed) { reader.Read(root, attribute.name(), typed); }, value);
        material->Set(attribute.name(), value);
    }
    return material;
}

std::unique_ptr<Object> ReadSkeleton(const AssetFile& file, BundleContent& bundle) {
    AssetReader reader(bundle);
    const pugi::xml_node root = file.xml->document_element();
    auto data = std::make_unique<SkeletonData>();
    // Both models are optional: an absent or empty attribute leaves a null pointer, but a name
    // that isn't found is an error.
    for (const auto& [name, object] : {std::pair("figure", &data->figure), {"weapon", &data->weapon}}) {
        const std::string_view wanted = root.attribute(name).value();
        *object = wanted.empty() ? nullptr : static_cast<SceneObject*>(bundle.Find(wanted, IsA<SceneObject>));
        if (!wanted.empty() && !*object)
            throw std::runtime_error("there is no model '" + std::string(wanted) + "'");
    }
    reader.Read(root, "turn", data->turn);
    reader.Read(root, "height", data->height);
    return data;
}

std::unique_ptr<Object> ReadManifest(const AssetFile& file) {
    auto manifest = std::make_unique<BundleManifest>();
    for (const pugi::xml_node node : file.xml->document_element().children("bundle")) {
        // Creates the entry even if the bundle needs nothing, so that each listed bundle appears
        // in the manifest. Nodes with the same name add to one list.
        auto& needs = manifest->needs[node.attribute("name").value()];
        for (const pugi::xml_node need : node.children("needs"))
            needs.emplace_back(need.attribute("name").value());
    }
    return manifest;
}

std::unique_ptr<Object> MakeXmlAsset(AssetFile& file, BundleContent& bundle) {
    const pugi::xml_node root = file.xml->document_element();
    if (file.kind == "atlas") return ReadAtlas(file, bundle);
    if (file.kind == "controller") return ReadController(root, bundle);
    if (file.kind == "material") return ReadMaterial(file, bundle);
    if (file.kind == "manifest") return ReadManifest(file);
    if (file.kind == "skeleton") return ReadSkeleton(file, bundle);
    if (file.kind == "navmesh") return ReadNavMesh(root);
    // Every other XML kind is read as a tree of objects. A scene wraps this tree, and the rest
    // return it as it is.
    auto tree = ReadTemplate(root, file.name, bundle);
    if (file.kind == "scene") return std::make_unique<Scene>(std::move(tree));
    return tree;
}

}  // namespace

std::unique_ptr<Object> MakeAsset(AssetFile& file, BundleContent& bundle) {
    // Must come first: for parsed files the kind is a word such as "atlas", which none of the
    // extensions below would match.
    if (file.xml) return MakeXmlAsset(file, bundle);
    if (file.kind == ".png") return Texture::FromPng(file.name, std::move(file.content));
    if (file.kind == ".wav" || file.kind == ".ogg")
        return AudioClip::FromFile(file.name, std::move(file.content));
    if (file.kind == ".ttf" || file.kind == ".otf" || file.kind == ".ttc") {
        return Font::FromFile(file.name, std::move(file.content));
    }
    if (file.kind == ".glb") return ReadModel(file, bundle);
    if (file.kind == ".shader") return Shader::FromText(file.content);
    // An unknown extension is no error: its content becomes text. The comparisons are exact, so a
    // kind of ".PNG" would end up here too.
    return std::make_unique<TextAsset>(std::move(file.content));
}

}  // namespace Engine
