/*
 * Asks the player a question with two answers and runs the action that belongs to the one chosen.
 * Opened stores the question's actions and starts the closing timer; a press goes through answer,
 * which plays the sound, runs the action and closes the popup.
 */
#include "client/ui/hud/party/UIPartyNoticePopup.h"

#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/services/Popups.h"
#include "client/services/SoundMgr.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

static constexpr uint32_t kRefuseText = 91720005, kAcceptText = 91720006;

// Below the bar at the top, so that the character stays in view.
SCREEN(UIPartyNoticePopup, "Popup/Notice/UIPartyNoticePopup")
HINTS(UIPartyNoticePopup, depth(40), set(&UIPartyNoticePopup::Popup, true),
      anchored("Anchor", Pivot::Top,
               {window({paragraph("TitleLabel").lines(2), footer({button("CancelButton", kRefuseText),
                                                                  mainButton("ConfirmButton", kAcceptText)})})
                    .width(460)})
          .pad(0, 110))

void UIPartyNoticePopup::Init() {
    // The action is read at the press, so each Opened can replace it without wiring the buttons
    // again.
    onClick(ConfirmButton, bind(this, [this] { answer(eUISoundCommon::Confirm, ConfirmAction); }));
    onClick(CancelButton, bind(this, [this] { answer(eUISoundCommon::Close, CancelAction); }));
}

void UIPartyNoticePopup::Opened(const Arguments& asked) {
    constexpr uint32_t lifeTime = 10001243;
    TitleLabel->setText(asked.question);
    ConfirmAction = asked.accept;
    CancelAction = asked.refuse;
    // Presses are ignored for a short time, since the popup may appear just under a finger meant
    // for something else.
    answerableFrom_ = Time::now() + UIMgr::callLock;
    if (MonsterBattleMgr::MonsterBattleActive())  // which hides the field's screens
        object()->setParent(MonsterBattleMgr::UICamera_(), false);

    // A timer left from an earlier question would otherwise close this one too soon.
    cancel("AliveTime");
    const auto config = LowDataMgr::GetConfigInfo(lifeTime);
    // A positive ConfigValue wins, otherwise ConfigValuePer counts: 0 and 7.5 give 7.5 seconds.
    // Without a config row the result is 0 and the popup waits for an answer.
    const float seconds = !config                   ? 0
                          : config->ConfigValue > 0 ? float(config->ConfigValue)
                                                    : config->ConfigValuePer;
    if (seconds > 0) after(seconds, "AliveTime", [this] { Close(); });
}

void UIPartyNoticePopup::answer(eUISoundCommon sound, const Action<>& action) {
    if (Time::now() < answerableFrom_) return;
    SoundMgr::PlayUISound(sound);
    action();
    Close();
}

}  // namespace halvard
