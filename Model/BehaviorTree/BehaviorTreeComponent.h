#pragma once

#include "Model/BehaviorTree/Node.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// A behaviour tree that can run any number of times. Without a scene it can be used on any thread; with one,
// an event is raised after each run.
class BehaviorTree {
public:
    BehaviorTree(Scene* scene, std::int64_t id, std::unique_ptr<Node> node)
        : scene(scene), Id(id), node(std::move(node)) {}

    Scene* const scene;     // for the nodes
    const std::int64_t Id;  // the owner's id, or 0
    std::uint32_t ConfigObjectId = 0;
    std::vector<std::int64_t> PathList;  // the nodes of the last run, in order

    Node& Root() const { return *node; }
    const std::string& Discription() const { return node->Description; }
    // Returns the root's result. If a node throws, logs the exception and returns false.
    bool Run(BTEnv& env);

private:
    std::unique_ptr<Node> node;
};

namespace EventIdType {
// Raised when a tree has run.
inline constexpr Event<BehaviorTree*> BehaviorTreeRunTreeEvent{"BehaviorTreeRunTreeEvent"};
}  // namespace EventIdType

// Builds behaviour trees from configurations (BehaviorTreeConfig), using the node classes that both layers
// have registered.
class BehaviorTreeComponent : public Component, public Singleton<BehaviorTreeComponent> {
public:
    void Awake() { Load(); }

    // Clears all trees, and registers only the node classes of the host layer again.
    void Load();
    // Adds the node classes of another layer when it starts. Throws if a name exists already.
    void Register(const Framework::Registry& registry);

    // Creates a tree, once per configuration; it lives until `Load`. Returns null without an object. Throws
    // std::runtime_error with the object, node and field if the configuration is invalid.
    BehaviorTree* CreateTree(Scene* scene, std::int64_t ownerId, const Engine::SceneObject* treeObject);
    BehaviorTree* CreateTree(Scene* scene, const Engine::SceneObject* treeObject) {
        return CreateTree(scene, 0, treeObject);
    }
    // Includes the children.
    std::unique_ptr<Node> CreateTreeNode(const NodeProto& proto) const;
    std::unique_ptr<Node> CreateOneNode(const NodeProto& proto) const;

private:
    std::map<std::string, NodeAttribute, std::less<>> dictionary;
    std::map<std::uint32_t, std::unique_ptr<BehaviorTree>> treeCache;  // by the configuration's id
};

}  // namespace Model
