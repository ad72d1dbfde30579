#pragma once

#include <variant>

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"
#include "Engine/Render/Texture.h"

namespace Engine {

// The name of a material property, as a small number that is the same for the whole run.
class PropertyId {
public:
    PropertyId(std::string_view name);
    PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
    explicit PropertyId(int id) : id(id) {}
    const std::string& Name() const;
    int Number() const { return id; }
    bool operator==(const PropertyId&) const = default;

private:
    int id;
};

using PropertyValue = std::variant<float, int, Color, Vector3, Handle<Texture>>;

// A named program with passes and properties. "UI/Default", "Unlit/Texture", "World/Figure",
// "World/Ground" and "World/Sky" always exist; others can be found only while a loaded asset refers to
// them.
class Shader : public Asset {
public:
    static Shader* Find(std::string_view name);
    // Parses a shader file, see Shaders.md. Logs an error and returns null if it is invalid. The code is
    // compiled when it is first used.
    static std::unique_ptr<Shader> FromText(std::string_view text);
    ~Shader() override;

    int PassCount() const { return static_cast<int>(passes.size()); }

private:
    friend class DevicePrograms;
    friend class Material;
    struct Property {
        PropertyId id;
        PropertyValue initial;
    };
    Shader() = default;
    const PropertyValue* Initial(PropertyId property) const;
    std::vector<Property> properties;
    std::vector<std::string> passes;  // source code
};

// A shader with values for its properties. Setting a property that the shader lacks does nothing.
class Material : public Asset {
public:
    explicit Material(Shader* shader);
    std::unique_ptr<Material> Copy() const;

    Shader* GetShader() const { return shader.Get(); }
    void SetShader(Shader* value) { shader = value; }
    // Converts between float and int, and from Vector3 to vec4. Ignores other values of a wrong type.
    void Set(PropertyId property, PropertyValue value);
    // Returns the shader's initial value if the property wasn't set, and zero if it has another type.
    template <class T>
    T Get(PropertyId property) const {
        const PropertyValue* value = Find(property);
        const T* found = value ? std::get_if<T>(value) : nullptr;
        return found ? *found : T{};
    }
    // Returns the property's value, or null if the shader lacks it.
    const PropertyValue* Find(PropertyId property) const;
    Texture* MainTexture() const { return Get<Handle<Texture>>("_MainTex").Get(); }
    void SetMainTexture(Texture* texture) { Set("_MainTex", Handle<Texture>(texture)); }

private:
    friend class DevicePrograms;

    Handle<Shader> shader;
    std::vector<std::pair<PropertyId, PropertyValue>> values;
};

}  // namespace Engine
