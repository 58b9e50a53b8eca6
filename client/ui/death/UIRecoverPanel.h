/*
 * Declares the recovery panel and the row of its list. The panel makes a Data for each slot and
 * passes it to the row with the selected slot and a click action, so the row decides nothing
 * itself. A click comes back with that Data and changes the selection, and Refresh then redraws
 * everything from it.
 */
#pragma once

// Buys back what deaths have cost, and slots for more losses.

#include <optional>

#include "client/game/rules/death/Recovery.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UIItemIcon;
class UIMoneyIcon;
class UISimpleList;
class UIToggleTab;
enum class eRecoverEvent;

class UIRecoverItem : public Component {
public:
    enum class eItemState { None, Exp, Item, Lock };  // None: the slot is free

    struct Data {
        uint32_t SlotId = 0;  // from 1
        eItemState StateType = eItemState::None;
        // Empty for a free or locked slot.
        std::optional<Loss> loss;
    };

    std::vector<Ref<SceneObject>> StateObjects;  // by state
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> NameLabel, RemainDTLabel;
    Ref<SceneObject> SelectObject;
    FIELDS(UIRecoverItem, StateObjects, ItemIcon, NameLabel, RemainDTLabel, SelectObject)

    void SetData(const Data& data, uint32_t selectedSlot, Action<const Data&> click);
};

class UIRecoverPanel : public UIBasePanel {
public:
    Ref<UIToggleTab> ToggleTab;
    Ref<UISimpleList> SimpleList;
    // Refresh shows one of these at a time, by the state of the current offer.
    std::vector<Ref<SceneObject>> SelectButtons;  // by eSelectState
    Ref<SceneObject> TweenObject, CloseButton, FreeButton, CashButton, FlorinButton;
    Ref<Label> FreeCntLabel;
    Ref<UIMoneyIcon> CashMoneyIcon, FlorinMoneyIcon;
    FIELDS(UIRecoverPanel, ToggleTab, SimpleList, SelectButtons, TweenObject, CloseButton, FreeButton,
           CashButton, FlorinButton, FreeCntLabel, CashMoneyIcon, FlorinMoneyIcon)

    void Refresh();

    void Init() override;
    void LateInit() override;
    void Close() override;
    void onEnable() override;

private:
    using eSelectState = RecoveryOffer::eSelectState;

    void OnLosses(eRecoverEvent event);
    void OnEventToggleTab(int32_t tab);
    void OnEventClickItem(const UIRecoverItem::Data& row);
    void OnEventRecoverButton(eSelectState way);
    void Recover(const Loss& loss, eSelectState way);
    void ExtendSlot();

    std::vector<UIRecoverItem::Data> GetDatas() const;
    void ShowOffer();
    std::optional<Loss> selectedLoss() const;
    void Deselect();

    // Decides which losses the list, the offer and the purchase of slots deal with.
    eLossType CurrentMenuType = eLossType::Exp;
    // Belongs to the open tab, as both types number their slots from 1.
    uint32_t SelectSlot = 0;  // 0: none
};

}  // namespace halvard
