#pragma once

// Lets a screen refuse a second request of one kind while the first is unanswered.

#include <cstdint>

namespace halvard {

enum class eProtocolContentsType : uint32_t { Storage, Max };

namespace ProtocolEventFlag {

// Whether a request is pending; if so the player is told.
bool GetContentsFlag(eProtocolContentsType type);
void SetContentsFlag(eProtocolContentsType type, bool isActive);
void Clear();

}  // namespace ProtocolEventFlag
}  // namespace halvard
