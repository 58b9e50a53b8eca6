/*
 * Asks the player to confirm a revenge or a mockery and then sends the request. Opened stores the
 * fight and derives the question, count, button text and price from its result: a defeat means
 * revenge, anything else means mockery. Confirming decides by the same result, so the request
 * matches the question. A mockery also has a pause for each opponent, checked before the request
 * and noted after it succeeds.
 */
#include "client/ui/pvp/PVPRevengeYesNoPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PvpStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/pvp.h"
#include "client/services/Toasts.h"
#include "client/ui/pvp/PVPRecordDetailPanel.h"
#include "client/ui/pvp/PVPRecordHelpPanel.h"
#include "client/ui/pvp/PvpCalls.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/hero/Hindrances.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"

namespace halvard {

using UIPVPHelper::RevengeType;

static constexpr uint32_t mockeryText = 10000247, revengeText = 10000248;

SCREEN(PVPRevengeYesNoPanel, "Popup/PVP/PVPRevengeYesNoPanel")
HINTS(PVPRevengeYesNoPanel,
      popup(600,
            {closeButton("CloseButton").at(Pivot::TopRight, 12), paragraph("MainContentsText"),
             row({label("CountLabel").tint(theme::dim).width(150), part("Cost").look(theme::sunken),
                  blank().width(150)})
                 .centered(),
             footer({mainButton("ConfirmButton", byCode("ConfirmLabel"))})},
            "CloseButton2"))

void PVPRevengeYesNoPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&PVPRevengeYesNoPanel::Close>(this));
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind<&PVPRevengeYesNoPanel::OnClickButtonConfirm>(this));
}

// Used both in the question and for the pause itself, so the player is told the time that is
// applied.
static uint32_t secondsBetweenMockeries() {
    return uint32_t(UIPVPHelper::GetConfigValue(UIPVPHelper::PVPTeasePauseTID));
}

static std::string mockingWords() {
    constexpr uint32_t usualWords = 80000006;
    const std::string own = PvpStore::instance()->m_PvpInfo->tease_text;
    // Only the player's own words are escaped, so that tags typed into them are not read as
    // markup; the usual line keeps its own.
    return own.empty() ? GetLocale(usualWords) : escapeTags(own);
}

void PVPRevengeYesNoPanel::Opened(const Arguments& asked) {
    constexpr uint32_t revengeQuestion = 10004627, mockeryQuestion = 10004611, goText = 10000452,
                       mockText = 10000451;
    // The reference is bound to the member, not to the argument, so the texts below describe the
    // very fight that confirming will use.
    const auto& fight = pvpListInfo = asked.fight;
    // An assist would count as mockery here, so this popup has to be opened only for fights that
    // have a follow-up.
    const bool isRevenge = fight->ePvpResult == EPvpResult::ePR_Lose;
    MainContentsText->setText(isRevenge
                                  ? GetLocale(revengeQuestion)
                                  : GetLocale(mockeryQuestion, mockingWords(), secondsBetweenMockeries()));
    // With 2 revenges used and 5 configured the label ends in "2/5". A mockery has no count and
    // clears the label, so nothing stays from an earlier fight.
    CountLabel->setText(isRevenge
                            ? formatText("{0} {1}/{2}", GetLocale(revengeText), fight->pvp_option_cnt,
                                         UIPVPHelper::GetConfigValue(UIPVPHelper::PVPRevengeUseCountTID))
                            : "");
    ConfirmLabel->setText(GetLocale(isRevenge ? goText : mockText));
    const auto type = isRevenge ? RevengeType::Revenge : RevengeType::Tease;
    // Without an item for this type the price is left untouched.
    if (const auto item = UIPVPHelper::GetItemInfo(type))
        Cost->SetPrice(item->TID, UIPVPHelper::GetCost(type), UIMoneyIcon::PivotType::Left);
}

static void tellSuccess(uint32_t what) {
    constexpr uint32_t doneText = 19000571;
    // The detail and help popups go too, as the fight they belong to has been answered.
    UIPanelCloser::Close<PVPRevengeYesNoPanel, PVPRecordDetailPanel, PVPRecordHelpPanel>();
    tellPlayer(doneText, GetLocale(what));
}

static void mock(const PvpListInfo& fight) {
    constexpr uint32_t tooSoon = 19000326;
    // One pause for each pair of character and opponent: character 7 mocking opponent 42 uses
    // "PVPMockingSendCoolTime_7_42", and other opponents are not held up by it.
    const std::string key = formatText("PVPMockingSendCoolTime_{0}_{1}",
                                       NetData::instance()->MainUserInfo->Cuid, fight.enemy_unit_gsn);
    const double left = UILogic::GetRefreshRemainSecond(key);
    // Rounded up, so that 0.2 seconds left reads as 1 and not as 0.
    if (left > 0) return refuseWith(tooSoon, int64_t(std::ceil(left)));
    // The key is copied into the handler, which may run after this function has returned.
    UILogic::ServerPvpMockery(fight.pvp_list_gsn, [key](bool isDone) {
        // A failed mockery starts no pause and leaves the popup open for another try.
        if (!isDone) return;
        tellSuccess(mockeryText);
        UILogic::GetRefreshTime(secondsBetweenMockeries(), key);
    });
}

// The answer comes when its handler has closed this popup already.
void PVPRevengeYesNoPanel::OnClickButtonConfirm() {
    // Without a fight, or with record number 0, there is nothing to send.
    if (!pvpListInfo || pvpListInfo->pvp_list_gsn == 0u) return;
    if (pvpListInfo->ePvpResult != EPvpResult::ePR_Lose) return mock(*pvpListInfo);
    // Asked for revenge only; a mockery does not move the character.
    if (!UILogic::isActionPossibleCheck_Move(true, true)) return;
    // Captures nothing of the panel, since the panel may be gone when the answer arrives.
    UILogic::ServerPvpRevenge(pvpListInfo->pvp_list_gsn, [](bool isDone) {
        if (isDone) tellSuccess(revengeText);
    });
}

}  // namespace halvard
