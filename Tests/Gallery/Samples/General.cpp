/*
 * Opens the windows for explanations, questions, messages and tips with made-up texts. No sample
 * here uses the client it is given or changes the player, so there is nothing to prepare or wait
 * for. The system tip goes through the event system, while the others are opened by name through
 * the UI manager.
 */
#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"
#include "Tests/Gallery/Samples.h"

using namespace Hotfix;

namespace {

UIComponent& Manager() { return UIComponent::Instance(); }

const Sample samples[]{
    {"UICommonExplain",
     [](Client&) {
         // The body comes first and the heading second.
         Manager().Show(
             "UICommonExplain",
             "Send up to six heroes to a task. The more stars they have, the sooner they are back.\n\n"
             "New tasks come every morning. What you don't begin today is gone tomorrow, but a task that "
             "has begun goes on until it is done.\n\n"
             "Each hero works on one task at a time, and fights all the same.",
             "How heroes work for the tavern");
     }},
    {"UIConfirm",
     [](Client&) {
         // Fields that aren't named keep their defaults, so this shows the plain form of the
         // question.
         Manager().Show("UIConfirm", UIConfirmData{.content = "Remove Torvald from your friends?"});
     }},
    {"UIConfirmWithIcon",
     [](Client&) {
         // Designated initializers must follow the order in which UIConfirmData declares its
         // fields.
         Manager().Show("UIConfirmWithIcon",
                        UIConfirmData{.content = "Buy a call of heroes for 300 diamonds?",
                                      .yesBtnText = "Buy",
                                      .tid = 1040001,
                                      .count = 10});
     }},
    {"UIMessageBox",
     [](Client&) { Manager().Show("UIMessageBox", "Your account has signed in on another device.", "OK"); }},
    {"UINotice",
     [](Client&) {
         Manager().Show("UINotice",
                        "The gates of Dawnkeep are open!\n\n"
                        "Whoever comes this week finds a chest from the king in his mail.");
     }},
    {"UISystemTips",
     [](Client&) { Game::EventSystem().Run(EventIdType::ShowSystemTips, std::string("Opens at level 12")); }},
    {"UITextTips",
     [](Client&) {
         Manager().Show("UITextTips", "Stands in front, and takes the blows that were meant for others.");
     }},
};

}  // namespace
