/*
 * Compiles and links shader programs, describes vertex layouts and makes textures, with owners
 * that delete the GL objects. A source that does not compile or link ends in a runtime_error with
 * the driver's message. It all needs a current GL context.
 */
#include "engine/render/Gl.h"

#include <stdexcept>

namespace halvard::gl {
namespace {

GLuint compile(GLenum kind, const std::string& source) {
    GLuint shader = glCreateShader(kind);
    std::string whole = "#version 300 es\nprecision highp float;\n" + source;
    const char* text = whole.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(std::string("A shader does not compile: ") + message);
}

}  // namespace

Program::Program(const std::string& vertexSource, const std::string& fragmentSource)
    : Name(glCreateProgram()) {
    for (GLuint shader :
         {compile(GL_VERTEX_SHADER, vertexSource), compile(GL_FRAGMENT_SHADER, fragmentSource)}) {
        glAttachShader(*this, shader);
        // An attached shader is only marked here; it goes when the program does.
        glDeleteShader(shader);
    }
    glLinkProgram(*this);
    GLint good = 0;
    glGetProgramiv(*this, GL_LINK_STATUS, &good);
    if (good) return;
    char message[1000] = "";
    glGetProgramInfoLog(*this, sizeof message, nullptr, message);
    throw std::runtime_error(std::string("A program does not link: ") + message);
}

// Inputs take consecutive locations: with `first` 3, two of them get 3 and 4. The layout is
// recorded in the bound vertex array, for the buffer bound at this moment. Whole numbers are not
// scaled: a byte of 255 arrives as 255.0.
void setInputs(std::initializer_list<Input> inputs, size_t vertexSize, GLuint first) {
    GLuint place = first;
    for (const Input& input : inputs) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place++, input.count, input.type, GL_FALSE, GLsizei(vertexSize),
                              reinterpret_cast<const void*>(input.offset));
    }
}

bool drawsInSoftware() {
    const std::string_view driver = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return driver.starts_with("llvmpipe") || driver.starts_with("softpipe");
}

// The new texture stays bound to the active unit, which ShadowMap::beginDrawing() relies on. Null
// pixels only reserve the room. There are no smaller levels, and the default filter would need
// them.
Texture makeTexture(GLint storedAs, int width, int height, GLenum format, const void* pixels, GLenum type) {
    auto texture = make<Texture>(glGenTextures);
    glBindTexture(GL_TEXTURE_2D, texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, storedAs, width, height, 0, format, type, pixels);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, axis, GL_CLAMP_TO_EDGE);
    return texture;
}

}  // namespace halvard::gl
