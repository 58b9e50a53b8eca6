#pragma once

// One quick slot of the bar. A tap uses it or puts the chosen thing into it, a long press uses it again and
// again, and a swipe up or down switches its automatic use.

#include "client/ui/quickslot/SlotContent.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace halvard {

class CoolTimeSweep;
class Label;
class UIItemIcon;

class UIQuickSlotItemNew : public Component {
public:
    Ref<SceneObject> EnableObject, EquipState, AutoSprite, AutoUseFrame, DisableSprite, SelectObject,
        DeleteQuickSlotButton;
    Ref<UIItemIcon> ItemIcon;
    Ref<CoolTimeSweep> CoolTimeSprite;
    Ref<Label> CoolTimeLabel, UniqueItemLabel;
    FIELDS(UIQuickSlotItemNew, EnableObject, EquipState, AutoSprite, AutoUseFrame, DisableSprite,
           SelectObject, DeleteQuickSlotButton, ItemIcon, CoolTimeSprite, CoolTimeLabel, UniqueItemLabel)

    // Shows that slot as it is now. It has the server empty one whose item is gone, and switch off a locked
    // one.
    void UpdateSlotData(uint32_t slot);
    uint32_t SlotIndex() const { return slot_; }
    bool IsQuickPotionItem() const { return content_.isQuickPotion(); }
    void Tutorial_AutoSetting();  // switches its automatic use on, as a swipe does

    void onWake() override;
    void onDisable() override { EndPress(); }
    void onLateFrame() override;

private:
    bool showContent();  // false if there is nothing to show
    bool showItem(const ItemObject& thing);
    void showSelection();
    void showExpiry();
    void showDrunk(uint32_t potion);
    void raise(bool isRaised);

    void Tap();
    void Delete();
    void Press(Ref<SceneObject>, bool isDown);
    Routine Hold();
    void EndPress();
    void Swipe(Ref<SceneObject>, Vec2 by);
    void EndSwipe(Ref<SceneObject>);
    Routine SwitchToAuto();

    uint32_t slot_ = 0;
    SlotContent content_;
    bool isAuto_ = false, canBeAuto_ = false, IsLock = false;
    DateTime UniqueItemExpireDt;
    RoutineHandle hold_;
    bool IsRealPress = false;
    float swiped_ = 0;  // pixels up and down
};

}  // namespace halvard
