#include "client/ui/guild/quests/UIGuildQuestContributionPanel.h"

#include "client/widgets/layout/Hints.h"

namespace halvard {

SCREEN(UIGuildQuestContributionPanel, "Popup/Guild/UIGuildQuestContributionPanel")
HINTS(UIGuildQuestContributionPanel, sharesBox(91400232))

void UIGuildQuestContributionPanel::LateInit() {
    GuildSharesPanel::LateInit();
    if (!parameters.empty()) Show(UIGuildHelper::sharesOfQuest(at(parameters, 0).get<uint32_t>()));
}

}  // namespace halvard
