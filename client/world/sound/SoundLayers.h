#pragma once

// What stands behind SoundMgr: the channels of each layer, and the clips that they play.

#include <map>
#include <string>

#include "client/base/Singletons.h"
#include "client/services/SoundMgr.h"
#include "client/world/sound/SoundChannel.h"
#include "engine/core/TextMap.h"

namespace halvard {

class SoundLayers : public Immortal<SoundLayers> {
public:
    static constexpr std::string_view musicKey = "BGM", ambienceKey = "AMB";

    eSoundLayer CurrentSoundLayer = eSoundLayer::InGame;
    eSoundLayer PrevSoundLayer = eSoundLayer::Max, ShopPrevSoundLayer = eSoundLayer::Max;

    SoundChannel* find(eSoundLayer, std::string_view key);  // none if nothing has played there
    // Made on first use; only then do the slider and the loop count.
    SoundChannel& channel(eSoundLayer, std::string_view key, SoundChannel::Slider, bool isLoop);
    // From the bundle, or else the packaged one of that name.
    Ref<AudioClip> LoadSoundClip(std::string_view key, std::string_view file, std::string_view bundle,
                                 eSoundBundleType);

    void SetLayer(eSoundLayer, bool play, bool pause);
    void stopAllBut(std::string_view key);
    void setMute(bool mute);
    bool isMuted() const { return isMuted_; }
    void OnDefaultSoundDestroy();

    void onFixedStep() override;
    void onDestroy() override { PlaySoundInfoDic.clear(); }

protected:
    void Init() override;

private:
    struct SoundClipInfo {
        eSoundBundleType BundleType;
        Ref<AudioClip> SoundClipItem;
    };
    void setGain(SoundChannel&) const;
    void followSettings();
    void playAreaMusic();

    std::map<eSoundLayer, std::map<std::string, SoundChannel, std::less<>>> PlaySoundInfoDic;
    TextMap<SoundClipInfo> LoadSoundClipDic;
    bool isMuted_ = false;
};

}  // namespace halvard
