/*
 * Draws letters with FreeType and packs them in rows into one square texture, remembering where
 * each lies. What glyph() does not know yet it loads, grows if asked, renders and uploads. When
 * the rows reach the bottom, onFull runs, then the letters are forgotten and packing begins anew,
 * so a returned reference holds only until a later call finds the texture full.
 */
#include "engine/render/Font.h"

#include <ft2build.h>

#include <algorithm>
#include <stdexcept>
#include <vector>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace halvard {

Font::Font(const std::string& file) {
    if (FT_Init_FreeType(&library_) || FT_New_Face(library_, file.c_str(), 0, &face_))
        throw std::runtime_error("The font " + file + " cannot be read");
    texture_ = gl::makeTexture(GL_R8, side, side, GL_RED, std::vector<uint8_t>(side * side).data());
}

Font::~Font() {
    FT_Done_Face(face_);
    FT_Done_FreeType(library_);
}

const Font::Glyph& Font::glyph(char32_t letter, int pixelSize, int grown) {
    // From the top: 8 bits for the growth, 24 for the size, 32 for the letter.
    uint64_t key = uint64_t(grown) << 56 | uint64_t(pixelSize) << 32 | letter;
    if (auto known = glyphs_.find(key); known != glyphs_.end()) return known->second;

    FT_Set_Pixel_Sizes(face_, 0, FT_UInt(pixelSize));
    // A letter that fails is remembered as an empty glyph without advance, and not tried again.
    if (FT_Load_Char(face_, letter, FT_LOAD_NO_BITMAP)) return glyphs_[key];
    const FT_GlyphSlot slot = face_->glyph;
    if (grown) {
        // Outlines count 64 units to a pixel. Growing by 2 adds 4 pixels in width and height;
        // moving back by 2 spreads them evenly.
        FT_Outline_Embolden(&slot->outline, 2 * 64 * grown);  // which grows it to the right and upwards
        FT_Outline_Translate(&slot->outline, -64 * grown, -64 * grown);
    }
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return glyphs_[key];
    int width = int(slot->bitmap.width), height = int(slot->bitmap.rows);
    // The free texel between neighbours keeps linear filtering from mixing them.
    if (x_ + width >= side) {
        x_ = 0;
        y_ += rowHeight_ + 1;
        rowHeight_ = 0;
    }
    const bool isFull = y_ + height >= side;
    if (isFull) onFull();
    glBindTexture(GL_TEXTURE_2D, texture_);
    if (isFull) {  // begin anew with what is shown now
        glyphs_.clear();
        x_ = y_ = rowHeight_ = 0;
        // Old letters would show at the edges of the new ones.
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, side, side, GL_RED, GL_UNSIGNED_BYTE,
                        std::vector<uint8_t>(side * side).data());
    }
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x_, y_, width, height, GL_RED, GL_UNSIGNED_BYTE, slot->bitmap.buffer);
    Glyph& glyph = glyphs_[key];
    // A bitmap of 20 rows whose top is 15 above the base line begins at -5.
    glyph.place = Vec2(slot->bitmap_left, slot->bitmap_top - height);
    glyph.size = Vec2(width, height);
    glyph.from = Vec2(x_, y_) / float(side);
    glyph.to = Vec2(x_ + width, y_ + height) / float(side);
    glyph.advance = float(slot->advance.x) / 64;
    x_ += width + 1;
    rowHeight_ = std::max(rowHeight_, height);
    return glyph;
}

}  // namespace halvard
