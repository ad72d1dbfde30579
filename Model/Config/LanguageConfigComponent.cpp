/*
 * Chooses between Chinese and English and looks up the built-in texts by key. Awake must run
 * before Get, since it settles the language and fills the map that Get searches.
 */
#include "Model/Config/LanguageConfigComponent.h"

#include "Engine/Core/Application.h"
#include "Model/Config/ConfigHelper.h"
#include "Model/Core/Log.h"

namespace Model {

void LanguageConfigComponent::Awake() {
    const auto& application = Engine::Application::Current();
    // Unknown stands for "nothing stored". It isn't supported, so the device's language decides
    // below; that result isn't saved, and is worked out again at the next Awake.
    appLanguage = application.settings.GetInt(prefKey, LanguageDefine::Unknown);
    if (!IsSupportLanguage(appLanguage)) {
        const int system = application.device.language;
        const bool chinese = system == LanguageDefine::Chinese || system == LanguageDefine::ChineseSimplified;
        appLanguage = chinese ? LanguageDefine::Chinese : LanguageDefine::English;
    }
    // Without this, a second Awake would report each text as a duplicate.
    protos.clear();
    for (auto& text : ConfigHelper::GetRecords<LanguageProto>("LanguageProto")) {
        if (!protos.emplace(text.Id, text).second)
            throw std::runtime_error("LanguageProto.txt has two texts with the id " + text.Id);
    }
}

void LanguageConfigComponent::SetAppLanguage(int value) {
    // Ignoring unsupported values keeps appLanguage Chinese or English, so Get needs to choose
    // between only two columns.
    if (!IsSupportLanguage(value) || value == appLanguage) return;
    Engine::Application::Current().settings.SetInt(prefKey, value);
    appLanguage = value;
}

bool LanguageConfigComponent::IsSupportLanguage(int language) {
    return language == LanguageDefine::Chinese || language == LanguageDefine::English;
}

std::string LanguageConfigComponent::Get(std::string_view key) const {
    const auto found = protos.find(key);
    if (found == protos.end()) {
        Log::Error(Engine::Format("[c_package_language_proto] Error: {{{0}}} is not exist!", key));
        return std::string(key);
    }
    return appLanguage == LanguageDefine::Chinese ? found->second.c_chinese : found->second.c_english;
}

}  // namespace Model
