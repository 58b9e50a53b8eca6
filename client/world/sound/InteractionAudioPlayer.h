#pragma once

// Tells what the ground of a stage is made of, by a picture that covers it: red is rock, green grass and blue
// water.

#include <string_view>

#include "client/data/tables/Forward.h"
#include "engine/content/Texture.h"
#include "engine/objects/Component.h"

namespace halvard {

enum class GroundCondition { DEFAULT, ROCK, GRASS, WATER };

class InteractionAudioPlayer : public Component {
public:
    enum class PivotType { BOTTOM_LEFT, CENTER };  // of the picture, where the object stands

    PivotType Pivot = PivotType::BOTTOM_LEFT;
    Ref<Texture> MaskTexture;
    int32_t Width = 0;  // of the square that it covers
    FIELDS(InteractionAudioPlayer, Pivot, MaskTexture, Width)

    static const Ref<InteractionAudioPlayer>& staticRef() {
        return mStaticRef;
    }  // none if the stage has none

    GroundCondition GetGroundCondition(float x, float z) const;
    // The step of a body with these animations; empty if it has none for the ground there.
    std::string_view GetGroundAudioAssetName(Row<ResourceLowData::UnitAniListInfo>, Vec3 position) const;

    void onWake() override { mStaticRef = this; }
    void onStart() override;

private:
    std::array<uint8_t, 4> GetTexel(float x, float z) const;

    inline static Ref<InteractionAudioPlayer> mStaticRef;
};
NAMES(InteractionAudioPlayer::PivotType, BOTTOM_LEFT, CENTER)

}  // namespace halvard
