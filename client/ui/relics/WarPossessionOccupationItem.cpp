/*
 * Draws one relic's card and carries out its claim, give-up and teleport buttons. Two entry points
 * fill it: OnInitOccupationTab for a card in the guild's list, and OnInitUnitName for the popup,
 * which OnSettingRealTimeSync can then keep up to date. Each sets the relic row, the condition and
 * the flag that tells list from popup before Refresh draws from them and from the record in
 * RelicStore. The button handlers read the same fields, so a relic row must have been found before
 * a press. Closing goes through an event, not a direct call.
 */
#include "client/ui/relics/WarPossessionOccupationItem.h"

#include "client/base/EventListner.h"
#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/relics/RelicRewards.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/relics.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/relics/WarPossessionPanel.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/Travel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using namespace WarPossessionHelper;
using eUISoundCommon::Confirm;
using enum eWarPossessionRewardType;

// Lays out the card on top of the shared relic card. Parts that exclude each other are stacked in
// one place, and Refresh and ShowGains decide which of them is active.
static UiBox occupationCard() {
    using namespace hint;
    constexpr uint32_t stackedText = 91490006, claimText = 91490007, giveUpText = 91490008,
                       listText = 91490009, bonusText = 91490010, hintText = 91490012;
    const UiBox time = stack("RelicOccupationTimeObj",
                             {gauge("RelicOccupationTimeSlider").over(),
                              label("RelicOccupationTimeLabel").font(theme::smallFont).centered().outlined()})
                           .height(26);
    const UiBox bonus = row("BonusInfoObj", {caption(bonusText).font(theme::smallFont).tint(theme::dim),
                                             label("RewardBonusPercentageLabel").right().tint(theme::good)})
                            .height(22);
    // The two copies fill OccupationStackRewardInfoList, which ShowGains reads at the fixed
    // indices 0 and 1; fewer copies would make it read past the end.
    const UiBox stacked =
        column("RewardInfoObj", {caption(stackedText).font(theme::smallFont).tint(theme::dim).height(20),
                                 row(times(2, part("StackReward_{0}")
                                                  .as("OccupationStackRewardInfoList")
                                                  .look(theme::sunken)
                                                  .scaled(0.72f)))})
            .gap(2);
    const UiBox buttons = row({stack({mainButton("GetRewardButton", claimText)
                                          .size(theme::smallButtonSize.x, theme::smallButtonSize.y),
                                      smallButton("GetRewardDisableButton", claimText).tint(theme::dim)}),
                               stack({smallButton("TeleportButton", teleportText),
                                      smallButton("WarPosessionLinkButton", listText)}),
                               smallButton("OccupationAbandonButton", giveUpText)})
                              .centered();
    // The hint takes the place of the gains when the relic is not held by the player's guild.
    const UiBox gains = stack(
        {column({time, bonus, stacked}), label("HintLabel", hintText).lines(4).centered().tint(theme::dim)});
    return relicCard({gains, buttons})
        .holding({closeButton("CloseButton").at(Pivot::TopRight, 6)})
        .look(theme::raised);
}

SCREEN(WarPossessionOccupationItem, "Popup/WarPossession/WarPossessionOccupationItem")
HINTS(WarPossessionOccupationItem, occupationCard())

void WarPossessionOccupationItem::onWake() {
    // The card does not know what contains it, so it fires the event on which
    // WarPossessionOccupationPanel hides itself.
    onClick(CloseButton, eUISoundCommon::Close, [] { fire(OnWarPossessionOccupationPanelCloseEvent); });
    onClick(GetRewardButton, Confirm, bind<&WarPossessionOccupationItem::AskToClaim>(this));
    onClick(OccupationAbandonButton, Confirm, bind<&WarPossessionOccupationItem::AskToGiveUp>(this));
    onClick(TeleportButton, Confirm, bind<&WarPossessionOccupationItem::AskToTeleport>(this));
    onClick(WarPosessionLinkButton, Confirm, [] {
        if (UILogic::IsInterServer()) return;
        // The popup is told to close before the panel with all relics opens. On an inter-server
        // the press does nothing, not even close.
        fire(OnWarPossessionOccupationPanelCloseEvent);
        UIMgr::Open<WarPossessionPanel>();
    });
}

// Fills the card for the guild's list. The record only supplies the id; a relic without a table
// row switches the whole object off, and nothing else is touched.
void WarPossessionOccupationItem::OnInitOccupationTab(const Rec<HolyThingInfo>& relic) {
    LowHolyThingInfo = LowDataMgr::GetHolyThingInfoInfo(relic->hallows_id);
    object()->setActive(bool(LowHolyThingInfo));
    if (!LowHolyThingInfo) return;
    isShowWarPossessionPanel = true;
    // Cleared first, so that a relic without a stored HP record does not keep the condition of the
    // one shown before.
    condition_.reset();
    if (const auto told = RelicStore::instance()->GetMonsterHpInfo(LowHolyThingInfo->HolyThing))
        condition_ = {int32_t(told->CurrentHp), int32_t(told->MaxHp),
                      UILogic::GetDate(*told->InvincibilityActiveDT)};
    RedDotObjectPaging->Init(ERedDotPoints::HUD_MENU_WARPOSSESSION_OCCUPATION_TAB_ITEM,
                             LowHolyThingInfo->TID);
    // Comes last, because it reads the row, the flag and the condition set above.
    Refresh();
}

// Fills the card for the popup, where the relic is found by its monster and the condition comes
// from the caller. The red dot belongs to the list form only.
void WarPossessionOccupationItem::OnInitUnitName(uint32_t monster, const Condition& condition) {
    LowHolyThingInfo = LowDataMgr::GetHolyThingInfoInfoByMonsterCid(monster);
    isShowWarPossessionPanel = false;
    RedDotObjectPaging->DisableRedDot();
    OnSettingRealTimeSync(condition);
}

// Replaces the whole condition, invincibility time included, and draws again. Without a relic row
// the condition is still stored, but Refresh would dereference the missing row, so it is skipped.
void WarPossessionOccupationItem::OnSettingRealTimeSync(const Condition& condition) {
    condition_ = condition;
    if (LowHolyThingInfo) Refresh();
}

// Looked up anew at each call, so that a redraw or a press works with what the store holds now.
// The result can be empty, and mayClaim tests for that.
Rec<HolyThingInfo> WarPossessionOccupationItem::record() const {
    return RelicStore::instance()->GetHolyThingInfo(LowHolyThingInfo->TID);
}

// Sets every part that depends on the state, so it can be called again after any change without
// undoing the last drawing first.
void WarPossessionOccupationItem::Refresh() {
    const auto relic = record();
    // The relic counts as attacked when its health is not full: 900 of 1000 gives true, while 1000
    // of 1000 or no condition at all gives false.
    Show(LowHolyThingInfo, condition_ && condition_->CurrentHp != condition_->MaxHp);
    ShowGains(relic);
    // Teleport and link button share one place: the list form offers travel, the popup offers the
    // link, and only if the guild's level allows it. The close button is for the popup alone.
    CloseButton->setActive(!isShowWarPossessionPanel);
    TeleportButton->setActive(isShowWarPossessionPanel);
    WarPosessionLinkButton->setActive(!isShowWarPossessionPanel && isPossibleWarPossessionGuildLevel());
    OccupationAbandonButton->setActive(isOccupationAbandonPossible(relic));
}

// Shows either the gains or the hint, then the claim button and the figures. The figures are set
// even when their objects are hidden.
void WarPossessionOccupationItem::ShowGains(const Rec<HolyThingInfo>& relic) {
    const bool isOurs = RelicStore::instance()->isOurs(LowHolyThingInfo->TID);
    for (const auto& part : {RelicOccupationTimeObj, BonusInfoObj, RewardInfoObj}) part->setActive(isOurs);
    HintLabel->setActive(!isOurs);
    const uint64_t first = GetStackRewardValue(Reward1, relic), second = GetStackRewardValue(Reward2, relic);
    // One stacked reward is enough. With amounts 0 and 5 the real claim button shows, with 0 and 0
    // its dimmed twin, and if no claim is possible neither does.
    const bool mayClaim = isGetRewardPossible(relic, false), isStacked = first || second;
    GetRewardButton->setActive(mayClaim && isStacked);
    GetRewardDisableButton->setActive(mayClaim && !isStacked);
    OccupationStackRewardInfoList[0]->Set(LowHolyThingInfo->OccupationRewardItem1, first);
    OccupationStackRewardInfoList[1]->Set(LowHolyThingInfo->OccupationRewardItem2, second);

    // Both figures are in minutes, and the slider and its label take the same pair so that they
    // agree.
    const int64_t today = GetHolyThingLimitOccupationMinute(relic);
    const uint32_t most = GetHolyThingMaxOccupationTime(LowHolyThingInfo, eWarPossessionTimeType::Minute);
    RelicOccupationTimeSlider->setValue(GetHolyThingOccupationLimitPer(today, most, 1));
    RelicOccupationTimeLabel->setText(GetHolyThingOccupationLimitStr(today, most));
    RewardBonusPercentageLabel->setText(GetBonusPercentageStr(relic));
}

// Checks a claim for AskToClaim, both before the popup opens and when it is confirmed. A missing
// record gets its own refusal text; the two rules that follow are asked in order, and the second
// only if the first holds.
static bool mayClaim(const Rec<HolyThingInfo>& relic) {
    constexpr uint32_t unknown = 10021037;
    if (relic) return isGetRewardPossible(relic, true) && isPossibleRewardGetTime(relic, true);
    refuseWith(unknown);
    return false;
}

// Handed to the server calls as their callback. The result is ignored, so the popup is told to
// close after a failure too.
static void closePopup(bool) {
    fire(OnWarPossessionOccupationPanelCloseEvent);
}

void WarPossessionOccupationItem::AskToClaim() {
    constexpr uint32_t question = 10021020;
    const auto relic = record();
    // A refused claim and a popup that did not open both end as null, so one test covers them.
    const auto popup = mayClaim(relic) ? UIMgr::Open<UITwoRewardInfoPopup>() : nullptr;
    if (!popup) return;
    popup->InitUI({{LowHolyThingInfo->OccupationRewardItem1, GetStackRewardValue(Reward1, relic)},
                   {LowHolyThingInfo->OccupationRewardItem2, GetStackRewardValue(Reward2, relic)}},
                  GetLocale(question, GetHolythingName(LowHolyThingInfo)), GetLocale(texts::confirm),
                  GetLocale(texts::cancel), [relic] {
                      // Time passes while the question stands open, so the claim is checked again
                      // before it is sent.
                      if (mayClaim(relic)) OnServerGetHolyThingReward(relic->hallows_id, closePopup);
                  });
}

void WarPossessionOccupationItem::AskToGiveUp() {
    constexpr uint32_t question = 10021040, notAllowed = 10021038;
    // Without a condition there is neither health nor invincibility time to judge by, so the
    // request is refused here.
    if (!condition_) return refuseWith(notAllowed);
    const float health = GetHolyThingHpPer(condition_->CurrentHp, condition_->MaxHp);
    if (!isGiveUpTime(record(), condition_->InvincibilityTime, health)) return;
    // The id is copied into the answer, so it concerns the relic that was asked about even if the
    // card shows another by then.
    askPlayer(GetLocale(question),
              [relic = LowHolyThingInfo->TID] { OnServerGuildGiveUpHolyThing(relic, closePopup); });
}

// Goes from relic to monster to teleport row, and does nothing if either lookup finds none. The
// question shows the price item and amount of that row.
void WarPossessionOccupationItem::AskToTeleport() {
    constexpr uint32_t question = 10021036;
    const auto monster = LowDataMgr::GetEnemyInfo(LowHolyThingInfo->HolyThing);
    const auto teleport = monster ? LowDataMgr::GetTelelportInfo(monster->TeleportID) : nullptr;
    if (!teleport) return;
    const Action<bool> travel = [place = teleport->TID](bool isPaid) {
        // Travel starts only once the price is paid, and the relic screens are left when
        // teleportTo calls back, whatever its result.
        if (isPaid) UILogic::teleportTo(place, [](bool) { leaveRelics(); });
    };
    UIMgr::Open<BuyPopupPanel2>(
        {GetLocale(question), teleport->PriceItemID, uint64_t(teleport->PriceItemCount), travel});
}

}  // namespace halvard
