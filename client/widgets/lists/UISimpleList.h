#pragma once

// Short lists. They keep the rows that they ever needed, show as many as asked for and hide the others:
//
//     SimpleList->Show(skills, &UISkillItem::Init);
//
// Among the hints: list<UIItemIcon>("SimpleList").

#include "engine/objects/SceneObject.h"

namespace halvard {

class Grid;

class UISimpleList : public Component {
public:
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> Prefab;  // lies in the grid: the first row, and what the others are copies of
    FIELDS(UISimpleList, Grid, Prefab)

    // Only for a list whose template has no row.
    void Init(const Ref<SceneObject>& prefab = nullptr);

    // A row for each value, shown by a function of the row. What follows goes to all rows.
    template <class Row, class... Parameters>
    void Show(const auto& values, void (Row::*show)(Parameters...), const auto&... more) {
        const auto rows = Refresh<Row>(values.size());
        for (size_t i = 0; i < rows.size(); ++i) ((*rows[i]).*show)(values[i], more...);
    }
    // The rows that it shows now, by their component.
    template <class T>
    std::vector<Ref<T>> Refresh(size_t count, bool inIsGridReposition = true) {
        show(count);
        if (inIsGridReposition) RefreshGrid();
        return GetItemList<T>();
    }
    template <class T>
    std::vector<Ref<T>> GetItemList() const {
        std::vector<Ref<T>> items;
        for (const auto& row : rows_)
            if (row->activeSelf()) items.push_back(row->template get<T>());
        return items;
    }
    void RefreshGrid();
    void DisableList() { show(0); }
    // For a list whose box has room for one line: moves what lies below out of the way of further ones.
    // Returns how much longer the list is than at the last call.
    int PushDown(const std::vector<Ref<SceneObject>>& below);

private:
    void show(size_t count);

    std::vector<Ref<SceneObject>> rows_;
    int pushed_ = 0;
};

}  // namespace halvard
