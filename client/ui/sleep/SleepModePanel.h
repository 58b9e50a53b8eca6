/*
 * Holds the parts of the sleep screen and the state of a single stay on it: what was gained, when
 * it began by server time and when the screen appeared. The private methods are handlers for
 * events, taps and the tick, bound in Init and LateInit.
 */
#pragma once

#include "client/game/rules/sleep/SleepGains.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"
#include "engine/text/DateTime.h"

namespace halvard {

class HUDTimeTextItem;
class ItemGrid;
class Label;
class Sprite;
class UIMoneyIcon;
struct HudSlotItem;

// What shows while the player rests and the character plays on. Nothing of the world is drawn behind it.
class SleepModePanel : public UIBasePanel {
public:
    // CloseCollider being active means that closing has begun.
    Ref<SceneObject> CloseButton, CloseCollider, WifiSprite, ReturnHomeObj;
    Ref<HudSlotItem> ReturnScroll, MagicBullet;
    Ref<Sprite> WeightSprite, DungeonCoinSprite;
    Ref<Label> WeightLabel, TimeLabel, PlayerStateLabel, ExpLabel, DungeonCoinLabel;
    Ref<HUDTimeTextItem> HudTimeTextItem;
    Ref<UIMoneyIcon> GetMoneyItem;
    Ref<ItemGrid> Drops;
    FIELDS(SleepModePanel, CloseButton, CloseCollider, WifiSprite, ReturnHomeObj, ReturnScroll, MagicBullet,
           WeightSprite, DungeonCoinSprite, WeightLabel, TimeLabel, PlayerStateLabel, ExpLabel,
           DungeonCoinLabel, HudTimeTextItem, GetMoneyItem, Drops)

    void StartClose();

    void Init() override;
    void LateInit() override;
    // Starts the fade and does not close the panel at once.
    PrevReturnType Prev() override;
    void onLateFrame() override;

private:
    void Refresh();
    void UpdateFrontItem();
    void InvenWeightUpdateEvent();
    void UpdateExp();
    void UpdateDropList(const Rec<NotiMonsterDrop>& drop);
    void UpdateAreaPoint(uint64_t coins);
    void SetDungeonCoinInfo();
    void ShowMoney();
    void SleepModeBattleActive();
    void ReturnHome();
    Routine FadeOut();

    // Emptied in LateInit. The grid reads its things by index, so they must not shrink without a
    // new Show.
    SleepGains gains_;
    DateTime SleepModeStartTime;
    // In seconds of Time::now(), not server time; early taps and blows are measured against it.
    double shownSince_ = 0;
};

}  // namespace halvard
