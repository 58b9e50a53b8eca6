/*
 * Matches the jewels in the inventory store with pieces of equipment, by the item types a jewel's
 * row allows and by its SameEquipGroup. The lists and refusalToSet only read the store. moveInto,
 * movesToFill and movesToEmpty turn a choice into JewelMove entries, which change nothing until
 * they are given to moveJewels.
 */
#include "client/game/rules/jewels/SocketRules.h"

#include <set>
#include <tuple>

#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"

namespace halvard {
namespace {

Row<JewelLowData::JewelInfoInfo> jewelRow(const JewelInfo& jewel) {
    // The lookup takes 32 bits, so a larger Tid counts as unknown and is not cut down to the id of
    // some other jewel.
    return std::in_range<uint32_t>(*jewel.Tid) ? LowDataMgr::GetJewelInfoInfo(uint32_t(jewel.Tid)) : nullptr;
}

// Keeps just the jewels that the store holds and the table knows. Callers rely on this when they
// use jewelRow of a result without a check.
Records<JewelInfo> setJewels(const EquipmentInfo& piece) {
    Records<JewelInfo> jewels;
    for (const auto& socket : piece.listEquipmentJewelInfo)
        if (const auto jewel = InventoryStore::instance()->GetJewelInfo(socket->EquipJewelGsn);
            jewel && jewelRow(*jewel))
            jewels.push_back(jewel);
    return jewels;
}

bool fits(const JewelLowData::JewelInfoInfo& jewel, uint32_t pieceType) {
    const auto types = jewel.ApplyEqupType.ids();
    return std::ranges::count(types, pieceType) != 0;
}

}  // namespace

eJewelOpenType jewelOpenTypeOf(const EquipmentInfo& piece) {
    const auto row = LowDataMgr::GetEquipInfo(piece.Tid);
    return row ? UILogic::jewelOpenTypeOfKind(row->CategoryKind) : eJewelOpenType::None;
}

std::vector<ItemObject> piecesForJewels(eJewelOpenType kind) {
    std::vector<ItemObject> pieces;
    for (const auto& piece : InventoryStore::instance()->EquipmentInfos)
        if (isInInventory(*piece) && jewelOpenTypeOf(*piece) == kind) pieces.push_back(piece);
    return pieces;
}

std::vector<ItemObject> jewelsFor(eJewelOpenType kind, const Rec<EquipmentInfo>& piece) {
    const auto pieceRow = piece ? LowDataMgr::GetEquipInfo(piece->Tid) : nullptr;
    std::vector<ItemObject> jewels;
    for (const auto& jewel : InventoryStore::instance()->JewelInfos) {
        const auto row = isInInventory(*jewel) ? jewelRow(*jewel) : nullptr;
        // ApplyEqupType can list several types; its first one decides which kind of list the jewel
        // belongs to.
        if (!row || UILogic::GetJewelOpenType(row->ApplyEqupType) != kind ||
            UILogic::isRestoreEquip(jewel->EquipmentGsn))
            continue;
        // A jewel in this very piece counts as free too, so the list shows it beside the loose
        // ones.
        const bool isFree = jewel->EquipmentGsn == 0 || (piece && jewel->EquipmentGsn == piece->Gsn);
        // Without a piece, jewels that are set somewhere are listed as well.
        if (!piece || (isFree && pieceRow && fits(*row, pieceRow->ItemType))) jewels.push_back(jewel);
    }
    return jewels;
}

bool fitsInto(const JewelInfo& jewel, const EquipmentInfo& piece) {
    const auto row = jewelRow(jewel);
    const auto pieceRow = LowDataMgr::GetEquipInfo(piece.Tid);
    return row && pieceRow && fits(*row, pieceRow->ItemType);
}

Rec<JewelInfo> setJewelOfGroup(const EquipmentInfo& piece, uint32_t SameEquipGroup) {
    for (const auto& jewel : setJewels(piece))
        if (jewelRow(*jewel)->SameEquipGroup == SameEquipGroup) return jewel;
    return nullptr;
}

size_t countSetJewels(const EquipmentInfo& piece) {
    return size_t(std::ranges::count_if(piece.listEquipmentJewelInfo,
                                        [](const auto& socket) { return socket->EquipJewelGsn != 0; }));
}

// The order of the checks decides which reason is given. Both rows must be known before the fit is
// tested, and the fit comes before the sockets.
JewelRefusal refusalToSet(const Rec<JewelInfo>& jewel, const Rec<EquipmentInfo>& piece) {
    using enum JewelRefusal;
    if (!piece) return NoPiece;
    const auto row = jewel ? jewelRow(*jewel) : nullptr;
    if (!row || !LowDataMgr::GetEquipInfo(piece->Tid)) return Unknown;
    if (!fitsInto(*jewel, *piece)) return WrongPiece;
    const uint32_t open = UILogic::GetJewelSlotCount(piece, false);
    if (open == 0) return NoFreeSocket;
    // Comes before the test for a full piece, because a jewel of the same group can be replaced
    // even when no socket is empty.
    if (setJewelOfGroup(*piece, row->SameEquipGroup)) return SameGroup;
    return setJewels(*piece).size() < open ? None : NoFreeSocket;
}

JewelMove moveInto(const JewelInfo& jewel, const EquipmentInfo& piece) {
    const auto row = jewelRow(jewel);
    const auto old = row ? setJewelOfGroup(piece, row->SameEquipGroup) : nullptr;
    // A replaced value of 0 means that moveAll has nothing to take out first.
    return {jewel.Gsn, piece.Gsn, true, old ? *old->Gsn : 0};
}

std::vector<JewelMove> movesToFill(const Rec<EquipmentInfo>& piece) {
    if (!piece) return {};
    std::set<uint32_t> groups;
    // Groups already in the piece count as taken from the start, so no move is made for them.
    for (const auto& jewel : setJewels(*piece)) groups.insert(jewelRow(*jewel)->SameEquipGroup);
    auto candidates = jewelsFor(jewelOpenTypeOf(*piece), piece);
    // Best first: the item grade decides, then the enchant grade, then the group. A jewel of grade
    // 4 with enchant 0 comes before one of grade 3 with enchant 9.
    std::ranges::stable_sort(candidates, std::greater(), [](const ItemObject& listed) {
        const auto jewel = recordIn<JewelInfo>(listed);
        const auto row = jewelRow(*jewel);
        return std::tuple(row->ItemGrade, *jewel->EnchantGrade, row->SameEquipGroup);
    });
    std::vector<JewelMove> moves;
    const size_t open = UILogic::GetJewelSlotCount(piece, false), filled = countSetJewels(*piece);
    for (const auto& listed : candidates) {
        // With 3 open sockets and 1 filled, it stops after 2 moves.
        if (filled + moves.size() >= open) break;
        const auto jewel = recordIn<JewelInfo>(listed);
        // The candidates include jewels already set in this piece, so those are passed over. The
        // insert succeeds once for each group, and thanks to the sorting that is for its best free
        // jewel.
        if (jewel->EquipmentGsn == 0 && groups.insert(jewelRow(*jewel)->SameEquipGroup).second)
            moves.push_back({jewel->Gsn, piece->Gsn, true});
    }
    return moves;
}

std::vector<JewelMove> movesToEmpty(const EquipmentInfo& piece) {
    std::vector<JewelMove> moves;
    for (const auto& socket : piece.listEquipmentJewelInfo)
        if (socket->EquipJewelGsn != 0) moves.push_back({socket->EquipJewelGsn, piece.Gsn});
    return moves;
}

}  // namespace halvard
