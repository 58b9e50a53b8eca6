/*
 * Declares the page of relics, its two tab groups and the card used for all relics. The page calls
 * OnRefreshUI on the selected group through the common base, and the base calls news() when a
 * group is disabled.
 */
#pragma once

// All relics, and those that the player's guild holds.

#include "client/ui/relics/RelicCard.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

// Declared without its values, which is enough to return it from news() and spares this header the
// red dot manager.
enum class ERedDotEvents;
class Grid;
class ScrollView;
class UIDynamicTab;
class UIPaging;
class UISimpleList;

class WarPossessionRelicItem : public RelicCard {
public:
    void OnInit(Row<HolyThingLowData::HolyThingInfoInfo> relic);
};

// A tab's content. Whoever leaves it has seen its news.
class WarPossessionGroup_Base : public Component {
public:
    // Draws the whole content from the stored data; the page calls it on each refresh while this
    // tab is selected.
    virtual void OnRefreshUI() = 0;
    void onDisable() override;

private:
    // Names the red dot event of the tab. Only onDisable of the base asks for it.
    virtual ERedDotEvents news() const = 0;
};

class WarPossessionGroup_Relic : public WarPossessionGroup_Base {
public:
    Ref<ScrollView> RelicScrollview;
    Ref<Grid> RelicGrid;
    FIELDS(WarPossessionGroup_Relic, RelicScrollview, RelicGrid)

    void onWake() override;
    void OnRefreshUI() override;

private:
    ERedDotEvents news() const override;

    // Created in onWake from the two fields above.
    Ref<UIPaging> RelicListPaging;
};

class WarPossessionGroup_Occupation : public WarPossessionGroup_Base {
public:
    Ref<SceneObject> EmptyInfomationLabelObj;
    Ref<UISimpleList> OccupationGrid;
    FIELDS(WarPossessionGroup_Occupation, EmptyInfomationLabelObj, OccupationGrid)

    void OnRefreshUI() override;

private:
    ERedDotEvents news() const override;
};

class WarPossessionPanel : public UIPage {
public:
    Ref<SceneObject> CloseButton, InfomationButton;
    Ref<UIDynamicTab> DynamicTab;
    std::vector<Ref<WarPossessionGroup_Base>> TabGroup;  // all relics, those of the guild
    FIELDS(WarPossessionPanel, CloseButton, InfomationButton, DynamicTab, TabGroup)

    void Init() override;
    void LateInit() override;

private:
    // Selects the group by index, so it must follow the order of TabGroup.
    void OnClickTab(int32_t TabIndex);
    void Refresh();
    void RefreshRedDotTab();
};

}  // namespace halvard
