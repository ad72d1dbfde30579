#pragma once

#include <deque>
#include <memory>

#include "Model/Core/Framework/Component.h"

namespace Framework {

// Keeps disposed components and hands them out again, the oldest first. It owns the memory of everything that
// it ever handed out, and gives it back only with the layer's roots.
template <class Layer>
class ObjectPool {
public:
    ObjectPool() = default;
    ~ObjectPool();
    ObjectPool(const ObjectPool&) = delete;

    template <class T>
    T& Fetch() {
        return static_cast<T&>(Fetch(ClassOf<T>()));
    }
    // Registered and alive, with a new instance id.
    Component<Layer>& Fetch(const ComponentClass& type);
    void Recycle(Component<Layer>& component);

private:
    std::deque<Component<Layer>*>& Waiting(const ComponentClass& type);

    std::vector<std::deque<Component<Layer>*>> waiting;  // by the class' index
    std::vector<std::unique_ptr<Component<Layer>>> all;
};

}  // namespace Framework
