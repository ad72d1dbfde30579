/*
 * Finds a text by number or by text key, each in its own table, and leaves the choice of language
 * and the handling of missing rows to TextOf.
 */
#include "Hotfix/Config/LanguageHelper.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Log.h"
#include "Model/Config/LanguageConfigComponent.h"

namespace Hotfix {
namespace {

template <class Row>
std::string TextOf(const Row* row, std::string key) {
    // Only a missing row yields the key; a row whose text is empty returns the empty text.
    if (!row) {
        Log::Error(Engine::Format("语言表key缺失! 表名:c_{0} key:{{{1}}}", Model::TableName<Row>(), key));
        return key;
    }
    // Every language other than Chinese gets the English column.
    return LanguageHelper::AppLanguage() == Model::LanguageDefine::Chinese ? row->c_chinese : row->c_english;
}

}  // namespace

std::string LanguageHelper::Get(int id) {
    return TextOf(ConfigComponent::Get<language_proto>(id), std::to_string(id));
}

std::string LanguageHelper::Get(std::string_view key) {
    return TextOf(ConfigComponent::Get<language_script_proto>(key), std::string(key));
}

int LanguageHelper::AppLanguage() {
    // Tests of single features have no start-up configuration.
    const auto* config = Model::LanguageConfigComponent::InstanceOrNone();
    return config ? config->AppLanguage() : Model::LanguageDefine::English;
}
void LanguageHelper::SetAppLanguage(int value) {
    // Has no fallback like the getter's, so the language configuration must exist before this is
    // called.
    Model::LanguageConfigComponent::Instance().SetAppLanguage(value);
}

}  // namespace Hotfix
