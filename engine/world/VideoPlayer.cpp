#include "engine/world/VideoPlayer.h"

#include <fstream>

#include "engine/content/Assets.h"
#include "engine/core/Time.h"
#include "engine/data/Json.h"
#include "engine/world/Camera.h"

namespace halvard {

static const bool readsFilms =
    addAssetKind(".mp4", [](const std::string& name, const std::string&, const AssetSource&) {
        return Ref<Asset>(new VideoClip(name, VideoPlayer::unknownLength));
    });

// A film of which there is nothing but its length.
struct FilmFile {
    float length = VideoPlayer::unknownLength;
    FIELDS(FilmFile, length)
};
static const bool filmFilesRegistered = addAssetKind(
    ".film", [](const std::string& name, const std::string& text, const AssetSource&) -> Ref<Asset> {
        const auto file = fromJson<FilmFile>(text, name);
        return file ? new VideoClip(name, file->length) : nullptr;
    });

COMPONENT(VideoPlayer)

void VideoPlayer::setClip(Ref<VideoClip> clip) {
    clip_ = std::move(clip);
    fromFile_ = prepared_ = playing_ = false;
}

void VideoPlayer::setFile(const std::string& path) {
    setClip(nullptr);
    fromFile_ = std::ifstream(path).peek() != std::ifstream::traits_type::eof();
}

void VideoPlayer::prepare() {
    if (!willRun() || !hasFilm() || prepared_) return;
    prepared_ = true;
    preparedIn_ = Time::frameCount();
}

bool VideoPlayer::isPrepared() const {
    return prepared_ && hasFilm() && Time::frameCount() > preparedIn_;
}

void VideoPlayer::play() {
    prepare();
    playing_ = prepared_;
    startedIn_ = Time::frameCount();
    startedAt_ = Time::now();
}

bool VideoPlayer::isPlaying() const {
    const float length = clip_ ? clip_->length() : unknownLength;
    return playing_ && hasFilm() && Time::frameCount() > startedIn_ && Time::now() < startedAt_ + length;
}

void VideoPlayer::onEnable() {
    if (playOnWake) play();
}

}  // namespace halvard
