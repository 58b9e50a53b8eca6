/*
 * Builds the shader programs from pieces of text. A set of features becomes a head of `#define`
 * lines, which switches parts of one shared vertex and fragment source on or off, so each variant
 * holds only the work it needs. `get` keeps every variant it has linked, keyed by its features,
 * and the sky has a program of its own. `link` puts the shared declarations in front of both
 * stages and fixes the block bindings and texture units. Callers then only bind buffers and
 * textures and set `toWorld` and `values`.
 */
#include "engine/render/Programs.h"

namespace halvard {
namespace {

// The block must keep the order of `ViewValues`: with only mat4 and vec4 members, std140 adds no
// gaps. `values` mirrors `Surface::Values` in the same way, a Vec3 and the float after it sharing
// one vec4: colour 0, emission and cutoff 1, rim 2, burn 3, neutral 4, six rows at 5 to 10, skin
// 11, parts 12, which makes 13.
constexpr const char* viewSource = R"(
layout(std140) uniform View {
    mat4 toScreen, toShadows;
    vec4 eye, fogPlane, fogColor, zenithColor, towardsSun, sunColor, fromAbove, fromAround, fromBelow;
    vec4 lampPlaces[8], lampColors[8];
};
uniform mat4 toWorld;
uniform vec4 values[13];
#define baseColor values[0]
#define emission values[1].rgb
#define cutoff values[1].w
#define rim values[2]
#define burn values[3].rgb
#define dissolved values[3].w
#define neutral values[4].rgb
#define ROWS 5
#define skinColor values[11].rgb
#define partsColor values[12].rgb
)";

// Light is worked out for each vertex where that looks the same, and a variant passes on only what it needs:
// without a graphics card the pixels are what costs.
constexpr const char* passedOnSource = R"(
PASSED vec4 color;
PASSED float fog;
#if Lit && Shadowed
PASSED vec3 sunlight, shadowAt;
#endif
#if Lit && Lamps
PASSED vec3 worldPlace, worldNormal, paint;
#endif
#if Glow
PASSED vec3 glow;
#endif
#if Dissolve
PASSED vec2 guideAt;
#endif
#if Layer1 || Layer2 || Layer3 || Mask
PASSED vec2 textureAt;
#endif
)";

// Input locations 0 to 5 must agree with the order in which `fill` in ShapeStore.cpp sets them.
// Bone numbers arrive as bytes, so 256 matrices cover each possible index. The cofactor matrix is
// the inverse transpose times the determinant, which is negative for a mirrored model; the `sign`
// factor turns the normal back outwards.
constexpr const char* surfaceVertexSource = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 at;
layout(location = 3) in vec4 tint;
#if Skinned
layout(location = 4) in vec4 joints;
layout(location = 5) in vec4 shares;
layout(std140) uniform Bones { mat4 bones[256]; };
#endif
invariant gl_Position;  // another variant may draw a glow over the same body
void main() {
#if Skinned
    ivec4 j = ivec4(joints);
    mat4 model = bones[j.x] * shares.x + bones[j.y] * shares.y + bones[j.z] * shares.z + bones[j.w] * shares.w;
#else
    mat4 model = toWorld;
#endif
    vec4 world = model * vec4(place, 1.0);
    gl_Position = toScreen * world;
    // The cofactors keep normals upright under uneven scales.
    vec3 x = model[0].xyz, y = model[1].xyz, z = model[2].xyz;
    vec3 n = normalize(mat3(cross(y, z), cross(z, x), cross(x, y)) * normal) * sign(dot(cross(x, y), z));
    fog = dot(fogPlane, world);
    color = baseColor * tint;
#if Lit
#if Lamps
    worldPlace = world.xyz;
    worldNormal = n;
    paint = color.rgb;
#endif
    vec3 sun = color.rgb * sunColor.rgb * max(dot(n, towardsSun.xyz), 0.0);
    color.rgb = color.rgb * mix(fromAround.rgb, n.y > 0.0 ? fromAbove.rgb : fromBelow.rgb, abs(n.y)) + sun;
#if Shadowed
    sunlight = sun * sunColor.w;
    shadowAt = (toShadows * vec4(world.xyz + n * towardsSun.w * 1.5, 1.0)).xyz;
#endif
#endif
#if Glow
    glow = emission + rim.rgb * pow(clamp(1.0 - dot(n, normalize(eye.xyz - world.xyz)), 0.001, 1.0), rim.w);
#endif
#if Dissolve
    guideAt = place.xy + place.z * vec2(0.7, 0.4);  // also for models without texture coordinates
#endif
#if Layer1 || Layer2 || Layer3 || Mask
    textureAt = at;
#endif
})";

// The alpha test comes before glow and dissolve, so it sees only colour, layers and mask. Shadow
// takes away at most the sun's share and is gone at the middle of the map's edge: 5 - 20 * 0.5 *
// 0.5 = 0. With `dissolved` 0, `left` is at least 1 and nothing burns; with 1 it is below 0 even
// for a white guide. Guide 0.5 and `dissolved` 0.5 give about 0.5, in the burning band. Weighted
// variants fade to `neutral` in fog, since blending in the fog's colour would tint what lies
// behind.
constexpr const char* surfaceFragmentSource = R"(
uniform sampler2D layer1, layer2, layer3, guide, ramp, mask;
uniform highp sampler2DShadow shadows;
out vec4 result;
#if Layer1 || Layer2 || Layer3
vec4 layer(sampler2D picture, int row) {
    vec4 at = vec4(textureAt, 0.0, 1.0);
    return texture(picture, vec2(dot(values[row], at), 1.0 - dot(values[row + 1], at)));
}
#endif
void main() {
    result = color;
#if Lit && Shadowed
    // Shadows fade towards the edge of their map.
    vec2 aside = shadowAt.xy - 0.5;
    result.rgb -= sunlight * (1.0 - texture(shadows, shadowAt)) * clamp(5.0 - 20.0 * dot(aside, aside), 0.0, 1.0);
#endif
#if Lit && Lamps
    for (int i = 0; i < 8 && lampPlaces[i].w > 0.0; ++i) {
        vec3 way = lampPlaces[i].xyz - worldPlace;
        float far = max(length(way), 0.001), near = max(1.0 - far / lampPlaces[i].w, 0.0);
        result.rgb += paint * lampColors[i].rgb * near * near * max(dot(worldNormal, way) / far * 0.7 + 0.3, 0.0);
    }
#endif
#if Layer1
    result *= layer(layer1, ROWS);
#endif
#if Layer2
    result *= layer(layer2, ROWS + 2);
#endif
#if Layer3
    result *= layer(layer3, ROWS + 4);
#endif
#if Mask
    vec2 tinted = texture(mask, vec2(textureAt.x, 1.0 - textureAt.y)).rg;
    result.rgb *= mix(vec3(1.0), skinColor, tinted.r) * mix(vec3(1.0), partsColor, tinted.g);
#endif
#if AlphaTest
    if (result.a < cutoff) discard;
#endif
#if Glow
    result.rgb += glow;
#endif
#if Dissolve
    float left = (texture(guide, guideAt).r + 0.1 - dissolved * 1.101) * 10.0;  // below 1 it burns
    if (left < 0.0) discard;
    if (left < 1.0) result.rgb += burn * textureLod(ramp, vec2(mix(0.05, 0.95, left), 0.5), 0.0).rgb;
#endif
#if Weighted
    result.a *= 1.0 - clamp(fog, 0.0, 1.0);
    result.rgb = mix(neutral, result.rgb, result.a);
#elif !DepthOnly
    result.rgb = mix(result.rgb, fogColor.rgb, clamp(fog, 0.0, 1.0));
#endif
})";

// Vertex numbers 0, 1 and 2 give the corners (-1, -1), (3, -1) and (-1, 3), one triangle that
// covers the whole screen without a buffer. Here `toWorld` leads from the screen back to the
// world, hence the division by w. Depth equals w, so the sky lies exactly on the far plane.
constexpr const char* skyVertexSource = R"(
out vec3 way;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    gl_Position = vec4(corner, 1.0, 1.0);
    vec4 world = toWorld * vec4(corner, 0.0, 1.0);
    way = world.xyz / world.w - eye.xyz;
})";

// At and below the horizon the result is the plain fog colour, so fogged ground runs into the sky
// without a seam. The zenith colour is reached at `towards.y` 0.5, and halfway there, at 0.25, the
// eased mix is already 0.5 * 1.5 = 0.75.
constexpr const char* skyFragmentSource = R"(
in vec3 way;
out vec4 result;
void main() {
    vec3 towards = normalize(way);
    float height = clamp(towards.y * 2.0, 0.0, 1.0), sun = max(dot(towards, towardsSun.xyz), 0.0);
    vec3 sky = zenithColor.rgb + sunColor.rgb * (0.3 * pow(sun, 24.0) + smoothstep(0.9990, 0.9994, sun));
    result = vec4(mix(fogColor.rgb, sky, height * (2.0 - height)), 1.0);
})";

SurfaceProgram link(const std::string& vertexSource, const std::string& fragmentSource) {
    gl::Program program(viewSource + vertexSource, viewSource + fragmentSource);
    // Only skinned variants declare `Bones`, so a missing block is normal and is skipped.
    for (auto [name, block] : {std::pair("View", ViewBlock), std::pair("Bones", BonesBlock)})
        if (const GLuint index = glGetUniformBlockIndex(program, name); index != GL_INVALID_INDEX)
            glUniformBlockBinding(program, index, block);
    // `glUniform1i` writes to the program in use, so this must come before the samplers are set.
    // The new program stays in use afterwards.
    glUseProgram(program);
    int unit = 0;
    // The order gives the unit numbers and must match `Surface::Unit`, from `layer1` at 0 to
    // `shadows` at 6. Samplers that a variant lacks still count, which keeps the units the same
    // for all variants.
    for (const char* sampler : {"layer1", "layer2", "layer3", "guide", "ramp", "mask", "shadows"})
        glUniform1i(program.uniform(sampler), unit++);
    // Looked up before the return, because the move there empties `program`.
    const GLint toWorld = program.uniform("toWorld"), values = program.uniform("values");
    return {std::move(program), toWorld, values};
}

}  // namespace

// References stay good while further variants are added, since an unordered_map does not move its
// elements when it grows.
const SurfaceProgram& Programs::get(Features features) {
    if (auto known = variants_.find(features); known != variants_.end()) return known->second;
    std::string head;
    // Features that are off are defined as 0 rather than left out, because the sources test them
    // with `#if`. The names tested there must therefore be spelled like the enumerators of
    // `Feature`.
    for (const auto& [name, feature] : enumNames(Feature{}))
        head += "#define " + std::string(name) + (features & featureBit(feature) ? " 1\n" : " 0\n");
    // `passedOnSource` begins with a line break, which ends the `#define PASSED` line. Both stages
    // get the same head, so what one passes out is what the other takes in.
    return variants_[features] = link(head + "#define PASSED out" + passedOnSource + surfaceVertexSource,
                                      head + "#define PASSED in" + passedOnSource + surfaceFragmentSource);
}

const SurfaceProgram& Programs::sky() {
    if (!sky_.program) sky_ = link(skyVertexSource, skyFragmentSource);
    return sky_;
}

}  // namespace halvard
