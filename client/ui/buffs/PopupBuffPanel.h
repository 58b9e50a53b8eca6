/*
 * Declares the window of buffs and the row that its grid repeats. The panel holds the unit and the
 * tab and gives each row its entry; the row runs the countdown itself and reports the end by an
 * event, without knowing the panel.
 */
#pragma once

// What strengthens or weakens a unit now, and for good.

#include "client/ui/buffs/BuffCountdown.h"
#include "client/ui/buffs/BuffList.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class ScrollView;
class UISimpleList;
class UIToggleTab;
struct HudBuffIcon;

class PopupBuffItem : public Component {
public:
    Ref<HudBuffIcon> Icon;
    Ref<Label> Name, BuffTimeLabel;
    Ref<SceneObject> DetailButton;
    FIELDS(PopupBuffItem, Icon, Name, BuffTimeLabel, DetailButton)

    void SetData(const BuffItemInfo& entry);

    void onWake() override;
    void onFrame() override;

private:
    // Kept for the detail popup, which a later tap opens.
    BuffItemInfo BuffInfoItem;
    BuffCountdown countdown_;
    // Whether the entry was already over when it was set; it does not change when the countdown
    // ends.
    bool isOver_ = false;
};

class PopupBuffPanel : public UIBasePanel {
public:
    struct Arguments {
        Ref<Unit> unit;
    };

    // The order has to match the texts of the tabs in the layout, because ShowTab() casts the
    // tab's number to this type.
    enum class eTab { TabBuff, TabPassive };

    Ref<UIToggleTab> TabList;
    Ref<halvard::ScrollView> ScrollView;
    Ref<UISimpleList> BuffGrid;
    Ref<Label> EmptyLabel;
    Ref<SceneObject> CloseBtn, TweenObject;
    FIELDS(PopupBuffPanel, TabList, ScrollView, BuffGrid, EmptyLabel, CloseBtn, TweenObject)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void OnRefresh();
    void ShowTab(int32_t tab);

    Ref<Unit> Owner;
    eTab TabType = eTab::TabBuff;
};

}  // namespace halvard
