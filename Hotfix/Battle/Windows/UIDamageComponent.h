#pragma once

#include "Hotfix/Battle/BattleBuff.h"
#include "Hotfix/Battle/BattleRecords.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A number, or the name of a state, that rises from a unit.
class UIDamageItemComponent : public AUIBaseComponent {
public:
    void Play(const std::string& text, Engine::Sprite* element);
    float Progress() const;  // it is over at 1

private:
    Part<Text> dmgText = Require("dmgText");
    Part<Image> eleIcon = Find("eleIcon");
};

// The numbers of a battle. They are asked for in the middle of a hit, appear together with the next frame,
// and are used again.
class UIDamageComponent : public AUIBaseComponent {
public:
    void Update();
    void ShowDamage(const UIDmgStruct& dmg);
    // What a boss' guard has lost, beside its bar.
    void ShowBreakValue(std::int64_t change, Engine::Vector3 place);
    // The names of what a buff does to its holder.
    void ShowStates(const BattleBuff& buff);

private:
    struct Number {
        std::string kind;  // the reference of its template
        UIDamageItemComponent* item;
        std::string text;
        Engine::Sprite* element;
    };
    void Show(const char* kind, std::string text, Engine::Vector3 place, int element = 0);
    void ShowOver(const char* kind, std::string text, const Creature& unit, int part, int element);
    bool IsTaken(Engine::Vector3 place) const;
    UIDamageItemComponent& Fetch(const std::string& kind);

    std::vector<Number> willShow, showing;
    std::map<std::string, std::vector<UIDamageItemComponent*>> free;  // they live as long as the window
};

}  // namespace Hotfix
