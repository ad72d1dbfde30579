/*
 * Checks the small components that show items, costs, numbers and progress, each in a place inside
 * an open lobby. Most tests create a component, feed it values and read back what a player would
 * see. VisibleParts turns an icon into one line of sprite names and quoted texts, so a single
 * comparison also finds parts left over from the previous content. Other tests click through the
 * simulated finger and watch callbacks or windows.
 */
#include <gtest/gtest.h>

#include "Engine/Ui/Slider.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/Windows/UIItemBagItemComponent.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/UIGrayComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"
#include "Hotfix/Widgets/UINonuniformDataInUniformProgressBar.h"
#include "Hotfix/Widgets/UINumGroupComponent.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

struct Icons : testing::Test {
    Windows windows;
    UI& window = *Windows::Manager().Show("UILobby");

    // Each call creates another object, so components of one test don't share a place.
    SceneObject& Place() { return SceneObject::Create("place", window.RootObject.Get(), true); }
    // Returns the visible images and texts of a cell.
    static std::string VisibleParts(const UI& icon) {
        std::string parts;
        for (const auto* graphic : icon.RootObject->GetAll<Engine::Graphic>(Engine::Including::ActiveOnly)) {
            const auto* image = dynamic_cast<const Image*>(graphic);
            const auto* text = dynamic_cast<const Text*>(graphic);
            if (!graphic->IsEnabled()) continue;
            if (text && !text->GetText().empty()) parts += "'" + text->GetText() + "' ";
            // The override sprite wins over the normal one when both are set. An image with
            // neither is listed as "?", so a missing picture can be seen in the result.
            const auto* sprite =
                image ? image->OverrideSprite() ? image->OverrideSprite() : image->GetSprite() : nullptr;
            if (image) parts += (sprite ? sprite->Name() : "?") + " ";
        }
        return parts;
    }
};

}  // namespace

TEST_F(Icons, ItemsGearAndHeroesHaveTheirIcons) {
    auto& icon = UIHelper::CreateComponent<UICommonIconComponent>(window, Place());
    // The same icon is used for all items, so each expectation also shows that the parts of the
    // item before were switched off.
    const auto item = [&](int id, std::int64_t count) {
        icon.ShowItemByConfig(id, count);
        return VisibleParts(icon.mUI());
    };
    // From the shortened form, 5,000,000 is shown in thousands as 5000K.
    EXPECT_EQ(item(CurrencyDefine::Gold, 5'000'000), "green item_gold '5000K' ");
    EXPECT_EQ(item(4002011, 1), "purple item_helmet '1' stars_primary_01 ");
    EXPECT_EQ(item(7000103, 9), "purple item_flame '+3' ") << "summoners have no count";
    EXPECT_EQ(item(8000102, 0), "blue item_moon '+2' ");
    EXPECT_EQ(item(1061001, 12), "purple hero_ysolde '12' band element_1 fragment stars_primary_03 ");
    // The second argument appears as the level "+7", where the same gear shown as an item had its
    // count.
    icon.ShowEquipData(4002011, 7);
    EXPECT_EQ(VisibleParts(icon.mUI()), "purple item_helmet '+7' stars_primary_01 ");

    // A reward carries type, id and count. This one is a single hero, and no count is shown for
    // it.
    reward_info hero;
    hero.set_type(3);
    hero.set_tid(1007);
    hero.set_count(1);
    icon.ShowIconByReward(hero);
    EXPECT_EQ(VisibleParts(icon.mUI()), "red hero_selene band element_2 stars_primary_04 ");
    icon.ShowRoleData("hero_nyx", 3, 12, 5);
    EXPECT_EQ(VisibleParts(icon.mUI()), "yellow hero_nyx band element_3 stars _senior '12' ");
    icon.ShowRoleData(1001, 6, 80);
    EXPECT_EQ(VisibleParts(icon.mUI()), "yellow hero_ysolde band element_1 'Lv.80' stars_intermediate_01 ");

    EXPECT_EQ(GameResHelper::GetResIcon(window, ResourceDefine::ITEM, CurrencyDefine::Gold)->Name(),
              "item_gold");
    EXPECT_EQ(GameResHelper::GetResIcon(window, ResourceDefine::ROLE, 1007)->Name(), "hero_selene");
    EXPECT_EQ(RoleHelper::RoleQualityColor(7), ItemHelper::GetItemFrameColor(CommonQuality::RED));

    // Must exist before the call that logs the message. The unknown item still gets a frame, but
    // neither a picture nor a count.
    const ExpectedLog missing{"UICommonIcon: item 5 has no row in item_proto"};
    EXPECT_EQ(item(5, 1), "white ? ");
}

TEST_F(Icons, AClickShowsTheItemUnlessTheWindowHandlesIt) {
    SceneObject& cell =
        *window.AssetComponent()->GetUIPrefabInstance("UIItemIconTemp", window.RootObject.Get());
    auto& icon = UIHelper::CreateComponent<UICommonIconComponent>(window, cell);
    icon.ShowItemByConfig(CurrencyDefine::Gold, 1);
    windows.client.finger.Click(cell);
    EXPECT_TRUE(Windows::IsVisible("UIItemInfo"));
    // Closed again so that the last check can tell whether the second click opened it.
    Windows::Manager().Hide("UIItemInfo");
    int touched = 0;
    // A registered action replaces the default reaction to a click and receives the id of the
    // item.
    icon.RegisterClickBtnAction([&](int id) { touched = id; });
    windows.client.finger.Click(cell);
    EXPECT_EQ(touched, CurrencyDefine::Gold);
    EXPECT_FALSE(Windows::IsVisible("UIItemInfo"));
}

TEST_F(Icons, ClicksSelectAndDeselectAnItem) {
    std::vector<UIItemBagItemComponent*> cells;
    // Every cell gets this as its click callback and it passes the id on to all cells, so one
    // click can mark a cell and unmark the others. It reads `cells` by reference and therefore
    // also reaches cells that are added later.
    const auto choose = [&](int id) {
        for (auto* const cell : cells) cell->SetSelectState(id);
    };
    for (const int item : {CurrencyDefine::Gold, CurrencyDefine::Diamond}) {
        SceneObject& place = Place();
        // The number of cells so far gives x = 0 for the first and 200 for the second. They must
        // not overlap, or a click could reach the wrong one.
        place.transform.SetLocalPosition({200 * static_cast<float>(cells.size()), 0, 0});
        SceneObject& cell = *window.AssetComponent()->GetUIPrefabInstance("UIItemBagItem", &place);
        cells.push_back(&UIHelper::CreateComponent<UIItemBagItemComponent>(window, cell));
        cells.back()->Show(item, 3, choose);
    }
    // Gives one character for each cell, "x" if its check mark is visible and "-" if not.
    const auto marked = [&] {
        std::string marks;
        for (const auto* const cell : cells)
            marks += VisibleParts(cell->mUI()).find("check") == std::string::npos ? "-" : "x";
        return marks;
    };
    const auto touch = [&](std::size_t cell) {
        windows.client.finger.Click(*cells[cell]->mUI().RootObject);
        return marked();
    };
    EXPECT_EQ(marked(), "--");
    EXPECT_EQ(touch(0), "x-");
    EXPECT_EQ(touch(1), "-x");
    // A second click on the marked cell takes the mark away again.
    EXPECT_EQ(touch(1), "--");
}

TEST_F(Icons, GrayAndBlackRestoreTheColours) {
    auto& icon = UIHelper::CreateComponent<UICommonIconComponent>(window, Place());
    icon.ShowItemByConfig(CurrencyDefine::Gold, 3);
    const auto colours = [&] {
        std::vector<Engine::Color> all;
        for (const auto* graphic : icon.mUI().RootObject->GetAll<Engine::Graphic>())
            all.push_back(graphic->GetColor());
        return all;
    };
    // Colours are compared as whole lists in a fixed order, so one graphic that isn't restored is
    // enough to fail.
    const auto own = colours();
    icon.SetGray(true);
    const auto gray = colours();
    EXPECT_NE(gray, own);
    icon.SetBlack(true);
    EXPECT_EQ(colours(), gray) << "a grey icon can't be darkened";
    // The earlier attempt to darken the icon isn't remembered. Otherwise it would turn dark here
    // instead of getting its own colours back.
    icon.SetGray(false);
    EXPECT_EQ(colours(), own);
    icon.SetBlack(true);
    EXPECT_NE(colours(), own);
    // Showing an item also ends the dark state, so a reused icon starts with its normal colours.
    icon.ShowItemByConfig(CurrencyDefine::Gold, 3);
    EXPECT_EQ(colours(), own);
}

TEST_F(Icons, UnaffordableCostsAreRed) {
    SceneObject& place = *window.AssetComponent()->GetUIPrefabInstance("UICostItem", window.RootObject.Get());
    auto& cost = UIHelper::CreateComponent<UICostItemComponent>(window, place);
    const Text& number = cost.mUI().Require<Text>("num_text");
    // The second number is the price and the third is what the player has. 10 of 10 is enough and
    // keeps the normal colour, 9 of 10 turns the price red.
    cost.ShowByItem(CurrencyDefine::Gold, 10, 10);
    const Engine::Color own = number.GetColor();
    EXPECT_EQ(number.GetText(), "10");
    cost.ShowByItem(CurrencyDefine::Gold, 10, 9);
    EXPECT_EQ(number.GetColor(), (Engine::Color{1, 0, 0, 1}));
    cost.ShowNullState();
    EXPECT_TRUE(cost.mUI().Require<SceneObject>("add").IsActive());
    // The same component leaves the state with the "add" part as soon as an item is shown again.
    cost.ShowByItem(CurrencyDefine::Gold, 0, 0);
    EXPECT_FALSE(cost.mUI().Require<SceneObject>("add").IsActive());
    EXPECT_EQ(number.GetText(), "");
    // With this flag a price of zero is written out. The colour must be normal again as well,
    // although the label was red before.
    cost.AlwaysShowCount = true;
    cost.ShowByItem(CurrencyDefine::Gold, 0, 0);
    EXPECT_EQ(number.GetText(), "0");
    EXPECT_EQ(number.GetColor(), own);
}

TEST_F(Icons, CopiedLinesAreReused) {
    SceneObject& grid = Place();
    SceneObject::Create("line", &grid, true);
    auto& lines = UIHelper::CreateComponent<UIItemCreaterComponent>(window, grid);
    // Returns the active children and the number of copies. The template "line" is a child too, so
    // one is subtracted from the child count.
    const auto draw = [&](int count) {
        lines.Reset();
        for (int i = 0; i < count; ++i) lines.NewItem();
        int active = 0;
        grid.EachChild([&](const SceneObject& line) { active += line.IsActive(); });
        return std::pair(active, grid.ChildCount() - 1);
    };
    EXPECT_EQ(draw(5), std::pair(5, 5));
    // Two of the five copies are only hidden. GetItem must not return them, although their objects
    // still exist.
    EXPECT_EQ(draw(3), std::pair(3, 5));
    EXPECT_EQ(lines.GetItem(3), nullptr);
    // Five copies are used again and only the sixth is new.
    EXPECT_EQ(draw(6), std::pair(6, 6));
}

TEST_F(Icons, EvenlySpacedMarksCanHaveUnevenValues) {
    SceneObject& place = Place();
    auto& slider = place.Add<Engine::Slider>();
    auto& bar = UIHelper::CreateComponent<UINonuniformDataInUniformProgressBar>(window, place);
    // The four marks lie at 0.25, 0.5, 0.75 and 1 of the bar, whatever their values are. 45 is
    // halfway between 30 and 60, so the bar is filled to 0.5 + 0.25 / 2 = 0.625.
    bar.Init({10, 30, 60, 100}, 45);
    EXPECT_FLOAT_EQ(slider.Value(), 0.625f);
    // Covers a value below the first mark, one exactly on a mark and one beyond the last, which is
    // cut to a full bar.
    for (const auto& [value, filled] : {std::pair{0, 0.0f}, {30, 0.5f}, {500, 1.0f}}) {
        bar.SetValue(value);
        EXPECT_FLOAT_EQ(slider.Value(), filled) << value;
    }
}

TEST_F(Icons, NumbersStayWithinTheirLimits) {
    SceneObject& place = *window.AssetComponent()->GetUIPrefabInstance("UINumGroup", window.RootObject.Get());
    auto& group = UIHelper::CreateComponent<UINumGroupComponent>(window, place);
    // `heard` follows the accepted number, `wanted` the number that was asked for beyond the
    // limit. The values used here don't fit in 32 bits, so a conversion to int on the way would
    // show.
    std::int64_t heard = 0, wanted = 0;
    group.ResiterEvent([&](std::int64_t number) { wanted = number; });
    // 5,000,000,000 is above the limit of 3,000,000,000, so the group starts at the limit and
    // reports that.
    group.Init(
        1, [&](std::int64_t number) { heard = number; }, 3'000'000'000, 1, 5'000'000'000);
    EXPECT_EQ(heard, 3'000'000'000);
    const auto press = [&](const char* button) {
        windows.client.finger.Click(group.mUI().Require<SceneObject>(button));
        return heard;
    };
    EXPECT_EQ(press("addBtn"), 3'000'000'000);
    // The number stays as it is, but the other callback hears which one was refused.
    EXPECT_EQ(wanted, 3'000'000'001);
    EXPECT_EQ(press("minBtn"), 2'999'999'999);
    // Reset so that a call left over from the first press can't be mistaken for a new one.
    // Stepping from one below the limit onto it is a normal change.
    wanted = 0;
    EXPECT_EQ(press("addBtn"), 3'000'000'000);
    EXPECT_EQ(wanted, 0) << "the highest number is allowed";
    EXPECT_EQ(press("lowBtn"), 1);
    // At the lowest number the button that would go below it is switched off.
    EXPECT_FALSE(group.mUI().Require<Button>("minBtn").IsInteractable());
    EXPECT_EQ(press("maxBtn"), 3'000'000'000);

    auto& input = group.mUI().Require<Engine::TextInput>("input");
    // A lone minus sign isn't a number, so the current one is kept.
    input.SetText("-");
    EXPECT_EQ(input.GetText(), "");
    EXPECT_EQ(group.Num(), 3'000'000'000);
    input.Focus();
    // Leaving the field without a number falls back to the lowest one.
    input.EndEdit();
    EXPECT_EQ(group.Num(), 1);
    // Too large even for 64 bits. The result must be the highest number and not a wrapped or
    // failed conversion.
    input.SetText("99999999999999999999999");
    EXPECT_EQ(group.Num(), 3'000'000'000);
}
