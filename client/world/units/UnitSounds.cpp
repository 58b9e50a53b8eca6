/*
 * Picks and starts the sounds of one unit. Voices are played on demand from the unit's data rows,
 * while update looks after ambience about twice a second. Each Ambience remembers the row it
 * started and when, which drives both its repetition and its stopping. The main character carries
 * the sounds of stage and area; monsters and NPCs carry their own, judged by their distance to it.
 */
#include "client/world/units/UnitSounds.h"

#include "client/data/RandomRow.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/AmbLowData.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/SoundMgr.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/motion/items/AudioItems.h"
#include "client/world/sound/InteractionAudioPlayer.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// These numbers are the first key of GetAmbSoundInfo; the second is the id of the stage, area or
// unit.
enum AmbienceOf : uint32_t { ofStage = 1, ofArea, ofNpc, ofMonster };
constexpr std::string_view SoundAssetBundleName = "sound_sound", ambienceBundle = "sound_amb";

// One of the sounds of its body's row, or else of its class.
void playVoice(const Unit& unit, JsonCustomData ResourceLowData::UnitResourceInfo::*ofBody,
               JsonCustomData CharacterLowData::CharacterInfo::*ofClass) {
    std::vector<uint32_t> sounds;
    if (unit._ResourcesInfo) sounds = ((*unit._ResourcesInfo).*ofBody).ids();
    // Only players have a class to fall back on; another unit without sounds in its body's row
    // stays silent.
    if (sounds.empty() && unit.isPlayer())
        if (const auto character = LowDataMgr::GetCharacterInfo(unit.MyUnitInfo->Cid))
            sounds = ((*character).*ofClass).ids();
    if (!sounds.empty()) SoundMgr::PlayInGameSound(unit.object(), randomRow(sounds));
}

}  // namespace

void UnitSounds::PlayDamageAudio() const {
    playVoice(unit_, &ResourceLowData::UnitResourceInfo::UnitHitSound,
              &CharacterLowData::CharacterInfo::HitSound);
}

void UnitSounds::PlayDieAudio() const {
    playVoice(unit_, &ResourceLowData::UnitResourceInfo::UnitDieSound,
              &CharacterLowData::CharacterInfo::DieSound);
}

void UnitSounds::UpdateGroundSound() {
    if (!unit_.IsMain) return;
    const auto& ground = InteractionAudioPlayer::staticRef();
    if (!ground || !unit_.animation.IsMotionPlaying()) return;
    const auto step = ground->GetGroundAudioAssetName(unit_.animation.MyUnitAniListInfo, unit_.position());
    SceneObject& motion = *unit_.body.GetTimelineMotionPlayer()->PlayingMotion->object();
    const auto first = motion.inChildren<PlayInteractionAudioEvent>();
    // The first footstep event stands for all of them: if it already has the right sound, the
    // motion is left alone. Otherwise each event in the motion is changed below.
    if (step.empty() || !first || first->AudioAsset.AssetName == step) return;
    for (const auto& footstep : motion.allInChildren<PlayInteractionAudioEvent>())
        footstep->AudioAsset.Set(SoundAssetBundleName, step);
}

// What the main character hears does not go with it into the next stage.
UnitSounds::~UnitSounds() {
    area_.stop();
    stage_.stop();
}

void UnitSounds::update() {
    if (Time::now() <= playAmbSoundUpdateTime) return;
    playAmbSoundUpdateTime = Time::now() + 0.5;
    if (unit_.IsMain)
        PlayStageAreaAmbientSound();
    else if (!unit_.isPlayer())
        playOwnAmbience();
}

void UnitSounds::PlayStageAreaAmbientSound() {
    const uint32_t stage = NetData::instance()->MainUserInfo->LastStageId;
    const auto area = LowDataMgr::GetStageAreaInfo(stage, unit_.position());
    // Outside of any area both owners become 0, which stops the stage's sound as well as the
    // area's.
    area_.belongTo(area ? area->TID : 0);
    stage_.belongTo(area ? stage : 0);
    if (!area) return;
    if (const auto row = LowDataMgr::GetAmbSoundInfo(ofArea, area->TID)) {
        // While the area's sound waits for its replay, the stage's is not stepped either. An area
        // without a row of its own leaves the stage's sound to run by its own delay.
        if (area_.isWaiting()) return;
        area_.step(row, ambienceBundle);
    }
    if (const auto row = LowDataMgr::GetAmbSoundInfo(ofStage, stage)) stage_.step(row, ambienceBundle);
}

void UnitSounds::playOwnAmbience() {
    const auto row = LowDataMgr::GetAmbSoundInfo(unit_.isNpc() ? ofNpc : ofMonster, unit_.MyUnitInfo->Cid);
    if (!row) return;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || (unit_.isNpc() && !hero->Usable())) return;
    // Both sides are squared, which spares a root: with a range of 6 the sound stops from a
    // squared distance of 36 on.
    if (unit_.GetSqrDistanceBetweenUnit(*hero) >= row->AMBRange * row->AMBRange) return own_.stop();
    own_.step(row, unit_.isNpc() ? ambienceBundle : SoundAssetBundleName);
}

bool UnitSounds::Ambience::isWaiting() const {
    return playing && Time::now() < startTime + playing->ReplayDelay;
}

// One step ends the wait, and the next one starts the sound.
void UnitSounds::Ambience::step(Row<AmbLowData::AMBInfoInfo> row, std::string_view bundle) {
    // Three cases: still waiting, nothing happens; the wait is over, playing is cleared and the
    // step ends; nothing is playing, the sound starts. With a delay of 10 seconds and steps half a
    // second apart, the wait ends at 10 at the earliest and the sound returns no sooner than 10.5.
    if (isWaiting() || std::exchange(playing, nullptr)) return;
    const float volume = SoundMgr::GetTableSoundVolume(row->AMBVolume);
    SoundMgr::PlaySound(eSoundLayer::InGame, eSoundBundleType::Effect, row->AMBSound, row->AMBSound, bundle,
                        SoundMgr::EnvironmentVolume() * volume, false, volume);
    playing = row;
    startTime = Time::now();
}

// The row in playing names the sound to stop; without one there is nothing to do, so repeated
// calls do no harm.
void UnitSounds::Ambience::stop() {
    if (const auto row = std::exchange(playing, nullptr))
        SoundMgr::StopSound(row->AMBSound, eSoundLayer::InGame);
}

void UnitSounds::Ambience::belongTo(uint32_t tid) {
    // The same owner again changes nothing, so this can be called on each pass without cutting the
    // sound off.
    if (std::exchange(owner, tid) != tid) stop();
}

}  // namespace halvard
