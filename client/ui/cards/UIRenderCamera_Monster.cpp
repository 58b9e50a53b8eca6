/*
 * Brings the model of a card, and for a polymorph its weapons too, out of the object pool and
 * stands it before a preview camera. SetModel makes one request per piece; every current answer
 * ends in pieceArrived, and the last one lets place size the body, hang the weapons on it and
 * start the idle clip. Two counters keep this straight: load_ tells the answers of the current
 * model from those of an earlier one, and waiting_ counts what is still to come. CardModelPicture
 * drives it with Init before SetModel, DestroyModel when hidden and Close at the end.
 */
#include "client/ui/cards/UIRenderCamera_Monster.h"

#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/base/Strings.h"
#include "client/base/TransformHelper.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/game/rules/cards/CardKind.h"
#include "client/services/Popups.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Waiting.h"
#include "client/ui/character/ModelPreview.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/effects/EffectSystem.h"
#include "client/world/units/UnitBody.h"
#include "engine/objects/Time.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/world/Animator.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(UIRenderCamera_Monster)
COMPONENT(CardModelPicture)
HINTS(CardModelPicture, stack({texture("ModelTexture").over()}).touchable())

static constexpr int kMonsterPreviewLayer = 30;

Ref<UIRenderCamera_Monster> UIRenderCamera_Monster::Make() {
    return UIMgr::MakeObject("UIRenderCamera_Monster")->get<UIRenderCamera_Monster>();
}

// Has to run before SetModel: CurrentType chooses both the kind of card that is looked up and the
// stand on which the model is put.
void UIRenderCamera_Monster::Init(eRenderType inRenderType) {
    DestroyModel();
    CurrentType = inRenderType;
    for (size_t type = 0; type < ModelPositionArr.size(); ++type)
        ModelPositionArr[type]->setActive(type == size_t(inRenderType));
}

void UIRenderCamera_Monster::SetModel(uint32_t inTid, float inScale, float inHeight) {
    using namespace AssetManagementAssistant;
    // Raises load_ before the new requests copy it. If the lookups below fail, the stand stays
    // empty.
    DestroyModel();
    const CardKind& kind = CardKind::of(CurrentType);
    const bool isPolymorph = CurrentType == eRenderType::Polymorph;
    const uint32_t id = kind.model(inTid);
    const auto resource = id ? LowDataMgr::GetResourcesInfo(id) : nullptr;
    if (!resource) {
        // Told only for a polymorph whose card exists but has no resource; the other misses pass
        // in silence.
        if (isPolymorph && kind.card(inTid)) UIMgr::ShowPopupPanel("", "Fail to Find Resource Info", {});
        return;
    }
    const auto clips = LowDataMgr::GetUnitAniListInfo(resource->UnitAniListID);
    // A view owns no text, so that of the table has to last until place reads it.
    idle_ = clips ? clips->Idle01 : std::string_view();
    TargetScale = isPolymorph ? inScale : 100;
    TargetHeight = isPolymorph ? inHeight : 0;

    // Say the body comes within its own request: waiting_ goes from 1 to 2 and back to 1, not to
    // 0, so place does not run before the weapons are asked for.
    waiting_ = 1;  // for the end of the requests: the pool hands over at once what it has
    request(Body,
            isPolymorph ? GetAssetBundleNameForMonster(resource->Prefabs)
                        : GetAssetBundleNameForPet(resource->Prefabs),
            GetAssetName(resource->Prefabs));
    if (isPolymorph) {
        requestWeapon(MainWeapon, resource->MainWeapon, resource->MainWeapinEquipType,
                      resource->MainWeaponScale);
        requestWeapon(SubWeapon, resource->SubWeapon, resource->SubWeapinEquipType, resource->SubWeaponScale);
    }
    // Takes off the extra one. If all pieces have come already, the model is placed here and no
    // waiting sign is started.
    pieceArrived();
    if (waiting_ != 0) waitSign_ = start(showThatItLoads());
}

void UIRenderCamera_Monster::requestWeapon(Piece piece, std::string_view name, uint32_t equipType,
                                           float percent) {
    if (name.empty() || name == "None") return;
    // A skipped weapon leaves its old mount here, which does no harm as AttachWeapon looks for the
    // piece first. A percent of 120 becomes 1.2.
    mounts_[piece] = {equipType, percent / 100};
    request(piece, AssetManagementAssistant::GetAssetBundleNameForWeapon(name), name);
}

void UIRenderCamera_Monster::request(Piece piece, std::string_view bundle, std::string_view asset) {
    const auto deliver = [this, piece, load = load_](const std::string& from, const std::string& name,
                                                     const std::string&, const Ref<SceneObject>& model) {
        // waiting_ stays as it is, since it now counts the pieces of another load. An answer to
        // load 4 that comes during load 5 just goes back.
        if (load != load_) return giveBack(model);
        pieces_[piece] = model;
        if (model) {
            TransformHelper::Attach(ModelPositionArr.at(size_t(CurrentType)), model);
            constexpr Vec3 outOfSight{99999};  // until all have come
            model->setLocalPosition(outOfSight);
            setLayerOfTree(*model, kMonsterPreviewLayer);
        } else if (!SceneManagerCustom::instance()->IsChangingScene()) {  // which forgets all requests
            Logger::ErrorFormat("[Unit::OnModelIsInstantiated] Failed to instantiate model({0}, {1})", from,
                                name);
        }
        // An empty answer counts too, or waiting_ would not get to 0 and the other pieces would
        // stay out of sight.
        pieceArrived();
    };
    // Counted before the call, because the answer may come inside it; a refused request is taken
    // off again.
    ++waiting_;
    if (!ObjectPoolManager::Instance().AllocateAsync(bind(this, deliver), bundle, asset)) --waiting_;
}

// A missing weapon is put up with, but without a body there is nothing to hang it on, so all goes
// back.
void UIRenderCamera_Monster::pieceArrived() {
    if (--waiting_ != 0) return;
    if (pieces_[Body])
        place();
    else
        DestroyModel();
}

void UIRenderCamera_Monster::place() {
    SceneObject& body = *pieces_[Body];
    body.setLocalPosition({0, TargetHeight, 0});
    body.setLocalScale(Vec3(TargetScale / 100));
    AttachWeapon(MainWeapon);
    AttachWeapon(SubWeapon);
    for (const auto& renderer : body.allInChildren<Renderer>(true)) renderer->setEnabled(true);
    if (const auto animator = body.get<Animator>()) {
        constexpr float transition = 0.15f;
        animator->speed = 1;
        if (!idle_.empty()) animator->crossFade(idle_, transition);
    }
}

// equipType is the row in mounts: 1 and 2 are the hands, 3 the forearm in either spelling. For 0,
// for 4 and above, or without such a point on the body, the weapon stays out of sight where
// request put it.
void UIRenderCamera_Monster::AttachWeapon(Piece piece) {
    constexpr std::string_view mounts[][2] = {
        {}, {"link_righthand"}, {"link_lefthand"}, {"link_forearm", "link_foream"}};
    const auto& weapon = pieces_[piece];
    const auto [equipType, scale] = mounts_[piece];
    if (!weapon || equipType == 0 || equipType >= std::size(mounts)) return;
    Ref<SceneObject> hand;
    pieces_[Body]->eachInTree([&](SceneObject& point) {
        // Rows with one name have an empty second one, which must not match a point without a
        // name. The last match wins.
        for (const auto name : mounts[equipType])
            if (!name.empty() && equalIgnoringCase(point.name(), name)) hand = &point;
    });
    if (!hand) return;
    TransformHelper::Attach(hand, weapon);
    weapon->setLocalScale(Vec3(scale));
}

void UIRenderCamera_Monster::DestroyModel() {
    ++load_;  // what is still under way goes back as it comes
    waiting_ = 0;
    stop(waitSign_);
    if (const auto& body = pieces_[Body])
        for (const auto& effect : body->allInChildren<PermanentEffectInitializer>(true)) effect->ResetLayer();
    // Weapons first, as they hang on the body and would otherwise go back along with it.
    for (const Piece piece : {MainWeapon, SubWeapon, Body}) giveBack(std::exchange(pieces_[piece], nullptr));
}

void UIRenderCamera_Monster::SeteulerAngles(Vec3 inPos) {
    if (const auto& body = pieces_[Body]) body->setEuler(body->euler() - inPos);
}

void UIRenderCamera_Monster::Close() {
    // Before the object is destroyed, or the pooled pieces standing on it would go with it.
    DestroyModel();
    destroyNow(object());
}

// Whoever leafs through the cards is not held up by models that come quickly.
Routine UIRenderCamera_Monster::showThatItLoads() {
    // A load of less than half a second shows no sign. After five more seconds the sign goes,
    // though the load itself goes on.
    constexpr float patience = 0.5f, longest = 5;
    co_await seconds(patience);
    if (waiting_ == 0) co_return;
    const UIMgr::ShownIndicator sign;
    for (float left = longest; waiting_ != 0 && left > 0; left -= Time::frame()) co_await nextFrame();
}

void CardModelPicture::Show(UILogic::eCardType type, uint32_t tid) {
    // The same card again does not restart its load. While hidden, the choice is only noted, and
    // onEnable loads it.
    if (type == type_ && tid == tid_) return;
    type_ = type;
    tid_ = tid;
    if (running()) load();
}

void CardModelPicture::load() {
    if (!RenderCamera) RenderCamera = UIRenderCamera_Monster::Make();
    RenderCamera->CameraTransform->setActive(true);
    UIRenderTextureRenderingHelper::SetupRenderTarget(ModelTexture);
    // Init has already given back the last model, so a tid without a card leaves the picture
    // empty.
    RenderCamera->Init(type_);
    if (const CardRow card = CardKind::of(type_).card(tid_))
        RenderCamera->SetModel(tid_, card.UIScale, card.UIHeigth);
}

void CardModelPicture::onWake() {
    onDrag(object(), bind(this, [this](const Ref<SceneObject>&, Vec2 moved) {
               if (RenderCamera) RenderCamera->SeteulerAngles({0, moved.x, 0});
           }));
}

void CardModelPicture::onEnable() {
    if (type_ != UILogic::eCardType::Max) load();
}

void CardModelPicture::onDisable() {
    if (!RenderCamera) return;
    // The camera is kept for the next time; type_ and tid_ stay, so that onEnable brings the same
    // card back.
    RenderCamera->DestroyModel();
    RenderCamera->CameraTransform->setActive(false);
}

void CardModelPicture::onDestroy() {
    // The camera is an object of its own and would otherwise outlast this picture.
    if (RenderCamera) RenderCamera->Close();
}

}  // namespace halvard
