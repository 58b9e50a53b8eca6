#pragma once

// Turns the pages of a list that shows only a few entries at a time:
//
//     Pages->Init(bind<&CollectionPanel::Refresh>(this));
//     ShowRows(Pages->Present(collections, 3));
//
// Among the hints: part("Pages").

#include <vector>

#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;

class PageTurner : public Component {
public:
    Ref<SceneObject> PageLeftButton, PageRightButton;
    Ref<Label> PageCountLabel;
    FIELDS(PageTurner, PageLeftButton, PageRightButton, PageCountLabel)

    void Init(Action<> turned);
    void ToStart() { CurrentPage = 1; }

    // The entries of the present page. It is the last one if there are fewer pages now.
    template <class T>
    std::vector<T> Present(const std::vector<T>& entries, size_t perPage) {
        Show((entries.size() + perPage - 1) / perPage);
        const size_t first = (CurrentPage - 1) * perPage, last = std::min(first + perPage, entries.size());
        return {entries.begin() + ptrdiff_t(first), entries.begin() + ptrdiff_t(last)};
    }

private:
    void Show(size_t pages);
    void Turn(int step);

    Action<> turned_;
    size_t CurrentPage = 1, MaxPage = 1;
};

}  // namespace halvard
