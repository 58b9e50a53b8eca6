/*
 * Plays one clip at a time through an audio source on the host object and cross-fades to the next.
 * While a blend runs, the clips on their way out keep sources of their own in leaving_, and blend_
 * runs from 0 to 1 for the new clip. Every change of clip, gain or blend ends in applyVolumes,
 * which sets all sources from the base volumes, blend_ and gain_.
 */
#include "client/world/sound/SoundChannel.h"

#include "client/services/SoundMgr.h"

namespace halvard {

float SoundChannel::gainOf(Slider slider) {
    switch (slider) {
        case Slider::Music:
            return SoundMgr::BgmSoundVolume();
        case Slider::Environment:
            return SoundMgr::EnvironmentVolume();
        case Slider::Effect:
            return SoundMgr::EffectSoundVolme();
        case Slider::Alarm:
            return SoundMgr::AlarmSoundVolume();
        case Slider::MuteOnly:
            break;
    }
    // MuteOnly ignores how high the effect slider stands: at 0.3 the gain is still 1, and only at
    // 0 is it 0.
    return SoundMgr::EffectSoundVolme() > 0 ? 1 : 0;
}

SoundChannel::SoundChannel(Ref<SceneObject> host, Slider slider, bool isLoop)
    : slider(slider), source_(host->add<AudioSource>()) {
    source_->setLoop(isLoop);
}

SoundChannel::~SoundChannel() {
    for (const Leaving& old : leaving_)
        if (old.source) destroyNow(old.source);
    if (source_) destroyNow(source_);
}

bool SoundChannel::holds(const AudioClip& clip) const {
    return source_->clip() && equalIgnoringCase(source_->clip()->name(), clip.name());
}

void SoundChannel::load(const Ref<AudioClip>& clip, float baseVolume) {
    source_->setClip(clip);
    baseVolume_ = baseVolume;
    endBlend();
}

void SoundChannel::blendTo(const Ref<AudioClip>& clip, float baseVolume) {
    // blend_ restarts at 0, so the present loudness moves into the base volumes to avoid a jump.
    // At blend_ 0.4 an older clip of base 1 goes on from 0.6, and the present one of base 0.5 from
    // 0.2.
    for (Leaving& old : leaving_) old.baseVolume *= 1 - blend_;
    leaving_.push_back({source_, baseVolume_ * blend_});
    source_ = source_->object()->add<AudioSource>();
    source_->setLoop(true);
    source_->setClip(clip);
    baseVolume_ = baseVolume;
    blend_ = 0;
    applyVolumes();
    play();
}

void SoundChannel::advanceBlend(float seconds) {
    constexpr float blendTime = 1.25f;
    if (leaving_.empty()) return;
    blend_ += seconds / blendTime;
    if (blend_ >= 1) return endBlend();
    applyVolumes();
}

void SoundChannel::setGain(float gain) {
    gain_ = gain;
    applyVolumes();
}

void SoundChannel::halt(bool pause) {
    endBlend();
    if (!source_->isPlaying()) return;
    pause ? source_->pause() : source_->stop();
}

void SoundChannel::endBlend() {
    for (const Leaving& old : std::exchange(leaving_, {})) destroyNow(old.source);
    blend_ = 1;
    applyVolumes();
}

void SoundChannel::applyVolumes() {
    source_->setVolume(baseVolume_ * blend_ * gain_);
    for (const Leaving& old : leaving_) old.source->setVolume(old.baseVolume * (1 - blend_) * gain_);
}

}  // namespace halvard
