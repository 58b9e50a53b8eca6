/*
 * Keeps a set of channels for each sound layer, found by key, and a store of clips that came from
 * bundles. Music and ambience have one fixed key each per layer, so a new piece replaces the old
 * one in the same channel, while effects have channels under their own keys. One layer is current;
 * changing it halts the music and ambience of the layer that is left. Settings and mute reach the
 * channels through their gain, and the fixed step moves their blends forward.
 */
#include "client/world/sound/SoundLayers.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/base/EventListner.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/SoundLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/StageStore.h"
#include "client/world/WorldEvents.h"
#include "engine/content/Assets.h"
#include "engine/objects/Time.h"

namespace halvard {

void SoundLayers::Init() {
    Immortal::Init();
    onEvent<&SoundLayers::playAreaMusic>(this, StageAreaChangeUpdateEvent);
    onEvent<&SoundLayers::followSettings>(this, SettingChanged);
}

void SoundLayers::playAreaMusic() {
    Row<SoundLowData::SoundInfo> music;
    const uint32_t areaTid = StageStore::instance()->MyStageAreaInfoTid;
    // The area's music goes before the stage's. If neither has a row, the empty row makes
    // PlayTableSound return, and the music of before plays on.
    if (auto area = areaTid ? LowDataMgr::GetStageAreaInfo(areaTid) : nullptr; area && area->BGM)
        music = LowDataMgr::GetSoundInfo(area->BGM);
    if (auto stage = UILogic::GetStageInfo(); stage && !music) music = LowDataMgr::GetSoundInfo(stage->BGM);
    SoundMgr::PlayTableSound(music, eSoundLayer::InGame, true);
}

SoundChannel* SoundLayers::find(eSoundLayer layer, std::string_view key) {
    auto& channels = PlaySoundInfoDic[layer];
    auto found = channels.find(key);
    return found == channels.end() ? nullptr : &found->second;
}

SoundChannel& SoundLayers::channel(eSoundLayer layer, std::string_view key, SoundChannel::Slider slider,
                                   bool isLoop) {
    auto& channel =
        PlaySoundInfoDic[layer].try_emplace(std::string(key), object(), slider, isLoop).first->second;
    // Each request brings the gain back to the setting or the mute, so a gain that an earlier
    // PlaySound gave does not linger.
    setGain(channel);
    return channel;
}

Ref<AudioClip> SoundLayers::LoadSoundClip(std::string_view key, std::string_view file,
                                          std::string_view bundle, eSoundBundleType type) {
    if (auto known = LoadSoundClipDic.find(key);
        known != LoadSoundClipDic.end() && known->second.SoundClipItem)
        return known->second.SoundClipItem;
    if (file.empty()) return nullptr;
    if (UniversalAssetManager::IsInternalAssetBundleName(bundle)) return resource<AudioClip>(file);
    auto& assets = UniversalAssetManager::Instance();
    // A packaged clip is returned without being stored, so a later call with the same key can
    // still get the bundle's clip once the bundle is loaded.
    if (bundle.empty() || !assets.HasAsset(bundle, file) || !assets.IsAssetBundleLoaded(bundle))
        return resource<AudioClip>("Sound/UI/" + std::string(file));
    auto clip = cast<AudioClip>(assets.GetAsset(bundle, file, ".ogg"));
    LoadSoundClipDic[std::string(key)] = {type, clip};
    return clip;
}

void SoundLayers::SetLayer(eSoundLayer layer, bool play, bool pause) {
    if (layer == CurrentSoundLayer) return;
    if (layer == eSoundLayer::InGame)
        ShopPrevSoundLayer = eSoundLayer::Max;  // the page below a shop has gone
    // The layer that is left becomes the previous one, so going back and forth between two layers
    // works without further bookkeeping.
    PrevSoundLayer = std::exchange(CurrentSoundLayer, layer);
    for (std::string_view key : {musicKey, ambienceKey})
        if (SoundChannel* waiting = find(layer, key); waiting && play) waiting->play();
    using enum SoundChannel::Slider;
    // Effects and alarms of the old layer are left to run out; only music and ambience are paused
    // or stopped.
    for (auto& [key, channel] : PlaySoundInfoDic[PrevSoundLayer])
        if (channel.slider == Music || channel.slider == Environment) channel.halt(pause);
}

void SoundLayers::stopAllBut(std::string_view spared) {
    for (auto& [layer, channels] : PlaySoundInfoDic)
        for (auto& [key, channel] : channels)
            if (key != spared) channel.halt(false);
}

void SoundLayers::setGain(SoundChannel& channel) const {
    channel.setGain(isMuted_ ? 0 : SoundChannel::gainOf(channel.slider));
}

void SoundLayers::followSettings() {
    for (auto& [layer, channels] : PlaySoundInfoDic)
        for (auto& [key, channel] : channels) setGain(channel);
}

void SoundLayers::setMute(bool mute) {
    isMuted_ = mute;
    followSettings();
}

void SoundLayers::OnDefaultSoundDestroy() {
    // Erasing a layer destroys its channels, and with them their audio sources. A layer that has a
    // music channel stays whole.
    std::erase_if(PlaySoundInfoDic, [](const auto& layer) { return !layer.second.contains(musicKey); });
    std::erase_if(LoadSoundClipDic,
                  [](const auto& clip) { return clip.second.BundleType != eSoundBundleType::BGM; });
}

void SoundLayers::onFixedStep() {
    for (auto& [layer, channels] : PlaySoundInfoDic)
        for (std::string_view key : {musicKey, ambienceKey})
            if (auto found = channels.find(key); found != channels.end())
                found->second.advanceBlend(Time::fixedStep);
}

}  // namespace halvard
