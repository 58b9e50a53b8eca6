#pragma once

// The long lists of the game: a few rows in a scroll view show all entries.
//
//     list_ = UIPaging::Create<GuildShareRow>(ScrollView, Grid);
//     list_->Show(shares_, &GuildShareRow::SetData);

#include <ranges>

#include "client/widgets/lists/RecyclingList.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"

namespace halvard {

class UIPaging : public RecyclingList {
public:
    // Called for a row whenever it shows another entry. Rows behind the last one are hidden.
    using FillRow = Action<size_t, const Ref<SceneObject>&>;

    struct Counts {
        size_t CreateObjCnt;     // rows: as many as the view shows, and two lines more
        size_t MaxItemCnt = 0;   // entries
        size_t CallBackCnt = 1;  // entries side by side
        float ResourceSize = 1;  // scale of the rows
    };

    // What rows are copies of: an object, a component's object, or the template of a name, lent by the pool.
    class RowTemplate {
    public:
        RowTemplate(std::string_view AssetName);
        RowTemplate(const char* AssetName) : RowTemplate(std::string_view(AssetName)) {}
        template <class T>
        RowTemplate(const Ref<T>& ResourceObj) {
            if constexpr (std::is_same_v<T, SceneObject>)
                object_ = ResourceObj;
            else
                object_ = ResourceObj->object();
        }
        RowTemplate(const RowTemplate&) = delete;
        ~RowTemplate();

        const Ref<SceneObject>& object() const { return object_; }

    private:
        Ref<SceneObject> object_;
        bool lent_ = false;
    };

    // With as many rows of a class as the view needs. It takes the place of the list that the view has.
    template <class Row>
    static Ref<UIPaging> Create(const Ref<ScrollView>& view, const Ref<Grid>& grid) {
        return CreatePaging(view, grid, classInfo<Row>().name, countsFor(*view, *grid), {});
    }
    // Shows these entries, each by a function of its row; what follows goes to all rows. Or by one that takes
    // the row and the entry, as bind<&FriendPanel::ShowFriend>(this). The list stays where it is. When
    // records have changed places, it takes no tap for a moment.
    void Show(auto entries, auto show, const auto&... more) {
        const size_t count = entries.size();
        noteRecords(recordsIn(entries));
        callback_ = filling(std::move(entries), show, more...);
        std::exchange(startsOver_, false) ? ResizeMaxCnt(count) : ResizeInPlace(count);
    }
    void ShowFromStart(auto entries, auto show, const auto&... more) {
        StartOver();
        Show(std::move(entries), show, more...);
    }
    // For another tab, filter or order: what is shown next is shown from the start.
    void StartOver() { startsOver_ = true; }

    // For lists whose rows are no class's own, or whose entries are only counted.
    static Ref<UIPaging> CreatePaging(const Ref<ScrollView>& view, const Ref<Grid>& grid,
                                      const RowTemplate& row, const Counts& counts, FillRow callback);
    // In the first view and grid on or below an object, with a row for each entry.
    static Ref<UIPaging> CreateDefaultPaging(const Ref<SceneObject>& ParentScrollViewAndGrid,
                                             const RowTemplate& row, size_t itemCount, FillRow callback);

    void AddCallBack(FillRow callback) { callback_ = std::move(callback); }  // in place of the one before
    // Of the list that the view has; without one nothing happens.
    static void ReSettingCallBack(const Ref<ScrollView>& view, FillRow callback);

    virtual void ResizeMaxCnt(size_t inMaxCnt);              // back to the start, with so many entries
    void ResizeInPlace(size_t entries) { resize(entries); }  // where it is, if there still are entries
    void Reposition() { ResizeMaxCnt(entryCount()); }        // back to the start
    void NowAllCallBackObjects() { fillAll(); }              // fills all rows again
    void RefreshGrid();  // for a list with a row for each entry: lays them out as its grid says
    void Destroy() { destroyRows(); }

    // A component of each row; empty where a row has none.
    template <class T>
    std::vector<Ref<T>> GetAllItemList() const {
        std::vector<Ref<T>> items;
        for (const auto& row : GetAllObjects()) items.push_back(row->template get<T>());
        return items;
    }
    // The same without the empty ones.
    template <class T>
    std::vector<Ref<T>> GetAllObject() const {
        auto items = GetAllItemList<T>();
        std::erase_if(items, [](const Ref<T>& item) { return !item; });
        return items;
    }

    // For templates: the row that lies in a grid leaves it, and serves in place of the template of its class.
    static void SetRowAside(SceneObject& grid);

protected:
    void Init(const Ref<ScrollView>& view, const Ref<Grid>& grid, const RowTemplate& row,
              const Counts& counts, FillRow callback);
    void fill(size_t index, const Ref<SceneObject>& row) override;

private:
    // Becomes the component that a function asks for.
    struct AnyRow {
        const Ref<SceneObject>& object;

        template <class Row>
        operator Row&() const {
            return *object->template get<Row>();
        }
    };

    template <class Entries, class Row, class... Parameters, class... More>
    static FillRow filling(Entries entries, void (Row::*show)(Parameters...), const More&... more) {
        return filling(std::move(entries), [=](Row& row, const auto& entry) {
            if constexpr (std::invocable<decltype(show), Row&, decltype(entry), const More&...>)
                (row.*show)(entry, more...);
            else
                (row.*show)(*entry, more...);  // what a record or a row of a table refers to
        });
    }
    template <class Entries>
    static FillRow filling(Entries entries, Action<AnyRow, const std::ranges::range_value_t<Entries>&> show) {
        return [entries = std::move(entries), show](size_t index, const Ref<SceneObject>& row) {
            show({row}, entries[index]);
        };
    }
    static Counts countsFor(const ScrollView& view, const Grid& grid);

    using RecordIds = std::vector<const void*>;
    static RecordIds recordsIn(const auto& /*values*/) { return {}; }
    template <class T>
    static RecordIds recordsIn(const std::vector<Rec<T>>& entries) {
        RecordIds records;
        for (const auto& entry : entries) records.push_back(entry.get());
        return records;
    }
    void noteRecords(RecordIds records);  // and refuses taps if they have changed places

    RecordIds records_;
    FillRow callback_;
    Ref<Grid> grid_;
    bool startsOver_ = false;
};

// Cannot be dragged while the view shows all entries.
class UIPagingFBRI : public UIPaging {
public:
    static Ref<UIPagingFBRI> CreatePaging(const Ref<ScrollView>& view, const Ref<Grid>& grid,
                                          const RowTemplate& row, const Counts& counts, FillRow callback);
    void ResizeMaxCnt(size_t inMaxCnt) override;
};

}  // namespace halvard
