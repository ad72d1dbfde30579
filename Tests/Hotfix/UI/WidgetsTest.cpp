#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/UI/CountdownManagerComponent.h"
#include "Hotfix/Widgets/LongPressComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Hotfix/Widgets/UIDragComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"
#include "Model/UI/FlexibleLayoutGroup.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

constexpr WindowEvent<> mails{"Mails"};

// The sample window, on whose parts the tests create widgets.
struct Widgets : testing::Test {
    Windows windows;
    Client& client = windows.client;
    UI& ui = (Windows::Manager().Show("UISample"), client.Step(), *Windows::Manager().Get("UISample"));
    std::string told;

    SceneObject& Part(const char* key) { return ui.Require<SceneObject>(key); }
    void Wait(int milliseconds) { client.Step(milliseconds / GameDefine::FRAME_TIME_MS); }
};

Engine::Task<MessagePointer> Answer(MessagePointer reply) { co_return reply; }

struct Sounds : AEvent<int> {
    void Run(int) override { ++played; }
    inline static int played = 0;
};

}  // namespace

TEST_F(Widgets, ListsOnlyCreateVisibleCells) {
    std::vector<int> items(1000);
    std::ranges::generate(items, [n = 0]() mutable { return n++; });
    auto& list = UIHelper::CreateComponent<LoopList<UI, int>>(ui, Part("list"));
    std::set<const UI*> cells;
    list.OnCellInit = [&](UI& cell) { cells.insert(&cell); };
    list.OnCellRender = [](UI& cell, int item) {
        cell.Require<Text>("nameText").SetText(std::to_string(item));
    };
    list.OnCellClick = [&](UI&, SceneObject& button, int item) {
        told += button.Name() + std::to_string(item);
    };
    list.ObjectsToFill(items);
    client.Step();
    for (int index = 0; index < 1000; index += 7) {
        list.SkipToCell(index);
        client.Step();
    }
    list.SkipToCell(999);
    client.Step();
    EXPECT_LE(cells.size(), 12u);
    UI* const last = list.GetCellByData(999);
    ASSERT_TRUE(last);
    EXPECT_EQ(last->Require<Text>("nameText").GetText(), "999");
    client.finger.Click(last->Require<SceneObject>("fight"));
    EXPECT_EQ(told, "fight999");
    EXPECT_FALSE(list.GetCellByData(0));

    list.RefreshLoopList({5, 6});
    client.Step();
    EXPECT_TRUE(list.GetCellByData(5));
    EXPECT_FALSE(list.GetCellByData(999)) << "an unused cell still has its last item";
    Windows::Manager().Hide("UISample");
    client.Step(2);
}

TEST_F(Widgets, GroupsShowTheRequestedNumberOfCells) {
    SceneObject& cell = SceneObject::Create("cell", &Part("popup"), true);
    auto& group = CreateGroupList<UI>(ui, Part("popup"), cell);
    group.OnCellInit = [&](UI&, int index) { told += "+" + std::to_string(index); };
    group.RefreshGroup(5);
    group.OnCellRender = [&](UI&, int index) { told += " " + std::to_string(index); };
    group.RefreshGroup(2);
    EXPECT_EQ(told, "+0+1+2+3+4 0 1");
    EXPECT_TRUE(group.Get(1)->IsActive());
    EXPECT_FALSE(group.Get(2)->IsActive());

    group.Add(7);
    group.RefreshGroup(1);
    EXPECT_FALSE(group.Get(7)->IsActive());
}

TEST_F(Widgets, CallbacksCanReplaceThemselvesAndTheirWindow) {
    const std::string own = "captured variables live until the callback returns";
    std::function<void(UI&)> fill;
    const auto reopen = [&] {
        Windows::Manager().Hide("UISample");
        fill(*Windows::Manager().Show("UISample"));
        told = own;
    };
    const auto touch = [&](const char* part) {
        fill(*Windows::Manager().Get("UISample"));
        client.Step();
        auto& place = Windows::Manager().Get("UISample")->Require<SceneObject>(part);
        client.finger.Click(place.GetAll<Button>(Engine::Including::ActiveOnly).front()->Owner());
        EXPECT_EQ(std::exchange(told, {}), own) << part;
        client.Step(2);
    };
    fill = [&](UI& window) {
        auto& list =
            UIHelper::CreateComponent<LoopList<UI, int>>(window, window.Require<SceneObject>("list"));
        list.OnCellClick = [&reopen, own](UI&, SceneObject&, int) { reopen(); };
        list.ObjectsToFill({1, 2, 3});
    };
    touch("list");
    fill = [&](UI& window) {
        auto& group = CreateGroupList<UI>(window, window.Require<SceneObject>("story"),
                                          window.Require<SceneObject>("open"));
        group.OnCellClick = [&reopen, own](UI&, SceneObject&, int) { reopen(); };
        group.RefreshGroup(1);
    };
    touch("story");

    UI& window = *Windows::Manager().Get("UISample");
    auto& tabs = UIHelper::CreateComponent<UITabComponent>(window, window.Require<SceneObject>("tabs"));
    tabs.Init(3, [&tabs, own, this](bool, int index, UITabItemComponent&) {
        tabs.Init(index + 1, nullptr);
        told = own;
    });
    client.Step();
    client.finger.Click(*tabs.GetTabItem(1)->mUI().RootObject);
    EXPECT_EQ(told, own);
    EXPECT_FALSE(tabs.GetTabItem(2)->mUI().IsActive());
}

TEST_F(Widgets, HeldButtonsRepeatTheirAction) {
    SceneObject& button = Part("open");
    auto& press = UIHelper::CreateComponent<LongPressComponent>(ui, button);
    press.RegisterEvent([&](UI&) { told += "+"; }, [&](UI&) { told += ". "; });
    client.finger.Click(button);
    EXPECT_EQ(told, "+. ");

    client.finger.Press(button);
    Wait(900);
    client.finger.Release();
    EXPECT_EQ(std::exchange(told, {}), "+. +. ") << "a slow tap is still a tap";

    client.finger.Press(button);
    Wait(1500);
    client.finger.Release();
    Wait(2000);
    EXPECT_EQ(std::exchange(told, {}), "+++. ");

    client.finger.Press(button);
    Wait(1100);
    Windows::Manager().Show("UIBag");
    Wait(2000);
    EXPECT_EQ(std::exchange(told, {}), "+. ") << "it went on behind another window";
    client.finger.Release();
    Windows::Manager().Hide("UIBag");
    client.Step();

    client.finger.Press(button);
    Wait(1100);
    Windows::Manager().Hide("UISample");
    Wait(2000);
    EXPECT_EQ(told, "+") << "it went on after its window closed";
    client.finger.Release();
}

TEST_F(Widgets, DragsReportWhetherTheyAreOverTheTarget) {
    SceneObject& card = Part("open");
    auto& drag = UIHelper::CreateComponent<UIDragComponent>(ui, card);
    drag.RegiserEvent(
        [&](const auto&) { told += "begin "; },
        [&](const auto& event) { told += DragHelper::IsInTarRect(event, card) ? "in " : "out "; },
        [&](const auto&) { told += "end"; });
    client.finger.Press(card);
    client.finger.Move({20, 0});
    client.finger.Move({0, 400});
    client.finger.Release();
    EXPECT_EQ(std::exchange(told, {}), "begin in out end");
    drag.UnregiserEvent();
    client.finger.Drag(card, {0, 400});
    EXPECT_EQ(told, "");
}

TEST_F(Widgets, OneTabIsSelected) {
    auto& tabs = UIHelper::CreateComponent<UITabComponent>(ui, Part("tabs"));
    SceneObject& page = Part("popup");
    tabs.OnTabInitCallback = [&](int index, UITabItemComponent& tab) {
        tab.ShowTab("Page " + std::to_string(index));
        if (index == 2) tab.SetTargetView(&page);
    };
    tabs.Init(3, [&](bool isSelect, int index, UITabItemComponent&) {
        told += (isSelect ? "+" : "-") + std::to_string(index);
    });
    client.Step();
    EXPECT_EQ(told, "");
    EXPECT_FALSE(page.IsActive());
    client.finger.Click(*tabs.GetTabItem(1)->mUI().RootObject);
    client.finger.Click(*tabs.GetTabItem(1)->mUI().RootObject);
    client.finger.Click(*tabs.GetTabItem(2)->mUI().RootObject);
    EXPECT_EQ(told, "-0+1-1+2");
    EXPECT_TRUE(page.IsActive());
    tabs.Init(2, nullptr);
    EXPECT_FALSE(page.IsActive()) << "its tab has been removed";
}

TEST_F(Widgets, CountdownsFollowServerTime) {
    auto& countdowns = CountdownManagerComponent::Instance();
    const auto count = [&](const char* key, int seconds) {
        countdowns.AddCountdown({.Key = key,
                                 .EndTime = TimeHelper::ServerNowSeconds() + seconds,
                                 .OnTick = [&](int left) { told += std::to_string(left) + " "; },
                                 .OnFinish = [&] { told += "end "; }});
    };
    count("past", -5);
    EXPECT_EQ(std::exchange(told, {}), "0 end ");
    count("shop", 60);
    count("shop", 3);
    Wait(5000);
    EXPECT_EQ(std::exchange(told, {}), "60 3 2 1 0 end ");
    count("shop", 60);
    countdowns.RemoveCountdown("shop");
    Wait(2000);
    EXPECT_EQ(std::exchange(told, {}), "60 ");

    struct Clock : AUIBaseComponent {
        using AUIBaseComponent::CountDown;
    };
    auto& clock = UIHelper::CreateComponent<Clock>(ui, Part("open"));
    for (const int seconds : {60, 30}) {
        clock.CountDown({.EndTime = TimeHelper::ServerNowSeconds() + seconds,
                         .OnTick = [&](int left) { told += std::to_string(left) + " "; }});
    }
    Wait(1100);
    clock.mUI().Dispose();
    Wait(2000);
    EXPECT_EQ(told, "60 30 29 ") << "a widget's countdown ends with it";
}

TEST_F(Widgets, RedDotsFollowTheirPredicates) {
    bool answer = true;
    int questions = 0;
    auto& manager = RedDotDataManager::Instance();
    EXPECT_TRUE(manager.RegistRedDot(RedDotEntry::Of(9001, [&] { return ++questions, answer; }, {mails})));
    EXPECT_FALSE(manager.RegistRedDot(RedDotEntry::Fixed(9001, true)));
    const RedDotEntry failing[] = {
        {9002, []() -> Engine::Task<bool> { throw std::runtime_error("no mails"); }},
        {9003, []() -> Engine::Task<bool> { throw Engine::Cancelled(); }},
        {9004, []() -> Engine::Task<bool> {
             auto abandoned = Engine::Completion<bool>().Wait();
             co_return co_await abandoned;  // destroys the coroutine
         }}};
    for (const RedDotEntry& entry : failing) {
        manager.RegistRedDot(entry);
        RedDotComponent::On(ui).Regist(entry.Type, Part("close"));
    }
    RedDotComponent::On(ui).Regist(9001, Part("open"));
    const auto isSeen = [&] {
        const SceneObject* dot = Part("open").Find("UIRedDot(Clone)");
        return dot && dot->IsActive();
    };
    EXPECT_FALSE(isSeen());
    ExpectedLog log("Can't evaluate the red dot 9002");
    Wait(3000);
    EXPECT_TRUE(isSeen()) << "a failing predicate blocks the others";
    answer = false;
    for (const char* const countdown : {"first countdown", "next countdown"}) {
        Model::UIEventComponent::Instance().Invoke(mails);
        Wait(1000);
        EXPECT_FALSE(isSeen()) << countdown;
        manager.UpdateRedDotTime(9001, TimeHelper::ServerNowSeconds() + 2);
        Wait(6000);
        EXPECT_TRUE(isSeen()) << countdown;
    }

    const int asked = questions;
    Windows::Manager().Hide("UISample");
    client.Step();
    manager.RefreshRedDot(9001);
    Wait(2000);
    EXPECT_EQ(questions, asked) << "no window shows it";
}

TEST_F(Widgets, ServerRedDotsFollowTheReply) {
    auto reply = std::make_shared<get_red_dot_info_s2c>();
    reply->set_code(200);
    for (const auto& [type, count] : {std::pair{9001, 0}, {9002, 2}}) {
        props& dot = *reply->add_red_dots();
        dot.set_k(type);
        dot.set_v(count);
    }
    gameServerCall = [=](const google::protobuf::Message&) { return Answer(reply); };
    auto& manager = RedDotDataManager::Instance();
    for (const int type : {9001, 9002, 9003}) {
        manager.RegistRedDot({type, [=] { return RedDotHelper::RequestServerRedDot(type); }});
        RedDotComponent::On(ui).Regist(type, Part("open"));
    }
    Wait(2500);
    EXPECT_FALSE(manager.GetRedDotActive(9001));
    EXPECT_TRUE(manager.GetRedDotActive(9002));
    EXPECT_FALSE(manager.GetRedDotActive(9003));
}

TEST_F(Widgets, FormationRowsCanHaveDifferentLengths) {
    SceneObject& box = SceneObject::Create("team", ui.RootObject.Get(), true);
    box.transform.SetSize({700, 400});
    auto& team = box.Add<FlexibleLayoutGroup>();
    using Corner = FlexibleLayoutGroup::Corner;
    team.SetColumnCounts({1, 5});
    for (int i = 0; i < 4; ++i) SceneObject::Create("head", &box, true);
    const auto left = [&](int index) {
        return std::round(box.Child(index)->transform.RectIn(box.transform).x - box.transform.LocalRect().x);
    };
    struct Case {
        Corner corner;
        float first, second, last;
    };
    for (const auto& [corner, first, second, last] :
         {Case{Corner::UpperLeft, 0, 0, 200}, Case{Corner::UpperCenter, 200, 100, 300},
          Case{Corner::UpperRight, 400, 400, 200}}) {
        team.SetStartCorner(corner);
        Engine::RebuildLayouts();
        EXPECT_EQ(left(0), first);
        EXPECT_EQ(left(1), second);
        EXPECT_EQ(left(3), last);
    }
}

TEST(Tabs, EachClickIsHeardOnce) {
    Client client({.logic = [](Registry& registry) { registry.Add<Sounds>(EventIdType::PlaySound); }});
    client.LogIn();
    for (const std::string tab :
         {"UILevelRes/UITabGroup/1", "UIAchievement/UITabGroup/1", "UITurntableDraw/UITabGroup/1",
          "UIActivityNumbOne/tabGroup/1", "UIActivityNumbTwo/tabGroup/1"}) {
        const std::string window = tab.substr(0, tab.find('/'));
        UIComponent::Instance().Show(window);
        ASSERT_TRUE(client.Shows(tab));
        const int before = Sounds::played;
        client.Click(tab);
        EXPECT_EQ(Sounds::played, before + 1) << window;
        client.Part(tab.substr(0, tab.size() - 1) + "0").Get<Engine::Toggle>()->SetOn(true);
        EXPECT_EQ(Sounds::played, before + 1) << window << ": selected by code";
        UIComponent::Instance().Hide(window);
    }
}
