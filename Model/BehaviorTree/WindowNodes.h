#pragma once

#include "Model/BehaviorTree/Node.h"

// Nodes for the configurations of windows. So far they only store their settings.
namespace Model {

// The root of a tree that runs when a window is created.
class UICreateRoot : public True {
public:
    using True::True;
};

enum class AAAA { BBBB, CCCC, DDDD };

class UIScale : public True {
public:
    using True::True;
    void Describe(NodeFields& fields) override { fields("scale", scale)("aaaa", aaaa); }

    float scale = 0;
    AAAA aaaa = AAAA::BBBB;
};

class CreateUIEffect : public True {
public:
    using True::True;
    void Describe(NodeFields& fields) override { fields("effect", effect); }

    Engine::Handle<Engine::SceneObject> effect;
};

}  // namespace Model

template <>
struct Engine::EnumNames<Model::AAAA> {
    static constexpr std::string_view names[] = {"BBBB", "CCCC", "DDDD"};
};
