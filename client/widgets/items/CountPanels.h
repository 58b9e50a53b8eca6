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

// Begins at the most; digits are appended to what it shows.
class SelectCntPanel : public CountPanel {
public:
    struct Arguments {
        uint64_t least = 0, most = 0;
        Action<uint64_t> chosen = {};
    };

    Ref<SceneObject> DeleteButton, CancelButton2;  // the first takes the last digit away
    FIELDS(SelectCntPanel, DeleteButton, CancelButton2)

    void Init() override;
    void Opened(const Arguments& asked);
};

// Begins at 1; digits make a number of their own. Nothing in the game uses it yet.
class ItemDeletePanel : public CountPanel {
public:
    struct Arguments {
        uint64_t most = 0;
        Action<uint64_t> chosen = {};
    };

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Type(int64_t number);

    QuantityEntry typed_;
};

// Nothing in the game uses it yet.
class ItemUsePanel : public UIBasePanel {
public:
    struct Arguments {
        std::string question;
        uint64_t count = 0;
        Action<> confirmed = {};
    };

    Ref<Label> InfoLabel, ItemCountLabel;
    Ref<SceneObject> CancelButton, ConfirmButton;
    FIELDS(ItemUsePanel, InfoLabel, ItemCountLabel, CancelButton, ConfirmButton)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
