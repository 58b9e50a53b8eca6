/*
 * Plays a list of stat changes on the HUD, one line at a time. ShowOnHud opens the screen with the
 * list, OnAdd puts it into the queue, and onFrame takes a line from the front each time the
 * countdown runs out. When the queue is empty at that moment, the screen hides itself.
 */
#include "client/ui/character/UIStat.h"

#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox changeLine() {
    using namespace hint;
    return row("Line", {label("StatNameLabel").right().outlined(), icon("PlusSprite", theme::upArrow, 26),
                        label("StatValueLabel").outlined()})
        .font(theme::largeFont)
        .size(440, 44)
        .pad(30, 4)
        .look(theme::ribbon)
        .with<TweenAlpha>()
        .with<TweenScale>([](TweenScale& growth) { growth.from = Vec3(0.8f), growth.duration = 0.15f; })
        .at(Pivot::Bottom)
        .moved(0, 150);
}

SCREEN(UIStat, "HUD/UIStat")
HINTS(UIStat, depth(20), set(&UIStat::ShowOption, UIMgr::ShowOption::Ignore), changeLine())

void UIStat::ShowOnHud(const std::vector<Info>& changes) {
    if (!changes.empty()) UIMgr::Open<UIStat>({changes});
}

void UIStat::LateInit() {
    UIBasePanel::LateInit();
    // Switched off until OnShow starts them together with a line.
    UILogic::ActiveTweeners(object()->allInChildren<Tween>(), false);
}

void UIStat::OnAdd(const std::vector<Info>& changes) {
    // An empty list leaves the lines that still wait untouched.
    if (changes.empty()) return;
    StatViewQueue.assign(changes.begin(), changes.end());
    // With no time left, the next frame shows the first line at once.
    untilNext_ = 0;
}

void UIStat::onFrame() {
    constexpr float eachLine = 1;
    if ((untilNext_ -= Time::frame()) > 0) return;
    untilNext_ = eachLine;
    // Asked after the wait, so the last line gets its full second too: three changes appear at
    // about 0, 1 and 2 seconds, and the screen hides at 3.
    if (StatViewQueue.empty()) return Hide();
    OnShow(StatViewQueue.front());
    StatViewQueue.pop_front();
}

void UIStat::OnShow(const Info& change) {
    const Color color = change.isPlusStat ? rgb(67, 222, 85) : rgb(255, 72, 72);
    UILogic::ActiveTweeners(object()->allInChildren<Tween>(), true);
    StatNameLabel->setText(change.StatNameStr);
    StatValueLabel->setText(change.StatValueStr);
    StatNameLabel->color = StatValueLabel->color = PlusSprite->color = color;
    // The sprite is an up arrow; a height of -1 turns it upside down for a loss.
    PlusSprite->object()->setLocalScale({1, change.isPlusStat ? 1 : -1, 1});
}

}  // namespace halvard
