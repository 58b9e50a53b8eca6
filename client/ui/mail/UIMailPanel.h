/*
 * Declares the mail panel, which keeps the chosen tab and the paged list as its only state besides
 * the bound widgets. Init prepares both and LateInit chooses the first tab, after which handlers
 * and events end in Refresh.
 */
#pragma once

// The player's post: mail from the game on two tabs, letters of players on two others.

#include "client/game/rules/mail/MailLists.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class Grid;
class Label;
class RedDotObject_Paging;
class ScrollView;
class UIMailItem;
class UIPaging;
class UIToggleTab;

class UIMailPanel : public UIPage {
public:
    Ref<UIToggleTab> tabGroup;
    Ref<Label> NoticeLabel, NoticeCenterLabel;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> CloseButton, AllGetButton, WriteButton, AllDeleteButton;
    Ref<RedDotObject_Paging> AllGetRedDot;
    FIELDS(UIMailPanel, tabGroup, NoticeLabel, NoticeCenterLabel, ScrollPanel, Grid, CloseButton,
           AllGetButton, WriteButton, AllDeleteButton, AllGetRedDot)

    void Init() override;
    void LateInit() override;

private:
    void OnEventTab(int32_t tab);
    void Refresh();
    void RefreshTabs();
    void ShowMail(UIMailItem& row, uint64_t gsn);
    void OnEventAllGet();
    void AskToDeleteAll();
    void OnEventSelectItem(uint64_t gsn);
    void OnEventWrite();

    // Max stands for no tab yet. LateInit replaces it by way of OnEventTab.
    MailTab CurrentTabs = MailTab::Max;
    Ref<UIPaging> list_;
};

}  // namespace halvard
