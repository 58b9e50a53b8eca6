/*
 * Lets the player lay spare cards of one grade into slots and compose them. slots_ holds what is
 * laid in: clicks, automatic filling and clearing change it, and Refresh then draws grid and slots
 * from it. OnEventCompose checks the amount and starts the routine Compose, which sends the cards,
 * waits for the answer and shows the gains until their panel is closed. While composing_ runs,
 * Refresh and the handlers that change the slots do nothing, so the page stands still.
 */
#include "client/ui/cards/CardGroup_Compose.h"

#include "client/data/Locale.h"
#include "client/game/requests/AnswerOf.h"
#include "client/net/protocol/cards.h"
#include "client/services/Toasts.h"
#include "client/ui/cards/CardComposeGroup.h"
#include "client/ui/cards/CardGrid.h"
#include "client/ui/cards/MileagePopups.h"
#include "client/ui/cards/results/CardResultScreen.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/layout/UILocale.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

UiBox composePage() {
    using namespace hint;
    constexpr uint32_t autoText = 91390015, clearText = 91390016, mileageText = 91390017, helpText = 91390024,
                       composeText = 91390003;
    constexpr int groupsInLine = 3;
    return row({part("Cards"), column({stack({grid(groupsInLine, times(int(ComposeSlots::GroupCount),
                                                                       part("Group_{0}").as("Groups")))
                                                  .gap(8)
                                                  .at(Pivot::Top),
                                              paragraph("Help", helpText)
                                                  .noField()
                                                  .font(18)
                                                  .tint(theme::dim)
                                                  .size(700, 56)
                                                  .at(Pivot::Bottom)})
                                           .fill(),
                                       row({button("ButtonAtutoRegister", autoText)
                                                .width(150)
                                                .holding({badge("RedDotObjectPaging")}),
                                            button("ButtonAllClear", clearText).width(130), space(),
                                            button("ButtonMileage", mileageText).width(130),
                                            mainButton("ButtonCompose", composeText)})})
                                   .fill()})
        .gap(theme::wideGap);
}

// The HUD counts what a composition has brought only when the player knows it.
struct HeldBackCounters {
    // Lives as a local in Compose, so the counters come back on whenever that routine's frame
    // goes, at its end or earlier.
    HeldBackCounters() { UILogic::ActiveHudSubMoneyItemUpdateEvent(false); }
    ~HeldBackCounters() { UILogic::ActiveHudSubMoneyItemUpdateEvent(true); }
    // A copy would turn the counters on again when it was destroyed, while the first object still
    // held them back.
    HeldBackCounters(const HeldBackCounters&) = delete;
};

}  // namespace

COMPONENT(CardGroup_Compose)
HINTS(CardGroup_Compose, composePage())

void CardGroup_Compose::Init() {
    constexpr uint32_t noSparesText = 91390026;
    // Made before the grid gets its callbacks, because FillCard and the click handlers read it.
    slots_.emplace(kind());
    Cards->Init(kind(), bind<&CardGroup_Compose::FillCard>(this),
                bind<&CardGroup_Compose::OnClickCardItem>(this), bind(this, [this] {
                    SelectReset();
                    Refresh();
                }));
    Cards->ShowBadges(kind().badges.gradeTab);
    Cards->NoRegisteObject->get<UILocale>()->LocaleTID = noSparesText;
    for (const auto& group : Groups)
        for (const auto& slot : group->SlotItemArr)
            onClick(slot->object(), "Item_Drop_ETC", bind(this, [this, slot] {
                        // Cnt is read before the call below, whose Refresh fills the slots anew.
                        if (slot->Cnt > 1) UILogic::SetTweenerActive(slot->SelectEffect, true);
                        OnEventCardSlotClick(slot->Tid);
                    }));
    onClick(ButtonAllClear, "Item_Drop_ETC", bind(this, [this] {
                if (!composing_.done()) return;
                SelectReset();
                Refresh();
            }));
    onClick(ButtonAtutoRegister, eUISoundCommon::Confirm,
            bind<&CardGroup_Compose::OnEventAutoRegister>(this));
    onClick(ButtonCompose, eUISoundCommon::Confirm, bind<&CardGroup_Compose::OnEventCompose>(this));
    onClick(ButtonMileage, eUISoundCommon::Confirm, bind<&CardGroup_Compose::OnEventMileage>(this));
}

void CardGroup_Compose::OnChangeGroup() {
    // The tab can be entered before Init has made the slots; then there is nothing to reset.
    if (!slots_) return;
    Cards->SetGrade(0);
    SelectReset();
}

// Draws nothing itself; the new state shows at the next Refresh.
void CardGroup_Compose::SelectReset() {
    slots_->clear();
    SelectTid = 0;
    IsResetScroll = true;
}

void CardGroup_Compose::Refresh() {
    // Returns before IsResetScroll is read, so a reset asked for during a composition is kept for
    // the Refresh that ends it.
    if (!composing_.done()) return;
    Cards->Show(slots_->offered(Cards->grade()), std::exchange(IsResetScroll, false));
    SlotUpdate();
    RedDotObjectPaging->Init(kind().badges.registerButton, Cards->grade());
}

void CardGroup_Compose::SlotUpdate() {
    const auto filled = slots_->groups();
    // Every group is drawn, those beyond the filled ones as empty; otherwise they would keep cards
    // that have been taken out.
    for (size_t i = 0; i < Groups.size(); ++i)
        Groups[i]->Show(kind().type, i < filled.size() ? filled[i] : ComposeSlots::Group(), slots_->grade());
    ButtonAllClear->setActive(slots_->grade() != 0);
}

// Laying in

void CardGroup_Compose::FillCard(const CardData& card, CardItem& item) {
    item.ShowCount(card.Cnt != 0);
    item.SetCount(card.Cnt);
    // True just for the cards that a click would lay in. With grade 2 in the slots, a card of
    // grade 3 fails even if there are spares.
    item.ShowGetEffect(card.Cnt != 0 && (slots_->grade() == 0 || slots_->grade() == card.Grade));
    item.SetSelect(card.Tid == SelectTid);
}

void CardGroup_Compose::OnClickCardItem(const CardData& card, CardItem& item) {
    constexpr uint32_t noSpareText = 10003731, otherGradeText = 10003732;
    if (!composing_.done()) return;
    // Worked out before the card is added, as adding to empty slots settles their grade.
    const bool fits = slots_->grade() == 0 || slots_->grade() == card.Grade;
    SelectTid = card.Tid;
    if (card.Cnt != 0 && fits) slots_->add(card.Tid, card.Grade);
    Refresh();
    item.SetSelectEffect(true);
    if (card.Cnt == 0 || !fits)
        Refuse(kind().texts.composeTitle, card.Cnt == 0 ? noSpareText : otherGradeText);
}

void CardGroup_Compose::OnEventCardSlotClick(uint32_t tid) {
    if (!composing_.done() || tid == 0) return;
    slots_->remove(tid);
    // When the last card has been taken out, the mark in the grid goes too.
    if (slots_->grade() == 0) SelectTid = 0;
    Refresh();
}

void CardGroup_Compose::OnEventAutoRegister() {
    constexpr uint32_t tooFewText = 10003733;
    if (!composing_.done()) return;
    if (!slots_->fill(Cards->cards())) return Refuse(kind().texts.useTitle, tooFewText);
    Refresh();
}

void CardGroup_Compose::OnEventMileage() {
    // The state is cast straight from the type of the kind, so the numbers of the two enums have
    // to agree.
    UIMgr::Open<UICommonMileagePopup>({UICommonMileagePopup::eState(kind().type)});
}

// Composing

void CardGroup_Compose::OnEventCompose() {
    constexpr uint32_t tooFewText = 19000573, oddText = 19000574;
    constexpr double betweenPresses = 1;  // seconds
    if (slots_->grade() == 0) return;
    if (Time::now() - ClickTime < betweenPresses)
        return UIMgr::ShowToastInfoMessagePanel(GetLocale(texts::waitAMoment), true);
    // Set before the amounts are checked, so a refused press starts the pause as well. A press
    // that came too soon does not renew it.
    ClickTime = Time::now();
    if (slots_->total() < slots_->needed())
        return Refuse(kind().texts.composeTitle, tooFewText, slots_->needed());
    // Several compositions may go at once, but only whole ones. If 4 are needed, 3 cards fail the
    // check above, 6 fail here with 2 over, and 8 pass.
    if (slots_->total() % slots_->needed() != 0)
        return Refuse(kind().texts.composeTitle, oddText, slots_->needed());
    composing_ = start(Compose());
}

Routine CardGroup_Compose::Compose() {
    const HeldBackCounters counters;
    const uint32_t grade = slots_->grade();
    // Made before the request, so that now() can tell what the composition has brought. The grade
    // and the parts must likewise be read before SelectReset empties the slots.
    const ComposeGains gains(kind(), slots_->parts());
    Records<TidGroupInfo> cards;
    for (const auto& part : slots_->parts())
        cards.push_back(makeRec<TidGroupInfo>(TidGroupInfo{.Tid = part.Tid, .Cnt = part.Cnt}));
    const Reply<bool> isComposed;
    kind().compose(cards, isComposed);
    // The slots are emptied without waiting for the answer, but the page keeps its look, as
    // Refresh returns early until the end. A refusal leaves gained empty, and no panel opens.
    SelectReset();
    std::vector<HeldCard> gained;
    if (co_await answerOf(isComposed)) gained = gains.now();
    if (!gained.empty()) {
        const auto show = UIMgr::Open<UICardComposePanel>({grade, kind().type, gained});
        const auto isClosed = [&show] { return !show; };
        co_await until(isClosed);
    }
    // The routine is still running here and would not count as done, so Refresh would return at
    // once. Dropping the handle first lets it draw.
    composing_ = {};
    Refresh();
}

}  // namespace halvard
