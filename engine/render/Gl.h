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

    // For the program in use; unknown names are ignored.
    void set(const char* name, int value) const { glUniform1i(at(name), value); }
    void set(const char* name, float value) const { glUniform1f(at(name), value); }
    void set(const char* name, Vec2 value) const { glUniform2fv(at(name), 1, &value.x); }
    void set(const char* name, Vec3 value) const { glUniform3fv(at(name), 1, &value.x); }
    void set(const char* name, Vec4 value) const { glUniform4fv(at(name), 1, &value.x); }
    void set(const char* name, const Mat4& value) const {
        glUniformMatrix4fv(at(name), 1, GL_FALSE, &value[0].x);
    }

private:
    GLint at(const char* name) const { return glGetUniformLocation(*this, name); }
};

// Floats of the vertices in the bound buffer, in the order of the program's inputs.
struct Input {
    GLint count;
    size_t offset;
};
void setInputs(std::initializer_list<Input> inputs, size_t vertexSize);

// With linear filtering, clamped at the edges.
Texture makeTexture(GLint storedAs, int width, int height, GLenum format, const void* pixels);

}  // namespace halvard::gl
