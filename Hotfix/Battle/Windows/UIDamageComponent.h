#pragma once

#include "Hotfix/Battle/BattleBuff.h"
#include "Hotfix/Battle/BattleRecords.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A number, or the name of a state, that rises from a unit.
class UIDamageItemComponent : public AUIBaseComponent {
public:
    void Say(const std::string& text, Engine::Sprite* element);
    float Progress() const;  // it is over at 1
    Engine::Vector2 Size() const { return size; }
    Engine::Vector2 Middle() const;  // in the window, wherever its animation is

private:
    Part<Text> dmgText = Require("dmgText");
    Part<Image> eleIcon = Find("eleIcon");
    Engine::Vector2 size;
};

// The numbers of a battle. They are asked for in the middle of a hit, appear together with the next frame,
// and are used again. The newest one stands at its unit; what it would cover rises out of its way.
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
    };
    Engine::Transform& Show(const char* kind, const std::string& text, int element = 0);
    void ShowOver(const char* kind, const std::string& text, const UIDmgStruct& dmg);
    UIDamageItemComponent& Fetch(const std::string& kind);
    void MakeWay() const;

    std::vector<Number> willShow, showing;
    std::map<std::string, std::vector<UIDamageItemComponent*>> free;  // they live as long as the window
};

}  // namespace Hotfix
