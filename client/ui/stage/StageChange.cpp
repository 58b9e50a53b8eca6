/*
 * Plays the farewell to a stage as a single routine and finishes by sending GO_STAGE to the scene
 * manager. The routine is hosted by NetData under a fixed name, by which startStageChange stops
 * one that is still running. While it shows effects and pauses, a scoped object keeps the HUD off
 * screen.
 */
#include "client/ui/stage/StageChange.h"

#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/NetData.h"
#include "client/services/Hud.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/MathHelper.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// For as long as it lives, so that the HUD comes back however the routine ends.
class HudOutOfSight {
public:
    HudOutOfSight() {
        if (hud_) hud_->setLocalPosition(MathHelper::offScreen);
    }
    HudOutOfSight(const HudOutOfSight&) = delete;
    ~HudOutOfSight() {
        if (hud_) hud_->setLocalPosition(place_);
    }

private:
    // Must stay declared before place_, which is read from it. Both are set before the
    // constructor's body moves the HUD, so place_ holds the old position.
    const Ref<SceneObject> hud_ = UIMgr::HUDPanel();
    const Vec3 place_ = hud_ ? hud_->localPosition() : Vec3(0);
};

// Waits out a running gacha event first, so the leave can take longer than its own 0.2 seconds.
Routine takeLeave(Vec3 place) {
    while (GlobalGachaEventManager::EventActive()) co_await nextFrame();
    UILogic::OnCloseHUDFrontPanels();
    UnitEffects::showAt("Effect_Return", place, 4);
    SoundMgr::PlayTableSound("Effect_Teleport_In", eSoundLayer::InGame);
    co_await seconds(0.2f);
}

Routine ChangeStageUpdate() {
    // Three pauses of 0.3 and the 0.2 of takeLeave make 1.1 seconds, if no gacha event holds it
    // up. Without a main character it is 0.9.
    constexpr float pause = 0.3f;
    UILogic::tellOfTravel();
    UIPanelCloser::Leave({"UIFlorinPopupPanel"});
    UIMgr::ShowLoadingPanel();
    co_await seconds(pause);

    const HudOutOfSight hidden;
    if (const auto hero = CharacterMgr::instance()->MainPlayer) co_await takeLeave(hero->position());
    co_await seconds(pause);

    UIMgr::RootOf(UIMgr::UIType::Default)->setActive(true);
    UIMgr::ShowLoadingPanel();
    co_await seconds(pause);
    SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
}

}  // namespace

// It ends with NetData, as what it acts on does.
void startStageChange() {
    const auto host = NetData::instance();
    // Of two changes in quick succession only the later one gets to load a stage.
    host->stop("ChangeStageUpdate");
    host->start("ChangeStageUpdate", ChangeStageUpdate());
}

}  // namespace halvard
