#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"

using namespace Hotfix;

namespace {

const Sample samples[]{
    {"UILevelInfo", [](Client&) { UIComponent::Instance().Show("UILevelInfo", 1003); }},
    {"UITowerMain",
     [](Client&) {
         TowerManagerComponent::Instance().AddPassLevel(3004);
         UIComponent::Instance().Show("UITowerMain");
     }},
    {"UITowerSingleBossInfo", [](Client&) { UIComponent::Instance().Show("UITowerSingleBossInfo", 3001); }},
};

}  // namespace
