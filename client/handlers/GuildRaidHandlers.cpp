// The guild's raid. Each of its parties holds members and their buffs in parallel lists. What the player asks
// for mostly reaches it as it reaches everybody: by a notice.

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/guild/GuildRaidCalls.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartySeats.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/StageStore.h"
#include "client/handlers/News.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/party/UIAttackPartyPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/text/Text.h"

namespace halvard {
namespace {

using RaidParty = Rec<SGuildRaidPartyInfo>;

// Where a member is listed, until its party changes.
struct RaidSeat {
    // Empty when nobody was found. The other methods dereference it, so a seat has to be tested
    // before use.
    RaidParty party;
    // Counts in both parallel lists, members and buffs. It goes stale as soon as a seat is removed
    // from the party.
    size_t index = 0;

    explicit operator bool() const { return bool(party); }
    // A reference to the list's own element, so that a swap through two seats exchanges the
    // records in the lists themselves.
    Rec<PartyPlayerInfo>& member() const { return party->PartyPlayerInfoList[index]; }
    Rec<PartyPlayerBuffInfo>& buffs() const { return party->PartyPlayerBuffInfoList[index]; }
    // Afterwards the party can still be used, but the index no longer points at this member.
    void vacate() const { vacateSeat(*party, index); }
};

// Null while the player is in no raid.
Rec<SGuildRaidInfo> heldRaid() {
    return GuildStore::instance()->m_sGuildRaidInfo;
}

// None outside a raid too.
RaidParty raidParty(uint32_t number) {
    const auto raid = heldRaid();
    return raid ? findBy(raid->sGuildRaidPartyInfoList, &SGuildRaidPartyInfo::uiGuildRaidPartyIndex, number)
                : nullptr;
}

// Needs a raid, since heldRaid() is dereferenced without a test. The master is used for a new
// party only; an existing one keeps its own, and a caller that wants it changed must set it.
RaidParty raidPartyOrNew(uint32_t number, uint64_t master) {
    if (const auto party = raidParty(number)) return party;
    const auto party = heldRaid()->sGuildRaidPartyInfoList.emplace_back(makeRec<SGuildRaidPartyInfo>());
    party->uiGuildRaidPartyIndex = number;
    party->ullPartyMasterCuid = master;
    return party;
}

// With a slot given, both character and slot must match: a member in slot 1 is not found when slot
// 3 is asked for. A null party gives an empty seat, so the result of raidParty can be passed in
// untested.
RaidSeat seatIn(const RaidParty& party, uint64_t cuid, std::optional<uint32_t> slot = {}) {
    for (size_t i = 0; party && i < party->PartyPlayerInfoList.size(); ++i) {
        const auto& member = party->PartyPlayerInfoList[i];
        if (member->Cuid == cuid && (!slot || member->PartySlot == *slot)) return {party, i};
    }
    return {};
}

// For when the party is not known. Slots are ignored and the first match is returned, which relies
// on a character being listed only once in the raid.
RaidSeat seatInRaid(uint64_t cuid) {
    if (const auto raid = heldRaid())
        for (const auto& party : raid->sGuildRaidPartyInfoList)
            if (const auto seat = seatIn(party, cuid)) return seat;
    return {};
}

void seatRaider(const RaidParty& party, Rec<PartyPlayerInfo> member, Rec<PartyPlayerBuffInfo> buffs) {
    party->PartyPlayerInfoList.push_back(std::move(member));
    // Something must be added here even without buffs. Otherwise the lists would differ in length,
    // and the next member's buffs would land at this member's index.
    party->PartyPlayerBuffInfoList.push_back(buffs ? std::move(buffs) : makeRec<PartyPlayerBuffInfo>());
}

std::string raiderText(uint32_t text, const std::string& nickname, const auto&... more) {
    return GetLocale(text, escapeTags(nickname), more...);
}

// Takes over a whole raid, whether just created or entered. What was held is dropped first, the
// new raid is tidied and stored, and only then do the events go out, so that listeners reading the
// store find the new raid.
void takeRaid(const Rec<SGuildRaidInfo>& raid, eGuildRaidEvent how) {
    constexpr uint32_t inRaid = 10004925;
    // A reply without a raid counts as a failed request. Raid and party stay as they were, since
    // this comes before the drops.
    if (!raid) return RecvHandler::failRequest();
    GuildStore::instance()->DropGuildRaid();
    // The ordinary party goes too: raid and party are not held side by side.
    PartyStore::instance()->DropParty();

    // Comes before the names are gathered, so that no free slot is announced as a member.
    dropFreeSlots(*raid);
    // The names are copied, so the loop that fires the events does not walk the raid's own lists,
    // which a listener might change.
    std::vector<std::string> names;
    for (const auto& party : raid->sGuildRaidPartyInfoList) {
        // Brings the buffs in line with the members, as RaidSeat uses one index for both lists.
        pairBuffs(*party);
        for (const auto& member : party->PartyPlayerInfoList) names.push_back(member->NickName);
    }
    GuildStore::instance()->m_sGuildRaidInfo = raid;

    for (const auto& name : names) fire(OnUnitNameUIGuildRaidAdd, name);
    fire(GuildRaidUpdateEvent, how);
    ChatStore::instance()->AddSystemChatting(GetLocale(inRaid));
}

// Serves the reply, the notice, and the case where the player himself is kicked. The raid is gone
// from the store before the panel closes and listeners hear of it.
void endRaid() {
    GuildStore::instance()->DropGuildRaid();
    UIPanelCloser::Close<UIAttackPartyPanel>();
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnDestroy);
}

// Gives the nickname.
std::string removeRaider(const RaidSeat& seat, uint64_t partyMaster, eGuildRaidEvent how) {
    // Copied before the seat is vacated, because afterwards the index no longer leads to this
    // member.
    const std::string name = seat.member()->NickName;
    seat.vacate();
    // The party can lose its master with this member, so the one named by the message is always
    // taken over.
    seat.party->ullPartyMasterCuid = partyMaster;
    fire(GuildRaidUpdateEvent, how);
    fire(OnUnitNameUIGuildRaidDelete, name);
    return name;
}

}  // namespace

HANDLER(OnGuildRaidInvitation, ResGuildRaidInvitation) {}
// The move must not be made here as well: OnNotiGuildRaiderMove looks for the mover at the old
// slot and would no longer find it there.
HANDLER(OnGuildRaiderMove, ResGuildRaiderMove) {}
HANDLER(OnGuildRaidPartyMemberKick, ResGuildRaidPartyMemberKick) {}
HANDLER(OnGuildRaidPartyMasterDelegate, ResGuildRaidPartyMasterDelegate) {}
HANDLER(OnGuildRaidMasterDelegate, ResGuildRaidMasterDelegate) {}
HANDLER(OnGuildRaidMasterUsurp, ResGuildRaidMasterUsurp) {}

HANDLER(OnGuildRaidCreate, ResGuildRaidCreate) {
    takeRaid(message->sGuildRaidInfo, eGuildRaidEvent::OnCreate);
}

HANDLER(OnGuildRaiderEnter, ResGuildRaiderEnter) {
    takeRaid(message->sGuildRaidInfo, eGuildRaidEvent::OnEnter);
}

HANDLER(OnGuildRaiderLeave, ResGuildRaiderLeave) {
    // Only the raid is dropped. Unlike endRaid, this does not close the panel itself.
    GuildStore::instance()->DropGuildRaid();
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnLeave);
}

HANDLER(OnGuildRaidDestroy, ResGuildRaidDestroy) {
    endRaid();
}

HANDLER(OnNotiGuildRaidDestroy, NotiGuildRaidDestroy) {
    endRaid();
}

HANDLER(OnNotiGuildRaidInvitation, NotiGuildRaidInvitation) {
    constexpr uint32_t question = 10004931, questionInParty = 10004932;
    constexpr float lifeTime = 60;
    // Ignored while the tower is being played, and when the player already has a seat in the raid.
    if (StageStore::instance()->isInfinityTowerPlaying || seatInRaid(NetData::instance()->MainUserInfo->Cuid))
        return;
    const auto enter = [] {
        MonsterBattleMgr::LeaveMonsterBattle();
        // The panel is opened by the callback handed to the request, not straight away.
        UIGuildHelper::ServerGuildRaiderEnter([] { UIMgr::Open<UIAttackPartyPanel>(); });
    };
    // Static, so that it outlives the handler: a second invitation closes the first popup and does
    // not stack on top of it.
    static Ref<UIPopupQuestion> invitation;
    if (invitation) invitation->Close();
    // The wording depends on whether the player is in a party, which entering the raid would end.
    // The second callback is empty, so it sends nothing to the server.
    invitation = UIMgr::ShowPopupPanel(
        "", GetLocale(PartyStore::instance()->m_PartyInfo ? questionInParty : question), enter, [] {}, false,
        lifeTime);
    // The player has found the raid by himself, or has lost his guild.
    if (invitation) onEvent<&UIPopupQuestion::Close>(invitation.get(), GuildRaidUpdateEvent);
}

HANDLER(OnNotiGuildRaiderEnter, NotiGuildRaiderEnter) {
    constexpr uint32_t hasEntered = 10004926;
    const auto raid = heldRaid();
    const auto& member = message->PartyPlayerInfo;
    // Both are needed below: raidPartyOrNew requires a raid, and the member's id and name are
    // read.
    if (!raid || !member) return;
    raid->ullGuildRaidMasterCuid = message->ullGuildRaidMasterCuid;
    // The earlier seat must go before the new one is taken. A character listed in parties 1 and 3
    // would otherwise be found by seatInRaid only in whichever comes first.
    if (const auto earlier = seatInRaid(member->Cuid)) earlier.vacate();
    seatRaider(raidPartyOrNew(message->uiGuildRaidPartyIndex, message->ullPartyMasterCuid), member,
               message->PartyPlayerBuffInfo);

    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnEnterNoti);
    fire(OnUnitNameUIGuildRaidAdd, member->NickName);
    UIMgr::ShowToastMessagePanel(raiderText(hasEntered, member->NickName));
}

HANDLER(OnNotiGuildRaiderLeave, NotiGuildRaiderLeave) {
    constexpr uint32_t hasGone = 10004929;
    const auto seat = seatIn(raidParty(message->uiGuildRaidPartyIndex), message->ullCuid);
    // Without a raid there is no party and therefore no seat, so this test also covers the use of
    // heldRaid() below.
    if (!seat) return;
    heldRaid()->ullGuildRaidMasterCuid = message->ullGuildRaidMasterCuid;
    const std::string name = removeRaider(seat, message->ullPartyMasterCuid, eGuildRaidEvent::OnLeaveNoti);
    UIMgr::ShowToastMessagePanel(raiderText(hasGone, name));
}

HANDLER(OnNotiGuildRaidPartyMemberKick, NotiGuildRaidPartyMemberKick) {
    constexpr uint32_t wasKicked = 10004209;
    if (!heldRaid()) return;
    // When the player himself is kicked, the whole raid ends on this client. For anyone else only
    // the one seat is cleared, without an announcement.
    if (message->ullCuid == NetData::instance()->MainUserInfo->Cuid) {
        endRaid();
        announce(GetLocale(wasKicked));
    } else if (const auto seat = seatIn(raidParty(message->uiGuildRaidPartyIndex), message->ullCuid)) {
        removeRaider(seat, message->ullPartyMasterCuid, eGuildRaidEvent::OnPartyMemberKick);
    }
}

HANDLER(OnNotiGuildRaiderMove, NotiGuildRaiderMove) {
    constexpr uint32_t movedAsMaster = 10004927, moved = 10004928;
    const uint64_t mover = message->ullFromCuid;
    // Character and slot must both match what is held. If they do not, the notice is dropped
    // before raidPartyOrNew could create a party for it.
    const auto from = seatIn(raidParty(message->uiFromGuildRaidPartyIndex), mover,
                             *message->uiFromGuildRaidPartyPlayerIndex);
    if (!from) return;
    const auto target = raidPartyOrNew(message->uiToGuildRaidPartyIndex, message->ullToPartyMasterCuid);
    // Two cases: if the named character sits at the target slot, the two change places; otherwise
    // the mover is added to the target party.
    if (const auto to = seatIn(target, message->ullToCuid, *message->uiToGuildRaidPartyPlayerIndex)) {
        // The slot number belongs to the place, not to the player. Say A is in slot 0 and B in
        // slot 3: this gives A 3 and B 0, and swapping the records then puts B at the old place
        // with 0 and A at the new one with 3.
        std::swap(from.member()->PartySlot, to.member()->PartySlot);
        std::swap(from.member(), to.member());
        std::swap(from.buffs(), to.buffs());
    } else {
        from.member()->PartySlot = message->uiToGuildRaidPartyPlayerIndex;
        // Seated before the old place is vacated, since vacating first would leave nothing to
        // copy. Adding at the end does not shift the old index, even when both parties are the
        // same.
        seatRaider(target, from.member(), from.buffs());
        from.vacate();
    }
    // Within one party both lines write the same field, and the target's value stands.
    from.party->ullPartyMasterCuid = message->ullFromPartyMasterCuid;
    target->ullPartyMasterCuid = message->ullToPartyMasterCuid;

    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnPositionMove);
    // The nickname comes from the guild's member list. If the mover is missing there, the move is
    // still made but not announced.
    if (const auto member = GuildStore::instance()->GetGuildMemberInfo(mover))
        announce(raiderText(mover == message->ullToPartyMasterCuid ? movedAsMaster : moved, member->nickname,
                            GetPartyLocaleName(message->uiToGuildRaidPartyIndex)));
}

HANDLER(OnNotiUpdateGuildRaidPlayerInfo, NotiUpdateGuildRaidPlayerInfo) {
    const auto& state = message->PartyPlayerinfo;
    if (!state) return;
    // An update for a slot where this character is not held is ignored.
    const auto seat = seatIn(raidParty(message->uiGuildRaidPartyIndex), state->Cuid, *state->PartySlot);
    if (!seat) return;
    // The held record is overwritten at its place in the list. The slot passed along equals the
    // held one, because the search matched on it.
    DeepCopyPartyPlayerInfo(seat.member(), state, state->PartySlot);
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnUpdatePlyaerInfo);
    fire(OnPartyPlayerInfoUnitUpdate, state);
}

HANDLER(OnGuildRaidSetPartyItemDistributionType, ResGuildRaidSetPartyItemDistributionType) {
    // The reply only stores the rule. Telling the player and firing the event are left to the
    // notice.
    if (const auto party = raidParty(message->uiGuildRaidPartyIndex))
        party->ePartyItemDistributionType = message->ePartyItemDistributionType;
}

HANDLER(OnNotiGuildRaidSetPartyItemDistributionType, NotiGuildRaidSetPartyItemDistributionType) {
    // Outside a raid nothing is told. Inside one, the rule is announced even if the party is not
    // known here.
    if (!heldRaid()) return;
    if (const auto party = raidParty(message->uiGuildRaidPartyIndex))
        party->ePartyItemDistributionType = message->ePartyItemDistributionType;
    tellLootRule(message->ePartyItemDistributionType);
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnDistributionType);
}

HANDLER(OnNotiGuildRaidPartyMasterDelegate, NotiGuildRaidPartyMasterDelegate) {
    constexpr uint32_t isMaster = 10004204;
    const uint64_t before = message->ullPrevPartyMasterCuid, after = message->ullNewPartyMasterCuid;
    const auto seat = seatIn(raidParty(message->uiGuildRaidPartyIndex), after);
    // Applies only if the held master is the one being replaced. With 5 held, a notice from 5 to 8
    // sets 8; the same notice again finds 8 where it expects 5 and does nothing.
    if (!seat || seat.party->ullPartyMasterCuid != before || before == after) return;
    seat.party->ullPartyMasterCuid = after;
    announce(raiderText(isMaster, seat.member()->NickName));
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnPartyMasterDelegate);
}

HANDLER(OnNotiGuildRaidMasterDelegate, NotiGuildRaidMasterDelegate) {
    const auto raid = heldRaid();
    if (!raid) return;
    raid->ullGuildRaidMasterCuid = message->ullGuildRaidMasterCuid;
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnMasterDelegate);
}

HANDLER(OnNotiGuildRaidMasterUsurp, NotiGuildRaidMasterUsurp) {
    constexpr uint32_t usurpCoolTime = 10001241;
    const auto raid = heldRaid();
    if (!raid) return;
    const auto coolTime = TimeSpan::fromSeconds(double(LowDataMgr::GetConfigValue(usurpCoolTime)));
    raid->ullGuildRaidMasterCuid = message->ullGuildRaidMasterCuid;
    // Stores the moment the wait ends, not its length. A configured value of 600 at a server time
    // of 12:00:00 gives 12:10:00.
    raid->strGuildRaidMasterUsurpCooltime = (NetData::instance()->ServerTime() + coolTime).text();
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnNotiGuildRaidMasterUsurp);
}

HANDLER(OnGuildRaidMemberTeleport, ResGuildRaidMemberTeleport) {
    spend(message->UseItemInfo);
}

HANDLER(OnGuildDungeonOpen, ResGuildDungeonOpen) {
    spend(message->DeleteItemInfo);
    DungeonStore::instance()->AddGuildDungeonInfo(message->GuildDungeoninfo);
}

HANDLER(OnNotiGuildDungeonInfoUpdate, NotiGuildDungeonInfoUpdate) {
    // Each dungeon is merged on its own, so those not in the message stay as they are.
    for (const auto& dungeon : message->listGuildDungeonInfo)
        DungeonStore::instance()->AddGuildDungeonInfo(dungeon);
}

}  // namespace halvard
