/*
 * Answers whether a content is open from two sources: a word of bits kept in a single shared
 * instance, and rows of the configuration table for the contents listed in switches.
 */
#include "client/app/UIContentsDefineSetting.h"

#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "engine/core/Engine.h"

namespace halvard {
namespace {

struct ServerFlags {
    uint32_t bits = 0;
};

using enum eServerContentsOpenFlag;

// The configuration values that open contents.
constexpr std::pair<eServerContentsOpenFlag, uint32_t> switches[] = {
    {HolyRelic, 100002},       {Relic, 100001},
    {RuneMix, 100003},         {UISoulPolymorph, 3080006},
    {UISoulPet, 3060006},      {UIPointPolymorph, 3080007},
    {UIPointPet, 3060007},     {UIGuildMission, 10001245},
    {UIHudFieldBoss, 10009001}};

}  // namespace

bool UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag addType) {
    // Enumerators up to CoinShop, which is 11, double as bit positions. With bits = 4, Jewel (2)
    // is open and MosterWar (1) is not.
    if (addType <= CoinShop) return onlyInstance<ServerFlags>().bits >> uint32_t(addType) & 1;
    for (const auto& [content, tid] : switches)
        if (content == addType)
            if (auto row = LowDataMgr::GetConfigInfo(tid)) return row->ConfigValue == 1;
    // A content without an entry in switches ends here, and so does one whose row is missing: both
    // count as closed.
    return false;
}

void UIContentsDefineSetting::AddServerContentsOpenFlag(uint32_t flag) {
    // Replaces the whole word, so flag has to carry all open bits and not just new ones.
    onlyInstance<ServerFlags>().bits = flag;
}

}  // namespace halvard
