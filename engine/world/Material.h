#pragma once

// How surfaces look: shaders declare properties, materials give them values.
//
//     if (material->has("_RimPower")) material->set("_RimPower", 2.5f);
//     Color color = material->get<Color>("_BaseColor");

#include <map>
#include <set>
#include <string>
#include <variant>
#include <vector>

#include "engine/core/Math.h"
#include "engine/objects/Object.h"

namespace halvard {

class Texture;

// Known by its name, or faster by the number that every name gets.
struct ShaderProperty {
    int id;
    ShaderProperty(int id) : id(id) {}
    template <class Name>
    requires std::is_convertible_v<Name, std::string_view> ShaderProperty(const Name& name)
        : id(idOf(name)) {}

private:
    static int idOf(std::string_view name);
};

using ShaderValue = std::variant<float, int, Color, Vec4, Mat4, Ref<Texture>, std::vector<Vec4>>;

namespace detail {

// Numbers serve as each other, and so do colours and vectors; otherwise the empty value.
template <class T>
T convert(const ShaderValue& value) {
    if (auto* same = std::get_if<T>(&value)) return *same;
    if constexpr (std::is_same_v<T, float>) {
        if (auto* number = std::get_if<int>(&value)) return float(*number);
    } else if constexpr (std::is_same_v<T, int>) {
        if (auto* number = std::get_if<float>(&value)) return int(*number);
    } else if constexpr (std::is_same_v<T, Color>) {
        if (auto* v = std::get_if<Vec4>(&value)) return {v->x, v->y, v->z, v->w};
    } else if constexpr (std::is_same_v<T, Vec4>) {
        if (auto* c = std::get_if<Color>(&value)) return {c->r, c->g, c->b, c->a};
    }
    return T{};
}

}  // namespace detail

// Values and keywords. Those of shaderGlobals() are there for every shader.
class ShaderValues {
public:
    void set(ShaderProperty property, ShaderValue value) { values_[property.id] = std::move(value); }
    template <class T>
    T get(ShaderProperty property) const {
        const ShaderValue* value = find(property);
        return value ? detail::convert<T>(*value) : T{};
    }

    virtual const ShaderValue* find(ShaderProperty property) const;  // none if it is not set

    void setKeyword(std::string_view keyword, bool on);
    bool keyword(std::string_view keyword) const { return keywords_.contains(keyword); }

protected:
    virtual ~ShaderValues() = default;

    std::map<int, ShaderValue> values_;
    std::set<std::string, std::less<>> keywords_;
};

ShaderValues& shaderGlobals();

class Shader : public Asset, public ShaderValues {  // its own values are the defaults
public:
    // What draws it.
    enum class Program { Lit, Unlit, Particle, SeeThrough };

    Program program;
    int renderQueue;

    Shader(std::string name, Program program, int renderQueue = 2000)
        : Asset(std::move(name)), program(program), renderQueue(renderQueue) {}
    Shader(std::string name, const Shader& like)
        : Asset(std::move(name)), ShaderValues(like), program(like.program), renderQueue(like.renderQueue) {}
    bool has(ShaderProperty property) const { return values_.contains(property.id); }
};
NAMES(Shader::Program, Lit, Unlit, Particle, SeeThrough)

// The packaged one below "Shaders/"; none if there is none of that name.
Ref<Shader> findShader(std::string_view name);

class Material : public Asset, public ShaderValues {
public:
    Ref<Shader> shader;

    Material(std::string name, Ref<Shader> shader) : Asset(std::move(name)), shader(std::move(shader)) {}
    Material(std::string name, const Material& like);

    bool has(ShaderProperty property) const { return shader && shader->has(property); }

    struct Tiling {
        Vec2 offset{0}, scale{1};
    };
    void setTiling(ShaderProperty texture, Tiling tiling) { tilings_[texture.id] = tiling; }
    Tiling tiling(ShaderProperty texture) const;

    // Up to 2999 it is opaque.
    int renderQueue() const { return renderQueue_ < 0 && shader ? shader->renderQueue : renderQueue_; }
    void setRenderQueue(int queue) { renderQueue_ = queue; }  // -1 for that of the shader

    std::string tag(const std::string& name) const;
    void setTag(const std::string& name, std::string value) { tags_[name] = std::move(value); }

    bool passEnabled(std::string_view pass) const { return !passesOff_.contains(pass); }
    void setPassEnabled(std::string_view pass, bool enabled);

    const ShaderValue* find(ShaderProperty property) const override;  // else the shader's default

private:
    std::map<int, Tiling> tilings_;
    std::map<std::string, std::string> tags_;
    std::set<std::string, std::less<>> passesOff_;
    int renderQueue_ = -1;
};

}  // namespace halvard
