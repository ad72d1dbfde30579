#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>

// Everything of the engine that others may keep hold of: scene objects, behaviours, assets.
namespace Engine {

// Common root of the classes that travel as dynamically typed values.
struct Polymorphic {
    virtual ~Polymorphic() = default;
};

class Object;

namespace Detail {
// Outlives its object as long as a handle refers to it.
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

    // Unique in the process, never used again.
    std::uint32_t InstanceId() const { return instanceId; }
    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    // Destroyed or unloaded: the memory lives to the end of the frame, handles already say none.
    bool IsGone() const { return gone; }

protected:
    void MarkGone();

private:
    template <class>
    friend class Handle;
    friend class Cloning;
    Detail::Life* GetLife() const;

    std::uint32_t instanceId;
    bool gone = false;
    std::string name;
    mutable Detail::Life* life = nullptr;
    // Set while a template is cloned: the copy that references to this object have to follow.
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

// Refers to an object without owning it. Once that is destroyed or unloaded the handle reads none, wherever
// it is kept. Main thread only.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object) : life(object && !object->IsGone() ? object->GetLife() : nullptr) { Hold(); }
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
    // Unlike one that never referred to anything.
    bool IsGone() const { return life && !life->object; }
    // For objects that must be there: using one that is gone throws, which ends the caller's hook, not the
    // client.
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* object = Get()) return *object;
        throw std::logic_error("an engine object was used after it had been destroyed");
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
