/*
 * Creates, restores and saves the objects that States::Of hands out. ReadFrom merely keeps each
 * saved state as JSON text; Create parses it when its type is first requested. ReadFrom has to run
 * before that request, because an existing object isn't loaded again.
 */
#include "Practice/Servers/States.h"

#include "Engine/Core/Log.h"

namespace Practice {
namespace {

// Returns "Daily<Levels>" for "… [State = Practice::Player::Daily<Practice::(anonymous namespace)::Levels>]".
std::string PlainName(std::string_view function) {
    // The 8 is the length of "State = ".
    function.remove_prefix(function.find("State = ") + 8);
    std::string name(function.substr(0, function.find_first_of(";]")));
    for (std::size_t end = 0; (end = name.find("::")) != name.npos;) {
        // Removes one qualifier in each pass, back to the nearest "<" or comma.
        // "Practice::Player::Daily<Practice::Levels>" loses "Practice::", then "Player::", then
        // the "Practice::" behind the bracket.
        const std::size_t before = end == 0 ? name.npos : name.find_last_of("<,", end);
        const std::size_t begin = before == name.npos ? 0 : before + 1;
        name.erase(begin, end + 2 - begin);
    }
    return name;
}

}  // namespace

States::Entries::iterator States::Create(std::type_index type, const Kind& kind, std::string_view function) {
    const std::string name = PlainName(function);
    // Objects are found by type but saved by name, so two equal names would overwrite each other
    // in the file.
    if (std::ranges::any_of(entries, [&](const auto& each) { return each.second.name == name; }))
        throw std::logic_error("two features have a state called " + name);
    const auto created = entries.emplace(type, Entry{name, &kind, kind.make()}).first;
    // Takes the text out of unread, since WriteTo would otherwise write the state twice.
    const auto saved = unread.extract(name);
    if (saved.empty()) return created;
    try {
        kind.read(Model::ParseJson(saved.mapped()), created->second.state.get());
    } catch (const std::exception& problem) {
        Engine::WriteLog(Engine::LogLevel::Warning, "The practice server has reset its " + name +
                                                        ", which can't be read: " + problem.what());
        // The failed read may have filled part of the object, so a new one replaces it.
        created->second.state = kind.make();
    }
    return created;
}

void States::WriteTo(std::string& text) const {
    JsonWriter members(text, '{', '}');
    for (const auto& [type, entry] : entries) entry.kind->write(members.Next(entry.name), entry.state.get());
    // The text is JSON already and is appended unchanged.
    for (const auto& [name, saved] : unread) members.Next(name) += saved;
}

void States::ReadFrom(const Model::JsonValue& json) {
    for (const auto& [name, value] : ReadObject(json)) unread[name] = Model::WriteJson(value);
}

}  // namespace Practice
