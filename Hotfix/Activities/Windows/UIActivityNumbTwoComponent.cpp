/*
 * Builds the window's fixed set of tabs once, in Awake, from config rows and without asking the
 * server. Each entry pairs a view with a function that shows it; the views then load their own
 * data when selected. The two sales share one view and differ only in the type passed to it.
 */
#include "Hotfix/Activities/Windows/UIActivityNumbTwoComponent.h"

#include "Hotfix/Activities/ActivityDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Missions.h"

namespace Hotfix {

void UIActivityNumbTwoComponent::Awake() {
    Say({{"title_text", LanguageKey::MAIN_ACTIVITY_BTN}});
    OnClick("returnBtn", [this] { Close(); });

    std::vector<Activity> activities;
    const auto add = [&](int id, const AUIBaseComponent& view, std::function<void()> show) {
        const auto& row = ConfigComponent::GetOrEmpty<activity_resident_data>(id);
        activities.push_back({.title = LanguageHelper::Get(row.c_name),
                              .icon = row.c_icon,
                              .view = view.mUI().RootObject.Get(),
                              .analyticsId = std::to_string(activities.size()),
                              .show = std::move(show)});
    };
    add(ActivityDefine::SignInType, *signIn, [this] { signIn->Show(); });
    add(ActivityDefine::LevelFundType, *levelFund, [this] { levelFund->Show(); });
    for (const int sale : {ActivityDefine::SaleWeekType, ActivityDefine::SaleMonthType}) {
        // The sale is captured by value, since the loop variable is gone when the tab is selected.
        add(sale, *specialSale, [this, sale] { specialSale->Show(sale); });
    }
    ShowActivities(2, std::move(activities));
}

// The player may have reached a new level while another window covered this one.
void UIActivityNumbTwoComponent::OnHide2Show() { levelFund->Refresh(); }

}  // namespace Hotfix
