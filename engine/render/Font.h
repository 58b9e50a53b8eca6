#pragma once

// Drawn letters. Measuring never asks a font (engine/text/Text.h), so a layout is the same everywhere.

#include <functional>
#include <string>
#include <unordered_map>

#include "engine/render/Gl.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;

namespace halvard {

class Font {
public:
    explicit Font(const std::string& file);
    ~Font();

    struct Glyph {
        Vec2 place, size;  // from the pen on the base line, y up, in pixels
        Vec2 from, to;     // in the texture, 0 to 1
        float advance = 0;
    };
    // Drawn into the texture on first use. `grown` pixels are added all round, for an outline.
    const Glyph& glyph(char32_t letter, int pixelSize, int grown = 0);
    GLuint texture() const { return texture_; }
    // The texture is about to begin anew: letters that wait to be drawn need it as it is.
    std::function<void()> onFull = [] {};

private:
    static constexpr int side = 2048;
    FT_LibraryRec_* library_ = nullptr;
    FT_FaceRec_* face_ = nullptr;
    gl::Texture texture_;
    std::unordered_map<uint64_t, Glyph> glyphs_;
    int x_ = 0, y_ = 0, rowHeight_ = 0;
};

}  // namespace halvard
