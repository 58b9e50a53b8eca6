#pragma once

// Music, ambience and effects, mostly by their rows in the sound table. What is missing plays nothing.

#include <cstdint>
#include <string_view>

#include "client/data/tables/Forward.h"
#include "engine/objects/Object.h"

namespace halvard {

class SceneObject;

// Only the sounds of the current layer are heard, and the effects of All. Music asked for on another layer
// waits for it.
enum class eSoundLayer { None, InGame, UI, Direction, MonsterBattle, All, Max };

// A layer plays one music and one ambience at a time, and each effect or alarm once.
enum class eSoundBundleType { BGM, AMB, Effect, Alarm, Max };

// What buttons of all screens sound like.
enum class eUISoundCommon { Confirm, Close, Cancel, Tab, CheckBox, Click };

namespace SoundMgr {

// Only effects heed isLoop: music and ambience always loop, alarms never.
void PlayTableSound(std::string_view key, eSoundLayer, bool isLoop = false);
void PlayTableSound(uint32_t tid, eSoundLayer, bool isLoop = false);
void PlayTableSound(Row<SoundLowData::SoundInfo>, eSoundLayer, bool isLoop = false);
// On whichever of the two is current.
void PlayTableSound_DualLayout(std::string_view key, eSoundLayer, eSoundLayer, bool isLoop = false);
void PlayUISound(eUISoundCommon);
// Of a unit, if it is near the main character.
void PlayInGameSound(const Ref<SceneObject>& owner, uint32_t tid, bool isLoop = false);
void PlayBGM(std::string_view bundle, std::string_view key);
// Without a row. It starts at `volume`; when the settings change it gets its share of `baseVolume`.
void PlaySound(eSoundLayer, eSoundBundleType, std::string_view key, std::string_view file,
               std::string_view bundle, float volume, bool isLoop, float baseVolume);

// Clips that are packaged with the client; they play whichever layer is current.
void LocalPlayBGM(std::string_view folder, std::string_view clip);
void PlaySoundForResource(std::string_view file, eSoundLayer, uint32_t tableVolume, bool isLoop = false);

void OnPlayEquipmentInfoSound(bool isEquip, Row<EquipLowData::EquipInfoInfo>);
void OnPlayItemInfoSound(Row<ItemLowData::ItemInfoInfo>);
void OnPlayRuneInfoSound(bool isEquip);

void StopSound(std::string_view key, eSoundLayer);
void StopBGM();  // of the current layer
void StopAMB();
void AllEffectSoundStop();  // all but music
void StopAllSound();
// Ends the layers that have no music, and forgets all clips but those of music.
void OnDefaultSoundDestroy();

// `play` starts the new layer's music and ambience; those of the old one are paused, or else stopped.
void SetLayer(eSoundLayer, bool play, bool pause);
void SetPrevLayer(bool play, bool pause);
void SetShopLayer(eSoundLayer);  // until PrevShopLayer
void PrevShopLayer();
eSoundLayer CurrentSoundLayer();

// From 0 to 1, as the player's sliders and mute boxes say. What plays follows them by itself.
float AllSoundVolume();
float BgmSoundVolume();
float EffectSoundVolme();
float EnvironmentVolume();
inline float AlarmSoundVolume() {
    return AllSoundVolume();
}
float GetTableSoundVolume(uint32_t tableVolume);  // 200 is full

// For a while, whatever the player's settings say.
void SetMute(bool mute);

// The volumes of the sounds that motions play themselves, in the field and in the monster arena.
float FxVolumeScale();
float DirectionVolumeScale();

}  // namespace SoundMgr
}  // namespace halvard
