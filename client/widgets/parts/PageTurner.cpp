/*
 * Keeps the number of the present page and shows it between two arrows. A click leads to Turn,
 * which changes the page and calls the owner's action but draws nothing itself. The owner has to
 * call Present from there, which brings the label and the arrows up to date through Show.
 */
#include "client/widgets/parts/PageTurner.h"

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(PageTurner)
HINTS(PageTurner, row({iconButton("PageLeftButton", theme::leftArrow), label("PageCountLabel").centered(),
                       iconButton("PageRightButton", theme::rightArrow)})
                      .width(190))

void PageTurner::Init(Action<> turned) {
    turned_ = std::move(turned);
    onClick(PageLeftButton, "UI_Liston", bind(this, [this] { Turn(-1); }));
    onClick(PageRightButton, "UI_Liston", bind(this, [this] { Turn(+1); }));
}

void PageTurner::Show(size_t pages) {
    MaxPage = std::max<size_t>(pages, 1);
    // Needs the new MaxPage: someone on page 5 of a list that has shrunk to 3 pages lands on page
    // 3. An empty list counts as one page and shows "1/1".
    CurrentPage = std::min(CurrentPage, MaxPage);
    PageCountLabel->setText(formatText("{0}/{1}", CurrentPage, MaxPage));
    const auto light = [](const Ref<SceneObject>& arrow, bool leadsOn) {
        arrow->child("Icon")->get<Sprite>()->color = leadsOn ? Color() : rgb(120, 120, 120);
    };
    light(PageLeftButton, CurrentPage > 1);
    light(PageRightButton, CurrentPage < MaxPage);
}

void PageTurner::Turn(int step) {
    // A step of -1 becomes the largest size_t, and the sum wraps around to the right page. From
    // page 1 it gives 0, which the next line turns away.
    const size_t page = CurrentPage + size_t(step);
    if (page == 0 || page > MaxPage) return;
    CurrentPage = page;
    turned_();
}

}  // namespace halvard
