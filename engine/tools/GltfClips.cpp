/*
 * Turns the animations of a glTF file into clips with tracks for position, rotation and scale.
 * importClips first lets restingTracks collect the nodes that some animation moves, with their
 * keys at rest; for each clip it then copies that set and puts the keys read by keysOf in place of
 * the resting ones. channelKinds links a channel's target to the member of the track, the count of
 * numbers and the mirroring into our space.
 */
#define GLM_ENABLE_EXPERIMENTAL
#include <glm/geometric.hpp>
#include <glm/gtx/spline.hpp>

#include "engine/data/Json.h"
#include "engine/tools/GltfFile.h"

namespace halvard {
namespace {

using Keys = BoneTrack::Keys;

struct Channel {
    Keys BoneTrack::*keys;
    int width;
    Vec4 mirror;  // from glTF's space into ours
};

// The signs repeat what fromGltf does: a position (2, 3, 4) becomes (-2, 3, 4), and a rotation
// changes the signs of y and z. Channels with other targets are passed over.
const std::map<std::string, Channel> channelKinds{
    {"translation", {&BoneTrack::position, 3, {-1, 1, 1, 0}}},
    {"rotation", {&BoneTrack::rotation, 4, {1, -1, -1, 1}}},
    {"scale", {&BoneTrack::scale, 3, {1, 1, 1, 0}}},
};

void addKey(Keys& keys, float time, Vec4 value, int width) {
    // Four numbers are a rotation and must have length 1, which a point on a curve between two
    // rotations need not have. Zero cannot be normalized and becomes no rotation.
    if (width == 4) value = glm::length(value) > 0 ? glm::normalize(value) : Vec4(0, 0, 0, 1);
    keys.times.push_back(time);
    keys.values.insert(keys.values.end(), &value.x, &value.x + width);
}

// Our keys are joined by straight lines: a step takes two of them, a curve several.
Keys keysOf(const GltfFile& file, const tinygltf::AnimationSampler& sampler, const Channel& channel) {
    constexpr int piecesOfCurve = 8;
    const auto times = file.numbers(sampler.input, 1), numbers = file.numbers(sampler.output, channel.width);
    const bool curved = sampler.interpolation == "CUBICSPLINE";
    const auto width = size_t(channel.width), stride = curved ? 3 * width : width;
    GltfFile::require(!times.empty() && numbers.size() == times.size() * stride &&
                          std::is_sorted(times.begin(), times.end()),
                      "the keys of a clip do not fit their times");
    // A curved key holds its arriving tangent, its value and its leaving tangent, so `In` begins
    // at 0 and `Value` at `width`. Tangents are mirrored like values.
    enum Slot { In = -1, Value, Out };
    auto at = [&](size_t key, Slot slot = Value) {
        Vec4 value(0);
        std::copy_n(&numbers[key * stride + (curved ? size_t(slot + 1) * width : 0)], width, &value.x);
        return value * channel.mirror;
    };

    Keys keys;
    addKey(keys, times[0], at(0), channel.width);
    for (size_t i = 1; i < times.size(); ++i) {
        const float span = times[i] - times[i - 1];
        // A curve yields 7 keys between two of its own; the key at its end is added below. Between
        // 1 s and 3 s, piece 4 lies at 2 s with a part of 0.5. Tangents are per second, hence the
        // factor `span`.
        for (int piece = 1; curved && piece < piecesOfCurve; ++piece) {
            const float part = float(piece) / piecesOfCurve;
            addKey(keys, times[i - 1] + span * part,
                   glm::hermite(at(i - 1), at(i - 1, Out) * span, at(i), at(i, In) * span, part),
                   channel.width);
        }
        // Two keys at one time make the jump: the old value is held up to times[i], then the new
        // one follows.
        if (sampler.interpolation == "STEP") addKey(keys, times[i], at(i - 1), channel.width);
        addKey(keys, times[i], at(i), channel.width);
    }
    return keys;
}

// For each node that some clip moves: its place at rest, in what is moved.
std::map<int, BoneTrack> restingTracks(const GltfFile& file, const std::map<int, std::string>& paths) {
    std::map<int, BoneTrack> tracks;
    for (const tinygltf::Animation& animation : file.animations)
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            const auto [p, s, q] =
                GltfFile::placementOf(GltfFile::at(file.nodes, channel.target_node, "node"));
            if (!paths.contains(channel.target_node) || !channelKinds.contains(channel.target_path)) continue;
            const BoneTrack rest{
                {}, {{0}, {p.x, p.y, p.z}}, {{0}, {q.x, q.y, q.z, q.w}}, {{0}, {s.x, s.y, s.z}}};
            const auto keys = channelKinds.at(channel.target_path).keys;
            tracks[channel.target_node].path = paths.at(channel.target_node);
            // Only the kinds of keys that some clip moves are set here; a node met again gets the
            // same resting value.
            tracks[channel.target_node].*keys = rest.*keys;
        }
    return tracks;
}

}  // namespace

std::vector<AnimationClip> importClips(const GltfFile& file, const std::map<int, std::string>& paths) {
    const auto resting = restingTracks(file, paths);
    std::vector<AnimationClip> clips;
    for (const tinygltf::Animation& animation : file.animations) {
        const std::string& extras = animation.extras_json_string;
        auto clip = fromJson<AnimationClip>(extras.empty() ? "{}" : extras, animation.name);
        GltfFile::require(clip.has_value(), "the properties of a clip cannot be read");
        clip->name = animation.name.empty() ? "Clip" + std::to_string(clips.size()) : animation.name;
        // A channel of this clip replaces its resting keys, and the others stay. As a map is
        // walked in the order of its keys, the bones come in the same order in each clip.
        auto tracks = resting;
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            const auto kind = channelKinds.find(channel.target_path);
            if (kind == channelKinds.end() || !tracks.contains(channel.target_node)) continue;
            Keys keys =
                keysOf(file, GltfFile::at(animation.samplers, channel.sampler, "sampler"), kind->second);
            clip->length = std::max(clip->length, keys.times.back());
            tracks[channel.target_node].*kind->second.keys = std::move(keys);
        }
        for (auto& [node, track] : tracks) clip->bones.push_back(std::move(track));
        clips.push_back(std::move(*clip));
    }
    return clips;
}

}  // namespace halvard
