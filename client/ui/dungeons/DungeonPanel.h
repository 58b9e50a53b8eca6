#pragma once

#include <map>

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class InfinityTowerPanel;
class Label;
class TimeLimitDungeonPanel;
class UIDynamicTab;

// The dungeons by their tabs, and the infinity tower on one of its own. Argument: true opens that one.
class DungeonPanel : public UIPage {
public:
    Ref<SceneObject> DungeonClose;
    Ref<Label> DungeonDesc;
    Ref<UIDynamicTab> MainTab;
    Ref<TimeLimitDungeonPanel> TimeLimitDungeonPanelinfo;
    Ref<InfinityTowerPanel> InfinityTowerPanelInfo;
    FIELDS(DungeonPanel, DungeonClose, DungeonDesc, MainTab, TimeLimitDungeonPanelinfo,
           InfinityTowerPanelInfo)

    void Init() override;
    void LateInit() override;
    void Close() override;

private:
    void SetDungeonInfo();
    void OnClickTab(int32_t tab);
    void colorTowerTab() const;

    std::map<int32_t, std::vector<Row<StageLowData::DungeonInfoInfo>>> DungeonTabInfos;
    int32_t InfinityTowerIndex = -1, PrevTab = -1;
};

}  // namespace halvard
