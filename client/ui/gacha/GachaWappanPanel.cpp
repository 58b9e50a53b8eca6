/*
 * Shows three tappable emblems that float and grow in one after another, and reports which one the
 * player taps. The layout gathers them into Models, and StartEvent arms them after a wait. The
 * first tap disarms them all, hides the others and passes on the emblem's index, counted from
 * zero.
 */
#include "client/ui/gacha/GachaWappanPanel.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox emblems() {
    using namespace hint;
    constexpr uint32_t pickText = 91350007, x3Text = 91350008, x6Text = 91350009, x8Text = 91350010;
    const auto emblem = [](int place, uint32_t text) {
        const std::string number = std::to_string(place);
        const UiBox sign = icon("Sign", "gacha_emblem_0" + number, 210)
                               .at(Pivot::Center)
                               .with<TweenPosition>([](TweenPosition& floating) {
                                   floating.from = {0, -7, 0}, floating.to = {0, 7, 0};
                                   floating.duration = 1.4f, floating.style = TweenStyle::BackAndForth;
                               });
        return column("Emblem_" + number,
                      {stack("Floating", {sign}).height(220), heading("Text", text).centered().outlined()})
            .as("Models")
            .width(290)
            .touchable()
            .with<TweenScale>([=](TweenScale& growing) {
                // The delay rises with the place: the emblems begin at 0.2, 0.4 and 0.6 seconds.
                // The last is done at 0.95, just within the second that StartEvent waits before it
                // accepts taps.
                growing.from = Vec3(0.01f), growing.duration = 0.35f, growing.delay = 0.2f * float(place);
            });
    };
    return column(
               {title(pickText).outlined(), row({emblem(1, x3Text), emblem(2, x6Text), emblem(3, x8Text)})})
        .gap(50)
        .width(886)
        .at(Pivot::Center);
}

SCREEN(GachaWappanPanel, "Gacha/GachaWappanPanel")
HINTS(GachaWappanPanel, screen(), depth(12), emblems())

void GachaWappanPanel::StartEvent(size_t count, Action<size_t> picked) {
    constexpr float untilTheyStand = 1;
    after(untilTheyStand, [this, count, picked] {
        // The smaller bound keeps the index inside Models when count is larger; a count of 2 arms
        // the first two emblems alone.
        for (size_t i = 0; i < std::min(count, Models.size()); ++i)
            onClick(Models[i], bind(this, [this, i, picked] {
                        tween(this, {.duration = 0.3f}, [chosen = Models[i]](float part) {
                            chosen->setLocalScale(Vec3(1 + 0.2f * part));
                        });
                        // The empty actions replace the handlers, so a second tap while the chosen
                        // emblem grows to 1.2 cannot call picked again.
                        for (const auto& model : Models) onClick(model, Action<>());
                        for (const auto& other : Models) other->setActive(other == Models[i]);
                        picked(i);
                    }));
    });
}

}  // namespace halvard
