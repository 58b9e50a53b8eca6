/*
 * Declares a popup that shows gains, and the row component for a single gain. An opener passes
 * Arguments, which hold one server reply and, for a quest, the experience as well. Both CreateItem
 * and the rows work with ItemData, so the kind of reply doesn't matter to them.
 */
#pragma once

// What the player has just received. Without anything to show it closes.

#include <variant>

#include "client/base/Event.h"
#include "client/net/protocol/forward/gacha.h"
#include "client/net/protocol/forward/guild.h"
#include "client/net/protocol/forward/inventory.h"
#include "client/net/protocol/forward/quests.h"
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
        // Has no default of its own: left out of a braced list, it becomes Polymorph, the first
        // value.
        eItemType ItemType;
        uint32_t Tid = 0;
        uint64_t Cnt = 0;
        uint32_t Enchant = 0, CharacterLevel = 0;
    };

    struct Arguments {
        // One reply at a time. Untouched, it holds a null Rec<ResUseItem>, the first alternative,
        // so the order of the types matters.
        std::variant<Rec<ResUseItem>, Rec<ResQuestComplete>, Rec<ResGuildAttendance>,
                     Rec<ResEquipGachaSelectBonus>>
            reply = {};
        uint64_t exp = 0, guildExp = 0;  // of a quest
        uint32_t levelBefore = 0;
    };

    Ref<SceneObject> CloseButton, EffectObj;
    Ref<ScrollView> View;
    Ref<UISimpleList> Items;
    Ref<Label> AttendNumberLabel;
    FIELDS(UIItemPopupPanel, CloseButton, EffectObj, View, Items, AttendNumberLabel)

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);
    void onDisable() override;

private:
    void CreateItem(const std::vector<ItemData>& gains);
};

class UIItemPopupItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    // The type needs its namespace here because the field of the same name hides it inside the
    // class.
    Ref<halvard::CardItem> CardItem;
    FIELDS(UIItemPopupItem, ItemIcon, CardItem)

    void Init(const UIItemPopupPanel::ItemData& gain);
};

}  // namespace halvard
