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

// Leads new players. A guide is a chain of nodes that are played over the open windows: each lays out the
// overlay "UIGuide", raises an event, and passes when the player touches its target or another event comes.
// Master guides teach the game, one after another; branch guides teach one thing each, in any order.
//
// The server knows which guides are finished. A guide that was cut off begins anew at the next login, unless
// it had passed its save point: then the next one does. The last node of a master guide may lead on into the
// next one.
//
// Tables name targets by their path below the object "Global". The nodes' part stands in GuideNodes.cpp.
class GuideComponent : public Component, public Singleton<GuideComponent> {
public:
    static constexpr int GuideStateIdle = 0, GuideStateMaster = 1, GuideStateBranch = 2;
    // Where a guide may begin.
    static constexpr int CheckPointLogin = 0, CheckPointLevel = 1, CheckPointLobby = 2,
                         CheckPointBossCallenge = 3;

    // Whether players are led and told stories. A test of other things, and a developer who says where to
    // click, know their way.
    inline static bool& IsOn = StoryComponent::IsOn;

    static void CreateGuideInstance();
    void Awake();

    // Begins the next guide that may begin here, if there is one. What the player has learnt by himself
    // meanwhile is noted as finished. The action runs once that guide has come to its end.
    Engine::Task<> CheckGuide(int state, int checkPoint, std::function<void()> action = nullptr);
    // The same for windows, which have branch guides only.
    static void CheckBranchGuide(int checkPoint);

    bool IsGuiding() const { return guideState != GuideStateIdle; }
    int CheckPointCache() const { return checkPointCache; }
    // As the server said at the login.
    bool GuideIsFinish(int guideId) const;
    // Ends the running guide before its last node.
    void AbnormalClose(bool save);

    // Leaves the current node for the next one.
    void PassNode();
    // Something has happened, which may be what the current node waits for: its key, then details.
    void CheckNodeTriggerByEvent(const std::vector<std::string>& event);
    // Whether the current node waits for a touch of its target.
    bool TriggerIsInteractive() const;
    // A touch beside that; any passes a node whose target is only shown.
    bool CheckNodeTriggerByClickNoInteractive();
    // A touch of this object: whether it may reach it. That of the target passes the node.
    bool CheckNodeTriggerByButton(const Engine::SceneObject& clicked);

    // Whether this node is still the one that is played: for who has waited.
    bool IsAt(int step) const { return step == this->step; }
    int Step() const { return step; }

    void SetButtonInteractiveState(bool interactable, const std::vector<std::string>& paths);
    Engine::SceneObject* Find(std::string_view path);
    // None while no guide runs.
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
    // The running guide, or with a state the next one of that kind. A guide is saved once in each run.
    Engine::Task<bool> SaveGuide(int forceState);
    void BegionOrEndGuide(int state);
    void BeginRun();
    void DoGuideNode(int nodeId);
    bool NodeTriggerButtonWhiteList(const Engine::SceneObject& clicked);

    int masterNewest = 0, masterMax = 0;  // finished, and how many there are
    std::vector<int> unFinishBranchList;
    int branchImplementCache = -1;   // that the last check has chosen
    std::map<int, int> activeGuide;  // states by guide
    std::vector<std::string> branchBtnWhiteList;
    bool initFlag = false;
    AsyncMutex initing, checking;

    int guideState = GuideStateIdle;
    int checkPointCache = CheckPointLogin;
    int run = 0;  // the number of the guide that runs, and whether it is saved
    bool isSaved = false;
    const guide_node_proto* curNodeCache = nullptr;
    int step = 0;          // counts the nodes that were entered
    int passedAtOnce = 0;  // nodes since the last one that waited
    Callback<void()> endCallBack;
    std::set<std::string> lockBtnInteractiveHs;
    Ref<UIGuideComponent> uiGuide;
    Engine::Handle<Engine::SceneObject> uiRoot;
};

}  // namespace Hotfix
