#pragma once

// What the character screens have in common.

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Tween.h"

namespace halvard::hint {

// A round button that leads back, and the screen's title beside it.
inline UiBox wayBack(std::string_view button, uint32_t text) {
    const UiBox name = stack({title(text).font(theme::largeFont)}).size(266, 50).look(theme::glass);
    return anchored("Anchor_TL", Pivot::TopLeft,
                    {row({roundButton(button, theme::leftArrow, 56), name}).centered()})
        .pad(20, 16);
}

inline UiBox wayOn(std::string_view button, uint32_t text) {
    return mainButton(button, text).size(340, 68).font(theme::largeFont);
}

// These two move whenever their tweens are started.
inline UiBox unfolding(const UiBox& box) {
    return box.with<TweenScale>([](TweenScale& growth) {
        growth.from = Vec3(0.96f);
        growth.duration = 0.15f;
    });
}
inline UiBox fadingHighlight(std::string_view name) {
    return unfolding(highlight(name)).with<TweenAlpha>([](TweenAlpha& fade) { fade.duration = 0.2f; });
}

// An emblem beside the name and the title of a class.
inline UiBox classHeading(std::string_view name, std::string_view title) {
    return row({picture("ClassSprite", 84),
                column({heading(name).font(32), label(title).tint(theme::dim)}).gap(0).centered()})
        .gap(14);
}

}  // namespace halvard::hint
