#pragma once

// The slot of every grid of owned things. It follows its record by itself and opens the details when it is
// held. What a tap does is up to the screen:
//
//     slot->Init(index, unlocked, things[index], InvenObject::eInitState::Inventory);
//     onClick(slot->object(), bind(this, [this, key = slot->key()] { Choose(key); }));

#include "client/game/rules/items/ItemKey.h"
#include "client/widgets/items/ItemPicture.h"

namespace halvard {

class CoolTimeSweep;
class ItemChoice;
class Label;
class RedDotObject_Paging;
class SelectItemData;
struct InventorySlotData;

class InvenObject : public ItemPicture {
public:
    // Who shows it. That decides its badge, and whether it tells what a second tap does.
    enum class eInitState {
        None,
        Inventory,
        Storage,
        NpcShop,
        Enchant_Normal,
        Enchant_Attribute,
        Enchant_Rune,
        JewelEquip,
        Enchant_Awaken,
        Enchant_Option_Change
    };

    Ref<SceneObject> LockSprite, BlockObject;  // the slot is not bought yet; it is only a filler
    Ref<SceneObject> LockObject, EquipPanel, AppraiseGroup, NotUseItemPanel, UniqueItemObject;
    Ref<SceneObject> SelectSprite, UseItemCheckPanel, EmptyItemCountPanel, PresetCheckBox;
    std::vector<Ref<Sprite>> PresetMarks;
    Ref<Label> ItemCountLabel, EnchantLabel, UseItemCheckLabel, UniqueItemLabel;
    Ref<CoolTimeSweep> CoolTimeSprite;
    Ref<Sprite> FillSprite;
    Ref<RedDotObject_Paging> RedDotIcon;
    FIELDS(InvenObject, LockSprite, BlockObject, LockObject, EquipPanel, AppraiseGroup, NotUseItemPanel,
           UniqueItemObject, SelectSprite, UseItemCheckPanel, EmptyItemCountPanel, PresetCheckBox,
           PresetMarks, ItemCountLabel, EnchantLabel, UseItemCheckLabel, UniqueItemLabel, CoolTimeSprite,
           FillSprite, RedDotIcon)

    // What it shows; all else about the thing is told by lowMainObject.
    ItemObject MainObject;
    LowMainObject lowMainObject;
    int32_t Slot = 0;
    eInitState InitState = eInitState::None;
    uint64_t Cnt = 0;  // what is left after the choice
    ItemKey key() const { return ItemKey::of(lowMainObject); }

    // All marks go. An empty slot from CurrentInvenMaxSlot on is locked.
    void Init(int32_t slot, int32_t CurrentInvenMaxSlot, const ItemObject& object, eInitState state);
    void InitStorage(int32_t SlotIndex, int32_t ItemCount, int32_t MaxInvenCount, int32_t CurrentInvenMaxSlot,
                     const ItemObject& object);
    // These two come after those. The marks of the data show, and the four setters below write them back.
    void Init(const Rec<InventorySlotData>& data);
    void InitSelectItemData(const SelectItemData* choice);
    void ShowChoice(const ItemChoice& choice);  // what that leaves of its thing; grey if it is nothing
    void Clear() { Init(0, 1, {}, eInitState::None); }
    void ValueUpdate();

    void SetSelect(bool isOn);
    void SetUseCheck(bool isOn);
    void SetLock(bool isOn);
    void SetEmptyItemCountCheck(bool isOn);
    void SetEquip(bool isOn);
    void SetCount(uint64_t count);
    void SetTooltipMainPosition(bool isOn) { isTooltipMainPosition_ = isOn; }
    void EnableItemFrameSprite(bool isOn);
    void BlockObjectActive(bool isOn);
    void CharacterInfoRuneSetting();  // from now on nothing shows but a rune

    // Classes are bits. The check marks what they cannot use; without any it takes the character's.
    bool UseClass(uint32_t classes) const { return (lowMainObject.UseClass() & classes) != 0; }
    void UseClassCheck(uint32_t classes);
    void UseClassCheck();

    bool IsCoolTime() const;
    void StartCoolTime(float total, float remaining);

    void onWake() override;

private:
    template <eItemType kind>
    void Follow(uint64_t number);
    void ShowCount();
    void ShowPresets();
    void ShowBadge();
    void ShowExpiry();
    void OpenDetails();

    Rec<InventorySlotData> slotData_;
    std::optional<uint64_t> chosen_;  // how many
    bool isTooltipMainPosition_ = false, showsOnlyRune_ = false;
};

}  // namespace halvard
