#pragma once

// All accessories of the preset with their jewels, what these grant together, and the jewels of the bag.

#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"

namespace halvard {

class InvenObject;
class ItemGrid;
class JewelManagerGrid;
class Label;
class UISimpleList;
class Widget;

class JewelManagerInfoItem : public Component {
public:
    Ref<Label> TypeLabel, ValueLabel;
    FIELDS(JewelManagerInfoItem, TypeLabel, ValueLabel)

    void Init(const UIFormula::StatInfoData& stat);
};

class JewelManagerPanel : public UIBasePanel {
public:
    std::vector<Ref<JewelManagerGrid>> JewelItems;
    Ref<UISimpleList> JewelInfoTopItems, JewelInfoBottomItems;  // of all accessories, and of the chosen one
    Ref<Label> TopNoticeLabel, BottomNoticeLabel, ItemNameLabel;
    Ref<Widget> ItemNameBubble;
    Ref<ItemGrid> Slots;
    Ref<SceneObject> CancelButton;
    FIELDS(JewelManagerPanel, JewelItems, JewelInfoTopItems, JewelInfoBottomItems, TopNoticeLabel,
           BottomNoticeLabel, ItemNameLabel, ItemNameBubble, Slots, CancelButton)

    void Init() override;
    void LateInit() override;

private:
    void Refresh();
    void DataClear();  // nothing is chosen any more
    void CreateInvenItem();
    void InfoUpdate();

    // A socket: the first tap chooses it, the second one empties it.
    void OnEventClick(int32_t group, int32_t socket);
    void OnEventDoubleClick(const JewelManagerGrid& row, int32_t socket);
    void OnEventAllUnEquip(int32_t group);
    Ref<JewelManagerGrid> rowOf(int32_t group) const;

    // A jewel: the first tap tells its name, the second one sets it into the chosen accessory.
    void FillSlot(size_t index, InvenObject& slot);
    void TapSlot(InvenObject& slot);
    void Equip(const Rec<JewelInfo>& jewel);
    Routine ShowItemNamePanel();
    void HideItemNamePanel();

    int32_t selectGrid_ = -1, selectSlot_ = -1;
    ItemKey marked_;
    std::vector<ItemObject> jewels_;
    int32_t unlocked_ = 0;
    RoutineHandle bubble_, fading_;
};

}  // namespace halvard
