#pragma once

#include "client/ui/guild/GuildSharesPanel.h"

namespace halvard {

// Who did how much for a quest of the guild.
class UIGuildQuestContributionPanel : public GuildSharesPanel {
public:
    struct Arguments {
        uint32_t quest = 0;
    };

    void Opened(const Arguments& asked);
};

}  // namespace halvard
