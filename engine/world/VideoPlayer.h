#pragma once

// Films. A player covers its camera's view, below the widgets, from its first picture to its last.

#include <memory>
#include <string>

#include "engine/objects/Listed.h"

namespace halvard {

class Camera;
class Film;
class Voice;
struct FilmPicture;

class VideoClip : public Asset {
public:
    // Without an MP4 file's bytes it is black for its length.
    VideoClip(std::string name, float length, std::string mp4 = {})
        : Asset(std::move(name)),
          length_(length),
          mp4_(std::make_shared<const std::string>(std::move(mp4))) {}

    float length() const { return length_; }  // seconds; of black ones only
    const std::shared_ptr<const std::string>& mp4() const { return mp4_; }

private:
    float length_;
    std::shared_ptr<const std::string> mp4_;
};

class VideoPlayer : public Listed<VideoPlayer> {
public:
    enum class Fit { Inside, Outside, Stretch };

    Ref<Camera> camera;  // whose view it covers; the whole screen without one
    Fit fit = Fit::Inside;
    float volume = 1;
    bool playOnWake = false;

    void setClip(Ref<VideoClip> clip);
    void setFile(std::string path);
    bool hasFilm() const;  // no longer true once it has turned out to be unreadable

    void prepare();
    bool isPrepared() const;                       // some frames later; never without a film that can be read
    void play();                                   // prepares by itself
    bool isPlaying() const { return isPlaying_; }  // from the first picture, or frame, to the end
    void stop();

    const std::shared_ptr<const FilmPicture>& picture() const { return picture_; }  // none while it is black

    void onEnable() override;
    void onFrame() override;
    void onDisable() override;
    FIELDS(VideoPlayer, clip_, camera, fit, volume, playOnWake)

private:
    bool isBlack() const { return clip_ && clip_->mp4()->empty(); }
    void begin();
    void advance();

    Ref<VideoClip> clip_;
    std::string file_;
    std::shared_ptr<Film> film_;  // while it is prepared
    std::shared_ptr<Voice> voice_;
    std::shared_ptr<const FilmPicture> picture_;
    bool isPrepared_ = false, isWanted_ = false, isPlaying_ = false;
    double time_ = 0;  // in the film
};
NAMES(VideoPlayer::Fit, Inside, Outside, Stretch)

}  // namespace halvard
