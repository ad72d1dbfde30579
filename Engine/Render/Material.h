#pragma once

#include <variant>

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"
#include "Engine/Render/Texture.h"

namespace Engine {

// A named program with passes and properties. "UI/Default" and "Unlit/Texture" always exist; others can be found only
// while something loaded refers to them.
class Shader : public Asset {
public:
    static Shader* Find(std::string_view name);
    virtual bool HasProperty(std::string_view property) const = 0;
};

// A shader with values for its properties. Setting a property that the shader lacks does nothing.
class Material : public Asset {
public:
    using Value = std::variant<float, int, Color, Vector3, Handle<Texture>>;

    explicit Material(Shader* shader) : shader(shader) {}
    std::unique_ptr<Material> Copy() const;

    Shader* GetShader() const { return shader.Get(); }
    void SetShader(Shader* value) { shader = value; }
    void Set(std::string_view property, Value value);
    template <class T>
    T Get(std::string_view property) const {
        const auto found = values.find(property);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : T{};
    }
    Texture* MainTexture() const { return Get<Handle<Texture>>("_MainTex").Get(); }
    void SetMainTexture(Texture* texture) { Set("_MainTex", Handle<Texture>(texture)); }

private:
    Handle<Shader> shader;
    std::map<std::string, Value, std::less<>> values;
};

}  // namespace Engine
