#pragma once

// Rules and requests that screens share.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class eLocaleLanguage : int32_t;

namespace UILogic {

// What the player chose last: a region's id, or 0, and the language of all texts.
uint32_t GetLastRegionType();
eLocaleLanguage GetPlayerPrefabLanguageData();

// The world camera; full screens switch it off, and only the drawing stops.
void OnMainCameraEnable(bool enable);

// Whether the player's character fights; with true the player is told.
bool OnCharacterBattleCheck(bool showMessage);
// Ends the character's talk with an NPC, and its walk to one.
void EndNpcFunction();
void SetHudSubMoneyCloseAll();
void SleepModePanelCloseSetting();

// Back to the login screen. It ends a reconnect.
void GameLogout();

// Brings the player back into the world after the connection was lost. Does nothing while it goes on.
void GameReConnect();
bool IsReconnectTrying();
inline bool IsAutoGameMode = false;  // when it began, the character fought by itself
// Once the character is in the world again, or when there is no way back.
void StopAutoReconnect();

// What the player sees for a count of dungeon coins.
uint64_t ConvertDungeonCoinValue(uint64_t count);
uint32_t GetDungeonCoinDevideValue();  // the count that shows as one

// Whether the last day of using an item has passed.
bool isExpiredEndDate(Row<ItemLowData::ItemInfoInfo>);

}  // namespace UILogic
}  // namespace halvard
