#include "engine/content/Template.h"

#include <algorithm>
#include <cstring>

#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

// Of a tree, with all that it takes from other templates.
constexpr int deepest = 100, mostObjects = 20'000;

int depthOf(const SceneObject& object) {
    int depth = 0;
    for (int i = 0; i < object.childCount(); ++i) depth = std::max(depth, depthOf(*object.child(i)));
    return depth + 1;
}

class Reader {
public:
    Reader(std::string_view text, const AssetSource& assets) : in_(text), assets_(assets) {}

    Ref<SceneObject> read(const Ref<SceneObject>& parent) {
        root_ = object(parent);
        if (depthOf(*root_) > deepest) in_.fail("it is nested too deeply");
        if (error().empty())
            for (const Link& link : links_) connect(link);
        return root_;
    }
    const std::string& error() const { return in_.error(); }

private:
    struct Link {
        const FieldType* type;
        void* value;
        std::string path;
        std::string field;
    };

    template <class Read>
    void member(std::string_view name, Read read) {
        if (!in_.enter(name)) return;
        read();
        in_.leave();
    }
    template <class T>
    T value(std::string_view name, T otherwise) {
        member(name, [&] { readJson(in_, otherwise); });
        return otherwise;
    }
    Vec3 vector(Vec3 otherwise = Vec3(0)) {
        field(fieldType<Vec3>(), &otherwise, {});
        return otherwise;
    }

    Ref<SceneObject> begin(const Ref<SceneObject>& parent) {
        // After a failure no more are read, as each could take as long to fail.
        const std::string path = error().empty() ? value("template", std::string()) : "";
        if (!path.empty()) {
            if (auto original = cast<Template>(assets_(path))) {
                auto copy = clone(original->root(), parent);
                copy->setName(original->root()->name());
                copy->eachInTree([this](SceneObject&) { ++copied_; });
                if (copied_ > mostObjects) in_.fail("it has too many objects");
                return copy;
            }
            in_.fail("there is no template " + path);
        }
        return SceneObject::create({}, parent);
    }

    Ref<SceneObject> object(const Ref<SceneObject>& parent) {
        auto object = begin(parent);
        object->setName(value("name", object->name()));
        object->setActive(value("active", object->activeSelf()));
        object->layer = value("layer", object->layer);
        if (!layerBit(object->layer)) in_.fail("there is no layer " + std::to_string(object->layer));
        object->tag = value("tag", object->tag);
        member("position", [&] { object->setLocalPosition(vector()); });
        member("rotation", [&] { object->setLocalEuler(vector()); });
        member("scale", [&] { object->setLocalScale(vector(Vec3(1))); });
        member("components", [&] {
            for (bool more = in_.firstItem(); more; more = in_.next()) component(*object);
        });
        member("children", [&] {
            for (bool more = in_.firstItem(); more; more = in_.next()) this->object(object);
        });
        return object;
    }

    void component(SceneObject& object) {
        std::string name = value("class", std::string());
        const ClassInfo* type = classNamed(name);
        if (!type || !type->create) return in_.fail("there is no component " + name);
        auto component = object.add(*type);
        component->setEnabled(value("enabled", true));
        const auto& fields = type->fields(*component);
        for (bool more = in_.firstMember(); more; more = in_.next()) {
            std::string_view member = in_.memberName();
            if (member == "class" || member == "enabled") continue;
            auto found =
                std::find_if(fields.begin(), fields.end(), [&](const Field& f) { return f.name == member; });
            if (found == fields.end())
                in_.fail(name + " has no field " + std::string(member));
            else
                field(*found->type, found->in(component.get()), member);
        }
    }

    void field(const FieldType& type, void* value, std::string_view name) {
        using Kind = FieldType::Kind;
        switch (type.kind) {
            case Kind::Bool:
                *static_cast<bool*>(value) = in_.boolean();
                break;
            case Kind::Text:
                *static_cast<std::string*>(value) = in_.text();
                break;
            case Kind::Real:
                if (type.size == sizeof(float))
                    *static_cast<float*>(value) = float(in_.number());
                else
                    *static_cast<double*>(value) = in_.number();
                break;
            case Kind::Integer: {
                int bits = type.size * 8;
                uint64_t most = ~uint64_t(0) >> (64 - bits + type.isSigned);
                store(type, value, in_.integer(type.isSigned ? -int64_t(most) - 1 : 0, most));
                break;
            }
            case Kind::Enum: {
                std::string text = in_.text();
                for (const auto& entry : *type.names)
                    if (equalIgnoringCase(entry.name, text)) return store(type, value, uint64_t(entry.value));
                in_.fail("unknown name " + text);
                break;
            }
            case Kind::Reference:
                links_.push_back({&type, value, in_.text(), std::string(name)});
                break;
            case Kind::Record:
                record(type, value);
                break;
            case Kind::List:
                list(type, value, name);
                break;
            case Kind::Opaque:
                in_.fail("the field " + std::string(name) + " cannot be set");
                break;
        }
    }

    // Integers of every width, little-endian as all our platforms are.
    static void store(const FieldType& type, void* value, uint64_t number) {
        std::memcpy(value, &number, type.size);
    }

    // By member names, or in order as a list.
    void record(const FieldType& type, void* value) {
        if (in_.isList()) {
            if (in_.count() > type.fields->size()) return in_.fail("too many values");
            size_t place = 0;
            for (bool more = in_.firstItem(); more; more = in_.next()) {
                const Field& part = (*type.fields)[place++];
                field(*part.type, part.in(value), part.name);
            }
            return;
        }
        for (const Field& part : *type.fields)
            member(part.name, [&] { field(*part.type, part.in(value), part.name); });
    }

    void list(const FieldType& type, void* value, std::string_view name) {
        type.resize(value, in_.count());
        size_t place = 0;
        for (bool more = in_.firstItem(); more; more = in_.next())
            field(*type.element, type.at(value, place++), name);
    }

    void connect(const Link& link) {
        Ref<Object> target;
        if (link.type->target == FieldType::Target::Asset) {
            if (!link.path.empty()) target = assets_(link.path);
        } else {
            Ref<SceneObject> object = link.path.empty() ? root_ : root_->child(link.path);
            target = object;
            if (object && link.type->target == FieldType::Target::Component)
                for (Component* component : object->components())
                    if (link.type->set(link.value, component)) return;
        }
        if (!target || !link.type->set(link.value, target.get()))
            logWarning(root_->name() + ": nothing fits \"" + link.path + "\" in the field " + link.field);
    }

    JsonReader in_;
    const AssetSource& assets_;
    Ref<SceneObject> root_;
    std::vector<Link> links_;
    int copied_ = 0;  // objects of other templates
};

}  // namespace

Ref<SceneObject> readObject(std::string_view text, const std::string& name, const Ref<SceneObject>& parent,
                            const AssetSource& assets) {
    Reader reader(text, assets);
    auto object = reader.read(parent);
    if (reader.error().empty()) return object;
    destroyNow(object);
    reportUnreadable(name, reader.error());
    return nullptr;
}

}  // namespace halvard
