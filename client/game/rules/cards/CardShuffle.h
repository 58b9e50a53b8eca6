#pragma once

// How a new card is revealed: what the strip shows before it stops, and whether lightning strikes.

#include "client/game/rules/cards/CardKind.h"

namespace halvard {

enum class eShuffleType {
    CardChange,
    Compose,
    UseItem,
    UseItem_None,
    UseItem_NoLightning,
    UseItem_RandomLightning,
    Max
};

struct ShuffleData {
    uint32_t StartTid = 0;  // the card that was put in
    uint32_t ResultTid = 0;
    UILogic::eCardType CardType = UILogic::eCardType::Max;
    eShuffleType ShuffleType = eShuffleType::Max;
    std::vector<uint32_t> DummyList = {};  // cards that an item could have given
    uint32_t MaxGrade = 0;                 // that can be reached; 0: the highest
    uint32_t Cnt = 0;                      // how many of it; 0 shows no number
};

bool runsStrip(const ShuffleData& data);  // otherwise the card only turns over
// From the card that was put in to the result. Ids without a row are possible.
std::vector<uint32_t> stripOf(const ShuffleData& data, size_t length);
// The grade that a lightning on the way promises; 0 for none.
uint32_t promisedGrade(const ShuffleData& data);

}  // namespace halvard
