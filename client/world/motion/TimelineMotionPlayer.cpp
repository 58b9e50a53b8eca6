/*
 * Fetches motions by name from the object pool, hangs them on its own object and plays them.
 * FindMotion keeps what it has loaded, so a later call with that name gets the same motion. Play
 * works on one of two slots: the main one, with animation, and the instant one, which runs beside
 * it without. A slot's old motion is stopped before the new one starts.
 */
#include "client/world/motion/TimelineMotionPlayer.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/base/TransformHelper.h"
#include "client/world/motion/items/ProjectileLauncher.h"
#include "engine/content/Template.h"

namespace halvard {
namespace {

void stopIfUnderWay(const Ref<TimelineMotion>& motion) {
    // Stop tells its listeners even for an inactive motion, so such a one is left alone.
    if (motion && motion->State() != TimelineMotion::CutMotionState::Inactive) motion->Stop();
}

}  // namespace

COMPONENT(TimelineMotionPlayer)

Ref<TimelineMotion> TimelineMotionPlayer::FindMotion(std::string_view name) {
    // An entry whose motion is gone counts as unknown; the new motion replaces it below.
    if (const auto known = mMotionDic.find(name); known != mMotionDic.end() && known->second)
        return known->second;
    auto& pool = ObjectPoolManager::Instance();
    const auto root = pool.Allocate(MotionAssetBundleName, name);
    const auto motion = root ? root->get<TimelineMotion>() : nullptr;
    if (!motion) {
        Logger::ErrorFormat("[CustomMsg] [TimelineMotionPlayer::FindMotion] {0}({1})",
                            root ? "TimelineMotion Component is not found" : "Failed to find motion", name);
        if (root) pool.Free(root);
        return nullptr;
    }
    TransformHelper::Attach(object(), root);
    motion->SetActor(object());
    return mMotionDic[std::string(name)] = motion;
}

void TimelineMotionPlayer::Play(Ref<TimelineMotion>& slot, const Ref<TimelineMotion>& motion,
                                bool withAnimation) {
    // A looping run that is asked for again goes on without a jump; a motion that does not loop
    // starts over.
    if (motion && slot == motion && motion->IsLooping() && motion->isPlaying()) return;
    stopIfUnderWay(slot);
    // Without a new motion the old one has stopped all the same, and it stays in the slot.
    if (!motion) return;
    slot = motion;
    motion->ActiveAnimation(withAnimation);
    // Set before Play, which fires what lies at time 0 inside the call.
    motion->ChangePlaybackSpeed(PlaybackSpeed);
    motion->Play();
}

void TimelineMotionPlayer::PlayMotion(std::string_view name) {
    if (!IsMotionPlaying(name)) Play(PlayingMotion, FindMotion(name), true);
}

void TimelineMotionPlayer::PlayMotion(const Ref<TimelineMotion>& motion) {
    if (enabled()) Play(PlayingMotion, motion, true);
}

void TimelineMotionPlayer::PlayMotionInstantly(const Ref<TimelineMotion>& motion) {
    if (enabled()) Play(mInstantPlayingMotion, motion, false);
}

void TimelineMotionPlayer::PlayMotionInstantly(std::string_view name) {
    if (enabled()) PlayMotionInstantly(FindMotion(name));
}

bool TimelineMotionPlayer::IsMotionPlaying(std::string_view name) const {
    return IsMotionPlaying() && equalIgnoringCase(PlayingMotion->object()->name(), name);
}

void TimelineMotionPlayer::StopMotion() {
    // The slot is emptied first, so that a motion which a listener starts at the finish is not
    // cleared away.
    stopIfUnderWay(std::exchange(PlayingMotion, nullptr));
}

void TimelineMotionPlayer::InjectTargetDataIntoMotion(std::string_view name, TimelineMotion::Objects targets,
                                                      std::span<const Vec3> positions,
                                                      std::span<const Vec3> directions) {
    if (name.empty()) return;
    // This may load the motion, which then waits with its targets for a later play.
    if (const auto motion = FindMotion(name)) return motion->SetTarget(targets, positions, directions);
    Logger::ErrorFormat(
        "[CustomMsg] [TimelineMotionPlayer::InjectTargetDataIntoMotion] The motion is not found({0})", name);
}

void TimelineMotionPlayer::AddMotionPrefab(const Ref<Template>& prefab) {
    if (std::ranges::find(MotionPrefabs, prefab) == MotionPrefabs.end())
        return MotionPrefabs.push_back(prefab);
    Logger::ErrorFormat("[CustomMsg] [TimelineMotionPlayer::AddMotionPrefab] There is Prefab already({0})",
                        prefab->name());
}

Ref<Template> TimelineMotionPlayer::GetMotionPrefab(std::string_view name) const {
    // Upper and lower case matter here, unlike in IsMotionPlaying.
    for (const auto& prefab : MotionPrefabs)
        if (prefab && prefab->name() == name) return prefab;
    return nullptr;
}

std::vector<Rec<Projectile>> TimelineMotionPlayer::GetProjectile(const Ref<TimelineMotion>& motion) {
    // A paused motion still counts as under way.
    if (!motion || motion->State() == TimelineMotion::CutMotionState::Inactive) return {};
    return ProjectileLauncher::ConvertToProjectile(motion->GetProjectiles());
}

}  // namespace halvard
