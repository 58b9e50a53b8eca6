#pragma once

// A long list whose entries have their own heights, such as the lines of a chat. As many rows as the view
// needs show them, and each stays with its entry while that is in view:
//
//     scroll("ScrollView", {part<ChattingObject>("Row")})                       // among the hints
//     lines_ = UnevenList::Create(ScrollView, bind<&ChattingPanel::FillLine>(this));  // once
//     lines_->Show({{newest.get(), 24}, {older.get(), 48}});            // whenever the entries change

#include "engine/objects/Action.h"
#include "engine/ui/Scroll.h"

namespace halvard {

class UnevenList : public Component {
public:
    struct Entry {
        const void* id;  // tells it from the others
        float height;
    };
    using FillRow = Action<size_t, const Ref<SceneObject>&>;

    // The first object in the view is the row; its content begins at its top.
    static Ref<UnevenList> Create(const Ref<ScrollView>& view, FillRow callback);

    // The view stays where it is, or goes back to the start if what it showed lies behind the new end.
    void Show(const std::vector<Entry>& entries);

    void onFrame() override;

private:
    struct Placed : Entry {
        float top;  // how far below that of the first
    };
    struct Row {
        Ref<SceneObject> object;
        const void* id = nullptr;  // of what it shows
    };
    void Arrange(bool fillsAll);

    Ref<ScrollView> view_;
    Ref<SceneObject> original_;
    Ref<Widget> room_;  // as high as all entries, so that the view knows where they end
    FillRow callback_;
    std::vector<Placed> entries_;
    std::vector<Row> rows_;
    size_t end_ = 0;  // behind the last entry in view
    Vec2 start_{0}, arrangedAt_{0};
};

}  // namespace halvard
