#include <gtest/gtest.h>

#include <regex>
#include <sstream>

#include "Engine/Async/Task.h"
#include "Engine/Core/Format.h"
#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/RecyclingView.h"
#include "Engine/Ui/Toggle.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Config/HostRows.h"
#include "Model/Core/Game.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rules/Entries.h"
#include "Practice/Servers/Rules/Neighbours.h"
#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Gallery/Legible.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace std::chrono_literals;

namespace {

using Hotfix::WindowEntry;

bool IsGear(const Hotfix::item_proto& item) {
    using Type = Hotfix::ItemTypeDefine;
    return std::set{Type::EQUIP, Type::ARTIFACT, Type::PET}.contains(item.type);
}

// Gives the player the longest numbers, and everybody the widest name.
void GrowRich(Client& client) {
    client.world.Game().Change([](Practice::Player& player) {
        for (const auto* item : player.tables.GetAll<Hotfix::item_proto>())
            player.possessions.AddItem(item->Id, IsGear(*item) ? 1 : 888'888);
        player.ChangeInfo().set_player_name("MAMMOTHMAMMA");
        for (Practice::Player* each : Practice::Neighbours(player.world))
            each->ChangeInfo().set_player_name("MAMMOTHMAMMA");
    });
}
// Gives prices the longest numbers.
template <class Row>
void Raise(std::vector<std::vector<int>> Row::*prices) {
    for (const Row* row : Hotfix::ConfigComponent::GetAll<Row>())
        for (std::vector<int>& price : const_cast<Row*>(row)->*prices)
            if (price.size() > 1 && price[1] > 0) price[1] = 88'888;
}
void RaisePrices() {
    Raise(&Hotfix::shop_drop_list::money_type_price);
    Raise(&Hotfix::turntable_proto::refresh_cast);
    Raise(&Hotfix::role_level::level_cost);
    Raise(&Hotfix::role_grade::grade_item_cost);
    Raise(&Hotfix::equip_level::item_cost);
    Raise(&Hotfix::artifact_compound::cost_gold);
}
void GrowStrong() {
    using Key = Hotfix::AttrKeyDefine;
    for (Hotfix::CreatureData* hero : Hotfix::RoleComponent::Instance().GetRoleListDefault())
        for (const int key : {Key::FIGHT_POWER, Key::MAX_HP, Key::ATK, Key::SPEED})
            hero->Update(key, 888'888);
}

// Checks that icons can be tapped up to their edges: a list that scales its cells also needs larger buttons.
void ExpectIconsCanBeTapped() {
    for (const Engine::VisibleGraphic& shown : Engine::VisibleGraphics()) {
        Engine::SceneObject& frame = shown.graphic->Owner();
        const Engine::SceneObject* const button = Engine::PressTarget(&frame);
        if (frame.Name() != "frameImg" || !button) continue;
        const Engine::Rect area = frame.transform.LocalRect();
        const Engine::Vector2 edge = area.Center() + area.Size() * 0.45f;
        const Engine::Vector3 point = frame.transform.ToWorld({edge.x, edge.y, 0});
        EXPECT_TRUE(button->transform.LocalRect().Contains(Engine::Vector2(button->transform.ToLocal(point))))
            << "the icon is larger than its button, " << button->Name();
    }
}

// Opens windows one after another. Takes a picture of each if `./test --gallery` has named a folder; it can
// also name the windows to open.
class Gallery {
public:
    Gallery() {
        if (const char* value = std::getenv("GALLERY")) folder = value;
        if (const char* value = std::getenv("GALLERY_WINDOWS")) {
            std::istringstream names(value);
            for (std::string name; names >> name;) wanted.insert(name);
        }
        if (const char* value = std::getenv("GALLERY_HEIGHT")) screen.y = std::stof(value);
        client.emplace(Client::Options{
            .logic = AddSampleWindows,
            .picture = folder.empty() ? Engine::Display::Kind::None : Engine::Display::Kind::Offscreen,
            .screen = screen});
        screen = Engine::Screen::Size();
        // Start at noon, so that no day ends during the test.
        const auto today = std::chrono::system_clock::now().time_since_epoch() % 24h;
        client->world.Game().MoveClock(std::chrono::duration_cast<std::chrono::seconds>(36h - today));
        client->LogIn();
        GrowRich(*client);
        RaisePrices();
        client->Until([] { return Engine::LiveCoroutines() == 0; });
        Hotfix::UIComponent::Instance().HideAll();
        Model::UIComponent::Instance().RemoveAll();
    }
    ~Gallery() {
        if (std::uncaught_exceptions() == 0) {
            for (const std::string& name : wanted) ADD_FAILURE() << "There is no window " << name;
        }
        if (sheet.Count() > 1) sheet.Save(client->app, client->display, folder / "all.png");
    }

    bool Wants(const std::string& name) { return isWhole || wanted.erase(name) > 0; }

    // Opens a window of the game logic in front of the lobby, if it doesn't cover it. Returns null if it fails.
    Hotfix::UI* Open(const WindowEntry& entry) {
        auto& manager = Hotfix::UIComponent::Instance();
        if (entry.style.covers == Hotfix::Covers::Nothing && !entry.IsCompanion()) manager.Show("UILobby");
        Sample::Open(entry.name, *client);
        return manager.Get(entry.name);
    }
    static void CloseAll() {
        Hotfix::UIComponent::Instance().HideAll();
        Hotfix::Game::EventSystem().Run(Hotfix::EventIdType::EndVorrim);  // the scene behind them
    }

    // `frames` is enough for the opening animation and for loading in steps.
    void Visit(const std::string& name, const std::function<bool()>& open, const std::function<void()>& close,
               int frames = 25) {
        SCOPED_TRACE(name);
        EXPECT_TRUE(open());
        client->Step(frames);
        Look(name);
        VisitTabs(name);
        close();
        client->Step(2);
    }

    // Visits the other tabs of the front window.
    void VisitTabs(const std::string& name) {
        std::vector<Engine::Handle<Engine::SceneObject>> tabs;
        for (const Engine::VisibleGraphic& shown : Engine::VisibleGraphics()) {
            Engine::SceneObject& object = shown.graphic->Owner();
            const auto* const toggle = object.Get<Engine::Toggle>();
            const bool isPicture = object.Name() == "ground" && object.Get<Engine::Button>();
            if (isPicture || (toggle && toggle->Group() && !toggle->IsOn())) tabs.emplace_back(&object);
        }
        int number = 1;
        for (const auto& tab : tabs) {
            if (!tab || !Engine::PressTarget(Engine::ObjectAt(Finger::Middle(*tab)))) continue;
            client->finger.Click(*tab);
            client->Step(12);
            Look(name + "-" + std::to_string(++number));
        }
    }

    std::optional<Client> client;

private:
    void Look(const std::string& name) {
        SCOPED_TRACE(name);
        ExpectTextsAreLegible();
        ExpectIconsCanBeTapped();
        if (!folder.empty() && Engine::Screen::Size() == screen) {
            const Engine::Bitmap picture = client->display.Picture();
            SavePng(picture, folder / (name + ".png"));
            sheet.Add(name, picture);
        }
        LookAtEndsOfLists();
    }

    // The last cells may have longer texts, such as "Level 20".
    void LookAtEndsOfLists() {
        SCOPED_TRACE("at the end of its lists");
        std::vector<std::pair<Engine::Handle<Engine::RecyclingView>, int>> lists;
        for (const Engine::SceneObject* root : client->app.scene.Roots()) {
            for (auto* list : root->GetAll<Engine::RecyclingView>(Engine::Including::ActiveOnly)) {
                lists.emplace_back(list, list->FirstVisible());
                list->Refill(list->ItemCount());
            }
        }
        if (lists.empty()) return;
        client->Step(2);
        ExpectTextsAreLegible();
        for (const auto& [list, first] : lists) {
            if (list) list->Refill(first);
        }
    }

    Engine::Vector2 screen = Engine::Display::DefaultSize;  // of the pictures
    std::filesystem::path folder;
    std::set<std::string> wanted;
    const bool isWhole = !std::getenv("GALLERY_WINDOWS");
    ContactSheet sheet;
};

// Returns the windows of the game logic, except for the manager's own.
std::vector<WindowEntry> AllWindows() {
    std::set<std::string> seen{"UIBlackBg", "UILoadingTransfer"};
    std::vector<WindowEntry> all;
    for (const WindowEntry& entry : Hotfix::Game::Registry().All<WindowEntry>()) {
        if (seen.insert(entry.name).second) all.push_back(entry);
    }
    return all;
}

// Lists the bundles in use. Leaves out those of sounds, which are released later.
std::string Bundles() {
    std::istringstream all(Model::ResourcesComponent::Instance().DebugString());
    std::string used;
    for (std::string line; std::getline(all, line);) {
        const auto isOf = [&](const auto* sound) { return line.starts_with(*sound->name + ".bundle"); };
        if (std::ranges::none_of(Hotfix::ConfigComponent::GetAll<Model::sound_info>(), isOf))
            used += line + "\n";
    }
    return used;
}

void VisitEveryWindow() {
    Gallery gallery;
    auto& host = Model::UIComponent::Instance();
    for (const auto& factory : Model::Game::Registry().All<Model::UIFactory>()) {
        if (!gallery.Wants(factory.type)) continue;
        gallery.Visit(
            factory.type, [&] { return host.Create(factory.type).RootObject().IsActive(); },
            [&] { host.Remove(factory.type); });
    }

    auto& manager = Hotfix::UIComponent::Instance();
    std::string onTop;
    for (const WindowEntry& entry : AllWindows()) {
        if (!gallery.Wants(entry.name)) continue;
        // First on a tall phone: this also loads the bundles that are never released.
        const Engine::Vector2 screen = Engine::Screen::Size();
        Engine::Screen::SetSize({screen.x, 1624});
        Sample::Open(entry.name, *gallery.client);
        gallery.client->Step(25);
        {
            SCOPED_TRACE(entry.name + " on a tall phone");
            ExpectTextsAreLegible();
            gallery.VisitTabs(entry.name);
        }
        Gallery::CloseAll();
        Engine::Screen::SetSize(screen);
        gallery.client->Step(2);
        GrowStrong();
        const std::string bundles = Bundles();
        const auto open = [&] {
            Hotfix::UI* ui = gallery.Open(entry);
            if (!ui) return false;
            if (ui->OwnerCanvas->Name() == "TopCanvas") onTop += entry.name + " ";
            if (entry.style.opens == Hotfix::Opens::WithAnimator) {
                EXPECT_TRUE(ui->AnimatorComponent().IsHasState("UIHide")) << "it would never close";
            }
            return ui->IsActive();
        };
        gallery.Visit(entry.name, open, Gallery::CloseAll);
        EXPECT_EQ(Bundles(), bundles) << entry.name;
    }

    // Windows that are open together must share a canvas, as only there one can cover the other.
    if (gallery.Wants("Canvases")) {
        EXPECT_EQ(onTop,
                  "UIBlackPanel UILoading UISystemTips UIConfirm UIMessageBox UILogin UILoginChannel "
                  "UIAccount UIServer UINotice UIGuide UILoginAnimation UIStory ");
    }
    if (gallery.Wants("Widgets")) {
        const auto widgets = [&] {
            ShowWidgets();
            return true;
        };
        gallery.Visit(
            "Widgets", widgets, [&] { manager.HideAll(); }, 15);
    }
    if (gallery.Wants("UILoadingTransfer")) {
        // In the middle of the transition.
        const auto tear = [&] {
            manager.Show("UILobby");
            manager.ShowLoadingTransfer("BattleStart", nullptr);
            manager.Hide("UILobby");
            manager.Show("UILevelChoose");
            return true;
        };
        gallery.Visit(
            "UILoadingTransfer", tear, [&] { manager.HideAll(); }, 18);
    }
}

// Makes a poor player rich, and a rich one poor.
void ChangeFortune(Client& client) {
    client.world.Game().Change([](Practice::Player& player) {
        using Key = Hotfix::AttrKeyDefine;
        const bool isRich = player.Get(Key::VIP_LEVEL) < 2;
        player.Set(Key::VIP_LEVEL, isRich ? 2 : 1);
        player.Set(Key::VIP_EXP, isRich ? 900 : 400);
        player.Set(Key::PLAYER_LEVEL, isRich ? 41 : 40);
        player.Set(Key::PLAYER_EXP, isRich ? 80 : 20);
        player.ChangeInfo().set_player_name(isRich ? "Midas" : "Job");
        for (const auto* item : player.tables.GetAll<Hotfix::item_proto>()) {
            const std::int64_t count = player.possessions.Count(item->Id);
            player.possessions.AddItem(item->Id, IsGear(*item) ? 1 : (isRich ? 888'888 : 1) - count);
        }
        for (const Hotfix::role_info& hero : std::vector(player.possessions.Heroes()))
            player.possessions.Set(*player.possessions.FindHero(hero.sid()), Key::LEVEL, isRich ? 21 : 20);
    });
    client.Step(5);
}

// Uses up what the day offers: the VIP reward, gifts, mails to friends and entries to levels.
void SpendDay(Client& client) {
    using Key = Hotfix::AttrKeyDefine;
    using Type = Hotfix::LevelDefine;
    constexpr std::array levels{Type::LEVEL_TYPE_RES_GOLD,     Type::LEVEL_TYPE_RES_EXP,
                                Type::LEVEL_TYPE_RES_FRAGMENT, Type::LEVEL_TYPE_BOSS_CHALLENGE,
                                Type::LEVEL_TYPE_TOWER,        Type::LEVEL_TYPE_SINGLE_PVE};
    client.world.Game().Change([&](Practice::Player& player) {
        for (const int counter : {Key::FRIEND_GIFT_GET_TIME, Key::FRIEND_GIFT_GIVE_TIME,
                                  Key::FRIEND_SEND_MAIL_TIME, Key::PLAYER_VIP_DAILY_REWARD})
            player.CountToday(counter, 99);
        for (const int level : levels) Practice::Entries::Of(player, level).count = 0;
    });
    client.Step(5);
    for (const int level : levels)
        Hotfix::LevelManagerComponent::Instance().UpdateTicket(
            level, 0, static_cast<int>(Hotfix::TimeHelper::ServerNowSeconds()));
}

// Selects one of the window's tabs. Returns false if it has fewer; every window has at least one.
bool SelectTab(const Hotfix::UI& window, std::size_t number) {
    auto tabs = window.RootObject->GetAll<Engine::Toggle>(Engine::Including::ActiveOnly);
    std::erase_if(tabs, [](const Engine::Toggle* toggle) { return !toggle->Group(); });
    if (number < tabs.size()) tabs[number]->SetOn(true);
    return number < std::max<std::size_t>(tabs.size(), 1);
}

// Describes the texts, pictures and lists on the screen, in alphabetical order.
std::string ScreenContent() {
    static const std::set<std::string> leftOut{
        "UIBattleData",            // shows a battle that is over
        "UIBossChallenge",         // returns to the boss that earns rewards
        "UIFriendBossDamageRank",  // shows a ranking as the server sent it
        "UIItemSell",              // keeps the amount that the player has chosen
        "UILevelUp",               // shows the level that was reached
        "UILobby",                 // its heroes walk and talk
        "UIStartVorrim",           // closes itself
        "UIVip",                   // keeps the page that the player has chosen
    };
    static const std::regex time("[0-9]+:[0-9]+:[0-9]+");
    std::multiset<std::string> lines;
    const auto add = [&](const Engine::Behaviour& part, const std::string& content) {
        const std::string& name = part.Owner().Name();
        if (name != "UIRedDot(Clone)") lines.insert(name + ": " + content + "\n");  // dots follow later
    };
    for (const WindowEntry& entry : AllWindows()) {
        const Hotfix::UI* const window = Hotfix::UIComponent::Instance().Get(entry.name);
        if (!window || leftOut.contains(entry.name)) continue;
        constexpr auto shown = Engine::Including::ActiveOnly;
        for (const auto* text : window->RootObject->GetAll<Engine::Text>(shown)) {
            const bool isRed = text->GetColor() == Hotfix::ColorHelper::Red;
            add(*text, std::regex_replace(text->GetText(), time, "time") + (isRed ? " in red" : ""));
        }
        for (const auto* image : window->RootObject->GetAll<Engine::Image>(shown)) {
            const Engine::Rect area = image->GetSprite() ? image->GetSprite()->area : Engine::Rect();
            add(*image, Engine::Format("picture at {0}, {1} of its atlas", area.x, area.y));
        }
        for (const auto* button : window->RootObject->GetAll<Engine::Button>(shown))
            if (!button->IsInteractable()) add(*button, "disabled");
        for (const auto* list : window->RootObject->GetAll<Engine::RecyclingView>(shown))
            add(*list, std::to_string(list->ItemCount()) + " cells");
    }
    return std::accumulate(lines.begin(), lines.end(), std::string());
}

// Returns the names that several root objects share: what closed windows leave behind piles up there.
std::set<std::string> RepeatedRoots() {
    std::set<std::string> names, repeated;
    for (const Engine::SceneObject* root : Engine::SceneGraph::Current().Roots())
        if (!names.insert(root->Name()).second) repeated.insert(root->Name());
    return repeated;
}

}  // namespace

TEST(Gallery, EveryWindowOpensAndCloses) { VisitEveryWindow(); }

TEST(Gallery, EveryWindowFitsInChinese) {
    if (std::getenv("GALLERY")) GTEST_SKIP() << "LC_ALL=zh takes its pictures";
    setenv("LC_ALL", "zh_CN.UTF-8", 1);
    VisitEveryWindow();
    unsetenv("LC_ALL");
}

// If this fails, a window misses events while it is covered: see AddListener in Hotfix/UI/AUIBaseComponent.h.
TEST(Gallery, WindowsAreUpToDateAfterAnotherHasCoveredThem) {
    if (std::getenv("GALLERY")) GTEST_SKIP() << "it takes no pictures";
    Gallery gallery;
    Client& client = *gallery.client;
    auto& manager = Hotfix::UIComponent::Instance();
    const std::string cover = "UISample";
    for (const WindowEntry& entry : AllWindows()) {
        if (entry.IsCompanion() || entry.name == cover) continue;
        const auto open = [&](std::size_t tab) {
            Gallery::CloseAll();
            client.Step(2);
            gallery.Open(entry);
            client.Step(25);
            const Hotfix::UI* const window = manager.Get(entry.name);
            const bool hasTab = window && SelectTab(*window, tab);
            client.Step(12);
            return hasTab;
        };
        for (std::size_t tab = 0;; ++tab) {
            SpendDay(client);
            if (!open(tab)) break;
            manager.Show(cover);
            const Hotfix::UI* const window = manager.Get(entry.name);
            if (!window || window->IsActive()) break;  // nothing covers windows on the upper canvas
            ChangeFortune(client);
            client.world.Game().MoveClock(24h);
            client.Step(75);  // until countdowns have ended: they tick every second
            manager.Hide(cover);
            client.Step(75);  // until windows have reloaded data of the day before
            // Some select the tab of the new day.
            if (const Hotfix::UI* const shown = manager.Get(entry.name)) SelectTab(*shown, tab);
            client.Step(12);
            const std::string returned = ScreenContent();
            open(tab);
            EXPECT_EQ(returned, ScreenContent()) << entry.name << ", tab " << tab;
            client.world.Game().MoveClock(-24h);  // activities last for a few days
        }
        Gallery::CloseAll();
        client.Step(2);
        ASSERT_EQ(RepeatedRoots(), std::set<std::string>()) << "left behind after " << entry.name;
    }
}

TEST(Stall, TappingAPriceShowsTheItemAndBuysNothing) {
    Client client({.logic = AddSampleWindows});
    client.LogIn();
    Hotfix::UIComponent::Instance().Show("UISampleList");
    client.Click("UISampleList/goods/0/item_button");
    EXPECT_TRUE(client.Shows("UIItemInfo"));
    EXPECT_FALSE(client.Sees("UIConfirm"));
    Hotfix::UIComponent::Instance().Hide("UIItemInfo");
    client.Click("UISampleList/goods/0/buyBtn");
    EXPECT_TRUE(client.Shows("UIConfirm"));
    EXPECT_EQ(client.Text("UIConfirm/content_text"), "Buy Enchanting potion for 1200 Gold?");
}
