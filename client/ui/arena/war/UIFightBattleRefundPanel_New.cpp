/*
 * Shows the ticket of the bet it is opened with and, after a short wait, lets a tap on the button
 * or on the backdrop claim it through WarClaims. The panel stays up until the claim calls back and
 * closes then, whatever the outcome was.
 */
#include "client/ui/arena/war/UIFightBattleRefundPanel_New.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/net/protocol/arena_war.h"
#include "client/ui/arena/war/WarClaims.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIFightBattleRefundPanel_New, "MonsterBattle/UIFightBattleRefundPanel")
HINTS(UIFightBattleRefundPanel_New, screen(), depth(20),
      popup(560,
            {paragraph("InfoLabel", 10005508).lines(2),
             row({space(), picture("IconSprite", 96).mayBeEmpty(), space()}), label("ItemLabel").centered(),
             footer({mainButton("Btn", 91500021)})},
            "BlackSprite"))

void UIFightBattleRefundPanel_New::Opened(const Arguments& asked) {
    constexpr float untilTouch = 1;
    if (const auto ticket = LowDataMgr::GetItemInfo(asked.bet->batting_ticket_id)) {
        showItemSprite(IconSprite, ticket->TID);
        ItemLabel->setText(GetLocale(ticket->ItemName) + " x1");
    }
    // The gsn is copied out of the bet, so the later tap does not depend on the arguments, which
    // are only held by reference here.
    const auto take = [this, gsn = *asked.bet->monster_battle_batting_gsn] {
        WarClaims::ofVisit()->collect(
            gsn, bind(this, [this](const Outcome<ResMonsterWarCalculate>&) { destroy(object()); }));
    };
    // Until the delay is over neither object has this handler, so an early tap claims nothing.
    after(untilTouch, [this, take] {
        for (const auto& button : {Btn, BlackSprite})
            onClick(button, "UI_MonsterBattle_08", bind(this, take));
    });
}

}  // namespace halvard
