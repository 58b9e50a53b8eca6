#include "client/widgets/waiting/IndicatorPanel.h"

#include "client/base/Logger.h"
#include "client/game/boot/Auth.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/store/ChatStore.h"
#include "client/services/Leaving.h"
#include "client/services/Toasts.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/SecondTap.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox turningRing(std::string_view name) {
    return hint::icon(name, "ui_spinner", 72).with<TweenRotation>([](TweenRotation& turn) {
        turn.to = {0, 0, -360};
        turn.duration = 1;
        turn.style = TweenStyle::Loop;
    });
}

SCREEN(IndicatorPanel, "IndicatorPanel")
HINTS(IndicatorPanel, screen(), depth(30), shade("BgSprite").tint({0, 0, 0, 0.35f}),
      stack("ActiveSprite", {turningRing("ActiveEffect")}).size(120).look(theme::glass),
      title("ReasonLabel").outlined().width(900).moved(0, -100))

constexpr uint32_t connectionLostText = 91180032;
constexpr float LiveTime = 60;  // seconds
constexpr float faint = 0.1f;   // the shade without the sign

void IndicatorPanel::onWake() {
    InitAlph = BgSprite->alpha();
    onPress(BgSprite->object(), bind(this, [this](const Ref<SceneObject>&, bool) {
                if (BgSprite->alpha() < faint) ShowSpinner(true);
            }));
}

void IndicatorPanel::Show(float delay) {
    dropSecondTap();  // the answer may come before it
    if (!object()->activeSelf()) {
        shownAt_ = Time::now();
        object()->setActive(true);
        ShowSpinner(false);
        after(delay, "Spinner", [this] { ShowSpinner(true); });
    }
    cancel("GiveUp");
    after(LiveTime, "GiveUp", [this] { GiveUp(); });
}

void IndicatorPanel::Hide() {
    if (object()->activeSelf()) awaitSecondTap(shownAt_);  // who taps does not know yet that it has gone
    cancel("Spinner");
    cancel("GiveUp");
    waits.clear();
    object()->setActive(false);
}

void IndicatorPanel::ShowSpinner(bool show) {
    constexpr float unseen = 0.001f;  // with none at all, touches would go through
    BgSprite->setAlpha(show ? InitAlph : UILogic::IsReconnectTrying() ? unseen : faint);
    ActiveSprite->setEnabled(show);
    ActiveEffect->setActive(show);
    const bool isConnectionLost = show && UILogic::IsReconnectTrying();
    ReasonLabel->setText(isConnectionLost ? GetLocale(connectionLostText) : "");
}

static void listCallsInChat() {
    const auto chat = ChatStore::instance();
    chat->AddSystemChatting("================= 시작");
    for (const std::string& name : RecvHandler::CallResNames()) chat->AddSystemChatting(name);
    chat->AddSystemChatting("================= 종료");
}

// An answer never came. If the game server owes it, only a login tells what has been done; to try again might
// do it twice. A reconnect has its own way out.
void IndicatorPanel::GiveUp() {
    if (UILogic::IsReconnectTrying()) return;
    Hide();
    Logger::Warning("인디게이터 에러 발생");
    if (Auth::instance().isDevMode) listCallsInChat();
    if (RecvHandler::isAnyWaiting()) return MClient::GiveUpConnection();
    UIMgr::ShowToastErrorMessagePanel(GetLocale(99990152));
}

}  // namespace halvard
