#include "Hotfix/Social/MailComponent.h"
#include "Hotfix/Social/MessageBoardComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

const Sample mailDetail{"UIMailDetail", [](Client& client) {
                            auto& mails = MailComponent::Instance();
                            mails.TryRequestMailList().Forget();
                            client.Until([&] { return !mails.GetAll().empty(); });
                            UIComponent::Instance().Show("UIMailDetail", mails.GetAll()[1]);
                        }};
const Sample messageBoard{"UIMessageBoard", [](Client& client) {
                              auto& board = MessageBoardComponent::Instance();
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
