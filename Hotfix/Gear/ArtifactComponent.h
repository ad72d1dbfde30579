#pragma once

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

class CreatureData;

// The bag's artifacts, as windows ask for them. The bag owns them.
class ArtifactComponent : public Component, public SceneSingleton<ArtifactComponent> {
public:
    using Artifacts = std::vector<ArtifactData*>;

    // None when the bag doesn't hold it.
    ArtifactData* Get(const std::string& sid) const;
    enum class Worn { Without, With };
    Artifacts GetAll(Worn worn) const;
    // Those that nobody wears, in the order of the bag window.
    std::vector<std::string> GetBagArtifacts() const;
    Artifacts GetArtifactsBySubTypes(const std::vector<int>& subTypes, int level, Worn worn) const;
    // Those that nobody wears, the highest level first.
    Artifacts GetArtifactsSortByLevel() const;

    // What decides which artifact is better.
    static std::int64_t GetSortWeight(const ArtifactData& data);
    bool HasBetterArtifact(const CreatureData& role) const { return GetBestArtifact(role) != nullptr; }
    // The best that nobody wears; none unless it beats the hero's own.
    ArtifactData* GetBestArtifact(const CreatureData& role) const;
};

}  // namespace Hotfix
