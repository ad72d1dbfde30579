#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Scene/Fields.h"
#include "Model/BehaviorTree/NodeProto.h"

namespace Model {

// A node of a stored behaviour tree, on an object that has the name of the node's class; the objects below it
// are its children. What its fields are stands beside it, a holder each.
class BehaviorNodeConfig : public Engine::Behaviour {
public:
    int id = 0;
    std::string describe;

    // With all below it. Throws for an object without a node, and for a field that is given twice.
    NodeProto ToNodeProto() const;
    void Describe(Engine::Fields& fields) override { fields("id", id)("describe", describe); }
};

// A stored behaviour tree, as a template says it:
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

    // For new nodes: 1, 2, 3 …
    int AutoId() { return mAutoId++; }
    int RootNodeId() const { return RootNodeConfig ? RootNodeConfig->id : 0; }
    // None without a root.
    std::optional<NodeProto> RootNodeProto() const;
    void Clear();
    void Describe(Engine::Fields& fields) override {
        fields("RootNodeConfig", RootNodeConfig)("mAutoId", mAutoId);
    }

private:
    int mAutoId = 1;
};

// What a field of the node on the same object is.
class BTTypeBaseComponent : public Engine::Behaviour {
public:
    std::string fieldName;

    virtual std::any Value() const = 0;
    void Describe(Engine::Fields& fields) override { fields("fieldName", fieldName); }
};

// The holder of one type of value.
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

// Holds an enumeration's value by its name.
class BTEnumComponent : public BTHolder<std::string> {};

// Which holder each type of value has.
class BTTypeManager {
public:
    // Any enumeration has the same one. Throws for a type that no field can be configured as.
    template <class T>
    static const Engine::BehaviourClass& GetBTType() {
        return std::is_enum_v<T> ? Engine::BehaviourClassOf<BTEnumComponent>() : GetBTType(typeid(T));
    }
    // Lets templates name the classes of this header.
    static void Register();

private:
    static const Engine::BehaviourClass& GetBTType(const std::type_info& type);
};

}  // namespace Model
