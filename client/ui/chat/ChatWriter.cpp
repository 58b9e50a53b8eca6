/*
 * Builds and runs the writing area of the chat. CurrentChattingType decides what is on show, and
 * RefreshSelectTypeChat carries it over to the labels, locks and inputs, so a change needs a call
 * to it afterwards. RefreshChatGroupUI first leaves a channel that has closed; SelectChattingType
 * doesn't, since a closed world chat may be picked. The last channel and whisper name are kept in
 * ChatStore and read back on waking. Typed texts and macros both end in Send.
 */
#include "client/ui/chat/ChatWriter.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/rules/chat/ChatGroups.h"
#include "client/game/rules/chat/ChatSending.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/chat.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"

namespace halvard {

using enum EChattingType;
using UILogic::IsLimitChattingGroup;

// The order is that of the menu's buttons, and chatGroupButtons[i] is taken to belong to
// kChannels[i]. writerBox makes one button per entry, so the two stay in step as long as the
// buttons are built from this list.
static constexpr EChattingType kChannels[] = {EChattingType_Normal,
                                              EChattingType_World,
                                              EChattingType_Party,
                                              EChattingType_Guild,
                                              EChattingType_GuildLegionMember,
                                              EChattingType_GuildRaid,
                                              EChattingType_Whisper};
static constexpr uint32_t kWriteText = 10003101;

static UiBox writerBox() {
    using namespace hint;
    constexpr uint32_t nameText = 10003102, sendText = 91251005;
    constexpr float lineHeight = 50, channelWidth = 170;
    const auto lock = [](std::string_view name) {
        return icon(name, theme::padlock, 20).at(Pivot::Right, 8).hidden();
    };
    UiBoxes channels;
    for (const EChattingType channel : kChannels) {
        const UiBox name = label("GroupNameLabel", UILogic::ChattingGroupName(channel)).centered();
        const UiBox button = stack("Button", {name, lock("LockObject")}).look(theme::plainFace).touchable();
        channels.push_back(
            stack("Button_" + std::to_string(int(channel)), {button}).as("chatGroupButtons").height(44));
    }
    const UiBox menu = column("SelectSendTypeGroup", channels).width(channelWidth + 30).gap(4).pad(10);
    const UiBox channel = stack("SelectTypeButton", {label("ChannelLabel").centered(), lock("LockSprite")});
    return column(
        {row({channel.size(channelWidth, lineHeight).look(theme::plainFace).touchable(),
              row("NickNameInputGroup", {inputField("TargetNicknameInput", nameText)}).fill()})
             .height(lineHeight),
         row({inputField("ChattingInput", kWriteText).font(18).fill(),
              mainButton("SendButton", sendText).width(110)}),
         menu.look(theme::window).touchable().at(Pivot::BottomLeft).moved(0, 118).layer().hidden()});
}

COMPONENT(ChatWriter)
HINTS(ChatWriter, writerBox())

void ChatWriter::onWake() {
    constexpr uint32_t longestText = 10000902, longestName = 90000002;
    ChattingInput->characterLimit = int(LowDataMgr::GetConfigValue(longestText));
    TargetNicknameInput->characterLimit = int(LowDataMgr::GetConfigValue(longestName));

    // Each handler keeps its own copy of the channel, as i is gone by the time of a tap.
    for (size_t i = 0; i < chatGroupButtons.size(); ++i)
        onClick(chatGroupButtons[i].Button, "UI_Tab",
                bind(this, [this, type = kChannels[i]] { SelectChattingType(type); }));
    onClick(SelectTypeButton, "UI_Tab", bind(this, [this] {
                SelectSendTypeGroup->setActive(!SelectSendTypeGroup->activeSelf());
                RefreshSelectTypeChat();
            }));
    onClick(SendButton, "UI_ConfirmBtn", bind<&ChatWriter::OnEventSendButton>(this));
    ChattingInput->onSubmit = bind<&ChatWriter::OnEventSendButton>(this);
    TargetNicknameInput->onSubmit = bind(this, [this] { selectObject(ChattingInput->object()); });
    // These changes can open or close a channel: the level does it for the world chat, the party,
    // guild and raid data for the group channels.
    onEvent<&ChatWriter::RefreshChatGroupUI>(this, LevelUpUpdate, UpdateParty, GuildDataUpdateEvent,
                                             GuildRaidUpdateEvent);

    CurrentChattingType = ChatStore::instance()->LastSelectChattingType;
    TargetNicknameInput->setValue(ChatStore::instance()->LastSelectChattingTarget);
    // Set only after the stored name is filled in, so that filling it in doesn't write it back.
    TargetNicknameInput->onChange = bind(this, [this] {
        ChatStore::instance()->LastSelectChattingTarget = TargetNicknameInput->value();
    });
}

void ChatWriter::SelectChattingType(EChattingType type) {
    const auto store = ChatStore::instance();
    store->LastSelectChattingType = CurrentChattingType = type;
    // The name is forgotten in the store alone; the field keeps what was typed.
    if (type != EChattingType_Whisper) store->LastSelectChattingTarget.clear();
    SelectSendTypeGroup->setActive(false);
    RefreshSelectTypeChat();
}

void ChatWriter::WhisperTo(const std::string& NickName) {
    TargetNicknameInput->setValue(NickName);
    SelectChattingType(EChattingType_Whisper);
    // Focus comes last, because on a closed channel the input was disabled until the refresh
    // above. Whisper itself has no limit.
    selectObject(ChattingInput->object());
}

// What was meant for a party that has ended isn't said to everybody around.
void ChatWriter::RefreshChatGroupUI() {
    if (IsLimitChattingGroup(CurrentChattingType)) {
        // Normal has no limit, so the fallback can't be closed itself. LastSelectChattingType
        // stays as it was, so the player's own choice isn't overwritten.
        CurrentChattingType = EChattingType_Normal;
        ChattingInput->setValue("");
    }
    RefreshSelectTypeChat();
}

void ChatWriter::RefreshSelectTypeChat() {
    for (size_t i = 0; i < chatGroupButtons.size(); ++i) {
        const auto& [Button, LockObject, GroupNameLabel] = chatGroupButtons[i];
        const bool isClosed = IsLimitChattingGroup(kChannels[i]);
        // That channel can be chosen all the same, and then tells when it opens.
        const bool isWorld = kChannels[i] == EChattingType_World;
        // A closed party channel, say, is grey, can't be tapped and shows no padlock; a closed
        // world chat keeps its colour, can be tapped and shows one.
        LockObject->setActive(isClosed && isWorld);
        Button->get<TouchArea>()->setEnabled(!isClosed || isWorld);
        GroupNameLabel->color =
            isClosed && !isWorld ? UIConstants::GrayColor : UILogic::GetChattingMsgColor(kChannels[i]);
    }

    const bool isClosed = IsLimitChattingGroup(CurrentChattingType);
    const Color color = UILogic::GetChattingMsgColor(CurrentChattingType);
    ChannelLabel->setText(GetLocale(UILogic::ChattingGroupName(CurrentChattingType)));
    ChannelLabel->color = color;
    LockSprite->setActive(isClosed);
    NickNameInputGroup->setActive(CurrentChattingType == EChattingType_Whisper);
    // The text has to go for the placeholder to be seen, which for the world chat then gives the
    // reason.
    if (isClosed) ChattingInput->setValue("");
    ChattingInput->setTextColor(color);
    ChattingInput->setPlaceholder(isClosed ? UILogic::GetLimitChattingGroupText(CurrentChattingType)
                                           : GetLocale(kWriteText));
    ChattingInput->object()->get<TouchArea>()->setEnabled(!isClosed);
    SendButton->get<TouchArea>()->setEnabled(!isClosed);
}

void ChatWriter::Send(const std::string& text, Action<> AfterSend, Action<> AfterLoss) {
    // The name goes along on every channel, not just for a whisper.
    UILogic::SendChattingMsg(CurrentChattingType, text, TargetNicknameInput->value(), std::move(AfterSend),
                             std::move(AfterLoss));
}

void ChatWriter::SendMacro(const std::string& text, Action<> AfterSend) {
    // Must come before Send, which takes CurrentChattingType as it stands.
    RefreshChatGroupUI();
    Send(text, std::move(AfterSend));
}

void ChatWriter::OnEventSendButton() {
    const auto beginNext = bind(this, [this] {
        ChattingInput->setValue("");
        selectObject(ChattingInput->object());
    });
    // Text, channel and target are copied now, since beginNext empties the field. A lost "hello"
    // returns only into an empty field with the same channel and target; if the player has begun
    // to type "ok" meanwhile, his new text stays.
    const auto bringBack = bind(this, [this, text = ChattingInput->value(), type = CurrentChattingType,
                                       target = TargetNicknameInput->value()] {
        if (ChattingInput->value().empty() && CurrentChattingType == type &&
            TargetNicknameInput->value() == target)
            ChattingInput->setValue(text);
    });
    Send(ChattingInput->value(), beginNext, bringBack);
}

}  // namespace halvard
