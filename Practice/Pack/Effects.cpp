/*
 * Turns each <effect> of an XML file into a bundle file whose object holds a ParticleSystem,
 * followed by one element for each layer. BuildEffects copies the effect's own attributes to the
 * system, and AddLayer translates the layers: tones become colours through ToColors, and an
 * outline's name becomes its points. A ContentError thrown on the way is noted in mistakes, and
 * the loop goes on with the next effect.
 */
#include "Practice/Pack/Effects.h"

#include <pugixml.hpp>

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Pictures.h"
#include "Practice/Pack/Xml.h"

namespace Practice {
namespace {

// Converts "gold.base ivory.light" to a list of colours.
std::string ToColors(std::string_view tones, const Look& look) {
    std::string colors;
    while (!tones.empty()) {
        const std::string_view tone = tones.substr(0, tones.find(' '));
        // The + 1 drops the space behind the tone. The last tone has none, so the minimum keeps
        // the cut within the text: "gold.base ivory.light" loses 10 characters, then the remaining
        // 11.
        tones.remove_prefix(std::min(tone.size() + 1, tones.size()));
        if (!tone.empty()) colors += (colors.empty() ? "" : " | ") + look.Fill("{" + std::string(tone) + "}");
    }
    return colors;
}

void AddLayer(pugi::xml_node effect, const pugi::xml_node& source, const Look& look) {
    pugi::xml_node layer = effect.append_child((std::string(source.name()) + "Shape").c_str());
    for (const pugi::xml_attribute attribute : source.attributes()) {
        const std::string_view name = attribute.name();
        if (name == "tones" || name == "ink") {
            layer.append_attribute(attribute.name()).set_value(ToColors(attribute.value(), look).c_str());
        } else if (name == "of") {
            // Outlines are found only as direct children of <effects>, in the document that the
            // layer comes from.
            const pugi::xml_node outline =
                source.root().child("effects").find_child_by_attribute("outline", "name", attribute.value());
            if (!outline) throw ContentError("there is no outline '" + std::string(attribute.value()) + "'");
            layer.append_attribute("outline").set_value(outline.attribute("points").value());
        } else {
            layer.append_copy(attribute);
        }
    }
}

}  // namespace

std::vector<Engine::BundleFile> BuildEffects(const std::filesystem::path& file, const Look& look,
                                             Mistakes& mistakes) {
    std::vector<Engine::BundleFile> files;
    const pugi::xml_document source = ReadXml(file);
    for (const pugi::xml_node effect : source.document_element().children("effect")) {
        const std::string name = effect.attribute("name").value();
        // The entry exists before anything can fail, so its name stays even if the content is
        // never set. The reference holds until the next emplace_back.
        Engine::BundleFile& written = files.emplace_back();
        written.name = name + ".xml";
        try {
            pugi::xml_document made;
            pugi::xml_node root = made.append_child("object");
            root.append_attribute("rect").set_value("false");
            pugi::xml_node system = root.append_child("ParticleSystem");
            for (const pugi::xml_attribute attribute : effect.attributes()) {
                if (attribute.name() != std::string_view("name")) system.append_copy(attribute);
            }
            for (const pugi::xml_node layer : effect.children()) {
                if (layer.type() == pugi::node_element) AddLayer(root, layer, look);
            }
            // Comes after all layers, so that an effect is written whole or not at all.
            written.content = ToText(made);
        } catch (const ContentError& error) {
            mistakes.Note(file.string() + ": " + name + ": " + error.what());
        }
    }
    return files;
}

}  // namespace Practice
