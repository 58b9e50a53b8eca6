/*
 * Declares the friend screen, whose current tab decides which of two lists the one paged list_
 * shows.
 */
#pragma once

// Friends, and the players of whom the character wants to be warned.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIFriendRequestPanel;
class UIPaging;
class UIToggleTab;

class UIFriendPanel : public UIBasePanel {
public:
    // The values serve as tab numbers and are cast to and from int32_t, so Friend must stay 0 and
    // Alert 1.
    enum class eTabType { Friend, Alert };

    Ref<SceneObject> CloseButton, InviteButton, RequestButton, AlertAddButton;
    Ref<Label> RequestCountLabel, EmptyNoticeLabel;
    Ref<UIToggleTab> ToggleTab;
    Ref<UIFriendRequestPanel> SubPanel;
    // The type is qualified because the member bears the same name as the class and hides it.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> TweenObject_MainPanel;
    FIELDS(UIFriendPanel, CloseButton, InviteButton, RequestButton, AlertAddButton, RequestCountLabel,
           EmptyNoticeLabel, ToggleTab, SubPanel, ScrollView, Grid, TweenObject_MainPanel)

    void Init() override;
    void LateInit() override;

private:
    void OnEventChangeTab(int32_t tab);
    void Refresh();

    eTabType CurrentTabState = eTabType::Friend;
    Ref<UIPaging> list_;
};

}  // namespace halvard
