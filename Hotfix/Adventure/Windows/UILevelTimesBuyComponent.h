#pragma once

#include "Hotfix/Adventure/LevelTicketData.h"
#include "Hotfix/Widgets/UINumGroupComponent.h"

namespace Hotfix {

struct UILevelTimesData {
    int levelType = 0;
    std::string title;
    std::function<void(int count)> buyCallback;
};

// Sells entry tickets for a type of levels: Show("UILevelTimesBuy", UILevelTimesData{…}).
class UILevelTimesBuyComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    LevelTicketData* Tickets() const;
    std::int64_t Owned() const;  // of the item that pays
    void ChooseCount();
    void ShowPrice();
    void WantsMore(std::int64_t count);
    void Buy();
    std::string PayItemName() const;

    Part<Text> titleText = Require("titleText"), priceText = Require("priceText");
    Part<Image> itemIcon = Require("itemIcon");
    Part<SceneObject> numGroup = Require("numGroup");
    Ref<UINumGroupComponent> numbers;
    UILevelTimesData data;
    int chosen = 1;
};

// Shows the entry tickets for a type of levels, when the next ones are added, and a button to buy more. The
// template is "UITicketGroup". The window that contains it fetches the type's data, and calls Show again at
// "PlayerLevelTimesChange".
class UITicketGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int levelType);
    // Opens the window that sells tickets.
    static void OpenBuy(int levelType);

private:
    void CheckCountDown();

    Part<Text> timesText = Require("timesText"), ticketText = Require("ticketText");
    Part<Text> countDownText = Require("countDownText");
    Part<SceneObject> addBtn = Require("addBtn");
    int levelType = 0;
    int count = 0;
};

// The same on one line. The template is "UITicketSingleLineGroup". The map for several players costs an item
// instead of tickets: its window sets the count.
class UITicketSingleLineGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int levelType);
    void InitData(int newLevelType);
    void ShowCount(std::int64_t newCount);
    enum class Side { Left, Middle, Right };
    void SetAnchor(Side side);
    void SetActive(bool isActive) { mUI().SetActive(isActive); }

private:
    void CheckCountDown();
    void Add() const;

    Part<Text> timesText = Require("timesText"), ticketText = Require("ticketText");
    Part<Text> countDownText = Require("countDownText");
    Part<SceneObject> addBtn = Require("addBtn");
    int levelType = 0;
};

}  // namespace Hotfix
