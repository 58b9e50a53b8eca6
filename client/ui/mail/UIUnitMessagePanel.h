/*
 * Declares a panel with two sets of tabs, three input fields and a paged list of receivers, opened
 * with a kind of receiver and a number that is 0 unless given. The classes of its widgets are only
 * declared ahead here, so code that uses what the references point to needs their own headers.
 */
#pragma once

// Writes a letter to a character or a guild.

#include "client/game/rules/mail/LetterReceivers.h"
#include "client/game/store/MailStore.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class InputField;
class Label;
class ScrollView;
class UIMoneyIcon;
class UIPaging;
class UIToggleTab;
class UIUnitMessageItem;

class UIUnitMessagePanel : public UIBasePanel {
public:
    struct Arguments {
        // Left out, this is the value 0 of its type, whereas CurrentTabs below starts from
        // Personal by name.
        LetterType receiver = {};
        uint64_t answered = 0;
    };

    Ref<UIToggleTab> ToggleTab, SubTab;
    Ref<Label> ReceiveNameLabel, NoticeLabel, EmptyNotice;
    Ref<InputField> ReceiverInput, TitleInput, DescInput;
    Ref<UIMoneyIcon> CostIcon;
    Ref<ScrollView> ScrollPanel;
    // The member has the same name as the class and hides it within this one, hence the qualified
    // type.
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> SendButton, CloseButton;
    FIELDS(UIUnitMessagePanel, ToggleTab, SubTab, ReceiveNameLabel, NoticeLabel, EmptyNotice, ReceiverInput,
           TitleInput, DescInput, CostIcon, ScrollPanel, Grid, SendButton, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void OnEventTab(int32_t tab);
    void InitUI(LetterType type);  // begins a new letter
    void UIUpdate();
    void OnEventSubTab(int32_t index);
    void Offer(std::vector<LetterReceiver> receivers);
    void ShowReceivers();
    void ShowReceiver(UIUnitMessageItem& row, const LetterReceiver& receiver);
    void ResendSet(uint64_t gsn);
    void OnEventSendMessage();

    LetterType CurrentTabs = LetterType::Personal;
    ReceiverList CurrentSubTab = ReceiverList::Friend;
    std::vector<LetterReceiver> receivers_;
    Ref<UIPaging> list_;
};

}  // namespace halvard
