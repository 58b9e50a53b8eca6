#pragma once

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/parts/QuantityEntry.h"

namespace halvard {

class Label;
class UIItemIcon;

// Asks how many of an item to delete. Arguments: the item as UIItemIcon::Data, how many there are, and an
// Action<uint64_t> that gets the answer. It stays open until its caller closes it.
class UIDeletePanel : public UIBasePanel {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> CurrentValueLabel;
    Ref<SceneObject> MinusButton, AddButton, AllButton, ClearButton;
    std::vector<Ref<SceneObject>> AddButtonLists;
    Ref<SceneObject> CancelButton, DeleteButton;
    FIELDS(UIDeletePanel, ItemIcon, CurrentValueLabel, MinusButton, AddButton, AllButton, ClearButton,
           AddButtonLists, CancelButton, DeleteButton)

    void DataUpdate(int64_t next);  // within the limits

    void Init() override;
    void LateInit() override;

private:
    void OnEventDeleteButton();

    QuantityEntry entry_{.MinCount = 1, .MaxCount = 1};
    Action<uint64_t> ConfirmAction;
};

}  // namespace halvard
