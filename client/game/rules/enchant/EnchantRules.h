#pragma once

// What enchanting does to a piece of equipment or a jewel at its present level: which scrolls work, what they
// cost and what is at risk. Lists, screens and badges all ask here.

#include "client/data/tables/Forward.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/items/Price.h"
#include "client/net/protocol/items.h"

namespace halvard {

enum class ScrollUse { None, Raises, Lowers };

struct EnchantLevel {
    static EnchantLevel of(const EquipmentInfo& piece) { return ofPiece(piece.Tid, piece.Enchant); }
    static EnchantLevel of(const JewelInfo& jewel) {
        return ofJewel(uint32_t(jewel.Tid), jewel.EnchantGrade);
    }
    static EnchantLevel of(const ItemKey& owned);  // of anything else, one without a table row
    static EnchantLevel ofPiece(uint32_t tid, uint32_t level);
    static EnchantLevel ofJewel(uint32_t tid, uint32_t level);

    uint32_t tid = 0;
    uint32_t level = 0, maxLevel = 0;
    uint32_t safeLevel = 0;  // from here on it may be lost; 0 for jewels
    uint32_t showLevel = 0;  // from here on a screen reveals the result
    uint32_t normalScroll = 0, blessedScroll = 0, curseScroll = 0;  // ItemTypes; 0 is none
    Price price, cursePrice;
    Price remains;    // see EnchantOutcome::left
    Price salePrice;  // if merchants pay gold for it, and the piece tells so
    bool isJewel = false, isRelic = false;
    bool isKnown = false;  // it has a table row

    bool isAtMaximum() const { return level >= maxLevel; }
    bool isRisky() const { return level >= safeLevel; }
    bool isShown() const { return level >= showLevel; }
    // Nothing fits the type 0.
    ScrollUse useOf(uint32_t scrollType) const;
    const Price& priceWith(uint32_t scrollType) const;
};

// Of an item; 0 without its row.
uint32_t scrollTypeOf(uint32_t itemTid);

// How a step has ended.
struct EnchantOutcome {
    EnchantLevel before;
    bool isLost = false;
    uint32_t level = 0;  // after it

    // Looks the thing up in the store.
    EnchantOutcome(const EnchantLevel& before, const ItemKey& thing);
    EnchantOutcome(const EnchantLevel& before, bool isLost, uint32_t level)
        : before(before), isLost(isLost), level(level) {}

    bool isRaised() const { return !isLost && level > before.level; }
    bool hasFailed() const { return isLost || level == before.level; }
    uint32_t gained() const { return isRaised() ? std::min(level - before.level, 3u) : 0; }  // as shown
    bool isNotable() const;  // worth a place among the results of many
    // A piece leaves something when it is lost, a jewel whenever it fails.
    Price left() const { return isLost || (before.isJewel && hasFailed()) ? before.remains : Price(); }
};

}  // namespace halvard
