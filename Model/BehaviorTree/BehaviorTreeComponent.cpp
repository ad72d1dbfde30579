/*
 * Builds behaviour trees from stored configurations and runs them. Node classes are registered by
 * name; CreateTree turns a configuration into protos, makes a node from each and caches the
 * finished tree. Configuration errors are thrown to the caller, while errors during a run are
 * logged and count as false.
 */
#include "Model/BehaviorTree/BehaviorTreeComponent.h"

#include "Engine/Core/Log.h"
#include "Model/BehaviorTree/BehaviorTreeConfig.h"
#include "Model/Core/Game.h"

namespace Model {

bool BehaviorTree::Run(BTEnv& env) {
    try {
        PathList.clear();
        // The environment gets a pointer to the list, not a copy, so it must not be used after the
        // tree is gone.
        env.Set(BTEnv::NodePath, &PathList);
        const bool result = node->DoRun(*this, env);
        // Skipped when a node throws, so a failed run raises no event.
        if (scene) Game::EventSystem().Run(EventIdType::BehaviorTreeRunTreeEvent, this);
        return result;
    } catch (...) {
        // Find instead of Get: a value of another type would make Get throw out of this handler.
        const auto* const source = env.Find<std::string>(BTEnv::BTSource);
        Engine::LogCaught("树运行出错, 树名: " + Discription() + " 来源: " + (source ? *source : ""));
        return false;
    }
}

void BehaviorTreeComponent::Load() {
    // Emptied first, or Register would throw on the names it already holds. Pointers from
    // CreateTree are invalid once the cache is cleared.
    dictionary.clear();
    treeCache.clear();
    Register(Game::Registry());
}

void BehaviorTreeComponent::Register(const Framework::Registry& registry) {
    for (const NodeAttribute& node : registry.All<NodeAttribute>()) {
        if (!dictionary.try_emplace(node.name, node).second)
            throw std::runtime_error("已经存在同类节点: " + node.name);
    }
}

std::unique_ptr<Node> BehaviorTreeComponent::CreateOneNode(const NodeProto& proto) const {
    const auto known = dictionary.find(proto.Name);
    if (known == dictionary.end()) {
        throw std::runtime_error("NodeType没有定义该节点: " + proto.Name + " (node " +
                                 std::to_string(proto.Id) + ")");
    }
    auto node = known->second.make(proto);
    try {
        NodeFields fields(proto.Args);
        // The node names its fields here, and they are filled from the proto's arguments.
        node->Describe(fields);
    } catch (const std::exception& error) {
        throw std::runtime_error("InitFieldValue error, node: " + std::to_string(proto.Id) + " " +
                                 proto.Name + ": " + error.what());
    }
    return node;
}

std::unique_ptr<Node> BehaviorTreeComponent::CreateTreeNode(const NodeProto& proto) const {
    auto node = CreateOneNode(proto);
    // Runs before the children are added, so a node can't use them in EndInit.
    node->EndInit(Game::Scene());
    for (const NodeProto& child : proto.children) node->AddChild(CreateTreeNode(child));
    return node;
}

BehaviorTree* BehaviorTreeComponent::CreateTree(Scene* scene, std::int64_t ownerId,
                                                const Engine::SceneObject* treeObject) {
    if (!treeObject) return nullptr;
    const auto known = treeCache.find(treeObject->InstanceId());
    // A cached tree keeps the scene and owner of the first call; those passed now have no effect.
    if (known != treeCache.end()) return known->second.get();
    try {
        const auto* const config = treeObject->Get<BehaviorTreeConfig>();
        const auto root = config ? config->RootNodeProto() : std::nullopt;
        if (!root) throw std::runtime_error("the root node is missing");
        auto tree = std::make_unique<BehaviorTree>(scene, ownerId, CreateTreeNode(*root));
        tree->ConfigObjectId = treeObject->InstanceId();
        // Only a complete tree is cached, so after an error the next call tries again.
        return treeCache.emplace(treeObject->InstanceId(), std::move(tree)).first->second.get();
    } catch (const std::exception& error) {
        throw std::runtime_error("行为树配置错误: " + treeObject->Name() + ": " + error.what());
    }
}

}  // namespace Model
