#pragma once

// Equipment, runes, jewels and time-limited items of a character. These functions tell the client nothing:
// the feature's reply carries their record, or the next login.

#include "client/data/tables/Forward.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/forward/presets.h"
#include "practice/server/Character.h"

namespace halvard::practice {

Rec<EquipmentInfo> gainPiece(Character& me, uint32_t tid, uint32_t enchant = 0);
Rec<RuneInfo> gainRune(Character& me, uint32_t tid, bool isAppraised = true);
Rec<JewelInfo> gainJewel(Character& me, uint32_t tid);
Rec<UniqueItemInfo> gainTimeLimited(Character& me, uint32_t tid);

// What a product or box brings.
struct Goods {
    Records<ItemInfo> items;
    Records<EquipmentInfo> pieces;
    Records<RuneInfo> runes;
    Records<JewelInfo> jewels;
};
void gainProduct(Character& me, const ShopLowData::ProductListInfo& product, Goods& goods);

// Whether its bag has a free slot for each; a stack needs one at most.
bool hasRoom(const Character& me, eItemType kind, uint32_t tid, uint64_t count = 1);

void giveBox(Character& me, uint32_t box);  // or what is in it: see WorldSettings::packsGifts

void appraise(Character& me, RuneInfo& rune);

// None unless it is in the inventory.
template <class T>
Rec<T> carried(const Records<T>& pieces, uint64_t gsn) {
    const auto piece = findBy(pieces, &T::Gsn, gsn);
    return piece && isInInventory(*piece) ? piece : nullptr;
}

PresetInfoGroup& presetsOf(Character& me);
// An entry of one of its lists; made on first use.
Rec<PresetInfo> presetPlace(Records<PresetInfo>& places, uint32_t preset, uint32_t part = 0,
                            uint32_t position = 0);

// Pays for slots by three rows of the configuration. None, and the request is refused, if they cannot be had.
Rec<ItemInfo> payForSlots(Character& me, Opt<uint32_t>& bought, uint32_t count, uint32_t mostRow,
                          uint32_t currencyRow);
int64_t setting(uint32_t row);

bool succeeds(Character& me, uint32_t millionths);  // by chance

}  // namespace halvard::practice
