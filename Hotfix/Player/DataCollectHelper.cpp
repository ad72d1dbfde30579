/*
 * Packs what happened into pairs of strings and raises them as DATA_COLLECT on the model's event
 * system, where listeners take over. Tutorial steps, purchases and the online time have event
 * names of their own. The other reports go through CustomEvent, share the name CUSTOM, and are
 * told apart by an id among their parameters. The common parameters need the account ids and the
 * player's record, so they can be set only once both exist.
 */
#include "Hotfix/Player/DataCollectHelper.h"

#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/DataCollectorComponent.h"

namespace Hotfix {
namespace {

using Model::DataCollectDefine;
using Model::EventParams;

// Takes text only, so callers convert numbers with std::to_string and booleans with Flag.
EventParams Params(std::initializer_list<std::pair<const char*, std::string>> entries) {
    EventParams params;
    for (const auto& [key, value] : entries) params.Set(key, value);
    return params;
}

std::string Flag(bool value) { return value ? "1" : "0"; }

}  // namespace

// The reports below pass through here, either directly or by way of TutorialEvent or CustomEvent.
void DataCollectHelper::SendEvent(std::string_view eventName, const EventParams& customParams) {
    Model::Game::EventSystem().Run(Model::EventIdType::DATA_COLLECT, std::string(eventName), customParams);
}

void DataCollectHelper::SetCommonParams() {
    // The ids are turned into text now, so a later change of account or server has no effect on
    // them until this is called again. PlayerComponent must exist, as its record is read without a
    // check.
    const EventParams params = Params({{"uid", std::to_string(AccountHelper::ServerAccountId)},
                                       {"server_id", std::to_string(AccountHelper::CurrentServerId)},
                                       {"archive_id", PlayerComponent::Instance().PlayerInfoData->Sid}});
    // Comes before the event below, so that the ids are announced as common parameters first. The
    // event still gets them as its own parameters.
    Model::Game::EventSystem().Run(Model::EventIdType::DATA_COLLECT_ADD_COMMON_PARAS, params);
    SendEvent(DataCollectDefine::ONLINETIME, params);
}

void DataCollectHelper::TutorialEvent(const EventParams& customParams) {
    SendEvent(DataCollectDefine::TUTORIAL, customParams);
}

void DataCollectHelper::GuideEvent(const std::string& guideId) {
    // A guide step is a tutorial event whose single parameter is the step's id.
    TutorialEvent(Params({{"guide_id", guideId}}));
}

void DataCollectHelper::PurchaseEvent(const std::string& channel, int goodsId, const std::string& itemName,
                                      int usdPrice, int price, const std::string& currency) {
    // Both prices are sent as the whole numbers passed in, without conversion: 499 cents become
    // "499".
    SendEvent(DataCollectDefine::PURCHASE, Params({{"channel", channel},
                                                   {"itemid", std::to_string(goodsId)},
                                                   {"itemName", itemName},
                                                   {"usdPrice", std::to_string(usdPrice)},
                                                   {"price", std::to_string(price)},
                                                   {"currency", currency}}));
}

void DataCollectHelper::PurchaseFlowEvent(int goodsId, const std::string& goodsStoreId, int step,
                                          int result) {
    // Unlike PurchaseEvent, this is a custom event, so it doesn't count under PURCHASE. It can be
    // sent for each step, whatever the result.
    CustomEvent("purchase_flow", Params({{"goods_tid", std::to_string(goodsId)},
                                         {"goods_store_id", goodsStoreId},
                                         {"step", std::to_string(step)},
                                         {"result", std::to_string(result)}}));
}

void DataCollectHelper::CustomEvent(std::string_view eventId, EventParams customParams) {
    // The parameters are the method's own copy, so the caller's set doesn't gain the id. FaqEvent,
    // for example, arrives as CUSTOM with "faq" under PARAM_EVENT_ID and nothing else.
    customParams.Set(std::string(DataCollectDefine::PARAM_EVENT_ID), std::string(eventId));
    SendEvent(DataCollectDefine::CUSTOM, customParams);
}

void DataCollectHelper::ReadMailEvent(const std::string& mailSid, int type, const std::string& templateId,
                                      const std::string& title) {
    EventParams params = Params({{"mail_sid", mailSid}, {"mail_type", std::to_string(type)}});
    // Mails of other types are reported with just their id and type.
    if (type == 0) params.Set("mail_tid", templateId);
    if (type == 1) params.Set("mail_title", title);
    CustomEvent("open_mail", std::move(params));
}

void DataCollectHelper::BindAccountEvent(const std::string& accountId, const std::string& channel) {
    CustomEvent("bind_account", Params({{"channel", channel}, {"account_id", accountId}}));
}

void DataCollectHelper::RefreshShopEvent(int shopId) {
    CustomEvent("shop_refresh", Params({{"shop_id", std::to_string(shopId)}}));
}

void DataCollectHelper::FaqEvent() { CustomEvent("faq"); }

void DataCollectHelper::SwitchAudioEvent(int type, bool isOpen) {
    // Switching off the music sends "type" as "2" and "is_open" as "0".
    CustomEvent("switch_audio", Params({{"type", std::to_string(type)}, {"is_open", Flag(isOpen)}}));
}

void DataCollectHelper::FriendSendRequest(const std::string& id) {
    CustomEvent("friend_apply_for", Params({{"friend_sid", id}}));
}

void DataCollectHelper::FriendProcessRequest(const std::string& id, bool agree, const std::string& onlyKey) {
    // Accepting and refusing are the same event; only is_agree differs, with "1" or "0".
    CustomEvent("friend_reply",
                Params({{"friend_sid", id}, {"is_agree", Flag(agree)}, {"only_key", onlyKey}}));
}

void DataCollectHelper::FriednDelete(const std::string& id) {
    CustomEvent("friend_delete", Params({{"friend_sid", id}}));
}

void DataCollectHelper::OpenActivity(const std::string& mainType, const std::string& subType) {
    // The main type is sent as activity_type, but the subtype as activity_id.
    CustomEvent("open_activity", Params({{"activity_type", mainType}, {"activity_id", subType}}));
}

}  // namespace Hotfix
