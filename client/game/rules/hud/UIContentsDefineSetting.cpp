/*
 * Keeps one bit for each content and answers from it. The low bits come from the flag word given
 * to AddServerContentsOpenFlag, those in the switches table from configuration values.
 */
#include "client/game/rules/hud/UIContentsDefineSetting.h"

#include <bitset>

#include "client/data/ConfigLookups.h"
#include "engine/objects/Engine.h"

namespace halvard {
namespace {

using enum eServerContentsOpenFlag;

struct ContentsData : std::bitset<size_t(UIHudFieldBoss) + 1> {};

// The configuration values that open contents.
constexpr std::pair<eServerContentsOpenFlag, uint32_t> switches[] = {
    {HolyRelic, 100002},       {Relic, 100001},
    {RuneMix, 100003},         {UISoulPolymorph, 3080006},
    {UISoulPet, 3060006},      {UIPointPolymorph, 3080007},
    {UIPointPet, 3060007},     {UIGuildMission, 10001245},
    {UIHudFieldBoss, 10009001}};

}  // namespace

bool UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag addType) {
    const auto& open = onlyInstance<ContentsData>();
    // The size is checked first, since operator[] of a bitset does not check its index.
    return size_t(addType) < open.size() && open[size_t(addType)];
}

void UIContentsDefineSetting::AddServerContentsOpenFlag(uint32_t flag) {
    // Closed contents are written too, so nothing stays open from an earlier call. A flag of 5
    // opens TradeMarket and Jewel, bits 0 and 2.
    for (size_t bit = 0; bit <= size_t(CoinShop); ++bit) onlyInstance<ContentsData>()[bit] = flag >> bit & 1;
}

void UIContentsDefineSetting::AddContentOpenFlag() {
    for (const auto& [content, tid] : switches)
        onlyInstance<ContentsData>()[size_t(content)] = LowDataMgr::GetConfigValue(tid) == 1;
}

}  // namespace halvard
