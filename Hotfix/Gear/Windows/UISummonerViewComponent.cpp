/*
 * Shows one companion's card, name, description and base attributes in a window. Opening the
 * window turns its data into a GearPiece, which fills the texts and is kept for the attribute
 * button to read at each tap.
 */
#include "Hotfix/Gear/Windows/UISummonerViewComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"
#include "Hotfix/Heroes/RoleDefine.h"
#include "Hotfix/Heroes/Windows/UIRoleAttrShowComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrHelper.h"

namespace Hotfix {

void UISummonerViewComponent::Awake() {
    Say({{"titleText", LanguageKey::TITLE_SUMMONER},
         {"upgradeBtnText", LanguageKey::UPGRADE},
         {"starBtnText", LanguageKey::PET_STAR_UPGRADE},
         {"skillText", LanguageKey::SKILLS},
         {"propertyText", LanguageKey::PROPERTY}});
    for (const char* const button : {"backBtn", "upgradeBtn", "starBtn"})
        OnClick(button, [this] { Close(); });
    OnClick("attrBtn", [this] {
        const GearRules::Attributes values = piece.Values();
        // The lambda holds its own copy of the values, since the opened window may call it after
        // this handler has returned.
        UIComponent::Instance().Show("UIRoleAttrShow",
                                     AttrValues([values](int key) { return values.Get(key); }));
    });
}

void UISummonerViewComponent::OnShow(const WindowData& data) {
    piece = UIGearInfoComponent::PieceOf(GearPiece::Kind::Summoner, data);
    piece.Show(*card);
    nameText->SetText(piece.Name());
    const summoner_proto* const row = SummonerHelper::GetSummonerProto(piece.tid);
    descText->SetText(row ? LanguageHelper::Get(row->c_desc) : "");
    const GearRules::Attributes values = piece.Values();
    std::vector<std::string> lines;
    // Lines follow the order of ROLE_BASE_ATTR_LIST. An attribute of 0 gets no line, so the number
    // of lines differs between companions.
    for (const int key : RoleDefine::ROLE_BASE_ATTR_LIST) {
        if (values.Get(key) > 0) lines.push_back(AttrHelper::GetAttrText(key, values.Get(key), "{0}: {1}"));
    }
    attrs->ShowTexts(lines);
}

}  // namespace Hotfix
