/*
 * Plays a clip or a file in stages: prepare() opens the film, play() marks it as wanted, and
 * onFrame() begins it once it is ready and then moves its time on until it is over. stop() takes
 * the player back to the start from whichever stage it has reached. A black clip never gets a film
 * and runs on the frame time alone.
 */
#include "engine/world/VideoPlayer.h"

#include <filesystem>

#include "engine/audio/Device.h"
#include "engine/audio/Mixer.h"
#include "engine/content/Assets.h"
#include "engine/objects/Time.h"
#include "engine/video/Film.h"
#include "engine/world/Camera.h"

namespace halvard {

static const bool readsFilms =
    addAssetKind(".mp4", [](const std::string& name, std::string bytes, const AssetSource&) {
        return Ref<Asset>(new VideoClip(name, 0, std::move(bytes)));
    });

COMPONENT(VideoPlayer)

void VideoPlayer::setClip(Ref<VideoClip> clip) {
    stop();
    clip_ = std::move(clip);
    file_.clear();
}

void VideoPlayer::setFile(std::string path) {
    // Clears the former file too, so clip_ and file_ are never both set.
    setClip(nullptr);
    std::error_code missing;
    // On an error file_size() returns the largest number, which is above 0, so the error code has
    // to be asked as well.
    if (std::filesystem::file_size(path, missing) > 0 && !missing) file_ = std::move(path);
}

bool VideoPlayer::hasFilm() const {
    return (clip_ || !file_.empty()) && !(film_ && film_->hasFailed());
}

void VideoPlayer::prepare() {
    if (isPrepared_ || !willRun() || !hasFilm()) return;
    isPrepared_ = true;
    time_ = 0;
    if (!isBlack()) film_ = std::make_shared<Film>(Film::Source{file_, clip_ ? clip_->mp4() : nullptr});
}

bool VideoPlayer::isPrepared() const {
    return film_ ? film_->isReady() : isPrepared_;
}

void VideoPlayer::play() {
    if (isPlaying_) stop();
    prepare();
    isWanted_ = isPrepared_;
}

void VideoPlayer::stop() {
    if (voice_) voice_->ended = true;
    voice_ = nullptr;
    film_ = nullptr;
    picture_ = nullptr;
    isPrepared_ = isWanted_ = isPlaying_ = false;
}

void VideoPlayer::onFrame() {
    if (isPlaying_) advance();
    // Comes after advance(), so a film that begins now keeps its picture at 0 for this frame.
    if (isWanted_ && !isPlaying_ && isPrepared()) begin();
}

void VideoPlayer::begin() {
    isPlaying_ = true;
    if (!film_) return;
    voice_ = startVoice(film_->sound(), volume);
    picture_ = film_->takePicture(0);
}

// The sound is the clock, as a jump there is heard. It moves in steps, which the pictures even out.
void VideoPlayer::advance() {
    constexpr double pull = 0.1;
    time_ += Time::frame();
    if (voice_ && !voice_->ended) {
        voice_->volume = volume;
        // Closes a tenth of the gap per frame: at 2.0 with the sound at 2.5, the time becomes
        // 2.05.
        time_ += (film_->soundTime() - time_) * pull;
    }
    if (film_)
        if (auto next = film_->takePicture(time_)) picture_ = std::move(next);
    if (film_ ? film_->isOver(time_) : time_ >= clip_->length()) stop();
}

void VideoPlayer::onEnable() {
    Listed::onEnable();
    if (playOnWake) play();
}

void VideoPlayer::onDisable() {
    Listed::onDisable();
    stop();
}

}  // namespace halvard
