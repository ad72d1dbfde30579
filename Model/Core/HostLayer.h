#pragma once

#include "Model/Core/Framework/Entity.h"

// The framework's class templates, instantiated for the host layer.
namespace Model {

struct HostLayer {
    // Exceptions of hooks and handlers are logged, and the next one is called.
    static constexpr bool GuardsHooks = true;
    static constexpr bool GuardsCreationWithOneArgument = true;
    static constexpr bool ForgetsParentOfDisposedEntity = false;

    static Framework::EventSystem<HostLayer>& Events();
    static Framework::ObjectPool<HostLayer>& Pool();
    // Logs the current exception. Call in catch blocks only.
    static void LogError(std::string_view where);
    // Returns the frame time that this frame's Update methods receive, in milliseconds.
    static int BeginUpdate();
};

using Component = Framework::Component<HostLayer>;
using ComponentWithId = Framework::ComponentWithId<HostLayer>;
using Entity = Framework::Entity<HostLayer>;
using EventSystem = Framework::EventSystem<HostLayer>;
using ObjectPool = Framework::ObjectPool<HostLayer>;
using ComponentFactory = Framework::ComponentFactory<HostLayer>;

using Framework::AEvent;
using Framework::AwakeSystem;
using Framework::ChangeSystem;
using Framework::DestroySystem;
using Framework::Event;
using Framework::LateUpdateSystem;
using Framework::LoadSystem;
using Framework::Ref;
using Framework::Registry;
using Framework::Singleton;
using Framework::StartSystem;
using Framework::UpdateSystem;
using Framework::WindowEvent;

// The layer's root entity.
class Scene final : public Entity {};

}  // namespace Model

extern template class Framework::Component<Model::HostLayer>;
extern template class Framework::ComponentWithId<Model::HostLayer>;
extern template class Framework::Entity<Model::HostLayer>;
extern template class Framework::ObjectPool<Model::HostLayer>;
extern template class Framework::EventSystem<Model::HostLayer>;
