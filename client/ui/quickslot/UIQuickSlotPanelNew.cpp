/*
 * Lays out the quick slot bar and decides which slot numbers each panel shows. Store events only
 * mark a panel as stale, and its next late frame refreshes all its slots once. Turning a page
 * refreshes at once and saves the page under a key made of the character and the panel, from which
 * onEnable reads it back.
 */
#include "client/ui/quickslot/UIQuickSlotPanelNew.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/local/LocalDataBase.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/quickslot/UIQuickSlotItemNew.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Touch.h"

namespace halvard {

static UiBox quickSlotPages() {
    using namespace hint;
    UiBoxes pages;
    for (int32_t page = 0; page < UIQuickSlotPanelNew::PageCnt; ++page) {
        // Buttons count from 1, while pages count from 0 everywhere else.
        const std::string number = std::to_string(page + 1);
        const UiBox button = stack(
            "Button", {stack("SelectSprite").look(theme::whitePlate).tint(rgb(176, 132, 48)).over(1),
                       hudLabel("NumberLabel", 12, number.c_str()).centered(), flashRing(theme::whiteFrame)});
        pages.push_back(
            stack("Page_" + number, {button.size(52, 17).look(theme::glass).touchable()}).as("PageItemList"));
    }
    return row(pages).gap(2);
}

static UiBox quickSlotPanel(int32_t index) {
    // The index must differ between the panels, as both the slot numbers and the save key are
    // built from it.
    return hint::part<UIQuickSlotPanelNew>("Panel_" + std::to_string(index))
        .as("Panels")
        .with<UIQuickSlotPanelNew>([index](UIQuickSlotPanelNew& panel) { panel.PanelIndex = index; });
}

COMPONENT(UIQuickSlotPanelNew)
HINTS(UIQuickSlotPanelNew, column({row(times(UIQuickSlotPanelNew::SlotCnt,
                                             part<UIQuickSlotItemNew>("Slot_{0}").as("SlotItemList")))
                                       .gap(2),
                                   quickSlotPages()})
                               .gap(2))

COMPONENT(QuickSlotBar)
HINTS(QuickSlotBar, row({quickSlotPanel(0), quickSlotPanel(1)}).gap(12).align(Pivot::Bottom))
HUD_PART(QuickSlotBar, HudPlace::QuickSlots)

void UIQuickSlotPanelNew::onWake() {
    for (int32_t page = 0; page < PageCnt; ++page)
        onClick(PageItemList.at(size_t(page)).Button, bind(this, [this, page] { turnTo(page); }));
    onEvent<&UIQuickSlotPanelNew::refreshLater>(this, UIQuickSlotUpdateEvent, ItemDataUpdateEvent,
                                                EquipmentDataUpdateEvent, PresetUpdateEvent);
}

void UIQuickSlotPanelNew::onEnable() {
    // A stored number outside the pages, say 7, becomes 4; PageItemList and the slot numbers rely
    // on this range.
    SelectPage = std::clamp(preferences().getInt(GetSaveKey()), 0, PageCnt - 1);
    refreshLater();
}

void UIQuickSlotPanelNew::onLateFrame() {
    if (isStale_) Refresh();
}

std::string UIQuickSlotPanelNew::GetSaveKey() const {
    return formatText("{0}_QuickSlotPanel_{1}", mainCharacter(), PanelIndex);
}

void UIQuickSlotPanelNew::turnTo(int32_t page) {
    // Tapping the page that is already open neither flashes, saves nor refreshes.
    if (std::exchange(SelectPage, page) == page) return;
    flash(PageItemList.at(size_t(page)).Button);
    preferences().setInt(GetSaveKey(), page);
    Refresh();
}

void UIQuickSlotPanelNew::Refresh() {
    // Cleared before the slots update, so that news fired by the update itself is kept for the
    // next late frame.
    isStale_ = false;
    for (int32_t page = 0; page < PageCnt; ++page)
        PageItemList.at(size_t(page)).SelectSprite->setActive(page == SelectPage);
    // Both panels' slots of one page come before the next page. Panel 1 on page 2 starts at 5 * (1
    // + 2 * 2) = 25 and shows 25 to 29, while panel 0 has 20 to 24.
    auto slot = uint32_t(SlotCnt * (PanelIndex + PanelMaxCnt * SelectPage));
    for (const auto& item : SlotItemList) item->UpdateSlotData(slot++);
}

Ref<UIQuickSlotItemNew> UIQuickSlotPanelNew::TutorialGetSlot(int32_t page, int32_t position) {
    if (page < 0 || page >= PageCnt || position < 0 || position >= SlotCnt) return nullptr;
    // Not written to the preferences, so the next onEnable goes back to the page the player last
    // turned to.
    SelectPage = page;
    Refresh();
    return SlotItemList.at(size_t(position));
}

}  // namespace halvard
