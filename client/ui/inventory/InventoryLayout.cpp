/*
 * Describes the widget tree of the inventory screen and hands it to InventoryPanel. The main tabs,
 * the two tab pages and the footer stand in one sliding window, with the name banner and the
 * weight tip as hidden layers. InventoryPanel reaches counters and pages by their position, so the
 * order of the boxes here has to agree with the indexes used there.
 */
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/inventory/RuneTools.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/ItemNameBanner.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace bag {
namespace {

using namespace hint;
using enum ERedDotPoints;

constexpr uint32_t itemsText = 91210001, runesText = 91210002, allText = 91210003, gearText = 91210004,
                   suppliesText = 91210005, materialsText = 91210006, jewelsText = 91210007;

// The counters of both tabs are gathered under NumLabels in the order they are built. CreateInven
// writes the item count to the first and the rune count to the second.
UiBox mainTab(size_t index, uint32_t text, ERedDotPoints badge) {
    const UiBox count = label("NumLabel").as("NumLabels").font(theme::smallFont).tint(theme::gold).centered();
    return tab(index, {row({caption(text).centered(), count}).gap(0).pad(6, 0), hint::badge(badge)});
}

UiBox tabPage(std::string_view name, ERedDotPoints badges, const std::vector<Caption>& subTabs,
              const UiBoxes& tools) {
    UiBoxes tabs;
    // The size before the push is the index of the new tab, so the first caption gets 0 and the
    // second 1. The badge takes the same index.
    for (const Caption& text : subTabs)
        tabs.push_back(
            tab(tabs.size(), {caption(text).font(theme::smallFont).centered(), badge(badges, tabs.size())}));
    const UiBox page =
        column("Page", {row("SubTabs", tabs).height(38).gap(3), part("Slots").fill()}).holding(tools);
    return stack(name, {page.gap(10)}).as("TabGroups").over();
}

UiBox footer() {
    const UiBox weight =
        row("WeightTipButton", {icon("Icon", "bag_weight", 26), label("WeightLabel").font(18)});
    return row({weight.gap(4).pad(8, 0).look(theme::sunken).touchable(), iconButton("SortButton", "bag_sort"),
                iconButton("DecomposeButton", "bag_salvage"), iconButton("TooltipButton", "bag_details"),
                mainButton("EquipButton", byCode("EquipLabel")).size(124, theme::iconButtonSize)})
        .gap(6);
}

UiBox layout() {
    constexpr float padding = 18, height = 616;  // the quick slots stay free below it
    const UiBox top = row({row("MainTabs", {mainTab(0, itemsText, HUD_INVENTORY_GENERAL),
                                            mainTab(1, runesText, HUD_INVENTORY_RUNE)})
                               .gap(4)
                               .fill(),
                           closeButton("CloseButton")});
    // The item page has to come first: InventoryPanel takes TabGroups[0] for items and
    // TabGroups[1] for runes.
    const UiBox pages = stack({tabPage("Normal", HUD_INVENTORY_GENERAL_TAB,
                                       {allText, gearText, suppliesText, materialsText, jewelsText}, {}),
                               tabPage("Rune", HUD_INVENTORY_RUNE_TAB,
                                       {allText, "I", "II", "III", "IV", "V", "VI"}, {part("RuneTools")})});
    // Hidden until WeightTipButton is tapped. It is a button itself, so a tap on the tip puts it
    // away again.
    const UiBox tip = stack("WeightTipInfoButton", {label("WeightTipLabel").font(18).lines(3).centered()});
    const UiBox all = column("TweenPositionObj", {top, pages.fill(), footer(),
                                                  part("ItemNamePanel").layer().hidden().at(Pivot::Top),
                                                  tip.pad(14)
                                                      .look(theme::window)
                                                      .touchable()
                                                      .layer()
                                                      .hidden()
                                                      .at(Pivot::Bottom, padding)
                                                      .moved(0, 54)});
    // The width allows for the padding on both sides, 2 * 18 = 36 more than the grid, so that the
    // slots keep their full kWidth.
    return anchored("Anchor_TR", Pivot::TopRight,
                    {sliding(all.size(ItemGrid::kWidth + 2 * padding, height)
                                 .pad(padding, 16)
                                 .gap(10)
                                 .look(theme::window)
                                 .touchable(),
                             {480, 0})})
        .pad(8);
}

}  // namespace
}  // namespace bag

// closeDelayTime is set to the time of the slide, so that a delayed close leaves the window time
// to slide out.
SCREEN(InventoryPanel, "Popup/InventoryPanel")
HINTS(InventoryPanel, bag::layout(), set(&InventoryPanel::closeDelayTime, slideTime))

}  // namespace halvard
