/*
 * Finds the step sound for a place on the ground: the position becomes a pixel of the mask, its
 * strongest colour a GroundCondition, and that picks one of the body's four sounds. Without a
 * mask, or outside it, the pixel is black and the ground DEFAULT.
 */
#include "client/world/sound/InteractionAudioPlayer.h"

#include "client/base/Logger.h"
#include "client/data/tables/MoveSoundLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "engine/objects/Engine.h"

namespace halvard {

COMPONENT(InteractionAudioPlayer)

void InteractionAudioPlayer::onStart() {
    if (!MaskTexture)
        Logger::ErrorFormat("[InteractionAudioPlayer::Start] Sound Mask Texture is not assigned({0})",
                            engine().activeScene().name);
}

std::array<uint8_t, 4> InteractionAudioPlayer::GetTexel(float x, float z) const {
    if (!MaskTexture || Width <= 0) return {};
    const Vec3 corner = object()->position() - Vec3(Pivot == PivotType::CENTER ? float(Width / 2) : 0);
    // With 512 pixels over a Width of 256, a point 10 from the corner falls on pixel 20. Both axes
    // use this one scale.
    const Vec2 at = Vec2(x - corner.x, z - corner.z) * (float(MaskTexture->width()) / float(Width));
    const bool isInside =
        at.x > -1 && at.y > -1 && at.x < float(MaskTexture->width()) && at.y < float(MaskTexture->height());
    return isInside ? MaskTexture->pixel(int(at.x), int(at.y)) : std::array<uint8_t, 4>{};
}

GroundCondition InteractionAudioPlayer::GetGroundCondition(float x, float z) const {
    constexpr uint8_t Min = 50;
    const auto [red, green, blue, alpha] = GetTexel(x, z);
    // Blue must beat both others, so a tie with green gives GRASS; green level with red gives
    // ROCK.
    if (blue > Min && blue > red && blue > green) return GroundCondition::WATER;
    if (green > Min && green > red) return GroundCondition::GRASS;
    return red > Min ? GroundCondition::ROCK : GroundCondition::DEFAULT;
}

std::string_view InteractionAudioPlayer::GetGroundAudioAssetName(Row<ResourceLowData::UnitAniListInfo> body,
                                                                 Vec3 position) const {
    if (!body) return {};
    // The order must follow GroundCondition, whose value is the index.
    const uint32_t steps[] = {body->GroundRunSound, body->StoneRunSound, body->GrassRunSound,
                              body->WaterRunSound};
    const auto step =
        MoveSoundLowData::MoveSoundInfoList.find(steps[size_t(GetGroundCondition(position.x, position.z))]);
    return step ? std::string_view(step->MaterialSound) : std::string_view();
}

}  // namespace halvard
