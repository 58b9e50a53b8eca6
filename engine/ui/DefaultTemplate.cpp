#include "engine/ui/DefaultTemplate.h"

#include <algorithm>
#include <set>

#include "engine/core/Engine.h"
#include "engine/core/TextMap.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/TemplateLayout.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

struct ClassHints {
    int generation;
    bool (*concerns)(const Component&);
    std::vector<Hint> hints;
};

std::vector<ClassHints>& allHints() {
    static std::vector<ClassHints> hints;
    return hints;
}
std::vector<ScreenClass>& screens() {
    static std::vector<ScreenClass> classes;
    return classes;
}

std::string_view lastPart(std::string_view path) {
    return path.substr(path.rfind('/') + 1);
}

std::string numbered(std::string text, int number) {
    if (size_t place = text.find("{0}"); place != text.npos) text.replace(place, 3, std::to_string(number));
    return text;
}

bool refersToObjects(const FieldType& type) {
    if (type.kind == FieldType::Kind::Reference) return type.target != FieldType::Target::Asset;
    if (type.kind == FieldType::Kind::List) return refersToObjects(*type.element);
    return type.kind == FieldType::Kind::Record &&
           std::any_of(type.fields->begin(), type.fields->end(),
                       [](const Field& field) { return refersToObjects(*field.type); });
}

// A plain object of a name that says button carries its caption.
void addCaption(SceneObject& object) {
    if (object.name().find("Button") == std::string::npos || object.child(0)) return;
    SceneObject::create("Label", &object)->add<Label>()->setFontSize(22);
}

// A row hands its drags to the list in which it will lie, and so do its buttons.
void makeDraggable(SceneObject& row) {
    row.getOrAdd<TouchArea>();
    row.eachInTree([&](SceneObject& part) {
        const bool hasOwnUse = part.get<Label>() || part.get<TouchReceiver>();
        if (&part == &row || !hasOwnUse) part.getOrAdd<DragScroll>();
    });
}

Hint onObject(std::string path, std::function<void(SceneObject&)> change) {
    return hint::made<Component>([=](Component& component) {
        change(path.empty() ? *component.object() : *component.object()->child(path));
    });
}

// The grid or table on or below an object; a scroll view without one gets its grid.
Ref<Layout> layoutIn(SceneObject& list) {
    auto layout = list.inChildren<Layout>(true);
    auto view = layout ? nullptr : list.inChildren<ScrollView>(true);
    return view ? SceneObject::create("Grid", view->object())->add<Grid>() : layout;
}

// Builds the objects of one class, and through itself those of the classes that it uses.
class Builder {
public:
    Builder(SceneObject& object, std::set<const ClassInfo*>& open) : object_(object), open_(open) {}

    // None for a class that is being built already, or that is only a base of others.
    Component* build(const ClassInfo& type, const Plan& outer = {}, const std::string& field = {}) {
        if (!type.create || !open_.insert(&type).second) return nullptr;
        component_ = object_.add(type).get();
        takeHints();
        for (const auto& [key, part] : outer.parts)
            if (key.starts_with(field + "/")) plan.parts[key.substr(field.size() + 1)] = part;
        for (const Field& field : type.fields(*component_)) objectsOf(field);
        for (const Plan::Child& child : plan.children) addChild(child);
        for (auto& step : plan.finish) step(*component_);
        if (plan.size != Vec2(0)) layOutWidget(object_, plan);
        open_.erase(&type);
        return component_;
    }

    Plan plan;

private:
    using Objects = std::vector<SceneObject*>;

    void takeHints() {
        std::vector<const ClassHints*> hints;
        for (const ClassHints& entry : allHints())
            if (entry.concerns(*component_)) hints.push_back(&entry);
        std::stable_sort(hints.begin(), hints.end(),
                         [](auto* a, auto* b) { return a->generation < b->generation; });
        for (const ClassHints* entry : hints)
            for (const Hint& hint : entry->hints) hint(plan);
    }

    Objects& objectsOf(const Field& field) {
        auto [made, isNew] = made_.try_emplace(field.name);
        if (!isNew) return made->second;
        std::string name(field.name), group = plan.parts[name].group;
        SceneObject& parent = group.empty() ? object_ : *objectsAt(group).front();
        Objects objects;
        fill(*field.type, field.in(component_), name, name, parent, objects);
        return made->second = objects;
    }

    // The key finds the hints: "Tabs" for a field, "Tabs/Button" for a member of its records.
    void fill(const FieldType& type, void* value, const std::string& name, const std::string& key,
              SceneObject& parent, Objects& objects) {
        if (!refersToObjects(type)) return;
        const Plan::Part& part = plan.parts[key];
        if (type.kind == FieldType::Kind::List) {
            std::vector<std::string> items = part.items;
            if (items.empty()) items = {name + "_0"};
            type.resize(value, items.size());
            for (size_t i = 0; i < items.size(); ++i)
                fill(*type.element, type.at(value, i), items[i], key, parent, objects);
            return;
        }
        Ref<SceneObject> object =
            part.place.empty() ? SceneObject::create(name, &parent) : objectsAt(part.place).front();
        if (type.kind == FieldType::Kind::Record) {
            for (const Field& field : *type.fields) {
                Objects members;
                std::string member(field.name);
                fill(*field.type, field.in(value), member, key + "/" + member, *object, members);
            }
        } else if (type.target == FieldType::Target::SceneObject) {
            type.set(value, object.get());
            addCaption(*object);
        } else if (!refer(type, value, *object, key)) {
            return destroyNow(object);
        }
        if (part.row) addRow(*object, part);
        if (part.covers) coverScreen(*object);
        objects.push_back(object.get());
    }

    // To a component that the object has or gets. False if it cannot be made.
    bool refer(const FieldType& type, void* value, SceneObject& object, const std::string& key) {
        for (Component* component : object.components())
            if (type.set(value, component)) return true;
        bool anyTween = type.targetClass == &classInfo<Tween>();
        Component* made =
            Builder(object, open_).build(anyTween ? classInfo<TweenAlpha>() : *type.targetClass, plan, key);
        return made && type.set(value, made);
    }

    // The first row of a list; made if the list has none of its own.
    void addRow(SceneObject& list, const Plan::Part& part) {
        const ClassInfo& type = *part.row;
        auto layout = layoutIn(list);
        if (!layout) return logWarning(list.path() + " has no grid or table for its rows");
        auto grid = cast<Grid>(layout);
        if (grid) grid->maxPerLine = part.columns;
        if (auto table = cast<Table>(layout)) table->columns = part.columns;
        if (auto like = grid && !part.holdsRow ? templateOf(type.name) : nullptr) {
            const Vec2 size = like->get<TouchRoom>()->size;
            grid->cellWidth = size.x;
            grid->cellHeight = size.y;
        }
        if (!part.holdsRow) return;
        auto row = layout->object()->child(0);
        if (!row) row = SceneObject::create(std::string(type.name), layout->object());
        Builder(*row, open_).build(type);
        makeDraggable(*row);
    }

    void addChild(const Plan::Child& child) {
        for (SceneObject* object : objectsAt(child.path)) {
            if (!child.type) addCaption(*object);
            if (child.type) Builder(*object, open_).build(*child.type);
        }
    }

    // What lies at a path whose first part may be a field. Missing objects are made.
    Objects objectsAt(std::string_view path) {
        size_t slash = path.find('/');
        std::string_view first = path.substr(0, slash);
        Objects objects;
        for (const Field& field : component_->type().fields(*component_))
            if (field.name == first) objects = objectsOf(field);
        if (objects.empty()) objects = {&childOf(object_, first)};
        while (slash != path.npos) {
            path = path.substr(slash + 1);
            slash = path.find('/');
            for (SceneObject*& object : objects) object = &childOf(*object, path.substr(0, slash));
        }
        return objects;
    }

    static SceneObject& childOf(SceneObject& parent, std::string_view name) {
        auto found = parent.child(name);
        return found ? *found : *SceneObject::create(std::string(name), &parent);
    }

    SceneObject& object_;
    std::set<const ClassInfo*>& open_;  // classes being built
    Component* component_ = nullptr;
    std::map<std::string_view, Objects> made_;  // by field
};

// Marks are shown once something is chosen; code reads them as its first answers.
bool isMark(SceneObject& object) {
    const std::string& name = object.name();
    bool named = name.starts_with("Check") || name.starts_with("check") || name.starts_with("Select");
    return named && object.childCount() == 0 && object.get<Sprite>();
}

Ref<SceneObject> generate(const ScreenClass& screen) {
    auto root = SceneObject::create(std::string(lastPart(screen.path)), templateRoot());
    std::set<const ClassInfo*> open;
    Builder builder(*root, open);
    builder.build(*screen.type);
    const Plan& plan = builder.plan;
    if (plan.frame == Plan::Group)
        makeDraggable(*root);
    else
        root->getOrAdd<Panel>()->depth = plan.depth;
    for (const auto& view : root->allInChildren<ScrollView>(true)) layoutIn(*view->object());
    layOutTemplate(*root, plan);
    root->eachInTree([](SceneObject& object) {
        if (isMark(object)) object.setActive(false);
    });
    return root;
}

struct Generated {
    TextMap<Ref<SceneObject>> templates;  // by path
    std::set<std::string> reported;
};

// A lookup that finds nothing in a generated template shows where a hint is missing.
void reportMissingChild(const SceneObject& from, std::string_view path) {
    if (!from.get<TouchRoom>()) return;
    std::string owner;
    for (const SceneObject* object = &from; object && owner.empty(); object = object->parent().get())
        for (const Component* component : object->components())
            if (!screenPath(component->type()).empty()) owner = component->type().name;
    std::string text = owner + " looks for \"" + std::string(path) + "\" below " + from.path() +
                       ", which its hints do not name";
    if (onlyInstance<Generated>().reported.insert(text).second) logMessage(text);
}

}  // namespace

Ref<SceneObject> templateOf(std::string_view name) {
    SceneObject::onMissingChild = reportMissingChild;
    for (const ScreenClass& screen : screens()) {
        if (screen.type->name != name && screen.path != name &&
            !equalIgnoringCase(lastPart(screen.path), name))
            continue;
        Ref<SceneObject>& found = onlyInstance<Generated>().templates[std::string(screen.path)];
        if (!found) found = generate(screen);
        return found;
    }
    return nullptr;
}

const std::vector<ScreenClass>& screenClasses() {
    return screens();
}

std::string_view screenPath(const ClassInfo& type) {
    for (const ScreenClass& screen : screens())
        if (screen.type == &type) return screen.path;
    return {};
}

void detail::addScreen(const ClassInfo& type, std::string_view path) {
    screens().push_back({&type, path});
}

void detail::addHints(int generation, bool (*concerns)(const Component&), std::vector<Hint> hints) {
    allHints().push_back({generation, concerns, std::move(hints)});
}

Hint detail::rows(std::string field, const ClassInfo& type, int columns, bool holdsRow) {
    return [=, &type](Plan& plan) {
        Plan::Part& part = plan.parts[field];
        part.row = &type;
        part.holdsRow = holdsRow;
        part.columns = columns;
    };
}

Hint detail::child(std::string path, const ClassInfo* type, int count, int firstNumber) {
    return [=](Plan& plan) {
        for (int i = 0; i < count; ++i) plan.children.push_back({numbered(path, firstNumber + i), type});
    };
}

namespace hint {

Hint count(std::string field, int count, std::string names, int firstNumber) {
    std::vector<std::string> list;
    for (int i = 0; i < count; ++i)
        list.push_back(numbered(names.empty() ? field + "_{0}" : names, firstNumber + i));
    return items(std::move(field), std::move(list));
}

Hint items(std::string field, std::vector<std::string> names) {
    return [=](Plan& plan) { plan.parts[field].items = names; };
}

Hint at(std::string path, std::string field) {
    return [=](Plan& plan) { plan.parts[field].place = path; };
}

Hint in(std::string group, std::vector<std::string> fields) {
    return [=](Plan& plan) {
        for (const std::string& field : fields) plan.parts[field].group = group;
    };
}

Hint all(std::vector<Hint> hints) {
    return [=](Plan& plan) {
        for (const Hint& hint : hints) hint(plan);
    };
}

Hint screen() {
    return [](Plan& plan) { plan.frame = Plan::Screen; };
}
Hint popup() {
    return [](Plan& plan) { plan.frame = Plan::Popup; };
}
Hint overlay() {
    return [](Plan& plan) { plan.frame = Plan::Overlay; };
}
Hint depth(int depth) {
    return [=](Plan& plan) { plan.depth = depth; };
}
Hint cover(std::string field) {
    return [=](Plan& plan) { plan.parts[field].covers = true; };
}
Hint sized(float width, float height) {
    return [=](Plan& plan) { plan.size = {width, height}; };
}

Hint put(std::string path, float x, float y, float width, float height) {
    return [=](Plan& plan) { plan.places[path] = Rect::around({x, y}, {width, height}); };
}
Hint look(std::string path, StandIn standIn) {
    return onObject(std::move(path),
                    [=](SceneObject& object) { object.getOrAdd<Sprite>()->standIn = standIn; });
}
Hint tint(std::string path, Color color) {
    return onObject(std::move(path), [=](SceneObject& object) { widgetOf(object).color = color; });
}
Hint font(std::string path, int size, Pivot side) {
    return onObject(std::move(path), [=](SceneObject& object) {
        object.get<Label>()->setFontSize(size);
        object.get<Label>()->setPivot(side);
    });
}

}  // namespace hint

HINTS(Label, made<Label>([](Label& label) { label.setMaxWidth(600); }))
HINTS(Tween, set(&Tween::duration, 0.2f))
HINTS(Typewriter, made<Typewriter>([](Typewriter& writer) { writer.object()->getOrAdd<Label>(); }))
HINTS(InputField, made<InputField>([](InputField& field) { field.object()->getOrAdd<TouchArea>(); }))
HINTS(Toggle, made<Toggle>([](Toggle& toggle) { toggle.object()->getOrAdd<TouchArea>(); }))
HINTS(Button, made<Button>([](Button& button) { button.object()->getOrAdd<TouchArea>(); }))
HINTS(ScrollView,
      made<ScrollView>([](ScrollView& view) { view.object()->getOrAdd<Panel>()->clipping = true; }))

}  // namespace halvard
