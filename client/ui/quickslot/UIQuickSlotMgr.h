#pragma once

// Uses and changes the quick slots, whose content the server keeps. Every change that it has accepted fires
// UIQuickSlotUpdateEvent. What the player is about to put into a slot is in QuickSlotGlobalData.

#include <optional>

#include "client/base/Singletons.h"
#include "engine/objects/Routine.h"

namespace halvard {

struct SlotContent;

class UIQuickSlotMgr : public Immortal<UIQuickSlotMgr> {
public:
    // Such a potion is drunk for as long as its slot is held, and shows no cool time.
    static constexpr bool IsQuickslotPotion(uint64_t itemTid) {
        return itemTid == 301010021 || itemTid == 301010121 || itemTid == 301010221;
    }
    // Whether a refusal for an item's cool time may be its own doing, which the player is not told.
    static bool IsNoItemCoolTimeMsg();

    // Automatic use goes on while the HUD shows.
    static void StartUpdateLoop();
    static void StopUpdateLoop();

    // The potion that is drunk at low health has a slot of its own.
    static constexpr uint32_t HpPotionSlotIndex = 9999;
    static uint32_t SelectHpPotionTid();  // 0 for none
    static void Slot_PotionChange(uint32_t itemTid);

    static void Slot_Delete(uint32_t slot);
    // One thing is automatic in all of its slots or in none.
    static void Slot_ItemChange(uint32_t slot, const SlotContent& content);
    static void Slot_AutoChange(uint32_t slot, const SlotContent& content, bool isAuto);
    static bool isChanging(uint32_t slot);  // the server's answer is still to come

    void Slot_Use(uint32_t slot);
    // A held slot is used again and again. Only one is held: the last.
    std::optional<uint32_t> PressSlotIndex() const { return held_; }
    void SetPressSlotIndex(uint32_t slot);
    void ResetPressSlotIndex();

    // For a second: one that fires by itself before the casting of a teleport shows would end it.
    void HoldBackSkills();

    void onFocus(bool hasFocus) override;

protected:
    void Init() override;

private:
    Routine UpdateLoop();
    void OnEventAutoUpdate();
    void Send_UseItem(uint32_t tid);
    void Send_UseSkill(uint32_t slot, uint32_t tid, bool isAuto);
    void endQuickPotion();

    RoutineHandle loop_;
    std::optional<uint32_t> held_;
    uint32_t FastPostionTid = 0;  // the quick potion that the server is using
    bool IsPressReset = false;    // the next step is left out
    // Until then, on the game's clock
    double SkillLockTime = 0, SkillHoldTime = 0, ItemLockTime = 0, ItemCoolTimeMsg = 0;
};

}  // namespace halvard
