#pragma once

// Sounds by their keys in the sound table.

#include <cstdint>
#include <string_view>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

// Only the sounds of the current layer are heard, and those of All.
enum class eSoundLayer { None, InGame, UI, Direction, MonsterBattle, All, Max };

// What buttons of all screens sound like.
enum class eUISoundCommon { Confirm, Close, Cancel, Tab, CheckBox, Click };

namespace SoundMgr {

void PlayTableSound(std::string_view key, eSoundLayer, bool isLoop = false);
// Music that is packaged with the client.
void LocalPlayBGM(std::string_view folder, std::string_view clip);
// Ends all sounds but music, and forgets the clips that came from bundles.
void OnDefaultSoundDestroy();
void AllEffectSoundStop();
// For a while, whatever the player's settings say.
void SetMute(bool mute);
float AllSoundVolume();  // 0 to 1; 0 if the player has muted the game
void SetLayer(eSoundLayer, bool play, bool pause);

void OnPlayItemInfoSound(Row<ItemLowData::ItemInfoInfo> item);
void OnPlayEquipmentInfoSound(bool isEquip, Row<EquipLowData::EquipInfoInfo> piece);
void OnPlayRuneInfoSound(bool isEquip);

inline void PlayUISound(eUISoundCommon sound) {
    constexpr std::string_view keys[] = {"UI_ConfirmBtn", "UI_CloseBtn", "UI_CancelBtn",
                                         "UI_Tab",        "UI_CheckBox", "click"};
    PlayTableSound(keys[size_t(sound)], eSoundLayer::All);
}

}  // namespace SoundMgr
}  // namespace halvard
