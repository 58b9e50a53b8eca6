#pragma once

#include "client/widgets/parts/QuantityEntry.h"

namespace halvard {

class Label;

// The keypad in shops and storages that enters how many. Its screen sets the functions, then the numbers.
class UICommonCalculatorPanel : public Component {
public:
    Ref<Label> CurrentValueLabel;
    Ref<SceneObject> MinusButton, AddButton, AddButton10, AddButton100, AddButton1000;
    Ref<SceneObject> AllButton, ClearButton, BackSpaceButton;
    std::vector<Ref<SceneObject>> AddButtonLists;
    Ref<SceneObject> ConfirmButton, CloseButton;  // if there are any
    FIELDS(UICommonCalculatorPanel, CurrentValueLabel, MinusButton, AddButton, AddButton10, AddButton100,
           AddButton1000, AllButton, ClearButton, BackSpaceButton, AddButtonLists, ConfirmButton, CloseButton)

    // The first one is told of every change.
    void SetFunc(Action<> update) { UpdateAction = std::move(update); }
    void SetFunc(Action<> update, Action<> confirm, Action<> cancel);
    void SetData(int64_t value, int64_t min, int64_t max);
    void DataUpdate(int64_t next);  // within the limits
    int64_t GetValue() const { return entry_.Value; }
    void StartAnew() { entry_.StartsAnew = true; }  // with the next digit

    void onWake() override;

private:
    QuantityEntry entry_;
    Action<> UpdateAction, ConfirmCallBack, CancelCallBack;
};

}  // namespace halvard
