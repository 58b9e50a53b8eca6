#pragma once

// A long list that stands in a template, with a sample of its rows. It lies below its scroll view and makes
// as many rows as that needs.

#include "client/widgets/lists/RecyclingList.h"

namespace halvard {

class UIRecycleListWrapper;

// On a row that wants to know which entry it shows.
class UIRecycleListItem : public Component {
public:
    int32_t index = 0;
    Ref<UIRecycleListWrapper> Parent;

    virtual void InitializeItem(int32_t shownIndex, const Ref<UIRecycleListWrapper>& list);
};

class UIRecycleListWrapper : public RecyclingList {
public:
    Ref<SceneObject> basicItem;
    Vec2 offsetItemSize{0};       // room around each row
    bool isReverseIndex = false;  // runs up or to the right instead of down or to the left
    int32_t maxSize = 0;          // entries
    FIELDS(UIRecycleListWrapper, basicItem, offsetItemSize, isReverseIndex, maxSize)

    void InitList(int32_t count, bool reset);  // of entries; with reset it goes back to the start
    void Refresh() { fillAll(); }
    void Refresh(int32_t index);
    float GetDragAmount() const;  // 0 start to 1 end

    // Of the rows that show an entry.
    template <class T>
    std::vector<Ref<T>> GetItems() const {
        std::vector<Ref<T>> items;
        for (const auto& row : GetAllObjects())
            if (row->activeSelf()) items.push_back(row->template get<T>());
        return items;
    }

    void onWake() override;

protected:
    // Hides the rows behind the last entry and tells the others their index.
    virtual void InitializeItem(const Ref<SceneObject>& row, int32_t index);
    void fill(size_t index, const Ref<SceneObject>& row) override { InitializeItem(row, int32_t(index)); }
};

}  // namespace halvard
