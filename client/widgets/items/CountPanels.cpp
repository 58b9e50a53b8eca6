/*
 * Runs the popups that ask for a count or confirm one. The limits and the number live in entry_,
 * and DataUpdate is the way by which the derived popups change and redraw it. Confirming passes
 * the number to the CB that Opened stored, then closes. ItemDeletePanel also keeps the typed
 * digits in typed_, apart from the number shown.
 */
#include "client/widgets/items/CountPanels.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t kHowManyText = 91210610, kDeleteHowManyText = 91210611;

SCREEN(SelectCntPanel, "Popup/SelectCntPanel")
HINTS(SelectCntPanel, popup(440, {header(title(kHowManyText), "CancelButton2"),
                                  counter().holding({iconButton("DeleteButton", "icon_backspace").size(56)}),
                                  footer({numberPad()}), answers("CancelButton", "ConfirmButton")}))

SCREEN(ItemDeletePanel, "Popup/ItemDeletePanel")
HINTS(ItemDeletePanel, popup(440, {header(title(kDeleteHowManyText)), counter(), footer({numberPad()}),
                                   answers("CancelButton", "ConfirmButton")}))

SCREEN(ItemUsePanel, "Popup/ItemUsePanel")
HINTS(ItemUsePanel, popup(560, {paragraph("InfoLabel").lines(2), well({title("ItemCountLabel")}),
                                answers("CancelButton", "ConfirmButton")}))

static int64_t shownCount(uint64_t count) {
    // Counts come unsigned but the entry is signed, so a greater one is capped instead of turning
    // negative.
    return int64_t(std::min<uint64_t>(count, INT64_MAX));
}

void CountPanel::Init() {
    entry_.bindButtons(this);
    onClick(CancelButton, eUISoundCommon::Close, bind<&CountPanel::Close>(this));
    onClick(ConfirmButton, bind(this, [this] {
                // At 0 the button acts as a cancel: it has the closing sound, and CB is not
                // called.
                const bool isChosen = entry_.Value > 0;
                SoundMgr::PlayUISound(isChosen ? eUISoundCommon::Confirm : eUISoundCommon::Close);
                if (isChosen) CB(uint64_t(entry_.Value));
                Close();
            }));
}

void CountPanel::DataUpdate(int64_t next) {
    entry_.set(next);
    CurrentValueLabel->setText(std::to_string(entry_.Value));
}

void SelectCntPanel::Init() {
    CountPanel::Init();
    onClick(CancelButton2, eUISoundCommon::Close, bind<&SelectCntPanel::Close>(this));
    // Integer division drops the last digit, 125 becoming 12; the result still has to pass the
    // limits in DataUpdate.
    onClick(DeleteButton, "UI_Max", bind(this, [this] { DataUpdate(entry_.Value / 10); }));
}

void SelectCntPanel::Opened(const Arguments& asked) {
    entry_.MinCount = shownCount(asked.least);
    entry_.MaxCount = shownCount(asked.most);
    CB = asked.chosen;
    // Must follow the new limits, since DataUpdate fits the number to them.
    DataUpdate(entry_.MaxCount);
}

void ItemDeletePanel::Init() {
    CountPanel::Init();
    IsNotOpenSleepPanel = true;
    // A key's place in the list is its digit, so the third key types 2. Each handler captures its
    // own copy, taken before the count goes on.
    for (int digit = 0; const auto& key : AddButtonLists)
        onClick(key, "UI_Max", bind(this, [this, digit = digit++] { Type(typed_.withDigit(digit)); }));
    onClick(ClearButton, "Item_Drop_ETC", bind(this, [this] { Type(0); }));
    onClick(AllButton, "UI_Max", bind(this, [this] { Type(entry_.MaxCount); }));
}

void ItemDeletePanel::Opened(const Arguments& asked) {
    entry_ = typed_ = {.MinCount = 1, .MaxCount = shownCount(asked.most)};
    CB = asked.chosen;
    // Nothing is typed yet, while the number shown rises to the minimum of 1.
    Type(0);
}

void ItemDeletePanel::Type(int64_t number) {
    // A number above the most is shown as the most, but typing starts over: 45 with a most of 30
    // shows 30 and leaves typed_ at 0. Without typed_ the first digit would be appended to the 1
    // that is shown at the start.
    typed_.Value = number > entry_.MaxCount ? 0 : number;
    DataUpdate(number);
}

void ItemUsePanel::Init() {
    onClick(CancelButton, eUISoundCommon::Close, bind<&ItemUsePanel::Close>(this));
}

void ItemUsePanel::Opened(const Arguments& asked) {
    InfoLabel->setText(asked.question);
    ItemCountLabel->setText(std::to_string(asked.count));
    // Bound at each opening, because the handler carries the action of that opening.
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind(this, [this, confirmed = asked.confirmed] {
                confirmed();
                Close();
            }));
}

}  // namespace halvard
