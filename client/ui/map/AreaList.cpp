/*
 * Fills a scrolling list in which titles and areas have different heights. Show stores the
 * entries, Redraw gives UnevenList a key and a height for each, and Fill, bound in onWake, puts
 * the entry of the same index into a row. The chosen area is held apart from the entries and read
 * by Fill, so a change of it needs a Redraw. The list is made in onWake, so Show, Redraw and
 * ShowSelectItem need that to have run.
 */
#include "client/ui/map/AreaList.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/ui/map/BookMarkButton.h"
#include "client/ui/map/MapIcons.h"
#include "client/ui/map/RelicSign.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UnevenList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Redraw and ShowSelectItem add up these same heights, so the layout of a row must keep to them.
// An area is drawn 6 lower than its place, which leaves a gap to the next.
constexpr float titleHeight = 40, areaHeight = 62;

COMPONENT(UIWorldMapListItem)
HINTS(UIWorldMapListItem,
      stack({stack("TitleObject", {label("TitleLabel").tint(theme::gold)})
                 .pad(6, 0)
                 .height(titleHeight)
                 .at(Pivot::Top),
             row("AreaObject", {picture("IconSprite", 34), label("NameLabel").lines(2), part("Relic"),
                                part("BookMarkToggle"), highlight("SelectSprite")})
                 .pad(8, 4)
                 .gap(6)
                 .look(theme::raised)
                 .touchable()
                 .height(areaHeight - 6)
                 .at(Pivot::Top)})
          .size(316, areaHeight))

COMPONENT(AreaList)
HINTS(AreaList, scroll("AreaView", {part<UIWorldMapListItem>("Row")}))

std::vector<Row<StageLowData::StageAreaInfo>> shownAreasOf(uint32_t group) {
    std::vector<Row<StageLowData::StageAreaInfo>> areas;
    for (const auto area : LowDataMgr::GetStageAreaInfoByStageAreaGroup(group))
        if (!area->WorldMapDisable) areas.push_back(area);
    // A stable sort keeps areas with the same WorldMapNum in the order of the table.
    std::ranges::stable_sort(areas, {}, [](const auto& area) { return area->WorldMapNum; });
    return areas;
}

// Both halves are switched at each call, so a row that held a title can take an area later.
void UIWorldMapListItem::SetData(const AreaListEntry& entry, uint32_t chosen) {
    const auto& area = entry.area;
    TitleObject->setActive(entry.isTitle);
    AreaObject->setActive(!entry.isTitle);
    SelectSprite->setActive(area->TID == chosen);
    // A title ends here: what belongs to the area half is hidden and keeps its old content.
    if (entry.isTitle) return TitleLabel->setText(GetLocale(area->StageAreaName));
    // Without a map point the area gets no name, no icon and no relic, though it can still be
    // marked.
    const auto point = LowDataMgr::GetMapPointInfoInfo(area->TID);
    const std::string name = point ? GetLocale(area->AreaName) : "";
    // A level of 0 drops the prefix; with 45 the name follows "Lv. 45".
    NameLabel->setText(
        point && area->AppropriateLevel ? formatText("Lv. {0} {1}", area->AppropriateLevel, name) : name);
    IconSprite->object()->setActive(bool(point));
    if (point) UILogic::SetMapIcon(eAreaKind(point->AreaKind), IconSprite);
    Relic->Show(point ? area->TID : 0);
    constexpr int besideRelic = 144, relicWidth = 70;
    // Relic->Show has to come first, since it decides whether the sign is active. The name is 144
    // wide beside a relic and 214 without one.
    NameLabel->setWidth(besideRelic + (Relic->object()->activeSelf() ? 0 : relicWidth));
    BookMarkToggle->Show(area->TID);
}

void AreaList::onWake() {
    list_ = UnevenList::Create(AreaView, bind<&AreaList::Fill>(this));
}

void AreaList::Fill(size_t index, const Ref<SceneObject>& row) {
    const auto item = row->get<UIWorldMapListItem>();
    item->SetData(entries_[index], SelectAreaTid);
    // The id is copied into the handler, so a tap does not depend on entries_ still holding this
    // index.
    onClick(item->AreaObject, bind(this, [this, area = entries_[index].area->TID] { OnClickAction(area); }));
}

void AreaList::Show(std::vector<AreaListEntry> entries) {
    entries_ = std::move(entries);
    Redraw();
}

// A title is told from its first area by an address of its own.
void AreaList::Redraw() {
    std::vector<UnevenList::Entry> rows;
    // For a table row at address 1000 the area has the key 1000 and its title 1001.
    for (const auto& [area, isTitle] : entries_)
        rows.push_back(
            {reinterpret_cast<const char*>(area.get()) + isTitle, isTitle ? titleHeight : areaHeight});
    list_->Show(rows);
}

void AreaList::ShowSelectItem(uint32_t area) {
    SelectAreaTid = area;
    Redraw();
    // Sums the rows before the chosen one and all rows. With a title and three areas that is 226
    // in all; in a view 126 high 100 are hidden, so the first area, with 40 above it, gives 0.4,
    // and the third, with 164, is held at 1.
    float above = 0, height = 0;
    bool isFound = false;
    for (const auto& entry : entries_) {
        // Titles are passed over because they carry the id of their first area, which would stop
        // the sum one row early.
        isFound = isFound || (!entry.isTitle && entry.area->TID == area);
        const float row = entry.isTitle ? titleHeight : areaHeight;
        height += row;
        if (!isFound) above += row;
    }
    const float hidden = height - AreaView->object()->get<Panel>()->clipRect().size().y;
    // An area that is not listed leaves the scroll where it is, and so does a list that fits,
    // which also keeps the division from a zero or negative divisor.
    if (isFound && hidden > 0) AreaView->setDragAmount(0, std::min(above / hidden, 1.0f));
}

}  // namespace halvard
