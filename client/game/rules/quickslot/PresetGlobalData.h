/*
 * Holds a player's potion choice in the saved data of LocalDataBase, beside a flag that is not
 * among the saved fields.
 */
#pragma once

#include "client/game/rules/local/LocalDataBase.h"

namespace halvard {

struct PresetSaveData {
    bool IsHpPotionAuto = false;
    uint32_t HpPotionTid = 0;
    FIELDS(PresetSaveData, IsHpPotionAuto, HpPotionTid)
};

class PresetGlobalData : public LocalDataBase<PresetSaveData> {
public:
    bool IsCheckRecoverPanel = false;  // the player has seen what can be recovered

    bool GetHpPotionAuto() { return GetData().IsHpPotionAuto; }
    uint32_t GetHpPotionTid() { return GetData().HpPotionTid; }
    void SaveHpPotionAuto(bool isAuto, uint32_t inHpPotionTid) {
        // Saves only on a real change, so a caller may pass the current values again at no cost.
        if (isAuto == GetHpPotionAuto() && inHpPotionTid == GetHpPotionTid()) return;
        GetData() = {isAuto, inHpPotionTid};
        Save();
    }
    // The saved choice stays.
    void Clear() { IsCheckRecoverPanel = false; }
};

}  // namespace halvard
