/*
 * Opens the prize wheel and its list of winners, each with a fixed number as its argument.
 */
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

const Sample wheel{"UITurntableDraw", [](Client&) { UIComponent::Instance().Show("UITurntableDraw", 2); }};
const Sample winners{"UITurntableLog", [](Client&) { UIComponent::Instance().Show("UITurntableLog", 1); }};

}  // namespace
