/*
 * Loads a glTF file from the bundle's sources and hands out its contents as checked numbers. The
 * constructor lets tinygltf fill the Model that GltfFile derives from, while Neighbours serves the
 * files it asks for and decodeChecked tests the views of its pictures; then it refuses unsupported
 * extensions and reported faults. Afterwards numbers() resolves an accessor through read(), which
 * tests the extent of a view before it touches a byte, and placementOf() splits a node's place
 * into position, scale and rotation.
 */
#include "engine/tools/GltfFile.h"

#include <cstring>
#include <filesystem>
#include <glm/gtc/color_space.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <sstream>
#include <stdexcept>

namespace halvard {
namespace {

// The library sees the sources of the bundle and no other file.
struct Neighbours {
    const AssetBytes& sources;
    std::set<std::string>& read;

    // Sources are looked up by normalized paths: models/../textures/a.png is found as
    // textures/a.png.
    static std::string key(const std::string& path) { return std::filesystem::path(path).lexically_normal(); }
    static bool exists(const std::string& path, void* self) {
        return static_cast<Neighbours*>(self)->sources.contains(key(path));
    }
    static bool load(std::vector<unsigned char>* to, std::string*, const std::string& path, void* self) {
        auto& neighbours = *static_cast<Neighbours*>(self);
        // The name also goes into `read`, which is the filesRead of the GltfFile, so that
        // importModels knows later which sources the model has used.
        const std::string& bytes = neighbours.sources.at(*neighbours.read.insert(key(path)).first);
        to->assign(bytes.begin(), bytes.end());
        return true;
    }
};

bool liesWithin(const tinygltf::BufferView& view, const tinygltf::Buffer& buffer) {
    // The length is compared with what the offset leaves, since the sum of both could overflow:
    // with 100 bytes and an offset of 60, at most 40 may follow.
    return view.byteOffset <= buffer.data.size() && view.byteLength <= buffer.data.size() - view.byteOffset;
}

// The library would decode whatever memory a picture's view points at.
bool decodeChecked(tinygltf::Image* image, int index, std::string* error, std::string* warning, int width,
                   int height, const unsigned char* bytes, int size, void* model) {
    if (image->bufferView >= 0) {
        // The model is the GltfFile still being loaded; tinygltf has filled its buffers and views
        // before it comes to the pictures.
        const auto& file = *static_cast<const GltfFile*>(model);
        const auto& view = GltfFile::at(file.bufferViews, image->bufferView, "buffer view");
        GltfFile::require(liesWithin(view, GltfFile::at(file.buffers, view.buffer, "buffer")),
                          "a picture reaches beyond its buffer");
    }
    return tinygltf::LoadImageData(image, index, error, warning, width, height, bytes, size, nullptr);
}

// The library leaves out a primitive or a channel that it cannot read, and still reports success. It also
// complains of two members that a file may lack.
std::string firstFault(const std::string& errors) {
    std::istringstream lines(errors);
    for (std::string line; std::getline(lines, line);)
        if (!line.starts_with("'inverseBindMatrices'") && !line.starts_with("'node'") &&
            !line.starts_with("`node`"))
            return line;
    return {};
}

template <class T>
float numberAt(const unsigned char* bytes, bool normalized) {
    T value;
    std::memcpy(&value, bytes, sizeof value);
    // Signed types reach one further below zero than above: the byte -128 would give a little less
    // than -1 and is held there, while 127 gives 1.
    return normalized ? std::max(float(value) / float(std::numeric_limits<T>::max()), -1.f) : float(value);
}

auto numberReader(int type) {
    switch (type) {
        case TINYGLTF_COMPONENT_TYPE_BYTE:
            return numberAt<int8_t>;
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
            return numberAt<uint8_t>;
        case TINYGLTF_COMPONENT_TYPE_SHORT:
            return numberAt<int16_t>;
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
            return numberAt<uint16_t>;
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
            return numberAt<uint32_t>;
    }
    GltfFile::require(type == TINYGLTF_COMPONENT_TYPE_FLOAT, "an accessor has an unknown kind of number");
    return numberAt<float>;
}

}  // namespace

GltfFile::GltfFile(const std::string& path, const AssetBytes& sources) {
    // The callbacks point to this local, which is enough because the loader that uses them ends
    // with the constructor too.
    Neighbours neighbours{sources, filesRead};
    tinygltf::FsCallbacks callbacks{};
    callbacks.FileExists = Neighbours::exists;
    callbacks.ExpandFilePath = [](const std::string& name, void*) { return name; };
    callbacks.ReadWholeFile = Neighbours::load;
    callbacks.user_data = &neighbours;
    tinygltf::TinyGLTF loader;
    loader.SetFsCallbacks(callbacks);
    loader.SetImageLoader(decodeChecked, this);
    // Keeps the text of the extras, which importClips and ModelImporter parse as properties.
    loader.SetStoreOriginalJSONForExtrasAndExtensions(true);

    const std::string &bytes = sources.at(path), folder = std::filesystem::path(path).parent_path();
    const auto size = unsigned(bytes.size());
    std::string error, warning;
    const bool loaded =
        path.ends_with(".glb")
            ? loader.LoadBinaryFromMemory(this, &error, &warning,
                                          reinterpret_cast<const unsigned char*>(bytes.data()), size, folder)
            : loader.LoadASCIIFromString(this, &error, &warning, bytes.data(), size, folder);
    const std::set<std::string> understood{"KHR_materials_unlit", "KHR_mesh_quantization",
                                           "KHR_texture_transform"};
    // Comes before the library's own complaints, so that the message names the extension.
    // Extensions that are used but not required pass.
    for (const std::string& extension : extensionsRequired)
        require(understood.contains(extension), "it needs " + extension);
    const std::string fault = firstFault(error);
    require(loaded && fault.empty(), fault);
}

// The message is put together before the check, even when all is well, so the expression for it
// must hold up for bad input too.
void GltfFile::require(bool good, const std::string& otherwise) {
    if (!good) throw std::runtime_error(otherwise);
}

void GltfFile::read(std::vector<float>& to, int view, size_t offset, size_t count, int width, int type,
                    bool normalized) const {
    // Comes first because it refuses unknown types, which have no valid size to reckon with below.
    const auto number = numberReader(type);
    const tinygltf::BufferView& part = at(bufferViews, view, "buffer view");
    const tinygltf::Buffer& buffer = at(buffers, part.buffer, "buffer");
    const auto size = size_t(tinygltf::GetComponentSizeInBytes(uint32_t(type))),
               element = size * size_t(width);
    const size_t stride = part.byteStride ? part.byteStride : element;
    require(stride >= element, "the elements of an accessor overlap");
    // The order keeps the arithmetic from wrapping: the offset is tested before it is subtracted,
    // and the count is bounded before it is multiplied. 10 elements of 12 bytes with a stride of
    // 16 need 9 * 16 + 12 = 156 bytes, as the last needs no gap behind it.
    require(liesWithin(part, buffer) && offset <= part.byteLength && count > 0 && count <= part.byteLength &&
                (count - 1) * stride + element <= part.byteLength - offset,
            "an accessor reaches beyond its buffer");
    to.clear();
    for (size_t i = 0; i < count; ++i)
        for (size_t k = 0; k < element; k += size)
            to.push_back(number(&buffer.data[part.byteOffset + offset + i * stride + k], normalized));
    require(std::all_of(to.begin(), to.end(), [](float value) { return std::isfinite(value); }),
            "a number is not finite");
}

std::vector<float> GltfFile::numbers(int accessor, int width) const {
    constexpr size_t mostElements = 1 << 24;  // as far as floats count exactly
    const tinygltf::Accessor& from = at(accessors, accessor, "accessor");
    require(tinygltf::GetNumComponentsInType(uint32_t(from.type)) == width && from.count <= mostElements,
            "the accessor " + std::to_string(accessor) + " does not fit its use");
    std::vector<float> all(from.count * size_t(width));
    // Without a view the elements stay zero, and a sparse accessor then changes some of them.
    if (from.bufferView >= 0)
        read(all, from.bufferView, from.byteOffset, from.count, width, from.componentType, from.normalized);
    if (!from.sparse.isSparse) return all;

    const auto& sparse = from.sparse;
    std::vector<float> places, values;
    read(places, sparse.indices.bufferView, size_t(sparse.indices.byteOffset), size_t(sparse.count), 1,
         sparse.indices.componentType, false);
    read(values, sparse.values.bufferView, size_t(sparse.values.byteOffset), size_t(sparse.count), width,
         from.componentType, from.normalized);
    for (size_t i = 0; i < places.size(); ++i) {
        require(places[i] >= 0 && places[i] < float(from.count), "a sparse index is out of range");
        // With three numbers for each element, place 5 overwrites the numbers 15 to 17.
        std::copy_n(&values[i * size_t(width)], width, &all[size_t(places[i]) * size_t(width)]);
    }
    return all;
}

GltfFile::Placement GltfFile::placementOf(const tinygltf::Node& node) {
    const auto has = [&](const std::vector<double>& numbers, size_t count) {
        require(numbers.empty() || numbers.size() == count, "the place of " + node.name + " cannot be read");
        return !numbers.empty();
    };
    Placement own;
    if (has(node.matrix, 16)) {
        const Mat4 matrix = glm::make_mat4(node.matrix.data());
        glm::mat3 axes(matrix);
        own.position = matrix[3];
        for (int i = 0; i < 3; ++i) own.scale[i] = glm::length(axes[i]);
        // The lengths of the axes have no sign. A negative determinant shows a mirroring, which no
        // rotation can express, so the scale of x takes it and the axes divided below are left
        // with the turn.
        if (glm::determinant(axes) < 0) own.scale.x = -own.scale.x;
        for (int i = 0; i < 3; ++i) axes[i] /= own.scale[i];
        // With a scale of zero the division above has spoilt an axis, so the rotation stays at its
        // default.
        if (own.scale.x * own.scale.y * own.scale.z != 0) own.rotation = glm::quat_cast(axes);
    }
    if (has(node.translation, 3)) own.position = glm::make_vec3(node.translation.data());
    if (has(node.scale, 3)) own.scale = glm::make_vec3(node.scale.data());
    // glTF stores x, y, z, w, while this constructor takes w first.
    if (const auto& q = node.rotation; has(q, 4)) own.rotation = glm::dquat(q[3], q[0], q[1], q[2]);
    // The scale needs no conversion, since a scale along the axes is the same in a mirrored space.
    return {fromGltf(own.position), own.scale, fromGltf(glm::normalize(own.rotation))};
}

Color fromGltf(Color color) {
    // A linear 0.5 becomes about 0.735; alpha is no colour and passes unchanged.
    const Vec3 shown = glm::convertLinearToSRGB(Vec3(color.r, color.g, color.b));
    return {shown.r, shown.g, shown.b, color.a};
}

}  // namespace halvard
