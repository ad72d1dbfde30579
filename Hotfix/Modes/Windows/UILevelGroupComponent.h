#pragma once

#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Engine {
class RawImage;
}

namespace Hotfix {

class PveMapData;
class UIGrayComponent;

// One type of levels besides the main levels: its name, whether it is open, the entry tickets, and the time
// left until its season ends.
class UILevelGroupItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int newLevelType);

private:
    void UpdateTicket();
    Engine::Task<> ShowSeason();
    void Open() const;
    void SayWhyLocked() const;

    Part<Text> nameText = Require("nameText"), unlockText = Require("unlockText");
    Part<Text> countdownText = Require("countdownText");
    Part<SceneObject> maskBtn = Require("maskBtn"), lockObj = Require("lockObj");
    Part<SceneObject> grayGroup = Require("grayGroup"), ticketNode = Require("ticketNode");
    Part<Engine::RawImage> iconTex = Require("iconTex");
    Ref<UITicketSingleLineGroupComponent> tickets;
    UIGrayComponent* gray = nullptr;
    int levelType = 0, sysId = 0;
    bool isOpen = false;
    AsyncMutex mutex;       // locked while the season is requested
    int lastSeasonEnd = 0;  // of the season that ended while this was visible
};

// The list of these types.
class UILevelGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnAsyncLoad(int) override { Refresh(); }
    void OnHide2Show() override { Refresh(); }
    void AddListener() override;

private:
    void Refresh();
    Part<LoopList<UILevelGroupItemComponent, int>> list = Require("LoopList");  // level types
};

}  // namespace Hotfix
