#pragma once

// Who did how much for something that the guild did together.

#include <cstdint>
#include <string>
#include <vector>

namespace halvard {

struct GuildShare {
    uint64_t Cuid = 0;
    uint32_t Rank = 0;  // from 1; 0: took no part
    uint32_t Legion = 0, Position = 0, ClassType = 0;
    std::string NicName;
    uint64_t Contribution = 0, TotalContribution = 0;

    double rate() const { return TotalContribution ? double(Contribution) / double(TotalContribution) : 0; }
};

namespace UIGuildHelper {

// The largest first
std::vector<GuildShare> sharesOfKill(uint64_t monster_contribution_gsn);
std::vector<GuildShare> sharesOfQuest(uint32_t quest);

GuildShare ownShareOf(const std::vector<GuildShare>& shares);

}  // namespace UIGuildHelper
}  // namespace halvard
