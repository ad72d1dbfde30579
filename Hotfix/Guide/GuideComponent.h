#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/SceneObject.h"
#include "Hotfix/Core/Callback.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Story/StoryComponent.h"

namespace Hotfix {

class UIGuideComponent;
struct guide_node_proto;

// The tutorial. A guide is a chain of nodes that run over the open windows: each sets up the overlay
// "UIGuide", raises an event, and passes when the player taps its target or another event arrives. Master
// guides teach the game, one after another; branch guides teach one thing each, in any order.
//
// The server stores which guides are finished. An interrupted guide starts again at the next login; if it had
// passed its save point, the next one starts. The last node of a master guide may lead to the next guide.
//
// Tables name targets by their path below the object "Global". GuideNodes.cpp has the code for nodes.
class GuideComponent : public Component, public Singleton<GuideComponent> {
public:
    static constexpr int GuideStateIdle = 0, GuideStateMaster = 1, GuideStateBranch = 2;
    // Places where a guide can start.
    static constexpr int CheckPointLogin = 0, CheckPointLevel = 1, CheckPointLobby = 2,
                         CheckPointBossCallenge = 3;

    // Enables guides and stories. Off in tests of other features, and while a developer's script operates the
    // client.
    inline static bool& IsOn = StoryComponent::IsOn;

    static void CreateGuideInstance();
    void Awake();

    // Starts the next guide for this place, if there is one. Guides that have nothing left to teach are
    // marked as finished. Calls `action` when the started guide has ended.
    Engine::Task<> CheckGuide(int state, int checkPoint, std::function<void()> action = nullptr);
    // The same for windows, which have only branch guides.
    static void CheckBranchGuide(int checkPoint);

    bool IsGuiding() const { return guideState != GuideStateIdle; }
    int CheckPointCache() const { return checkPointCache; }
    // Returns the state that the server sent at login.
    bool GuideIsFinish(int guideId) const;
    // Ends the running guide before its last node.
    void AbnormalClose(bool save);

    // Moves on to the next node.
    void PassNode();
    // Passes the current node if it waits for this event: the event's key, then details.
    void CheckNodeTriggerByEvent(const std::vector<std::string>& event);
    // Returns true if the current node waits for a tap on its target.
    bool TriggerIsInteractive() const;
    // Called for any tap. Passes a node whose target is only shown, and returns true then.
    bool CheckNodeTriggerByClickNoInteractive();
    // Returns true if a tap may reach this object. A tap on the target passes the node.
    bool CheckNodeTriggerByButton(const Engine::SceneObject& clicked);

    // Returns true if this step is still the current one. Check this after a co_await.
    bool IsAt(int step) const { return step == this->step; }
    int Step() const { return step; }

    void SetButtonInteractiveState(bool interactable, const std::vector<std::string>& paths);
    Engine::SceneObject* Find(std::string_view path);
    // Returns null if no guide is running.
    UIGuideComponent* Overlay() const;

private:
    struct Info {
        static constexpr int UnActive = 0, Active = 1, Finish = 2;
    };

    Engine::Task<bool> InitGuide();
    void ReadTables();
    bool CheckHadIdleGuide(int state);
    Engine::Task<bool> CheckGuideCanBegin(int guideId);
    Engine::Task<> TryGetPresetReward(int guideId);
    // Saves the running guide, unless it is saved already. With a state, saves the next guide of that type.
    Engine::Task<bool> SaveGuide(int forceState);
    void BegionOrEndGuide(int state);
    void BeginRun();
    void DoGuideNode(int nodeId);
    bool NodeTriggerButtonWhiteList(const Engine::SceneObject& clicked);

    int masterNewest = 0, masterMax = 0;  // the last finished one, and their number
    std::vector<int> unFinishBranchList;
    int branchImplementCache = -1;   // chosen by the last check
    std::map<int, int> activeGuide;  // states by guide
    std::vector<std::string> branchBtnWhiteList;
    bool initFlag = false;
    AsyncMutex initing, checking;

    int guideState = GuideStateIdle;
    int checkPointCache = CheckPointLogin;
    int run = 0;  // counts the guides that were started, and whether this one is saved
    bool isSaved = false;
    const guide_node_proto* curNodeCache = nullptr;
    int step = 0;          // counts the nodes that were entered
    int passedAtOnce = 0;  // nodes of this guide since the last one that waited
    Callback<void()> endCallBack;
    std::set<std::string> lockBtnInteractiveHs;
    Ref<UIGuideComponent> uiGuide;
    Engine::Handle<Engine::SceneObject> uiRoot;
};

}  // namespace Hotfix
