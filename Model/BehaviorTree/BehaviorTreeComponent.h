#pragma once

#include "Model/BehaviorTree/Node.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// A tree that can run, any number of times. Without a scene it concerns nobody but its owner, on whatever
// thread he is; of others an event tells that they have run.
class BehaviorTree {
public:
    BehaviorTree(Scene* scene, std::int64_t id, std::unique_ptr<Node> node)
        : scene(scene), Id(id), node(std::move(node)) {}

    Scene* const scene;     // given by whoever made it, for the nodes
    const std::int64_t Id;  // of its owner, or 0
    std::uint32_t ConfigObjectId = 0;
    std::vector<std::int64_t> PathList;  // the nodes that ran the last time, in their order

    Node& Root() const { return *node; }
    const std::string& Discription() const { return node->Description; }
    // What the root comes to. A node that fails ends the run: one line in the log, and false.
    bool Run(BTEnv& env);

private:
    std::unique_ptr<Node> node;
};

namespace EventIdType {
// A tree has run.
inline constexpr Event<BehaviorTree*> BehaviorTreeRunTreeEvent{"BehaviorTreeRunTreeEvent"};
}  // namespace EventIdType

// Builds behaviour trees from their stored configurations (BehaviorTreeConfig), out of the node classes that
// both layers have registered.
class BehaviorTreeComponent : public Component, public Singleton<BehaviorTreeComponent> {
public:
    void Awake() { Load(); }

    // Forgets all trees, and takes the host's node classes anew.
    void Load();
    // Adds those of another layer, which its start does. Throws when a name is there already.
    void Register(const Framework::Registry& registry);

    // Built once for each configuration; it lives until the next `Load`. None without an object. Throws
    // std::runtime_error, which names the object, the node and the field, when the configuration is wrong.
    BehaviorTree* CreateTree(Scene* scene, std::int64_t ownerId, const Engine::SceneObject* treeObject);
    BehaviorTree* CreateTree(Scene* scene, const Engine::SceneObject* treeObject) {
        return CreateTree(scene, 0, treeObject);
    }
    // With all below it.
    std::unique_ptr<Node> CreateTreeNode(const NodeProto& proto) const;
    std::unique_ptr<Node> CreateOneNode(const NodeProto& proto) const;

private:
    std::map<std::string, NodeAttribute, std::less<>> dictionary;
    std::map<std::uint32_t, std::unique_ptr<BehaviorTree>> treeCache;  // by the configuration's instance id
};

}  // namespace Model
