#pragma once

#include <optional>

#include "Hotfix/Battle/BattleRecords.h"
#include "Model/BehaviorTree/BehaviorTreeComponent.h"

namespace Hotfix {

class MyRandom;

// The turn that a unit's behaviour tree decides about. Its nodes find it by this name.
struct CreatureTurn {
    static constexpr std::string_view Key = "CreatureTurn";

    Creature& unit;
    MyRandom& random;
    std::vector<SkillCommand> commands;  // what the unit could do
};

// Chooses what a unit does when no server commands it: a boss does anything that it can, everybody else the
// strongest of it. A stored tree of the nodes below may choose in its place.
class CreatureBehaviourComponent {
public:
    // The unit has its skills already. A given tree outlives this.
    explicit CreatureBehaviourComponent(Creature& unit, Model::BehaviorTree* tree = nullptr);

    // None: the unit passes. Its draws are not the battle's, since a replay doesn't choose.
    std::optional<SkillCommand> GetActionResult(MyRandom& random);

private:
    static std::unique_ptr<Model::Node> MakeRoot(Creature& unit);

    Creature& creature;
    std::optional<Model::BehaviorTree> own;
    Model::BehaviorTree* root;
};

// Whether a part of the unit has health left; part 0 is the unit itself. Nodes below it run if so.
class CondNode_Partlive : public Model::Node {
public:
    using Node::Node;
    void Describe(Model::NodeFields& fields) override { fields("part", part); }

    int part = 0;

protected:
    bool Run(Model::BehaviorTree& tree, Model::BTEnv& env) override;
};

// Whether the unit can use the skill and finds somebody for it, which is then one of the things it may do.
class ActionNode_UseSkill : public Model::Node {
public:
    using Node::Node;
    void Describe(Model::NodeFields& fields) override { fields("skillID", skillID); }

    int skillID = 0;

protected:
    bool Run(Model::BehaviorTree& tree, Model::BTEnv& env) override;
};

// The unit is content with what it has found so far, be it nothing.
class ActionNode_Idle : public Model::Node {
public:
    using Node::Node;

protected:
    bool Run(Model::BehaviorTree&, Model::BTEnv&) override { return true; }
};

}  // namespace Hotfix
