#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Scene/Fields.h"
#include "Model/BehaviorTree/NodeProto.h"

namespace Model {

// A node of a stored behaviour tree. The object has the name of the node's class; its child objects are the
// child nodes. The values of the fields are stored in other components of the same object.
class BehaviorNodeConfig : public Engine::Behaviour {
public:
    int id = 0;
    std::string describe;

    // Includes the children. Throws if a child has no node, or if a field has two values.
    NodeProto ToNodeProto() const;
    void Describe(Engine::Fields& fields) override { fields("id", id)("describe", describe); }
};

// A stored behaviour tree, for example in a template:
//
//     <object rect="false">
//       <BehaviorTreeConfig RootNodeConfig="Root"/>
//       <object name="Root"> <BehaviorNodeConfig id="1" describe="what a boss does"/>
//         <object name="ActionNode_UseSkill"> <BehaviorNodeConfig id="2"/>
//           <BTIntComponent fieldName="skillID" fieldValue="5004"/>
//         </object>
//       </object>
//     </object>
class BehaviorTreeConfig : public Engine::Behaviour {
public:
    Engine::Handle<BehaviorNodeConfig> RootNodeConfig;

    // Returns the ids of new nodes: 1, 2, 3 …
    int AutoId() { return mAutoId++; }
    int RootNodeId() const { return RootNodeConfig ? RootNodeConfig->id : 0; }
    // Returns nothing if there is no root.
    std::optional<NodeProto> RootNodeProto() const;
    void Clear();
    void Describe(Engine::Fields& fields) override {
        fields("RootNodeConfig", RootNodeConfig)("mAutoId", mAutoId);
    }

private:
    int mAutoId = 1;
};

// The value of a field of the node on the same object.
class BTTypeBaseComponent : public Engine::Behaviour {
public:
    std::string fieldName;

    virtual std::any Value() const = 0;
    void Describe(Engine::Fields& fields) override { fields("fieldName", fieldName); }
};

// A field of type T.
template <class T>
class BTHolder : public BTTypeBaseComponent {
public:
    T fieldValue{};

    std::any Value() const override { return fieldValue; }
    void Describe(Engine::Fields& fields) override {
        BTTypeBaseComponent::Describe(fields);
        fields("fieldValue", fieldValue);
    }
};

// Stores the name of an enumerator.
class BTEnumComponent : public BTHolder<std::string> {};

// Maps types of fields to the components that store them.
class BTTypeManager {
public:
    // All enumerations use the same component. Throws if there is none for the type.
    template <class T>
    static const Engine::BehaviourClass& GetBTType() {
        return std::is_enum_v<T> ? Engine::BehaviourClassOf<BTEnumComponent>() : GetBTType(typeid(T));
    }
    // Registers the classes of this header for templates.
    static void Register();

private:
    static const Engine::BehaviourClass& GetBTType(const std::type_info& type);
};

}  // namespace Model
