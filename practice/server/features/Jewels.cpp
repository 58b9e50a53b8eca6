// Jewels in the sockets of equipment.

#include "client/net/protocol/jewels.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Puts jewels into the sockets of equipment and takes them out again. A request finds both things
// among what the character has, fits checks the rules of the jewel's row, and freeSocket picks the
// place. The link is kept on both sides, the socket naming the jewel and the jewel naming the
// piece, with 0 for none; both have to change together. Stats are refreshed after each change.
Row<JewelLowData::JewelInfoInfo> rowOf(const JewelInfo& jewel) {
    return LowDataMgr::GetJewelInfoInfo(uint32_t(jewel.Tid));
}

// The piece must be of a type the jewel allows, and it must hold fewer jewels of the same group
// than the limit. With a limit of 2, a second one fits and a third does not. The jewel itself is
// not counted, because the caller has turned away those already in a piece.
bool fits(const Character& me, const JewelInfo& jewel, const EquipmentInfo& piece) {
    const auto types = rowOf(jewel)->ApplyEqupType.ids();
    const auto isRival = [&](const auto& other) {
        return other->EquipmentGsn == piece.Gsn &&
               rowOf(*other)->SameEquipGroup == rowOf(jewel)->SameEquipGroup;
    };
    return std::ranges::count(types, LowDataMgr::GetEquipInfo(piece.Tid)->ItemType) != 0 &&
           std::ranges::count_if(me.saved.listJewelInfo, isRival) < rowOf(jewel)->SameGroupEquipLimitCount;
}

// The first free socket; none if all that are open are filled.
Rec<EquipmentJewelInfo> freeSocket(EquipmentInfo& piece) {
    auto& sockets = piece.listEquipmentJewelInfo;
    // The number of open sockets depends on the piece's enchantment too, so it is worked out each
    // time.
    const uint32_t open = UILogic::GetJewelSlotCount(LowDataMgr::GetEquipInfo(piece.Tid), piece.Enchant);
    for (uint32_t i = 0; i < open; ++i) {
        auto socket = findBy(sockets, &EquipmentJewelInfo::EquipSlot, i);
        // A socket that was emptied keeps its record with 0 in it and is used again; one never
        // used has no record yet and gets it below.
        if (socket && socket->EquipJewelGsn != 0) continue;
        if (!socket) socket = sockets.emplace_back(makeRec<EquipmentJewelInfo>());
        socket->EquipSlot = i;
        return socket;
    }
    return nullptr;
}

}  // namespace

ON_REQUEST(ReqJewelEquip) {
    const auto jewel = carried(me.saved.listJewelInfo, request.JewelGsn);
    const auto piece = carried(me.saved.listEquipmentInfo, request.EquipmentGsn);
    // A jewel that sits in a piece has to be taken out first; otherwise two sockets would name it.
    if (!jewel || !piece || jewel->EquipmentGsn != 0 || !fits(me, *jewel, *piece)) return me.refuse();
    const auto socket = freeSocket(*piece);
    if (!socket) return me.refuse();
    socket->EquipJewelGsn = uint32_t(jewel->Gsn);
    jewel->EquipmentGsn = uint32_t(piece->Gsn);
    ResJewelEquip reply;
    reply.Jewelinfo = jewel, reply.Equipmentinfo = piece;
    me.send(reply);
    me.refreshStats();
    countForQuests(me, eQuestCompleteType_JewelEquip, uint32_t(jewel->Tid));
}

ON_REQUEST(ReqJewelUnEquip) {
    const auto jewel = findBy(me.saved.listJewelInfo, &JewelInfo::Gsn, request.JewelGsn);
    const auto piece = findBy(me.saved.listEquipmentInfo, &EquipmentInfo::Gsn, request.EquipmentGsn);
    // Looked for in the named piece only, so a request that names the wrong piece is refused and
    // changes nothing.
    const auto socket = piece ? findBy(piece->listEquipmentJewelInfo, &EquipmentJewelInfo::EquipJewelGsn,
                                       uint32_t(request.JewelGsn))
                              : nullptr;
    if (!jewel || !socket) return me.refuse();
    // The socket's record stays in the list; the 0 is what makes freeSocket offer it again.
    socket->EquipJewelGsn = 0;
    jewel->EquipmentGsn = 0;
    ResJewelUnEquip reply;
    reply.Jewelinfo = jewel, reply.Equipmentinfo = piece;
    me.send(reply);
    me.refreshStats();
}

ON(gifts, giveJewels, Character& me) {
    constexpr uint32_t kJewelCase = 904300021;
    giveBox(me, kJewelCase);
}

}  // namespace halvard::practice
