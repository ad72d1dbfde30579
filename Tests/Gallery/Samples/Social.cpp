/*
 * Opens the windows for mail, the message board and comments on heroes. The mail samples load the
 * list from the practice server and then alter one title in the client, and the board gets a
 * message if it has none.
 */
#include "Hotfix/Social/MailComponent.h"
#include "Hotfix/Social/MessageBoardComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Returns a mail with the longest title that fits.
MailComponent::Mail LongLetter(Client& client) {
    auto& mails = MailComponent::Instance();
    mails.TryRequestMailList().Forget();
    // Waits for the reply, because the list is read right after it.
    client.Until([&] { return !mails.GetAll().empty(); });
    const auto letter = mails.GetAll()[1];
    letter->Title = "All who keep the road open are invited to the feast of lanterns";
    return letter;
}

const Sample mail{"UIMail", [](Client& client) {
                      // The result isn't needed: the title was changed through a handle to the
                      // mail in the list, so the window shows it.
                      LongLetter(client);
                      UIComponent::Instance().Show("UIMail");
                  }};
const Sample mailDetail{
    "UIMailDetail", [](Client& client) { UIComponent::Instance().Show("UIMailDetail", LongLetter(client)); }};
const Sample messageBoard{"UIMessageBoard", [](Client& client) {
                              auto& board = MessageBoardComponent::Instance();
                              // Posts only to an empty board, so opening the sample again adds no
                              // second greeting.
                              if (board.GetMessage(1).empty()) {
                                  board.SendPlainText(1, "Good morning, everybody!").Forget();
                                  client.Step(3);
                              }
                              UIComponent::Instance().Show("UIMessageBoard");
                          }};
const Sample heroComment{"UIHeroComment",
                         [](Client&) { UIComponent::Instance().Show("UIHeroComment", 1001); }};
const Sample heroEvaluate{"UIHeroEvaluate",
                          [](Client&) { UIComponent::Instance().Show("UIHeroEvaluate", 1001, 1); }};

}  // namespace
