#pragma once

#include "Engine/Async/Completion.h"
#include "Hotfix/Draws/Windows/UIPrizeDrawResultMemberComponent.h"

namespace Hotfix {

// Shows the drawn heroes on one card or ten, which the player flips. Opened with their rows and the pool.
class UIPrizeDrawResultComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    // Reuses the cards for another draw.
    void ShowAgain(std::vector<int> heroes, int poolId) { Reveal(std::move(heroes), poolId).Forget(); }
    void FlipAll();  // all ten cards

    // The price of another draw.
    void ShowFree();
    void ShowPrice(const std::vector<int>& price, int label);

private:
    using Card = UIPrizeDrawResultMemberComponent;
    enum class Buttons { None, FlipAll, Done };

    Engine::Task<> Reveal(std::vector<int> heroes, int poolId);
    Engine::Task<> BuildCards(std::vector<int> heroes);
    Engine::Task<> DealCards(std::size_t count);
    std::vector<Card*>& Cards(std::size_t count) { return count == 1 ? oneCard : tenCards; }
    void InitStyle(int poolId);
    void SetButtons(Buttons buttons);

    Part<SceneObject> openAnimObj = Require("openAnimObj"), result = Require("result"),
                      oneNodeRoot = Require("oneNodeRoot"), tenNodesRoot = Require("tenNodesRoot");
    Part<SceneObject> btnGroup1 = Require("btnGroup1"), btnGroup2 = Require("btnGroup2");
    Part<SceneObject> effect1 = Require("effect1"), effect2 = Require("effect2"),
                      effect3 = Require("effect3");
    Part<Engine::RawImage> openAnimBgRimg = Require("openAnimBgRimg");
    Part<Image> resultBgImg = Require("resultBgImg"), payIconImg = Require("payIconImg");
    Part<Text> payNumbTxt = Require("payNumbTxt"), recruitTxt = Require("recruitTxt"),
               freeTxt = Require("freeTxt");
    Part<SceneObject> inputLock = Require("inputLock");

    std::vector<Card*> oneCard, tenCards;
    std::size_t unflipped = 0;        // number of cards that are still face down
    Engine::Completion<> allFlipped;  // completed when no card is face down
    int style = 0;                    // the pool whose style is loaded
};

}  // namespace Hotfix
