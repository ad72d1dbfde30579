#pragma once

#include <deque>
#include <memory>

#include "Model/Core/Framework/Component.h"

namespace Framework {

// Keeps disposed components and hands their memory out again, the oldest first. It owns the memory of
// everything that it ever handed out, and gives it back only with the layer's roots. Whoever disposes a
// component may still be in the middle of one of its methods: the last few wait.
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

    static constexpr std::size_t AlwaysWaiting = 16;  // of each class

private:
    std::deque<Component<Layer>*>& Waiting(const ComponentClass& type);

    std::vector<std::deque<Component<Layer>*>> waiting;  // by the class' index
    std::vector<std::unique_ptr<Component<Layer>>> all;
};

}  // namespace Framework
