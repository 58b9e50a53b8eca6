#pragma once

// Things that a gacha gives, as its cards show them.

#include <string>
#include <vector>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/inventory.h"

namespace halvard {

struct GachaPrize {
    enum Kind : uint32_t { None, Equipment = 1, Item = 2, Polymorph = 5, Pet = 6 };

    uint32_t kind = None, tid = 0;
    uint64_t count = 1;
    uint32_t grade = 0;
    std::string name, icon, classIcon;

    explicit operator bool() const { return tid != 0; }
    bool isSame(const GachaPrize& other) const { return kind == other.kind && tid == other.tid; }
};

// Without a row it has neither a name nor a picture.
GachaPrize prizeOf(uint32_t kind, uint32_t tid, uint64_t count = 1);
std::vector<GachaPrize> prizesOf(const Records<DropInfo>& drops);  // without empty ones

// Each thing once, with all that there is of it; the lowest grades first.
std::vector<GachaPrize> merged(const std::vector<GachaPrize>& prizes);

}  // namespace halvard
