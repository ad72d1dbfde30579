/*
 * Looks windows up by name in the registry and checks names against the companion table.
 */
#include "Hotfix/UI/WindowTable.h"

#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Model/Core/Log.h"

namespace Hotfix {

bool WindowEntry::Has(const Companion& companion) const {
    return std::ranges::find(style.with, companion.name) != style.with.end();
}

bool WindowEntry::IsCompanion() const {
    return std::ranges::find(companions, name, &Companion::name) != std::end(companions);
}

const WindowEntry* FindWindow(std::string_view name) {
    const auto& entries = Game::Registry().All<WindowEntry>();
    // Reverse iterators make the last registration win; reaching rend means no match and becomes
    // null.
    const auto entry = std::find_if(entries.rbegin(), entries.rend(),
                                    [&](const WindowEntry& each) { return each.name == name; });
    return entry == entries.rend() ? nullptr : &*entry;
}

// A failed check logs and shows the tip on each call; use FindWindow to test silently.
bool IsBuilt(std::string_view name) {
    const bool isBuilt = FindWindow(name) != nullptr;
    if (!isBuilt) {
        Model::Log::Info("There is no window '" + std::string(name) + "' yet");
        ShowSystemTips(LanguageKey::SYSTEM_OPEN_PROMPT);
    }
    return isBuilt;
}

}  // namespace Hotfix
