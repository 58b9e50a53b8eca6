/*
 * Holds one shared set of tuning values that Load replaces as a whole. The rim lights for hits,
 * criticals, polymorph and HP have a start and an end for both power and intensity, and a
 * duration; those of the two tiers have one power and one intensity. Most numbers start at zero,
 * but the audio count and the sonar pulse start with values of their own.
 */
#pragma once

// How units light up and dissolve, and other looks of the whole game, as the content sets them. Times are
// seconds.

#include <cstdint>

#include "client/base/Singletons.h"
#include "engine/core/Math.h"

namespace halvard {

struct GlobalGameParameterSettings : Singleton<GlobalGameParameterSettings> {
    Color HitRimLightColor, CriticalRimLightColor, PolymorphRimLightColor, HPRimLightColor;
    float HitRimStartPower = 0, HitRimEndPower = 0, HitRimStartIntensity = 0, HitRimEndIntensity = 0,
          HitRimDuration = 0;
    float CriticalRimStartPower = 0, CriticalRimEndPower = 0, CriticalRimStartIntensity = 0,
          CriticalRimEndIntensity = 0, CriticalRimDuration = 0;
    float PolymorphRimStartPower = 0, PolymorphRimEndPower = 0, PolymorphRimStartIntensity = 0,
          PolymorphRimEndIntensity = 0, PolymorphRimDuration = 0;
    float HPRimStartPower = 0, HPRimEndPower = 0, HPRimStartIntensity = 0, HPRimEndIntensity = 0,
          HPRimDuration = 0;

    Color AppearanceDissolveColor, DeathDissolveColor;
    float AppearanceDissolveDuration = 0, DeathDissolveDuration = 0;

    Color FiveTierRimLightColor, SixTierRimLightColor;
    float FiveTierRimPower = 0, FiveTierRimIntensity = 0, SixTierRimPower = 0, SixTierRimIntensity = 0;

    // Starts at 10 and not at 0, so there is a count to go by before Load and without content.
    int32_t MaxSimultaneousOutputAudioCount = 10;

    // Load puts these defaults back before it reads, so values from an earlier load do not linger
    // when the content is gone.
    Color SonarPulseColor{0, 1, 1, 1};
    float SonarPulseSpeed = 35, SonarPulseAmplitude = 0.5f, SonarPulseExponent = 20, SonarPulseDuration = 1;

    // Names every data member above; a new setting needs an entry here as well as its member.
    FIELDS(GlobalGameParameterSettings, HitRimLightColor, CriticalRimLightColor, PolymorphRimLightColor,
           HPRimLightColor, HitRimStartPower, HitRimEndPower, HitRimStartIntensity, HitRimEndIntensity,
           HitRimDuration, CriticalRimStartPower, CriticalRimEndPower, CriticalRimStartIntensity,
           CriticalRimEndIntensity, CriticalRimDuration, PolymorphRimStartPower, PolymorphRimEndPower,
           PolymorphRimStartIntensity, PolymorphRimEndIntensity, PolymorphRimDuration, HPRimStartPower,
           HPRimEndPower, HPRimStartIntensity, HPRimEndIntensity, HPRimDuration, AppearanceDissolveColor,
           DeathDissolveColor, AppearanceDissolveDuration, DeathDissolveDuration, FiveTierRimLightColor,
           SixTierRimLightColor, FiveTierRimPower, FiveTierRimIntensity, SixTierRimPower, SixTierRimIntensity,
           MaxSimultaneousOutputAudioCount, SonarPulseColor, SonarPulseSpeed, SonarPulseAmplitude,
           SonarPulseExponent, SonarPulseDuration)

    static void Load();  // without content the values above hold
};

}  // namespace halvard
