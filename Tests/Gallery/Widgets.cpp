/*
 * Lays out many small widgets on one page to be looked at together. It borrows the explanation
 * window as the page, creates empty objects at fixed positions in it, and attaches a component or
 * a prefab to each. Icons fill a grid of four columns; prices, a number group, bag cells and
 * flying tips are placed around it.
 */
#include "Hotfix/Bag/Windows/UIItemBagItemComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"
#include "Hotfix/Widgets/UINumGroupComponent.h"
#include "Tests/Gallery/Samples.h"

using namespace Hotfix;

void ShowWidgets() {
    auto& manager = UIComponent::Instance();
    manager.Show("UICommonExplain", "", "Widgets");
    UI& page = *manager.Get("UICommonExplain");
    // Creates a child of the page, 136 units square; callers who need another size change it
    // afterwards.
    const auto place = [&](float x, float y) -> SceneObject& {
        SceneObject& object = SceneObject::Create("place", page.RootObject.Get(), true);
        object.transform.SetLocalPosition({x, y, 0});
        object.transform.SetSizeDelta({136, 136});
        return object;
    };
    // Columns and rows are 143 units apart, which leaves a gap of 7 between icons. Column 3 lies
    // at x = -215 + 429 = 214, and row 1 at y = 245 - 143 = 102.
    const auto icon = [&](int column, int row) -> UICommonIconComponent& {
        return UIHelper::CreateComponent<UICommonIconComponent>(
            page, place(-215 + 143 * static_cast<float>(column), 245 - 143 * static_cast<float>(row)));
    };
    int number = 0;
    // The first entry names std::pair because the type of the list is deduced from it; the bare
    // braces after it couldn't provide one.
    for (const auto& [item, count] : {std::pair{1010001, 5'000'000},
                                      {1010002, 300},
                                      {1050101, 12},
                                      {1061001, 45},
                                      {4002011, 0},
                                      {7000103, 0},
                                      {8000102, 0},
                                      {1010003, 80}}) {
        // Fills row by row: number 5 goes to column 1 of row 1. The eight items take up rows 0 and
        // 1, so the icons below start at row 2.
        icon(number % 4, number / 4).ShowItemByConfig(item, count);
        ++number;
    }
    icon(0, 2).ShowRoleData(1001, 6, 80);
    icon(1, 2).ShowRoleData("hero_nyx", 3, 12, 5);
    auto& gray = icon(2, 2);
    gray.ShowRoleByConfig(1007);
    gray.SetGray(true);
    auto& black = icon(3, 2);
    black.ShowItemByConfig(1010002, 20);
    black.SetBlack(true);

    const auto widget = [&](const char* name, float x, float y) -> SceneObject& {
        return *page.AssetComponent()->GetUIPrefabInstance(name, &place(x, y));
    };
    // The three prices show different cases: 2500 is below its second number of 9000, 300 is above
    // its 120, and the last has no price at all.
    UIHelper::CreateComponent<UICostItemComponent>(page, widget("UICostItem", -197, -170))
        .ShowByItem(1010001, 2500, 9000);
    UIHelper::CreateComponent<UICostItemComponent>(page, widget("UICostItem", 0, -170))
        .ShowByItem(1010002, 300, 120);
    UIHelper::CreateComponent<UICostItemComponent>(page, widget("UICostItem", 197, -170)).ShowNullState();
    UIHelper::CreateComponent<UINumGroupComponent>(page, widget("UINumGroup", 0, -250))
        .Init(1, nullptr, 99, 1, 12);
    for (const int item : {1010001, 4002011}) {
        const float x = item == 1010001 ? -100.0f : 100.0f;
        auto& cell = UIHelper::CreateComponent<UIItemBagItemComponent>(page, widget("UIItemBagItem", x, 540));
        cell.Show(item, 3, nullptr);
        // Both cells are told the same selected id, which matches only the first, so one appears
        // selected and the other doesn't.
        cell.SetSelectState(1010001);
    }

    auto& tips = UIHelper::CreateComponent<UIFlyTipsComponent>(page, place(0, -420));
    tips.ShowMsgList({{"+120 health"}, {"-3 speed", FlyTip::Loss}});
    SceneObject& coin = place(0, -700);
    // Replaces the usual size, which would be too large for a flying coin.
    coin.transform.SetSizeDelta({48, 48});
    coin.Add<Image>().SetSprite(page.AtlasComponent().GetItemSprite("item_gold"));
    tips.ShowFlyEffect(coin, place(300, 600), place(0, 0), FlyBoom::Large);
}
