/*
 * Shows short texts that fade in, stay for some seconds and fade out. LateInit passes opening
 * parameters to readArguments, whose order of values differs by kind; OpenData and the Init of
 * MonsterWarToastInfoPanel take the text directly. Each way ends in showFor, which plays FadeIn
 * and sets the timer for FadeOut.
 */
#include "client/ui/toasts/ToastPanel.h"

#include "client/ui/layout/AnimatedTemplate.h"
#include "client/ui/layout/UIConstants.h"
#include "engine/ui/Label.h"
#include "engine/world/Animator.h"

namespace halvard {
namespace {

// Each kind has a height of its own, for they may show together.
Hint strip(float y, float height = 56) {
    using namespace hint;
    // The text moves with the height: at 56 its offset is 28 - 28 = 0, at 96 it is 28 - 48 = -20,
    // across the centre from the title at 22.
    return all({overlay(), depth(20), in("Back", {"InfoLabel"}), look("Back", StandIn::Note),
                put("Back", 0, y, 720, height), font("Back/InfoLabel", 24),
                put("Back/InfoLabel", 0, 28 - height / 2, 690, 50)});
}

void play(const Component& toast, std::string_view state) {
    // A toast without an Animator just skips the animation.
    if (auto animator = toast.object()->get<Animator>()) animator->play(state);
}

// A new text ends the fade of the one before.
void showFor(Component& toast, float seconds) {
    play(toast, "FadeIn");
    // Without this, a text shown at 0 s for 2 s would still fade its successor of 1.5 s at 2 s
    // instead of 3.5 s.
    toast.cancel("FadeOut");
    toast.after(seconds, "FadeOut", [&toast] { play(toast, "FadeOut"); });
}

}  // namespace

COMPONENT(ToastPanel)
CLIP_FUNCTIONS(ToastPanel, OnClosePanel)
HINTS(ToastPanel, states({{"FadeIn", 0, 1}, {"FadeOut", 1, 0, "OnClosePanel"}}),
      set(&ToastPanel::ShowOption, UIMgr::ShowOption::Ignore))

SCREEN(ToastNoticePanel, "ToastNoticePanel")
SCREEN(ToastInfoPanel, "ToastInfoPanel")
SCREEN(ToastErrorPanel, "ToastErrorPanel")
SCREEN(UIPopupToast, "ToastPanel")
SCREEN(ToastPanel2, "ToastPanel2")
SCREEN(MonsterWarToastInfoPanel, "MonsterWarToastInfoPanel")
HINTS(ToastNoticePanel, strip(300))
HINTS(ToastInfoPanel, strip(235))
HINTS(ToastErrorPanel, strip(170), tint("Back/InfoLabel", rgb(255, 150, 140)))
HINTS(UIPopupToast, strip(105))
HINTS(ToastPanel2, strip(20, 96), in("Back", {"TitleLabel"}), put("Back/TitleLabel", 0, 22, 690, 32),
      font("Back/TitleLabel", 28), tint("Back/TitleLabel", UIConstants::GoldColor))
HINTS(MonsterWarToastInfoPanel, strip(235), states({{"FadeIn", 0, 1}, {"FadeOut", 1, 0}}))

void ToastPanel::LateInit() {
    UIBasePanel::LateInit();
    if (!parameters.empty()) readArguments();
}

void ToastPanel::OpenData(const std::string& msg, float showTime) {
    InfoLabel->setText(msg);
    showFor(*this, showTime);
}

void ToastPanel::readArguments() {
    OpenData(at(parameters, 0).get<std::string>(), at(parameters, 1).get<float>(2));
}

void ToastInfoPanel::readArguments() {
    // The colour is the third value; the base then reads text and time from the first two.
    InfoLabel->color = at(parameters, 2).get(Color());
    ToastPanel::readArguments();
}

void ToastPanel2::readArguments() {
    // The title comes first and shifts text and time by one place, so the base version cannot read
    // them.
    TitleLabel->setText(at(parameters, 0).get<std::string>());
    OpenData(at(parameters, 1).get<std::string>(), at(parameters, 2).get<float>(2));
}

void MonsterWarToastInfoPanel::Init(const std::string& msg, float showTime, Color color) {
    InfoLabel->setText(msg);
    InfoLabel->color = color;
    showFor(*this, showTime);
}

}  // namespace halvard
