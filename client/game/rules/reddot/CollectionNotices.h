#pragma once

// Queues a notice for each collection that a new card has completed.

#include <cstdint>

namespace halvard {

void announcePolymorphCollections(uint32_t cardTid);
void announcePetCollections(uint32_t cardTid);

}  // namespace halvard
