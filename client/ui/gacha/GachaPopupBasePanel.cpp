/*
 * Builds a popup in which a question and a message with a link share the same two places for their
 * buttons, and runs the answer that the player gives. Init picks the pair to show and must come
 * before SetMoney, because it hides the money row that SetMoney brings back. A press, or the back
 * key where closing is possible, goes through Answer, which takes the panel down before it runs
 * the callback.
 */
#include "client/ui/gacha/GachaPopupBasePanel.h"

#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static constexpr float kAnswerPlace = 100;  // from the middle

static UiBox gachaQuestion() {
    using namespace hint;
    constexpr uint32_t shopText = 91350004, closeText = 91350003;
    const auto place = [](const UiBox& button, float side) {
        return button.at(Pivot::Center).moved(side * kAnswerPlace, 0);
    };
    // Both pairs lie on top of each other at -100 and 100, so Init must leave no more than one
    // button active on each side.
    const UiBox answers = stack({place(button("CancelButton", texts::cancel), -1),
                                 place(mainButton("ConfirmButton", texts::confirm), 1),
                                 place(button("CloseButton", closeText).hidden(), -1),
                                 place(mainButton("LinkButton", shopText).hidden(), 1)});
    const UiBox money = row("MoneyGroup", {picture("Icon", 40), label("CntLabel").width(150)}).centered();
    return popup(600, {paragraph("InfoLabel"), stack({money.at(Pivot::Center)}).height(44),
                       answers.height(theme::buttonSize.y)});
}

SCREEN(GachaPopupBasePanel, "Gacha/GachaPopupBasePanel")
HINTS(GachaPopupBasePanel, screen(), depth(60), gachaQuestion())

void GachaPopupBasePanel::onWake() {
    for (const auto& button : {ConfirmButton, LinkButton})
        onClick(button, bind(this, [this] { Answer(ConfirmCB); }));
    for (const auto& button : {CancelButton, CloseButton})
        onClick(button, bind(this, [this] { Answer(CloseCB); }));
}

void GachaPopupBasePanel::Init(const std::string& InfoStr, Action<> confirm, Action<> close, bool isLink) {
    InfoLabel->setText(InfoStr);
    ConfirmCB = std::move(confirm);
    CloseCB = std::move(close);
    const bool hasChoice = bool(CloseCB);
    ConfirmButton->setActive(!isLink);
    LinkButton->setActive(isLink);
    CancelButton->setActive(!isLink && hasChoice);
    CloseButton->setActive(isLink && hasChoice);
    // A lone button moves to the middle: x is 100 with a close callback and 0 without one, while y
    // stays as laid out.
    for (const auto& button : {ConfirmButton, LinkButton})
        button->setLocalPosition({hasChoice ? kAnswerPlace : 0, button->localPosition().y, 0});
    MoneyGroup->setActive(false);
}

void GachaPopupBasePanel::SetMoney(uint32_t ItemTid, uint64_t NeedCnt, uint64_t MyCnt) {
    MoneyGroup->setActive(true);
    showItemSprite(Icon, ItemTid);
    CntLabel->setText(formatText("{0:N0} / {1:N0}", NeedCnt, MyCnt));
    // Having exactly enough is not marked: 10 of 10 keeps the plain colour, 9 of 10 turns red.
    CntLabel->color = MyCnt < NeedCnt ? rgb(255, 0, 0) : Color();
}

// It is still there for the rest of the frame, so that the show behind it does not take the same key.
void GachaPopupBasePanel::Answer(Action<> answer) {
    destroy(object());
    // The chosen callback came in by value, so it outlives this. An empty CloseCB also keeps
    // onFrame from answering a second time.
    ConfirmCB = CloseCB = {};
    answer();
}

void GachaPopupBasePanel::onFrame() {
    if (CloseCB && input().released(Key::Escape)) Answer(CloseCB);
}

}  // namespace halvard
