#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UIToggleTab;

// The legion that a member is to command.
class UIGuildLegionAppointPanel : public UIBasePanel {
public:
    struct Arguments {
        uint64_t member = 0;  // his Cuid
    };

    Ref<Label> TitleLabel;
    Ref<UIToggleTab> Legions;  // from the second on: the first one is the master's
    Ref<SceneObject> YesButton, NoButton, NoticeLabel;
    FIELDS(UIGuildLegionAppointPanel, TitleLabel, Legions, YesButton, NoButton, NoticeLabel)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void OnEventAppoint();

    uint64_t TargetGsn = 0;
    int32_t chosen_ = -1;
};

}  // namespace halvard
