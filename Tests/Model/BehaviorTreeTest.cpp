/*
 * Builds behavior trees from XML text and checks how they are created, run and refused. The
 * fixture packs the text into a bundle and hands the object in it to BehaviorTreeComponent as a
 * template. One test lets such a tree choose the skills of a boss in a real battle, then runs it
 * without a unit and recreates it after a reload. The other one compares the messages for faulty
 * templates word for word.
 */
#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Hotfix/Battle/CreatureBehaviourComponent.h"
#include "Hotfix/Battle/MyRandom.h"
#include "Hotfix/Core/Game.h"
#include "Model/BehaviorTree/BehaviorTreeConfig.h"
#include "Model/Core/Game.h"
#include "Tests/Support/BattleField.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using Model::BehaviorTree;
using Model::BehaviorTreeComponent;
using Model::BTEnv;

namespace {

struct BehaviorTrees : testing::Test {
    Client client;
    BehaviorTreeComponent* trees = nullptr;
    // Keeps the bundles until the test ends, because Stored returns references to objects that
    // they hold.
    std::vector<std::unique_ptr<Engine::Bundle>> bundles;

    void SetUp() override {
        client.Start();
        trees = &BehaviorTreeComponent::Instance();
    }
    // Returns a template whose root node is "Root", with these nodes below it.
    const Engine::SceneObject& Stored(const std::string& nodes) {
        // The root always has the id 1, so the nodes passed in start at 2. Its description
        // "example" is the tree's name in logs, while creation errors name the object, "tree".
        const std::string xml = R"(<object rect="false"> <BehaviorTreeConfig RootNodeConfig="Root"/>
            <object name="Root"> <BehaviorNodeConfig id="1" describe="example"/> )" +
                                nodes + "</object></object>";
        bundles.push_back(Engine::Bundle::FromBytes("trees", Engine::PackBundle({{"tree.xml", xml}})));
        return *bundles.back()->Get<Engine::SceneObject>("tree");
    }
    // Returns the message of the exception that creating the tree throws, or "" if it is created.
    std::string Complaint(const std::string& nodes) {
        try {
            trees->CreateTree(nullptr, &Stored(nodes));
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "";
    }
};

// "<object name=TYPE><BehaviorNodeConfig id=ID/> inner </object>"
std::string NodeText(const std::string& type, int id, const std::string& inner = "") {
    return "<object name='" + type + "'> <BehaviorNodeConfig id='" + std::to_string(id) + "'/>" + inner +
           "</object>";
}
std::string Number(const std::string& field, int value) {
    return "<BTIntComponent fieldName='" + field + "' fieldValue='" + std::to_string(value) + "'/>";
}

// Plays three turns of a unit that a tree controls. Destroys its first part before the last one.
struct Follower final : Hotfix::BattleCommander {
    BattleField& field;
    BehaviorTree& tree;
    Hotfix::MyRandom random{1};
    // The skill of each turn so far, or 0 if the tree chose none. Its size also counts the turns.
    std::vector<int> used;

    // The field keeps a pointer to this object, so it must exist for as long as the field plays.
    Follower(BattleField& field, BehaviorTree& tree) : field(field), tree(tree) { field.Commander = this; }
    bool GoesOn() const override { return used.size() < 3; }
    Hotfix::SkillCommand Choose() override {
        Hotfix::Creature& unit = *field.Battle->Logic.GetCreature("boss");
        // Before the third choice, so that the condition on part 1 holds twice and then fails.
        if (used.size() == 2) unit.Data.UpdatePartHp(1, 0);
        auto command = Hotfix::CreatureBehaviourComponent(unit, &tree).GetActionResult(random);
        used.push_back(command ? command->Skill->Skillid : 0);
        return command ? std::move(*command) : Hotfix::SkillCommand{.Caster = &unit};
    }
};

}  // namespace

TEST_F(BehaviorTrees, AStoredTreeControlsAUnit) {
    // While part 1 lives, the sequence uses Shot. Once it is destroyed, the sequence fails and the
    // selector goes on to Blow.
    const auto& stored = Stored(
        NodeText("Selector", 2,
                 NodeText("Sequence", 3,
                          NodeText("CondNode_Partlive", 4, Number("part", 1)) +
                              NodeText("ActionNode_UseSkill", 5, Number("skillID", BattleField::Shot))) +
                     NodeText("ActionNode_UseSkill", 6, Number("skillID", BattleField::Blow))));
    BehaviorTree* const tree = trees->CreateTree(&Model::Game::Scene(), 7, &stored);
    // Trees are cached by template: the same object gives the same tree, although the other
    // arguments differ.
    EXPECT_EQ(trees->CreateTree(nullptr, &stored), tree);

    BattleField field(
        {{"skill_proto",
          "Id  cast_id  type  cost_ct  target_strategy  target_count  dmg_rate_list  buff_list\n"
          "1  1  1  700  1  1  1000  100\n4  1  2  700  1  1  500  100\n"},
         {"skill_target_strategy", "Id  type\n1  0\n"}});
    field.Boss("boss");
    field.Hero("hero");
    Follower follower(field, *tree);
    {
        ExpectedLog missing{"has skill"};  // the tables lack some of its skills
        field.Play();
    }
    EXPECT_EQ(follower.used, (std::vector{BattleField::Shot, BattleField::Shot, BattleField::Blow}));
    // Two shots of 50 and a blow of 100, in proportion to the damage rates 500 and 1000 in the
    // table.
    EXPECT_EQ(field.Hp("hero"), 1000 - 50 - 50 - 100);
    // The path of the last turn only. Node 4 fails, which ends the sequence before node 5, and the
    // selector tries node 6.
    EXPECT_EQ(tree->PathList, (std::vector<std::int64_t>{1, 2, 3, 4, 6}));

    // Without a unit the skill nodes can't work. The exception must not leave Run, which logs it
    // and returns false.
    BTEnv nobody;
    nobody.Set(BTEnv::BTSource, "a test");
    ExpectedLog expected{"树运行出错, 树名: example 来源: a test: this node is only for units in a battle"};
    EXPECT_FALSE(tree->Run(nobody));
    nobody.Set(BTEnv::BTSource, 5);  // not a string: must not cause another exception
    ExpectedLog nameless{"树运行出错, 树名: example 来源: : this node is only for units in a battle"};
    EXPECT_FALSE(tree->Run(nobody));
    // Load drops the cached trees. A tree from the cache would still have the id 7 that it was
    // created with.
    trees->Load();
    trees->Register(Hotfix::Game::Registry());
    EXPECT_EQ(trees->CreateTree(nullptr, &stored)->Id, 0) << "created again";
}

TEST_F(BehaviorTrees, ErrorsNameTheNodeAndTheField) {
    EXPECT_EQ(Complaint(NodeText("Selecter", 2)),
              "行为树配置错误: tree: NodeType没有定义该节点: Selecter (node 2)");
    // The text "1" could be read as a number, but the type of the component decides, and a string
    // doesn't fit this field.
    EXPECT_EQ(
        Complaint(NodeText("CondNode_Partlive", 3, "<BTStringComponent fieldName='part' fieldValue='1'/>")),
        "行为树配置错误: tree: InitFieldValue error, node: 3 CondNode_Partlive: field part has an "
        "invalid value");
    EXPECT_EQ(Complaint(NodeText("UIScale", 4, "<BTEnumComponent fieldName='aaaa' fieldValue='EEEE'/>")),
              "行为树配置错误: tree: InitFieldValue error, node: 4 UIScale: field aaaa has an invalid value");
    EXPECT_EQ(Complaint(NodeText("UIScale", 5, Number("a", 1) + Number("a", 2))),
              "行为树配置错误: tree: node 5 UIScale: the field name 'a' is empty or used twice");
    // Without a BehaviorNodeConfig the node has no id to report, so the message names the object
    // and its parent.
    EXPECT_EQ(Complaint("<object name='True'/>"),
              "行为树配置错误: tree: 'True' below node 1 Root has no BehaviorNodeConfig");
    // A field that the node type doesn't have is ignored.
    EXPECT_EQ(Complaint(NodeText("UIScale", 6, Number("unknown", 1))), "");
}
