#pragma once

// What each member gets for checking in, by how many did so the day before.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UISimpleList;

class UIGuildAttendRewardItem : public Component {
public:
    Ref<Label> TitleLabel;
    Ref<UISimpleList> ItemList;
    FIELDS(UIGuildAttendRewardItem, TitleLabel, ItemList)

    void Init(Row<GuildLowData::GuildAttendanceInfo> step);
};

class UIGuildAttendRewardPanel : public UIBasePanel {
public:
    Ref<Label> YesterdayCountLabel;
    Ref<SceneObject> CloseButton;
    Ref<UISimpleList> SimpleList;
    FIELDS(UIGuildAttendRewardPanel, YesterdayCountLabel, CloseButton, SimpleList)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
