/*
 * Draws one reward cell in one of three guises: the reward of every claim, an ordinary day, or the
 * final reward. The Init methods set the caption, the background and the icon, and all end in
 * ShowComplete, which shows or hides the received mark and can play it being stamped on. The two
 * glow effects are switched separately by the owner of the cell.
 */
#include "client/ui/events/attendance/AttendanceItem.h"

#include <algorithm>
#include <string>

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

// Backgrounds by guise: 1 for an ordinary day, 2 for the reward of every claim, 3 for the final
// reward.
static constexpr std::string_view ItemBgIconName1 = "skin_bg_attendance_01",
                                  ItemBgIconName2 = "skin_bg_attendance_02",
                                  ItemBgIconName3 = "skin_bg_attendance_03";

// Part names equal the fields of AttendanceItem. The effects, the frame and the stamp start
// hidden, so a cell shows none of them until a method turns it on.
static UiBox attendanceCell() {
    using namespace hint;
    constexpr float width = 92, height = 118, stampSize = 66;
    // Fades from full to 0.35 alpha in 0.6 s and then back.
    const auto pulsing = [](const UiBox& box) {
        return box.with<TweenAlpha>([](TweenAlpha& pulse) {
            pulse.from = 1, pulse.to = 0.35f, pulse.duration = 0.6f, pulse.style = TweenStyle::BackAndForth;
        });
    };
    const UiBox rays = icon("FinalEffect", "enchant_rays", 130)
                           .at(Pivot::Center)
                           .with<TweenRotation>([](TweenRotation& turn) {
                               // A full turn ends where it began, so the loop restarts without a
                               // jump.
                               turn.to = {0, 0, 360}, turn.duration = 12, turn.style = TweenStyle::Loop;
                           });
    const UiBox stamp =
        stack("GetRewardCompleteObj",
              {stack("Shade").look(theme::whitePlate).tint({0.04f, 0.05f, 0.1f, 0.5f}).over(2),
               icon("StampSprite", "attendance_stamp", stampSize).at(Pivot::Center)});
    const UiBox aura = pulsing(stack("AuraFinalCompensationEffect").look("slot_glow").over(-6));
    return stack({stack("BackGroundSprite").look(ItemBgIconName1).over(), aura.hidden(), rays.hidden(),
                  column({label("RoundDayLabel").font(theme::smallFont).centered().height(20),
                          row({part("ItemIcon")}).centered()})
                      .gap(0)
                      .pad(2, 4),
                  stack("AttendanceLine").look(theme::whiteFrame).tint(theme::gold).over().hidden(),
                  stamp.over().hidden(), pulsing(stack("NormalEffect").look(theme::chosen).over()).hidden()})
        .size(width, height);
}

SCREEN(AttendanceItem, "Popup/Attendance/AttendanceItem")
HINTS(AttendanceItem, attendanceCell())

void AttendanceItem::InitRoundRewardItem(const AttendanceLowData::AttendanceInfo& board, bool isComplete,
                                         bool isShowTween) {
    constexpr uint32_t everyDayText = 10003301;
    using enum eRewardType;
    const auto type = eRewardType(board.DailyRewardType);
    // These types have an icon to show by id. For others the icon is cleared, so nothing of an
    // earlier Init stays.
    if (type == Equip || type == Item || type == Rune || type == Jewel)
        ItemIcon->Init({.Tid = board.DailyRewardID,
                        .Count = board.DailyRewardCount,
                        .Tabletype = board.DailyRewardType});
    else
        ItemIcon->ClearData();
    RoundDayLabel->setText(GetLocale(everyDayText));
    BackGroundSprite->spriteName = ItemBgIconName2;
    ShowComplete(isComplete, isShowTween);
}

// Sets whatever InitFinalItem sets, the aura included, so one cell can change between both guises
// without leftovers.
void AttendanceItem::InitNormalItem(Row<AttendanceLowData::AttendanceGroupInfo> day, bool isComplete,
                                    bool isShowTween) {
    constexpr uint32_t dayText = 10000442;
    RoundDayLabel->setText(std::to_string(day->AttendanceDay) + GetLocale(dayText));
    BackGroundSprite->spriteName = ItemBgIconName1;
    AuraFinalCompensationEffect->setActive(false);
    ShowDay(day, isComplete, isShowTween);
}

void AttendanceItem::InitFinalItem(Row<AttendanceLowData::AttendanceGroupInfo> day, bool isComplete,
                                   bool isShowTween) {
    constexpr uint32_t finalText = 10003302;
    RoundDayLabel->setText(GetLocale(finalText));
    BackGroundSprite->spriteName = ItemBgIconName3;
    AuraFinalCompensationEffect->setActive(true);
    ShowDay(day, isComplete, isShowTween);
}

void AttendanceItem::ShowDay(Row<AttendanceLowData::AttendanceGroupInfo> day, bool isComplete,
                             bool isShowTween) {
    // Without a reward for this day the icon is emptied, or a cell used before would keep its old
    // one.
    if (const auto reward = UIAttendanceHelper::GetClassTypeRewardInfo(day))
        ItemIcon->Init({.Tid = reward->RewardItemID,
                        .Count = reward->RewardItemCount,
                        .Tabletype = uint8_t(eRewardType::Item)});
    else
        ItemIcon->ClearData();
    AttendanceLine->setActive(day->FrameAccent != 0);
    ShowComplete(isComplete, isShowTween);
}

// Safe to call repeatedly: it ends a running stamp, puts the mark in its resting state and only
// then may start a new stamp. The animation never decides whether the reward counts as complete.
void AttendanceItem::ShowComplete(bool isComplete, bool isShowTween) {
    const auto press = [this](float part) {
        // Falls from 1 to 0 in the first third of the tween, and the rest of it holds still. At
        // part 0 the stamp is 2.5 times its size and invisible; at 1/6 height is 0.5, which gives
        // scale 1.375 and alpha 0.5; from 1/3 on it is at normal size and opaque.
        const float height = 1 - std::min(part * 3, 1.0f);  // above the paper
        StampSprite->object()->setLocalScale(Vec3(1 + 1.5f * height * height));
        StampSprite->setAlpha(1 - height);
    };
    stop(stamping_);
    GetRewardCompleteObj->setActive(isComplete);
    // Rests the stamp fully pressed. Without this, a tween stopped halfway would leave it enlarged
    // and half transparent.
    press(1);
    if (isComplete && isShowTween) stamping_ = tween(this, {.duration = 1}, press);
}

void AttendanceItem::OnEnableNormalEffect(bool enable) {
    NormalEffect->setActive(enable);
}

void AttendanceItem::OnEnableFinalEffect(bool enable) {
    FinalEffect->setActive(enable);
}

}  // namespace halvard
