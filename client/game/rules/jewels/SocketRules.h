#pragma once

// Which jewels go into which pieces.

#include <vector>

#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/jewels/JewelMoves.h"
#include "client/game/rules/jewels/JewelRules.h"

namespace halvard {

eJewelOpenType jewelOpenTypeOf(const EquipmentInfo& piece);

// For the lists of the jewel screen, as the store holds them.
std::vector<ItemObject> piecesForJewels(eJewelOpenType kind);
// With a piece those that fit it and are not set in another one.
std::vector<ItemObject> jewelsFor(eJewelOpenType kind, const Rec<EquipmentInfo>& piece);

bool fitsInto(const JewelInfo& jewel, const EquipmentInfo& piece);
// The first one of a group that is set in the piece, or none.
Rec<JewelInfo> setJewelOfGroup(const EquipmentInfo& piece, uint32_t SameEquipGroup);
size_t countSetJewels(const EquipmentInfo& piece);

// SameGroup is no more than a reason to replace that jewel: a piece takes one of each group.
enum class JewelRefusal { None, NoPiece, Unknown, WrongPiece, NoFreeSocket, SameGroup };
JewelRefusal refusalToSet(const Rec<JewelInfo>& jewel, const Rec<EquipmentInfo>& piece);

JewelMove moveInto(const JewelInfo& jewel, const EquipmentInfo& piece);  // in place of one of its group
// The best free jewel of each group that the piece lacks, for as many sockets as are empty.
std::vector<JewelMove> movesToFill(const Rec<EquipmentInfo>& piece);
std::vector<JewelMove> movesToEmpty(const EquipmentInfo& piece);

}  // namespace halvard
