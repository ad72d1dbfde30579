/*
 * Opens the story and guide windows, each with one fixed number as its argument and without any
 * preparation.
 */
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"

using namespace Hotfix;

namespace {

const Sample samples[]{
    {"UIStory", [](Client&) { UIComponent::Instance().Show("UIStory", 1); }},
    {"UIGuidePoster", [](Client&) { UIComponent::Instance().Show("UIGuidePoster", 1); }},
    {"UIGuideReward", [](Client&) { UIComponent::Instance().Show("UIGuideReward", 3); }},
    {"UIGuideRoleCardTemplate",
     [](Client&) { UIComponent::Instance().Show("UIGuideRoleCardTemplate", 1002); }},
};

}  // namespace
