#pragma once

#include <memory>

#include "Engine/Scene/Fields.h"
#include "Model/BehaviorTree/BTEnv.h"
#include "Model/BehaviorTree/NodeProto.h"
#include "Model/Core/Framework/Registry.h"

namespace Model {

class BehaviorTree;
class Node;
class Scene;

enum class NodeClassifyType { Composite, Decorator, Action, Condition, Root, DataTransform };

// A registered node class: its name in configurations, and a factory.
struct NodeAttribute {
    std::string name;
    NodeClassifyType ClassifytType;
    std::string Desc;
    std::unique_ptr<Node> (*make)(const NodeProto& proto);
};

// Assigns configured values to the fields of a node. Ignores values without a matching field.
class NodeFields {
public:
    explicit NodeFields(const BehaviorTreeArgsDict& arguments) : arguments(arguments) {}

    template <class T>
    NodeFields& operator()(const char* name, T& field) {
        if (const std::any* value = arguments.Get(name); value && !Take(field, *value))
            throw std::runtime_error(std::string("field ") + name + " has an invalid value");
        return *this;
    }

private:
    template <class T>
    static bool Take(T& field, const std::any& value) {
        if constexpr (std::is_enum_v<T>) {  // by the name of the enumerator
            const auto* const text = std::any_cast<std::string>(&value);
            const auto* const names = std::begin(Engine::EnumNames<T>::names);
            const auto* const end = std::end(Engine::EnumNames<T>::names);
            const auto* const found = text ? std::find(names, end, *text) : end;
            if (found == end) return false;
            field = static_cast<T>(found - names);
        } else {
            const T* const same = std::any_cast<T>(&value);
            if (!same) return false;
            field = *same;
        }
        return true;
    }

    const BehaviorTreeArgsDict& arguments;
};

// A node of a behaviour tree: a condition, an action, or a choice among its children. Subclasses list their
// fields in `Describe` and are registered with their layer. Configurations use their class names.
//
//     class Attack : public Node {
//     public:
//         using Node::Node;
//         void Describe(NodeFields& fields) override { fields("skillID", skillID); }
//
//     protected:
//         bool Run(BehaviorTree& tree, BTEnv& env) override { … }
//
//     private:
//         int skillID = 0;
//     };
//     registry.Add<Attack>(NodeClassifyType::Action, "strikes with one skill");
class Node {
public:
    explicit Node(const NodeProto& proto) : Id(proto.Id), Description(proto.Desc), Type(proto.Name) {}
    virtual ~Node() = default;
    Node(const Node&) = delete;

    const std::int64_t Id;
    const std::string Description;
    const std::string Type;  // the class name in the configuration

    Node& AddChild(std::unique_ptr<Node> node) { return *children.emplace_back(std::move(node)); }
    const std::vector<std::unique_ptr<Node>>& GetChildren() const { return children; }

    virtual void Describe(NodeFields& /*fields*/) {}
    // Called once, before the children are added.
    virtual void EndInit(Scene& /*scene*/) {}
    // Runs the node and adds it to the path of this run.
    bool DoRun(BehaviorTree& tree, BTEnv& env);

    template <class T>
    static void Enter(Framework::Registry& registry, NodeClassifyType type, std::string desc) {
        registry.Put(NodeAttribute{
            std::string(Framework::ShortNameOf<T>()), type, std::move(desc),
            [](const NodeProto& proto) -> std::unique_ptr<Node> { return std::make_unique<T>(proto); }});
    }

protected:
    // Returns true if the node has succeeded.
    virtual bool Run(BehaviorTree& tree, BTEnv& env) = 0;
    void RunChildren(BehaviorTree& tree, BTEnv& env) const;

private:
    std::vector<std::unique_ptr<Node>> children;
};

// Runs all its children and always succeeds.
class True : public Node {
public:
    using Node::Node;

protected:
    bool Run(BehaviorTree& tree, BTEnv& env) override;
};

class Root : public True {
public:
    using True::True;
};

// Runs its children until one succeeds.
class Selector : public Node {
public:
    using Node::Node;

protected:
    bool Run(BehaviorTree& tree, BTEnv& env) override;
};

// Runs its children until one fails.
class Sequence : public Node {
public:
    using Node::Node;

protected:
    bool Run(BehaviorTree& tree, BTEnv& env) override;
};

}  // namespace Model
