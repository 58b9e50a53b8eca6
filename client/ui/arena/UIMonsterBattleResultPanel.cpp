/*
 * Announces the winner of a fight in a ribbon and removes itself after three seconds. Init fills
 * in the name and starts the timer; being disabled earlier destroys the panel at once.
 */
#include "client/ui/arena/UIMonsterBattleResultPanel.h"

#include "client/data/Locale.h"
#include "client/net/protocol/arena_betting.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIMonsterBattleResultPanel, "MonsterBattle/UIResultPanel")
HINTS(UIMonsterBattleResultPanel, screen(), depth(3),
      stack({column({caption(91539013).centered().tint(theme::gold).height(26),
                     label("MonsterLabel").font(40).centered().outlined().height(56)})
                 .size(640, 116)
                 .pad(40, 14)
                 .gap(4)
                 .look(theme::ribbon)
                 .at(Pivot::Center)}))

void UIMonsterBattleResultPanel::Init(const Rec<MonsterBattleInfo>& result) {
    constexpr float lifeTime = 3;
    constexpr uint32_t nobodyText = 10000690;
    const std::string winner = fighterName(result->win_monster_id);
    // fighterName is empty when the winner has no row, and a fixed text then takes the place of
    // the name.
    MonsterLabel->setText(winner.empty() ? GetLocale(nobodyText) : winner);
    after(lifeTime, [this] { destroy(object()); });
}

void UIMonsterBattleResultPanel::onDisable() {
    // A hidden panel is thrown away rather than kept for another showing.
    destroy(object());
}

}  // namespace halvard
