#include "client/widgets/toasts/ToastPanel.h"

#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/world/Animator.h"

namespace halvard {
namespace {

// Each kind has a height of its own, for they may show together.
UiBox strip(float belowTop, const UiBoxes& lines) {
    return hint::column("Back", lines)
        .width(860)
        .pad(70, 10)
        .look(theme::ribbon)
        .at(Pivot::Top)
        .moved(0, -belowTop);
}
UiBox toastText() {
    return hint::label("InfoLabel").font(theme::largeFont).centered().height(36);
}

// Counts only while the toast can be seen, since its animator forgets what it was told in the meantime.
class ToastTimer : public Component {
public:
    void Show(float seconds) {
        Play("FadeIn");
        CurrentShowTime = seconds;
        isFading_ = false;
    }

    void onFrame() override {
        if (isFading_ || (CurrentShowTime -= Time::frame()) > 0) return;
        isFading_ = true;
        Play("FadeOut");
    }
    void onDisable() override {
        if (object()->activeSelf()) isFading_ = false;  // hidden with its parent: it fades when that is back
    }

private:
    void Play(std::string_view state) {
        if (auto animator = object()->get<Animator>()) animator->play(state);
    }

    float CurrentShowTime = 0;
    bool isFading_ = false;
};

// A new text ends the fade of the one before.
void showFor(Component& toast, float seconds) {
    toast.object()->getOrAdd<ToastTimer>()->Show(seconds);
}

}  // namespace

COMPONENT(ToastPanel)
CLIP_FUNCTIONS(ToastPanel, OnClosePanel)
// Screens lie in front of each other, and a toast in front of them all.
HINTS(ToastPanel, depth(1000), states({{"FadeIn", 0, 1}, {"FadeOut", 1, 0, "OnClosePanel"}}),
      set(&ToastPanel::ShowOption, UIMgr::ShowOption::Ignore))

SCREEN(ToastNoticePanel, "ToastNoticePanel")
SCREEN(ToastInfoPanel, "ToastInfoPanel")
SCREEN(ToastErrorPanel, "ToastErrorPanel")
SCREEN(UIPopupToast, "ToastPanel")
SCREEN(ToastPanel2, "ToastPanel2")
SCREEN(MonsterWarToastInfoPanel, "MonsterWarToastInfoPanel")
HINTS(ToastNoticePanel, strip(32, {toastText()}))
HINTS(ToastInfoPanel, strip(97, {toastText()}))
HINTS(ToastErrorPanel, strip(162, {toastText().tint(theme::bad)}))
HINTS(UIPopupToast, strip(227, {toastText()}))
HINTS(ToastPanel2, strip(292, {title("TitleLabel"), toastText()}))
HINTS(MonsterWarToastInfoPanel, screen(), depth(20), strip(97, {toastText()}),
      states({{"FadeIn", 0, 1}, {"FadeOut", 1, 0}}))

void ToastPanel::OpenData(const std::string& msg, float showTime) {
    InfoLabel->setText(msg);
    showFor(*this, showTime);
}

void ToastInfoPanel::Opened(const Arguments& asked) {
    InfoLabel->color = asked.color;
    OpenData(asked.msg, asked.showTime);
}

void ToastPanel2::Opened(const Arguments& asked) {
    TitleLabel->setText(asked.title);
    OpenData(asked.msg, asked.showTime);
}

void MonsterWarToastInfoPanel::Init(const std::string& msg, float showTime, Color color) {
    InfoLabel->setText(msg);
    InfoLabel->color = color;
    showFor(*this, showTime);
}

}  // namespace halvard
