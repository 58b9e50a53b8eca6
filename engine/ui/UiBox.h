#pragma once

// A layout without coordinates: boxes in rows, columns and stacks (docs/screens.md).
//
//     row({part("ItemIcon"), column({label("NameLabel"), label("DateLabel")}), button("TakeButton", take)})
//
// A box with a name is an object, and holds the named boxes inside it. If the class has a field of that name,
// the field refers to it. A box without a name only arranges: it adds nothing to any path.
//
// A box is as large as its content, and as wide as its column or as high as its row, unless it has a size.
// Labels, scroll views, space() and whatever holds one of them share the room that is left.

#include <functional>
#include <memory>
#include <vector>

#include "engine/ui/Widget.h"

namespace halvard {

struct BoxPlan;

class UiBox;
using UiBoxes = std::vector<UiBox>;

// A value: each of its functions gives a changed copy.
class UiBox {
public:
    explicit UiBox(BoxPlan plan);
    UiBox(const UiBox&);
    UiBox& operator=(const UiBox&);
    ~UiBox();
    const BoxPlan& plan() const { return *plan_; }

    // Its room. A size of 0 is none.
    UiBox size(float width, float height) const;
    UiBox size(float both) const { return size(both, both); }
    UiBox width(float width) const;
    UiBox height(float height) const;
    UiBox fill(float share = 1) const;  // what is left of its row or column
    UiBox scaled(float scale) const;    // with all that it holds

    // Out of the line of its neighbours, over them: at a side or corner of the box around it, over all of
    // that box, or over the widest view. A negative inset reaches out.
    UiBox at(Pivot side, float inset = 0) const;
    UiBox over(float inset = 0) const;
    UiBox cover() const;
    UiBox moved(float right, float up) const;  // from where it would lie

    // Its content.
    UiBox pad(float sides, float topAndBottom) const;
    UiBox pad(float all) const { return pad(all, all); }
    UiBox gap(float gap) const;
    UiBox align(Pivot side) const;  // where the content gathers; of a label, the text
    UiBox left() const { return align(Pivot::Left); }
    UiBox right() const { return align(Pivot::Right); }
    UiBox centered() const { return align(Pivot::Center); }
    UiBox lines(int count) const;  // that a label or list has room for
    UiBox sideways() const;        // a scroll view that moves left and right
    UiBox holding(const UiBoxes& more) const;

    // Its object.
    UiBox named(std::string_view name) const;
    UiBox as(std::string_view field, int place = -1) const;  // one more field; a list grows by it
    UiBox noField() const;                                   // although there is one of its name
    UiBox hidden() const;
    UiBox touchable() const;  // before it has a handler; it keeps touches from what lies behind
    UiBox layer() const;      // a panel of its own, over all else of the screen: a menu, an inner popup
    UiBox pivot(Pivot pivot) const;  // what stays in place when code changes its size
    UiBox tint(Color color) const;
    UiBox look(std::string_view sprite) const;  // its picture, or what lies behind its content
    UiBox mayBeEmpty() const;                   // a picture that code does not always set

    // Of a label. Its text shrinks to its room unless it grows: in both directions, or only downwards.
    UiBox font(int size) const;
    UiBox grows() const;
    UiBox wraps() const;
    UiBox outlined() const;  // readable over any ground
    UiBox verbatim() const;  // for what players have written: no colour tags, no line break codes

    // A component on its object, for whose fields nothing is made.
    template <class T>
    UiBox with() const {
        return with(classInfo<T>());
    }
    template <class T>
    UiBox with(std::function<void(T&)> setUp) const {
        return with<T>().made([setUp](SceneObject& object) { setUp(*object.get<T>()); });
    }
    // Anything else: before the layout, or when everything has its place.
    UiBox made(std::function<void(SceneObject&)> step) const;
    UiBox placed(std::function<void(SceneObject&)> step) const;

    UiBox changed(const std::function<void(BoxPlan&)>& change) const;

private:
    UiBox with(const ClassInfo& type) const;

    std::shared_ptr<const BoxPlan> plan_;
};

namespace hint {

// Left to right, top to bottom, all in one place, and in equal cells. One whose field is a Grid or Table
// closes its gaps at reposition(); it cannot have a look.
UiBox row(const UiBoxes& boxes);
UiBox row(std::string_view name, const UiBoxes& boxes);
UiBox column(const UiBoxes& boxes);
UiBox column(std::string_view name, const UiBoxes& boxes);
UiBox stack(const UiBoxes& boxes);
UiBox stack(std::string_view name, const UiBoxes& boxes = {});
UiBox grid(int columns, const UiBoxes& boxes);
UiBox grid(std::string_view name, int columns, const UiBoxes& boxes);
UiBox blank();  // for a size or a look
UiBox space();  // takes what is left

// Copies whose names count in place of their "{0}": row(times(5, part("Slot_{0}").as("Slots"))).
UiBoxes times(int count, const UiBox& box, int firstNumber = 0);

// A field's component, or one of this class, laid out by the hints of its class. If that has none, what the
// box is holding() may name its fields; so it is with a record.
UiBox part(std::string_view field);
UiBox part(std::string_view name, const ClassInfo& type);
template <class T>
UiBox part(std::string_view name) {
    return part(name, classInfo<T>());
}
UiBox unseen(
    std::string_view field);  // an object without room or picture: the holder of an effect or a sound

// A Grid with its first row, of which code makes copies; 0 columns are one line without end.
UiBox cells(std::string_view grid, const UiBox& firstRow, int columns = 1);
UiBox scroll(std::string_view view, const UiBoxes& content);
// Stays at a side or corner of the view, however wide that is.
UiBox anchored(std::string_view name, Pivot side, const UiBoxes& boxes);

}  // namespace hint
}  // namespace halvard
