#pragma once

#include "Engine/Ui/ScrollView.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class UIGrayComponent;
class UIWorldMapComponent;

// One chapter on the world map.
class UIWorldMapFortComponent : public AUIBaseComponent {
public:
    void Awake();
    void SetInfo(int mapId, int newestMap);
    void SetActive(bool isActive);

private:
    Part<Text> nameTxt = Require("nameTxt");
    Engine::Handle<SceneObject> effect;
    int mapId = 0;
};

// All chapters, region by region. If there is a new one that the player hasn't entered yet, the map scrolls
// there from the chapter before, and lights it up.
class UIWorldMapComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { Show().Forget(); }

private:
    enum class News { None, Chapter, Region };
    News FindNews(int newest) const;
    Engine::Task<> Show();
    Engine::Task<> ShowNews(int newest, News news);
    void JumpTo(int mapId);
    Engine::Vector2 PlaceOf(int mapId) const;
    UIWorldMapFortComponent* Fort(int mapId) const;

    Part<SceneObject> region = Require("region"), mapEnter = Require("mapEnter");
    Part<SceneObject> stopInputObj = Require("stopInputObj");
    Part<Engine::ScrollView> bgScrollRect = Require("bgScrollRect");
    std::vector<UIWorldMapFortComponent*> forts;  // those of chapters 1, 2, …
    UIGrayComponent* gray = nullptr;
};

// Describes a chapter, and lets the player enter the newest one: Show("UIMapInformation", mapId).
class UIMapInformationComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    void Enter();

    Part<Text> mapName = Require("mapName_txt"), unlockCondition = Require("unlockCondition_txt");
    Part<Text> completion = Require("completion_txt"), profiles = Require("profiles_txt");
    Part<Text> enterBtnTxt = Require("enterBtnTxt");
    Part<Button> enterBtn = Require("enterBtn");
    int mapId = 0;
};

}  // namespace Hotfix
