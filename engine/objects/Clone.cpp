/*
 * Copies a tree of scene objects in two passes: first the objects with fresh components, then the
 * components' reflected fields. The map from originals to copies, filled in the first pass, lets
 * the second turn references within the tree to the twins, while references to anything outside
 * stay as they are.
 */
#include <unordered_map>

#include "engine/objects/Engine.h"

namespace halvard {
namespace {

struct Copy {
    std::unordered_map<const Object*, Object*> copies;  // by original

    void redirect(const FieldType& type, void* value) {
        switch (type.kind) {
            case FieldType::Kind::Reference:
                if (auto found = copies.find(type.get(value)); found != copies.end())
                    type.set(value, found->second);
                break;
            case FieldType::Kind::Record:
                for (const Field& field : *type.fields) redirect(*field.type, field.in(value));
                break;
            case FieldType::Kind::List:
                // Needs Reference, Record and List to come after the plain kinds in the
                // enumeration; lists of plain elements are skipped whole.
                if (type.element->kind < FieldType::Kind::Reference) break;
                for (size_t i = 0, count = type.count(value); i < count; ++i)
                    redirect(*type.element, type.at(value, i));
                break;
            default:
                break;
        }
    }
};

}  // namespace

Ref<SceneObject> clone(const Ref<SceneObject>& original, Ref<SceneObject> parent) {
    if (!original) return nullptr;
    Copy copy;
    std::vector<std::pair<Component*, Component*>> components;
    auto copyTree = [&](auto& self, SceneObject& from, const Ref<SceneObject>& below) -> Ref<SceneObject> {
        auto to = SceneObject::create(from.name(), below);
        to->setActive(from.activeSelf());
        to->layer = from.layer;
        to->tag = from.tag;
        to->setLocalPosition(from.localPosition());
        to->setLocalRotation(from.localRotation());
        to->setLocalScale(from.localScale());
        copy.copies[&from] = to.get();
        for (Component* component : from.components()) {
            Component* twin = to->add(component->type()).get();
            twin->setEnabled(component->enabled());
            copy.copies[component] = twin;
            components.push_back({component, twin});
        }
        for (int i = 0; i < from.childCount(); ++i) self(self, *from.child(i), to);
        return to;
    };
    // The template root is inactive, so no component wakes here while its fields still have their
    // defaults.
    auto root = copyTree(copyTree, *original, templateRoot());
    // A second pass, since a field may refer to an object or component further down the tree that
    // had no copy yet.
    for (auto [from, to] : components)
        for (const Field& field : from->type().fields(*from)) {
            field.type->assign(field.in(to), field.in(from));
            copy.redirect(*field.type, field.in(to));
        }
    // Under an active parent the copies wake here, with their fields complete.
    root->setParent(parent, false);
    return root;
}

}  // namespace halvard
