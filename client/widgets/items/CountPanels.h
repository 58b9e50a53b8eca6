#pragma once

// Popups that ask for a count, or confirm one.

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/parts/QuantityEntry.h"

namespace halvard {

class Label;

// A count with its keypad. Confirming hands it over, unless it is 0, and closes the popup.
class CountPanel : public UIBasePanel {
public:
    Ref<Label> CurrentValueLabel;
    Ref<SceneObject> MinusButton, AddButton, AllButton, ClearButton;
    std::vector<Ref<SceneObject>> AddButtonLists;
    Ref<SceneObject> CancelButton, ConfirmButton;
    FIELDS(CountPanel, CurrentValueLabel, MinusButton, AddButton, AllButton, ClearButton, AddButtonLists,
           CancelButton, ConfirmButton)

    void DataUpdate(int64_t next);  // within the limits
    void AddCnt(int64_t step) { DataUpdate(entry_.plus(step)); }
    void MinusCnt(int64_t step) { AddCnt(-step); }

    void Init() override;

protected:
    QuantityEntry entry_;
    Action<uint64_t> CB;
};

// Begins at the most; digits are appended to what it shows. Arguments: the least, the most, an
// Action<uint64_t>.
class SelectCntPanel : public CountPanel {
public:
    Ref<SceneObject> DeleteButton, CancelButton2;  // the first takes the last digit away
    FIELDS(SelectCntPanel, DeleteButton, CancelButton2)

    void Init() override;
    void LateInit() override;
};

// Begins at 1; digits make a number of their own. Arguments: the most, an Action<uint64_t>.
class ItemDeletePanel : public CountPanel {
public:
    void Init() override;
    void LateInit() override;

private:
    void Type(int64_t number);

    QuantityEntry typed_;
};

// Arguments: a text, one that is not read, the count, and an Action<> for confirming.
class ItemUsePanel : public UIBasePanel {
public:
    Ref<Label> InfoLabel, ItemCountLabel;
    Ref<SceneObject> CancelButton, ConfirmButton;
    FIELDS(ItemUsePanel, InfoLabel, ItemCountLabel, CancelButton, ConfirmButton)

    void LateInit() override;
};

}  // namespace halvard
