#pragma once

// A fixture for screens, with the sample texts and atlases but no other rows:
//
//     TEST_F(ScreenTest, DeletesAsManyAsChosen) {
//         auto panel = open<UIDeletePanel>({item, 20u});
//         tap(panel->AddButton);
//         EXPECT_EQ(panel->CurrentValueLabel->text(), "2");
//     }

#include <algorithm>

#include "client/widgets/frame/UIMgr.h"
#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Label.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/Faults.h"
#include "tests/client/SampleContent.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct ScreenTest : EngineTest {
    ScreenTest() {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        loadSampleTexts();
    }

    template <class T>
    Ref<T> open(ArgumentsOf<T> arguments = {}) {
        auto screen = UIMgr::Open<T>(std::move(arguments));
        frames(1);
        return screen;
    }

    // A click, and the time until the next one counts.
    void tap(const Ref<SceneObject>& button) {
        click(button);
        frames(6);
    }

    // Some label of the screen that is not hidden has this text.
    static bool shows(const Ref<Component>& screen, std::string_view text) {
        const auto labels = screen->object()->allInChildren<Label>();
        return std::ranges::any_of(labels, [&](const auto& label) { return label->text() == text; });
    }

    // What the player is told; empty if nothing. A toast shows in the next frame.
    static std::string question();
    std::string toast();
    std::string refusal();  // the toast that tells why not
    void confirm();         // the question

    // Nothing on the screen looks broken; the gallery's states are asked this too.
    static void expectNoFaults() {
        for (const std::string& fault : gallery::faultsOnScreen()) ADD_FAILURE() << fault;
    }

    // An action that adds its name to what has been called.
    Action<> says(std::string name) {
        return [this, name] { called += name + " "; };
    }
    std::string called;
};

}  // namespace halvard
