#pragma once

// Texts. Setting one costs little, so it may be set every frame; the size is right at once.

#include "engine/text/Text.h"
#include "engine/ui/Widget.h"

namespace halvard {

enum class Overflow {
    Fit,        // the size follows the text
    FitHeight,  // the width stays, the text wraps
    Clamp,      // the size stays and shows what fits
    Shrink,     // the size stays, the letters shrink
};
NAMES(Overflow, Fit, FitHeight, Clamp, Shrink)

enum class TextEffect { None, Shadow, Outline };
NAMES(TextEffect, None, Shadow, Outline)

class Label : public Widget {
public:
    const std::string& text() const { return text_; }
    void setText(std::string_view text);

    int fontSize() const { return std::min(fontSize_, largestFont); }
    int spacingX() const { return spacingX_; }
    int spacingY() const { return spacingY_; }
    Overflow overflow() const { return overflow_; }
    void setFontSize(int size) { set(fontSize_, size); }
    void setSpacingX(int spacing) { set(spacingX_, spacing); }
    void setSpacingY(int spacing) { set(spacingY_, spacing); }
    void setOverflow(Overflow overflow) { set(overflow_, overflow); }
    // Where a label that fits its text begins to wrap; 0 for never.
    void setMaxWidth(int width) { set(maxWidth_, width); }

    // Off for what players have written.
    void setTags(bool tags) { set(tags_, tags); }
    void setLineBreakCodes(bool codes) { set(lineBreakCodes_, codes); }

    // The beginning of the text that fits; the whole text if all of it does.
    std::string_view visibleText() const { return std::string_view(text_).substr(0, visibleEnd_); }

    // Shows only the first characters, in the layout of the whole text; -1 shows all.
    void showCharacters(int count) { set(shownCharacters_, count); }
    int characterCount() const { return characterCount_; }  // without tags

    // What to draw, each run's place in the object's own units.
    const std::vector<TextRun>& runs() const { return runs_; }
    int drawnFontSize() const { return drawnFontSize_; }

    TextEffect effect = TextEffect::None;
    Color effectColor{0, 0, 0, 1};

    void onWake() override { fit(); }
    FIELDS(Label, text_, fontSize_, spacingX_, spacingY_, overflow_, maxWidth_, tags_, lineBreakCodes_,
           effect, effectColor)

protected:
    void resized() override { fit(); }

private:
    static constexpr int largestFont = 300;  // its letters still fit the texture of letters

    template <class T>
    void set(T& field, T value) {
        if (field == value) return;
        field = value;
        fit();
    }
    void fit();

    std::string text_;
    int fontSize_ = 20;
    int spacingX_ = 0, spacingY_ = 0;
    Overflow overflow_ = Overflow::Fit;
    int maxWidth_ = 0;
    bool tags_ = true, lineBreakCodes_ = true;

    int shownCharacters_ = -1;
    std::vector<TextRun> runs_;
    size_t visibleEnd_ = 0;
    int characterCount_ = 0;
    int drawnFontSize_ = 20;
};

// Shows the text of the label on its object letter by letter.
class Typewriter : public Component {
public:
    float charactersPerSecond = 20;

    void restart();
    void finish();
    bool typing() const { return typing_; }

    void onFrame() override;
    FIELDS(Typewriter, charactersPerSecond)

private:
    float shown_ = 0;
    bool typing_ = false;
};

}  // namespace halvard
