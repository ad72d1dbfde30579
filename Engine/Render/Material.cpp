/*
 * Turns shader text into passes and properties, and stores material values for them. Property
 * names become small numbers in a global table, so that lookups compare numbers rather than
 * strings. Shader::FromText registers each valid shader in a global list, where Shader::Find looks
 * it up by name, and the destructor removes it. A Material consults its shader's properties to
 * accept or convert a value in Set, and falls back on their initial values in Find.
 */
#include "Engine/Render/Material.h"

#include "Engine/Core/Log.h"
#include "Engine/Render/Graphics.h"
#include "Engine/Scene/Fields.h"

namespace Engine {
namespace {

// An id is the index of its name in `names`. The pointers refer to keys in `ids`, which stay in
// place when an unordered_map grows, so entries must never be erased.
struct PropertyNames {
    std::unordered_map<std::string, int> ids;
    std::vector<const std::string*> names;
};
PropertyNames& Names() {
    static PropertyNames names;
    return names;
}

// Holds plain pointers without ownership. The static array of built-in shaders in Find is
// completed after this list, and so destroyed before it: the shaders' destructors can still erase
// themselves from it.
std::vector<Shader*>& LoadedShaders() {
    static std::vector<Shader*> shaders;
    return shaders;
}

// Built-in shaders.
constexpr std::string_view interfaceShader = R"(shader UI/Default
vec4 Pixel() { return texture(_MainTex, uv) * color; }
)";
constexpr std::string_view textureShader = R"(shader Unlit/Texture
vec4 Pixel() { return vec4(texture(_MainTex, uv).rgb, 1.0); }
)";

// Cel shading, to match the style of the windows: each surface has one tone in four shades with sharp edges
// between them. A texture may contain them side by side (`_Shades`): base, shadow, highlight, outline. For
// other textures they are computed.
constexpr std::string_view figureShader = R"(shader World/Figure
uniform float _Solid = 1;
uniform float _Shades;
uniform vec4 _FlashColor = 1, 1, 1, 1;
uniform float _ChangeCol;
uniform float _Part1Dead;
uniform float _Part2Dead;
uniform float _Part3Dead;
uniform float _Part4Dead;
uniform float _Part5Dead;
uniform float _Part6Dead;
uniform float _Part7Dead;
uniform float _Part1ChangeCol;
uniform float _Part2ChangeCol;
uniform float _Part3ChangeCol;
uniform float _Part4ChangeCol;
uniform float _Part5ChangeCol;
uniform float _Part6ChangeCol;
uniform float _Part7ChangeCol;

// Reads a single texel: filtering would take most of the time of a software renderer.
vec3 Exact(float place) {
    return texelFetch(_MainTex, ivec2((uv + vec2(place, 0.0)) * _MainTexSize.zw), 0).rgb;
}
vec3 Shade(float place, vec3 base, vec3 guess) { return _Shades > 0.5 ? Exact(place) : base * guess; }
// Returns 0 below the border and 1 above it, with a transition that is a pixel or two wide.
float Past(float x, float border, float sharpness) { return clamp((x - border) * sharpness, 0.0, 1.0); }

pass
vec4 Pixel() {
    vec3 base = texture(_MainTex, uv).rgb;
    vec3 dark = mix(Shade(0.25, base, vec3(0.62, 0.56, 0.66)), base, 0.18);
    vec3 deep = Shade(0.75, base, vec3(0.2, 0.16, 0.26));
    vec3 bright = Shade(0.5, base, vec3(1.35));
    vec3 N = normalize(normal.xyz);
    float facing = dot(N, toEye), reaches = (dot(N, _Key.xyz) * 0.5 + 0.5) * light.x;
    float lit = Past(reaches, 0.455, 33.0);
    vec3 seen = mix(mix(dark, deep, 0.35), mix(dark, base, lit), Past(reaches, 0.26, 33.0));
    float shine = Past(dot(N, _Shine.xyz), 0.885, 66.0) * (1.0 - Past(dot(N, _ShineCut.xyz), 0.90, 66.0));
    seen = mix(seen, bright, color.g * lit * 0.9 * shine);
    seen = mix(seen, vec3(1.0, 0.8, 0.5), light.y * Past(0.48 - facing, 0.0, 16.0) * Past(dot(N, _Rim.xyz), 0.24, 10.0));
    seen = mix(seen * _Ambient.rgb, mix(base, bright, Past(facing, 0.2, 1.4)), color.b);
    seen += _FlashColor.rgb * (max(_ChangeCol, normal.w) * (0.8 - 0.5 * facing));
    seen = mix(seen, _Tint.rgb, _Tint.a * mix(_Tint.a * _Tint.a, 1.0, Past(0.8 - facing, 0.0, 2.5)));
    return vec4(InFog(seen), 1.0);
}

pass
vec4 Pixel() {
    vec3 ink = Shade(0.75, Exact(0.0), vec3(0.2, 0.16, 0.26)) * _Ambient.rgb;
    return vec4(InFog(mix(ink, _Tint.rgb, 0.8 * _Tint.a * _Tint.a * _Tint.a)), 1.0);
}
)";
// Unlit: the ground, and distant backgrounds.
constexpr std::string_view groundShader = R"(shader World/Ground
uniform float _Solid = 1;
vec4 Pixel() { return vec4(InFog(texture(_MainTex, uv).rgb * _Ambient.rgb), 1.0); }
)";

// Unlit, and not affected by fog.
constexpr std::string_view skyShader = R"(shader World/Sky
uniform float _Solid = 1;
vec4 Pixel() { return vec4(Veiled(texture(_MainTex, uv).rgb), 1.0); }
)";

// Skips blanks, then cuts off the text up to the next blank, ';' or '=', which stays in `text`.
// Treating '\r' as a blank makes Windows line ends harmless. From "_Solid = 1;" it returns
// "_Solid" and leaves " = 1;". The result is empty if a delimiter comes first or nothing is left.
std::string_view TakeWord(std::string_view& text) {
    const auto isSpace = [](char c) { return c == ' ' || c == '\t' || c == '\r'; };
    while (!text.empty() && isSpace(text.front())) text.remove_prefix(1);
    std::size_t end = 0;
    while (end < text.size() && !isSpace(text[end]) && text[end] != ';' && text[end] != '=') ++end;
    const std::string_view word = text.substr(0, end);
    text.remove_prefix(end);
    return word;
}

std::optional<PropertyValue> ZeroOf(std::string_view type) {
    if (type == "float") return 0.0f;
    if (type == "int") return 0;
    if (type == "vec4") return Color{0, 0, 0, 0};
    if (type == "sampler2D") return Handle<Texture>();
    return std::nullopt;
}

// Parses a value of the type that `value` has already.
bool ReadValue(PropertyValue& value, std::string_view text) {
    float numbers[4];
    if (auto* color = std::get_if<Color>(&value)) {
        if (const auto named = Color::Parse(text)) {
            *color = *named;
            return true;
        }
        if (!ReadNumbers(text, numbers, 4)) return false;
        *color = {numbers[0], numbers[1], numbers[2], numbers[3]};
        return true;
    }
    // Textures can't have an initial value in the text: they keep the empty handle from ZeroOf.
    if (std::holds_alternative<Handle<Texture>>(value) || !ReadNumbers(text, numbers, 1)) return false;
    if (auto* number = std::get_if<float>(&value)) *number = numbers[0];
    if (auto* number = std::get_if<int>(&value)) *number = static_cast<int>(numbers[0]);
    return true;
}

}  // namespace

PropertyId::PropertyId(std::string_view name) {
    PropertyNames& all = Names();
    // The size is read before the insertion, so a new name gets the next free index: the first is
    // 0, the second 1. For a known name, nothing is inserted and the old number is kept.
    const auto [entry, isNew] = all.ids.try_emplace(std::string(name), static_cast<int>(all.names.size()));
    if (isNew) all.names.push_back(&entry->first);
    id = entry->second;
}

// Throws std::out_of_range for a number that no name has received, which is possible with the
// constructor from int.
const std::string& PropertyId::Name() const { return *Names().names.at(static_cast<std::size_t>(id)); }

Shader* Shader::Find(std::string_view name) {
    // Created by the first call and kept until exit. This must come before the search, as FromText
    // adds these shaders to the list that is searched.
    static const auto builtIn =
        std::array{FromText(interfaceShader), FromText(textureShader), FromText(figureShader),
                   FromText(groundShader), FromText(skyShader)};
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
        // Lines before the first `pass` are shared code; later ones, uniforms included, go to the
        // latest pass.
        std::string& code = shader->passes.empty() ? common : shader->passes.back();
        if (shader->Name().empty()) {
            const std::string_view name = TakeWord(rest);
            if (first != "shader" || name.empty()) return refuse("the first line must be 'shader NAME'");
            shader->SetName(std::string(name));
            code += '\n';
        } else if (first == "pass") {
            shader->passes.push_back(common + "#line " + std::to_string(line + 1) + '\n');
        } else if (first == "uniform") {
            const std::string_view type = TakeWord(rest), name = TakeWord(rest);
            auto initial = ZeroOf(type);
            if (!initial || name.empty())
                return refuse("expected 'uniform TYPE NAME' with type float, int, vec4 or sampler2D");
            const auto equals = rest.find('='), end = rest.find(';');
            // Without '=', find returns npos, the largest value, and the condition fails. Without
            // ';', the value extends to the end of the line. In " = 1;" `equals` is 1 and `end` is
            // 4, so " 1" is parsed.
            if (equals < end && !ReadValue(*initial, rest.substr(equals + 1, end - equals - 1)))
                return refuse("invalid value for type " + std::string(type));
            shader->properties.push_back({name, *initial});
            // The initial value is left out of the code, as GLSL ES doesn't allow one for
            // uniforms. It is kept in `properties` only.
            code.append("uniform ").append(type).append(" ").append(name).append(";\n");
        } else {
            code.append(whole) += '\n';
        }
    }
    if (shader->Name().empty()) {
        WriteLog(LogLevel::Error, "A shader file is empty");
        return nullptr;
    }
    if (shader->passes.empty()) shader->passes.push_back(std::move(common));
    // Registered only after the whole text was accepted, so Find never returns a shader that was
    // refused.
    LoadedShaders().push_back(shader.get());
    return shader;
}

Shader::~Shader() {
    std::erase(LoadedShaders(), this);
    // The device may be gone already, for example when the built-in shaders are destroyed at exit.
    if (Graphics* graphics = Graphics::Current()) graphics->Forget(*this);
}

const PropertyValue* Shader::Initial(PropertyId property) const {
    const auto found = std::ranges::find(properties, property, &Property::id);
    return found == properties.end() ? nullptr : &found->initial;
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

// Accepts a value only if the shader declares the property, whose initial value stands for its
// type. An int 1 for the float `_Solid` becomes 1.0, and a float 2.9 for an int property becomes
// 2. A Vector3 for a vec4 is stored as a Vector3.
void Material::Set(PropertyId property, PropertyValue value) {
    if (!shader) return;
    const PropertyValue* initial = shader->Initial(property);
    if (!initial) return;
    const bool isVector = std::holds_alternative<Vector3>(value) && std::holds_alternative<Color>(*initial);
    if (const auto* number = std::get_if<int>(&value); number && std::holds_alternative<float>(*initial)) {
        value = static_cast<float>(*number);
    } else if (const auto* other = std::get_if<float>(&value);
               other && std::holds_alternative<int>(*initial)) {
        value = static_cast<int>(*other);
    } else if (value.index() != initial->index() && !isVector) {
        return;
    }
    const auto found = std::ranges::find(values, property, &std::pair<PropertyId, PropertyValue>::first);
    if (found == values.end()) {
        values.emplace_back(property, std::move(value));
    } else {
        found->second = std::move(value);
    }
}

// The pointer is valid until the next Set, which may replace the value or move the list as it
// grows.
const PropertyValue* Material::Find(PropertyId property) const {
    const auto found = std::ranges::find(values, property, &std::pair<PropertyId, PropertyValue>::first);
    if (found != values.end()) return &found->second;
    return shader ? shader->Initial(property) : nullptr;
}

}  // namespace Engine
