/*
 * Describes user interfaces as trees of boxes before any object exists. The functions in hint
 * create a box from a BoxPlan, and the methods refine it in a chain: each copies the plan, changes
 * the copy and returns a new box, so one box can serve as the start of several. What needs the
 * real object, such as the font size of a label, is kept in the plan as a step to run on that
 * object later.
 */
#include "engine/ui/UiBox.h"

#include "engine/core/Log.h"
#include "engine/ui/BoxLayout.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

// T comes from the member alone; type_identity_t keeps the value out of the deduction, so callers
// can pass braces such as {width, height}.
template <class T>
UiBox withValue(const UiBox& box, T BoxPlan::*member, std::type_identity_t<T> value) {
    return box.changed([&](BoxPlan& plan) { plan.*member = std::move(value); });
}

// Sets all three together, so that of several calls of at, over and cover in a chain the last one
// wins as a whole.
UiBox floating(const UiBox& box, BoxPlan::Place place, Pivot side, float inset) {
    return box.changed([&](BoxPlan& plan) {
        plan.place = place;
        plan.side = side;
        plan.inset = inset;
    });
}

// Of a button or the like: its caption.
UiBox onLabel(const UiBox& box, std::function<void(Label&)> change) {
    // The label is looked up when the step runs, not when the box is described. Without one the
    // step logs an error and changes nothing.
    return box.made([change](SceneObject& object) {
        if (auto label = object.inChildren<Label>(true)) return change(*label);
        logError(object.path() + " has no label");
    });
}

UiBox container(BoxPlan::Kind kind, Pivot align, std::string_view name, const UiBoxes& boxes,
                int columns = 1) {
    return UiBox(
        {.kind = kind, .name = std::string(name), .children = boxes, .align = align, .columns = columns});
}

}  // namespace

// Copies of a box share this plan. That works only as long as nobody writes to it after this
// point; changed() therefore works on a copy.
UiBox::UiBox(BoxPlan plan) : plan_(std::make_shared<BoxPlan>(std::move(plan))) {}
UiBox::UiBox(const UiBox&) = default;
UiBox& UiBox::operator=(const UiBox&) = default;
UiBox::~UiBox() = default;

UiBox UiBox::changed(const std::function<void(BoxPlan&)>& change) const {
    BoxPlan plan = *plan_;
    change(plan);
    return UiBox(std::move(plan));
}

UiBox UiBox::size(float width, float height) const {
    return withValue(*this, &BoxPlan::size, {width, height});
}
// Takes the height from the plan, so width and height can be called in either order; size replaces
// both.
UiBox UiBox::width(float width) const {
    return size(width, plan_->size.y);
}
UiBox UiBox::height(float height) const {
    return size(plan_->size.x, height);
}
UiBox UiBox::fill(float share) const {
    return withValue(*this, &BoxPlan::share, share);
}
UiBox UiBox::scaled(float scale) const {
    return withValue(*this, &BoxPlan::scale, scale);
}

UiBox UiBox::at(Pivot side, float inset) const {
    return floating(*this, BoxPlan::At, side, inset);
}
UiBox UiBox::over(float inset) const {
    return floating(*this, BoxPlan::Over, Pivot::Center, inset);
}
UiBox UiBox::cover() const {
    return floating(*this, BoxPlan::Cover, Pivot::Center, 0);
}
UiBox UiBox::moved(float right, float up) const {
    return withValue(*this, &BoxPlan::moved, {right, up});
}

UiBox UiBox::pad(float sides, float topAndBottom) const {
    return withValue(*this, &BoxPlan::padding, {sides, topAndBottom});
}
UiBox UiBox::gap(float gap) const {
    return withValue(*this, &BoxPlan::gap, gap);
}
UiBox UiBox::align(Pivot side) const {
    return withValue(*this, &BoxPlan::align, side);
}
UiBox UiBox::lines(int count) const {
    return withValue(*this, &BoxPlan::lines, count);
}
// The plan's kind lays the children in a row, and the view has to move the same way, so both are
// changed here.
UiBox UiBox::sideways() const {
    return withValue(*this, &BoxPlan::kind, BoxPlan::Row).left().with<ScrollView>([](ScrollView& view) {
        view.movement = Movement::Horizontal;
    });
}
// Adds behind the children that are there already; a second call does not replace those of the
// first.
UiBox UiBox::holding(const UiBoxes& more) const {
    return changed(
        [&](BoxPlan& plan) { plan.children.insert(plan.children.end(), more.begin(), more.end()); });
}

UiBox UiBox::named(std::string_view name) const {
    return withValue(*this, &BoxPlan::name, std::string(name));
}
// Bindings add up, whereas named() replaces the name.
UiBox UiBox::as(std::string_view field, int place) const {
    return changed([&](BoxPlan& plan) { plan.bindings.push_back({std::string(field), place}); });
}
UiBox UiBox::noField() const {
    return withValue(*this, &BoxPlan::nameIsField, false);
}
UiBox UiBox::hidden() const {
    return placed([](SceneObject& object) { object.setActive(false); });
}
UiBox UiBox::touchable() const {
    return with<TouchArea>();
}
UiBox UiBox::layer() const {
    return with<Panel>([](Panel& panel) { panel.depth = 1; });
}
// The widget is added if the box has none, so this also works on a plain container.
UiBox UiBox::pivot(Pivot pivot) const {
    return made([=](SceneObject& object) { object.getOrAdd<Widget>()->setPivot(pivot); });
}
UiBox UiBox::tint(Color color) const {
    return made([=](SceneObject& object) { object.getOrAdd<Widget>()->color = color; });
}
UiBox UiBox::look(std::string_view name) const {
    // The name is copied into the step, because the text behind the view may be gone when it runs.
    return with<Sprite>([name = std::string(name)](Sprite& sprite) {
        sprite.spriteName = name;
        sprite.findAtlas();
    });
}
UiBox UiBox::mayBeEmpty() const {
    return with<Sprite>([](Sprite& sprite) { sprite.standIn = false; });
}

UiBox UiBox::font(int size) const {
    return onLabel(*this, [=](Label& label) { label.setFontSize(size); });
}
UiBox UiBox::grows() const {
    return onLabel(*this, [](Label& label) { label.setOverflow(Overflow::Fit); });
}
// The alignment is a value of the plan and replaces an earlier align(), while the overflow is a
// step on the label.
UiBox UiBox::wraps() const {
    return onLabel(align(Pivot::TopLeft), [](Label& label) { label.setOverflow(Overflow::FitHeight); });
}
UiBox UiBox::outlined() const {
    return onLabel(*this, [](Label& label) { label.effect = TextEffect::Outline; });
}
UiBox UiBox::verbatim() const {
    return onLabel(*this, [](Label& label) {
        label.setTags(false);
        label.setLineBreakCodes(false);
    });
}

// Only the address is kept, so the ClassInfo must outlive each plan that holds it.
UiBox UiBox::with(const ClassInfo& type) const {
    return changed([&](BoxPlan& plan) { plan.components.push_back(&type); });
}
// Steps are added in the order of the calls and never replace each other, so two calls of font()
// leave two steps.
UiBox UiBox::made(std::function<void(SceneObject&)> step) const {
    return changed([&](BoxPlan& plan) { plan.made.push_back(std::move(step)); });
}
UiBox UiBox::placed(std::function<void(SceneObject&)> step) const {
    return changed([&](BoxPlan& plan) { plan.placed.push_back(std::move(step)); });
}

namespace hint {

UiBox row(const UiBoxes& boxes) {
    return row("", boxes);
}
UiBox row(std::string_view name, const UiBoxes& boxes) {
    // The default alignment differs by kind: rows start at the left, columns at the top, stacks at
    // the centre and grids at the top left. A later align() changes it.
    return container(BoxPlan::Row, Pivot::Left, name, boxes);
}
UiBox column(const UiBoxes& boxes) {
    return column("", boxes);
}
UiBox column(std::string_view name, const UiBoxes& boxes) {
    return container(BoxPlan::Column, Pivot::Top, name, boxes);
}
UiBox stack(const UiBoxes& boxes) {
    return stack("", boxes);
}
UiBox stack(std::string_view name, const UiBoxes& boxes) {
    return container(BoxPlan::Stack, Pivot::Center, name, boxes);
}
UiBox grid(int columns, const UiBoxes& boxes) {
    return grid("", columns, boxes);
}
UiBox grid(std::string_view name, int columns, const UiBoxes& boxes) {
    // At least one column, so grid(0, boxes) becomes a single column.
    return container(BoxPlan::Grid, Pivot::TopLeft, name, boxes, std::max(columns, 1));
}
UiBox blank() {
    return stack("");
}
UiBox space() {
    return blank().fill();
}

// A box named "Slot{0}" with count 3 and firstNumber 1 gives Slot1, Slot2 and Slot3. Only the
// first {0} of the name is replaced, and names of children stay as they are; without {0} all
// copies have the same name. A count of 0 or less gives an empty list.
UiBoxes times(int count, const UiBox& box, int firstNumber) {
    UiBoxes boxes;
    for (int i = 0; i < count; ++i) {
        std::string name = box.plan().name;
        if (size_t place = name.find("{0}"); place != name.npos)
            name.replace(place, 3, std::to_string(firstNumber + i));
        boxes.push_back(box.named(name));
    }
    return boxes;
}

UiBox part(std::string_view field) {
    return stack(field);
}
UiBox part(std::string_view name, const ClassInfo& type) {
    return withValue(stack(name), &BoxPlan::part, &type);
}
UiBox unseen(std::string_view field) {
    return stack(field).at(Pivot::Center);
}

UiBox cells(std::string_view grid, const UiBox& firstRow, int columns) {
    // The first row is the only child in the plan; the Grid component is added to the same box.
    return container(BoxPlan::Cells, Pivot::TopLeft, grid, {firstRow}, columns).with<Grid>();
}

UiBox scroll(std::string_view view, const UiBoxes& content) {
    // This is a column, so it runs from top to bottom unless sideways() follows.
    return withValue(column(view, content), &BoxPlan::flex, Vec2(1)).with<ScrollView>();
}

UiBox anchored(std::string_view name, Pivot side, const UiBoxes& boxes) {
    // One side serves four times: for the content in the box, the box in its parent, the pivot of
    // its widget and the ScreenAnchor. Keep them equal: with TopLeft the pivot is the very corner
    // that is anchored, so a change of size leaves that corner in place.
    return column(name, boxes).align(side).at(side).pivot(side).with<ScreenAnchor>([=](ScreenAnchor& anchor) {
        anchor.side = side;
    });
}

}  // namespace hint
}  // namespace halvard
