/*
 * Translates item keys to short texts and back, with one table of prefixes for both directions.
 * uidsOf gives one text for each key, so places are kept; keysOfUids can return fewer keys than it
 * got texts.
 */
#include "client/game/rules/items/ItemUids.h"

#include <algorithm>
#include <charconv>

namespace halvard {
namespace {

struct UidKind {
    eItemType kind;
    std::string_view prefix;
};
// These prefixes are in saved data, so changing one makes older texts unknown. Each must be two
// characters long, as the reader cuts the text there.
constexpr UidKind kUidKinds[] = {{eItemType::eItemType_Equipment, "Eq"},
                                 {eItemType::eItemType_Jewel, "Jw"},
                                 {eItemType::eItemType_Rune, "Ru"},
                                 {eItemType::eItemType_Item, "It"}};

}  // namespace

std::vector<std::string> uidsOf(const std::vector<ItemKey>& keys) {
    std::vector<std::string> uids;
    for (const ItemKey& key : keys) {
        const auto known = std::ranges::find(kUidKinds, key.kind, &UidKind::kind);
        const bool hasUid = known != std::end(kUidKinds) && !key.isTimeLimited;
        uids.push_back(hasUid ? std::string(known->prefix) + std::to_string(key.number) : "");
    }
    return uids;
}

std::vector<ItemKey> keysOfUids(const std::vector<std::string>& uids) {
    std::vector<ItemKey> keys;
    for (std::string_view uid : uids) {
        ItemKey key;
        if (const auto known = std::ranges::find(kUidKinds, uid.substr(0, 2), &UidKind::prefix);
            known != std::end(kUidKinds)) {
            const char* end = uid.data() + uid.size();
            const auto read = std::from_chars(uid.data() + 2, end, key.number);
            // The whole rest must be a number: "Eq7" is read as 7, but "Eq", "Eq7x" and a number
            // too large for the field are dropped, place and all. A text with an unknown prefix
            // does not come here and keeps its place as an empty key.
            if (read.ec != std::errc() || read.ptr != end) continue;
            key.kind = known->kind;
        }
        keys.push_back(key);
    }
    return keys;
}

}  // namespace halvard
