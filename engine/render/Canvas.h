#pragma once

// Flat drawing for widgets: coloured and textured quads and letters, gathered into few draw calls.

#include <span>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/Gl.h"

namespace halvard {

class Canvas {
public:
    Canvas();

    // Everything until end() is seen through this matrix.
    void begin(const Mat4& view);
    void end();

    struct Quad {
        Vec3 corners[4];            // bottom left, bottom right, top right, top left
        Vec2 from{0, 0}, to{1, 1};  // bottom left and top right in the texture, whose rows begin at the top
        Color color;
    };
    // Texture 0 is plain white.
    void add(const Quad& quad, GLuint texture = 0);
    void addLetter(const Quad& quad, GLuint texture);

    struct Corner {
        Vec3 place;
        Vec2 at{0};  // in the texture
    };
    // Triangles from the first corner to each two that follow each other.
    void addFan(std::span<const Corner> corners, Color color, GLuint texture = 0);

    // For others to draw in between; the clip holds for them too.
    void pause() { flush(); }
    void resume();

    // In pixels of the target, until end(); without a size nothing is drawn.
    void clip(int x, int y, int width, int height);

private:
    struct Vertex {
        Vec3 place;
        Vec2 at;
        Color color;
    };
    void use(GLuint texture, bool letters);
    void push(const Quad& quad);
    void flush();

    gl::Program program_;
    GLint viewAt_ = program_.uniform("view"), lettersAt_ = program_.uniform("letters");
    gl::Array array_;
    gl::Buffer vertices_;
    gl::Texture white_;
    std::vector<Vertex> pending_;
    GLuint texture_ = 0;
    bool letters_ = false;
};

}  // namespace halvard
