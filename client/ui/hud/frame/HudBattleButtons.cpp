/*
 * Starts attack, automatic battle and scan from three buttons and lights rings around the first
 * two. The taps only change the state of the controller, the store or the panels; onLateFrame
 * reads that state anew each frame, so the rings also follow changes made elsewhere. Scanning
 * works through the quest and target panels, if they are there.
 */
#include "client/ui/hud/frame/HudBattleButtons.h"

#include "client/game/requests/StageRequests.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/targets/UITargetSearchPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"

namespace halvard {

// The small ones lie on an arc around the thumb.
COMPONENT(HudBattleButtons)
HINTS(HudBattleButtons,
      stack({flashingButton("AttackButton", "hud_attack", 124)
                 .holding({spinningRing("Effect_UI_HUD_AtkBtn", rgb(255, 132, 84))})
                 .at(Pivot::BottomRight),
             flashingButton("AutoButton", "hud_auto", 76)
                 .holding({spinningRing("Effect_UI_HUD_AutoBtn", rgb(120, 240, 200)),
                           hudLabel("Caption", 14, 91220006).centered().width(64).at(Pivot::Bottom, -4)})
                 .at(Pivot::BottomLeft),
             flashingButton("ScanButton", "hud_scan", 64).at(Pivot::BottomLeft).moved(36, 100),
             place(HudPlace::ShareTarget).at(Pivot::TopRight)})
          .size(220, 194))

// Whoever is on his way to a place goes on and fights there; else he would give it up on arrival.
static void huntAtGoal() {
    const auto net = NetData::instance();
    // Concerns a walk alone: without a move under way, or with a quest teleport set, the goal
    // stays as it is.
    if (net->SelectQuestTargetType() != eQuestNextStateType::Move || net->QuestTeleport) return;
    net->SetSelectQuestTargetType(eQuestNextStateType::None);
    net->SetAutoStartCenterPos(net->SelectQuestTargetPos);
}

static void toggleAutoBattle() {
    // Kept from before the request, so that a refusal can put the old mode back. Below, the mode
    // is read from the store again instead of being taken as the opposite of this.
    const bool was = NetData::instance()->AutoGameMode();
    MClient::SetAutoPlay(!was, [was](bool isSet) {
        if (!isSet) NetData::instance()->SetAutoGameMode(was);
    });
    if (NetData::instance()->AutoGameMode()) huntAtGoal();
    // Anything measured from this moment starts anew, so the tap counts as activity.
    if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->EnterIdleTime = Time::now();
}

static void scanForTargets() {
    // At most one scan a second; further taps still flash the button but do nothing else.
    if (!UILogic::GetRefreshTime(1, "HudPanel_ScanSearch").isFlag) return;
    SoundMgr::PlayTableSound("UI_GotWispher", eSoundLayer::All);
    // Stops a scan sound that is still playing, so that a quick second scan does not lay one over
    // the other.
    SoundMgr::StopSound("Direct_Scan_01", eSoundLayer::All);
    SoundMgr::PlayTableSound("Direct_Scan_01", eSoundLayer::All);
    // The tab comes first, because changing to it opens or shows the target screen that the next
    // step looks for.
    if (const auto tabs = findOne<UIQuestAndParyPanel>())
        tabs->OnEventToggleTab(UIQuestAndParyPanel::TargetTab);
    if (const auto targets = findOne<UITargetSearchPanel>()) targets->OnClickButtonTargetSearch();
}

void HudBattleButtons::onWake() {
    onClick(AttackButton, eUISoundCommon::Confirm, [button = AttackButton] {
        flash(button);
        PlayerController::instance()->OnEventAttackButton();
    });
    onClick(AutoButton, eUISoundCommon::Confirm, [button = AutoButton] {
        flash(button);
        toggleAutoBattle();
    });
    onClick(ScanButton, [button = ScanButton] {
        flash(button);
        scanForTargets();
    });
}

void HudBattleButtons::onLateFrame() {
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    // The character can be missing, and then the ring stays dark. It lights for a usable character
    // that has a unit to attack.
    Effect_UI_HUD_AtkBtn->setActive(hero && hero->Usable() && hero->targets.IsAttackTargetUnit());
    Effect_UI_HUD_AutoBtn->setActive(NetData::instance()->AutoGameMode());
}

}  // namespace halvard
