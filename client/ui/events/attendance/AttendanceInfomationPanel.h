/*
 * Declares the popup that lists a board's days, together with the arguments it is opened with.
 */
#pragma once

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/events.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class ScrollView;

// All days of an attendance board.
class AttendanceInfomationPanel : public UIBasePanel {
public:
    struct Arguments {
        Rows<AttendanceLowData::AttendanceGroupInfo> days = {};
        // May be empty, and then every day shows as unclaimed. Its count marks days from the front
        // of the list, so days must be in claiming order.
        Rec<WorldAttendanceInfo> record = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<ScrollView> ScrollViewPanel;
    Ref<Grid> RewardGrid;
    FIELDS(AttendanceInfomationPanel, CloseButton, CloseButton2, ScrollViewPanel, RewardGrid)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
