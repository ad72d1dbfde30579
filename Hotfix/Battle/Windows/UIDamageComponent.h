#pragma once

#include "Hotfix/Battle/BattleBuff.h"
#include "Hotfix/Battle/BattleRecords.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A number or the name of a status, floating up from a unit.
class UIDamageItemComponent : public AUIBaseComponent {
public:
    void Say(const std::string& text, Engine::Sprite* element);
    float Progress() const;  // from 0 to 1, when it has ended
    Engine::Vector2 Size() const { return size; }
    Engine::Vector2 Middle() const;  // in the window's coordinates, animation included

private:
    Part<Text> dmgText = Require("dmgText");
    Part<Image> eleIcon = Find("eleIcon");
    Engine::Vector2 size;
};

// The floating numbers of a battle. They are requested in the middle of a hit, appear in the next frame, and
// are pooled. The newest one stays at its unit; older ones that it would cover move up.
class UIDamageComponent : public AUIBaseComponent {
public:
    void Update();
    void ShowDamage(const UIDmgStruct& dmg);
    // Shows a reduction of the break bar beside the bar.
    void ShowBreakValue(std::int64_t change, Engine::Vector3 place);
    // Shows the names of a buff's effects above its holder.
    void ShowStates(const BattleBuff& buff);

private:
    struct Number {
        std::string kind;  // the name of its template
        UIDamageItemComponent* item;
    };
    Engine::Transform& Show(const char* kind, const std::string& text, int element = 0);
    void ShowOver(const char* kind, const std::string& text, const UIDmgStruct& dmg);
    UIDamageItemComponent& Fetch(const std::string& kind);
    void MakeWay() const;

    std::vector<Number> willShow, showing;
    std::map<std::string, std::vector<UIDamageItemComponent*>> free;  // live as long as the window
};

}  // namespace Hotfix
