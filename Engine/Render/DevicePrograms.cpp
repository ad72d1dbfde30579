/*
 * Builds GLSL programs around the short pixel snippets that shaders supply, and selects them for
 * drawing. A snippet defines Pixel(); the constants below add the version line, inputs, uniforms
 * and main() around it, in one variant for canvases and one for the world. Use() gets a shader's
 * programs from Find(), which has Make() compile all passes the first time and afterwards answers
 * from the cache until Forget(). Use() then sets uniforms and binds textures, and remembers where
 * the veil and tint of that program are, so SetLights() has to come after a successful Use().
 */
#include "Engine/Render/DevicePrograms.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {

// Dividing by half the screen's size turns layout units into clip space: with _HalfScreen.x = 500,
// x = 250 becomes 0.5. The colour leaves here multiplied by its opacity, so Pixel() has to return
// premultiplied colours, too.
constexpr const char* canvasVertexCode = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec2 partPlace;
uniform vec2 _HalfScreen;
out vec2 uv;
out vec4 color;
out vec2 place;
out vec2 part;
void main() {
    gl_Position = vec4(position / _HalfScreen, 0.0, 1.0);
    uv = texturePlace;
    color = vec4(tint.rgb * tint.a, tint.a);
    place = position;
    part = partPlace;
}
)";
constexpr const char* canvasPixelBegin = R"(#version 300 es
precision highp float;
in vec2 uv;
in vec4 color;
in vec2 place;
in vec2 part;
uniform sampler2D _MainTex;
uniform vec4 _MainTexSize;
uniform float _Time;
out vec4 result;
#line 1
)";
// The leading line break keeps main() intact if the snippet ends in a // comment without a line
// break.
constexpr const char* canvasPixelEnd = R"(
void main() { result = Pixel(); }
)";

// With std140, the layout is the same in every program: a matrix of 64 bytes and ten vectors of
// 16, 224 bytes in all. The data in the uniform buffer must keep this order.
constexpr const char* viewCode = R"(
layout(std140) uniform View {
    mat4 _ToClip;
    vec4 _Eye, _Viewer, _Key, _Rim, _Shine, _ShineCut, _Ambient, _Fog, _FogRange, _Outline;
};
)";
// Distances are taken before the point is lowered by the square of its horizontal distance: with
// _FogRange.z = 0.001, a point 100 units away sinks by 10. The fog grows linearly from the
// distance _FogRange.x: if that is 50 and _FogRange.y is 0.02, it reaches half its strength at 75.
// If _Eye.w is 0, outlines don't widen with distance, and all points share the direction _Viewer
// to the eye.
constexpr const char* worldVertexCode = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 facing;
layout(location = 4) in vec4 outward;
out vec2 uv;
out vec4 color;
out vec4 normal;
out vec3 toEye;
out vec3 light;
void main() {
    vec3 point = position, way = point - _Eye.xyz;
    float far = length(way);
    point.y -= _FogRange.z * dot(way.xz, way.xz);
#ifdef OUTLINE
    float tall = _Outline.z + far * _Eye.w;
    point += outward.xyz * (_Outline.x * tall * tint.a) + way * (_Outline.y * tall / far);
#endif
    gl_Position = _ToClip * vec4(point, 1.0);
    uv = texturePlace;
    color = tint;
    normal = facing;
    toEye = _Eye.w > 0.0 ? -way / far : _Viewer.xyz;
    float smoothness = dot(facing.xyz, outward.xyz);
    light = vec3(0.35 + 0.65 * smoothstep(0.15, 0.75, tint.r),
                 0.85 * smoothstep(0.25, 0.6, tint.r) * smoothstep(0.94, 0.96, smoothness),
                 _FogRange.w * _Fog.a * clamp((far - _FogRange.x) * _FogRange.y, 0.0, 1.0));
}
)";
// Here place and part are plain globals, so that snippets can use the same names as on canvases.
// Fog and veil take effect only if the snippet calls InFog() or Veiled(). The fog is mixed in
// first, so the veil covers it as well.
constexpr const char* worldPixelBegin = R"(
in vec2 uv;
in vec4 color;
in vec4 normal;
in vec3 toEye;
in vec3 light;  // light on the surface, strength of the rim light, opacity of the fog
uniform sampler2D _MainTex;
uniform vec4 _MainTexSize;
uniform float _Time;
vec2 place, part;
out vec4 result;
uniform vec4 _Veil, _Tint;
vec3 Veiled(vec3 seen) { return mix(seen, _Veil.rgb, _Veil.a); }
vec3 InFog(vec3 seen) { return Veiled(mix(seen, _Fog.rgb, light.z)); }
#line 1
)";
// Unlike on canvases, place is in pixels of the render target here, and part is just the texture
// coordinate.
constexpr const char* worldPixelEnd = R"(
void main() { place = gl_FragCoord.xy; part = uv; result = Pixel(); }
)";

// Doesn't check for errors: a shader that failed to compile makes linking fail, which Make()
// notices.
GLuint Compile(GLenum kind, const std::string& code) {
    const GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    return shader;
}

// Returns the first line of the log, or the whole log if it has no line break, cut off after 999
// characters.
std::string CompileError(GLuint shader) {
    char text[1000] = "";
    glGetShaderInfoLog(shader, sizeof(text), nullptr, text);
    const std::string all = text;
    return all.substr(0, all.find('\n'));
}

// Merges several lambdas into one object, so that std::visit picks the one whose parameter fits
// the value's type.
template <class... F>
struct Visitor : F... {
    using F::operator()...;
};
template <class... F>
Visitor(F...) -> Visitor<F...>;  // needed by clang 16, which builds the fuzz targets

}  // namespace

// Needs the graphics context to be current still. Programs that failed have the id 0, which
// glDeleteProgram ignores.
DevicePrograms::~DevicePrograms() {
    for (const auto& [shader, passes] : programs) {
        for (const Program& program : passes) glDeleteProgram(program.id);
    }
}

// A shader can have been compiled for both kinds of drawing, or for neither. The next Use() would
// compile it again.
void DevicePrograms::Forget(const Shader& shader) {
    for (const Drawing drawing : {Drawing::Canvases, Drawing::World}) {
        const auto found = programs.find({shader.InstanceId(), drawing});
        if (found == programs.end()) continue;
        for (const Program& program : found->second) glDeleteProgram(program.id);
        programs.erase(found);
    }
}

// On failure, the result keeps its default id 0. Uniforms that a program lacks or doesn't use get
// the location -1, which glUniform calls ignore, so both kinds of drawing can share this code.
DevicePrograms::Program DevicePrograms::Make(const Shader& shader, const std::string& vertexCode,
                                             const std::string& pixelCode) {
    Program made;
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexCode);
    const GLuint pixel = Compile(GL_FRAGMENT_SHADER, pixelCode);
    const GLuint id = glCreateProgram();
    glAttachShader(id, vertex);
    glAttachShader(id, pixel);
    glLinkProgram(id);
    GLint fine = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &fine);
    if (fine) {
        made.id = id;
        made.halfScreen = glGetUniformLocation(id, "_HalfScreen");
        made.mainTextureSize = glGetUniformLocation(id, "_MainTexSize");
        made.time = glGetUniformLocation(id, "_Time");
        made.veil = glGetUniformLocation(id, "_Veil");
        made.tint = glGetUniformLocation(id, "_Tint");
        const GLuint view = glGetUniformBlockIndex(id, "View");
        // Canvas programs have no View block.
        if (view != GL_INVALID_INDEX) glUniformBlockBinding(id, view, ViewBinding);
        // Adds an entry even for properties the program doesn't use, as Use() looks them up by the
        // same index.
        for (const Shader::Property& property : shader.properties) {
            made.properties.push_back(glGetUniformLocation(id, property.id.Name().c_str()));
        }
    } else {
        WriteLog(LogLevel::Error, "Shader '" + shader.Name() + "' doesn't compile: " + CompileError(pixel));
        glDeleteProgram(id);
    }
    // A linked program keeps its attached shaders alive, so this only marks them for deletion
    // along with it.
    glDeleteShader(vertex);
    glDeleteShader(pixel);
    return made;
}

const std::vector<DevicePrograms::Program>& DevicePrograms::Find(const Shader& shader, Drawing drawing) {
    const auto [found, isNew] = programs.try_emplace({shader.InstanceId(), drawing});
    std::vector<Program>& made = found->second;
    // Failed passes are kept as well, so a broken shader is neither compiled nor logged again in
    // each frame.
    if (!isNew) return made;
    for (const std::string& code : shader.passes) {
        if (drawing == Drawing::Canvases) {
            made.push_back(Make(shader, canvasVertexCode, canvasPixelBegin + code + canvasPixelEnd));
            continue;
        }
        const std::string version = "#version 300 es\nprecision highp float;\n";
        // The second pass draws outlines.
        const std::string outline = made.empty() ? "" : "#define OUTLINE\n";
        // GLSL requires the version line to come first, so the outline switch goes after it. Only
        // the vertex code sees the switch.
        made.push_back(Make(shader, version + outline + viewCode + worldVertexCode,
                            version + viewCode + worldPixelBegin + code + worldPixelEnd));
    }
    return made;
}

// All checks come before the first device call: if this returns false, the previous program and
// its uniforms stay as they were.
bool DevicePrograms::Use(const Material& material, int pass, const Texture* mainTexture, Vector2 halfScreen,
                         DeviceTextures& textures, Drawing drawing) {
    const Shader* shader = material.GetShader();
    if (!shader) return false;
    const std::vector<Program>& passes = Find(*shader, drawing);
    if (pass < 0 || pass >= static_cast<int>(passes.size())) return false;
    const Program& program = passes[static_cast<std::size_t>(pass)];
    if (program.id == 0) return false;

    glUseProgram(program.id);
    glUniform2f(program.halfScreen, halfScreen.x, halfScreen.y);
    glUniform1f(program.time, Application::Current().clock.RealSeconds());
    if (mainTexture) {
        const auto w = static_cast<float>(mainTexture->Width()),
                   h = static_cast<float>(mainTexture->Height());
        // A texture of 256 x 128 gives (1/256, 1/128, 256, 128), so snippets can step by whole
        // texels without dividing.
        glUniform4f(program.mainTextureSize, 1 / w, 1 / h, w, h);
    }
    // Only textures the program really uses take up a unit. _MainTex is never assigned here, as
    // samplers refer to unit 0 after linking.
    int unit = 1;  // 0 is the main texture's
    // Property 0 is left out; the main texture comes from the caller instead.
    for (std::size_t i = 1; i < shader->properties.size(); ++i) {
        const GLint place = program.properties[i];
        if (place < 0) continue;
        const PropertyValue* value = material.Find(shader->properties[i].id);
        std::visit(Visitor{[&](float x) { glUniform1f(place, x); }, [&](int x) { glUniform1i(place, x); },
                           [&](const Color& c) { glUniform4f(place, c.r, c.g, c.b, c.a); },
                           [&](const Vector3& v) { glUniform4f(place, v.x, v.y, v.z, 0); },
                           [&](const Handle<Texture>& texture) {
                               textures.Bind(texture.Get(), unit);
                               glUniform1i(place, unit++);
                           }},
                   *value);
    }
    textures.Bind(mainTexture, 0);
    // Locations are only valid for the program they were asked from, so they change with each
    // selection.
    veil = program.veil;
    tint = program.tint;
    return true;
}

void DevicePrograms::SetLights(const Color& newVeil, const Color& newTint) const {
    glUniform4f(veil, newVeil.r, newVeil.g, newVeil.b, newVeil.a);
    glUniform4f(tint, newTint.r, newTint.g, newTint.b, newTint.a);
}

}  // namespace Engine
