/*
 * Turns a class and the arguments of its Awake into a running component. Each way of creation
 * fetches an object from the layer's pool, which also registers it with the EventSystem, then
 * fills in the parent or the id, and calls Awake last, so that Awake and its hooks can already
 * read them.
 */
#pragma once

#include "Model/Core/Framework/EventSystem.h"
#include "Model/Core/Framework/ObjectPool.h"

namespace Framework {

// Creates components: takes them from the pool, sets parent and id, then calls Awake with the arguments.
template <class Layer>
class ComponentFactory {
public:
    // Returns a pointer, unlike Create, because a guarded failure gives null. Entity::AddComponent
    // turns that null into an exception.
    template <class T, class... A>
    static T* CreateWithParent(Component<Layer>* parent, A... arguments) {
        try {
            T& made = Layer::Pool().template Fetch<T>();
            made.Parent = parent;
            return &Finish(made, std::move(arguments)...);
        } catch (...) {
            // In the host layer, failed creations with one argument return null. All other exceptions are the
            // caller's.
            if constexpr (Layer::GuardsCreationWithOneArgument && sizeof...(A) == 1) {
                Layer::LogError(ShortNameOf<T>());
                return nullptr;
            } else {
                throw;
            }
        }
    }
    // For a class that is only known at run time. There are no arguments to pass, so a class whose
    // Awake needs some makes AwakeAny throw.
    static Component<Layer>& CreateWithParent(const ComponentClass& type, Component<Layer>* parent) {
        Component<Layer>& made = Layer::Pool().Fetch(type);
        made.Parent = parent;
        return FinishAny(made);
    }

    template <class T, class... A>
    static T& Create(A... arguments) {
        return Finish(Layer::Pool().template Fetch<T>(), std::move(arguments)...);
    }
    static Component<Layer>& Create(const ComponentClass& type) {
        return FinishAny(Layer::Pool().Fetch(type));
    }

    // Doesn't use Finish, which would replace the given id with the instance id.
    template <class T, class... A>
    static T& CreateWithId(std::int64_t id, A... arguments) {
        T& made = Layer::Pool().template Fetch<T>();
        made.Id = id;
        Layer::Events().Awake(made, std::move(arguments)...);
        return made;
    }

    // For records that are identified by the server's id.
    template <class T, class... A>
    static T& CreateData(std::string sid, A... arguments) {
        T& made = Layer::Pool().template Fetch<T>();
        made.Sid = std::move(sid);
        Layer::Events().Awake(made, std::move(arguments)...);
        return made;
    }

private:
    // Does the work of Finish without the static type: the cast finds out whether there is an Id
    // to set.
    static Component<Layer>& FinishAny(Component<Layer>& made) {
        if (auto* withId = dynamic_cast<ComponentWithId<Layer>*>(&made)) withId->Id = made.InstanceId();
        Layer::Events().AwakeAny(made);
        return made;
    }
    // Without an id from the caller, Id starts equal to the instance id. Dispose sets only the
    // instance id to 0.
    template <class T, class... A>
    static T& Finish(T& made, A... arguments) {
        if constexpr (std::is_base_of_v<ComponentWithId<Layer>, T>) made.Id = made.InstanceId();
        Layer::Events().Awake(made, std::move(arguments)...);
        return made;
    }
};

}  // namespace Framework
