#pragma once

#include <charconv>
#include <string_view>

#include "Engine/Core/Maths.h"
#include "Engine/Scene/SceneObject.h"

// The settings of behaviours. A behaviour lists them in `Describe`; templates can then set them, and clones
// copy them:
//
//   void Describe(Fields& fields) override { fields("color", color)("target", target); }
//
// To support a type, declare `ReadField(T&, text, reader)` in its namespace, and `CopyField(T& to, const T&
// from, cloning)` if assignment isn't enough. Without a ReadField, the setting is copied, but templates can't
// set it.
namespace Engine {

// Copies trees of objects. References within the tree then point into the copy.
class Cloning {
public:
    static std::unique_ptr<SceneObject> Copy(const SceneObject& original);
    template <class T>
    T* CopyOf(T* object) const {
        return object && object->cloneRun == run ? static_cast<T*>(object->clone) : object;
    }

private:
    std::unique_ptr<SceneObject> CopyTree(const SceneObject& original);
    void CopySettings(const SceneObject& original);
    void RememberCopy(const Object& original, Object& copy) const;
    std::uint32_t run = 0;
};

class FieldReader {
public:
    virtual ~FieldReader() = default;
    // Calls `set` with the template's object of this name, after the whole template has been built. `set`
    // returns false if the object is unsuitable.
    virtual void AddReference(std::string_view name, std::function<bool(SceneObject&)> set) = 0;
    // Returns the asset of this name for which `fits` returns true, or null.
    virtual Object* FindAsset(std::string_view name, bool (*fits)(const Object&)) = 0;
};

bool ReadField(bool& value, std::string_view text, FieldReader&);
bool ReadField(float& value, std::string_view text, FieldReader&);
bool ReadField(std::string& value, std::string_view text, FieldReader&);
bool ReadField(Vector2& value, std::string_view text, FieldReader&);  // "x, y", or one number for both
bool ReadField(Vector3& value, std::string_view text, FieldReader&);
bool ReadField(Color& value, std::string_view text, FieldReader&);  // "#RRGGBB", or four numbers
// Removes white space at both ends.
std::string_view Trim(std::string_view text);
// Parses exactly `count` numbers, at most four ("1, 2.5"). If that fails, `values` stays unchanged.
bool ReadNumbers(std::string_view text, float* values, int count);
// Parses the widths of four edges, or a single number for all of them.
bool ReadEdges(std::string_view text, float* edges);

template <std::integral T>
bool ReadField(T& value, std::string_view text, FieldReader&) {
    T read{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    if (error != std::errc{} || end != text.data() + text.size()) return false;
    value = read;
    return true;
}

// To support an enumeration, list the names that templates use, in the order of its values from 0:
//   template <>
//   struct EnumNames<Direction> {
//       static constexpr std::string_view names[] = {"Left", "Right"};
//   };
template <class T>
struct EnumNames;
template <class T>
requires std::is_enum_v<T>
bool ReadField(T& value, std::string_view text, FieldReader&) {
    int index = 0;
    for (std::string_view name : EnumNames<T>::names) {
        if (name == text) {
            value = static_cast<T>(index);
            return true;
        }
        ++index;
    }
    return false;
}

template <class T>
requires std::same_as<T, SceneObject> || std::derived_from<T, Behaviour>
bool ReadField(Handle<T>& value, std::string_view text, FieldReader& reader) {
    reader.AddReference(text, [&value](SceneObject& object) {
        if constexpr (std::same_as<T, SceneObject>) {
            value = &object;
        } else {
            value = object.Get<T>();
        }
        return static_cast<bool>(value);
    });
    return true;
}

template <class T>
concept ReadableField = requires(T& value, std::string_view text, FieldReader& reader) {
    ReadField(value, text, reader);
};

// "a | b | c"
template <ReadableField T>
bool ReadField(std::vector<T>& values, std::string_view text, FieldReader& reader) {
    // Resize first: references keep pointers to the elements until the template is complete.
    values.assign(static_cast<std::size_t>(std::ranges::count(text, '|')) + 1, T{});
    for (T& value : values) {
        const auto bar = std::min(text.find('|'), text.size());
        if (!ReadField(value, Trim(text.substr(0, bar)), reader)) return false;
        text.remove_prefix(std::min(bar + 1, text.size()));
    }
    return true;
}

template <class T>
void CopyField(T& to, const T& from, const Cloning&) {
    to = from;
}
template <class T>
void CopyField(Handle<T>& to, const Handle<T>& from, const Cloning& cloning) {
    to = cloning.CopyOf(from.Get());
}
template <class T>
void CopyField(std::vector<T>& to, const std::vector<T>& from, const Cloning& cloning) {
    to.resize(from.size());
    for (std::size_t i = 0; i < from.size(); ++i) CopyField(to[i], from[i], cloning);
}

struct FieldType {
    // Returns false if the text is invalid.
    bool (*read)(void* value, std::string_view text, FieldReader& reader);
    void (*copy)(void* to, const void* from, const Cloning& cloning);
};

class Fields {
public:
    template <class T>
    Fields& operator()(std::string_view name, T& value) {
        static constexpr FieldType type{
            [](void* field, std::string_view text, FieldReader& reader) {
                if constexpr (requires(T & value) { ReadField(value, text, reader); }) {
                    return ReadField(*static_cast<T*>(field), text, reader);
                } else {
                    return false;
                }
            },
            [](void* to, const void* from, const Cloning& cloning) {
                CopyField(*static_cast<T*>(to), *static_cast<const T*>(from), cloning);
            }};
        Visit(name, &value, type);
        return *this;
    }

protected:
    ~Fields() = default;
    virtual void Visit(std::string_view name, void* value, const FieldType& type) = 0;
};

}  // namespace Engine
