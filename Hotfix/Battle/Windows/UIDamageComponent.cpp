#include "Hotfix/Battle/Windows/UIDamageComponent.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Format.h"
#include "Hotfix/Battle/BattleBaseEffect.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Stage/PictureStage.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {
namespace {

constexpr float letterWidth = 50, letterHeight = 50;  // how far numbers keep from the edges of the screen

std::string Amount(std::int64_t value) { return Engine::Format("{0}", static_cast<float>(std::abs(value))); }

}  // namespace

void UIDamageItemComponent::Play(const std::string& text, Engine::Sprite* element) {
    dmgText->SetText(text);
    if (!eleIcon) return;
    eleIcon->Owner().SetActive(element != nullptr);
    eleIcon->SetSprite(element);
    const float width = dmgText->PreferredSize().x;
    eleIcon->Owner().transform.SetAnchoredPosition({-(width * 0.5f + 24), 0});
}

float UIDamageItemComponent::Progress() const {
    const auto* const animator = mUI().RootObject->Get<Engine::Animator>();
    return animator ? animator->State().normalizedTime : 1;
}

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

void UIDamageComponent::Show(const char* kind, std::string text, Engine::Vector3 place, int element) {
    UIDamageItemComponent& item = Fetch(kind);
    Engine::Transform& at = item.mUI().RootObject->transform;
    at.SetPosition(place);
    while (IsTaken(at.LocalPosition())) at.SetLocalPosition(at.LocalPosition() + Engine::Vector3{0, 50, 0});
    Engine::Sprite* const sign =
        element ? mUI().AtlasComponent().GetBattleSprite("battleEleType_0" + std::to_string(element))
                : nullptr;
    willShow.push_back({kind, &item, std::move(text), sign});
}

// By a number that hasn't risen out of the way yet.
bool UIDamageComponent::IsTaken(Engine::Vector3 place) const {
    const auto covers = [&](const Number& number) {
        const Engine::Vector3 way = number.item->mUI().RootObject->transform.LocalPosition() - place;
        return std::abs(way.x) < 90 && std::abs(way.y) < 48;
    };
    return std::ranges::any_of(willShow, covers) || std::ranges::any_of(showing, [&](const Number& number) {
               return number.item->Progress() < 0.2f && covers(number);
           });
}

void UIDamageComponent::ShowOver(const char* kind, std::string text, const Creature& unit, int part,
                                 int element) {
    const Body* const body = PictureStage::BodyOf(unit);
    if (!body || !body->HasModel()) return;
    const Engine::Vector3 place = (part ? body->PartPoint(part) : body->AboveHead()).transform.Position();
    const float width = letterWidth * static_cast<float>(text.size());
    Show(kind, std::move(text),
         Model::CameraComponent::Instance().WorldToUIWorld(*mUI().OwnerCanvas, place, width, letterHeight),
         element);
}

void UIDamageComponent::ShowDamage(const UIDmgStruct& dmg) {
    const auto show = [&](const char* kind, std::string text) {
        ShowOver(kind, std::move(text), *dmg.Target, dmg.part, dmg.eleType);
    };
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
            return show("UIDamageHurt", "-" + Amount(dmg.Damage));
    }
}

void UIDamageComponent::ShowBreakValue(std::int64_t change, Engine::Vector3 place) {
    Show("UIDamageArmor", "-" + Amount(change), place);
}

void UIDamageComponent::ShowStates(const BattleBuff& buff) {
    const auto& current = buff.Holder.Buffs->GetBuffList();
    if (std::ranges::find(current, &buff) == current.end()) return;  // it has just ended
    const auto say = [&](const char* kind, int text) {
        ShowOver(kind, LanguageHelper::Get(text), buff.Holder, 0, 0);
    };
    if (buff.Row.flag_type == 1) say("UIBuff_03", LanguageKey::UI_BATTLE_TIPS_BURN);
    if (buff.Row.flag_type == 2) say("UIBuff_02", LanguageKey::UI_BATTLE_TIPS_POISON);
    if (buff.Row.flag_type == 3) say("UIBuff_04", LanguageKey::UI_BATTLE_TIPS_BLEED);
    for (const int id : buff.Row.add_effect) {
        const int type = ConfigComponent::GetOrEmpty<battle_effect_proto>(id).type;
        if (type == BattleEffectDefine::STUN) say("UIBuff_05", LanguageKey::UI_BATTLE_TIPS_DIZZ);
        if (type == BattleEffectDefine::SILENCE) say("UIBuff_01", LanguageKey::UI_BATTLE_TIPS_SILENT);
    }
}

void UIDamageComponent::Update() {
    std::erase_if(showing, [this](const Number& number) {
        if (number.item->Progress() < 1) return false;
        number.item->mUI().SetActive(false);
        free[number.kind].push_back(number.item);
        return true;
    });
    for (Number& number : std::exchange(willShow, {})) {
        number.item->mUI().SetActive(true);
        number.item->Play(number.text, number.element);
        showing.push_back(std::move(number));
    }
}

}  // namespace Hotfix
