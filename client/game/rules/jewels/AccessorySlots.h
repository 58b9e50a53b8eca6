#pragma once

// The places of accessories on screens that show them all.

#include <cstdint>

#include "client/data/Codes.h"

namespace halvard::HelperClass {

enum class eAccessorySlotType {
    None,
    Necklace,
    Earring1,
    Earring2,
    Barcelet1,
    Barcelet2,
    Ring1,
    Ring2,
    Ring3,
    Ring4,
    Max
};

struct AccessoryHelper {
    // By the key of a preset's part and the number in it.
    static constexpr eAccessorySlotType GetConverterType(uint32_t inKey, uint32_t inSlotKey) {
        const auto placeFrom = [&](eAccessorySlotType first, uint32_t count) {
            return inSlotKey < count ? eAccessorySlotType(uint32_t(first) + inSlotKey)
                                     : eAccessorySlotType::None;
        };
        switch (eEquipSlotType(inKey)) {
            case eEquipSlotType::Necklace:
                return eAccessorySlotType::Necklace;
            case eEquipSlotType::Earring:
                return placeFrom(eAccessorySlotType::Earring1, 2);
            case eEquipSlotType::Ring:
                return placeFrom(eAccessorySlotType::Ring1, 4);
            case eEquipSlotType::Barcelet:
                return placeFrom(eAccessorySlotType::Barcelet1, 2);
            default:
                return eAccessorySlotType::None;
        }
    }
};

}  // namespace halvard::HelperClass
