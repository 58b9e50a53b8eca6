#pragma once

// The monster of a polymorph card, or a puppet, on a screen; a finger turns it:
//
//     part("Model").fill()                          // among the hints, for a Ref<CardModelPicture>
//     Model->Show(eCardType::Puppet, tid);

#include <array>

#include "client/game/rules/cards/CardType.h"
#include "engine/core/Math.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Picture;

// The model, in front of a camera of its own (client/ui/character/ModelPreview.h).
class UIRenderCamera_Monster : public Component {
public:
    using eRenderType = UILogic::eCardType;

    std::vector<Ref<SceneObject>> ModelPositionArr;  // where it stands, by eRenderType
    Ref<SceneObject> CameraTransform;
    FIELDS(UIRenderCamera_Monster, ModelPositionArr, CameraTransform)

    static Ref<UIRenderCamera_Monster> Make();  // it lasts until its scene ends, or Close

    void Init(eRenderType inRenderType);
    // In place of the one before, also of one that is still loading. Only polymorphs have a scale, in
    // percent, and a height, in metres.
    void SetModel(uint32_t inTid, float inScale, float inHeight);
    void DestroyModel();              // gives it back
    void SeteulerAngles(Vec3 inPos);  // turns it back by so many degrees
    void Close();

    const Ref<SceneObject>& model() const { return pieces_[Body]; }  // none until it has come

private:
    enum Piece { Body, MainWeapon, SubWeapon, pieceCount };

    void request(Piece piece, std::string_view bundle, std::string_view asset);
    void requestWeapon(Piece piece, std::string_view name, uint32_t equipType, float percent);
    void pieceArrived();
    void place();
    void AttachWeapon(Piece piece);
    Routine showThatItLoads();

    eRenderType CurrentType = eRenderType::Polymorph;
    float TargetScale = 100, TargetHeight = 0;
    std::string_view idle_;  // its clip

    std::array<Ref<SceneObject>, pieceCount> pieces_;
    struct {
        uint32_t equipType = 0;
        float scale = 1;
    } mounts_[pieceCount];
    uint64_t load_ = 0;  // the number of the latest one
    int waiting_ = 0;    // pieces that are still to come
    RoutineHandle waitSign_;
};

// Shows it among widgets. Nothing is loaded or drawn while it is hidden.
class CardModelPicture : public Component {
public:
    Ref<Picture> ModelTexture;
    FIELDS(CardModelPicture, ModelTexture)

    void Show(UILogic::eCardType type, uint32_t tid);  // 0 for none

    void onWake() override;
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;

private:
    void load();

    UILogic::eCardType type_ = UILogic::eCardType::Max;
    uint32_t tid_ = 0;
    Ref<UIRenderCamera_Monster> RenderCamera;
};

}  // namespace halvard
