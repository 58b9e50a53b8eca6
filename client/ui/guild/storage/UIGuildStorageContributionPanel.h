#pragma once

#include "client/ui/guild/GuildSharesPanel.h"

namespace halvard {

// Who did how much for a kill of the guild.
class UIGuildStorageContributionPanel : public GuildSharesPanel {
public:
    struct Arguments {
        uint64_t kill = 0;  // its serial; the members' shares have been fetched
    };

    Ref<GuildShareRow> MyRankItem;
    FIELDS(UIGuildStorageContributionPanel, MyRankItem)

    void Opened(const Arguments& asked);
};

}  // namespace halvard
