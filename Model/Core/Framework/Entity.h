#pragma once

#include "Model/Core/Framework/ComponentFactory.h"

namespace Framework {

// A component that owns others, at most one of each class, and disposes them with itself.
template <class Layer>
class Entity : public ComponentWithId<Layer> {
    using Base = ComponentWithId<Layer>;

public:
    using Base::Base;

    // Throws std::logic_error if there is one of this class already.
    template <class K, class... A>
    K& AddComponent(A... arguments) {
        const ComponentClass& type = ClassOf<K>();
        CheckFree(type);
        K* made = ComponentFactory<Layer>::template CreateWithParent<K, A...>(this, std::move(arguments)...);
        if (!made) throw std::runtime_error("AddComponent, can't create " + std::string(type.name));
        components.push_back({&type, made, made->InstanceId()});
        return *made;
    }
    Component<Layer>& AddComponent(const ComponentClass& type);
    Component<Layer>& AddComponent(Component<Layer>& component);

    template <class K>
    K* GetComponent() const {
        return static_cast<K*>(GetComponent(ClassOf<K>()));
    }
    Component<Layer>* GetComponent(const ComponentClass& type) const;
    std::vector<Component<Layer>*> GetComponents() const;

    template <class K>
    void RemoveComponent() {
        RemoveComponent(ClassOf<K>());
    }
    void RemoveComponent(const ComponentClass& type);

    void Dispose() override;
    void BeginSerialize() override;
    void EndDeSerialize() override;

private:
    struct Entry {
        const ComponentClass* type;
        Component<Layer>* component;
        // The instance id when it was added. The object may have been disposed and reused by another owner.
        std::int64_t life;
        bool IsOurs() const { return component->InstanceId() == life; }
    };
    void CheckFree(const ComponentClass& type) const;

    std::vector<Entry> components;
};

}  // namespace Framework
