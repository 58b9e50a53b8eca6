/*
 * Shows the buffs of a unit in a window with two tabs at the left of the screen. Opened() stores
 * the unit, and OnRefresh() asks for the entries of the current tab and fills the grid; a change
 * of tab and two events lead to the same refresh. Each row runs its own countdown and fires
 * BuffUpdateEvent at the end, upon which the panel builds its list anew.
 */
#include "client/ui/buffs/PopupBuffPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/time/Dates.h"
#include "client/ui/buffs/PopupBuffDetailPanel.h"
#include "client/ui/hud/field/HudBuffIcon.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

static UiBox buffScreen() {
    using namespace hint;
    constexpr uint32_t buffsText = 91190030, passivesText = 91190031;
    constexpr float width = 440, height = 616;
    const UiBox all = column(
        "TweenObject", {row({tabs("TabList", {buffsText, passivesText}).fill(), closeButton("CloseBtn")}),
                        stack({scroll("ScrollView", {list<PopupBuffItem>("BuffGrid")}),
                               paragraph("EmptyLabel").tint(theme::dim)})
                            .fill()});
    // The window slides by its width and 20 more, 460 in all, which also covers the outer padding
    // of 8.
    return anchored("Anchor_TL", Pivot::TopLeft,
                    {sliding(all.size(width, height).pad(18, 16).gap(10).look(theme::window).touchable(),
                             {-width - 20, 0})})
        .pad(8);
}

SCREEN(PopupBuffItem, "Popup/Buff/PopupBuffItem")
HINTS(PopupBuffItem, row("DetailButton", {part("Icon").scaled(1.8f), label("Name"),
                                          label("BuffTimeLabel").font(18).right().width(150)})
                         .gap(12)
                         .pad(12, 8)
                         .look(theme::raised))

SCREEN(PopupBuffPanel, "Popup/Buff/PopupBuffPanel")
HINTS(PopupBuffPanel, buffScreen(), set(&PopupBuffPanel::closeDelayTime, slideTime))

void PopupBuffItem::onWake() {
    // The entry is read at the time of the tap, so this one binding serves whatever entry
    // SetData() gives the row later.
    onClick(DetailButton, eUISoundCommon::Confirm,
            bind(this, [this] { UIMgr::Open<PopupBuffDetailPanel>({BuffInfoItem}); }));
}

void PopupBuffItem::SetData(const BuffItemInfo& entry) {
    BuffInfoItem = entry;
    Icon->Show(entry.IconName, entry.frameColor());
    Name->setText(entry.Name);
    countdown_.start(entry, BuffTimeLabel);
    // Without this mark a buff that outlasts its end would go round in a circle: the event
    // refreshes the list, SetData() starts the countdown again, and a tenth of a second later it
    // would fire once more.
    isOver_ = entry.BuffTime <= UILogic::serverTime();
}

// Nobody has to be told again of one that is still listed after its end.
void PopupBuffItem::onFrame() {
    constexpr float period = 0.1f;
    if (countdown_.tick(period) && !isOver_) fire(BuffUpdateEvent);
}

void PopupBuffPanel::Init() {
    easedParts = {TweenObject};
    TabList->Init(int32_t(TabType), bind<&PopupBuffPanel::ShowTab>(this));
    onClick(CloseBtn, "UI_CloseBtn", bind<&PopupBuffPanel::DelayedClose>(this));
    onEvent<&PopupBuffPanel::OnRefresh>(this, BuffUpdateEvent, UpdateStatus);
}

void PopupBuffPanel::Opened(const Arguments& asked) {
    UIPanelCloser::Leave({"CrimeInfoHelpPanel", "TendencyInfoHelpPanel", "-CharacterInfoPanel"});
    // Has to be set before the refresh, which reads it. With a null unit the tabs still list the
    // hot time events and the collections.
    Owner = asked.unit;
    OnRefresh();
}

void PopupBuffPanel::ShowTab(int32_t tab) {
    // exchange() stores the new tab and returns the old one, so the list goes back to its top for
    // a different tab but not for a tap on the same one.
    if (std::exchange(TabType, eTab(tab)) != eTab(tab)) ScrollView->setDragAmount(0, 0);
    OnRefresh();
}

void PopupBuffPanel::OnRefresh() {
    constexpr uint32_t noBuffsText = 10002208, noPassivesText = 10002209;
    const bool isBuffs = TabType == eTab::TabBuff;
    const auto entries = isBuffs ? passingBuffs(Owner) : lastingBuffs(Owner);
    // Counted before Show() fills the grid. When 5 entries become 4 the list returns to its top;
    // when one buff replaces another and 5 stay 5, the player keeps his place.
    const size_t before = BuffGrid->GetItemList<PopupBuffItem>().size();
    BuffGrid->Show(entries, &PopupBuffItem::SetData);
    // The label lies in the same area as the list, so it is emptied as soon as there are entries.
    EmptyLabel->setText(entries.empty() ? GetLocale(isBuffs ? noBuffsText : noPassivesText) : "");
    if (before != entries.size()) ScrollView->setDragAmount(0, 0);
}

}  // namespace halvard
