/*
 * Lays out a label's text again whenever a setting that shapes it changes, and keeps the runs to
 * draw, already moved to their place in the widget. The typewriter only raises the number of
 * characters shown, so the letters do not shift while they appear.
 */
#include "engine/ui/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Time.h"

namespace halvard {

COMPONENT(Label)
COMPONENT(Typewriter)

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    fit();
}

void Label::fit() {
    TextStyle style{fontSize(), spacingX_, spacingY_, tags_, lineBreakCodes_};
    bool fits = overflow_ == Overflow::Fit;
    TextLimits limits;
    limits.width = float(fits ? maxWidth_ : width_);
    limits.characters = shownCharacters_;
    limits.align = pivotPoint(pivot_).x;
    // The last line needs no spacing below it: a height of 44 with spacing 4 and a line height of
    // 24 holds 48 / 24 = 2 lines.
    if (overflow_ == Overflow::Clamp)
        limits.lines = std::max((height_ + spacingY_) / std::max(style.lineHeight(), 1), 1);

    TextLayout layout = layOut(text_, style, limits);
    if (overflow_ == Overflow::Shrink)
        while (layout.size.y > float(height_) && style.fontSize > 1) {
            --style.fontSize;
            // Scaled from the authored values, so rounding does not add up: spacing 6 at size 30
            // becomes 4 at size 20.
            style.spacingY = spacingY_ * style.fontSize / fontSize();
            layout = layOut(text_, style, limits);
        }
    if (fits) width_ = int(std::nearbyint(layout.size.x));
    if (fits || overflow_ == Overflow::FitHeight) height_ = int(layout.size.y);

    Vec2 align = pivotPoint(pivot_), left = Vec2(width_, height_) - layout.size;
    Vec2 corner(rect().min.x + left.x * align.x, rect().max.y - left.y * (1 - align.y));
    for (TextRun& run : layout.runs) run.place += corner;
    runs_ = std::move(layout.runs);
    visibleEnd_ = layout.end;
    characterCount_ = layout.characters;
    drawnFontSize_ = style.fontSize;
}

void Typewriter::restart() {
    shown_ = 0;
    typing_ = true;
    if (auto label = object()->get<Label>()) label->showCharacters(0);
}

void Typewriter::finish() {
    typing_ = false;
    if (auto label = object()->get<Label>()) label->showCharacters(-1);
}

void Typewriter::onFrame() {
    if (!typing_) return;
    auto label = object()->get<Label>();
    // The fraction carries over: 20 per second at frames of 0.02 s adds 0.4, so the first letter
    // shows in the third frame.
    shown_ += charactersPerSecond * Time::frame();
    if (!label || shown_ >= float(label->characterCount())) return finish();
    label->showCharacters(int(shown_));
}

}  // namespace halvard
