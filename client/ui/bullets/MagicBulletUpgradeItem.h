#pragma once

// One magic bullet: its level, what that and higher ones grant, and the button that trains it.

#include <optional>
#include <vector>

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class RedDotObject_Code;
class Sprite;
class UIMoneyIcon;
class UISimpleList;
struct BulletEquipOptionData;
struct BulletStep;

class MagicBulletStatusItem : public Component {
public:
    Ref<SceneObject> UpSprite;
    Ref<Label> StatusNameLabel, StatusCurrentLabel, StatusUpLabel;
    FIELDS(MagicBulletStatusItem, UpSprite, StatusNameLabel, StatusCurrentLabel, StatusUpLabel)

    void InitItem(const BulletEquipOptionData& stat);
};

class MagicBulletUpgradeItem : public Component {
public:
    Ref<Label> MainLabel, LevelLabel, GaugeLabel, MagicBulletCostLabel, LevelUpLabel, LevelMAXLabel;
    Ref<Sprite> VisualSprite, BulletSprite, GaugeSprite, MagicBulletCostSprite;
    Ref<SceneObject> MasteryUpgradeEffect, MaxUpgradeEffect;
    Ref<SceneObject> MasteryResetButton, MasteryStepUpButton, LevelUpButton, CoverButton, CostGroup;
    std::vector<Ref<SceneObject>> Backgrounds;  // in training, before an upgrade, at the highest level
    Ref<UIMoneyIcon> GoodsCost;
    Ref<UISimpleList> StatusGrid;
    Ref<RedDotObject_Code> RedDotObjectCode;
    FIELDS(MagicBulletUpgradeItem, MainLabel, LevelLabel, GaugeLabel, MagicBulletCostLabel, LevelUpLabel,
           LevelMAXLabel, VisualSprite, BulletSprite, GaugeSprite, MagicBulletCostSprite,
           MasteryUpgradeEffect, MaxUpgradeEffect, MasteryResetButton, MasteryStepUpButton, LevelUpButton,
           CoverButton, CostGroup, Backgrounds, GoodsCost, StatusGrid, RedDotObjectCode)

    void InitItem(uint32_t kind);  // as in MagicBulletHelper.h; shows its own level

    void onWake() override;
    void onDisable() override { EnableLevelUpButton(true); }

private:
    uint32_t shownLevel() const;
    void Preview(std::optional<uint32_t> level);  // none for its own one
    void Refresh();
    void ShowCosts(const std::optional<BulletStep>& step);
    void CreateStatusPaging();
    void EnableLevelUpButton(bool isOn);

    void OnClickLevelUpButton();
    Routine ReleaseAndTrain(bool isUpgrade);
    void Train(bool isUpgrade);
    void LevelUpBullet();
    void UpgradeBulletExp(const BulletStep& step);
    Routine ShowFed();

    uint32_t kind_ = 0, group_ = 0;
    std::optional<uint32_t> previewed_;
    std::pair<uint32_t, uint32_t> listed_;  // the levels for which the stats are listed
    bool isRevealing_ = false;              // from an attempt until its result has closed nothing changes
    RoutineHandle run_;
};

}  // namespace halvard
