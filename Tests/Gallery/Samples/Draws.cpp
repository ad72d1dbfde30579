/*
 * Opens the prize draw and its result, and waits for parts of them, so that they are complete when
 * the samples return.
 */
#include "Hotfix/Draws/Windows/UIPrizeDrawResultComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

const Sample draws{"UIPrizeDraw", [](Client& client) {
                       UIComponent::Instance().Show("UIPrizeDraw");
                       client.Shows("UIPrizeDraw/normalCard");
                   }};
const Sample result{
    "UIPrizeDrawResult", [](Client& client) {
        UIComponent::Instance().Show(
            "UIPrizeDrawResult", std::vector{1002, 1005, 1003, 1006, 1001, 1004, 1007, 1008, 1002, 1003}, 2);
        client.Shows("UIPrizeDrawResult/autoBtn");
        // Waiting for autoBtn comes first, because the pointer from Get is used unchecked.
        // Flipping all cards leads to closeBtn.
        UIComponent::Instance().Get<UIPrizeDrawResultComponent>("UIPrizeDrawResult")->FlipAll();
        client.Shows("UIPrizeDrawResult/closeBtn");
    }};

}  // namespace
