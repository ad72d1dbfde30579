#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Engine/Scene/Fields.h"

namespace Engine {

struct ReferenceCollectorData {
    std::string key;
    Handle<Object> gameObject;
};
void CopyField(ReferenceCollectorData& to, const ReferenceCollectorData& from, const Cloning& cloning);

// The named references of a template, on its root object: code finds the parts of a window through it. What
// is missing, of another type or destroyed reads none. Keys are exact; the first of equal ones wins.
class ReferenceCollector : public Behaviour {
public:
    Object* Get(std::string_view key) const;
    // The entry itself, when it is a T.
    template <class T>
    T* Get(std::string_view key) const {
        return dynamic_cast<T*>(Get(key));
    }
    // The T on the entry's object.
    template <class T>
    T* GetComponent(std::string_view key) const {
        const SceneObject* object = Get<SceneObject>(key);
        return object ? object->Get<T>() : nullptr;
    }
    // Whichever of the two suits a T: behaviours stand on objects, everything else is the entry itself.
    template <class T>
    T* Find(std::string_view key) const {
        if constexpr (std::is_base_of_v<Behaviour, T>) {
            return GetComponent<T>(key);
        } else {
            return Get<T>(key);
        }
    }

    void Add(std::string key, Object& object) { data.push_back({std::move(key), &object}); }
    const std::vector<ReferenceCollectorData>& Data() const { return data; }
    void Describe(Fields& fields) override { fields("data", data); }

private:
    std::vector<ReferenceCollectorData> data;
};

}  // namespace Engine
