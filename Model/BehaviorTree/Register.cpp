/*
 * Enters the node classes with the registry, so that configurations can name them.
 */
#include "Model/Core/Register.h"
#include "Model/BehaviorTree/WindowNodes.h"

namespace Model {

void RegisterBehaviorTree(Framework::Registry& registry) {
    using enum NodeClassifyType;
    // The qualifier is needed because `using enum` makes plain `Root` the enumerator, as in the
    // second argument.
    registry.Add<Model::Root>(Root, "the root that a new tree has until it gets its own");
    registry.Add<Selector>(Composite, "");
    registry.Add<Sequence>(Composite, "");
    registry.Add<True>(Decorator, "");
    registry.Add<UICreateRoot>(Root, "runs when a window is created");
    registry.Add<UIScale>(Action, "scales a window");
    registry.Add<CreateUIEffect>(Action, "creates an effect in a window");
}

}  // namespace Model
