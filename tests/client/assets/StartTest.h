#pragma once

// A content host, and a player who sees what the start-up shows and answers it by hand.

#include "client/game/boot/Auth.h"
#include "client/services/StartScreens.h"
#include "engine/text/Format.h"
#include "tests/client/PackagedFiles.h"
#include "tests/client/assets/ContentTest.h"

namespace halvard {

struct StartTest : ContentTest {
    std::vector<std::string> gauge;  // each text once
    float fill = 0;                  // of the gauge; 0 while there is none
    std::string question;            // the last one, until it is answered
    Action<> yes;

    StartTest() {
        usePackagedFiles();
        StartScreens& screens = startScreens();
        screens.showLoading = [this] { fill = 0; };
        screens.showGauge = [this](const std::string& text, float filled) {
            fill = filled;
            if (!text.empty() && (gauge.empty() || gauge.back() != text)) gauge.push_back(text);
        };
        screens.tell = [this](const std::string& text, const Action<>& confirmed) { ask(text, confirmed); };
        screens.askRetry = [this](Trouble, const Action<>& retry) { ask("retry", retry); };
        screens.tellBlocked = [this](const std::string& text, const Action<>& leave, const Action<>&) {
            ask(text, leave);
        };
        screens.askDownload = [this](double megabytes, const Action<>& download) {
            ask(formatText("{0:#,0.##}MB", megabytes), download);
            return true;
        };
        screens.quit = [this] { question = "quit"; };
        screens.playVideo = [] {};
        screens.endVideo = [](const Action<>& ended) { ended(); };
    }

    // Reads the boot configuration, which leads to this host, and asks it for nothing else by itself.
    void useHost() {
        host["/auth.json"] =
            R"({"android": {"playstore": {"9.9.9": {"assetbundle_path": ")" + server.address("") + R"("}}}})";
        Auth::instance().AuthUrl = server.address("/auth.json");
        bool read = false;
        Auth::instance().LoadAuthData([&] { read = true; });
        waitUntil([&] { return read; });
        LoopUpdater::Instance->stop("Auth.Watch");
        fetched.clear();
    }

    void ask(const std::string& text, const Action<>& answer) {
        question = text;
        yes = answer;
    }
    std::string waitForQuestion() {
        waitUntil([this] { return !question.empty(); });
        return question;
    }
    void answer() {
        question.clear();
        yes();
    }
};

}  // namespace halvard
