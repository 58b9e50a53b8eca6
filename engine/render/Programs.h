#pragma once

// The programs that draw the world, and what they are told.

#include <unordered_map>

#include "engine/render/Gl.h"
#include "engine/world/ShaderVariants.h"

namespace halvard {

// What holds for all draws of one pass, laid out as the programs' block `View`. As it is: no fog, full light.
struct ViewValues {
    static constexpr size_t mostLamps = 8;

    Mat4 toScreen{1};
    Mat4 toShadows{1};
    Vec4 eye{0};
    Vec4 fogPlane{0};  // gives the part of fog at a place
    Vec4 fogColor{0}, zenithColor{0};
    Vec4 towardsSun{0, 1, 0, 0};  // w: the width of a texel of its shadows
    Vec4 sunColor{0};             // w: the strength of its shadows
    Vec4 fromAbove{1}, fromAround{1}, fromBelow{1};
    Vec4 lampPlaces[mostLamps]{};  // w: the range; 0 ends the list
    Vec4 lampColors[mostLamps]{};
};

enum UniformBlock : GLuint { ViewBlock, BonesBlock };

struct SurfaceProgram {
    gl::Program program;
    GLint toWorld, values;
};

class Programs {
public:
    const SurfaceProgram& get(Features features);  // compiled at the first use
    // For three vertices without inputs, at the far plane.
    const SurfaceProgram& sky();

private:
    std::unordered_map<Features, SurfaceProgram> variants_;
    SurfaceProgram sky_{};
};

}  // namespace halvard
