/*
 * Chooses a unit's next skill by running a behaviour tree. GetActionResult puts a CreatureTurn
 * into the tree's environment, the skill nodes append the commands that are possible, and one of
 * these is drawn at random. The shape of the tree thus decides how many commands compete.
 */
#include "Hotfix/Battle/CreatureBehaviourComponent.h"

#include "Hotfix/Battle/BattleSortHelper.h"
#include "Hotfix/Battle/BattleTargetHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"
#include "Hotfix/Battle/MyRandom.h"

namespace Hotfix {
namespace {

// Finds the turn that GetActionResult stored, and throws if the tree was run without one.
CreatureTurn& TurnOf(const Model::BTEnv& env) {
    if (auto* const turn = env.Get<CreatureTurn*>(CreatureTurn::Key)) return *turn;
    throw std::runtime_error("this node is only for units in a battle");
}

}  // namespace

// `own` is declared before `root`, so it exists when the default tree is put into it. `root` may
// then point into this object, which therefore must not be moved or copied.
CreatureBehaviourComponent::CreatureBehaviourComponent(Creature& unit, Model::BehaviorTree* tree)
    : creature(unit), root(tree ? tree : &own.emplace(nullptr, 0, MakeRoot(unit))) {}

std::unique_ptr<Model::Node> CreatureBehaviourComponent::MakeRoot(Creature& unit) {
    std::vector<SkillData*> skills = unit.Skills->All();
    // The swapped arguments put the highest type first. A Selector stops at the first child that
    // succeeds, so units other than bosses collect just their highest usable skill.
    BattleSortHelper::Sort(skills, [](const SkillData* a, const SkillData* b) {
        return BattleSortHelper::Compare(b->SkillProto->type, a->SkillProto->type);
    });
    const Model::NodeProto unnamed;
    auto alive = std::make_unique<CondNode_Partlive>(unnamed);
    Model::Node& choice = unit.IsBoss() ? alive->AddChild(std::make_unique<Model::True>(unnamed))
                                        : alive->AddChild(std::make_unique<Model::Selector>(unnamed));
    for (const SkillData* skill : skills) {
        auto use = std::make_unique<ActionNode_UseSkill>(unnamed);
        use->skillID = skill->Skillid;
        choice.AddChild(std::move(use));
    }
    return alive;
}

std::optional<SkillCommand> CreatureBehaviourComponent::GetActionResult(MyRandom& random) {
    // The turn lives on the stack, so nodes must not keep the pointer after the run.
    CreatureTurn turn{creature, random, {}};
    Model::BTEnv env;
    env.Set(CreatureTurn::Key, &turn);
    env.Set(Model::BTEnv::BTSource, creature.SId());
    root->Run(env);
    if (turn.commands.empty()) return std::nullopt;
    // Draw from 1000 values: for powers of two the generator always returns 0.
    const std::size_t chosen = turn.commands.size() * static_cast<std::size_t>(random.Next(1000)) / 1000;
    // With 3 commands, a draw of 500 gives 3 * 500 / 1000 = 1, and 999 gives 2, so the index stays
    // below the size.
    return std::move(turn.commands[chosen]);
}

// Returns true once the part is alive, whatever the children return.
bool CondNode_Partlive::Run(Model::BehaviorTree& tree, Model::BTEnv& env) {
    if (TurnOf(env).unit.Data.GetPartHp(part) < 1) return false;
    RunChildren(tree, env);
    return true;
}

bool ActionNode_UseSkill::Run(Model::BehaviorTree&, Model::BTEnv& env) {
    // These names refer to the turn's own members, so the command added below reaches
    // GetActionResult.
    auto& [unit, random, commands] = TurnOf(env);
    SkillData* const skill = unit.Skills->GetSkillData(skillID);
    if (!skill || !unit.Skills->CanUse(*skill)) return false;
    const skill_proto& row = *skill->SkillProto;
    SkillCommand command{.Caster = &unit, .Skill = skill, .SkillLevel = 1, .TargetType = row.target_type};
    command.Targets = BattleTargetHelper::GetBattleTargets(unit, row.target_type, row.target_strategy,
                                                           row.target_count, random);
    // Failing here lets a Selector go on to the next skill.
    if (command.Targets.empty()) return false;
    // A boss that has lost all parts is attacked as a whole.
    for (BattleTarget& target : command.Targets) std::erase(target.DamagePart, int{BattleDefine::SELF});
    commands.push_back(std::move(command));
    return true;
}

}  // namespace Hotfix
