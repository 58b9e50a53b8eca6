#pragma once

// Draws the films that play: over what their camera sees of the world, below the widgets.

#include <array>
#include <memory>

#include "engine/render/Gl.h"

namespace halvard {

class VideoPlayer;
struct FilmPicture;

class FilmRenderer {
public:
    void draw();

private:
    void draw(const VideoPlayer& player);
    void makeProgram();
    void upload(std::shared_ptr<const FilmPicture> picture);

    gl::Program program_;  // made for the first film
    GLint shown_ = 0, range_ = 0, mixing_ = 0;
    gl::Array array_;
    std::array<gl::Texture, 3> planes_;
    std::shared_ptr<const FilmPicture> uploaded_;
};

}  // namespace halvard
