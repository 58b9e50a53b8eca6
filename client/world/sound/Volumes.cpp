// The volumes as the player has set them.

#include <algorithm>

#include "client/game/rules/settings/Settings.h"
#include "client/services/SoundMgr.h"

namespace halvard {
namespace {

// A ticked mute box wins over the slider. Otherwise percent becomes a share held between 0 and 1:
// 80 gives 0.8, and 150 gives 1.
float sliderValue(Setting percent, Setting muteBox) {
    return get(muteBox) == 1 ? 0 : std::clamp(float(get(percent)) / 100, 0.f, 1.f);
}

}  // namespace

float SoundMgr::AllSoundVolume() {
    return sliderValue(Setting::SoundQualityAllValue, Setting::SoundQualityAllMuteCheckBox);
}

// The overall slider scales this one: 0.8 overall and 0.5 for music give 0.4.
float SoundMgr::BgmSoundVolume() {
    return AllSoundVolume() *
           sliderValue(Setting::SoundQualityBackGroundValue, Setting::SoundQualityBackGroundMuteCheckBox);
}

float SoundMgr::EffectSoundVolme() {
    return AllSoundVolume() *
           sliderValue(Setting::SoundQualityEffectValue, Setting::SoundQualityEffectMuteCheckBox);
}

float SoundMgr::EnvironmentVolume() {
    return AllSoundVolume() *
           sliderValue(Setting::SoundQualityEnvironmentValue, Setting::SoundQualityEnvironmentMuteCheckBox);
}

// A table value of 200 is full volume: 100 gives 0.5, and 300 is cut to 1.
float SoundMgr::GetTableSoundVolume(uint32_t tableVolume) {
    return std::min(float(tableVolume) / 200, 1.f);
}

// Silent in every layer but the field's, whatever the slider says.
float SoundMgr::FxVolumeScale() {
    return CurrentSoundLayer() == eSoundLayer::InGame ? EffectSoundVolme() : 0;
}

float SoundMgr::DirectionVolumeScale() {
    return CurrentSoundLayer() == eSoundLayer::MonsterBattle ? EffectSoundVolme() : 0;
}

}  // namespace halvard
