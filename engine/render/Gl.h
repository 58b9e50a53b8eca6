#pragma once

// Thin owners of OpenGL ES objects.

#include <GLES3/gl3.h>

#include <initializer_list>
#include <string>
#include <utility>

#include "engine/core/Math.h"

namespace halvard::gl {

// An object's name; deleted with its owner.
template <void (*remove)(GLuint)>
class Name {
public:
    Name() = default;
    explicit Name(GLuint name) : name_(name) {}
    Name(Name&& other) noexcept : name_(std::exchange(other.name_, 0)) {}
    Name& operator=(Name&& other) noexcept {
        std::swap(name_, other.name_);
        return *this;
    }
    ~Name() {
        if (name_) remove(name_);
    }
    operator GLuint() const { return name_; }

private:
    GLuint name_ = 0;
};

inline void removeTexture(GLuint name) {
    glDeleteTextures(1, &name);
}
inline void removeBuffer(GLuint name) {
    glDeleteBuffers(1, &name);
}
inline void removeArray(GLuint name) {
    glDeleteVertexArrays(1, &name);
}
inline void removeFramebuffer(GLuint name) {
    glDeleteFramebuffers(1, &name);
}
inline void removeRenderbuffer(GLuint name) {
    glDeleteRenderbuffers(1, &name);
}
inline void removeProgram(GLuint name) {
    glDeleteProgram(name);
}

using Texture = Name<removeTexture>;
using Buffer = Name<removeBuffer>;
using Array = Name<removeArray>;
using Framebuffer = Name<removeFramebuffer>;
using Renderbuffer = Name<removeRenderbuffer>;

template <class T>
T make(void (*generate)(GLsizei, GLuint*)) {
    GLuint name = 0;
    generate(1, &name);
    return T(name);
}

// Raises the compiler's message if a source is wrong.
class Program : public Name<removeProgram> {
public:
    Program() = default;
    Program(const std::string& vertexSource, const std::string& fragmentSource);

    GLint uniform(const char* name) const { return glGetUniformLocation(*this, name); }  // slow: keep it
};

// Numbers of the vertices in the bound buffer, in the order of the program's inputs.
struct Input {
    GLint count;
    size_t offset;
    GLenum type = GL_FLOAT;
};
void setInputs(std::initializer_list<Input> inputs, size_t vertexSize, GLuint first = 0);

bool drawsInSoftware();  // there is no graphics card

inline void enable(GLenum ability, bool on) {
    on ? glEnable(ability) : glDisable(ability);
}

// With linear filtering, clamped at the edges.
Texture makeTexture(GLint storedAs, int width, int height, GLenum format, const void* pixels,
                    GLenum type = GL_UNSIGNED_BYTE);

}  // namespace halvard::gl
