#pragma once

// The views of the guild's storage. All but the stock are a list that is worked out anew from the store.

#include "client/ui/guild/window/UIGuildGroup_Base.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

class UIGuildStorageGroup_Base : public UIGuildGroup_Base {
public:
    virtual std::string TabName() const = 0;  // also while it does not show
};

class UIGuildStorageGroup_List : public UIGuildStorageGroup_Base {
public:
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> EmptyLabel;
    FIELDS(UIGuildStorageGroup_List, ScrollView, Grid, EmptyLabel)

protected:
    Ref<UIPaging> list_;
};

// A Row shows an Entry with SetData.
template <class Row, class Entry>
class GuildStorageList : public UIGuildStorageGroup_List {
public:
    void Init() override { list_ = UIPaging::Create<Row>(ScrollView, Grid); }
    void Refresh() override {
        auto entries = Entries();
        EmptyLabel->setActive(entries.empty());
        list_->Show(std::move(entries), [](Row& row, const Entry& entry) { row.SetData(entry); });
    }

protected:
    virtual std::vector<Entry> Entries() const = 0;
};

UiBox storageList(const UiBox& titles, const ClassInfo& row, uint32_t emptyText);

}  // namespace halvard
