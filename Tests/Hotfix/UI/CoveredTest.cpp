/*
 * Runs nine kinds of widget activity in a window and checks that covering the window for a while
 * doesn't change how they end. Each activity is a Work whose functions start it, change something
 * halfway and describe what is left at the end as a string. Covered::Do drives one run, and the
 * test compares an uncovered run with covered ones as plain strings. Callbacks write to the shared
 * text `told`, so a report that is lost, repeated or out of order changes the outcome too.
 */
#include "Engine/Core/Format.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"
#include "Hotfix/Widgets/UISimpleAnimations.h"
#include "Hotfix/Widgets/UITabComponent.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

// An activity of a widget that takes a second or two.
struct Work {
    const char* name;
    const char* window;
    // Starts the activity right after the window was shown, before a frame has passed.
    std::function<void(UI& window)> begin;
    // May be empty. It runs in the uncovered run as well, so that both runs get the same change.
    std::function<void()> meanwhile;       // called after the window has been covered
    std::function<std::string()> outcome;  // what is visible at the end
};

// Holds the client and the reports of the current run. One fixture serves all the runs of the
// test, so Do has to leave no window open and no old report behind.
struct Covered : testing::Test {
    Windows windows;
    UIComponent& manager = Windows::Manager();
    std::string told;

    // The callback keeps only the pointer `what`, so pass string literals or other text that
    // outlives the run.
    std::function<void()> Report(const char* what) {
        return [this, what] { told += what; };
    }
    // Works only while UISample is open, because the result of Get is used without a check.
    SceneObject& Part(const char* key) { return manager.Get("UISample")->Require<SceneObject>(key); }

    // Runs the work and returns its outcome with all reports. Another window covers it after `after` frames,
    // for `frames` frames; never if `after` is -1.
    std::string Do(const Work& work, int after, int frames) {
        // Reports of the previous run would otherwise be added to this outcome.
        told.clear();
        // The results are dropped on purpose. Some outcomes count entries in these records, and
        // entries from before this run must not be among them.
        windows.Calls();
        windows.Events();
        manager.Show(work.window);
        work.begin(*manager.Get(work.window));
        // An `after` of -1 becomes zero steps here, and the next line then leaves the window
        // uncovered.
        windows.client.Step(std::max(after, 0));
        if (after >= 0) manager.Show("UIBag");
        if (work.meanwhile) work.meanwhile();
        windows.client.Step(frames);
        manager.Hide("UIBag");
        // Gives every activity time to end. The runs differ in length, 80 frames without a cover
        // but 4 + 40 + 80 = 124 for the longest, so an outcome may only describe a state that no
        // longer changes.
        windows.client.Step(80);
        // The outcome has to be read before HideAll, since it looks into the window that is still
        // open.
        const std::string outcome = told + work.outcome();
        manager.HideAll();
        windows.client.Step(2);
        return outcome;
    }
};

// Describes position, scale in percent and opacity in percent, all rounded so that tiny float
// differences between runs don't matter. An object at (10, 20) with scale 1 and alpha 0.5 gives "
// 10,20 x100 a50". Without an OpacityGroup the opacity counts as 100.
std::string Place(const SceneObject& object) {
    const auto place = object.transform.LocalPosition(), scale = object.transform.LocalScale();
    const auto* const opacity = object.Get<Engine::OpacityGroup>();
    return Engine::Format(" {0},{1} x{2} a{3}", std::lround(place.x), std::lround(place.y),
                          std::lround(scale.x * 100), std::lround(opacity ? opacity->alpha * 100 : 100));
}

// The search goes on one character after each match, so overlapping matches count as well. An
// empty word would match at every position.
int Count(const std::string& text, const std::string& word) {
    int count = 0;
    for (std::size_t at = 0; (at = text.find(word, at)) != text.npos; ++at) ++count;
    return count;
}

}  // namespace

// The outcome must be the same as if no other window had been opened.
TEST_F(Covered, WidgetsFinishTheirWork) {
    // The variables from here to isDotted are shared by the functions of a work through
    // references. The pointers are set anew by `begin` in each run and are used only until the
    // window closes.
    LoopList<UI, int>* list = nullptr;
    std::string name;
    UITabComponent* tabs = nullptr;
    bool isDotted = false;
    auto& dots = RedDotDataManager::Instance();
    // The entry asks isDotted whenever it is evaluated, so the red dot work switches the dot by
    // changing the variable and refreshing the id.
    dots.RegistRedDot(RedDotEntry::Of(9001, [&] { return isDotted; }));

    const std::vector<Work> works{
        {"a window that opens with its animator",
         "UILevelChoose",
         [](UI&) {},
         {},
         [&] {
             const SceneObject& object = *manager.Get("UILevelChoose")->RootObject;
             std::string places = Place(object);
             object.EachChild([&](const SceneObject& child) { places += Place(child); });
             // The two counts show that the end of the opening was announced equally often as an
             // event and as a call to the window. The places show where the root and its children
             // came to rest.
             return std::to_string(Count(windows.Events(), "UIShowAnimOver UILevelChoose")) +
                    std::to_string(Count(windows.Calls(), "UILevelChoose.OnAniComplete")) + places;
         }},
        {"a window that bounces",
         "UIItemInfo",
         [](UI&) {},
         {},
         [&] {
             return std::to_string(Count(windows.Calls(), "UIItemInfo.OnAniComplete")) +
                    Place(*manager.Get("UIItemInfo")->RootObject);
         }},
        {"moments of a clip",
         "UILevelChoose",
         [&](UI& window) {
             auto& animator = window.AnimatorComponent();
             // The two events and the end of the clip write to the same text, so their order is
             // compared and not just their number.
             animator.AddEvent("UIShow", 0.01f, Report("begins "));
             animator.AddEvent("UIShow", 0.3f, Report("goes on "));
             animator.Play("UIShow", Report("ends "));
         },
         {},
         [] { return ""; }},
        {"a simple animation",
         "UISample",
         [&](UI& window) {
             window.AddComponent<UIAlphaSimpleAnim>().Start(Part("story"), 0, 1, 400, Report("ends"));
         },
         {},
         [&] { return Place(Part("story")); }},
        {"a countdown",
         "UISample",
         [&](UI& window) {
             // The using declaration makes CountDown public in Clock, so that the test can call it
             // directly.
             struct Clock : AUIBaseComponent {
                 using AUIBaseComponent::CountDown;
             };
             UIHelper::CreateComponent<Clock>(window, Part("story"))
                 .CountDown({.EndTime = TimeHelper::ServerNowSeconds() + 1, .OnFinish = Report("ends")});
         },
         {},
         [] { return ""; }},
        {"a list whose item changes", "UISample",
         [&](UI& window) {
             list = &UIHelper::CreateComponent<LoopList<UI, int>>(window, Part("list"));
             name = "old ";
             // Reads `name` when a cell is drawn, not when the list is filled. A cell drawn after
             // the change therefore shows "new " and one left alone keeps "old ".
             list->OnCellRender = [&](UI& cell, int item) {
                 cell.Require<Text>("nameText").SetText(name + std::to_string(item));
             };
             list->ObjectsToFill({0, 1, 2, 3, 4, 5, 6, 7, 8, 9});
         },
         [&] {
             name = "new ";
             list->RefreshCellByData(3);
         },
         [&] {
             // The cell is looked up by its data again, because it may be absent at the end.
             // "nowhere" keeps that case apart from an outdated text.
             const UI* const cell = list->GetCellByData(3);
             return cell ? cell->Require<Text>("nameText").GetText() : "nowhere";
         }},
        {"tabs that become fewer", "UISample",
         [&](UI& window) {
             tabs = &UIHelper::CreateComponent<UITabComponent>(window, Part("tabs"));
             tabs->OnTabInitCallback = [&](int index, UITabItemComponent& tab) {
                 // Only the tab with index 2 has the popup as its view. Going from three tabs to
                 // two leaves the indices 0 and 1, so the popup's tab disappears while its view
                 // may be open.
                 if (index == 2) tab.SetTargetView(&Part("popup"));
             };
             tabs->Init(3, nullptr, UITabComponent::Report::Changes, 2);
         },
         [&] { tabs->Init(2, nullptr); }, [&] { return std::to_string(Part("popup").IsActive()); }},
        {"tips and rewards on their way",
         "UISample",
         [&](UI& window) {
             auto& tips = UIHelper::CreateComponent<UIFlyTipsComponent>(window, Part("story"));
             tips.ShowMsgList({{"+1"}});
             tips.ShowFlyEffect(Part("open"), Part("message"), Part("volumeText"), FlyBoom::Little);
         },
         {},
         [&] {
             // The flying pieces are children of volumeText and the tips are texts below story.
             // The place of message is included because the target of a flight changes its scale
             // when it is hit.
             int flying = 0;
             Part("volumeText").EachChild([&](const SceneObject& piece) { flying += piece.IsActive(); });
             return Engine::Format("{0} {1}", flying,
                                   Part("story").GetAll<Text>(Engine::Including::ActiveOnly).size()) +
                    Place(Part("message"));
         }},
        {"a red dot that comes", "UISample",
         [&](UI& window) {
             // The assignment inside the call resets the variable and the stored state together.
             // Without it the dot of the previous run would still be on at the start.
             dots.SetRedDotActive(9001, isDotted = false);
             RedDotComponent::On(window).Regist(9001, Part("open"));
         },
         [&] {
             isDotted = true;
             dots.RefreshRedDot(9001);
         },
         [&] {
             const SceneObject* const dot = Part("open").Find("UIRedDot(Clone)");
             return std::to_string(dot && dot->IsActive());
         }},
    };
    for (const Work& work : works) {
        // The uncovered run is the reference for the nine combinations below.
        const std::string whole = Do(work, -1, 0);
        for (const int after : {0, 1, 4}) {
            // With zero frames the cover opens and closes before the client takes a step. 40
            // frames keep the window covered for a large part of the activity.
            for (const int frames : {0, 1, 40}) {
                EXPECT_EQ(Do(work, after, frames), whole)
                    << work.name << ", covered after " << after << " frames, for " << frames;
            }
        }
    }
}
