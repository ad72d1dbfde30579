#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Gear/GearRequests.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

using Kind = GearPiece::Kind;

UIEquipSelectComponent::UIEquipSelectComponent() : UIGearSelectComponent(LanguageKey::TITLE_EQUIPMENT) {}
UIArtifactSelectComponent::UIArtifactSelectComponent() : UIGearSelectComponent(LanguageKey::ARTIFACT) {}
UISummonerSelectComponent::UISummonerSelectComponent() : UIGearSelectComponent(LanguageKey::PET) {}

void UIGearSelectComponent::Open(Kind kind, std::vector<GearPiece> pieces, Choice callback) {
    UIComponent::Instance().Show(kind == Kind::Equip      ? "UIEquipSelect"
                                 : kind == Kind::Artifact ? "UIArtifactSelect"
                                                          : "UISummonerSelect",
                                 std::move(pieces), std::move(callback));
}

void UIGearSelectComponent::OpenFor(const std::string& roleSid, Kind kind, int part) {
    Open(kind, GearPiece::Free(kind, part),
         [roleSid](GearPiece piece) { GearRequests::PutOn(roleSid, std::move(piece)).Forget(); });
}

void UIGearSelectComponent::Awake() {
    Say({{"titleText", title}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::CHOICE_EMPTY));
    OnClick("backBtn", [this] { Close(); });
    list->OnCellRender = [](UICommonIconComponent& icon, const GearPiece& piece) { piece.Show(icon); };
    list->OnCellInit = [](UICommonIconComponent& icon) {
        icon.RegisterClickBtnAction([](int) {});  // the list has the touch
    };
    list->OnCellClick = [this](UICommonIconComponent&, SceneObject&, const GearPiece& piece) {
        const Choice told = callback;
        Close();
        told(piece);
    };
}

void UIGearSelectComponent::OnShow(const WindowData& data) {
    const auto pieces = data.Get<std::vector<GearPiece>>(0);
    callback = data.Get<Choice>(1);
    emptyTip->SetActive(pieces.empty());
    list->ObjectsToFill(pieces);
}

}  // namespace Hotfix
