/*
 * Asks a question with a confirm or link button and an optional cancel button, and may cancel
 * itself after a time. SetInfo stores both callbacks, with CloseEvent holding the cancellation.
 * Confirm overwrites CloseEvent with the confirmation, and Close runs whatever stands there.
 * Closing from elsewhere without an answer thus counts as cancelled.
 */
#include "client/widgets/popups/UIPopupQuestion.h"

#include "client/data/Locale.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/services/Popups.h"
#include "client/services/SoundMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIPopupQuestion, "PopupPanel")
HINTS(UIPopupQuestion, depth(40), set(&UIPopupQuestion::Popup, true),
      popup(640, {title("TitleLabel"), paragraph("InfoLabel").lines(5),
                  footer({button("CancelButton", byCode("CancelLabel", texts::cancel)),
                          stack({mainButton("ConfirmButton", byCode("ConfirmLabel", texts::confirm)),
                                 mainButton("LinkButton", byCode("LinkLabel", 99990107)).hidden()})})}))

void UIPopupQuestion::Init() {
    IsNotOpenSleepPanel = NotReused = true;
    // Kept once as the fixed starting point, so that repeated calls of SetInfo do not add up their
    // shifts.
    infoPlace_ = InfoLabel->object()->localPosition();
    onClick(ConfirmButton, bind<&UIPopupQuestion::Confirm>(this));
    onClick(LinkButton, bind<&UIPopupQuestion::Confirm>(this));
    // Only the button waits for answerableFrom_; the timer calls Cancel directly.
    onClick(CancelButton, bind(this, [this] {
                if (Time::now() >= answerableFrom_) Cancel();
            }));
}

void UIPopupQuestion::Opened(const Arguments& asked) {
    SetInfo(asked.title, asked.info, asked.confirm, asked.cancel, asked.isLink, asked.LiveTime,
            asked.showCancelBtn);
    if (MonsterBattleMgr::MonsterBattleActive())  // which hides the field's screens
        object()->setParent(MonsterBattleMgr::UICamera_(), false);
}

void UIPopupQuestion::SetInfo(const std::string& title, const std::string& info, Action<> confirm,
                              Action<> cancelled, bool isLink, float LiveTime, bool showCancelBtn) {
    // Must be worked out before the callback is moved away below. A hidden button does not drop
    // the callback, which still runs when the popup closes unanswered.
    const bool canCancel = cancelled && showCancelBtn;
    TitleLabel->setText(title);
    InfoLabel->setText(info);
    // Without a title the info moves by half the title's height: a height of 40 gives 20.
    const float roomOfTitle = title.empty() ? float(TitleLabel->height()) : 0;
    InfoLabel->object()->setLocalPosition(infoPlace_ + Vec3(0, roomOfTitle / 2, 0));
    IsClick = false;
    ConfirmEvent = std::move(confirm);
    CloseEvent = std::move(cancelled);

    CancelButton->setActive(canCancel);
    ConfirmButton->setActive(!isLink);
    LinkButton->setActive(isLink);
    // Mirrors the cancel button: with that at -150 the confirm button goes to 150, and without it
    // to the centre at 0.
    const float x = canCancel ? -CancelButton->localPosition().x : 0;
    for (const auto& button : {ConfirmButton, LinkButton})
        button->setLocalPosition({x, button->localPosition().y, 0});

    // Stops the timer of an earlier SetInfo, which could otherwise cancel the new question.
    cancel("LiveTime");
    if (LiveTime <= 0) return;
    // A popup with a live time ignores presses for the length of callLock.
    answerableFrom_ = Time::now() + UIMgr::callLock;
    after(LiveTime, "LiveTime", [this] { Cancel(); });
}

void UIPopupQuestion::SetButtonLabel(const std::string& inCancel, const std::string& inConfirm,
                                     const std::string& inLink) {
    if (!inCancel.empty()) CancelLabel->setText(inCancel);
    if (!inConfirm.empty()) ConfirmLabel->setText(inConfirm);
    if (!inLink.empty()) LinkLabel->setText(inLink);
}

void UIPopupQuestion::Confirm() {
    // The time is checked first, so a press that comes too early does not set IsClick and a later
    // one still counts.
    if (Time::now() < answerableFrom_ || std::exchange(IsClick, true)) return;
    cancel("LiveTime");
    // From here on a Close from elsewhere also confirms, even during DelayTime.
    CloseEvent = ConfirmEvent;
    if (isConfirmTradeSound)
        SoundMgr::PlayTableSound("UI_Trade", eSoundLayer::All);
    else
        SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    if (DelayTime > 0)
        after(DelayTime, [this] { Close(); });
    else
        Close();
}

void UIPopupQuestion::Cancel() {
    // Keeps the timer or a second press from changing an answer already given.
    if (std::exchange(IsClick, true)) return;
    SoundMgr::PlayUISound(eUISoundCommon::Close);
    Close();
}

void UIPopupQuestion::Close() {
    if (!LateInitLode && alive())
        takeArguments();  // before its first frame the callbacks are still arguments
    UIBasePanel::Close();
    // Emptied before the call, so a Close from inside the callback does not run it again.
    std::exchange(CloseEvent, {})();
}

}  // namespace halvard
