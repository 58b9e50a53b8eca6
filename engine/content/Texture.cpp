#include "engine/content/Texture.h"

#include <png.h>

#include <algorithm>

#include "engine/core/Log.h"

namespace halvard {

constexpr uint32_t longestSide = 8192;  // a few bytes of a file could otherwise ask for gigabytes

std::optional<Image> readImage(const std::string& name, std::string_view bytes) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    Image image;
    if (png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) {
        if (std::max(png.width, png.height) > longestSide) {
            png_image_free(&png);
            logError("The picture " + name + " cannot be read: it is too large");
            return std::nullopt;
        }
        png.format = PNG_FORMAT_RGBA;
        image = {int(png.width), int(png.height), std::vector<uint8_t>(PNG_IMAGE_SIZE(png))};
        png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr);
    }
    if (!PNG_IMAGE_FAILED(png)) return image;
    logError("The picture " + name + " cannot be read: " + png.message);
    return std::nullopt;
}

bool writeImage(const std::filesystem::path& file, const Image& image) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = uint32_t(image.width);
    png.height = uint32_t(image.height);
    png.format = PNG_FORMAT_RGBA;
    if (png_image_write_to_file(&png, file.c_str(), 0, image.pixels.data(), 0, nullptr)) return true;
    logError("The picture " + file.string() + " cannot be written: " + png.message);
    return false;
}

std::array<uint8_t, 4> Texture::pixel(int x, int y) const {
    std::array<uint8_t, 4> parts{};
    if (image_.pixels.empty()) return parts;
    const int row = height_ - 1 - std::clamp(y, 0, height_ - 1);
    std::copy_n(&image_.pixels[size_t(row * width_ + std::clamp(x, 0, width_ - 1)) * 4], 4, parts.begin());
    return parts;
}

}  // namespace halvard
