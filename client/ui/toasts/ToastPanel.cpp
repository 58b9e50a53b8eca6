#include "client/ui/toasts/ToastPanel.h"

#include "client/ui/AnimatedTemplate.h"
#include "engine/ui/Label.h"
#include "engine/world/Animator.h"

namespace halvard {

COMPONENT(ToastPanel)
CLIP_FUNCTIONS(ToastPanel, OnClosePanel)
HINTS(ToastPanel, overlay(), depth(20), in("Back", {"InfoLabel"}),
      states({{"FadeIn", 0, 1}, {"FadeOut", 1, 0, "OnClosePanel"}}),
      set(&ToastPanel::ShowOption, UIMgr::ShowOption::Ignore),
      made<ToastPanel>([](ToastPanel& toast) { toast.InfoLabel->effect = TextEffect::Outline; }))

SCREEN(ToastErrorPanel, "ToastErrorPanel")
SCREEN(UIPopupToast, "ToastPanel")
SCREEN(ToastInfoPanel, "ToastInfoPanel")
SCREEN(ToastNoticePanel, "ToastNoticePanel")
SCREEN(ToastPanel2, "ToastPanel2")
HINTS(ToastErrorPanel, put("Back", 0, 120, 640, 50))
HINTS(UIPopupToast, put("Back", 0, 120, 640, 50))
HINTS(ToastInfoPanel, put("Back", 0, 200, 640, 50))
HINTS(ToastNoticePanel, put("Back", 0, 280, 640, 50))
HINTS(ToastPanel2, in("Back", {"TitleLabel"}), put("Back", 0, 35, 640, 80),
      made<ToastPanel2>([](ToastPanel2& toast) { toast.InfoLabel->object()->toLastSibling(); }))

void ToastPanel::LateInit() {
    UIBasePanel::LateInit();
    if (parameters.empty()) return;
    InfoLabel->color = at(parameters, 2).get(Color());
    OpenData(at(parameters, 0).get<std::string>(), at(parameters, 1).get<float>());
}

void ToastPanel::OpenData(const std::string& msg, float showTime) {
    InfoLabel->setText(msg);
    play("FadeIn");
    cancel("FadeOut");
    after(showTime, "FadeOut", [this] { play("FadeOut"); });
}

void ToastPanel::play(std::string_view state) {
    if (auto animator = object()->get<Animator>()) animator->play(state);
}

void ToastPanel2::LateInit() {
    ToastPanel::LateInit();
    TitleLabel->setText(at(parameters, 3).get<std::string>());
}

}  // namespace halvard
