#include "client/world/sound/SoundMgr.h"

#include <algorithm>

#include "engine/core/NotBuilt.h"
#include "engine/services/Preferences.h"

namespace halvard {

float SoundMgr::AllSoundVolume() {
    if (preferences().getInt("SettingPanel_SoundQualityAllMuteCheckBox") == 1) return 0;
    return std::clamp(float(preferences().getInt("SettingPanel_SoundQualityAllValue", 100)) / 100, 0.0f,
                      1.0f);
}

void SoundMgr::PlayTableSound(std::string_view /*key*/, eSoundLayer, bool /*isLoop*/) {
    NOT_BUILT("SoundMgr.PlayTableSound");
}

void SoundMgr::LocalPlayBGM(std::string_view /*folder*/, std::string_view /*clip*/) {
    NOT_BUILT("SoundMgr.LocalPlayBGM");
}

void SoundMgr::OnDefaultSoundDestroy() {
    NOT_BUILT("SoundMgr.OnDefaultSoundDestroy");
}

void SoundMgr::SetMute(bool /*mute*/) {
    NOT_BUILT("SoundMgr.SetMute");
}

void SoundMgr::SetLayer(eSoundLayer, bool /*play*/, bool /*pause*/) {
    NOT_BUILT("SoundMgr.SetLayer");
}

void SoundMgr::AllEffectSoundStop() {
    NOT_BUILT("SoundMgr.AllEffectSoundStop");
}

void SoundMgr::OnPlayItemInfoSound(Row<ItemLowData::ItemInfoInfo>) {
    NOT_BUILT("SoundMgr.OnPlayItemInfoSound");
}

void SoundMgr::OnPlayEquipmentInfoSound(bool /*isEquip*/, Row<EquipLowData::EquipInfoInfo>) {
    NOT_BUILT("SoundMgr.OnPlayEquipmentInfoSound");
}

void SoundMgr::OnPlayRuneInfoSound(bool /*isEquip*/) {
    NOT_BUILT("SoundMgr.OnPlayRuneInfoSound");
}

}  // namespace halvard
