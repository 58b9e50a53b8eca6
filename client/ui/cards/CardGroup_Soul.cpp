/*
 * Lists the souls for one slot, shows what is worn in all slots, and sends the requests to wear or
 * remove them. The chosen tab sets slot_, which Refresh uses to fill the paged list. Wear and the
 * release methods draw nothing themselves: the events bound in Init call Refresh. Slots count from
 * 1 in the rules, while tabs and the Slots array count from 0, so the code shifts by one between
 * them.
 */
#include "client/ui/cards/CardGroup_Soul.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/services/Toasts.h"
#include "client/ui/cards/CardSoulWidgets.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/HelpPanel.h"

namespace halvard {

static UiBox soulGroupBox() {
    using namespace hint;
    constexpr uint32_t emptyAllText = 91395012;
    const auto tabOf = [](size_t index) {
        // The sprites are keyed by slot number, so tab 0 takes the one under 1.
        return tab(index,
                   {icon("Spell", UIConstants::polymorphSoulSpellSprite[int64_t(index) + 1], 34).noField(),
                    part<RedDotObject_Code>("RedDot").at(Pivot::TopRight, -3)});
    };
    const auto slot = [](const char* name, float right, float up) {
        return part<CardSoulIconItem>(name).as("Slots").at(Pivot::Center).moved(right, up);
    };
    return row(
        {column({row("SoulSubTabs", {tabOf(0), tabOf(1), tabOf(2), tabOf(3), tabOf(4)}).gap(4).height(46),
                 paging<CardSoulItem>("SoulItemScrollView", "SoulItemGrid")})
             .width(460),
         stack({slot("Position_0", 0, 185), slot("Position_1", 142, 75), slot("Position_2", 88, -95),
                slot("Position_3", -88, -95), slot("Position_4", -142, 75),
                iconButton("InfomationButton", theme::help).at(Pivot::TopLeft),
                button("AllReleaseButton", emptyAllText).at(Pivot::Bottom)})
             .fill(),
         scroll("SoulStatusScrollView", {list<CardSoulStatItem>("SoulStatusList")}).width(290)});
}

COMPONENT(CardGroup_Soul)
HINTS(CardGroup_Soul, soulGroupBox())

void CardGroup_Soul::Init() {
    SoulSubTabs->Init(int32_t(slot_) - 1, bind<&CardGroup_Soul::ShowTab>(this));
    SoulListPaging = UIPaging::Create<CardSoulItem>(SoulItemScrollView, SoulItemGrid);
    for (uint32_t slot = 1; slot <= Slots.size(); ++slot) {
        const auto& icon = Slots[slot - 1];
        icon->RedDotObjectCode->Init(kind().badges.soulSlot, slot);
        const auto& tab = SoulSubTabs->ToggleDatas[slot - 1].Button;
        tab->inChildren<RedDotObject_Code>(true)->Init(kind().badges.soulTab, slot);
        // The slot is captured by value, so each button keeps its own number after the loop has
        // moved on.
        onClick(icon->ClearButton, "UI_Slot_Align", bind(this, [this, slot] { Release(slot); }));
    }
    onClick(AllReleaseButton, "UI_Slot_Align", bind<&CardGroup_Soul::ReleaseAll>(this));
    onClick(InfomationButton, "UI_Slot_Align", bind(this, [this] {
                UIMgr::Open<HelpPanel>({GetLocale(kind().texts.soulsTitle), GetLocale(kind().texts.souls)});
            }));
    onEvent<&CardGroup_Soul::Refresh>(this, kind().soulsWorn, PresetUpdateEvent, kind().soulBadge);
}

void CardGroup_Soul::ShowTab(int32_t tab) {
    slot_ = uint32_t(tab) + 1;
    // Another tab means another list, so the paging starts over before the new souls are shown.
    SoulListPaging->StartOver();
    Refresh();
}

void CardGroup_Soul::Refresh() {
    SoulListPaging->Show(soulsOf(kind(), slot_), bind<&CardGroup_Soul::ShowSoul>(this));
    // There is a stat row for every slot, worn or not, so the same index serves icons and stats.
    const auto stats = SoulStatusList->Refresh<CardSoulStatItem>(Slots.size());
    for (uint32_t slot = 1; slot <= Slots.size(); ++slot) {
        Slots[slot - 1]->SetData(kind(), slot);
        stats[slot - 1]->SetData(slot, wornSoul(kind(), slot));
    }
}

void CardGroup_Soul::ShowSoul(CardSoulItem& row, const CardSoul& soul) {
    row.SetData(kind(), soul);
    // The handler holds its own copy of the soul, as the reference may not last until the click.
    onClick(row.ChangeButton, "Item_Pick_ETC", bind(this, [this, soul] { Wear(soul); }));
}

// The key is completed with the kind's coolTimes, and wearing and releasing all use different
// keys, so one doesn't hold up the other. If the pause isn't over, the player has been told by the
// time this returns true, and the caller need only stop.
bool CardGroup_Soul::isTooSoon(std::string_view key) const {
    constexpr uint32_t pause = 1;
    if (UILogic::GetRefreshTime(pause, formatText(key, kind().coolTimes)).isFlag) return false;
    refuseWith(texts::waitAMoment);
    return true;
}

void CardGroup_Soul::Wear(CardSoul soul) {
    constexpr uint32_t notHeld = 10003724, alreadyWorn = 10003725, worn = 10000688;
    // Marked as seen before the checks, so even a refused press counts.
    kind().soulSeen(soul.card);
    if (!soul.isHeld) return refuseWith(notHeld);
    if (wornCard(kind(), soul.soul.Slot) == soul.card) return refuseWith(alreadyWorn);
    // Asked last, so a press refused for another reason never gets as far as the pause.
    if (isTooSoon("UI{0}SoulItemRefresh")) return;
    kind().wearSoul(soul.card, [](bool isWorn) {
        if (isWorn) tellPlayer(worn);
    });
}

void CardGroup_Soul::Release(uint32_t slot) {
    constexpr uint32_t isEmpty = 10003723, removed = 10000689;
    // An empty slot is refused here, without a request.
    if (wornCard(kind(), slot) == 0) return refuseWith(isEmpty);
    kind().removeSoul(slot, [](bool isRemoved) {
        if (isRemoved) tellPlayer(removed);
    });
}

void CardGroup_Soul::ReleaseAll() {
    constexpr uint32_t allEmpty = 10003722;
    if (isTooSoon("UI{0}Group_Soul_AllRelease")) return;
    // Finds the first worn slot and starts the chain there. If none is worn, the loop ends and the
    // player is told so.
    for (uint32_t slot = 1; slot <= kSoulSlots; ++slot)
        if (wornCard(kind(), slot) != 0) return ReleaseFrom(slot, false);
    refuseWith(allEmpty);
}

// One after the other: the server's answer names no slot.
void CardGroup_Soul::ReleaseFrom(uint32_t slot, bool hasReleased) {
    constexpr uint32_t released = 10003726;
    while (slot <= kSoulSlots && wornCard(kind(), slot) == 0) ++slot;
    // With souls in slots 2 and 4 of five, the first call removes 2 and its answer calls this with
    // 3. The loop skips to 4, removes it, and the next call runs past slot 5 and ends.
    if (slot <= kSoulSlots)
        return kind().removeSoul(slot, bind(this, [this, slot, hasReleased](bool isRemoved) {
                                     // A failed removal doesn't stop the chain, and one success is
                                     // enough for the message at the end.
                                     ReleaseFrom(slot + 1, hasReleased || isRemoved);
                                 }));
    if (hasReleased) tellPlayer(released);
}

}  // namespace halvard
