/*
 * Watches whole battles through the client's windows, its camera and the bodies of the units. A
 * test logs in, sometimes changes a table row, a preference or the content first, starts a fight
 * and steps frames until the battle or the screen reaches a certain state. The logic of the
 * current battle says whose turn it is and who belongs to it, and the helpers find the body that
 * shows such a unit. Many tests then break off or replace the battle and look for what it left
 * behind: bodies, bundles, windows or a changed clock.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "Engine/Render/Snapshot.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/Story/StoryComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Config/ConfigComponent.h"
#include "Model/Config/ProtoConfigComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/LayerNames.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/UI/UIComponent.h"
#include "Model/View/AudioComponent.h"
#include "Model/View/CameraComponent.h"
#include "Practice/Pack/Content.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Replay/Trace.h"
#include "Practice/Servers/Rules.h"
#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;

namespace {

// Counts direct children only, so a unit that has left this node for its attack is missing from
// the number.
int BodiesInScene() { return Engine::Application::Current().scene.Find("Global/Unit")->ChildCount(); }

// Returns null if no unit is a boss, as in a fight between two teams.
Body* BodyOfTheBoss() {
    const auto& teams = BattleManagerComponent::Instance().Battle().Logic.Teams();
    const auto boss = std::ranges::find_if(teams, &Creature::IsBoss);
    return boss == teams.end() ? nullptr : PictureStage::BodyOf(**boss);
}

// Requests a battle that can't be shown, and checks that the client returns to this window.
void ExpectWayBack(Client& client, int level, int levelType, const char* window) {
    LevelManagerComponent::Instance().SendBattleRequest(level, levelType).Forget();
    // Waits for the beginning first. Nobody is in a battle when the request is sent, so waiting
    // for the end alone would succeed at once.
    ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
    ASSERT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
    EXPECT_TRUE(client.Shows(window));
    EXPECT_EQ(client.Text("UISystemTips"), "The battle couldn't be shown");
}

// Empties the loaded list in place, which is why the const has to be cast away. The key remains,
// but whoever reads it afterwards finds no value.
void RemoveConst(int key) { const_cast<std::vector<int>&>(ConstHelper::GetConstList(key)).clear(); }

// Judges by the layer alone: a visible body may still be outside the picture.
bool IsVisible(const Body& body) {
    return body.Model().Layer() != Model::LayerNames::GetLayerInt(Model::LayerNames::INGORE_CAMERA);
}

// Returns true if the boss is visible in the black room.
bool SeesTheBoss() {
    const Body* const body = BodyOfTheBoss();
    // The black room lies beyond x = 1000, far away from the arena, so a boss that stands in its
    // usual place doesn't count.
    return body && body->Position().x > 1000 && IsVisible(*body);
}

// Returns true while the camera follows the path in the boss's model.
bool BossIsFilmed() {
    Body* const body = BodyOfTheBoss();
    return body && body->Animator().IsPlayingCameraAnim();
}

bool SeesTheAttackersFace() {
    const SkillCommand* const turn = BattleManagerComponent::Instance().Battle().Logic.Current();
    const Body* const body = turn ? PictureStage::BodyOf(*turn->Caster) : nullptr;
    // Between turns there is no face to see. This counts as a success, so that such frames don't
    // fail the test.
    if (!body) return true;
    // The rotated z axis is the direction in which the body looks. The product is positive if the
    // camera is in front of it: for a body at the origin that looks along z, a camera at z = 5
    // gives 5, and one at z = -5 gives -5.
    return Dot(body->Rotation() * Engine::Vector3{0, 0, 1}, CameraPosition() - body->Position()) > 0;
}

// Returns the number of overlapping damage numbers.
int NumbersThatCoverEachOther() {
    auto* const window = UIComponent::Instance().Get("UIDamage");
    if (!window) return 0;
    std::vector<const Engine::Text*> seen;
    for (const auto* const text : window->RootObject->GetAll<Engine::Text>())
        if (text->Owner().IsActiveInHierarchy()) seen.push_back(text);
    int covered = 0;
    // Compares each pair once, so three numbers in the same place count as three. The positions
    // are converted to those of the window, in which the widths and the 24 below are measured.
    for (std::size_t i = 0; i < seen.size(); ++i) {
        for (std::size_t j = 0; j < i; ++j) {
            const Engine::Vector3 way =
                window->RootObject->transform.ToLocal(seen[i]->Owner().transform.Position()) -
                window->RootObject->transform.ToLocal(seen[j]->Owner().transform.Position());
            // Half of both widths is the distance at which two centred texts touch. With widths of
            // 40 and 60 they overlap if they are less than 50 apart sideways and less than 24 in
            // height.
            const float widths = (seen[i]->PreferredWidth() + seen[j]->PreferredWidth()) / 2;
            covered += std::abs(way.x) < widths && std::abs(way.y) < 24;
        }
    }
    return covered;
}

bool IsPartsHealthSeen(const Client& client) {
    if (!client.Sees("UIHp/UIBossHp")) return false;
    // The node can be seen while it has no active bar, so the bars are asked themselves.
    const auto bars = client.Part("UIHp/UIBossHp").Children();
    return std::ranges::any_of(bars, &Engine::SceneObject::IsActive);
}

// Adds a dialogue to the client's tables. The key is one of `story_condition`.
void AddDialogue(const std::string& key) {
    const TemporaryFolder tables;
    std::filesystem::copy(Practice::ContentFolder() / "Tables", tables.path);
    // The temporary stream is closed at the end of this statement, so the row has been written
    // before the tables are built from the folder.
    std::ofstream(tables.path / "story_condition.tsv", std::ios::app) << key << "\t1\n";
    // The capture builds the tables right here, before the temporary folder goes out of scope.
    // They replace those the client has loaded, so this has to run before the battle looks for its
    // dialogues; the tests call it while the client sets up its logic.
    Model::ConfigComponent::Instance().Awake(
        [assets = Practice::BuildTables(tables.path)](const std::string& name) { return assets.at(name); });
}

void LeaveBattle(Client& client) {
    LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN);
    EXPECT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
    // The battle is reported as over before everything has necessarily disappeared. These frames
    // let windows and models go before the caller looks for them or starts another fight.
    client.Step(20);
}

}  // namespace

TEST(Stage, APlayerWatchesABattleAndReturns) {
    const Watched watched;
    Client client;
    client.LogIn();
    // Goes the way of a player, from the quick bar through the choice of level and team, where
    // other tests send the request themselves.
    client.Click("UIQuickBar/btnGrid/1");
    client.Click("UILevelChoose/btnEnter");
    client.Click("UIRoleTeam/saveBtn");
    ASSERT_TRUE(client.Until(IsOnStage));
    EXPECT_EQ(BodiesInScene(), 7);
    // Units leave their parent while they attack, and are back at the end of their turn.
    const Creature& first = *BattleManagerComponent::Instance().Battle().Logic.Teams().front();
    EXPECT_EQ(PictureStage::BodyOf(first)->Model().Parent()->Name(), "Unit");
    const auto isOver = [&] { return client.Sees("UIBattleVictory"); };
    // Until gives up after a while, and a battle at normal speed may take longer. The second call
    // continues where the first one stopped.
    ASSERT_TRUE(client.Until(isOver) || client.Until(isOver));
    EXPECT_FALSE(client.Sees("UIBattleHUD"));
    EXPECT_GT(client.Count("UIBattleVictory/LoopList"), 0);
    client.Click("UIBattleVictory/dataBtn");
    EXPECT_TRUE(client.Shows("UIBattleData/playerNode/4/sliderText"));
    client.Click("UIBattleData/closeBtn");
    client.Click("UIBattleVictory/backBtn");
    ASSERT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
    client.Step(5);
    EXPECT_EQ(BodiesInScene(), 0);
    EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("Team2Location"));
}

// Saves pictures if GALLERY is set.
TEST(Stage, ABossBattlePlaysToTheEnd) {
    // Remains null if GALLERY_WINDOWS is set, even together with GALLERY. Then there are neither
    // pictures nor an offscreen display.
    const char* const folder = std::getenv("GALLERY_WINDOWS") ? nullptr : std::getenv("GALLERY");
    const Watched watched;
    Client client({.picture = folder ? Engine::Display::Kind::Offscreen : Engine::Display::Kind::None});
    client.LogIn();
    // At double speed the check for a clock of 1 in the black room means something, because the
    // battle has to slow the clock down for it.
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, 2);
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    EXPECT_TRUE(client.Shows("UILoadingTransfer")) << "the loading screen tears";
    ContactSheet film;
    int framesInTheDark = 0, framesWithCoveredNumbers = 0, framesWithPartsHealth = 0;
    ASSERT_TRUE(PlayedToTheEnd(client, [&](int frame) {
        const bool isDark = IsInBlackRoom();
        framesInTheDark += isDark;
        framesWithPartsHealth += IsPartsHealthSeen(client);
        // Counts frames in a row and starts again at the first one without an overlap. Numbers may
        // cover each other for three frames while they move apart; the fourth fails.
        framesWithCoveredNumbers = NumbersThatCoverEachOther() ? framesWithCoveredNumbers + 1 : 0;
        EXPECT_LT(framesWithCoveredNumbers, 4) << frame;
        if (isDark) EXPECT_TRUE(SeesTheAttackersFace()) << frame;
        if (isDark) EXPECT_EQ(client.app.clock.timeScale, 1) << "great blows aren't shown faster, " << frame;
        if (isDark) EXPECT_FALSE(SeesTheBoss()) << "it would fill the background, " << frame;
        if (isDark == client.Sees("UIBattleHUD") && isDark)
            ADD_FAILURE() << "the HUD covers the black room, " << frame;
        // Takes a large picture every 120 frames, and during the first dark frames every sixth
        // one. framesInTheDark already includes this frame, so those are the 1st, 7th, 13th and so
        // on up to the 55th.
        const bool isClose = frame % 120 == 0 || (isDark && framesInTheDark < 60 && framesInTheDark % 6 == 1);
        if (!folder || (frame % 12 != 0 && !isClose)) return;
        const Engine::Bitmap picture = client.display.Picture();
        film.Add(std::to_string(frame), picture);
        if (isClose)
            SavePng(picture, std::filesystem::path(folder) / ("boss" + std::to_string(frame) + ".png"));
    }));
    EXPECT_GT(framesInTheDark, 10) << "ultimate skills open a black room";
    EXPECT_GT(framesWithPartsHealth, 100) << "parts that are hit show their health";
    EXPECT_FALSE(IsInBlackRoom());
    LeaveBattle(client);
    if (folder) film.Save(client.app, client.display, std::filesystem::path(folder) / "boss.png", 12);
}

// Saves pictures if GALLERY is set.
TEST(Stage, ABossWithItsOwnCameraIsFilmedByIt) {
    const char* const folder = std::getenv("GALLERY_WINDOWS") ? nullptr : std::getenv("GALLERY");
    const Watched watched;
    Client client({.picture = folder ? Engine::Display::Kind::Offscreen : Engine::Display::Kind::None});
    client.LogIn();
    ASSERT_TRUE(FightsBoss(client, MainTeam(), 2003));
    // Has to be read before the film begins, because the camera must return to exactly this
    // position afterwards.
    const Engine::Vector3 usual = CameraPosition();
    const Body& hero = *PictureStage::BodyOf(*BattleManagerComponent::Instance().Battle().Logic.Teams()[0]);
    ContactSheet film;
    // Steps through a film of the boss, checks each of its frames and returns their number. The
    // step that ends the film isn't counted: if that is the 61st, the result is 60. The limit of
    // 300 stops a film that never ends.
    const auto watch = [&](const char* scene) {
        int frames = 0;
        for (; BossIsFilmed() && frames < 300; ++frames) {
            client.Step();
            // Asked again because the step may have ended the film, and the expectations below
            // hold only while it runs.
            if (!BossIsFilmed()) break;
            EXPECT_LT((CameraPosition() - BodyOfTheBoss()->Position()).Length(), 13) << scene << frames;
            EXPECT_FALSE(client.Sees("UIBattleHUD")) << scene << frames;
            if (folder && frames % 4 == 0) film.Add(scene + std::to_string(frames), client.display.Picture());
        }
        return frames;
    };

    ASSERT_TRUE(client.Until(BossIsFilmed));
    EXPECT_FALSE(IsVisible(hero)) << "it would block the camera";
    EXPECT_GT(watch("entrance "), 60);
    EXPECT_EQ(CameraPosition(), usual);
    EXPECT_TRUE(client.Shows("UIBattleHUD"));
    EXPECT_TRUE(IsVisible(hero));

    ASSERT_TRUE(client.Until([] { return IsInBlackRoom() && BossIsFilmed(); }));
    const auto* const room = ConfigComponent::Get<battle_feature_proto>(4);
    ASSERT_TRUE(room);
    // The third parameter is how long the film lasts within the room, in milliseconds, and FrameMs
    // converts it to frames. The tolerance of 2 covers the frames at its beginning and end that
    // the count misses.
    EXPECT_NEAR(watch("blow "), room->int_paramsList.at(2) / BattleTime::FrameMs, 2);
    // For the rest of its time, the room shows the fight from the usual position.
    EXPECT_EQ(CameraPosition(), Model::CameraComponent::GetMoveOutPos(usual));
    EXPECT_TRUE(client.Sees("UIBattleHUD"));
    EXPECT_TRUE(SeesTheBoss());
    if (folder) film.Add("fight", client.display.Picture());
    ASSERT_TRUE(client.Until([] { return !IsInBlackRoom(); }));
    EXPECT_EQ(CameraPosition(), usual);
    if (folder) film.Save(client.app, client.display, std::filesystem::path(folder) / "film.png", 10);
}

TEST(Stage, ABlackRoomMayShowTheFight) {
    const Watched watched;
    Client client;
    client.LogIn();
    const auto& room = *ConfigComponent::Get<battle_feature_proto>(1);
    // Cuts the third parameter to half of the room's duration, so that time is left in which the
    // room shows the fight. The row is changed in memory, after the login and before the battle
    // that reads it.
    const_cast<battle_feature_proto&>(room).int_paramsList.at(2) = room.duration / 2;
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    ASSERT_TRUE(client.Until(IsInBlackRoom));
    EXPECT_TRUE(SeesTheBoss()) << "the attacker has no camera that would film him alone";
}

TEST(Stage, AttackersStopAtTheRangeOfTheirSkill) {
    const Watched watched;
    Client client;
    client.LogIn();
    // Changes the range of a single cast, so the check below ignores skills that use another one.
    const_cast<skill_cast_proto&>(*ConfigComponent::Get<skill_cast_proto>(1)).attack_range = 3;
    int rushes = 0;
    const auto check = [&](int frame) {
        const SkillCommand* const turn = BattleManagerComponent::Instance().Battle().Logic.Current();
        if (!turn || !turn->Skill || turn->Skill->SkillProto->cast_id != 1) return;
        Body& body = *PictureStage::BodyOf(*turn->Caster);
        // Before this clip the attacker is still running, and his distance says nothing yet.
        if (!body.Animator().IsPlaying("attack")) return;
        const Creature& target = *turn->Targets[0].Target;
        const Engine::Vector3 goal =
            target.IsBoss()
                ? client.app.scene.FindByName("BossBattlePos")->Children().front()->transform.Position()
                : PictureStage::BodyOf(target)->Position();
        EXPECT_NEAR((goal - body.Position()).Length(), 3, 0.3f) << frame;
        // Counts the checked frames. Without it, the test would also pass if no attack had ever
        // got this far.
        ++rushes;
    };
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    ASSERT_TRUE(PlayedToTheEnd(client, check));
    // Reads the count and sets it back to 0, so the fight between teams can't succeed with the
    // frames of the boss battle.
    EXPECT_GT(std::exchange(rushes, 0), 0);
    LeaveBattle(client);
    ASSERT_TRUE(FightsTeam(client));
    ASSERT_TRUE(PlayedToTheEnd(client, check));
    EXPECT_GT(rushes, 0);
}

TEST(Stage, EffectsBelowATargetStandOnTheGround) {
    const Watched watched;
    Client client;
    client.LogIn();
    auto& row = const_cast<vitro_proto&>(*ConfigComponent::Get<vitro_proto>(1));
    // Together the two values make the effect appear at the target's position instead of where the
    // row had it.
    row.type = VitroDefine::TYPE_DYNAMIC;
    row.pos_type = VitroDefine::POS_TYPE_TARGET;
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    const Engine::SceneObject& effects = *Engine::Application::Current().scene.Find("Global/Effect");
    const Engine::SceneObject* bolt = nullptr;
    // Keeps the effect in the frame in which it is found. The comparison follows without another
    // step, while the pointer is still valid.
    ASSERT_TRUE(client.Until([&] { return (bolt = effects.Find("fx_firebolt(Clone)")) != nullptr; }));
    EXPECT_EQ(bolt->transform.Position(), BodyOfTheBoss()->Position());
}

TEST(Stage, BuffsFromTheStartShowTheirEffects) {
    const Watched watched;
    Client client;
    client.LogIn();
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    std::string holder;
    // Starts the current battle again with a changed copy of its data, so the unit holds both
    // buffs before its first turn. The sid is stored as a string, because the message is only at
    // hand within the callback.
    RestartBattle([&](battle_result& battle) {
        for (const int buff : {1091, 1002}) battle.mutable_units(0)->add_buffs(buff);
        holder = battle.units(0).sid();
    });
    ASSERT_TRUE(client.Until([] { return IsOnStage() && UIComponent::Instance().Get("UIBattleHUD"); }));
    const Creature& unit = *BattleManagerComponent::Instance().Battle().Logic.GetCreature(holder);
    // The effects hang below the model of the unit that holds the buffs, so only that part of the
    // scene is searched.
    const Engine::SceneObject& model = PictureStage::BodyOf(unit)->Model();
    EXPECT_TRUE(model.Find("fx_bristling(Clone)"));
    EXPECT_TRUE(model.Find("fx_shield(Clone)")) << "it is too short to be shown while the battle is loading";
}

// Although it is stunned immediately, and everything else is slow.
TEST(Stage, ABossThatBreaksReelsAtFullSpeed) {
    const Watched watched;
    Client client;
    client.LogIn();
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    // Asks the engine's animator, which knows the clip that is really playing, and not the
    // component that was told to play it.
    const auto plays = [](const char* clip) {
        return BodyOfTheBoss()->Model().Get<Engine::Animator>()->State().name == clip;
    };
    // The clip has 40 frames. At the slow speed of everything else it would still be running after
    // 45, and the stun wouldn't be seen yet.
    ASSERT_TRUE(client.Until([&] { return plays("limb"); }));
    client.Step(45);  // five more than the clip has
    EXPECT_TRUE(plays("stun"));
}

TEST(Stage, EndlessEffectsAndSoundsEndWithTheBattle) {
    const Watched watched;
    Client client;
    client.LogIn();
    constexpr int blow = 202;
    auto& sounds = Model::ProtoConfigComponent::Instance();
    // The sound now repeats and the effect follows its target, so that both are still there when
    // the battle is left. Each row is changed before the fight that uses it.
    const_cast<Model::sound_info&>(*sounds.Get<Model::sound_info>(blow)).loop = 1;
    const_cast<vitro_proto&>(*ConfigComponent::Get<vitro_proto>(1)).type = VitroDefine::TYPE_DYNAMIC;
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    const Engine::SceneObject& effects = *Engine::Application::Current().scene.Find("Global/Effect");
    const auto hasBolt = [&] { return effects.Find("fx_firebolt(Clone)") != nullptr; };
    const auto isHeard = [] { return Model::AudioComponent::Instance().IsPlaying(blow); };
    // Both have to be present in the same frame. Otherwise one might already have ended by itself,
    // and leaving the battle would prove nothing.
    ASSERT_TRUE(client.Until([&] { return hasBolt() && isHeard(); }));
    LeaveBattle(client);
    EXPECT_FALSE(hasBolt());
    EXPECT_FALSE(isHeard());
}

TEST(Stage, ABigRoundPlaysItsDialogueOnce) {
    const Watched watched;
    Client client({.logic = [](Registry&) { AddDialogue("2_2_1001_1_1"); }});
    client.LogIn();
    StoryComponent::IsOn = true;
    ASSERT_TRUE(FightsTeam(client));
    int dialogues = 0;
    ASSERT_TRUE(PlayedToTheEnd(client, [&](int) {
        if (!UIComponent::Instance().Get("UIStory")) return;
        // A dialogue during the entrance, when the round is still 0, doesn't count.
        dialogues += BattleManagerComponent::Instance().Battle().BigRounds.RoundNum() > 0;
        // Closed in the frame in which it was seen. It would be counted again in the next one, and
        // the battle would keep waiting for it.
        UIComponent::Instance().Hide("UIStory");
    }));
    EXPECT_EQ(dialogues, 1);
}

TEST(Stage, ABattleStopsBehindTheDialogueThatEndsIt) {
    const Watched watched;
    for (const int round : {0, 1}) {  // during the entrance, and during the first round
        SCOPED_TRACE(round);
        Client client({.logic = [](Registry&) { AddDialogue("2_7_1001_1"); }});
        client.LogIn();
        ASSERT_TRUE(FightsTeam(client));
        const Battle& battle = BattleManagerComponent::Instance().Battle();
        ASSERT_TRUE(client.Until([&] { return battle.BigRounds.RoundNum() == round; }));
        // Turned on only now, so that no dialogue opens before the one that belongs to the end of
        // the battle.
        StoryComponent::IsOn = true;
        LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN);
        ASSERT_TRUE(client.Shows("UIStory"));
        // May be null during the entrance. It then has to stay null, because the first turn
        // mustn't begin behind the dialogue either.
        const SkillCommand* const turn = battle.Logic.Current();
        client.Step(300);
        EXPECT_EQ(battle.Logic.Current(), turn);
        UIComponent::Instance().Hide("UIStory");
        EXPECT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
    }
}

TEST(Stage, TheClientCanBeClosedInABlackRoom) {
    const Watched watched;
    Client client;
    client.LogIn();
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    // Nothing is expected afterwards: the client is destroyed here while the room is still open,
    // and the test passes if this goes well.
    ASSERT_TRUE(client.Until(IsInBlackRoom));
}

// Saves pictures if GALLERY is set.
TEST(Stage, DefeatOpensItsWindowAndLeadsBack) {
    const char* const folder = std::getenv("GALLERY_WINDOWS") ? nullptr : std::getenv("GALLERY");
    const Watched watched;
    Client client({.picture = folder ? Engine::Display::Kind::Offscreen : Engine::Display::Kind::None});
    const auto photograph = [&](const std::string& name) {
        if (folder) client.display.SavePicture(std::filesystem::path(folder) / (name + ".png"));
    };
    client.LogIn();
    auto team = MainTeam();
    // Keeps only the first member and leaves the other places empty, so that the battle is lost.
    // The team needs at least one member for this.
    std::fill(team.begin() + 1, team.end(), "");
    ASSERT_TRUE(FightsBoss(client, team));
    ASSERT_TRUE(PlayedToTheEnd(client, [&](int frame) {
        if (frame % 120 == 0) photograph("lost" + std::to_string(frame));
    }));
    ASSERT_TRUE(client.Shows("UIBattleFail/backBtn"));
    photograph("lost-window");
    client.Click("UIBattleFail/backBtn");
    ASSERT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
    EXPECT_TRUE(client.Hides("UIBattleFail"));
    client.Step(60);
    EXPECT_EQ(BodiesInScene(), 5) << "only the exploring team";
    photograph("lost-back");
}

TEST(Stage, GraphicsAndSpeedDontChangeTheResult) {
    const Watched watched;
    Client client;
    client.LogIn();
    for (const auto button :
         {ConstProtoDefine::CONST_BATTLE_SPEED_1, ConstProtoDefine::CONST_BATTLE_SPEED_2}) {
        // The table holds thousandths, so 2000 means double speed.
        const float speed = static_cast<float>(ConstHelper::GetConst(button)) / 1000;
        SCOPED_TRACE(speed);
        PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, speed);
        ASSERT_TRUE(FightsTeam(client));
        ASSERT_TRUE(PlayedToTheEnd(client, [](int) {}));
        const auto& seen = BattleManagerComponent::Instance();
        EXPECT_EQ(seen.BattleTimeScale(), speed);
        // Computes the same battle once more from the same data and tables, with a stage and a
        // watcher that show nothing. Graphics and speed are then the only difference between the
        // two.
        Stage stage;
        BattleWatcher nobodyListens;
        Battle unseen(ConfigComponent::Tables(), seen.Config(), stage, nobodyListens);
        unseen.Start();
        while (!unseen.IsOver()) unseen.Frame();
        // Compared before the battle is left, because `seen` refers to the component that still
        // holds it.
        EXPECT_EQ(Practice::WriteState(seen.Battle()), Practice::WriteState(unseen));
        LeaveBattle(client);
    }
}

TEST(Stage, TheDevelopmentMenuPausesTheBattle) {
    const Watched watched;
    Client client;
    client.LogIn();
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, 2);
    LevelManagerComponent::Instance().SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
    // Waits until the battle runs at its double speed. The last check can then tell that closing
    // the menu restores this speed and doesn't merely start the clock.
    ASSERT_TRUE(client.Until([&] { return client.app.clock.timeScale == 2; }));
    client.Step(30);
    Model::UIComponent::Instance().Create(Model::UIType::CheatMenu);
    const auto state = [] { return Practice::WriteState(BattleManagerComponent::Instance().Battle()); };
    const auto before = state();
    // Long enough for the state to change if the battle went on behind the menu.
    client.Step(90);
    EXPECT_EQ(state(), before);
    Model::UIComponent::Instance().Remove(Model::UIType::CheatMenu);
    EXPECT_TRUE(client.Until([&] { return state() != before && client.app.clock.timeScale == 2; }));
}

// The last blow may open a black room or slow the battle down for longer than its skill takes.
TEST(Stage, VictoriesAreShownInTheArenaAtFullSpeed) {
    const Watched watched;
    Client client;
    client.LogIn();
    ASSERT_TRUE(FightsTeam(client));
    const Battle& battle = BattleManagerComponent::Instance().Battle();
    // The winner is known as soon as the last blow is computed, but the battle is over only when
    // it has been shown. The test acts between the two.
    const auto isDecided = [&] { return battle.Logic.WinFaction() != BattleDefine::NO_FACTION; };
    ASSERT_TRUE(client.Until(isDecided) || client.Until(isDecided));
    // The turn that decided the battle is still the current one, so its caster can open the room.
    Creature& striker = *battle.Logic.Current()->Caster;
    striker.Battle->Features.StartFeature(1, striker, battle.Logic.Teams());
    // Slows the battle down to a tenth for far longer than a skill takes, so only the end of the
    // battle can lift it in time.
    striker.Battle->Time.SlowDown(0.1f, 60'000);
    // With a chosen speed of 1, a clock below 1 can only come from the slow-down.
    BattleManagerComponent::Instance().SetBattleTimeScale(1);
    EXPECT_TRUE(IsInBlackRoom());
    EXPECT_LT(client.app.clock.timeScale, 1);
    ASSERT_TRUE(client.Until([&] { return battle.IsOver(); }));
    EXPECT_FALSE(IsInBlackRoom());
    EXPECT_EQ(client.app.clock.timeScale, 1);
}

TEST(Stage, TheChosenSpeedIsKeptForTheNextBattle) {
    const Watched watched;
    Client client;
    client.LogIn();
    // The level is raised on the server, and the following frames let the client hear of it before
    // the fight, in which the speed button has to appear.
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 3); });
    client.Step(3);
    const auto fight = [&] {
        ASSERT_TRUE(FightsTeam(client));
        ASSERT_TRUE(client.Shows("UIBattleHUD/speedTextBtn"));
    };
    const auto sign = [&] {
        return client.Part("UIBattleHUD/speedTextImage").Get<Engine::Image>()->GetSprite()->Name();
    };
    // Reads the clock and not the preference: the choice is kept between battles, while the clock
    // has to return to normal after each.
    const auto isFast = [&] { return client.app.clock.timeScale == 2; };
    fight();
    EXPECT_FALSE(isFast());
    client.Click("UIBattleHUD/speedTextBtn");
    EXPECT_TRUE(isFast());
    EXPECT_EQ(sign(), "x2");
    LeaveBattle(client);
    EXPECT_FALSE(isFast());

    fight();
    // The sign shows the stored choice before the clock follows it, so it is checked without
    // waiting for the higher speed.
    EXPECT_EQ(sign(), "x2") << "already in the entrance";
    EXPECT_TRUE(client.Until(isFast));
    client.Click("UIBattleHUD/speedTextBtn");
    EXPECT_FALSE(isFast());
    EXPECT_EQ(sign(), "x1");
}

TEST(Stage, ABattleCanBeLeftWhileTheBossIsFilmed) {
    const Watched watched;
    Client client;
    client.LogIn();
    ASSERT_TRUE(FightsBoss(client, MainTeam(), 2003));
    ASSERT_TRUE(client.Until(BossIsFilmed));
    client.Step(10);
    LeaveBattle(client);
    // A film that plays to its end brings the HUD back. One that was broken off mustn't do so
    // after the battle has been left.
    EXPECT_FALSE(client.Sees("UIBattleHUD"));
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    // The film had hidden the HUD, and this mustn't carry over to the next battle.
    EXPECT_TRUE(client.Shows("UIBattleHUD"));
}

TEST(Stage, ABattleCanBeReplacedDuringItsEntrance) {
    const Watched watched;
    Client client;
    client.LogIn();
    ASSERT_TRUE(FightsBoss(client, MainTeam()));
    ASSERT_TRUE(client.Until([&] { return client.Sees("UIBattleHUD"); }));
    ASSERT_TRUE(FightsTeam(client));
    // If the entrance of the replaced battle still ran, it would move the camera away within this
    // time.
    client.Step(150);
    // The camera's place in a fight between teams, which differs from that in a boss battle.
    EXPECT_EQ(CameraPosition(), client.app.scene.FindByName("PVPInitCamera")->transform.Position());
}

// While it loads, during the entrance, and during an attack.
TEST(Stage, ABattleCanBeLeftAtAnyTime) {
    const Watched watched;
    Client client;
    client.LogIn();
    for (const int frames : {1, 4, 12, 30, 80, 150}) {
        SCOPED_TRACE(frames);
        LevelManagerComponent::Instance().SendBattleRequest(1001, 1).Forget();
        ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
        client.Step(frames);
        LevelManagerComponent::Instance().BattleEndHandle(1);
        ASSERT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
        client.Step(20);
        Game::EventSystem().Run(EventIdType::EndVorrim);  // to where the player returns
        client.Step(20);
        EXPECT_EQ(BodiesInScene(), 0);
        // Bundles that arrive only after the battle was left have to be released as well, which
        // the shortest waits put to the test.
        EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("hero_ysolde"));
        EXPECT_EQ(client.app.clock.timeScale, 1);
    }
}

// Nothing may access the units of the old battle, or open its windows again.
TEST(Stage, ABattleCanEndInABlackRoom) {
    const Watched watched;
    Client client;
    client.LogIn();
    // With 0 the battle ends in the very frame in which the room opens, and with 12 while the
    // attack in it is under way.
    for (const int frames : {0, 12}) {  // the player has five entries
        SCOPED_TRACE(frames);
        ASSERT_TRUE(FightsBoss(client, MainTeam()));
        ASSERT_TRUE(client.Until(IsInBlackRoom));
        client.Step(frames);
        // Start the next battle before the player has left this one.
        ASSERT_TRUE(FightsTeam(client));
        // Only the units of the new battle may be counted here. Leftovers of the replaced one
        // would raise the number.
        EXPECT_EQ(BodiesInScene(), 7);
        EXPECT_FALSE(IsInBlackRoom());
        EXPECT_TRUE(client.Shows("UIBattleHUD"));
        LeaveBattle(client);

        ASSERT_TRUE(FightsBoss(client, MainTeam()));
        ASSERT_TRUE(client.Until(IsInBlackRoom));
        client.Step(frames);
        // The second way out: the battle is left normally instead of being replaced.
        LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE);
        ASSERT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
        // Leaves time for delayed steps of the room, which might open the HUD or change the clock
        // again.
        client.Step(60);
        EXPECT_FALSE(client.Sees("UIBattleHUD"));
        EXPECT_FALSE(IsInBlackRoom());
        EXPECT_EQ(client.app.clock.timeScale, 1);
    }
}

// Returns to the login in the middle of an attack, then after a disconnect. Afterwards battles still work.
TEST(Stage, BattlesWorkAgainAfterADisconnect) {
    const Watched watched;
    Client client({.logsIn = true});
    const auto isInLobby = [&] { return client.Sees("UILobby"); };
    const auto fight = [&] {
        ASSERT_TRUE(client.Until(isInLobby));
        PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, 2);
        ASSERT_TRUE(FightsTeam(client));
        EXPECT_EQ(BodiesInScene(), 7);
        // Long enough to get past the entrance, so the return to the login interrupts an attack.
        client.Step(150);
        EXPECT_EQ(client.app.clock.timeScale, 2);
    };
    // The UI component doesn't outlive the return to the login, so its absence shows that the
    // client has left. Instance can't be used for this question.
    const auto hasLeft = [] { return !UIComponent::InstanceOrNone(); };
    fight();
    Model::Game::BackToLogin();
    ASSERT_TRUE(client.Until(hasLeft));
    EXPECT_EQ(client.app.clock.timeScale, 1);
    EXPECT_EQ(BodiesInScene(), 0);

    fight();
    const ExpectedLog cut{"The game server's connection"};
    // The cut is prepared first, and the request in the next line then runs into it. Locking the
    // screen lets the client ask the player to reconnect.
    client.world.Game().Transport().Add({.fault = Practice::WebSocketServer::Fault::Cut});
    SendRequest(get_red_dot_info_c2s(), Lock::Screen).Forget();
    client.Click("UIReconnect/ReconnectBtn");
    ASSERT_TRUE(client.Until(hasLeft));
    EXPECT_EQ(client.app.clock.timeScale, 1);
    EXPECT_EQ(BodiesInScene(), 0);

    // Played to the end this time, which shows that nothing from the two interrupted battles gets
    // in the way.
    fight();
    EXPECT_TRUE(client.Shows("UIBattleVictory"));
}

TEST(Stage, MissingContentShowsAMessageAndLeadsBack) {
    const Watched watched;
    // Each name serves twice: as the text expected in the log and, for the first two, as the name
    // of the bundle to delete. The third is an entry of a table and not a file.
    for (const std::string missing : {"battle_grove", "monster_capling", "const_params 51"}) {
        SCOPED_TRACE(missing);
        Client client;
        client.LogIn();
        client.Click("UIQuickBar/btnGrid/1");
        ASSERT_TRUE(client.Shows("UILevelChoose"));
        // The content disappears only after the level window has opened, so that just the battle
        // misses it and there is a window to return to.
        client.Step(30);
        const ExpectedLog log{missing};
        if (missing == "const_params 51") {
            RemoveConst(ConstProtoDefine::CONST_BATTLE_SPEED_1);  // needed by the entrance
        } else {
            // remove returns false if there was no such file, so a wrong name fails here and
            // doesn't leave the content complete.
            ASSERT_TRUE(std::filesystem::remove(client.world.ContentFolder() / (missing + ".bundle")));
        }
        ExpectWayBack(client, 1001, LevelDefine::LEVEL_TYPE_MAIN, "UILevelChoose");
    }
}

TEST(Stage, ABossBattleIsLeftIfTheLoadingScreenCantBeTornApart) {
    const Watched watched;
    Client client;
    client.LogIn();
    const ExpectedLog log{"UILoadingTransfer has no style 'BattleStart'"};
    UIComponent::Instance().BlockTouches(true);  // opens the transition screen
    // Moved below another node, the style can no longer be found under its path, although the
    // object still exists.
    client.Part("UILoadingTransfer/Node/BattleStart").SetParent(&client.Part("UILoadingTransfer/block"));
    UIComponent::Instance().BlockTouches(false);
    ExpectWayBack(client, 2001, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, "UIBossChallenge");
}

TEST(Stage, TheResultIsShownEvenIfTheClosingSceneFails) {
    const Watched watched;
    Client client;
    client.LogIn();
    const ExpectedLog log{"const_params 1057 has"};
    // The closing scene needs this value, but the fight itself doesn't. The battle therefore runs
    // normally up to its end, and the failure comes just before the result.
    RemoveConst(ConstProtoDefine::BATTLE_END_DELAY_TIME);
    ASSERT_TRUE(FightsTeam(client));
    ASSERT_TRUE(PlayedToTheEnd(client, [](int) {}));
    EXPECT_TRUE(client.Shows("UIBattleVictory"));
}
