#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

using Kind = GearPiece::Kind;

Sample Info(const char* window, int tid) {
    return {window, [=](Client&) { UIComponent::Instance().Show(window, tid); }};
}

// Pieces as they may lie in a bag.
Sample Select(const char* window, Kind kind, int firstTid) {
    return {window, [=](Client&) {
                std::vector<GearPiece> pieces;
                for (int i = 0; i < 3; ++i) pieces.push_back({kind, firstTid + i, 4 * i, std::to_string(i)});
                UIGearSelectComponent::Open(kind, pieces, nullptr);
            }};
}

// A new piece in the bag.
Sample Forge(const char* window) {
    return {window, [=](Client& client) {
                constexpr int helmet = 4001011;
                client.world.Game().Change(
                    [](Practice::Player& player) { player.possessions.AddItem(helmet, 1); });
                const auto& equips = ItemComponent::Instance().EquipDatas();
                client.Until([&] { return equips.Count() > 0; });
                UIComponent::Instance().Show(window, equips.Values().front()->Sid, "");
            }};
}

const Sample samples[]{Forge("UIEquipView"),
                       Forge("UIEquipStar"),
                       Info("UIEquipInfo", 4002011),
                       Info("UIArtifactInfo", 8000102),
                       Info("UISummonerInfo", 7000103),
                       Select("UIEquipSelect", Kind::Equip, 4001011),
                       Select("UIArtifactSelect", Kind::Artifact, 8000101),
                       Select("UISummonerSelect", Kind::Summoner, 7000101)};

}  // namespace
