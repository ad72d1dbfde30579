#include "Hotfix/Social/MailComponent.h"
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

}  // namespace
