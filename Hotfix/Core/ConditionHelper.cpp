/*
 * Cuts a condition into atoms from left to right and hands each type and argument to the caller's
 * check. Both versions share one lazy parser and stop once an answer settles the result, so later
 * atoms are neither parsed nor checked.
 */
#include "Hotfix/Core/ConditionHelper.h"

#include "Hotfix/Core/Helpers.h"

namespace Hotfix {
namespace {

struct Atom {
    int type;
    std::string argument;
};

// Parses the atoms of a condition one by one: once the result is known, malformed ones do no harm.
class Atoms {
public:
    explicit Atoms(std::string_view condition)
        : rest(condition), left(!condition.empty()), joiner(condition.find('&') != rest.npos ? '&' : '|') {}

    bool HasNext() const { return left; }
    // Returns true if the other atoms can't change the result.
    bool Decides(bool answer) const { return !left || answer == (joiner == '|'); }

    Atom Next() {
        const std::size_t end = rest.find(joiner);
        const std::string_view atom = rest.substr(0, end);
        left = end != rest.npos;
        if (left) rest.remove_prefix(end + 1);

        const std::size_t open = atom.find('(');
        if (open == 0 || open == atom.npos) {
            throw std::invalid_argument("a condition reads TYPE(ARGUMENT), not \"" + std::string(atom) +
                                        "\"");
        }
        // "3(101)" leaves "101)" here, and dropping the last character gives "101"; "3()" gives an
        // empty argument.
        std::string_view argument = atom.substr(open + 1);
        argument = argument.substr(0, argument.find('('));
        if (!argument.empty()) argument.remove_suffix(1);
        return {StringHelper::ToInt(atom.substr(0, open)), std::string(argument)};
    }

private:
    std::string_view rest;
    // Kept apart from an empty `rest`: "1(2)&" still has an atom after the "&", and reading that
    // empty one throws.
    bool left;
    char joiner;
};

}  // namespace

// The last answer is the result: "&" stops at the first false, "|" at the first true.
bool ConditionHelper::Decide(std::string_view condition, const Check& condAction) {
    bool holds = true;
    for (Atoms atoms(condition); atoms.HasNext();) {
        Atom atom = atoms.Next();
        holds = condAction(atom.type, std::move(atom.argument));
        if (atoms.Decides(holds)) break;
    }
    return holds;
}

// Takes the condition by value because the atoms view its characters while a check is suspended.
Engine::Task<bool> ConditionHelper::AsyncDecide(std::string condition, AsyncCheck condAction) {
    bool holds = true;
    for (Atoms atoms(condition); atoms.HasNext();) {
        Atom atom = atoms.Next();
        Engine::Task<bool> check = condAction(atom.type, std::move(atom.argument));
        holds = co_await check;
        if (atoms.Decides(holds)) break;
    }
    co_return holds;
}

}  // namespace Hotfix
