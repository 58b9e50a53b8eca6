#pragma once

// A fixture at the start of the login scene. The practice server has the account of the guest "Aldric".

#include "client/data/Locale.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/services/Waiting.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/services/Preferences.h"
#include "engine/services/WebRequest.h"
#include "tests/client/PlayTest.h"

namespace halvard {

struct SignInTest : PlayTest {
    std::map<std::string, WebAnswer> answers;  // by path, in place of those of the login service
    std::map<std::string, std::vector<WebQuery>> calls;
    inline static const WebAnswer gone{.networkError = true};

    explicit SignInTest(bool loggedIn = false) : PlayTest({}, kEmptyWorld, loggedIn) {
        preferences().clear();
        InGameEditor::instance()->TestMode = true;
        play->serveLogin();
        play->onWebCall = [this](const WebQuery& query, WebAnswer& answer) {
            const std::string path = query.address.substr(query.address.rfind('/'));
            calls[path].push_back(query);
            if (answers.contains(path)) answer = answers[path];
        };
    }
    ~SignInTest() override {
        setUtcNow(std::nullopt);
        preferences().clear();
    }

    static WebAnswer says(std::string json) { return {.status = 200, .body = std::move(json)}; }
    static std::string text(uint32_t id) { return GetLocale(id); }

    void remember(const std::string& guest) {
        UILogic::SetPlatformInfos(eServerPlatformType::GUEST, guest, guest);
    }
    // None if the sign-in does not get so far.
    Ref<UILoginPanel> signIn(const std::string& guest = "Aldric") {
        remember(guest);
        open<UIAccountLoginPanel>();
        settle();
        return UIMgr::GetUI<UILoginPanel>();
    }
    // Until the client waits for nothing. Cool times are over then.
    void settle() {
        do {
            until([] { return !UIMgr::IsShowIndicator(); });
            frames(3);
        } while (UIMgr::IsShowIndicator() && !HasFailure());
        setUtcNow(DateTime::utcNow() + TimeSpan::fromSeconds(30));
    }

    // Each takes what the player is shown off the screen; empty if there is nothing.
    static std::string takeRefusal() {
        const auto shown = findOne<ToastErrorPanel>();
        if (shown) shown->Hide();
        return shown ? shown->InfoLabel->text() : "";
    }
    static std::string takeQuestion() {
        const auto shown = findOne<UIPopupQuestion>();
        const std::string text = shown ? shown->InfoLabel->text() : "";
        if (shown) UIMgr::DestroyObject(shown->object());
        return text;
    }
};

}  // namespace halvard
