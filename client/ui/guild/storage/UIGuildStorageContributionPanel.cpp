#include "client/ui/guild/storage/UIGuildStorageContributionPanel.h"

#include "client/widgets/layout/Hints.h"

namespace halvard {

SCREEN(UIGuildStorageContributionPanel, "Popup/Guild/UIGuildStorageContributionPanel")
HINTS(UIGuildStorageContributionPanel, sharesBox(91400231, {hint::part("MyRankItem")}))

void UIGuildStorageContributionPanel::LateInit() {
    GuildSharesPanel::LateInit();
    if (parameters.empty()) return;
    const auto shares = UIGuildHelper::sharesOfKill(at(parameters, 0).get<uint64_t>());
    Show(shares);
    MyRankItem->SetData(UIGuildHelper::ownShareOf(shares));
}

}  // namespace halvard
