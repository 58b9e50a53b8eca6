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

static int64_t countIn(const Arg& argument) {
    return int64_t(std::min<uint64_t>(argument.get<uint64_t>(), INT64_MAX));
}

void CountPanel::Init() {
    entry_.bindButtons(this);
    onClick(CancelButton, eUISoundCommon::Close, bind<&CountPanel::Close>(this));
    onClick(ConfirmButton, bind(this, [this] {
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
    onClick(DeleteButton, "UI_Max", bind(this, [this] { DataUpdate(entry_.Value / 10); }));
}

void SelectCntPanel::LateInit() {
    CountPanel::LateInit();
    if (parameters.empty()) return;
    entry_.MinCount = countIn(at(parameters, 0));
    entry_.MaxCount = countIn(at(parameters, 1));
    CB = at(parameters, 2).get<Action<uint64_t>>();
    DataUpdate(entry_.MaxCount);
}

void ItemDeletePanel::Init() {
    CountPanel::Init();
    IsNotOpenSleepPanel = true;
    for (int digit = 0; const auto& key : AddButtonLists)
        onClick(key, "UI_Max", bind(this, [this, digit = digit++] { Type(typed_.withDigit(digit)); }));
    onClick(ClearButton, "Item_Drop_ETC", bind(this, [this] { Type(0); }));
    onClick(AllButton, "UI_Max", bind(this, [this] { Type(entry_.MaxCount); }));
}

void ItemDeletePanel::LateInit() {
    CountPanel::LateInit();
    if (parameters.empty()) return;
    entry_ = typed_ = {.MinCount = 1, .MaxCount = countIn(at(parameters, 0))};
    CB = at(parameters, 1).get<Action<uint64_t>>();
    Type(0);
}

void ItemDeletePanel::Type(int64_t number) {
    typed_.Value = number > entry_.MaxCount ? 0 : number;
    DataUpdate(number);
}

void ItemUsePanel::LateInit() {
    UIBasePanel::LateInit();
    onClick(CancelButton, eUISoundCommon::Close, bind<&ItemUsePanel::Close>(this));
    if (parameters.empty()) return;
    InfoLabel->setText(at(parameters, 0).get<std::string>());
    ItemCountLabel->setText(std::to_string(at(parameters, 2).get<int64_t>()));
    onClick(ConfirmButton, eUISoundCommon::Confirm,
            bind(this, [this, act = at(parameters, 3).get<Action<>>()] {
                act();
                Close();
            }));
}

}  // namespace halvard
