/*
 * Covers the screen while an answer is awaited. Show puts up a faint cover at once and the spinner
 * after a delay, so short waits pass without a flicker; Hide ends both. Two named timers carry
 * this, and Hide has to cancel them or they would fire after the wait is over.
 */
#include "client/ui/waiting/IndicatorPanel.h"

#include <cmath>
#include <numbers>

#include "client/app/Auth.h"
#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/net/RecvHandler.h"
#include "client/net/store/ChatStore.h"
#include "client/ui/logic/UILogic.h"
#include "client/ui/toasts/Toasts.h"
#include "engine/ui/TemplateLayout.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {

// A ring of dots that turns.
static void makeSpinner(IndicatorPanel& panel) {
    constexpr int dots = 8;
    SceneObject& ring = *panel.ActiveEffect;
    layOutPart(ring, Vec2(0), Vec2(80));
    for (int i = 0; i < dots; ++i) {
        auto dot = SceneObject::create("Dot", &ring)->add<Sprite>();
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / dots;
        dot->standIn = StandIn::Mark;
        // From 1/8 up to 1 clockwise. The ring turns clockwise too, so the brightest dot leads and
        // the others trail behind it.
        dot->setAlpha(float(i + 1) / dots);
        layOutPart(*dot->object(), Vec2(std::sin(angle), std::cos(angle)) * 30.0f, Vec2(14));
    }
    auto turn = ring.add<TweenRotation>();
    turn->to = {0, 0, -360};
    turn->style = TweenStyle::Loop;
}

SCREEN(IndicatorPanel, "IndicatorPanel")
HINTS(IndicatorPanel, overlay(), depth(30), cover("BgSprite"), child<TouchArea>("BgSprite"),
      in("ActiveSprite", {"ActiveEffect"}), put("ActiveSprite", 0, 0, 120, 120),
      look("ActiveSprite", StandIn::Note), look("ActiveSprite/ActiveEffect", StandIn::None),
      made<IndicatorPanel>(makeSpinner))

constexpr float LiveTime = 60;  // seconds

void IndicatorPanel::onWake() {
    // Has to be read before ShowSpinner first writes the alpha, or the cover would stay at 0.1.
    InitAlph = BgSprite->alpha();
}

void IndicatorPanel::Show(float delay) {
    // While the panel is up, a further call leaves the spinner's delay alone and only starts the
    // 60 seconds anew.
    if (!object()->activeSelf()) {
        object()->setActive(true);
        ShowSpinner(false);
        after(delay, "Spinner", [this] { ShowSpinner(true); });
    }
    cancel("GiveUp");
    after(LiveTime, "GiveUp", [this] { GiveUp(); });
}

void IndicatorPanel::Hide() {
    cancel("Spinner");
    cancel("GiveUp");
    object()->setActive(false);
}

void IndicatorPanel::ShowSpinner(bool show) {
    BgSprite->setAlpha(show ? InitAlph : 0.1f);
    ActiveSprite->setEnabled(show);
    ActiveEffect->setActive(show);
}

// An answer never came. A reconnect has its own way out.
void IndicatorPanel::GiveUp() {
    // The panel then stays up until Hide, or until another Show sets the timer again.
    if (UILogic::IsReconnectTrying()) return;
    Hide();
    Logger::Warning("인디게이터 에러 발생");
    UIMgr::ShowToastErrorMessagePanel(LowDataMgr::GetLocale(99990152));
    // Developers also get the names from RecvHandler listed in the chat.
    if (!Auth::instance().isDevMode) return;
    const auto chat = ChatStore::instance();
    chat->AddSystemChatting("================= 시작");
    for (const std::string& name : RecvHandler::CallResNames()) chat->AddSystemChatting(name);
    chat->AddSystemChatting("================= 종료");
}

}  // namespace halvard
