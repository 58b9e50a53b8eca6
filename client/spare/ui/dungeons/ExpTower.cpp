/*
 * Fills the rows of a tower screen: one kind shows a floor's number with one of three state icons,
 * the other a reward's icon and name. Both only write into the widgets that the layouts name and
 * keep no state of their own.
 */
#include "client/spare/ui/dungeons/ExpTower.h"

#include "client/data/tables/StageLowData.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(ExpTowerItem, "Common/ExpTowerItem")
HINTS(ExpTowerItem, row({label("TowerCountLabel").centered().font(theme::largeFont).width(60),
                         stack({icon("LockObject", theme::padlock), icon("OpenObject", "hud_attack"),
                                icon("CompleteObject", theme::tick)})})
                        .size(130, 56)
                        .pad(12, 8)
                        .look(theme::raised))

SCREEN(ExpTowerRewardItem, "Common/ExpTowerRewardItem")
HINTS(ExpTowerRewardItem,
      row({part("RewardIcon").scaled(0.7f), label("NameLabel")}).width(320).pad(8, 5).look(theme::sunken))

void ExpTowerItem::InitTower(int32_t index, int32_t current, const StageLowData::StageInfoInfo& stage) {
    TowerCountLabel->setText(std::to_string(stage.StageFloorStep));
    // With current = 3, indexes 0 and 1 are done, 2 is open and 3 onwards are locked; exactly one
    // icon shows for each index.
    LockObject->setActive(index >= current);
    OpenObject->setActive(index + 1 == current);
    CompleteObject->setActive(index + 1 < current);
}

void ExpTowerRewardItem::AddItemTypeInfo(eRewardType type, uint32_t tid) {
    RewardIcon->Init({.Tid = tid, .Tabletype = uint8_t(type), .IsShowCount = false});
    // The name is read back from the icon, so the icon has to be set up first.
    NameLabel->setText(RewardIcon->GetItemName());
}

}  // namespace halvard
