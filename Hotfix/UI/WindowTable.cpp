#include "Hotfix/UI/WindowTable.h"

#include "Hotfix/Core/Game.h"

namespace Hotfix {

bool WindowEntry::Has(const Companion& companion) const {
    return std::ranges::find(style.with, companion.name) != style.with.end();
}

bool WindowEntry::IsCompanion() const {
    return std::ranges::find(companions, name, &Companion::name) != std::end(companions);
}

const WindowEntry* FindWindow(std::string_view name) {
    const auto& entries = Game::Registry().All<WindowEntry>();
    const auto entry = std::find_if(entries.rbegin(), entries.rend(),
                                    [&](const WindowEntry& each) { return each.name == name; });
    return entry == entries.rend() ? nullptr : &*entry;
}

}  // namespace Hotfix
