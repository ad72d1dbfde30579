#pragma once

#include "Hotfix/Core/LogicStatic.h"
#include "Model/Core/Framework/Entity.h"
#include "Model/Core/HostLayer.h"

// The framework's classes for the logic layer, under the same names.
namespace Hotfix {

struct LogicLayer {
    // Exceptions of hooks and handlers aren't caught: the code that created the component or raised the event
    // gets them. In an update hook, an exception ends the frame's pass.
    static constexpr bool GuardsHooks = false;
    static constexpr bool GuardsCreationWithOneArgument = false;
    static constexpr bool ForgetsParentOfDisposedEntity = true;

    static Framework::EventSystem<LogicLayer>& Events();
    static Framework::ObjectPool<LogicLayer>& Pool();
    // Sets FrameTime, and returns the time that update hooks get.
    static int BeginUpdate();
    inline static LogicStatic<int> FrameTime{33};      // of the current frame, in milliseconds
    inline static LogicStatic<float> TimeScale{1.0f};  // scales the time that update hooks get
};

using Component = Framework::Component<LogicLayer>;
using ComponentWithId = Framework::ComponentWithId<LogicLayer>;
using Entity = Framework::Entity<LogicLayer>;
using EventSystem = Framework::EventSystem<LogicLayer>;
using ObjectPool = Framework::ObjectPool<LogicLayer>;
using ComponentFactory = Framework::ComponentFactory<LogicLayer>;

using Framework::AEvent;
using Framework::AnyEvent;
using Framework::AwakeSystem;
using Framework::DestroySystem;
using Framework::Event;
using Framework::LoadSystem;
using Framework::Ref;
using Framework::Registry;
using Framework::Singleton;
using Framework::UpdateSystem;
using Framework::WindowEvent;

// The layer's root entity. Disposing it also disposes the host's.
class Scene final : public Entity {
public:
    Model::Scene* ModelScene = nullptr;
    void Dispose() override;
};

// The logged-in player. His records are components of this entity.
class Player final : public Entity {};

}  // namespace Hotfix

extern template class Framework::Component<Hotfix::LogicLayer>;
extern template class Framework::ComponentWithId<Hotfix::LogicLayer>;
extern template class Framework::Entity<Hotfix::LogicLayer>;
extern template class Framework::ObjectPool<Hotfix::LogicLayer>;
extern template class Framework::EventSystem<Hotfix::LogicLayer>;
