/*
 * Keeps the party's member list and buff list in step and tells the name plates who comes and
 * goes. Joining first drops the old party, so its members' plates are cleared before the new ones
 * are added. The lists are changed before the events fire, so handlers see the new state.
 */
#include "client/game/store/PartyStore.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/store/PartySeats.h"
#include "client/net/protocol/units.h"

namespace halvard {

namespace {

template <class T>
void copyIfPresent(Rec<T>& to, const Rec<T>& from) {
    if (from && to)
        *to = *from;
    else if (from)
        to = makeRec<T>(*from);
}

}  // namespace

Rec<PartyPlayerInfo> PartyStore::member(uint64_t Cuid) const {
    return m_PartyInfo ? findBy(m_PartyInfo->PartyPlayerInfoList, &PartyPlayerInfo::Cuid, Cuid) : nullptr;
}

void PartyStore::join(const Rec<PartyInfo>& party) {
    // This empties the record held so far, so the party passed in must be a different record.
    DropParty();
    m_PartyInfo = party;
    pairBuffs(*party);
    // Runs over a copy of the list, so a handler that changes the party cannot invalidate the
    // loop.
    for (const auto& member : std::vector(party->PartyPlayerInfoList))
        fire(OnUnitNameUIPartyAdd, *member->NickName);
}

void PartyStore::DropParty() {
    // m_PartyInfo is already null when the events fire, so a handler that asks for a member gets
    // none.
    if (const auto party = std::exchange(m_PartyInfo, nullptr))
        for (const auto& member : disband(*party)) fire(OnUnitNameUIPartyDelete, *member->NickName);
}

void PartyStore::addMember(const Rec<PartyPlayerInfo>& member, const Rec<PartyPlayerBuffInfo>& buffs) {
    PartyInfo& party = *m_PartyInfo;
    replace(party.PartyPlayerInfoList, member, &PartyPlayerInfo::Cuid);
    // Must come before the seat is written: a third member gets seat 2, and the buff list has to
    // grow from two to three first.
    pairBuffs(party);
    party.PartyPlayerBuffInfoList[seatOf(party, member->Cuid)] =
        buffs ? buffs : makeRec<PartyPlayerBuffInfo>();
    fire(OnUnitNameUIPartyAdd, *member->NickName);
}

void PartyStore::removeMember(uint64_t Cuid) {
    // Holds the record, so that the name can still be read once the seat is gone. It also rules
    // out strangers, whose seat would lie past the end.
    const auto leaving = member(Cuid);
    if (!leaving) return;
    vacateSeat(*m_PartyInfo, seatOf(*m_PartyInfo, Cuid));
    fire(OnUnitNameUIPartyDelete, *leaving->NickName);
}

std::string GetPartyLocaleName(uint32_t inPartyIndex) {
    constexpr uint32_t partyNumber = 10004903;
    // Widened before adding, so the largest index does not wrap to 0.
    return GetLocale(partyNumber, uint64_t(inPartyIndex) + 1);
}

void DeepCopyPartyPlayerInfo(Rec<PartyPlayerInfo>& inToInfo, const Rec<PartyPlayerInfo>& inFromInfo,
                             uint32_t inPartySlot) {
    // Without a source even the slot stays unchanged.
    if (!inFromInfo) return;
    if (!inToInfo) inToInfo = makeRec<PartyPlayerInfo>();
    inToInfo->Cuid = inFromInfo->Cuid;
    inToInfo->NickName = inFromInfo->NickName;
    inToInfo->StageId = inFromInfo->StageId;
    inToInfo->Cid = inFromInfo->Cid;
    inToInfo->PartySlot = inPartySlot;
    copyIfPresent(inToInfo->CurrentHpinfo, inFromInfo->CurrentHpinfo);
    copyIfPresent(inToInfo->Positioninfo, inFromInfo->Positioninfo);
}

}  // namespace halvard
