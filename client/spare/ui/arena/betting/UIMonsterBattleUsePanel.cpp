/*
 * Asks the player to confirm a claim and runs the caller's action if he does. The caller opens the
 * popup and then calls one of the two SetData methods, which set the question, the amounts and the
 * action through Show. Either button destroys the popup, but only GetButton runs the action first.
 */
#include "client/spare/ui/arena/betting/UIMonsterBattleUsePanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/spare/game/arena/MonsterBets.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIMonsterBattleUsePanel, "MonsterBattle/UIMonsterBattleUsePanel")
HINTS(UIMonsterBattleUsePanel, screen(), depth(10),
      popup(560, {paragraph("InfoLabel"),
                  stack({row("CostGroup", {space(), picture("ItemSprite", 44),
                                           label("CostLabel").font(theme::largeFont).width(150), space()}),
                         row("AllCostGroup",
                             {space(), icon("", goldPicture, 44),
                              label("GoldInfoLabel").font(theme::largeFont).width(130),
                              icon("", florinPicture, 44),
                              label("FlorinInfoLabel").font(theme::largeFont).width(130), space()})})
                      .height(56),
                  answers("CloseButton", "GetButton")}))

void UIMonsterBattleUsePanel::onWake() {
    onClick(CloseButton, bind(this, [this] { destroy(object()); }));
    onClick(GetButton, bind(this, [this] {
                // The action must run before the popup is destroyed, because it is a member of
                // this component.
                SuccessCB();
                destroy(object());
            }));
}

void UIMonsterBattleUsePanel::Show(uint32_t question, bool isForAll, Action<> claim) {
    InfoLabel->setText(GetLocale(question));
    // The two groups lie in the same place, so exactly one is shown: a single amount with its
    // coin, or the sums of gold and florins.
    CostGroup->setActive(!isForAll);
    AllCostGroup->setActive(isForAll);
    SuccessCB = std::move(claim);
}

void UIMonsterBattleUsePanel::SetData_OneGet(const MonsterBet& bet, Action<> claim) {
    constexpr uint32_t returnedText = 10005522, decidedText = 10005523;
    Show(bet.end() == BetEnd::CalledOff ? returnedText : decidedText, false, std::move(claim));
    UIMgr::SetSprite(ItemSprite, bet.coin());
    CostLabel->setText(UILogic::GetCommaCount(bet.value()));
}

void UIMonsterBattleUsePanel::SetData_AllGet(Action<> claim) {
    constexpr uint32_t allText = 10005524;
    Show(allText, true, std::move(claim));
    // The sums are taken when the question is set, not when it is answered. The two coins are
    // added up apart.
    const BetTotals totals = totalOf(claimableBets());
    GoldInfoLabel->setText(UILogic::GetCommaCount(totals.gold));
    FlorinInfoLabel->setText(UILogic::GetCommaCount(totals.florins));
}

}  // namespace halvard
