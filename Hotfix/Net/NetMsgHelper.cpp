/*
 * Interprets the status codes in server replies, where 200 means success. VerifiesValidity tells
 * the player about a failure, while LogCode only writes it to the log.
 */
#include "Hotfix/Net/NetMsgHelper.h"

#include <google/protobuf/message.h>

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/Define.h"
#include "Model/Core/Log.h"

namespace Hotfix {

bool NetMsgHelper::VerifiesValidity(int code, Tips tips) {
    if (code == MSG_CODE_OK) return true;
    if (tips == Tips::Hidden) return false;
    std::string tip = "server error : " + std::to_string(code);
    if (const auto* row = ConfigComponent::Get<server_code_language>(code)) {
        const bool isChinese = LanguageHelper::AppLanguage() == Model::LanguageDefine::Chinese;
        const std::string& text = isChinese ? row->c_chinese : row->c_english;
        // For code 7 with the text "Full", a debug build shows "server error 7 : Full" and others
        // show "Full". Without a row in the table, the tip stays "server error : 7".
        tip = Model::Define::IsDebug() ? "server error " + std::to_string(code) + " : " + text : text;
    }
    ShowSystemTips(tip);
    return false;
}

void NetMsgHelper::LogCode(const google::protobuf::Message& reply) {
    // Replies without a field of this name count as successful. If there is one, it must be an
    // int32.
    const auto* const field = reply.GetDescriptor()->FindFieldByName("code");
    const int code = field ? reply.GetReflection()->GetInt32(reply, field) : MSG_CODE_OK;
    if (code == MSG_CODE_OK) return;
    Model::Log::Info(reply.GetDescriptor()->name() + " has code " + std::to_string(code) + ", not " +
                     std::to_string(MSG_CODE_OK));
}

}  // namespace Hotfix
