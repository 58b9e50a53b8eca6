#pragma once

// Changes of polymorph and pet cards, and of the gacha storage.

#include <cstdint>

#include "client/base/Event.h"

namespace halvard {

EVENT(PolymorphAddEvent, uint32_t /*Tid*/)  // the first of its kind
EVENT(PolymorphUpdateEvent)
EVENT(OnPolymorphSommon)
EVENT(OnUpdateEquipPolymorphSoul)
EVENT(PolymorphSoulUpdateEvent, uint32_t /*Tid*/)  // its soul has become new, or was seen

EVENT(PuppetAddEvent, uint32_t /*Tid*/)
EVENT(PuppetUpdateEvent)
EVENT(OnUpdateEquipPetSoul)
EVENT(PetSoulUpdateEvent, uint32_t /*Tid*/)

EVENT(OnUpdateGachaStorage)

}  // namespace halvard
