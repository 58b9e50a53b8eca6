#pragma once

// Films. None is decoded yet: a player is black for as long as its film would last.

#include <string>

#include "engine/core/Component.h"

namespace halvard {

class Camera;

class VideoClip : public Asset {
public:
    VideoClip(std::string name, float length) : Asset(std::move(name)), length_(length) {}
    float length() const { return length_; }  // seconds

private:
    float length_;
};

class VideoPlayer : public Component {
public:
    static constexpr float unknownLength = 2;  // taken for films that do not tell theirs
    enum class Fit { Inside, Outside, Stretch };

    Ref<Camera> camera;  // before whose view it plays
    Fit fit = Fit::Inside;
    float volume = 1;
    bool playOnWake = false;

    void setClip(Ref<VideoClip> clip);
    void setFile(const std::string& path);
    bool hasFilm() const { return clip_ || fromFile_; }

    void prepare();
    bool isPrepared() const;  // from the next frame on; never without a film that can be read
    void play();              // prepares by itself
    bool isPlaying() const;   // from the next frame on, until the end
    void stop() { playing_ = false; }

    void onEnable() override;
    void onDisable() override { stop(); }
    FIELDS(VideoPlayer, clip_, camera, fit, volume, playOnWake)

private:
    Ref<VideoClip> clip_;
    bool fromFile_ = false;
    bool prepared_ = false, playing_ = false;
    int32_t preparedIn_ = 0, startedIn_ = 0;  // frames
    double startedAt_ = 0;
};
NAMES(VideoPlayer::Fit, Inside, Outside, Stretch)

}  // namespace halvard
