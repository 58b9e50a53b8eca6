/*
 * Generates the object tree of a screen class from the hints registered for its components.
 * addScreen and addHints fill two global lists; templateOf looks a screen up there, has generate
 * build it on the first request and keeps the result. Builder turns boxes into objects and matches
 * box names with the fields of components and records, then layOut gives everything its place, and
 * generate adds what depends on the finished tree. Fields without a box get a plain one, so even a
 * class without hints yields something to look at.
 */
#include "engine/ui/DefaultTemplate.h"

#include <algorithm>
#include <cmath>
#include <list>
#include <set>

#include "engine/core/TextMap.h"
#include "engine/objects/Engine.h"
#include "engine/ui/BoxLayout.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

// The list is sorted by generation. hints is a function, so the boxes are made when a plan is read
// and not at registration.
struct ClassHints {
    int generation;
    bool (*concerns)(const Component&);
    std::vector<Hint> (*hints)();
};

// Those of base classes first.
std::vector<ClassHints>& allHints() {
    // Created on first use, so classes can register while other globals are still being
    // initialized.
    static std::vector<ClassHints> hints;
    return hints;
}
std::vector<ScreenClass>& screens() {
    static std::vector<ScreenClass> classes;
    return classes;
}

// Boxes of a later entry replace those of its base classes, while an entry without boxes inherits
// them. Everything else adds up or overrides in order: a derived class that only sets a depth
// keeps the boxes of its base.
Plan readHints(const Component& component) {
    Plan plan;
    for (const ClassHints& entry : allHints()) {
        if (!entry.concerns(component)) continue;
        UiBoxes inherited = std::exchange(plan.boxes, {});
        for (const Hint& hint : entry.hints()) hint.change(plan);
        if (plan.boxes.empty()) plan.boxes = std::move(inherited);
    }
    return plan;
}

std::string_view lastPart(std::string_view path) {
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, which keeps the whole path.
    return path.substr(path.rfind('/') + 1);
}

const FieldType& itemOf(const FieldType& type) {
    return type.kind == FieldType::Kind::List ? *type.element : type;
}

// True also for a list of references and for records that contain one at some depth. References to
// assets do not count, as no box can fill them.
bool refersToObjects(const Field& field) {
    const FieldType& type = itemOf(*field.type);
    if (type.kind == FieldType::Kind::Reference) return type.target != FieldType::Target::Asset;
    return type.kind == FieldType::Kind::Record && std::ranges::any_of(*type.fields, refersToObjects);
}

// For a field of which no hint says anything.
UiBox plainBox(const Field& field) {
    using namespace hint;
    // The side is a least size, so the box can still grow with its content. A scroll view gets a
    // grid to scroll, an object with "Button" in its field name a sprite with a caption, other
    // objects a sprite.
    constexpr float side = 64;
    const FieldType& type = itemOf(*field.type);
    const UiBox box = stack(field.name).changed([](BoxPlan& plan) { plan.least = Vec2(side); });
    if (type.targetClass == &classInfo<ScrollView>()) return scroll(field.name, {stack("Grid").with<Grid>()});
    if (type.kind != FieldType::Kind::Reference || type.target != FieldType::Target::SceneObject) return box;
    if (field.name.find("Button") == field.name.npos) return box.with<Sprite>();
    return box.with<Sprite>().holding({stack("Label").noField().with<Label>()});
}

// Whatever takes touches on or below an object hands its drags to the list in which it will lie.
void passDrags(SceneObject& root) {
    root.eachInTree([](SceneObject& part) {
        const bool isOnlyText = part.get<Label>() && !part.get<TouchArea>();
        // A part with a TouchReceiver of its own, such as a Bar, keeps its drags.
        if (!isOnlyText && !part.get<TouchReceiver>()) part.add<DragScroll>();
    });
}

void makeDraggable(SceneObject& view) {
    constexpr float everywhere = 1e6f;  // of which the view's clipping leaves what it shows
    view.getOrAdd<TouchArea>()->setSize(Vec2(everywhere));
    // Rows get their touch areas before passDrags runs, as it would skip a row that is nothing but
    // a label.
    if (auto layout = view.inChildren<Layout>(true))
        for (const auto& row : layout->children()) row->getOrAdd<TouchArea>();
    passDrags(view);
}

// Makes the objects of boxes, and lets fields refer to them.
class Builder {
public:
    // The box of a whole template; its object exists.
    BoxNode buildRoot(SceneObject& root, const ClassInfo& type) {
        return build(hint::part(root.name(), type), root, {});
    }

private:
    // The fields of a component or a record that the names of boxes may mean.
    struct Scope {
        // Refers to the name of the class or field, which must outlive the scope.
        std::string_view owner;
        std::vector<std::pair<const Field*, void*>> fields;  // with their values
        // Names that a box has taken. bind() adds to it, needsBox() reads it to find forgotten
        // fields.
        std::set<std::string, std::less<>> bound;
        Plan plan;
        // Null for a record, which has no finish steps and no entry in open_.
        Component* component = nullptr;
    };
    using Scopes = std::vector<Scope*>;  // the innermost first

    // Keeps the address of each value, so the component or record must stay where it is while the
    // scope is open.
    static Scope scopeOf(std::string_view owner, const auto& fields, auto* values) {
        Scope scope{owner, {}, {}, {}};
        for (const Field& field : fields)
            if (refersToObjects(field)) scope.fields.emplace_back(&field, field.in(values));
        return scope;
    }

    // A named box gets an object that holds its children. An unnamed one gets none, or a "Back"
    // object beside its children if it has components, steps or bindings to carry; its children go
    // to the parent in both cases.
    BoxNode buildChild(const UiBox& box, SceneObject& parent, const Scopes& scopes) {
        const BoxPlan& plan = box.plan();
        if (!plan.name.empty()) return build(box, *SceneObject::create(plan.name, &parent), scopes);
        const bool needsObject =
            plan.components.size() + plan.made.size() + plan.placed.size() + plan.bindings.size();
        return build(box, needsObject ? SceneObject::create("Back", &parent).get() : nullptr, parent, scopes);
    }

    BoxNode build(const UiBox& box, SceneObject& object, const Scopes& scopes) {
        return build(box, &object, object, scopes);
    }

    // The scopes are passed by value: what this box opens is seen by the boxes inside it and not
    // by its siblings. opened is a list because pointers to its items must survive further
    // additions.
    BoxNode build(const UiBox& box, SceneObject* object, SceneObject& holder, Scopes scopes) {
        const BoxPlan& plan = box.plan();
        BoxNode node{box, object, object == &holder};
        std::list<Scope> opened;
        if (object) equip(plan, *object, scopes, opened);
        for (Scope& scope : opened) {
            // Only a class with neither hints nor boxes inside this one gets the plain layout.
            if (scope.plan.boxes.empty() && plan.children.empty()) scope.plan.boxes = plainLayout(scope);
            // A scope without a layout of its own leaves its fields to the boxes inside this one,
            // and comes first in the search. A scope with a layout is bound by that layout.
            if (scope.plan.boxes.empty())
                scopes.insert(scopes.begin(), &scope);
            else
                node.children.push_back(buildOwnLayout(scope, *object));
        }
        for (const UiBox& child : plan.children) node.children.push_back(buildChild(child, holder, scopes));
        // Any child may have filled a field, so fields count as forgotten only after all children
        // are built.
        for (Scope& scope : opened) close(scope, node);
        for (const auto& step : plan.made) step(*object);
        return node;
    }

    BoxNode buildOwnLayout(Scope& scope, SceneObject& object) {
        const Plan& plan = scope.plan;
        // Several boxes lie on top of each other in a stack.
        UiBox box = plan.boxes.size() == 1 && !plan.isScreen ? plan.boxes.front() : hint::stack(plan.boxes);
        // This layout uses an object that exists already, so a named box is wrapped to get an
        // object of its own.
        if (!box.plan().name.empty()) box = hint::stack({box});
        // Screens are laid out for the narrowest view, so their content fits wider ones too.
        if (plan.isScreen) box = box.size(narrowestView.x, narrowestView.y);
        // The outer scopes are left out: the boxes of a class can mean only its own fields.
        BoxNode node = build(box, object, {&scope});
        node.isOwnLayout = true;
        node.holdsChildren = false;
        return node;
    }

    UiBoxes plainLayout(const Scope& scope) const {
        UiBoxes boxes;
        for (auto [field, value] : scope.fields)
            if (needsBox(scope, *field)) boxes.push_back(plainBox(*field));
        if (boxes.empty() && !scope.plan.isScreen) return {};
        // Makes the grid about square: 5 fields get ceil(2.24) = 3 columns.
        const UiBox all = hint::grid(int(std::ceil(std::sqrt(boxes.size()))), boxes);
        if (!scope.plan.isScreen) return {all};
        return {hint::stack("Background").noField().cover().touchable(), all};
    }

    // Not if it refers to a class that is being built already, or that is only a base of others.
    bool needsBox(const Scope& scope, const Field& field) const {
        // A class without create cannot be made, and one in open_ would contain itself without
        // end.
        const ClassInfo* type = madeFor(itemOf(*field.type));
        return !scope.bound.contains(field.name) && !std::ranges::count(scope.plan.absent, field.name) &&
               (!type || (type->create && !open_.contains(type)));
    }

    // Null means that no component has to be made: for records and for plain objects. A field for
    // any Tween gets a TweenAlpha.
    static const ClassInfo* madeFor(const FieldType& type) {
        if (type.kind != FieldType::Kind::Reference || type.target == FieldType::Target::SceneObject)
            return nullptr;
        return type.targetClass == &classInfo<Tween>() ? &classInfo<TweenAlpha>() : type.targetClass;
    }

    // Gives an object its components and its fields. Classes and records among these open their own.
    void equip(const BoxPlan& plan, SceneObject& object, const Scopes& scopes, std::list<Scope>& opened) {
        // Part and components come before the fields, so that refer() can use them instead of
        // adding others.
        if (plan.part) open(*plan.part, object, opened);
        for (const ClassInfo* type : plan.components) {
            if (std::ranges::any_of(object.components(), [&](auto* has) { return &has->type() == type; }))
                continue;
            Component& component = *object.add(*type);
            // These components open no scope, so close() does not see them; their finish steps run
            // at once if no field is waiting for an object.
            if (std::ranges::none_of(type->fields(component), refersToObjects))
                for (const auto& step : planOf(component).finish) step(component);
        }
        // A name that matches no field is fine, as it may just name the object. An explicit
        // binding has to match.
        if (plan.nameIsField) bind({plan.name, -1}, object, scopes, opened);
        for (const BoxPlan::Binding& binding : plan.bindings)
            if (!bind(binding, object, scopes, opened))
                logError(object.path() + ": there is no free field \"" + binding.field + "\"");
        if (std::ranges::count_if(object.components(), [](auto* has) { return dynamic_cast<Widget*>(has); }) >
            1)
            logError(object.path() + ": its box and its field are different kinds of widget");
    }

    // Searches the innermost scope first. A single reference that is already taken is passed over,
    // so the name can still mean a field further out; a list takes any number of boxes.
    bool bind(const BoxPlan::Binding& binding, SceneObject& object, const Scopes& scopes,
              std::list<Scope>& opened) {
        for (Scope* scope : scopes)
            for (auto [field, value] : scope->fields) {
                if (field->name != binding.field) continue;
                const FieldType& type = *field->type;
                const bool isFirst = scope->bound.insert(binding.field).second;
                if (type.kind == FieldType::Kind::List) {
                    // The first box drops what the list held by default. Two boxes without a place
                    // thus get 0 and 1; a first box with place 3 makes the list 4 long.
                    const size_t size = isFirst ? 0 : type.count(value);
                    const size_t place = binding.place < 0 ? size : size_t(binding.place);
                    type.resize(value, std::max(size, place + 1));
                    // Asked for after the resize, since growing a list can move its items.
                    value = type.at(value, place);
                } else if (!isFirst) {
                    continue;
                }
                refer(itemOf(type), value, field->name, object, opened);
                return true;
            }
        return false;
    }

    void refer(const FieldType& type, void* value, std::string_view name, SceneObject& object,
               std::list<Scope>& opened) {
        // A record is not set itself; its fields wait in a new scope for the boxes inside.
        if (type.kind == FieldType::Kind::Record) return opened.push_back(scopeOf(name, *type.fields, value));
        if (type.target == FieldType::Target::SceneObject) return void(type.set(value, &object));
        // set() tells whether the component fits the field. The first that does is used, and a new
        // one is made only if none does.
        for (Component* component : object.components())
            if (type.set(value, component)) return;
        if (Component* made = open(*madeFor(type), object, opened)) type.set(value, made);
    }

    // Read once for each class and builder. The reference stays good while nested boxes add plans,
    // as a map does not move its entries.
    const Plan& planOf(const Component& component) {
        const auto [found, isNew] = plans_.try_emplace(&component.type());
        if (isNew) found->second = readHints(component);
        return found->second;
    }

    Component* open(const ClassInfo& type, SceneObject& object, std::list<Scope>& opened) {
        if (!type.create) {
            logError(object.path() + ": a " + std::string(type.name) +
                     " cannot be made; say which with part<T>");
            return nullptr;
        }
        Component* component = object.add(type).get();
        // Removed again by close(), so every opened component has to be closed.
        open_.insert(&type);
        Scope& scope = opened.emplace_back(scopeOf(type.name, type.fields(*component), component));
        scope.component = component;
        // A copy, because build() may put a plain layout into it that must not reach the cached
        // plan.
        scope.plan = planOf(*component);
        if (scope.plan.isScreen) object.getOrAdd<Panel>()->depth = scope.plan.depth;
        return component;
    }

    // A field that was forgotten still gets an object, so that the screen can be looked at.
    void close(Scope& scope, BoxNode& node) {
        // Passing just this scope binds the new box to the forgotten field and to no other of the
        // same name.
        for (auto [field, value] : scope.fields) {
            if (!needsBox(scope, *field)) continue;
            logError(node.object->path() + ": no box of " + std::string(scope.owner) + " is named \"" +
                     std::string(field->name) + "\"");
            node.children.push_back(buildChild(plainBox(*field).at(Pivot::Center), *node.object, {&scope}));
        }
        if (!scope.component) return;
        // Runs when all fields are set, so the steps can use the objects they refer to.
        for (const auto& step : scope.plan.finish) step(*scope.component);
        // Erases by iterator, as erasing by key would also remove the entries of the same class
        // further out.
        open_.erase(open_.find(&scope.component->type()));
    }

    std::multiset<const ClassInfo*> open_;    // classes being built
    std::map<const ClassInfo*, Plan> plans_;  // of those that came up
};

// Marks are shown once something is chosen; code reads them as its first answers.
bool isMark(SceneObject& object) {
    const std::string& name = object.name();
    // Upper and lower case matter: "Checkmark" and "checked" count, "selected" does not.
    bool named = name.starts_with("Check") || name.starts_with("check") || name.starts_with("Select");
    return named && object.childCount() == 0 && object.get<Sprite>() && !object.get<TouchArea>();
}

// Tweens that nothing was said about play on the spot.
template <class T>
void playOnTheSpot(SceneObject& object, Vec3 value) {
    // Equal ends mean that no movement was given. Using the present value keeps the object where
    // the layout put it when the tween plays.
    if (auto tween = object.get<T>(); tween && tween->from == tween->to) tween->from = tween->to = value;
}

Ref<SceneObject> generate(const ScreenClass& screen) {
    auto root = SceneObject::create(std::string(lastPart(screen.path)), templateRoot());
    BoxNode boxes = Builder().buildRoot(*root, *screen.type);
    // Must precede the loop below, which reads the final positions and scales.
    layOut(boxes, screen.type->name);
    root->eachInTree([](SceneObject& object) {
        if (isMark(object)) object.setActive(false);
        playOnTheSpot<TweenPosition>(object, object.localPosition());
        playOnTheSpot<TweenScale>(object, object.localScale());
    });
    // A template without a panel of its own is meant to go into a list, so it passes drags on.
    if (!root->get<Panel>()) passDrags(*root);
    for (const auto& view : root->allInChildren<ScrollView>(true)) makeDraggable(*view->object());
    return root;
}

struct Generated {
    // Keyed by path, so that all names of a screen lead to one template.
    TextMap<Ref<SceneObject>> templates;  // by path
    std::set<std::string> reported;
};

// A lookup that finds nothing in a generated template shows where a hint is missing.
void reportMissingChild(const SceneObject& from, std::string_view path) {
    // Objects without a TouchRoom were not laid out here and are none of its business.
    if (!from.get<TouchRoom>()) return;
    std::string owner;
    // Climbs to the nearest object that carries a screen class; the name stays empty if there is
    // none.
    for (const SceneObject* object = &from; object && owner.empty(); object = object->parent().get())
        for (const Component* component : object->components())
            if (!screenPath(component->type()).empty()) owner = component->type().name;
    std::string text = owner + " looks for \"" + std::string(path) + "\" below " + from.path() +
                       ", which its hints do not name";
    // The insertion fails for a text that was logged before, so repeated lookups stay quiet.
    if (onlyInstance<Generated>().reported.insert(text).second) logMessage(text);
}

}  // namespace

// Accepts the class name, the full path or, in any case of letters, the last part of the path. The
// first registered screen that matches wins. Null if none does.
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

// Empty for a class that is no screen, which reportMissingChild uses as its test.
std::string_view screenPath(const ClassInfo& type) {
    for (const ScreenClass& screen : screens())
        if (screen.type == &type) return screen.path;
    return {};
}

// The path is kept as a view, so its text must live as long as the program.
void detail::addScreen(const ClassInfo& type, std::string_view path) {
    screens().push_back({&type, path});
}

void detail::addHints(int generation, bool (*concerns)(const Component&), std::vector<Hint> (*hints)()) {
    // Keeps the list sorted whatever the order of registration: a new entry of generation 1 goes
    // behind the others of 1 and before the first of 2.
    const auto later = std::ranges::upper_bound(allHints(), generation, {}, &ClassHints::generation);
    allHints().insert(later, {generation, concerns, hints});
}

// Lets a box stand among the hints of a class; a copy of it is added to the plan.
Hint::Hint(const UiBox& box) : change([box](Plan& plan) { plan.boxes.push_back(box); }) {}

namespace hint {

Hint screen() {
    return Hint([](Plan& plan) { plan.isScreen = true; });
}
// The last call wins, so a derived class can override its base. It has no effect unless the plan
// is a screen.
Hint depth(int depth) {
    return Hint([=](Plan& plan) { plan.depth = depth; });
}
// Adds to the fields named by base classes, which therefore stay absent.
Hint absent(std::vector<std::string> fields) {
    return Hint([=](Plan& plan) { plan.absent.insert(plan.absent.end(), fields.begin(), fields.end()); });
}
Hint all(std::vector<Hint> hints) {
    return Hint([=](Plan& plan) {
        for (const Hint& hint : hints) hint.change(plan);
    });
}

}  // namespace hint

// Defaults for these classes and those derived from them. Registered hints of derived classes run
// later and can override them. getOrAdd keeps a label or touch area that the box has already
// brought along.
HINTS(Label, made<Label>([](Label& label) { label.setOverflow(Overflow::Shrink); }))
HINTS(Tween, set(&Tween::duration, 0.2f))
HINTS(Typewriter, made<Typewriter>([](Typewriter& writer) { writer.object()->getOrAdd<Label>(); }))
HINTS(InputField, made<InputField>([](InputField& field) { field.object()->getOrAdd<TouchArea>(); }))
HINTS(Toggle, made<Toggle>([](Toggle& toggle) { toggle.object()->getOrAdd<TouchArea>(); }))
HINTS(Button, made<Button>([](Button& button) { button.object()->getOrAdd<TouchArea>(); }))

}  // namespace halvard
