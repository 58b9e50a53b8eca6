#pragma once

// Small behaviours that effects carry.

#include <vector>

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Material;
class Texture;

// Fades a material out, and then destroys its object.
class SmoothDestroy : public Component {
public:
    void Init(const Ref<Material>& targetMat, Color color, float lifeTime);

private:
    Routine fade(Ref<Material> targetMat, Color color, float lifeTime);
};

// Wanders around the place where it starts.
class SmoothRandomPosition : public Component {
public:
    float Speed = 1;
    Vec3 Range{1};
    FIELDS(SmoothRandomPosition, Speed, Range)

    Vec3 StandardPosition{0};

    void onStart() override { StandardPosition = object()->position(); }
    void onFrame() override;
};

// Turns to the main camera, around the vertical only.
class BillboardMaker : public Component {
public:
    void onFrame() override;
};

struct LookAtTransform : Component {};  // a mark that templates may carry

// Shows pictures one after the other, once each time it is enabled. The last one stays.
class SequenceImg : public Component {
public:
    std::vector<Ref<Texture>> _listTexture;
    Ref<Material> SequenceTitleImg;
    float fTotalPlayTime = 2;
    FIELDS(SequenceImg, _listTexture, SequenceTitleImg, fTotalPlayTime)

    void init();
    void release() { isPlayAni = false; }

    void onEnable() override { init(); }
    void onFrame() override;

private:
    bool isPlayAni = false;
    float elapsed_ = 0;
};

}  // namespace halvard
