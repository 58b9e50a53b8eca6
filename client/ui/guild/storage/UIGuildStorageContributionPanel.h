#pragma once

#include "client/ui/guild/GuildSharesPanel.h"

namespace halvard {

// Who did how much for a kill of the guild. Argument: the serial of its record, whose members have been
// fetched.
class UIGuildStorageContributionPanel : public GuildSharesPanel {
public:
    Ref<GuildShareRow> MyRankItem;
    FIELDS(UIGuildStorageContributionPanel, MyRankItem)

    void LateInit() override;
};

}  // namespace halvard
