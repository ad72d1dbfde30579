/*
 * Gives each atlas its own getter, so that callers pass just a sprite name. Each getter forwards
 * to Find with a fixed atlas name; Find takes the atlas from LoadSpriteAtlas, which caches it by
 * name, and asks AtlasManagerComponent for the sprite. Awake must run before the first getter,
 * since loading goes through the component that it stores. A null result can mean a missing atlas
 * or a missing sprite. To support another atlas, add a constant to SpriteAtlasNameDefine and a
 * getter that passes it to Find.
 */
#pragma once

#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {

// Finds the sprites that a window or widget uses. Loads an atlas when it is first needed, and releases it
// with the window. Returns null for missing sprites.
class AtlasComponent : public Component {
public:
    // Gets the window's component, which must outlive this one.
    void Awake(UIAssetComponent* assets);

    // If loading fails, doesn't try again.
    Engine::SpriteAtlas* LoadSpriteAtlas(std::string_view atlasName);

    // The pattern of all getters: the atlas is fixed here, and the name is looked up in that atlas
    // alone. There is no fallback to another atlas, so a sprite that moves to a different one
    // needs a different getter at its callers.
    Engine::Sprite* GetCommonSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::COMMON, name);
    }
    Engine::Sprite* GetBattleVictorySprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::BATTLE_VICTORY, name);
    }
    // ROLE, ROLEBAG and ROLEHEAD are separate constants, so pick the getter by the atlas that
    // contains the sprite, not by what it depicts.
    Engine::Sprite* GetRoleSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::ROLE, name); }
    Engine::Sprite* GetRoleBagSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::ROLEBAG, name);
    }
    Engine::Sprite* GetRoleHeadSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::ROLEHEAD, name);
    }
    // For a list of 30 items, the first call loads the atlas and the other 29 find it in the
    // cache. Each call still looks up its sprite by name.
    Engine::Sprite* GetItemSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::ITEM, name); }
    Engine::Sprite* GetSkillSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::SKILL, name); }
    Engine::Sprite* GetBossHeadSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::BOSS_HEADPORTRAIT, name);
    }
    Engine::Sprite* GetEquipSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::EQUIPICON, name);
    }
    Engine::Sprite* GetArtifactSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::ARTIFACT, name);
    }
    Engine::Sprite* GetSummonerCardSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::SUMMONERCARD, name);
    }
    Engine::Sprite* GetSummonerHeadSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::SUMMONERHEAD, name);
    }
    Engine::Sprite* GetHouseColumnSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::HOUSE_COLUMN, name);
    }
    Engine::Sprite* GetProductEquationSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::PRODUCT_EQUATION, name);
    }
    // Doesn't search the atlases of the neighbouring battle getters: BATTLE_VICTORY, BATTLE_BUFF
    // and BattleData each have their own.
    Engine::Sprite* GetBattleSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::BATTLE, name);
    }
    Engine::Sprite* GetBattleBuffSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::BATTLE_BUFF, name);
    }
    Engine::Sprite* GetProductionMainSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::PRODUCTION_MAIN, name);
    }
    Engine::Sprite* GetTowerSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::TOWER, name); }
    Engine::Sprite* GetTowerMainSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::TOWER_MAIN, name);
    }
    Engine::Sprite* GetBossInfoSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::BOSSINFO, name);
    }
    Engine::Sprite* GetLevelChooseSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::LEVELCHOOSE, name);
    }
    Engine::Sprite* GetClassIconSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::CLASSICON, name);
    }
    Engine::Sprite* GetQualitySprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::Quality, name);
    }
    Engine::Sprite* GetActivitySprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::Activity, name);
    }
    Engine::Sprite* GetResLevelSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::RESLEVEL, name);
    }
    // UIPveMapNodeComponent::Refresh takes the icons for path, passed and locked nodes from here.
    Engine::Sprite* GetPveMapSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::MAP_PVE, name);
    }
    Engine::Sprite* GetLevelGroupSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::LEVELGROUP, name);
    }
    // The constant is named differently from the getter: look for GOODFRIEND when you search for
    // uses of this atlas.
    Engine::Sprite* GetFriendSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::GOODFRIEND, name);
    }
    Engine::Sprite* GetGoldShopSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::GOLDSHOP, name);
    }
    Engine::Sprite* GetPlayerSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::PLAYER, name);
    }
    Engine::Sprite* GetPurchaseSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::PURCHASE, name);
    }
    Engine::Sprite* GetShopSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::SHOP, name); }
    // Uses the constant TURNTABLE_DRAW; PRIZE_DRAW_RESULT has a getter of its own below.
    Engine::Sprite* GetTurntableSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::TURNTABLE_DRAW, name);
    }
    Engine::Sprite* GetBossChallengeSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::BOSSCHALLENGE, name);
    }
    Engine::Sprite* GetBagSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::BAG, name); }
    Engine::Sprite* GetQuickBarSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::QUICK_BAR, name);
    }
    Engine::Sprite* GetPubSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::PUB, name); }
    Engine::Sprite* GetApSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::AP, name); }
    Engine::Sprite* GetPrizeDrawResultSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::PRIZE_DRAW_RESULT, name);
    }
    Engine::Sprite* GetVipSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::VIP, name); }
    Engine::Sprite* GetBattleDataSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::BattleData, name);
    }
    Engine::Sprite* GetTeamSprite(std::string_view name) { return Find(SpriteAtlasNameDefine::TEAM, name); }
    Engine::Sprite* GetHeroEvaluateSprite(std::string_view name) {
        return Find(SpriteAtlasNameDefine::HeroEvaluate, name);
    }

private:
    // Returns null without asking the manager if the atlas is missing, so the manager's log covers
    // only sprites that are absent from a loaded atlas.
    Engine::Sprite* Find(std::string_view atlasName, std::string_view spriteName);

    // Set by Awake and used without a check whenever an atlas isn't cached yet.
    Ref<UIAssetComponent> uiAssetComponent;
    // Atlases by name, with a null handle for one that failed to load. Entries aren't removed, so
    // a failure lasts as long as this component. The transparent std::less<> lets a string_view be
    // looked up without building a string; a string is made only when an entry is added.
    std::map<std::string, Engine::Handle<Engine::SpriteAtlas>, std::less<>> cacheAtlases;
};

}  // namespace Hotfix
