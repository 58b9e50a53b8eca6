/*
 * Reads shaders and materials from JSON texts and looks up the values they carry. A file struct
 * takes the fields, copyTo() puts its numbers, colours and vectors into the new asset, and the
 * reader adds what is left, such as textures. Property names become numbers through one shared
 * table, and values are stored under these numbers. A material answers with its own value first
 * and with its shader's after that, so it needs to hold no more than what differs.
 */
#include "engine/world/Material.h"

#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/core/TextMap.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

using Numbers = std::vector<float>;

struct ValuesFile {
    std::map<std::string, float> floats;
    std::map<std::string, int> ints;
    std::map<std::string, Numbers> colors, vectors;
    FIELDS(ValuesFile, floats, ints, colors, vectors)

    void copyTo(ShaderValues& values) const {
        // Lists may be short: a colour is filled up with 1 and a vector with 0. [0.5, 0.2] becomes
        // the colour (0.5, 0.2, 1, 1) or the vector (0.5, 0.2, 0, 0).
        auto part = [](const Numbers& list, size_t i, float otherwise) {
            return i < list.size() ? list[i] : otherwise;
        };
        for (const auto& [name, number] : floats) values.set(name, number);
        for (const auto& [name, number] : ints) values.set(name, number);
        for (const auto& [name, list] : colors)
            values.set(name, Color{part(list, 0, 1), part(list, 1, 1), part(list, 2, 1), part(list, 3, 1)});
        for (const auto& [name, list] : vectors)
            values.set(name, Vec4(part(list, 0, 0), part(list, 1, 0), part(list, 2, 0), part(list, 3, 0)));
    }
};

struct ShaderFile : ValuesFile {
    std::string like;  // a packaged shader whose program, queue and properties it has, beside its own
    Shader::Program program = Shader::Program::Lit;
    int renderQueue = 2000;
    std::vector<std::string> textures;
    FIELDS(ShaderFile, like, program, renderQueue, textures)
};

struct MaterialFile : ValuesFile {
    std::string shader;
    int renderQueue = -1;
    std::map<std::string, std::string> textures, tags;
    std::vector<std::string> keywords;
    FIELDS(MaterialFile, shader, renderQueue, textures, tags, keywords)
};

Ref<Asset> readShader(const std::string& name, const std::string& text, const AssetSource&) {
    auto file = fromJson<ShaderFile>(text, name);
    if (!file) return nullptr;
    const auto like = file->like.empty() ? nullptr : findShader(file->like);
    if (!like && !file->like.empty())
        logError("The shader " + name + " is like none that exists: " + file->like);
    // With a shader to be like, the program and queue in the file are not used; if that shader was
    // not found, they are. The values of the file follow, so they replace copied ones of the same
    // name.
    auto* shader = like ? new Shader(name, *like) : new Shader(name, file->program, file->renderQueue);
    file->copyTo(*shader);
    // An empty texture still makes an entry, and has() goes by entries, not by what they hold.
    for (const std::string& texture : file->textures) shader->set(texture, Ref<Texture>());
    return shader;
}

Ref<Asset> readMaterial(const std::string& name, const std::string& text, const AssetSource& others) {
    auto file = fromJson<MaterialFile>(text, name);
    if (!file) return nullptr;
    // The shader may be null. The material is made all the same and keeps its values, but has() is
    // then false for any property.
    auto* material = new Material(name, findShader(file->shader));
    if (!material->shader) logError("The material " + name + " has no shader \"" + file->shader + "\"");
    file->copyTo(*material);
    for (const auto& [property, path] : file->textures) material->set(property, cast<Texture>(others(path)));
    for (const auto& [tag, value] : file->tags) material->setTag(tag, value);
    for (const std::string& keyword : file->keywords) material->setKeyword(keyword, true);
    material->setRenderQueue(file->renderQueue);
    return material;
}

// The constant is there for its initializer, which registers the readers. The second is reached
// only if the first call gives true.
const bool readsMaterials = addAssetKind(".shader", readShader) && addAssetKind(".material", readMaterial);

// The destructor of ShaderValues is protected, so a separate instance needs a derived type.
struct Globals : ShaderValues {};

template <class Set>
void include(Set& set, std::string_view name, bool included) {
    if (included)
        set.emplace(name);
    else if (auto found = set.find(name); found != set.end())
        set.erase(found);
}

}  // namespace

int ShaderProperty::idOf(std::string_view name) {
    // Numbers start at 1 and follow the order of first use, so they can differ between runs and
    // must not be saved.
    static TextMap<int> ids;
    auto known = ids.find(name);
    return known != ids.end() ? known->second : ids.emplace(name, int(ids.size()) + 1).first->second;
}

const ShaderValue* ShaderValues::find(ShaderProperty property) const {
    auto found = values_.find(property.id);
    return found == values_.end() ? nullptr : &found->second;
}

void ShaderValues::setKeyword(std::string_view keyword, bool on) {
    include(keywords_, keyword, on);
}

ShaderValues& shaderGlobals() {
    return onlyInstance<Globals>();
}

Ref<Shader> findShader(std::string_view name) {
    auto shader = resource<Shader>("Shaders/" + std::string(name));
    if (shader) shader->setName(std::string(name));
    return shader;
}

Material::Material(std::string name, const Material& like)
    : Asset(std::move(name)),
      ShaderValues(like),
      shader(like.shader),
      tilings_(like.tilings_),
      tags_(like.tags_),
      passesOff_(like.passesOff_),
      renderQueue_(like.renderQueue_) {}

const ShaderValue* Material::find(ShaderProperty property) const {
    // An own value counts even if it is 0 or an empty texture, and then hides the default. Since
    // get() calls this override, it sees the defaults too; keyword() does not.
    if (auto* own = ShaderValues::find(property)) return own;
    return shader ? shader->ShaderValues::find(property) : nullptr;
}

Material::Tiling Material::tiling(ShaderProperty texture) const {
    auto found = tilings_.find(texture.id);
    return found == tilings_.end() ? Tiling() : found->second;
}

std::string Material::tag(const std::string& name) const {
    auto found = tags_.find(name);
    return found == tags_.end() ? std::string() : found->second;
}

void Material::setPassEnabled(std::string_view pass, bool enabled) {
    // The set holds the passes that are off, so a pass nobody has named is on.
    include(passesOff_, pass, !enabled);
}

}  // namespace halvard
