/*
 * Looks up the shares in the quest it is opened with and hands them to Show for display.
 */
#include "client/ui/guild/quests/UIGuildQuestContributionPanel.h"

#include "client/widgets/layout/Hints.h"

namespace halvard {

SCREEN(UIGuildQuestContributionPanel, "Popup/Guild/UIGuildQuestContributionPanel")
HINTS(UIGuildQuestContributionPanel, sharesBox(91400232))

void UIGuildQuestContributionPanel::Opened(const Arguments& asked) {
    Show(UIGuildHelper::sharesOfQuest(asked.quest));
}

}  // namespace halvard
