/*
 * Creates a level's bosses one after another and holds them in one list until RemoveRange or
 * Dispose destroys them. Creation is static and takes a Ref, since the scene can end while a boss
 * loads.
 */
#include "Hotfix/Adventure/MonstersComponent.h"

#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Stage/CreatureFactory.h"

namespace Hotfix {

Engine::Task<Body*> MonstersComponent::Add(Ref<MonstersComponent> self, int caseId) {
    Body* const boss = co_await CreatureFactory::CreateAsync(CreatureFactory::Monster(caseId));
    if (!boss) co_return nullptr;
    // No list would own this boss any more.
    if (!self) {
        boss->Dispose();
        co_return nullptr;
    }
    self->monsters.push_back(boss);
    co_return boss;
}

Engine::Task<std::vector<Body*>> MonstersComponent::CreateProtoBoss(Ref<MonstersComponent> self, int levelId,
                                                                    int levelType) {
    std::vector<Body*> bosses;
    for (const int caseId : LevelHelper::GetBossBorn(levelId, levelType)) {
        if (Body* const boss = co_await Add(self, caseId)) bosses.push_back(boss);
        // Bosses added earlier were disposed with the component, so callers must check `self`
        // before using the result.
        if (!self) break;
    }
    co_return bosses;
}

void MonstersComponent::RemoveRange(const std::vector<Body*>& deadCreatures) {
    for (Body* const dead : std::vector(deadCreatures)) {  // the argument may be `monsters` itself
        // Erasing first ensures that a boss named twice is disposed once.
        if (std::erase(monsters, dead) > 0) dead->Dispose();
    }
}

void MonstersComponent::Dispose() {
    if (IsDisposed()) return;
    RemoveRange(monsters);
    Component::Dispose();
}

}  // namespace Hotfix
