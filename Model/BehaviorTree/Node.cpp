/*
 * Running a tree goes through DoRun, which records the node's Id and then calls the virtual Run,
 * where each class decides how its children's results count.
 */
#include "Model/BehaviorTree/Node.h"

namespace Model {

bool Node::DoRun(BehaviorTree& tree, BTEnv& env) {
    // Recording before Run puts a parent ahead of its children in the path.
    if (auto* const path = env.Get<std::vector<std::int64_t>*>(BTEnv::NodePath)) path->push_back(Id);
    return Run(tree, env);
}

void Node::RunChildren(BehaviorTree& tree, BTEnv& env) const {
    for (const auto& child : children) child->DoRun(tree, env);
}

bool True::Run(BehaviorTree& tree, BTEnv& env) {
    RunChildren(tree, env);
    return true;
}

bool Selector::Run(BehaviorTree& tree, BTEnv& env) {
    // Without children this fails, while Sequence succeeds.
    return std::ranges::any_of(GetChildren(), [&](const auto& child) { return child->DoRun(tree, env); });
}

bool Sequence::Run(BehaviorTree& tree, BTEnv& env) {
    return std::ranges::all_of(GetChildren(), [&](const auto& child) { return child->DoRun(tree, env); });
}

}  // namespace Model
