/*
 * Lists the card awards of one gacha in a window that its button or the back key hides again.
 * SetGachaData gathers the matching rows of the shared table and hands them to the list, which
 * fills its items through SetData. Closing only deactivates the window, so a later SetGachaData
 * can show it again with new rows.
 */
#include "client/ui/gacha/GachaPopupHelpPanel.h"

#include "client/data/tables/GachaLowData.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(GachaPopupHelpItem)
HINTS(GachaPopupHelpItem, row({picture("CardSprite").size(46, 60), picture("BoxSprite", 60),
                               label("ItemNameLabel"), label("CountLabel").right().width(90)})
                              .size(560, 76)
                              .pad(12, 8)
                              .gap(theme::wideGap)
                              .look(theme::sunken))
COMPONENT(GachaPopupHelpPanel)
HINTS(GachaPopupHelpPanel, popup({640, 520}, {header(title(91350016), "CloseButton"),
                                              scroll("View", {list<GachaPopupHelpItem>("SimpleList")})}))

void GachaPopupHelpItem::SetData(const Data& award) {
    const GachaPrize prize = prizeOf(GachaPrize::Item, award.RewardId, award.RewardCnt);
    // Designs count from 1. A number of 0, or one above kDesigns, never reaches awardCardSprite
    // and gives an empty sprite name instead.
    showSprite(CardSprite, award.CardNum >= 1 && award.CardNum <= AwardGame::kDesigns
                               ? awardCardSprite(award.CardNum)
                               : "");
    showSprite(BoxSprite, prize.icon);
    ItemNameLabel->setText(UILogic::GetGradeName(int32_t(prize.grade), prize.name));
    CountLabel->setText(formatText("x{0}", award.RewardCnt));
}

void GachaPopupHelpPanel::onWake() {
    onClick(CloseButton, bind(this, [this] { object()->setActive(false); }));
}

void GachaPopupHelpPanel::onFrame() {
    if (input().released(Key::Escape)) object()->setActive(false);
}

void GachaPopupHelpPanel::SetGachaData(uint32_t gacha) {
    std::vector<GachaPopupHelpItem::Data> awards;
    // The rows keep the order of the table, and awards that share a card number stay separate
    // rows.
    for (const auto award : GachaLowData::AwardGachaCardInfoList)
        if (award->GachaID == gacha) awards.push_back({award->RewardID, award->RewardCount, award->CardNum});
    // A gacha without awards also hides a window that was open for another one; the list is then
    // emptied by the call below.
    object()->setActive(!awards.empty());
    SimpleList->Show(awards, &GachaPopupHelpItem::SetData);
}

}  // namespace halvard
