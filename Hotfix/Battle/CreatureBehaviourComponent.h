#pragma once

#include <optional>

#include "Hotfix/Battle/BattleRecords.h"
#include "Model/BehaviorTree/BehaviorTreeComponent.h"

namespace Hotfix {

class MyRandom;

// The state of a decision. The nodes of the behaviour tree find it by this name.
struct CreatureTurn {
    static constexpr std::string_view Key = "CreatureTurn";

    Creature& unit;
    MyRandom& random;
    std::vector<SkillCommand> commands;  // those that the unit could use
};

// Decides what a unit does if there are no commands from a server: bosses choose at random among the skills
// that they can use, other units take the strongest. A behaviour tree of the nodes below can replace this.
class CreatureBehaviourComponent {
public:
    // Call this when the unit has its skills. `tree`, if given, must outlive this object.
    explicit CreatureBehaviourComponent(Creature& unit, Model::BehaviorTree* tree = nullptr);

    // Returns nothing if the unit passes. `random` isn't the battle's generator, since replays don't decide.
    std::optional<SkillCommand> GetActionResult(MyRandom& random);

private:
    static std::unique_ptr<Model::Node> MakeRoot(Creature& unit);

    Creature& creature;
    std::optional<Model::BehaviorTree> own;
    Model::BehaviorTree* root;
};

// Runs its children if a part of the unit has health left. Part 0 is the unit itself.
class CondNode_Partlive : public Model::Node {
public:
    using Node::Node;
    void Describe(Model::NodeFields& fields) override { fields("part", part); }

    int part = 0;

protected:
    bool Run(Model::BehaviorTree& tree, Model::BTEnv& env) override;
};

// Adds the skill to the possible commands if the unit can use it and there is a target.
class ActionNode_UseSkill : public Model::Node {
public:
    using Node::Node;
    void Describe(Model::NodeFields& fields) override { fields("skillID", skillID); }

    int skillID = 0;

protected:
    bool Run(Model::BehaviorTree& tree, Model::BTEnv& env) override;
};

// Ends the search and keeps the commands found so far, even if there are none.
class ActionNode_Idle : public Model::Node {
public:
    using Node::Node;

protected:
    bool Run(Model::BehaviorTree&, Model::BTEnv&) override { return true; }
};

}  // namespace Hotfix
