/*
 * Replaces the glTF models among the assets by what is made from them: meshes, pictures,
 * materials, an animator and a template of the object tree. importModels runs a ModelImporter on
 * one model after the other and changes the assets only when none has failed. The importer's
 * constructor does the whole work: it checks the node tree, gives the objects their paths and then
 * builds the template by recursion, making meshes, materials and pictures when they are first
 * referred to. The paths must be complete before that, since bones and clips name objects by them.
 */
#include "engine/tools/ModelImport.h"

#include <png.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "engine/tools/GltfFile.h"
#include "engine/world/Animator.h"

namespace halvard {
namespace {

using Json = nlohmann::json;

template <class Part>
Json extrasOf(const Part& part) {
    // Told not to throw, the parser returns a discarded value for bad or empty text; that is no
    // object and so gives no properties.
    Json extras = Json::parse(part.extras_json_string, nullptr, false);
    return extras.is_object() ? extras : Json::object();
}

// Artists' programs write properties of their own, also under our names: "layer" may be a text.
Json propertiesOf(const tinygltf::Node& node) {
    Json properties = extrasOf(node);
    const Json ours = {{"layer", 0},    {"tag", ""},      {"active", true},
                       {"solid", true}, {"hidden", true}, {"components", Json::array()}};
    // An absent property is compared as the example itself and passes. A "layer" of 3 stays, but a
    // "hidden" of 1 is dropped, as a number would make the typed read in object() throw.
    for (const auto& [name, example] : ours.items())
        if (std::string_view(properties.value(name, example).type_name()) != example.type_name())
            properties.erase(name);
    return properties;
}

// One that is not yet taken, and is no path.
std::string freeName(std::string wanted, std::set<std::string>& taken) {
    std::replace(wanted.begin(), wanted.end(), '/', '_');
    std::string name = wanted;
    // Counting starts at the number of names taken, so a second "Wheel" after one name becomes
    // "Wheel_1". An empty name is not accepted; as the first of its set it becomes "_0".
    for (size_t i = taken.size(); name.empty() || !taken.insert(name).second; ++i)
        name = wanted + "_" + std::to_string(i);
    return name;
}

std::string pngOf(const tinygltf::Image& image) {
    GltfFile::require(!image.image.empty() && image.component == 4,
                      "the picture " + image.uri + " cannot be read");
    std::vector<unsigned char> pixels;
    const auto bytesOfPart = size_t(image.bits / 8);
    // Of a 16-bit part only the second byte is kept, the high one in little-endian order; with 8
    // bits the step is 1 and every byte is taken.
    for (size_t i = bytesOfPart - 1; i < image.image.size(); i += bytesOfPart)
        pixels.push_back(image.image[i]);
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = uint32_t(image.width);
    png.height = uint32_t(image.height);
    png.format = PNG_FORMAT_RGBA;
    // The most that the PNG may need. The call below writes the true length back into `size`, and
    // the rest is cut off.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(size, 0);
    GltfFile::require(png_image_write_to_memory(&png, bytes.data(), &size, 0, pixels.data(), 0, nullptr),
                      png.message);
    return bytes.substr(0, size);
}

class ModelImporter {
public:
    ModelImporter(const std::string& path, const AssetBytes& sources)
        : file(path, sources),
          sources_(sources),
          stem_(path.substr(0, path.rfind('.'))),
          name_(std::filesystem::path(path).stem()) {
        // Must come first, as nameObjects and object follow the children by recursion and would
        // not return from a circle.
        refuseCircles();
        const auto& tops = GltfFile::at(file.scenes, std::max(file.defaultScene, 0), "scene").nodes;
        const bool ownRoot = tops.size() == 1 && isRoot(tops[0]);
        // The model's own root has the empty path, so its child Body is "Body" and not "Car/Body".
        // Otherwise a root is added below, and the top nodes get such paths.
        if (ownRoot) paths_[tops[0]] = "";
        nameObjects(ownRoot ? node(tops[0]).children : tops, "");
        Json root = ownRoot ? object(tops[0]) : Json{{"children", objects(tops)}};
        // Set after object(), which took an empty name from the root's empty path.
        root["name"] = name_;
        if (!file.animations.empty()) {
            made[stem_ + ".animator"] = toJson(AnimationController::Content{importClips(file, paths_), {}});
            root["components"].push_back({{"class", "Animator"},
                                          {"controller", stem_ + ".animator"},
                                          {"culling", file.skins.empty() ? "AlwaysAnimate" : "OnlyVisible"}});
        }
        made[stem_ + ".template"] = root.dump();
    }

    const GltfFile file;
    AssetBytes made;

private:
    const tinygltf::Node& node(int index) const { return GltfFile::at(file.nodes, index, "node"); }

    void refuseCircles() const {
        constexpr size_t deepest = 200;  // objects are read and walked by recursion
        std::map<int, int> parents;
        for (int i = 0; size_t(i) < file.nodes.size(); ++i)
            for (int child : node(i).children)
                GltfFile::require(parents.emplace(child, i).second,
                                  "a node has two parents, or nodes form a circle");
        // With one parent at most, the way up from a node either ends at a top or goes round for
        // ever. Counting the steps thus catches circles as well as trees too deep for the
        // recursion.
        for (auto [above, parent] : parents)
            for (size_t steps = 0, at = size_t(above); parents.contains(int(at));
                 at = size_t(parents[int(at)]))
                GltfFile::require(++steps <= deepest, "nodes form a circle, or too long a chain");
    }

    // Whoever uses the model places its root, so a node can only be that if it leaves its place alone.
    bool isRoot(int index) const {
        for (const tinygltf::Animation& animation : file.animations)
            for (const tinygltf::AnimationChannel& channel : animation.channels)
                if (channel.target_node == index) return false;
        const auto [position, scale, rotation] = GltfFile::placementOf(node(index));
        return node(index).name == name_ && position == Vec3(0) && scale == Vec3(1) && rotation == noRotation;
    }

    void nameObjects(const std::vector<int>& siblings, const std::string& above) {
        // Names must differ only among siblings; as none holds a slash, the whole paths then
        // differ too.
        std::set<std::string> taken;
        for (int index : siblings) {
            const std::string path = above + freeName(node(index).name, taken);
            GltfFile::require(paths_.emplace(index, path).second, "a node is in the scene twice");
            nameObjects(node(index).children, path + "/");
        }
    }

    Json objects(const std::vector<int>& indexes) {
        Json list = Json::array();
        for (int index : indexes) list.push_back(object(index));
        return list;
    }

    Json object(int index) {
        auto list = [](Vec3 v) { return Json{v.x, v.y, v.z}; };
        const tinygltf::Node& from = node(index);
        const auto [position, scale, rotation] = GltfFile::placementOf(from);
        Json object = propertiesOf(from);
        // Laid over the extras, so that a "position" written there does not count. Their
        // "components" stay, and ours are added behind them.
        object.update({{"name", paths_[index].substr(paths_[index].rfind('/') + 1)},
                       {"position", list(position)},
                       {"rotation", list(toEuler(rotation))},
                       {"scale", list(scale)},
                       {"children", objects(from.children)}});
        if (from.mesh < 0) return object;
        if (!object.value("hidden", false)) object["components"].push_back(renderer(from));
        if (object.value("solid", false))
            object["components"].push_back({{"class", "MeshCollider"}, {"mesh", mesh(from)}});
        return object;
    }

    Json renderer(const tinygltf::Node& from) {
        Json renderer{{"class", from.skin < 0 ? "MeshRenderer" : "SkinnedMeshRenderer"},
                      {"mesh", mesh(from)}};
        // Needs no check of its own, as mesh(from) above has already tested the indexes of mesh
        // and skin. One material for each primitive matches the parts of the mesh.
        for (const tinygltf::Primitive& primitive : file.meshes[size_t(from.mesh)].primitives)
            renderer["materials"].push_back(material(primitive.material));
        if (from.skin < 0) return renderer;
        // Kept in the order of the joints, because the weights refer to bones by their index in
        // it. bindPosesOf has refused a skin without joints, so there is a first bone.
        for (int joint : file.skins[size_t(from.skin)].joints) {
            GltfFile::require(paths_.contains(joint), "a joint is not in the scene");
            renderer["bones"].push_back(paths_[joint]);
        }
        renderer["rootBone"] = renderer["bones"][0];
        return renderer;
    }

    std::string add(const std::string& part, const char* ending, std::string bytes) {
        // In models/Car.glb a mesh named Car becomes models/Car.mesh, and one named Wheel
        // models/Car.Wheel.mesh. Names are taken for each ending apart, so a mesh and a material
        // may share one.
        const std::string name = freeName(part, taken_[ending]);
        const std::string path = (name == name_ ? stem_ : stem_ + "." + name) + ending;
        made[path] = std::move(bytes);
        return path;
    }

    const std::string& mesh(const tinygltf::Node& from) {
        // The skin belongs to the key, since its bind poses are packed into the mesh.
        std::string& path = meshes_[{from.mesh, from.skin}];
        if (!path.empty()) return path;
        const tinygltf::Mesh& mesh = GltfFile::at(file.meshes, from.mesh, "mesh");
        const tinygltf::Skin* skin = from.skin < 0 ? nullptr : &GltfFile::at(file.skins, from.skin, "skin");
        return path = add(mesh.name, ".mesh", packMesh(importMesh(file, mesh, skin)));
    }

    const std::string& picture(int texture) {
        const int image = GltfFile::at(file.textures, texture, "texture").source;
        // Kept by image and not by texture, so that textures with the same image share one PNG.
        std::string& path = pictures_[image];
        if (path.empty())
            path = add(std::to_string(image), ".png", pngOf(GltfFile::at(file.images, image, "image")));
        return path;
    }

    const std::string& material(int index) {
        std::string& path = materials_[index];
        if (!path.empty()) return path;
        const tinygltf::Material from =
            index < 0 ? tinygltf::Material() : GltfFile::at(file.materials, index, "material");
        // A source with the material's name goes before the values in the model. The slashes make
        // only whole names count: "Paint" finds materials/Paint.material but not
        // RedPaint.material.
        for (const auto& [source, bytes] : sources_)
            if (("/" + source).ends_with("/" + from.name + ".material")) return path = source;
        Json values = valuesOf(from);
        // The extras win over the derived values. Nested members are merged one by one, and a null
        // removes its member.
        values.merge_patch(extrasOf(from));
        return path = add(from.name, ".material", values.dump());
    }

    Json valuesOf(const tinygltf::Material& from) {
        auto color = [](std::vector<double> parts) {
            // Missing parts count as 1, so an emissive factor of three numbers gets an alpha of 1.
            parts.resize(4, 1);
            const Color c =
                fromGltf(Color{float(parts[0]), float(parts[1]), float(parts[2]), float(parts[3])});
            return Json{c.r, c.g, c.b, c.a};
        };
        Json values;
        values["shader"] = from.extensions.contains("KHR_materials_unlit") ? "HLSL/Unlit"
                           : file.skins.empty()                            ? "HLSL/Environment/Props Lit"
                                                                           : "HLSL/Character/Lit";
        values["colors"]["_BaseColor"] = color(from.pbrMetallicRoughness.baseColorFactor);
        if (from.emissiveTexture.index < 0 && !from.emissiveFactor.empty())
            values["colors"]["_EmissionColor"] = color(from.emissiveFactor);
        if (const int texture = from.pbrMetallicRoughness.baseColorTexture.index; texture >= 0)
            values["textures"]["_BaseMap"] = picture(texture);
        if (from.doubleSided) values["ints"]["_Cull"] = 0;
        if (from.alphaMode == "BLEND") values["renderQueue"] = 3000;
        if (from.alphaMode == "MASK") {
            values["keywords"] = {"_ALPHATEST_ON"};
            values["floats"] = {{"_AlphaClip", 1}, {"_Cutoff", from.alphaCutoff}};
        }
        return values;
    }

    const AssetBytes& sources_;
    const std::string stem_, name_;  // with and without its folder
    std::map<int, std::string> paths_, materials_, pictures_;
    std::map<std::pair<int, int>, std::string> meshes_;   // by mesh and skin
    std::map<std::string, std::set<std::string>> taken_;  // names, by their ending
};

}  // namespace

bool importModels(AssetBytes& assets) {
    AssetBytes made;
    std::set<std::string> used;
    for (const auto& [path, bytes] : assets) {
        if (!path.ends_with(".glb") && !path.ends_with(".gltf")) continue;
        try {
            ModelImporter model(path, assets);
            // merge() would silently leave out a name that is already there. Car.glb beside
            // Car.gltf fails here, as both make Car.template.
            for (const auto& [name, asset] : model.made)
                GltfFile::require(!assets.contains(name) && !made.contains(name), "there is another " + name);
            made.merge(model.made);
            used.insert(path);
            // Only noted here and erased after the loop, so that two models can share one buffer
            // file.
            for (const std::string& file : model.file.filesRead)
                if (!file.ends_with(".png")) used.insert(file);  // a picture may serve others too
        } catch (const std::exception& error) {
            logError("The model " + path + " is broken: " + error.what());
            return false;
        }
    }
    // Reached only if no model has failed; when false is returned, `assets` is still as it came.
    for (const std::string& path : used) assets.erase(path);
    assets.merge(made);
    return true;
}

}  // namespace halvard
