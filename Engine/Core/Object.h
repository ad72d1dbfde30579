#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>

// Engine objects that handles can refer to: scene objects, behaviours, assets.
namespace Engine {

// Common base of classes whose pointers are passed as dynamically typed values.
struct Polymorphic {
    virtual ~Polymorphic() = default;
};

class Object;

namespace Detail {
// The control block that an object shares with its handles. Outlives the object while there are handles.
struct Life {
    Object* object;
    std::uint32_t handles = 0;
};
}  // namespace Detail

class Object : public Polymorphic {
public:
    Object();
    ~Object() override;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // Unique within the process, never reused.
    std::uint32_t InstanceId() const { return instanceId; }
    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    // Returns true if the object was destroyed or unloaded. Its memory is kept until the end of the frame.
    bool IsDestroyed() const { return destroyed; }

protected:
    void MarkDestroyed();

private:
    template <class>
    friend class Handle;
    friend class Cloning;
    Detail::Life* GetLife() const;

    std::uint32_t instanceId;
    bool destroyed = false;
    std::string name;
    mutable Detail::Life* life = nullptr;
    // Set while a template is cloned: the copy to which references to this object are redirected.
    mutable std::uint32_t cloneRun = 0;
    mutable Object* clone = nullptr;
};

template <class T>
bool IsA(const Object& object) {
    if constexpr (std::is_base_of_v<T, Object>) {
        return true;
    } else {
        return dynamic_cast<const T*>(&object) != nullptr;
    }
}

// A weak reference to an object. Becomes null when the object is destroyed or unloaded. Main thread only.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object) : life(object && !object->IsDestroyed() ? object->GetLife() : nullptr) { Hold(); }
    Handle(const Handle& other) : life(other.life) { Hold(); }
    Handle(Handle&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Handle(const Handle<U>& other) : life(other.life) { Hold(); }
    Handle& operator=(Handle other) noexcept {
        std::swap(life, other.life);
        return *this;
    }
    ~Handle() {
        if (life && --life->handles == 0 && !life->object) delete life;
    }

    T* Get() const { return life ? static_cast<T*>(life->object) : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    // Returns true if the object was destroyed, false if the handle was null from the beginning.
    bool IsDestroyed() const { return life && !life->object; }
    // Throws if the handle is null: that ends the calling hook, not the client.
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* object = Get()) return *object;
        throw std::logic_error("a null handle was used: its object was destroyed or never set");
    }
    bool operator==(const Handle& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    template <class>
    friend class Handle;
    void Hold() {
        if (life) ++life->handles;
    }

    Detail::Life* life = nullptr;
};

}  // namespace Engine
