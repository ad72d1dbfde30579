/*
 * Converts the objects of a stored behaviour tree into the NodeProto tree from which the nodes are
 * built, and registers the components that store it. Each object gives one proto: its name selects
 * the node class, its holder components give the arguments, and its child objects become the
 * children. A map from C++ types to component classes tells which holder stores a field of a given
 * type.
 */
#include "Model/BehaviorTree/BehaviorTreeConfig.h"

#include <typeindex>

#include "Engine/Assets/SpriteAtlases.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Render/Material.h"

namespace Engine {

// No other template fields are doubles.
static bool ReadField(double& value, std::string_view text, FieldReader&) {
    double read = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    // The whole text must be a finite number: "1.5" is accepted, but "1.5x", an empty text and
    // "inf" are not. The value is unchanged on failure.
    if (error != std::errc{} || end != text.data() + text.size() || !std::isfinite(read)) return false;
    value = read;
    return true;
}

}  // namespace Engine

namespace Model {
namespace {

std::map<std::type_index, const Engine::BehaviourClass*>& BTTypeDict() {
    // Created on first use, so it exists whenever registration happens.
    static std::map<std::type_index, const Engine::BehaviourClass*> types;
    return types;
}

template <class T>
void Hold(const char* name) {
    // Templates find the class by its name, GetBTType by the type of the value; both entries are
    // made together so that they agree.
    Engine::RegisterBehaviour<BTHolder<T>>(name);
    BTTypeDict()[typeid(T)] = &Engine::BehaviourClassOf<BTHolder<T>>();
}

}  // namespace

// Works depth first. The example in the header gives proto 1 "Root" with one child, proto 2
// "ActionNode_UseSkill", whose argument skillID is the int 5004.
NodeProto BehaviorNodeConfig::ToNodeProto() const {
    NodeProto proto{id, Owner().Name(), describe, {}, {}};
    Owner().EachBehaviour([&](const Engine::Behaviour& behaviour) {
        const auto* const holder = dynamic_cast<const BTTypeBaseComponent*>(&behaviour);
        // Other components, such as this one, hold no field value.
        if (!holder) return;
        // Checked before adding, as a field can have only one value. The id and name in the
        // message lead to the faulty object.
        if (holder->fieldName.empty() || proto.Args.ContainsKey(holder->fieldName))
            throw std::runtime_error("node " + std::to_string(id) + " " + proto.Name + ": the field name '" +
                                     holder->fieldName + "' is empty or used twice");
        proto.Args.Add(holder->fieldName, holder->Value());
    });
    Owner().EachChild([&](const Engine::SceneObject& child) {
        const auto* const config = child.Get<BehaviorNodeConfig>();
        // An object without a node is an error rather than skipped, since everything below it
        // would be lost.
        if (!config)
            throw std::runtime_error("'" + child.Name() + "' below node " + std::to_string(id) + " " +
                                     proto.Name + " has no BehaviorNodeConfig");
        proto.children.push_back(config->ToNodeProto());
    });
    return proto;
}

std::optional<NodeProto> BehaviorTreeConfig::RootNodeProto() const {
    if (!RootNodeConfig) return std::nullopt;
    return RootNodeConfig->ToNodeProto();
}

void BehaviorTreeConfig::Clear() {
    if (RootNodeConfig) RootNodeConfig->Destroy();
    // From here on RootNodeId returns 0 and RootNodeProto nothing. The id counter goes on, so ids
    // aren't reused.
    RootNodeConfig = nullptr;
}

const Engine::BehaviourClass& BTTypeManager::GetBTType(const std::type_info& type) {
    // Needs the exact type, and Register must have run. Enumerations don't get here: the template
    // handles them.
    const auto found = BTTypeDict().find(type);
    if (found == BTTypeDict().end()) throw std::runtime_error(std::string(type.name()) + " not exist!");
    return *found->second;
}

void BTTypeManager::Register() {
    using Engine::Handle;
    Engine::RegisterBehaviour<BehaviorTreeConfig>("BehaviorTreeConfig");
    Engine::RegisterBehaviour<BehaviorNodeConfig>("BehaviorNodeConfig");
    // Not entered by Hold: its value is a string too, and that type belongs to BTStringComponent.
    Engine::RegisterBehaviour<BTEnumComponent>("BTEnumComponent");
    Hold<std::int32_t>("BTIntComponent");
    Hold<std::int64_t>("BTInt64Component");
    Hold<std::string>("BTStringComponent");
    Hold<bool>("BTBoolComponent");
    Hold<float>("BTFloatComponent");
    Hold<double>("BTDoubleComponent");
    // A list is a type of its own and needs its own entry; the one for its element doesn't cover
    // it.
    Hold<std::vector<std::int32_t>>("BTArrayIntComponent");
    Hold<std::vector<std::int64_t>>("BTArrayInt64Component");
    Hold<std::vector<std::string>>("BTArrayStringComponent");
    Hold<std::vector<float>>("BTArrayFloatComponent");
    Hold<std::vector<double>>("BTArrayDoubleComponent");
    Hold<Handle<Engine::SceneObject>>("BTSceneObjectComponent");
    Hold<Handle<Engine::AudioClip>>("BTAudioClipComponent");
    Hold<Handle<Engine::Material>>("BTMaterialComponent");
    Hold<Handle<Engine::Shader>>("BTShaderComponent");
    Hold<Handle<Engine::Texture>>("BTTextureComponent");
    Hold<Engine::SpriteSetting>("BTSpriteComponent");
    Hold<std::vector<Handle<Engine::SceneObject>>>("BTArraySceneObjectComponent");
    Hold<std::vector<Handle<Engine::AudioClip>>>("BTArrayAudioClipComponent");
    Hold<std::vector<Handle<Engine::Material>>>("BTArrayMaterialComponent");
    Hold<std::vector<Handle<Engine::Shader>>>("BTArrayShaderComponent");
    Hold<std::vector<Handle<Engine::Texture>>>("BTArrayTextureComponent");
    Hold<std::vector<Engine::SpriteSetting>>("BTArraySpriteComponent");
}

}  // namespace Model
