/*
 * Plays the lines of a dialogue group, each in one of four layouts. OnShow collects the lines,
 * Begin loads the portraits and shows the first line, and each later tap shows the next until the
 * list runs out and the window closes. OnDestory then calls the finish action.
 */
#include "Hotfix/Story/Windows/UIStoryComponent.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {

void UIDialogueComponent::ShowDialogue(const story_dialogue& line, Engine::Texture* portrait) {
    if (describTxt) describTxt->SetText(LanguageHelper::Get(line.speech));
    if (nameTxt && !line.name.empty()) nameTxt->SetText(LanguageHelper::Get(line.name));
    if (roleHeadRmg) {
        roleHeadRmg->SetTexture(portrait);
        // Switched off without a portrait, so that no empty image is drawn.
        roleHeadRmg->SetEnabled(portrait != nullptr);
    }
    if (!pageRimg) return;
    pageRimg->SetTexture(line.picture.empty() ? nullptr
                                              : mUI().Window()->AssetComponent()->GetTexture(
                                                    BundleNameDefine::UITEXTURE_STORY, line.picture));
    pageRimg->Owner().transform.SetSize(
        {static_cast<float>(line.pictureWide), static_cast<float>(line.pictureHigh)});
}

void UIStoryComponent::Awake() {
    OnClick(
        "nextBtn",
        [this] {
            if (isReady) ShowDialogue();  // ignore taps before the first line
        },
        Press::Plain);
    for (const auto* each : {&style1, &style2, &style3, &style4}) (*each)->mUI().SetActive(false);
}

void UIStoryComponent::OnShow(const WindowData& data) {
    const auto& group = ConfigComponent::GetOrEmpty<story_group>(data.Get<int>(0));
    for (const int id : group.group) {
        // An unknown id gives a row whose own id differs, and is left out.
        if (const auto& line = ConfigComponent::GetOrEmpty<story_dialogue>(id); line.Id == id)
            dialogueList.push_back(&line);
    }
    Begin().Forget();
}

Engine::Task<> UIStoryComponent::Begin() {
    for (std::size_t i = 0; i < dialogueList.size(); ++i) {
        const int speaker = dialogueList[i]->roleid;
        // Speaker 0 needs no portrait, and the others are loaded once: speakers 3, 5, 3 take two
        // loads. One without a row is cached as null and shown without a picture.
        if (speaker == 0 || preloadCache.contains(speaker)) continue;
        const role_model_res* const look = RoleHelper::GetRoleRes(speaker);
        Engine::Texture* const portrait =
            look ? co_await mUI().AssetComponent()->GetTextureAsync(look->c_card, look->c_card) : nullptr;
        preloadCache[speaker] = portrait;
    }
    isReady = true;
    ShowDialogue();
}

void UIStoryComponent::ShowDialogue() {
    // With three lines the fourth call closes the window. An empty group closes it on the first
    // call, from Begin.
    if (dialogueIndex >= dialogueList.size()) return Close();
    const story_dialogue& line = *dialogueList[dialogueIndex++];
    int style = 0;
    for (const auto* each : {&style1, &style2, &style3, &style4}) {
        UIDialogueComponent& layout = **each;
        // Layouts count from 1: style 2 activates `style2` and hides the others. A number outside
        // 1 to 4 hides them all.
        layout.mUI().SetActive(++style == line.style);
        if (style != line.style) continue;
        const auto portrait = preloadCache.find(line.roleid);
        layout.ShowDialogue(line, portrait == preloadCache.end() ? nullptr : portrait->second.Get());
    }
}

void UIStoryComponent::OnDestory() {
    // Cleared before the call, so the action can't run twice, even if it leads back here.
    if (const auto finish = std::exchange(finishAction, nullptr)) finish();
}

}  // namespace Hotfix
