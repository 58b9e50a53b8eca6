/*
 * Runs the overlay of a tower floor through its three states: waiting, countdown and fight.
 * Showing the panel resets it to waiting, and the game events then move it on, with the countdown
 * and the fight as routines under the one name "Game", so that starting either ends the other. The
 * end of the game stops that routine and notes the result, which decides whether the player may
 * still ask to leave. LateInit looks up the stage, whose time limit feeds the clock both before
 * and during the fight.
 */
#include "client/ui/dungeons/InfinityTowerHudPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/DungeonEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/dungeons/UIDungeonHelper.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/field/HUDTimeAlarmEvent.h"
#include "client/ui/hud/frame/HudButtons.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// The captions of EnterObject, seen while waiting, and of StartObject, seen as the fight begins.
constexpr uint32_t waitText = 91320041, fightText = 91320042;

// The two HUD buttons share the name "Buttons", which gathers them in the field that LateInit
// refreshes. The close button stays out of it.
static UiBox towerCorner() {
    using namespace hint;
    const auto button = [](eHudButton which) { return HudButton::round(which, 52).as("Buttons"); };
    return row({column({icon("WeightIcon", "bag_weight", 22),
                        filledSprite("WeightSprite", theme::progress).size(52, 12),
                        hudLabel("WeightLabel", 14).centered().width(52)})
                    .gap(2),
                button(eHudButton::InventoryButton), button(eHudButton::SkillButtonDefault),
                roundButton("CloseButton", theme::cross, 52)})
        .gap(8);
}

SCREEN(InfinityTowerHudPanel, "Popup/Dungeon/InfinityTowerHudPanel")
HINTS(
    InfinityTowerHudPanel, screen(), depth(hudDepth::controls + 5),  // behind all screens
    anchored("Anchor_TR", Pivot::TopRight,
             {towerCorner(),
              column({hudLabel("TowerNameLabel", 20).tint(theme::gold).height(26),
                      hudLabel("QuestTargetLabel", 17).height(24),
                      hudLabel("HintLabel", 15).lines(2).tint(theme::dim), part("TimeTextItem")})
                  .width(290)
                  .gap(4)
                  .pad(12, 10)
                  .look(theme::glass)})
        .pad(12)
        .gap(10),
    anchored("Anchor_C", Pivot::Center,
             {stack({hudLabel("EnterObject", 28, waitText).centered(),
                     stack("CountObject", {hudLabel("CountLabel", 96).centered().tint(theme::gold)}).hidden(),
                     hudLabel("StartObject", 72, fightText).centered().tint(theme::gold).hidden()})
                  .size(600, 140)}))

void InfinityTowerHudPanel::Init() {
    IsMutePrev = IsPartOfHud = LeavesPlayerFree = true;
    // At once, for the count may begin before LateInit.
    onShow.push_back(bind(this, [this] {
        stop("Game");
        EnterObject->setActive(true);
        CountObject->setActive(false);
        StartObject->setActive(false);
    }));
    // Closing goes through a question first, and not straight to Close.
    onClick(CloseButton, eUISoundCommon::Confirm, bind<&InfinityTowerHudPanel::AskToQuit>(this));
    onEvent<&InfinityTowerHudPanel::InvenWeightUpdateEvent>(this, events::InvenWeightUpdateEvent);
    onEvent<&InfinityTowerHudPanel::InfinityTowerEffectCountDown>(this, events::InfinityTowerEffectCountDown);
    onEvent<&InfinityTowerHudPanel::InfinityTowerEffectStart>(this, events::InfinityTowerEffectStart);
    onEvent<&InfinityTowerHudPanel::InfinityTowerEndGame>(this, events::InfinityTowerEndGame);
}

void InfinityTowerHudPanel::LateInit() {
    constexpr uint32_t titleText = 10005164;
    UIBasePanel::LateInit();
    // Clears the result of an earlier floor, or AskToQuit would go on refusing after a win.
    isSuccessFlag = false;
    for (const auto& button : Buttons) button->Refresh();
    // Shows the weight now; later changes come through the event. This and the buttons need no
    // stage, so they are done before the return below.
    InvenWeightUpdateEvent();
    CurrentStageInfo = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    // Without a stage row the texts and the clock keep what they had.
    if (!CurrentStageInfo) return;
    const auto text = [](uint32_t tid) { return tid ? GetLocale(tid) : std::string(); };
    TowerNameLabel->setText(GetLocale(titleText, CurrentStageInfo->StageFloorStep));
    QuestTargetLabel->setText(text(CurrentStageInfo->StageTargetInfo));
    HintLabel->setText(text(CurrentStageInfo->StageHintInfo));
    // The full limit stands on the clock until Fight begins to count it down.
    TimeTextItem->AddText(UIDungeonHelper::GetInfinityTowerTimeText(CurrentStageInfo->ClearLimitTime));
}

void InfinityTowerHudPanel::InvenWeightUpdateEvent() {
    WeightSprite->setFill(UILogic::InventoryWeightFillAmount());
    WeightLabel->setText(std::to_string(UILogic::InventoryWeightPercent()) + "%");
    WeightSprite->color = WeightLabel->color = UILogic::InventoryWeightColor();
}

// A new count replaces one that is still running, so two routines do not write to CountLabel in
// turn.
void InfinityTowerHudPanel::InfinityTowerEffectCountDown(int32_t seconds) {
    stop("Game");
    start("Game", CountDown(seconds));
}

// The parameter is called number, for one called seconds would hide the function seconds that is
// awaited below. A count of 3 shows 3, 2 and 1 for a second each and then hides; 0 or less shows
// no number at all.
Routine InfinityTowerHudPanel::CountDown(int32_t number) {
    EnterObject->setActive(false);
    StartObject->setActive(false);
    CountObject->setActive(number > 0);
    for (; number > 0; --number) {
        CountLabel->setText(std::to_string(number));
        co_await seconds(1);
    }
    CountObject->setActive(false);
}

void InfinityTowerHudPanel::InfinityTowerEffectStart() {
    stop("Game");
    // Without a stage row the length is 0, and the clock stands at zero.
    start("Game", Fight(CurrentStageInfo ? float(CurrentStageInfo->ClearLimitTime) : 0));
}

Routine InfinityTowerHudPanel::Fight(float length) {
    constexpr float titleShows = 2;
    // The end is fixed once by the server's clock and the time left is measured against it in each
    // round, so waits that run a little over a second do not add up.
    const DateTime end = UILogic::serverTime() + TimeSpan::fromSeconds(length);
    EnterObject->setActive(false);
    CountObject->setActive(false);
    StartObject->setActive(true);
    // Hides the title on a timer of its own, so the clock below starts at once and does not wait
    // two seconds for it.
    after(titleShows, "Title", [this] { StartObject->setActive(false); });
    // Has no end of its own: the clock stays at zero after the limit until the routine "Game" is
    // stopped.
    for (;;) {
        const double left = (end - UILogic::serverTime()).totalSeconds();
        // Clamped before the cast, since a negative value does not fit an unsigned number. The
        // cast drops fractions, so 59.9 seconds show as 59.
        TimeTextItem->AddText(UIDungeonHelper::GetInfinityTowerTimeText(uint32_t(std::max(left, 0.0))));
        co_await seconds(1);
    }
}

void InfinityTowerHudPanel::InfinityTowerEndGame(bool success) {
    // Leaves the clock at the last time it showed.
    stop("Game");
    isSuccessFlag = success;
    // The floor is over, so a question still open on whether to leave it is withdrawn.
    if (question_) question_->Close();
}

void InfinityTowerHudPanel::AskToQuit() {
    constexpr uint32_t isWon = 10005199, question = 10005184;
    // After a win the player gets a message in place of the question. After a defeat the flag is
    // false and leaving can still be asked for.
    if (isSuccessFlag) return refuseWith(isWon);
    const Action<> close = bind<&InfinityTowerHudPanel::Close>(this);
    // The panel is closed by the reply to the request, and not at the moment the player agrees.
    const auto leave = [close] { MClient::LeaveSingleGame(UILogic::replyTo(close)); };
    // Kept so that InfinityTowerEndGame can close it. The empty action is for declining, which
    // changes nothing.
    question_ = UIMgr::ShowPopupPanel("", GetLocale(question), leave, [] {});
}

}  // namespace halvard
