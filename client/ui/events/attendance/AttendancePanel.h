#pragma once

#include "client/game/rules/events/AttendanceBoards.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class AttendanceBaseGridItem;
class Grid;
class Label;
class UIDynamicTab;

// The boards on which the player claims a reward each day. Each tab shows up to two of them.
class AttendancePanel : public UIPage {
public:
    Ref<UIDynamicTab> ToggleTabs;
    Ref<SceneObject> CloseButton;
    Ref<Grid> AttendanceItemPosParent;
    std::vector<Ref<AttendanceBaseGridItem>> Boards;
    Ref<Label> NoBoardLabel;
    FIELDS(AttendancePanel, ToggleTabs, CloseButton, AttendanceItemPosParent, Boards, NoBoardLabel)

    void Init() override;
    void LateInit() override;

private:
    void ShowTab(int32_t tab);

    std::vector<UIAttendanceHelper::AttendanceBoards> AttendanceList;
};

}  // namespace halvard
