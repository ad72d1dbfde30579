/*
 * Draws pictures from XML: stencils and colours are read from a folder, placed as layers of an SVG
 * document and rendered to PNG with librsvg and cairo. Look's constructor reads all stencils into
 * Stencils, which stays unchanged afterwards. Look::Draw makes one bundle: it loads finished PNG
 * files, draws the sprites that have none, and lists them in an atlas if they belong to one. For
 * each sprite, Stencils::Draw calls Lay per layer, which replaces placeholders through Fill,
 * Evaluate and ValueOf. The finished SVG text is the key of the cache, so only pictures that look
 * different are rendered again.
 */
#include "Practice/Pack/Pictures.h"

#include <librsvg/rsvg.h>

#include <charconv>
#include <sstream>

#include "Engine/Core/Files.h"
#include "Engine/Render/Texture.h"
#include "Engine/Scene/Fields.h"
#include "Practice/Pack/Xml.h"

namespace Practice {
namespace {

using Parameters = std::map<std::string, std::string, std::less<>>;

// A piece of SVG with placeholders, and the default values of its parameters.
struct Stencil {
    // The attributes of the stencil's element. A layer's attributes of the same name replace them.
    Parameters defaults;
    std::string svg;
};

std::optional<float> ReadNumber(std::string_view text) {
    float value = 0;
    return Engine::ReadNumbers(text, &value, 1) ? std::optional(value) : std::nullopt;
}

std::string WriteNumber(float value) {
    char text[32];
    // Gives the shortest text that reads back as the same float, with a dot in every locale: 12
    // gives "12" and 0.5 gives "0.5". The text has no terminating zero, so the returned pointer
    // marks its end.
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

std::string InnerXml(const pugi::xml_node& node) {
    std::ostringstream text;
    // The raw format adds no indentation or line breaks, which could show up as spaces in SVG
    // text.
    for (const auto& child : node.children()) child.print(text, "", pugi::format_raw);
    return text.str();
}

cairo_status_t Append(void* text, const unsigned char* data, unsigned length) {
    // Cairo hands over the PNG in pieces, so each call appends to the string behind the pointer.
    static_cast<std::string*>(text)->append(reinterpret_cast<const char*>(data), length);
    return CAIRO_STATUS_SUCCESS;
}

std::string RenderPng(const std::string& svg, int width, int height) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
        g_object_unref);
    // A new image surface is transparent, and stays so where no layer paints.
    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    // Loading and rendering report through the same error. If loading fails, there is no handle,
    // rendering is skipped, and the error is thrown below.
    if (handle) {
        const std::unique_ptr<cairo_t, void (*)(cairo_t*)> painter(cairo_create(surface.get()),
                                                                   cairo_destroy);
        const RsvgRectangle all{0, 0, static_cast<double>(width), static_cast<double>(height)};
        rsvg_handle_render_document(handle.get(), painter.get(), &all, &error);
    }
    if (error) {
        // Copied because the message belongs to the error, which must be freed before the
        // exception leaves.
        const std::string message = error->message;
        g_error_free(error);
        throw ContentError(message + " in " + svg);
    }
    std::string png;
    cairo_surface_write_to_png_stream(surface.get(), Append, &png);
    return png;
}

}  // namespace

struct Look::Stencils {
    std::map<std::string, Stencil, std::less<>> stencils;
    // by name: "gold.dark"
    Parameters colors;

    void Read(const std::filesystem::path& file) {
        // By default, pugixml drops text that consists of spaces only. This option keeps it where
        // it is an element's only child, such as a single space in a text element.
        const auto document = ReadXml(file, pugi::parse_default | pugi::parse_ws_pcdata_single);
        for (const auto& node : document.document_element().children()) {
            if (node.type() != pugi::node_element) continue;
            if (std::string_view(node.name()) == "tone") {
                const std::string tone = node.attribute("name").value();
                for (const auto& shade : node.attributes()) {
                    const std::string_view value = shade.value();
                    // Exactly # and six hexadecimal digits: "#F0C040" passes, the short form
                    // "#FC4" doesn't.
                    const bool isColor = value.size() == 7 && value.starts_with('#') &&
                                         value.find_first_not_of("0123456789abcdefABCDEF", 1) == value.npos;
                    if (shade.name() != std::string_view("name") && !isColor)
                        throw ContentError(file.string() + ": " + tone + ": " + shade.name() +
                                           " takes a colour like #F0C040, not '" + shade.value() + "'");
                    // Shades are overwritten, so a later file can change those of a tone.
                    // Stencils, in contrast, must have different names across all files.
                    colors[tone + "." + shade.name()] = value;
                }
                continue;
            }
            if (stencils.contains(node.name()))
                throw ContentError(file.string() + ": there are two stencils <" + node.name() + ">");
            Stencil& stencil = stencils[node.name()];
            for (const auto& parameter : node.attributes()) {
                stencil.defaults[parameter.name()] = parameter.value();
            }
            stencil.svg = InnerXml(node);
        }
    }

    // Returns the value of {name}, {gold.dark}, or {tone.dark} if the parameter `tone` names a tone.
    const std::string& ValueOf(std::string_view name, const Parameters& parameters) const {
        // A parameter with the full name wins over a tone.
        if (const auto parameter = parameters.find(name); parameter != parameters.end())
            return parameter->second;
        const std::size_t dot = std::min(name.find('.'), name.size());
        const auto tone = parameters.find(name.substr(0, dot));
        // With the parameter tone="gold", {tone.dark} is split into "tone" and ".dark", and "tone"
        // is replaced, which gives the colour "gold.dark". For {gold.dark}, no parameter "gold"
        // exists and the name stays. A name without a dot finds no colour, since their keys all
        // contain one.
        const std::string color(tone == parameters.end() ? name.substr(0, dot) : tone->second);
        const auto found = colors.find(color + std::string(name.substr(dot)));
        if (found == colors.end()) throw ContentError("{" + std::string(name) + "} has no value");
        return found->second;
    }

    float NumberOf(std::string_view text, const Parameters& parameters) const {
        if (const auto number = ReadNumber(text)) return *number;
        const std::string& value = ValueOf(text, parameters);
        if (const auto number = ReadNumber(value)) return *number;
        throw ContentError(std::string(text) + " isn't a number: " + value);
    }

    // Evaluates expressions, too: {width/2-4}. Operators have no precedence.
    std::string Evaluate(std::string_view place, const Parameters& parameters) const {
        constexpr std::string_view operators = "+-*/";
        std::size_t at = place.find_first_of(operators);
        // Without an operator, the value is used as it is and may be a colour or other text. As
        // the operators are searched first, names with a minus sign can't be used.
        if (at == std::string_view::npos) return ValueOf(place, parameters);
        float result = NumberOf(place.substr(0, at), parameters);
        while (at < place.size()) {
            // An operand ends at the next operator or at the end. With a width of 40, {width/2-4}
            // gives 40, then 20, then 16. Strictly from left to right, {4+width/2} gives 44 / 2 =
            // 22, not 24.
            const std::size_t end = std::min(place.find_first_of(operators, at + 1), place.size());
            const float operand = NumberOf(place.substr(at + 1, end - at - 1), parameters);
            switch (place[at]) {
                case '+':
                    result += operand;
                    break;
                case '-':
                    result -= operand;
                    break;
                case '*':
                    result *= operand;
                    break;
                default:
                    result /= operand;
            }
            at = end;
        }
        return WriteNumber(result);
    }

    std::string Fill(std::string_view svg, const Parameters& parameters) const {
        std::string filled;
        while (true) {
            const std::size_t open = svg.find('{');
            // If there is no brace, open is npos and this appends the whole rest. Inserted values
            // aren't searched for placeholders again, so a value can't cause an endless loop.
            filled += svg.substr(0, open);
            if (open == std::string_view::npos) return filled;
            const std::size_t close = svg.find('}', open);
            if (close == std::string_view::npos) throw ContentError("a { has no }");
            filled += Evaluate(svg.substr(open + 1, close - open - 1), parameters);
            svg.remove_prefix(close + 1);
        }
    }

    // Returns a layer as SVG. Its attributes x, y, width, height and inset place it within `room`.
    std::string Lay(const pugi::xml_node& layer, const Parameters& room, int& layers) const {
        const auto found = stencils.find(std::string_view(layer.name()));
        if (found == stencils.end())
            throw ContentError("there is no stencil <" + std::string(layer.name()) + ">");
        Parameters parameters = found->second.defaults;
        // insert keeps existing entries, so a stencil's own default width or height wins over the
        // size of the sprite.
        parameters.insert(room.begin(), room.end());
        parameters["x"] = parameters["y"] = "0";
        // Filled with the room, not with the stencil's parameters: in a sprite that is 64 wide,
        // width="{width/2}" gives 32 whatever the stencil's default is.
        for (const auto& given : layer.attributes()) parameters[given.name()] = Fill(given.value(), room);
        parameters["id"] = "l" + std::to_string(++layers) + "_";  // makes ids of gradients unique
        const auto number = [&](std::string_view name) {
            const auto value = parameters.find(name);
            if (value == parameters.end()) return 0.0f;
            if (const auto read = ReadNumber(value->second)) return *read;
            throw ContentError("<" + std::string(layer.name()) + ">: " + std::string(name) +
                               " takes a number, not '" + value->second + "'");
        };
        // The inset is taken off on all four sides: a layer 64 wide with an inset of 4 is 56 wide
        // and starts 4 further right. An absent attribute counts as 0.
        const float inset = number("inset");
        const float width = number("width") - 2 * inset, height = number("height") - 2 * inset;
        // Written back so that the stencil's placeholders see the size without the inset.
        parameters["width"] = WriteNumber(width);
        parameters["height"] = WriteNumber(height);

        std::string svg = "<g transform=\"translate(" + WriteNumber(number("x") + inset) + " " +
                          WriteNumber(number("y") + inset) + ")";
        // Turns around the middle of the layer, not around its corner.
        if (const float angle = number("rotate"); angle != 0) {
            svg += " rotate(" + WriteNumber(angle) + " " + WriteNumber(width / 2) + " " +
                   WriteNumber(height / 2) + ")";
        }
        // Only the presence of the attribute counts, so flip="0" mirrors, too. Scaling by -1 moves
        // the layer to the left of its origin, and the translation by its width brings it back: x
        // becomes width - x.
        if (parameters.contains("flip")) svg += " translate(" + WriteNumber(width) + " 0) scale(-1 1)";
        svg += "\"";
        if (const auto opacity = parameters.find("opacity"); opacity != parameters.end()) {
            svg += " opacity=\"" + opacity->second + "\"";
        }
        svg += ">";
        // A stencil with a box is drawn in its own units, and scaled to fit.
        const auto box = parameters.find("box");
        // The box holds the stencil's own width and height, such as "100 100". In such a stencil,
        // {width} still gives the real size of the layer, not that of the box.
        if (box != parameters.end()) {
            svg += "<svg width=\"" + WriteNumber(width) + "\" height=\"" + WriteNumber(height) +
                   "\" viewBox=\"0 0 " + box->second + "\" overflow=\"visible\">";
        }
        svg += Fill(found->second.svg, parameters);
        if (box != parameters.end()) svg += "</svg>";
        return svg + "</g>";
    }

    std::string Draw(const pugi::xml_node& sprite, Cache& cache) const {
        int width = 0, height = 0;
        // "64x32" gives both numbers. "64" gives only one, and the picture is square. With an
        // empty text both stay 0, which is refused below.
        const int read = std::sscanf(sprite.attribute("size").value(), "%dx%d", &width, &height);
        if (read == 1) height = width;
        if (width < 1 || height < 1) throw ContentError("size takes WIDTHxHEIGHT or one number");

        const Parameters room{{"width", std::to_string(width)}, {"height", std::to_string(height)}};
        // Counts from 0 for each sprite, so its SVG, and with it the key of the cache, doesn't
        // depend on the sprites drawn before.
        int layers = 0;
        std::string svg =
            "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" "
            "width=\"" +
            std::to_string(width) + "\" height=\"" + std::to_string(height) + "\">";
        // Layers are painted in the order of the file, so later ones cover earlier ones.
        for (const auto& layer : sprite.children()) {
            if (layer.type() == pugi::node_element) svg += Lay(layer, room, layers);
        }
        svg += "</svg>";
        // Stencils and colours have been filled in by now, so changing a tone renders only the
        // sprites that use it.
        return cache.Get(svg, [&] { return RenderPng(svg, width, height); });
    }
};

Look::Look(const std::filesystem::path& folder) : stencils(std::make_unique<Stencils>()) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) files.push_back(entry.path());
    // The order of a directory iterator isn't specified, but it decides which file has the last
    // word on a shade.
    std::sort(files.begin(), files.end());
    for (const auto& file : files) stencils->Read(file);
}

// Defined here because Stencils must be a complete type where it is destroyed.
Look::~Look() = default;

std::string Look::Fill(std::string_view text, const Parameters& parameters) const {
    return stencils->Fill(text, parameters);
}

bool Look::HasTone(std::string_view name) const {
    // A tone only counts if it has the shade "base".
    return stencils->colors.contains(std::string(name) + ".base");
}

std::string Look::Colors() const {
    std::string all;
    // The map is sorted, so equal colours always give equal text.
    for (const auto& [name, color] : stencils->colors) all += name + color;
    return all;
}

std::string Look::Render(const std::string& svg, int width, int height, Cache& cache) const {
    // The SVG alone is the key, so equal text must come with an equal size.
    return cache.Get(svg, [&] { return RenderPng(svg, width, height); });
}

std::vector<Engine::BundleFile> Look::Draw(const std::string& name,
                                           const std::vector<std::filesystem::path>& sources, Cache& cache,
                                           Mistakes& mistakes) const {
    std::vector<Engine::BundleFile> files;
    std::map<std::string, std::string> known;  // the file of each picture
    std::map<std::string, std::string> ready;  // PNG files by name
    pugi::xml_document atlas;
    bool isAtlas = false;
    for (const std::filesystem::path& source : sources) {
        const std::string kind = source.extension();
        if (kind == ".xml") continue;
        // The entry is made even if the file turns out to be broken, so a sprite of this name
        // isn't drawn in its place.
        std::string& png = ready[source.stem()];
        if (kind != ".png") {
            mistakes.Note(source.string() + ": pictures must be .png files, or .xml files that draw them");
        } else if (png = Engine::ReadFile(source); !Engine::CheckPng(source.stem(), png)) {
            mistakes.Note(source.string() + ": this isn't a valid PNG file");
        }
        // True for "shop/coin.png" in the bundle "shop", false for "coin.png" directly in the
        // folder of pictures, which becomes a single texture.
        isAtlas = source.parent_path().filename() == name;
    }
    for (const std::filesystem::path& source : sources) {
        if (source.extension() != ".xml") continue;
        const pugi::xml_document document = ReadXml(source);
        const pugi::xml_node root = document.document_element();
        const bool single = std::string_view(root.name()) == "textures";
        // A file with the root "textures" gives separate textures, and then the remaining PNG
        // files aren't put into an atlas either.
        isAtlas = isAtlas && !single;
        if (!single && !atlas.document_element()) atlas.append_child("atlas");
        for (const auto& sprite : root.children("sprite")) {
            const std::string picture = sprite.attribute("name").value();
            Engine::BundleFile& file = files.emplace_back();
            file.name = (single ? "" : name + "/") + picture + ".png";
            try {
                // The names are shared by all XML files of the bundle. emplace keeps the earlier
                // entry, so the message can tell which file used the name first.
                const auto [other, isNew] = known.emplace(picture, source.filename());
                if (!isNew) throw ContentError("the name is used already, in " + other->second);
                // Takes the finished picture out of the map, so the last loop doesn't add it a
                // second time. The sprite's border and pivot still come from the XML.
                const auto made = ready.extract(picture);
                file.content = made ? std::move(made.mapped()) : stencils->Draw(sprite, cache);
            } catch (const ContentError& error) {
                // The file stays in the list without content, and the loop goes on to find more
                // mistakes. ReadSources throws them before anything is packed.
                mistakes.Note(source.string() + ": " + picture + ": " + error.what());
            }
            if (single) continue;
            pugi::xml_node entry = atlas.document_element().append_child("sprite");
            // Only what the atlas needs is copied. The size and the layers have done their work
            // once the picture is drawn.
            for (const char* attribute : {"name", "border", "pivot"}) {
                if (const auto value = sprite.attribute(attribute)) entry.append_copy(value);
            }
        }
    }
    // What is left are pictures that no XML file mentions. In an atlas they get an entry with only
    // a name, without border or pivot.
    for (auto& [picture, png] : ready) {
        files.push_back({(isAtlas ? name + "/" : "") + picture + ".png", std::move(png)});
        if (!isAtlas) continue;
        if (!atlas.document_element()) atlas.append_child("atlas");
        atlas.document_element().append_child("sprite").append_attribute("name").set_value(picture.c_str());
    }
    // Single textures never create the root element, so their bundle gets no atlas file.
    if (atlas.document_element()) files.push_back({name + ".xml", ToText(atlas)});
    return files;
}

}  // namespace Practice
