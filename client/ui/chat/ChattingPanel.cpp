/*
 * Puts the chat window together and connects its parts. A change of lines, filter or tab ends in
 * ChattingUpdate, which fetches the filtered lines, measures those without a height and passes the
 * heights to the list; the list calls FillLine back with an index into lines_. A tap on a name
 * opens the menu, whose TargetLabel holds the name that its buttons act on. Macros go out through
 * Writer, so they use the channel chosen there.
 */
#include "client/ui/chat/ChattingPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/chat/ChatGroups.h"
#include "client/game/rules/friends/FriendLogic.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/units.h"
#include "client/ui/chat/ChatBlockList.h"
#include "client/ui/chat/ChatMacros.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/chat/ChattingObject.h"
#include "client/ui/chat/ChattingSetting.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UnevenList.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox menuBox() {
    using namespace hint;
    constexpr uint32_t befriendText = 91251006, inviteText = 91251007, whisperText = 10000137,
                       blockText = 91251008;
    const auto line = [](std::string_view name, uint32_t text) { return button(name, text).width(0); };
    const UiBox menu =
        window({heading("TargetLabel").verbatim().centered(), line("FriendButton", befriendText),
                line("PartyButton", inviteText), line("WhisperButton", whisperText),
                dangerButton("BlockButton", blockText).width(0)});
    const UiBox growing = menu.named("Menu").with<TweenScale>([](TweenScale& grow) {
        grow.from = Vec3(0.8f);
        grow.duration = 0.12f;
    });
    // CloseButton lies behind the menu and reaches beyond it, so a tap beside the menu closes it.
    return stack("TargetGroup",
                 {stack("CloseButton").over().touchable(), growing.width(300).at(Pivot::Center)})
        .over()
        .layer()
        .hidden();
}

static UiBox chatBox() {
    using namespace hint;
    constexpr uint32_t chatText = 91251002, macrosText = 91251003, blockedText = 91251004;
    const UiBox lines = well({scroll("ScrollView", {part("UpdateChattingObject")})});
    // The pages stand in the order of the tabs below, since ChangeChatGroup picks one by the tab's
    // number: 0 is the chat, 1 the macros, 2 the blocked players.
    const UiBox pages =
        stack({column("ChatPage", {lines.fill(), part("Writer")}).as("ChatGroup"),
               part("Macros").as("ChatGroup"), part<ChatBlockList>("Blocked").as("ChatGroup")});
    const UiBox top = row({tabs("chatToggleTab", {chatText, macrosText, blockedText}), space(),
                           iconButton("SettingButton", "hud_settings"), closeButton("CloseSprite")});
    const UiBox all = column("TweenObject", {top, pages.fill(), menuBox()});
    return anchored(
               "Anchor_L", Pivot::Left,
               {sliding(all.size(740, 700).pad(18, 16).gap(12).look(theme::window).touchable(), {-760, 0})})
        .pad(10);
}

SCREEN(ChattingPanel, "Popup/ChattingPanel")
HINTS(ChattingPanel, stack("CloseSprite2").cover().touchable(), chatBox(),
      set(&ChattingPanel::closeDelayTime, slideTime))

void ChattingPanel::Init() {
    closeSound = "UI_CloseBtn";
    easedParts = {TweenObject};
    for (const auto& button : {CloseSprite, CloseSprite2})
        onClick(button, bind<&ChattingPanel::DelayedClose>(this));
    onClick(SettingButton, "UI_ConfirmBtn", bind(this, [this] {
                // The channel menu would otherwise still be open when the player comes back from
                // the settings.
                Writer->SelectSendTypeGroup->setActive(false);
                UIMgr::Open<ChattingSetting>();
            }));
    chatToggleTab->Init(0, bind<&ChattingPanel::ChangeChatGroup>(this));
    list_ = UnevenList::Create(ScrollView, bind<&ChattingPanel::FillLine>(this));
    Macros->SendMacro = bind<&ChatWriter::SendMacro>(Writer.get());
    onEvent<&ChattingPanel::ChattingUpdate>(this, events::ChattingUpdate, ChattingSettingUpdateEvent);

    // The menu closes first, then the action gets the name from TargetLabel. CloseButton is given
    // no action, so its tap just closes.
    const auto offer = [this](const Ref<SceneObject>& button, const Action<const std::string&>& act) {
        onClick(button, "click", bind(this, [this, act] {
                    TargetGroup->setActive(false);
                    act(TargetLabel->text());
                }));
    };
    offer(CloseButton, {});
    offer(FriendButton, [](const std::string& name) { UILogic::Server_FriendRequireAdd(name, {}); });
    offer(PartyButton, &UILogic::PartyInvitation);
    offer(WhisperButton, bind<&ChattingPanel::TargetTalk>(this));
    offer(BlockButton, [](const std::string& name) { UILogic::Server_ChattingBlockUser(name, {}); });
}

void ChattingPanel::LateInit() {
    UIBasePanel::LateInit();
    // The names may have become longer in another stage.
    for (const auto& line : ChatStore::instance()->ChatInfos) line->MsgHeight = 0;
    // Comes after the reset, so that an update started by the tab measures afresh.
    chatToggleTab->OnEventClickToggle(0);
}

void ChattingPanel::Opened(const Arguments& asked) {
    if (!asked.whisperTo.empty()) TargetTalk(asked.whisperTo);
}

void ChattingPanel::ChangeChatGroup(int32_t group) {
    UILogic::showOnly(ChatGroup, group);
    // Needed on the way back to the chat, because updates were skipped while its page was hidden.
    ChattingUpdate();
}

void ChattingPanel::ChattingUpdate() {
    if (!ScrollView->object()->activeInHierarchy()) return;
    // Kept in a member, since FillLine looks its lines up there after this has returned; the
    // entries must have the same order.
    lines_ = UILogic::FilteredChatInfos(UILogic::ChattingFilter());
    std::vector<UnevenList::Entry> entries;
    for (const auto& line : lines_) {
        // UpdateChattingObject serves as the measure: Init fills it and gives the height, which
        // stays with the line until something sets it to 0. With ten lines measured and one new, a
        // single Init runs here.
        if (line->MsgHeight == 0) line->MsgHeight = UpdateChattingObject->Init(line);
        entries.push_back({line.get(), line->MsgHeight});
    }
    list_->Show(entries);
}

void ChattingPanel::FillLine(size_t index, const Ref<SceneObject>& row) {
    const auto widget = row->get<ChattingObject>();
    widget->Init(lines_[index]);
    // The line itself is captured and not its index, as the next update replaces lines_ and may
    // put another line there.
    onClick(widget->NickLabel->object(), bind(this, [this, line = lines_[index]] { OpenMenu(*line); }));
}

void ChattingPanel::OpenMenu(const ChatInfo& line) {
    // The buttons act on another player by name, so system lines and the player's own open
    // nothing; in a prison stage no line does.
    if (UIPVPHelper::isPrisonStage() || line.eChattingType == EChattingType::EChattingType_System ||
        line.NickName == *NetData::instance()->MyUnitInfo->NickName)
        return;
    TargetLabel->setText(line.NickName);
    UILogic::SetTweenerActive(TargetGroup, true);
}

void ChattingPanel::TargetTalk(const std::string& NickName) {
    // The menu's own button has hidden it already; a call from Opened hasn't.
    TargetGroup->setActive(false);
    Writer->WhisperTo(NickName);
}

}  // namespace halvard
