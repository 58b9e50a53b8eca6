#pragma once

// The motions of one body. Each is loaded once and stays below it. It plays a main motion, and beside that an
// instant one, which leaves the animation alone.

#include <string>
#include <vector>

#include "client/world/motion/TimelineMotion.h"
#include "engine/core/TextMap.h"

namespace halvard {

class Projectile;
class Template;

class TimelineMotionPlayer : public Component {
public:
    static constexpr std::string_view MotionAssetBundleName = "motion_all";

    std::vector<std::string> CachedMotionNames;  // what the previewer offers
    FIELDS(TimelineMotionPlayer, CachedMotionNames)

    Ref<TimelineMotion> PlayingMotion;  // the main one, also after its end
    float PlaybackSpeed = 1;            // for the next one

    Ref<TimelineMotion> FindMotion(
        std::string_view name);  // none, with an error in the log, if there is none

    void PlayMotion(std::string_view name);  // unless it is playing
    // These do nothing while the player is switched off. A loop that is playing goes on; all else starts
    // over.
    void PlayMotion(const Ref<TimelineMotion>& motion);
    void PlayMotionInstantly(const Ref<TimelineMotion>& motion);
    void PlayMotionInstantly(std::string_view name);

    bool IsMotionPlaying() const { return PlayingMotion && PlayingMotion->isPlaying(); }
    bool IsMotionPlaying(std::string_view name) const;  // ignoring case
    void StopMotion();

    void InjectTargetDataIntoMotion(std::string_view name, TimelineMotion::Objects targets,
                                    std::span<const Vec3> positions, std::span<const Vec3> directions);
    void AddMotionPrefab(const Ref<Template>& prefab);
    Ref<Template> GetMotionPrefab(std::string_view name) const;
    // Ready to be fired; none of a motion that is inactive.
    static std::vector<Rec<Projectile>> GetProjectile(const Ref<TimelineMotion>& motion);

private:
    void Play(Ref<TimelineMotion>& slot, const Ref<TimelineMotion>& motion, bool withAnimation);

    Ref<TimelineMotion> mInstantPlayingMotion;
    TextMap<Ref<TimelineMotion>> mMotionDic;
    std::vector<Ref<Template>> MotionPrefabs;
};

}  // namespace halvard
