/*
 * Shows one card in a small window, with its name in the colour of its grade and a list of its
 * stats. Opened hands the card to CardItem first and then reads the name, grade and stats back
 * from it.
 */
#include "client/ui/cards/CardTooltip.h"

#include "client/data/UIConstants.h"
#include "client/ui/cards/CardItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(CardTooltip, "Popup/Common/CardTooltip")
HINTS(CardTooltip, screen(), depth(60), shade("Background"), unseen("Center").as("Anchors").at(Pivot::Center),
      unseen("Right").as("Anchors").at(Pivot::Center).moved(300, 0),
      stack("ItemObject",
            {window(
                {heading("NameLabel").centered(), divider(),
                 row({part("CardItem"),
                      well({scroll("View", {list<UICommonNameValueItem>("DescSimpleList")}).fill()}).fill()})
                     .gap(theme::wideGap),
                 answer("ConfirmButton")})})
          .size(560, 420)
          .at(Pivot::Center))

void CardTooltip::Init() {
    closeSound = "UI_ConfirmBtn";
    onClick(ConfirmButton, bind<&CardTooltip::Close>(this));
}

void CardTooltip::Opened(const Arguments& asked) {
    const auto anchor = size_t(asked.anchor);
    CardItem->Init(asked.card, asked.type);
    // A Tid of 0 after Init means there is no card to show, so the window closes before anything
    // is read from it.
    if (CardItem->Tid == 0) return Close();
    NameLabel->setText(CardItem->CardName);
    NameLabel->color = UIConstants::GradeBGFontColor[CardItem->Grade];
    CardItem->ShowStats(*DescSimpleList);
    // Max is 2, which equals the number of anchors, so it fails this test and the window is not
    // moved.
    if (anchor < Anchors.size()) ItemObject->setLocalPosition(Anchors[anchor]->localPosition());
}

}  // namespace halvard
