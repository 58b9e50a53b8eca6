#pragma once

// Spare cards of one grade are laid into groups, by hand or all at once, and composed into new ones.

#include "client/game/rules/cards/ComposeSlots.h"
#include "client/ui/cards/CardGroup_Base.h"
#include "engine/objects/Routine.h"

namespace halvard {

class CardComposeGroup;
class CardGrid;
class CardItem;
class RedDotObject_Code;

class CardGroup_Compose : public CardGroup_Base {
public:
    Ref<CardGrid> Cards;
    std::vector<Ref<CardComposeGroup>> Groups;
    Ref<SceneObject> ButtonAllClear, ButtonAtutoRegister, ButtonCompose, ButtonMileage;
    Ref<RedDotObject_Code> RedDotObjectPaging;
    FIELDS(CardGroup_Compose, Cards, Groups, ButtonAllClear, ButtonAtutoRegister, ButtonCompose,
           ButtonMileage, RedDotObjectPaging)

    void OnChangeGroup() override;
    void Init() override;
    void Refresh() override;

private:
    void SelectReset();
    void SlotUpdate();
    void FillCard(const CardData& card, CardItem& item);
    void OnClickCardItem(const CardData& card, CardItem& item);
    void OnEventCardSlotClick(uint32_t tid);
    void OnEventAutoRegister();
    void OnEventCompose();
    void OnEventMileage();
    Routine Compose();

    std::optional<ComposeSlots> slots_;  // from Init on
    uint32_t SelectTid = 0;              // the card touched last
    bool IsResetScroll = false;
    RoutineHandle composing_;
    double ClickTime = -1;  // of the last accepted press
};

}  // namespace halvard
