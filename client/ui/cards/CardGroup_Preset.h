#pragma once

// One card for each of the character's presets. The player chooses a card and a preset, in any order.

#include "client/game/rules/cards/CardPresets.h"
#include "client/ui/cards/CardGroup_Base.h"
#include "engine/objects/Routine.h"

namespace halvard {

class CardDescription;
class CardGrid;
class CardItem;
class Label;
struct CardData;

class UIPolymorphGroup_PresetSlot : public Component {
public:
    struct Data {
        UILogic::eCardType CardType = UILogic::eCardType::Max;
        uint32_t Tid = 0;
        bool IsSlotSelect = false;
        bool IsCardSelect = false;  // a card is chosen that could go here
    };

    Ref<SceneObject> SelectObject, NumSpriteOn;
    Ref<Label> NumLabel, NameLabel, StateLabel;
    Ref<CardItem> CardSlot;
    FIELDS(UIPolymorphGroup_PresetSlot, SelectObject, NumSpriteOn, NumLabel, NameLabel, StateLabel, CardSlot)

    void SetData(const Data& data);
};

class CardGroup_Preset : public CardGroup_Base {
public:
    Ref<CardGrid> Cards;
    std::vector<Ref<UIPolymorphGroup_PresetSlot>> SlotArr;  // by preset
    Ref<SceneObject> AutoRegisteButton, AllUnRegisteButton, NoticeSelectCardInfo;
    Ref<CardDescription> SelectInfo;
    FIELDS(CardGroup_Preset, Cards, SlotArr, AutoRegisteButton, AllUnRegisteButton, NoticeSelectCardInfo,
           SelectInfo)

    void Init() override;
    void Refresh() override;

private:
    static constexpr uint32_t none = UINT32_MAX;

    void ClearData();
    void FillCard(const CardData& card, CardItem& item) const;
    void OnClickCardItem(const CardData& card, CardItem& item);
    void OnClickSlot(uint32_t preset);
    void Put(uint32_t preset, uint32_t card, const Ref<CardItem>& shining);
    void PutAll(std::vector<PresetChoice> choices, const Ref<CardItem>& shining = nullptr);
    Routine PutOneByOne(std::vector<PresetChoice> choices, Ref<CardItem> shining);

    uint32_t SelectTid = 0, LastSelectTid = 0;  // the chosen card, and the one that is described
    uint32_t SelectSlotId = none;
    bool IsSelectReset = true;
    RoutineHandle putting_;  // meanwhile no click counts
};

}  // namespace halvard
