/*
 * Lists the members' shares of one guild kill and fills the player's own row from that same list,
 * so the two cannot disagree.
 */
#include "client/ui/guild/storage/UIGuildStorageContributionPanel.h"

#include "client/widgets/layout/Hints.h"

namespace halvard {

SCREEN(UIGuildStorageContributionPanel, "Popup/Guild/UIGuildStorageContributionPanel")
HINTS(UIGuildStorageContributionPanel, sharesBox(91400231, {hint::part("MyRankItem")}))

void UIGuildStorageContributionPanel::Opened(const Arguments& asked) {
    const auto shares = UIGuildHelper::sharesOfKill(asked.kill);
    Show(shares);
    MyRankItem->SetData(UIGuildHelper::ownShareOf(shares));
}

}  // namespace halvard
