/*
 * Turns battle events into short floating texts. A request takes an item from the pool of its
 * template or clones a new one, fills and positions it, and puts it in willShow. Update moves
 * finished items from showing back to the pool, activates the waiting ones and then spreads those
 * that overlap. An item is thus in one of three places: free, willShow or showing. The order of
 * showing matters, because new items are appended and MakeWay takes the age of a number from it.
 */
#include "Hotfix/Battle/Windows/UIDamageComponent.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"
#include "Hotfix/Battle/BattleBaseEffect.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/PictureStage.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {
namespace {

constexpr float digitWidth = 50, textHeight = 50;  // to keep the numbers on the screen

// The sign is dropped here, and callers put their own "+" or "-" in front.
std::string Amount(std::int64_t value) { return Engine::Format("{0}", static_cast<float>(std::abs(value))); }

}  // namespace

// Besides setting the text, this measures the space that MakeWay keeps free around the item. A
// text 100 wide puts the icon at x = -74, and the item then counts as 100 + 88 = 188 wide.
void UIDamageItemComponent::Say(const std::string& text, Engine::Sprite* element) {
    dmgText->SetText(text);
    size = dmgText->PreferredSize();
    size.y *= 0.75f;  // without the line spacing
    if (!eleIcon) return;
    eleIcon->Owner().SetActive(element != nullptr);
    eleIcon->SetSprite(element);
    eleIcon->Owner().transform.SetAnchoredPosition({-(size.x * 0.5f + 24), 0});
    if (element) size.x += 2 * 44;  // the icon, on both sides because the text stays centred
}

float UIDamageItemComponent::Progress() const {
    const auto* const animator = mUI().RootObject->Get<Engine::Animator>();
    // Without an animator an item counts as finished, so the Update after the one that showed it
    // takes it back.
    return animator ? animator->State().normalizedTime : 1;
}

Engine::Vector2 UIDamageItemComponent::Middle() const {
    const Engine::Vector3 middle = dmgText->Owner().transform.Position();
    // The text's own position is used because the animation may move it inside the item. The
    // parent's space is common to the items, which makes their middles comparable.
    const Engine::Vector3 inWindow = mUI().RootObject->Parent()->transform.ToLocal(middle);
    return {inWindow.x, inWindow.y};
}

// Items are pooled by template name, since a clone of one template can't stand in for another. A
// fetched item leaves the pool at once, so two numbers can't share it.
UIDamageItemComponent& UIDamageComponent::Fetch(const std::string& kind) {
    auto& waiting = free[kind];
    if (!waiting.empty()) {
        auto& item = *waiting.back();
        waiting.pop_back();
        return item;
    }
    SceneObject& original = Require<SceneObject>(kind);
    original.SetActive(false);
    return UIHelper::CreateComponent<UIDamageItemComponent>(mUI(),
                                                            UIHelper::AddChild(original, *mUI().RootObject));
}

// Returns the transform of the new item. Its position must still be set.
Engine::Transform& UIDamageComponent::Show(const char* kind, const std::string& text, int element) {
    UIDamageItemComponent& item = Fetch(kind);
    // Element 0 means no icon, and 3 picks "battleEleType_03".
    item.Say(text, element
                       ? mUI().AtlasComponent().GetBattleSprite("battleEleType_0" + std::to_string(element))
                       : nullptr);
    willShow.push_back({kind, &item});
    return item.mUI().RootObject->transform;
}

void UIDamageComponent::ShowOver(const char* kind, const std::string& text, const UIDmgStruct& dmg) {
    const Body* const body = PictureStage::BodyOf(*dmg.Target);
    // This check must come before Show, which already queues the item. Leaving later would display
    // it without a position.
    if (!body || !body->HasModel()) return;
    // There is no space above a boss's head.
    const Engine::SceneObject& place = dmg.part         ? body->PartPoint(dmg.part)
                                       : body->IsBoss() ? body->HitPoint()
                                                        : body->AboveHead();
    Engine::Transform& at = Show(kind, text, dmg.eleType);
    const float digits = static_cast<float>(std::to_string(dmg.Damage).size());
    // Show has just appended this item, so back() is the one to measure. A damage of 1250 reserves
    // at least 4 * 50 = 200, and a wider text or an icon reserves more.
    const float width = std::max(digitWidth * digits, willShow.back().item->Size().x);
    at.SetPosition(Model::CameraComponent::Instance().WorldToUIWorld(
        *mUI().OwnerCanvas, place.transform.Position(), width, textHeight));
}

void UIDamageComponent::ShowDamage(const UIDmgStruct& dmg) {
    const auto show = [&](const char* kind, const std::string& text) { ShowOver(kind, text, dmg); };
    switch (dmg.type) {
        case BattleDefine::DMG_TYPE_MISS:
            return show("UIDamageMiss", LanguageHelper::Get(LanguageKey::DODGE));
        case BattleDefine::DMG_TYPE_IMMUNITY:
            return show("UIDamageMiss", LanguageHelper::Get("battle_immune"));
        case BattleDefine::DMG_TYPE_CRT:
        case BattleDefine::DMG_TYPE_MAGIC_CRT:
            return show("UIDamageCrt", Amount(dmg.Damage));
        case BattleDefine::DMG_TYPE_CURE:
            return show("UIDamageNormal", "+" + Amount(dmg.Damage));
        default:
            // A shield may have absorbed all damage.
            return show("UIDamageHurt", dmg.Damage == 0 ? "0" : "-" + Amount(dmg.Damage));
    }
}

// The caller gives the final position, so neither a body nor the camera is needed here.
void UIDamageComponent::ShowBreakValue(std::int64_t change, Engine::Vector3 place) {
    Show("UIDamageArmor", "-" + Amount(change)).SetPosition(place);
}

void UIDamageComponent::ShowStates(const BattleBuff& buff) {
    const auto& current = buff.Holder.Buffs->GetBuffList();
    if (std::ranges::find(current, &buff) == current.end()) return;  // the buff has just ended
    const auto say = [&](const char* kind, int text) {
        ShowOver(kind, LanguageHelper::Get(text), {.Target = &buff.Holder});
    };
    if (buff.Row.flag_type == 1) say("UIBuff_03", LanguageKey::UI_BATTLE_TIPS_BURN);
    if (buff.Row.flag_type == 2) say("UIBuff_02", LanguageKey::UI_BATTLE_TIPS_POISON);
    if (buff.Row.flag_type == 3) say("UIBuff_04", LanguageKey::UI_BATTLE_TIPS_BLEED);
    // The flag and the effects are checked independently, so one buff can queue several names at
    // the same spot. MakeWay then separates them.
    for (const int id : buff.Row.add_effect) {
        const int type = ConfigComponent::GetOrEmpty<battle_effect_proto>(id).type;
        if (type == BattleEffectDefine::STUN) say("UIBuff_05", LanguageKey::UI_BATTLE_TIPS_DIZZ);
        if (type == BattleEffectDefine::SILENCE) say("UIBuff_01", LanguageKey::UI_BATTLE_TIPS_SILENT);
    }
}

void UIDamageComponent::Update() {
    // Finished items are collected before new ones are shown, so a number that appears in this
    // frame isn't asked for its progress until the next one.
    std::erase_if(showing, [this](const Number& number) {
        if (number.item->Progress() < 1) return false;
        number.item->mUI().SetActive(false);
        free[number.kind].push_back(number.item);
        return true;
    });
    // The exchange empties the queue, so a request is shown once.
    for (Number& number : std::exchange(willShow, {})) {
        number.item->mUI().SetActive(true);
        showing.push_back(std::move(number));
    }
    if (showing.size() > 1) MakeWay();
}

// Moves numbers above those that they would cover. Of two at the same place, the newer one stays.
void UIDamageComponent::MakeWay() const {
    struct Place {
        UIDamageItemComponent* item;
        Engine::Vector2 middle;
        float rise = 0;
    };
    std::vector<Place> places;
    // Walking backwards puts the newest first. The stable sort by height keeps that order for
    // equal heights, so the older number comes later and is the one that moves.
    for (auto number = showing.rbegin(); number != showing.rend(); ++number)
        places.push_back({number->item, number->item->Middle()});
    std::ranges::stable_sort(places, {}, [](const Place& place) { return place.middle.y; });
    // Returns how far the upper item must rise to clear the lower one, or 0 if they don't overlap.
    // With two items of 100 x 40 whose middles are 30 apart in x and 10 in y, the needed distance
    // is 40, so the result is 40 - 10 = 30.
    const auto neededRise = [](const Place& upper, const Place& lower) {
        const Engine::Vector2 room = (upper.item->Size() + lower.item->Size()) / 2;
        const Engine::Vector2 way = upper.middle - lower.middle;
        const float height = way.y + upper.rise - lower.rise;
        return std::abs(way.x) < room.x && std::abs(height) < room.y ? room.y - height : 0;
    };
    // Numbers glide instead of jumping: a frame of 0.016 s covers 0.32 of the way. The cap at 1
    // stops a long frame from overshooting.
    const float share = std::min(1.0f, 20 * Engine::Application::Current().clock.UnscaledDelta());
    for (auto place = places.begin(); place != places.end(); ++place) {
        // Places before this one are settled and stay put, so it is compared with them alone.
        // After a rise the check starts over from the lowest. Rises of up to 0.5 don't restart it,
        // so rounding remainders can't keep the loop running.
        for (auto lower = places.begin(); lower != place;) {
            const float more = neededRise(*place, *lower);
            place->rise += more;
            lower = more > 0.5f ? places.begin() : std::next(lower);  // it may cover another one now
        }
        if (place->rise == 0) continue;
        Engine::Transform& at = place->item->mUI().RootObject->transform;
        // The rise isn't stored. The next frame measures the new positions and covers a share of
        // what is left.
        at.SetLocalPosition(at.LocalPosition() + Engine::Vector3{0, place->rise * share, 0});
    }
}

}  // namespace Hotfix
