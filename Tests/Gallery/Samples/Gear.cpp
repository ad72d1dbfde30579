/*
 * Defines the samples that open the gear windows, each pairing a window name with a function that
 * brings it up. Three factories build them: one passes a bare id, one hands over a list made up on
 * the spot, and one uses a piece the player owns. Only the last changes the player on the practice
 * server, so only it has to wait until the client knows the new pieces.
 */
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

using Kind = GearPiece::Kind;

// The function runs long after this call has returned, so it captures by value.
Sample Info(const char* window, int tid) {
    return {window, [=](Client&) { UIComponent::Instance().Show(window, tid); }};
}

// With three pieces to choose from.
Sample Select(const char* window, Kind kind, int firstTid) {
    return {window, [=](Client&) {
                std::vector<GearPiece> pieces;
                // For a firstTid of 4001011 the ids are 4001011 to 4001013, with 0, 4 and 8 as
                // third values and "0" to "2" as strings.
                for (int i = 0; i < 3; ++i) pieces.push_back({kind, firstTid + i, 4 * i, std::to_string(i)});
                UIGearSelectComponent::Open(kind, pieces, nullptr, pieces[1]);
            }};
}

// With four of these pieces in the bag.
Sample Forge(const char* window, Kind kind, int tid, int part = 0) {
    return {window, [=](Client& client) {
                // Asks for the free pieces anew on each call, so the wait below notices the ones
                // that arrive.
                const auto pieces = [=] {
                    auto free = GearPiece::Free(kind, part);
                    std::erase_if(free, [tid](const GearPiece& piece) { return piece.tid != tid; });
                    return free;
                };
                // Samples with the same tid share their pieces, so nothing is added while four are
                // still free.
                if (pieces().size() < 4) {
                    client.world.Game().Change(
                        [tid](Practice::Player& player) { player.possessions.AddItem(tid, 4); });
                    client.Until([&] { return pieces().size() >= 4; });
                }
                // front() needs at least one piece, so this must come after the wait.
                UIComponent::Instance().Show(window, pieces().front().sid, "");
            }};
}

const Sample samples[]{Forge("UIEquipView", Kind::Equip, 4001011, 1),
                       Forge("UIEquipStar", Kind::Equip, 4001011, 1),
                       Forge("UIArtifactView", Kind::Artifact, 8000101),
                       Forge("UISummonerCompound", Kind::Summoner, 7000101),
                       Info("UIEquipInfo", 4002011),
                       Info("UIArtifactInfo", 8000102),
                       Info("UISummonerInfo", 7000103),
                       Info("UISummonerView", 7000203),
                       Select("UIEquipSelect", Kind::Equip, 4001011),
                       Select("UIArtifactSelect", Kind::Artifact, 8000101),
                       Select("UISummonerSelect", Kind::Summoner, 7000101)};

}  // namespace
