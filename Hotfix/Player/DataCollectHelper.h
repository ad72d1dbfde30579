#pragma once

#include "Model/Sdk/VendorLibraries.h"

namespace Hotfix {

class CreatureData;

// Reports what players do to the analytics services. Errors never reach the caller.
class DataCollectHelper {
public:
    using EventParams = Model::EventParams;

    static void SendEvent(std::string_view eventName, const EventParams& customParams);
    // Adds the player's ids to all later events. Called once per login; also sends them as an event.
    static void SetCommonParams();

    static void TutorialEvent(const EventParams& customParams);
    static void GuideEvent(const std::string& guideId);
    // `usdPrice` is in cents, `price` in the store's currency, given by its ISO 4217 code.
    static void PurchaseEvent(const std::string& channel, int goodsId, const std::string& itemName,
                              int usdPrice, int price, const std::string& currency);
    static void PurchaseFlowEvent(int goodsId, const std::string& goodsStoreId, int step, int result);

    static void CustomEvent(std::string_view eventId, EventParams customParams = {});
    // Reports the hero's gear. Implemented in Hotfix/Gear, as this folder doesn't know gear.
    static void ChangeEquipEvent(const CreatureData& role);
    // Mails of type 0 are identified by their template, those of type 1 by their title.
    static void ReadMailEvent(const std::string& mailSid, int type, const std::string& templateId,
                              const std::string& title);
    static void BindAccountEvent(const std::string& accountId, const std::string& channel);
    static void RefreshShopEvent(int shopId);
    static void FaqEvent();
    // `type`: 1 for sounds, 2 for music.
    static void SwitchAudioEvent(int type, bool isOpen);
    static void FriendSendRequest(const std::string& id);
    static void FriendProcessRequest(const std::string& id, bool agree, const std::string& onlyKey);
    static void FriednDelete(const std::string& id);
    static void OpenActivity(const std::string& mainType, const std::string& subType);
};

}  // namespace Hotfix
