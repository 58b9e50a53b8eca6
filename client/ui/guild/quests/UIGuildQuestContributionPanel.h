#pragma once

#include "client/ui/guild/GuildSharesPanel.h"

namespace halvard {

// Who did how much for a quest of the guild. Argument: the quest.
class UIGuildQuestContributionPanel : public GuildSharesPanel {
public:
    void LateInit() override;
};

}  // namespace halvard
