#pragma once

// The base of lists that show thousands of entries with a few rows. A line of rows that has left the view at
// one end comes back at the other with the next entries. At most one line moves in a frame, so that no frame
// takes long; after a fast drag the others follow in the next frames.

#include "engine/objects/SceneObject.h"

namespace halvard {

struct Rect;
class ScrollView;
class Widget;

class RecyclingList : public Component {
public:
    // The rows in the order of what they show. The name of each is the index of its entry.
    const std::vector<Ref<SceneObject>>& GetAllObjects() const { return rows_; }
    size_t GetObjectCount() const { return rows_.size(); }
    Ref<SceneObject> GetObject(size_t index) const;  // none if no row shows this entry

    size_t entryCount() const { return entries_; }
    bool isMovable() const;  // there is more than the view shows

    void onFrame() override;

protected:
    // How entries lie: side by side, then line after line, in the units of the view.
    struct Cells {
        Vec2 toNext{0}, toNextLine{0};
        size_t perLine = 1;
    };

    // Shows an entry; the index may lie behind the last one.
    virtual void fill(size_t index, const Ref<SceneObject>& row) = 0;

    // Takes the place of another list of the view, which has to stand at its start.
    void setUp(Ref<ScrollView> view, const Cells& cells);
    void makeRows(const Ref<SceneObject>& original, const Ref<SceneObject>& parent, size_t count,
                  float scale);
    void destroyRows();

    void restart(size_t entries);  // from the view's start
    // Where it is, if there still are entries. If some have gone, it takes no tap for a moment.
    void resize(size_t entries);
    void refuseTaps();  // for a moment
    void fillAll();
    void setRoom(const Rect& all);  // where all entries lie, in the units of the view
    size_t lineCount() const { return (entries_ + cells_.perLine - 1) / cells_.perLine; }

    const Ref<ScrollView>& view() const { return view_; }

private:
    size_t lastFirstLine() const;  // behind it rows would stay empty
    void place(size_t row);
    void moveLine(bool toEnd);
    void makeRoom();

    Ref<ScrollView> view_;
    Vec2 start_{0};
    Cells cells_;
    std::vector<Ref<SceneObject>> rows_;
    size_t entries_ = 0;
    size_t firstLine_ = 0;  // of those that have rows
    Ref<Widget> room_;      // as large as all entries together, so that the view knows where they end
};

}  // namespace halvard
