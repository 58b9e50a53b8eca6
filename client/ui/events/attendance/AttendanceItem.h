#pragma once

// A reward of an attendance board: what every claim brings, or that of a day. Held, it opens its details.

#include "client/data/tables/Forward.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class UIItemIcon;

class AttendanceItem : public Component {
public:
    Ref<Sprite> BackGroundSprite, StampSprite;
    Ref<Label> RoundDayLabel;
    Ref<UIItemIcon> ItemIcon;
    Ref<SceneObject> AttendanceLine, GetRewardCompleteObj, NormalEffect, FinalEffect,
        AuraFinalCompensationEffect;
    FIELDS(AttendanceItem, BackGroundSprite, StampSprite, RoundDayLabel, ItemIcon, AttendanceLine,
           GetRewardCompleteObj, NormalEffect, FinalEffect, AuraFinalCompensationEffect)

    // With isShowTween the mark of a received reward is stamped on it.
    void InitRoundRewardItem(const AttendanceLowData::AttendanceInfo& board, bool isComplete,
                             bool isShowTween = false);
    void InitNormalItem(Row<AttendanceLowData::AttendanceGroupInfo> day, bool isComplete,
                        bool isShowTween = false);
    void InitFinalItem(Row<AttendanceLowData::AttendanceGroupInfo> day, bool isComplete,
                       bool isShowTween = false);
    void ShowComplete(bool isComplete, bool isShowTween = false);

    void OnEnableNormalEffect(bool enable);
    void OnEnableFinalEffect(bool enable);

private:
    void ShowDay(Row<AttendanceLowData::AttendanceGroupInfo> day, bool isComplete, bool isShowTween);

    RoutineHandle stamping_;
};

}  // namespace halvard
