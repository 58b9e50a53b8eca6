// Fights between players, tendency and the prison.

#include "client/base/EventListner.h"
#include "client/data/Codes.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/PvpEvents.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/requests/ChatRequests.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/pvp/ResultLines.h"
#include "client/game/store/Gain.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PvpStore.h"
#include "client/handlers/News.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/status.h"
#include "client/net/protocol/teleport.h"
#include "client/net/protocol/units.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/pvp/PVPRecordDetailPanel.h"
#include "client/ui/pvp/PVPRecordPanel.h"
#include "client/ui/pvp/PVPRevengeYesNoPanel.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/text/Text.h"

namespace halvard {

namespace {

// The result tests false if the stored list has no such fight, and both callers check for that.
Rec<PvpListInfo> heldFight(uint64_t gsn) {
    return findBy(PvpStore::instance()->PvpListInfos, &PvpListInfo::pvp_list_gsn, gsn);
}

// Files the mail and then tells the screens. A line in the system chat is added only when the mail
// holds an item of the type pvpRewardType.
void takePvpMail(const Rec<MailInfo>& mail) {
    constexpr uint32_t pvpRewardType = 34002, rewardWasMailed = 19000604;
    // ContentsGsn is an item's id only if the contents are an item. For other contents the lookup
    // is skipped, item stays null and no chat line appears.
    const auto item = eRewardType(*mail->ContentsType) == eRewardType::Item
                          ? LowDataMgr::GetItemInfo(uint32_t(mail->ContentsGsn))
                          : nullptr;
    if (item && item->ItemType == pvpRewardType)
        ChatStore::instance()->AddSystemChatting(GetLocale(rewardWasMailed), false);
    MailStore::instance()->AddUnitMailInfo({mail});
    fire(MailUpdateEvent);
}

}  // namespace

HANDLER(OnSetPvpText, ResSetPvpText) {
    takeIfPresent(PvpStore::instance()->m_PvpInfo, message->Pvpinfo);
}

HANDLER(OnPvpListInfo, ResPvpListInfo) {
    // A list that isn't empty replaces the old one whole; an empty one leaves the fights already
    // held.
    if (!message->pvpListInfoList.empty()) PvpStore::instance()->PvpListInfos = message->pvpListInfoList;
}

HANDLER(OnPvpDetailInfo, ResPvpDetailInfo) {
    // Details are kept only for a fight that is in the list, under the same gsn. Otherwise the
    // request fails before anything is stored.
    if (!message->pvpDetailInfo || !heldFight(message->ullPvpListGsn)) return RecvHandler::failRequest();
    PvpStore::instance()->PvpDetailInfoDic[message->ullPvpListGsn] = message->pvpDetailInfo;
}

HANDLER(OnPvpMockery, ResPvpMockery) {
    // The item is used up whether or not the fight is still in the list.
    spend(message->UseItemInfo);
    if (const auto fight = heldFight(message->ullPvpListGsn)) {
        // The reply names only the fight, so its record is brought up to date here: a count of 2
        // becomes 3, and both dates get the same server time.
        fight->pvp_option_cnt += 1;
        fight->pvp_option_dt = fight->last_upd_dt = NetData::instance()->ServerTime().text();
    }
    fire(PVPMessageShowEvent, message);
}

HANDLER(OnNotiPvpMockeryToMine, NotiPvpMockeryToMine) {
    // A notice without its base part is dropped, so listeners of this event needn't expect one
    // from here.
    if (message->baseNotiPvpMockery) fire(PVPMessageShowEvent, message);
}

HANDLER(OnNotiPvpMockeryToTarget, NotiPvpMockeryToTarget) {
    if (message->baseNotiPvpMockery) fire(PVPMessageShowEvent, message);
}

HANDLER(OnPvpRevenge, ResPvpRevenge) {
    PvpStore::instance()->AddPvpListInfo(message->PvpListInfo);
    UIPanelCloser::Close<PVPRecordDetailPanel, PVPRecordPanel, PVPRevengeYesNoPanel>();
}

HANDLER(OnNotiPvpInfoUpdate, NotiPvpInfoUpdate) {
    // takePvpMail reads the mail's fields at once, so a notice without mail must not reach it.
    if (message->UnitMailInfo) takePvpMail(message->UnitMailInfo);
    PvpStore::instance()->AddPvpListInfo(message->PvpListInfo);
    takeIfPresent(PvpStore::instance()->m_PvpInfo, message->Pvpinfo);
    gain(message->PvpGetItemInfo);
}

// A fight has ended: the character says its line, unless the player has switched that off.
HANDLER(OnNotiPvpMessage, NotiPvpMessage) {
    constexpr uint32_t usualWinText = 80000003, usualLoseText = 80000004;
    // Anything but a loss counts as a win from here on, both for the player's switch and for the
    // choice of text.
    const bool hasLost = EPvpResult(*message->ResultType) == EPvpResult::ePR_Lose;
    if (!saysResult(!hasLost)) return;

    const auto texts = PvpStore::instance()->m_PvpInfo;
    std::string line = hasLost ? texts->lose_text : texts->win_text;
    // The player's own line comes first. Only an empty one gives way to the usual text: 80000004
    // after a loss, 80000003 otherwise.
    if (line.empty()) line = GetLocale(hasLost ? usualLoseText : usualWinText);
    MClient::SendChattingMsg(EChattingType::EChattingType_Normal, line, "", {});
}

HANDLER(OnNotiTendencyUpdate, NotiTendencyUpdate) {
    // All three values are written before the event, so a listener never sees the new tendency
    // beside the old crime points.
    const auto me = NetData::instance()->MainUserInfo;
    me->iTendency = message->iTendency;
    me->iCrimePoint = message->iCrimePoint;
    me->iRehability = message->iRehability;
    fire(UpdateTendency);
}

HANDLER(OnNotiMovePrison, NotiMovePrison) {
    constexpr uint32_t wasImprisoned = 10005103;
    // While a character is being chosen the notice is dropped whole: no announcement, and no unit
    // is touched.
    if (UILogic::isChoosingCharacter()) return;
    // The name is another player's free text, so its tags are escaped before it goes into the
    // announcement.
    announceInTurn(GetLocale(wasImprisoned, escapeTags(message->NickName)));

    const auto units = CharacterMgr::instance();
    // Only the imprisoned character itself leaves its monster battle; for the others the notice
    // just removes a unit.
    if (const auto me = units->MainPlayer; me && me->Suid == message->Suid)
        MonsterBattleMgr::LeaveMonsterBattle();
    // The Suid alone isn't enough to delete a unit. It must also be a player and bear the name in
    // the notice, so a monster or another character found under that number stays.
    const auto unit = units->GetUnit(message->Suid);
    if (unit && unit->UnitType == eUnitType::Player && unit->MyUnitInfo &&
        unit->MyUnitInfo->NickName == *message->NickName)
        units->DeleteUnit(message->Suid, false);
}

}  // namespace halvard
