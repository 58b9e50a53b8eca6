/*
 * Brings up the screens around signing in, from the account panel to the terms and the choice of
 * server. Some need only the login scene, while others need a guest who has really signed in to a
 * fresh practice server. For those, onLoginScreen serves both as a state of its own and as the
 * world in which other panels open.
 */
#include "client/base/Reply.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/web/NetworkLogic.h"
#include "client/spare/ui/login/UIPopupLoginAccountPanel.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/ui/login/UIPopupLoginCharacterPanel.h"
#include "client/ui/login/UIPopupServerSelect.h"
#include "client/ui/login/consent/UICertifyPanel.h"
#include "client/ui/login/consent/UITosPanel.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/popups/ServerPopupPanel.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery::login {

// The name is taken by value because the routine suspends before using it, and a temporary made
// from "blocked" would be gone by then.
static Routine signInAs(std::string guest) {
    co_await loginScene();
    const auto play = practice::Play::instance();
    play->begin();
    play->serveLogin();
    // The character has to be on the account before the guest signs in, so that the login finds
    // it.
    play->server().create(play->create().account, eCharacterClassType::ARCHER, "Brynja");
    // The answer stays in the coroutine's frame, so it is still there when the login fills it in.
    Reply<eDeviceLoginReturnInfo> answer;
    UILogic::Login(guest, guest, eServerPlatformType::GUEST, answer);
    co_await answer;
}

static Routine onLoginScreen() {
    co_await signInAs(practice::Hero().name);
    open<UILoginPanel>();
    co_await seconds(0.5f);
}

static Ref<UIAccountLoginPanel> openSignIn() {
    // Set before the panel opens, so that the panel finds test mode on from the start.
    InGameEditor::instance()->TestMode = true;
    return open<UIAccountLoginPanel>();
}

GALLERY(
    Login, state<UIAccountLoginPanel>("", [] { openSignIn(); }).in(loginScene),
    state<UIAccountLoginPanel>("guest", [] { openSignIn()->IDInputObject->setActive(true); }).in(loginScene),
    state<ServerPopupPanel>("blocked", [] { return signInAs("blocked"); }),
    state<UILoginPanel>("", onLoginScreen), state<UIPopupServerSelect>().in(onLoginScreen),
    state<UILoginLocalPanel>("", [] { open<UILoginLocalPanel>({true}); }).in(onLoginScreen),
    state<UIPopupLoginCharacterPanel>().in(onLoginScreen), state<UIPopupLoginAccountPanel>().in(loginScene),
    state<UITosPanel>().in(loginScene),
    state<UITosDetailPanel>("", [] { open<UITosDetailPanel>()->OnSettingTerms(); }).in(loginScene),
    state<UICertifyPanel>().in(loginScene), state<UICertifyClausePanel>().in(loginScene))

}  // namespace halvard::gallery::login
