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

// The named references of a template, on its root object, by which code finds the parts of a window. Missing
// and destroyed objects, and those of another type, are null. Keys are exact; the first of equal ones counts.
class ReferenceCollector : public Behaviour {
public:
    Object* Get(std::string_view key) const;
    // Returns the referenced object itself.
    template <class T>
    T* Get(std::string_view key) const {
        return dynamic_cast<T*>(Get(key));
    }
    // Returns a behaviour of the referenced object.
    template <class T>
    T* GetComponent(std::string_view key) const {
        const SceneObject* object = Get<SceneObject>(key);
        return object ? object->Get<T>() : nullptr;
    }
    // Returns a behaviour of the referenced object or, if T isn't a behaviour, the object itself.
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
