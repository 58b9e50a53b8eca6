/*
 * Keeps the player's party and announces who joins and leaves it by nickname. Members and their
 * buffs are two lists matched by position, so each change to one is repeated in the other. The
 * free functions below name a party and copy a member's record.
 */
#include "client/net/store/PartyStore.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/net/events/PartyEvents.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/units.h"

namespace halvard {

namespace {

// After the last member for a stranger.
ptrdiff_t placeInParty(const PartyInfo& party, uint64_t Cuid) {
    const auto& members = party.PartyPlayerInfoList;
    return std::ranges::find(members, Cuid, [](const auto& member) { return *member->Cuid; }) -
           members.begin();
}

template <class T>
void copyIfPresent(Rec<T>& to, const Rec<T>& from) {
    // Assigning into an existing record keeps the object that others may hold. A missing source
    // leaves the target as it was.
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
    // The old members are announced as gone before the new ones are added. The new party must be a
    // different record, since DropParty empties the lists of the current one.
    DropParty();
    m_PartyInfo = party;
    const auto members = party->PartyPlayerInfoList;
    // With 4 members and 2 buff records this adds two null places, which the loop fills with empty
    // records.
    party->PartyPlayerBuffInfoList.resize(members.size());
    for (auto& buffs : party->PartyPlayerBuffInfoList)
        if (!buffs) buffs = makeRec<PartyPlayerBuffInfo>();
    for (const auto& member : members) fire(OnUnitNameUIPartyAdd, *member->NickName);
}

void PartyStore::DropParty() {
    // Listeners already find no party when they hear of the departures.
    const auto party = std::exchange(m_PartyInfo, nullptr);
    if (!party) return;
    party->PartyPlayerBuffInfoList.clear();
    for (const auto& member : std::exchange(party->PartyPlayerInfoList, {}))
        fire(OnUnitNameUIPartyDelete, *member->NickName);
}

void PartyStore::addMember(const Rec<PartyPlayerInfo>& member, const Rec<PartyPlayerBuffInfo>& buffs) {
    // Needs a party, which is not checked here.
    PartyInfo& party = *m_PartyInfo;
    replace(party.PartyPlayerInfoList, member, &PartyPlayerInfo::Cuid);
    // Sized first, so that the member's place exists in this list too. Without given buffs an
    // empty record replaces whatever stood there.
    party.PartyPlayerBuffInfoList.resize(party.PartyPlayerInfoList.size());
    party.PartyPlayerBuffInfoList.begin()[placeInParty(party, member->Cuid)] =
        buffs ? buffs : makeRec<PartyPlayerBuffInfo>();
    fire(OnUnitNameUIPartyAdd, *member->NickName);
}

void PartyStore::removeMember(uint64_t Cuid) {
    const auto leaving = member(Cuid);
    if (!leaving) return;
    auto& members = m_PartyInfo->PartyPlayerInfoList;
    auto& buffs = m_PartyInfo->PartyPlayerBuffInfoList;
    // Found before either list changes. If the second of three leaves, place 1 goes from both
    // lists, and the third keeps its own buffs.
    const ptrdiff_t place = placeInParty(*m_PartyInfo, Cuid);
    members.erase(members.begin() + place);
    if (place < std::ssize(buffs)) buffs.erase(buffs.begin() + place);
    fire(OnUnitNameUIPartyDelete, *leaving->NickName);
}

std::string GetPartyLocaleName(uint32_t inPartyIndex) {
    constexpr uint32_t partyNumber = 10004903;
    // Counts from one: index 0 gives 1. Widening first keeps the largest index from wrapping to 0.
    return GetLocale(partyNumber, uint64_t(inPartyIndex) + 1);
}

void DeepCopyPartyPlayerInfo(Rec<PartyPlayerInfo>& inToInfo, const Rec<PartyPlayerInfo>& inFromInfo,
                             uint32_t inPartySlot) {
    if (!inFromInfo) return;
    if (!inToInfo) inToInfo = makeRec<PartyPlayerInfo>();
    inToInfo->Cuid = inFromInfo->Cuid;
    inToInfo->NickName = inFromInfo->NickName;
    inToInfo->StageId = inFromInfo->StageId;
    inToInfo->Cid = inFromInfo->Cid;
    // The slot comes from the caller, not from the source record.
    inToInfo->PartySlot = inPartySlot;
    copyIfPresent(inToInfo->CurrentHpinfo, inFromInfo->CurrentHpinfo);
    copyIfPresent(inToInfo->Positioninfo, inFromInfo->Positioninfo);
}

}  // namespace halvard
