#pragma once

// Pictures: pixels in memory, and the texture assets that widgets, sprites and materials hold.

#include <array>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <vector>

#include "engine/objects/Object.h"

namespace halvard {

struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;  // red, green, blue, alpha; rows from the top
};

// PNG. A file that cannot be read gives nothing and says why in the log, with its name.
std::optional<Image> readImage(const std::string& name, std::string_view bytes);
bool writeImage(const std::filesystem::path& file, const Image& image);

class Texture : public Asset {
public:
    Texture(std::string name, Image image)
        : Asset(std::move(name)), width_(image.width), height_(image.height), image_(std::move(image)) {}

    int width() const { return width_; }
    int height() const { return height_; }
    virtual bool isDrawnByCamera() const { return false; }
    // These are empty for pictures that a camera draws, and once a player has seen the picture: from then on
    // it is only on the graphics card.
    const Image& image() const { return image_; }
    void forgetPixels() { image_.pixels = {}; }
    // Red, green, blue and alpha. Here row 0 is the lowest one; beyond the edges the nearest pixel counts.
    std::array<uint8_t, 4> pixel(int x, int y) const;

protected:
    Texture(std::string name, int width, int height)
        : Asset(std::move(name)), width_(width), height_(height) {}

private:
    int width_, height_;
    Image image_;
};

// A picture that a camera draws.
class RenderTexture : public Texture {
public:
    RenderTexture(std::string name, int width, int height) : Texture(std::move(name), width, height) {}
    bool isDrawnByCamera() const override { return true; }
};

}  // namespace halvard
