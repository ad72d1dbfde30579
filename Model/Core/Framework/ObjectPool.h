#pragma once

#include <deque>
#include <memory>

#include "Model/Core/Framework/Component.h"

namespace Framework {

// Reuses the memory of disposed components, the oldest first, and frees it only when the layer closes. A
// component may be disposed while one of its methods is running, so the last few aren't reused yet.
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
    // Returns a live component with a new instance id, registered with the EventSystem.
    Component<Layer>& Fetch(const ComponentClass& type);
    void Recycle(Component<Layer>& component);

    static constexpr std::size_t AlwaysWaiting = 16;  // per class, not reused yet

private:
    std::deque<Component<Layer>*>& Waiting(const ComponentClass& type);

    std::vector<std::deque<Component<Layer>*>> waiting;  // by class index
    std::vector<std::unique_ptr<Component<Layer>>> all;
};

}  // namespace Framework
