/*
 * Keeps a growing list of copies of a hidden template, of which the first `enabledCount` are in
 * use. Reset hides them all, and NewItem hands them out again in order.
 */
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

void UIItemCreaterComponent::Awake() {
    SceneObject& own = *mUI().RootObject;
    original = lineTemplate ? lineTemplate.Get() : own.Child(0);
    parent = lineParent ? lineParent.Get() : &own;
    if (!original) throw std::runtime_error(own.Name() + ": there is no template for the lines");
    original->SetActive(false);
}

UI& UIItemCreaterComponent::NewItem() {
    // With three copies, all in use, a fourth is created; after Reset, the next call returns the
    // first one again.
    if (enabledCount == std::ssize(items)) {
        items.push_back(&UIHelper::CreateUI(mUI(), UIHelper::AddChild(*original, *parent)));
    }
    UI& item = *items[enabledCount++];
    item.SetActive(true);
    return item;
}

void UIItemCreaterComponent::Reset() {
    enabledCount = 0;
    for (const UI* item : items) item->SetActive(false);
}

void UIItemCreaterComponent::ShowTexts(const std::vector<std::string>& texts) {
    Reset();
    for (const std::string& text : texts) NewItem().RootObject->GetInDescendants<Text>()->SetText(text);
}

}  // namespace Hotfix
