#pragma once

// The areas beside the world map: those of each open continent below its name, or those that the player has
// marked.

#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class BookMarkButton;
class Label;
class RelicSign;
class ScrollView;
class Sprite;
class UnevenList;

struct AreaListEntry {
    Row<StageLowData::StageAreaInfo> area;
    bool isTitle = false;  // of the continent that begins with this area
};

// The areas of a group that the map shows, in the order of its list.
std::vector<Row<StageLowData::StageAreaInfo>> shownAreasOf(uint32_t group);

class UIWorldMapListItem : public Component {
public:
    Ref<SceneObject> TitleObject, AreaObject, SelectSprite;
    Ref<Label> TitleLabel, NameLabel;
    Ref<Sprite> IconSprite;
    Ref<RelicSign> Relic;
    Ref<BookMarkButton> BookMarkToggle;
    FIELDS(UIWorldMapListItem, TitleObject, AreaObject, SelectSprite, TitleLabel, NameLabel, IconSprite,
           Relic, BookMarkToggle)

    void SetData(const AreaListEntry& entry, uint32_t chosen);
};

class AreaList : public Component {
public:
    Ref<ScrollView> AreaView;
    FIELDS(AreaList, AreaView)

    Action<uint32_t> OnClickAction;

    void Show(std::vector<AreaListEntry> entries);
    void ShowSelectItem(uint32_t area);  // and scrolls to it
    void Redraw();                       // where it stands

    void onWake() override;

private:
    void Fill(size_t index, const Ref<SceneObject>& row);

    std::vector<AreaListEntry> entries_;
    uint32_t SelectAreaTid = 0;
    Ref<UnevenList> list_;
};

}  // namespace halvard
