#include "Engine/Render/Material.h"

#include <charconv>

#include "Engine/Core/Log.h"
#include "Engine/Render/Graphics.h"

namespace Engine {
namespace {

struct PropertyNames {
    std::unordered_map<std::string, int> ids;
    std::vector<const std::string*> names;
};
PropertyNames& Names() {
    static PropertyNames names;
    return names;
}

std::vector<Shader*>& LoadedShaders() {
    static std::vector<Shader*> shaders;
    return shaders;
}

// These two are always there.
constexpr std::string_view interfaceShader = R"(shader UI/Default
vec4 Pixel() { return texture(_MainTex, uv) * color; }
)";
constexpr std::string_view textureShader = R"(shader Unlit/Texture
vec4 Pixel() { return vec4(texture(_MainTex, uv).rgb, 1.0); }
)";

std::string_view TakeWord(std::string_view& text) {
    const auto isSpace = [](char c) { return c == ' ' || c == '\t' || c == '\r'; };
    while (!text.empty() && isSpace(text.front())) text.remove_prefix(1);
    std::size_t end = 0;
    while (end < text.size() && !isSpace(text[end]) && text[end] != ';' && text[end] != '=') ++end;
    const std::string_view word = text.substr(0, end);
    text.remove_prefix(end);
    return word;
}

std::optional<PropertyValue> InitialValue(std::string_view type, std::string_view text) {
    float numbers[4] = {};
    if (const auto equals = text.find('='); equals != text.npos) {
        std::string_view rest = text.substr(equals + 1);
        for (float& number : numbers) {
            while (!rest.empty() && (rest.front() == ' ' || rest.front() == ',')) rest.remove_prefix(1);
            const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), number);
            if (error != std::errc{}) break;
            rest.remove_prefix(static_cast<std::size_t>(end - rest.data()));
        }
    }
    if (type == "float") return numbers[0];
    if (type == "int") return static_cast<int>(numbers[0]);
    if (type == "vec4") return Color{numbers[0], numbers[1], numbers[2], numbers[3]};
    if (type == "sampler2D") return Handle<Texture>();
    return std::nullopt;
}

}  // namespace

PropertyId::PropertyId(std::string_view name) {
    PropertyNames& all = Names();
    const auto [entry, isNew] = all.ids.try_emplace(std::string(name), static_cast<int>(all.names.size()));
    if (isNew) all.names.push_back(&entry->first);
    id = entry->second;
}

const std::string& PropertyId::Name() const { return *Names().names.at(static_cast<std::size_t>(id)); }

Shader* Shader::Find(std::string_view name) {
    static const auto standing = std::array{FromText(interfaceShader), FromText(textureShader)};
    const auto found = std::ranges::find(LoadedShaders(), name, &Shader::Name);
    return found == LoadedShaders().end() ? nullptr : *found;
}

std::unique_ptr<Shader> Shader::FromText(std::string_view text) {
    std::unique_ptr<Shader> shader(new Shader);
    shader->properties.push_back({"_MainTex", Handle<Texture>()});
    std::string common;
    for (int line = 1; !text.empty(); ++line) {
        const std::string_view whole = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(whole.size() + 1, text.size()));
        std::string_view rest = whole;
        const std::string_view first = TakeWord(rest);
        const auto refuse = [&](const std::string& why) {
            WriteLog(LogLevel::Error,
                     "Shader '" + shader->Name() + "', line " + std::to_string(line) + ": " + why);
            return nullptr;
        };
        std::string& code = shader->passes.empty() ? common : shader->passes.back();
        if (shader->Name().empty()) {
            const std::string_view name = TakeWord(rest);
            if (first != "shader" || name.empty()) return refuse("the first line has to be 'shader NAME'");
            shader->SetName(std::string(name));
            code += '\n';
        } else if (first == "pass") {
            shader->passes.push_back(common + "#line " + std::to_string(line + 1) + '\n');
        } else if (first == "uniform") {
            const std::string_view type = TakeWord(rest), name = TakeWord(rest);
            const auto initial = InitialValue(type, rest);
            if (!initial || name.empty())
                return refuse("a property is a float, int, vec4 or sampler2D with a name");
            shader->properties.push_back({name, *initial});
            code.append("uniform ").append(type).append(" ").append(name).append(";\n");
        } else {
            code.append(whole) += '\n';
        }
    }
    if (shader->Name().empty()) {
        WriteLog(LogLevel::Error, "A shader has no text");
        return nullptr;
    }
    if (shader->passes.empty()) shader->passes.push_back(std::move(common));
    LoadedShaders().push_back(shader.get());
    return shader;
}

Shader::~Shader() {
    std::erase(LoadedShaders(), this);
    if (Graphics* graphics = Graphics::Current()) graphics->Forget(*this);
}

bool Shader::HasProperty(PropertyId property) const {
    return std::ranges::find(properties, property, &Property::id) != properties.end();
}

Material::Material(Shader* shader) : shader(shader) {
    if (shader) SetName(shader->Name());
}

std::unique_ptr<Material> Material::Copy() const {
    auto copy = std::make_unique<Material>(shader.Get());
    copy->SetName(Name());
    copy->values = values;
    return copy;
}

void Material::Set(PropertyId property, const PropertyValue& value) {
    if (!HasProperty(property)) return;
    const auto found = std::ranges::find(values, property, &std::pair<PropertyId, PropertyValue>::first);
    if (found == values.end()) {
        values.emplace_back(property, value);
    } else {
        found->second = value;
    }
}

const PropertyValue* Material::Find(PropertyId property) const {
    const auto found = std::ranges::find(values, property, &std::pair<PropertyId, PropertyValue>::first);
    if (found != values.end()) return &found->second;
    if (!shader) return nullptr;
    const auto initial = std::ranges::find(shader->properties, property, &Shader::Property::id);
    return initial == shader->properties.end() ? nullptr : &initial->initial;
}

}  // namespace Engine
