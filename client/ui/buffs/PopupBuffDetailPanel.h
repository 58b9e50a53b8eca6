#pragma once

// All about one entry of the list of buffs. It closes when its buff ends.

#include "client/ui/buffs/BuffCountdown.h"
#include "client/ui/buffs/BuffList.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class ScrollView;
struct HudBuffIcon;

class PopupBuffDetailPanel : public UIBasePanel {
public:
    struct Arguments {
        BuffItemInfo entry;
    };

    Ref<HudBuffIcon> Icon;
    Ref<Label> Name, Type, BuffTimeLabel, DescLabel, EffectNameLabel, EffectLabel;
    Ref<halvard::ScrollView> ScrollView;
    Ref<SceneObject> CloseBtn;
    FIELDS(PopupBuffDetailPanel, Icon, Name, Type, BuffTimeLabel, DescLabel, EffectNameLabel, EffectLabel,
           ScrollView, CloseBtn)

    void Init() override;
    void Opened(const Arguments& asked) { SetData(asked.entry); }
    void onFrame() override;

private:
    void SetData(const BuffItemInfo& entry);

    BuffCountdown countdown_;
};

}  // namespace halvard
