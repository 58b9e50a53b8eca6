#pragma once

// Signs of life for the templates of loading screens.

#include "engine/objects/SceneObject.h"

namespace halvard {

// Fills the sprite on its object, empties it towards the other side, and so on.
class LoadingFillIcon : public Component {
public:
    float speed = 0.2f;  // fillings a second
    FIELDS(LoadingFillIcon, speed)

    void onFrame() override;

private:
    float t = 0;
    bool isFilling = true;
};

// Turns a picture in steps.
class LoadingScript : public Component {
public:
    Ref<SceneObject> image;
    float timeStep = 0.1f;     // seconds
    float oneStepAngle = -30;  // degrees
    FIELDS(LoadingScript, image, timeStep, oneStepAngle)

    void onStart() override;
    void onFrame() override;

private:
    double startTime = 0;  // of this step
};

}  // namespace halvard
