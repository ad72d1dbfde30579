/*
 * Declares a hub window with three views for its activities; returning to it from under another
 * window is handled separately from opening it, so that data which may have changed meanwhile can
 * be refreshed.
 */
#pragma once

#include "Hotfix/Activities/Windows/UIActivityHubComponent.h"
#include "Hotfix/Activities/Windows/UIActivityLevelFundComponent.h"
#include "Hotfix/Activities/Windows/UIActivitySignInComponent.h"
#include "Hotfix/Activities/Windows/UIActivitySpecialSaleComponent.h"

namespace Hotfix {

// The permanent activities.
class UIActivityNumbTwoComponent : public UIActivityHubComponent {
public:
    void Awake();
    void OnHide2Show() override;

private:
    Part<UIActivitySignInComponent> signIn = Require("signInView");
    Part<UIActivityLevelFundComponent> levelFund = Require("levelFundView");
    Part<UIActivitySpecialSaleComponent> specialSale = Require("specialSaleView");
};

}  // namespace Hotfix
