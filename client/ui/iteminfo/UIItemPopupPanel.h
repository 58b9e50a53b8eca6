#pragma once

// What the player has just received. Arguments: a Rec<ResUseItem> or Rec<ResGuildAttendance>; or a
// Rec<ResQuestComplete>, its experience, its guild experience and the level before. Without anything to show
// it closes.

#include "client/base/Event.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class CardItem;
class Label;
class ScrollView;
class UIItemIcon;
class UISimpleList;

EVENT(UIItemPopupPanelClose)

class UIItemPopupPanel : public UIBasePanel {
public:
    enum class eItemType {
        Polymorph,
        PolymorphReady,
        Pet,
        PetReadyInfo,
        Rune,
        Jewel,
        Item,
        Equipment,
        Exp,
        GuildExp
    };
    struct ItemData {
        eItemType ItemType;
        uint32_t Tid = 0;
        uint64_t Cnt = 0;
        uint32_t Enchant = 0, CharacterLevel = 0;
    };

    Ref<SceneObject> CloseButton, EffectObj;
    Ref<ScrollView> View;
    Ref<UISimpleList> Items;
    Ref<Label> AttendNumberLabel;
    FIELDS(UIItemPopupPanel, CloseButton, EffectObj, View, Items, AttendNumberLabel)

    void Init() override;
    void LateInit() override;
    void onDisable() override;

private:
    void CreateItem(const std::vector<ItemData>& gains);
};

class UIItemPopupItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<halvard::CardItem> CardItem;
    FIELDS(UIItemPopupItem, ItemIcon, CardItem)

    void Init(const UIItemPopupPanel::ItemData& gain);
};

}  // namespace halvard
