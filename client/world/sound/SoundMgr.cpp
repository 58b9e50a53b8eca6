/*
 * Turns requests by table row, key or file into a clip and a channel of SoundLayers. The table
 * functions work out type, volume and loop and end in PlaySound, which loads the clip and picks
 * the channel: effects and alarms start afresh under their own key, while music and ambience share
 * one channel per kind and blend. Packaged files given by name go to a channel directly. The rest
 * passes stops, layer changes and mute on to SoundLayers, and does nothing when that no longer
 * exists.
 */
#include "client/services/SoundMgr.h"

#include <glm/geometric.hpp>

#include "client/data/UnitLookups.h"
#include "client/data/tables/SoundLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/world/sound/SoundLayers.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/content/Assets.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

using Slider = SoundChannel::Slider;

// Screens still ask for sounds while the program ends, when there are no layers any more.
template <class Use>
void withLayers(Use use) {
    if (auto layers = SoundLayers::instance()) use(*layers);
}

bool isSoundOff() {
    // Without an editor object the sound counts as off, so callers need no check of their own.
    const auto editor = InGameEditor::instance();
    return !editor || editor->NotSound;
}

Slider sliderOf(eSoundBundleType type, std::string_view key) {
    if (type == eSoundBundleType::BGM) return Slider::Music;
    // The world's own ambient sounds are effects, so that several play together.
    if (type == eSoundBundleType::AMB || lowerCase(key).find("amb_") != std::string::npos)
        return Slider::Environment;
    return type == eSoundBundleType::Alarm ? Slider::Alarm : Slider::Effect;
}

// Music or ambience: the same clip plays on, another one blends in.
void carryOn(SoundChannel& channel, const Ref<AudioClip>& clip, float baseVolume) {
    // The first clip has nothing to blend from and is loaded at full blend.
    if (!channel.source()->clip())
        channel.load(clip, baseVolume);
    else if (!channel.holds(*clip))
        channel.blendTo(clip, baseVolume);
    // This also starts a channel again that was halted while it held the same clip.
    if (!channel.source()->isPlaying()) channel.play();
}

void playFromStart(SoundChannel& channel, const Ref<AudioClip>& clip, float baseVolume) {
    channel.load(clip, baseVolume);
    // Stopping first makes a sound that is still playing begin again instead of going on from
    // where it is.
    channel.source()->stop();
    channel.play();
}

}  // namespace

void SoundMgr::PlaySound(eSoundLayer layer, eSoundBundleType type, std::string_view key,
                         std::string_view file, std::string_view bundle, float volume, bool isLoop,
                         float baseVolume) {
    const auto layers = SoundLayers::instance();
    if (!layers || type == eSoundBundleType::Max) return;
    const bool isCurrent = layer == layers->CurrentSoundLayer;
    const bool isEffect = type == eSoundBundleType::Effect || type == eSoundBundleType::Alarm;
    // Effects and alarms for a layer that is not current are dropped, not kept for later; those
    // for All pass in any layer.
    if (isEffect && !isCurrent && layer != eSoundLayer::All) return;
    const auto clip = layers->LoadSoundClip(key, file, bundle, type);
    if (!clip) return;

    // Music and ambience ignore the key of the sound here, so that a new piece meets the old one
    // in its channel and can blend with it.
    const auto channelKey = isEffect                        ? key
                            : type == eSoundBundleType::BGM ? SoundLayers::musicKey
                                                            : SoundLayers::ambienceKey;
    SoundChannel& channel = layers->channel(layer, channelKey, sliderOf(type, key), isLoop);
    // The volume already contains the slider, and the channel multiplies by the base again, so the
    // base is divided out. With base 0.5 and slider 0.8 the volume is 0.4, the gain 0.8, and the
    // channel plays at 0.5 times 0.8, which is 0.4. A mute keeps the gain of 0 that channel() has
    // set, and a base of 0 must not become a divisor.
    if (baseVolume > 0 && !layers->isMuted()) channel.setGain(volume / baseVolume);
    if (isEffect) return playFromStart(channel, clip, baseVolume);
    if (layer == eSoundLayer::All) return;
    if (isCurrent) return carryOn(channel, clip, baseVolume);
    // For a layer that waits, the clip is only made ready; SetLayer starts it when that layer
    // becomes current and play is asked for.
    if (!channel.holds(*clip)) channel.load(clip, baseVolume);
}

void SoundMgr::PlayTableSound(Row<SoundLowData::SoundInfo> row, eSoundLayer layer, bool isLoop) {
    using enum eSoundBundleType;
    // The order matters, since SoundType is the index: 0 is music, 1 effect, 2 ambience, 3 alarm.
    // A row with a higher number is not played.
    constexpr std::pair<eSoundBundleType, Slider> kinds[] = {
        {BGM, Slider::Music}, {Effect, Slider::Effect}, {AMB, Slider::Environment}, {Alarm, Slider::Alarm}};
    if (!row || row->SoundType >= std::size(kinds)) return;
    const auto [type, slider] = kinds[row->SoundType];
    const float base = GetTableSoundVolume(row->SoundVolume);
    // Only effects heed the caller's isLoop. Music and ambience always loop, and alarms never do.
    PlaySound(layer, type, row->SoundKey, row->SoundFile, row->SoundFilePath,
              base * SoundChannel::gainOf(slider), type == Effect ? isLoop : type != Alarm, base);
}

void SoundMgr::PlayTableSound(std::string_view key, eSoundLayer layer, bool isLoop) {
    PlayTableSound(LowDataMgr::GetSoundInfo(key), layer, isLoop);
}

void SoundMgr::PlayTableSound(uint32_t tid, eSoundLayer layer, bool isLoop) {
    PlayTableSound(LowDataMgr::GetSoundInfo(tid), layer, isLoop);
}

void SoundMgr::PlayTableSound_DualLayout(std::string_view key, eSoundLayer one, eSoundLayer other,
                                         bool isLoop) {
    // The sound goes to the current layer if that is one of the two, so it starts at most once.
    const eSoundLayer current = CurrentSoundLayer();
    if (current == one || current == other) PlayTableSound(key, current, isLoop);
}

void SoundMgr::PlayUISound(eUISoundCommon sound) {
    constexpr std::string_view keys[] = {"UI_ConfirmBtn", "UI_CloseBtn", "UI_CancelBtn",
                                         "UI_Tab",        "UI_CheckBox", "click"};
    if (size_t(sound) < std::size(keys)) PlayTableSound(keys[size_t(sound)], eSoundLayer::All);
}

void SoundMgr::PlayInGameSound(const Ref<SceneObject>& owner, uint32_t tid, bool isLoop) {
    constexpr float PlayerDistanceCheck = 20;
    if (!tid || !owner || isSoundOff()) return;
    const auto row = LowDataMgr::GetSoundInfo(tid);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!row || !hero) return;
    // A row with layer 0 belongs to the field.
    const auto layer = row->SoundLayer ? eSoundLayer(row->SoundLayer) : eSoundLayer::InGame;
    // In a monster battle the layer alone decides and distance does not count. Elsewhere the owner
    // must be within 20 units of the main player: at 20 it is heard, at 21 not.
    const bool isHeard =
        CurrentSoundLayer() == eSoundLayer::MonsterBattle
            ? layer == eSoundLayer::MonsterBattle
            : glm::distance(owner->position(), hero->object()->position()) <= PlayerDistanceCheck;
    if (isHeard) PlayTableSound(row, layer, isLoop);
}

void SoundMgr::PlayBGM(std::string_view bundle, std::string_view key) {
    if (isSoundOff()) return;
    // With a base volume of 1 the music slider itself becomes the gain. The key serves as the file
    // name too.
    PlaySound(eSoundLayer::InGame, eSoundBundleType::BGM, key, key, bundle, BgmSoundVolume(), true, 1);
}

void SoundMgr::LocalPlayBGM(std::string_view folder, std::string_view name) {
    constexpr float baseVolume = 0.5f;
    const auto clip = isSoundOff() ? nullptr : resource<AudioClip>(std::string(folder).append(name));
    if (!clip) return;
    withLayers([&](SoundLayers& layers) {
        auto& music = layers.channel(eSoundLayer::InGame, SoundLayers::musicKey, Slider::Music, true);
        // If the channel already holds this clip nothing is done, not even a restart after a halt.
        if (!music.holds(*clip)) carryOn(music, clip, baseVolume);
    });
}

void SoundMgr::PlaySoundForResource(std::string_view file, eSoundLayer layer, uint32_t tableVolume,
                                    bool isLoop) {
    const auto clip = resource<AudioClip>("Sound/UI/" + std::string(file));
    if (!clip) return;
    withLayers([&](SoundLayers& layers) {
        const Slider slider = sliderOf(eSoundBundleType::Effect, file);
        // An ordinary effect takes MuteOnly, so its table volume is heard in full unless effects
        // are at 0. A file with amb_ in its name still follows the environment slider.
        playFromStart(
            layers.channel(layer, file, slider == Slider::Effect ? Slider::MuteOnly : slider, isLoop), clip,
            GetTableSoundVolume(tableVolume));
    });
}

void SoundMgr::StopSound(std::string_view key, eSoundLayer layer) {
    withLayers([&](SoundLayers& layers) {
        if (SoundChannel* channel = layers.find(layer, key)) channel->halt(false);
    });
}

void SoundMgr::StopBGM() {
    StopSound(SoundLayers::musicKey, CurrentSoundLayer());
}

void SoundMgr::StopAMB() {
    StopSound(SoundLayers::ambienceKey, CurrentSoundLayer());
}

void SoundMgr::AllEffectSoundStop() {
    withLayers([](SoundLayers& layers) { layers.stopAllBut(SoundLayers::musicKey); });
}

void SoundMgr::StopAllSound() {
    withLayers([](SoundLayers& layers) { layers.stopAllBut({}); });
}

void SoundMgr::OnDefaultSoundDestroy() {
    withLayers([](SoundLayers& layers) { layers.OnDefaultSoundDestroy(); });
}

eSoundLayer SoundMgr::CurrentSoundLayer() {
    const auto layers = SoundLayers::instance();
    return layers ? layers->CurrentSoundLayer : eSoundLayer::None;
}

void SoundMgr::SetLayer(eSoundLayer layer, bool play, bool pause) {
    withLayers([&](SoundLayers& layers) { layers.SetLayer(layer, play, pause); });
}

void SoundMgr::SetPrevLayer(bool play, bool pause) {
    withLayers([&](SoundLayers& layers) {
        // Max means that no layer has been left yet. SetLayer stores the layer it leaves, so a
        // second call returns to where the first one started.
        if (layers.PrevSoundLayer != eSoundLayer::Max) layers.SetLayer(layers.PrevSoundLayer, play, pause);
    });
}

void SoundMgr::SetShopLayer(eSoundLayer layer) {
    withLayers([&](SoundLayers& layers) {
        // It may have been opened from another one.
        if (layers.ShopPrevSoundLayer == eSoundLayer::Max)
            layers.ShopPrevSoundLayer = layers.CurrentSoundLayer;
        // The music below is paused, not stopped, so that it can go on after the shop, and music
        // waiting in the shop's layer is not started here.
        layers.SetLayer(layer, false, true);
    });
}

void SoundMgr::PrevShopLayer() {
    withLayers([](SoundLayers& layers) {
        // The remembered layer is cleared as it is read, so the next shop notes its own starting
        // point and a second call here does nothing.
        const eSoundLayer before = std::exchange(layers.ShopPrevSoundLayer, eSoundLayer::Max);
        if (before == eSoundLayer::Max) return;
        const bool toField = before == eSoundLayer::InGame;
        // Back in the field its music plays again and the shop's is stopped. Back in another layer
        // the music left is paused, and none is started.
        layers.SetLayer(before, toField, !toField);
    });
}

void SoundMgr::SetMute(bool mute) {
    withLayers([&](SoundLayers& layers) { layers.setMute(mute); });
}

}  // namespace halvard
