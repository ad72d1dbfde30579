/*
 * Asks for the machine's language once, on construction; values other than the two Chinese ones
 * select the English texts.
 */
#include "Practice/Servers/Speech.h"

#include "Engine/Device/Device.h"
#include "Model/Config/LanguageConfigComponent.h"

namespace Practice {

Speech::Speech() {
    using Model::LanguageDefine;
    const int language = Engine::Device({}).language;
    isChinese = language == LanguageDefine::Chinese || language == LanguageDefine::ChineseSimplified;
}

}  // namespace Practice
