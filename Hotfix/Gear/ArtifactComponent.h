#pragma once

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

class CreatureData;

// Gives windows access to the artifacts in the bag, which owns them.
class ArtifactComponent : public Component, public SceneSingleton<ArtifactComponent> {
public:
    using Artifacts = std::vector<ArtifactData*>;

    // Returns null if the bag doesn't hold it.
    ArtifactData* Get(const std::string& sid) const;
    enum class Worn { Without, With };
    Artifacts GetAll(Worn worn) const;
    // Artifacts that no hero wears, in the order of the bag window.
    std::vector<std::string> GetBagArtifacts() const;
    Artifacts GetArtifactsBySubTypes(const std::vector<int>& subTypes, int level, Worn worn) const;
    // Artifacts that no hero wears, highest level first.
    Artifacts GetArtifactsSortByLevel() const;

    // The weight that decides which artifact is better.
    static std::int64_t GetSortWeight(const ArtifactData& data);
    bool HasBetterArtifact(const CreatureData& role) const { return GetBestArtifact(role) != nullptr; }
    // Returns the best artifact that no hero wears, or null if it doesn't beat the hero's own.
    ArtifactData* GetBestArtifact(const CreatureData& role) const;
};

}  // namespace Hotfix
