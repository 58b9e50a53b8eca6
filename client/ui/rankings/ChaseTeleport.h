#pragma once

#include <cstdint>
#include <string>

namespace halvard::UILogic {

// Offers to be taken to somebody in a city's ranking, for what its table asks. It closes the ranking.
void offerChase(uint32_t city, uint32_t rank, const std::string& name);

}  // namespace halvard::UILogic
