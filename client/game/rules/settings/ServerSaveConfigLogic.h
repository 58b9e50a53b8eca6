#pragma once

// Settings that follow the character from one device to the next: the server keeps them as four texts. Only a
// text that has changed is sent, so a screen may save whenever it closes.

#include <cstdint>
#include <map>
#include <set>
#include <vector>

namespace halvard {

enum class eNpcPurchaseShopSaveType : uint32_t { Equip, Rune, ETC };

namespace ServerSaveConfigLogic {

// Those of combat and control, from and into Settings.h.
void SettingPanelSaveServerData();
void SettingPanelGetServerSaveData();

// How many of each ware of the NPC shop are bought automatically.
void SaveNpcShopItemAutoSetting(const std::map<uint32_t, int32_t>& SaveDataList);
std::map<uint32_t, int32_t> GetNpcShopItemAutoSetting();

// What is sold automatically: a bit for each type and grade.
int32_t GetNpcPurchaseShopAutoGradeBitData(eNpcPurchaseShopSaveType type, uint32_t Grade);
void SaveNpcPurchaseShopAutoGrade(int32_t SaveData);
bool GetNpcPurchaseShopAutoGrade(eNpcPurchaseShopSaveType type, uint32_t Grade);
bool iseNpcShopAutoSellCheckBoxCount();  // whether anything is

// What goes into the storage automatically.
void SaveStorageAutoSetting(const std::vector<uint32_t>& idxList);
std::set<uint32_t> GetStorageAutoSetting();

}  // namespace ServerSaveConfigLogic
}  // namespace halvard
