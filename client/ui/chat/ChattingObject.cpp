/*
 * Lays out one chat line as a name with the text beside it. ShowNickName goes first and reports
 * the width that is left, then the text is set and measured, so the order of these steps counts.
 * Init serves the list and remembers the line for Translate; InitHud makes a fixed single row.
 * Translating changes the shared ChatInfo and fires ChattingUpdate, so that the lines are listed
 * anew.
 */
#include "client/ui/chat/ChattingObject.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ServerListLowData.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/chat/ChatGroups.h"
#include "client/game/store/ChatStore.h"
#include "client/game/web/GoogleTranslatorWithAuth.h"
#include "client/net/protocol/chat.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/ShortTexts.h"
#include "engine/services/Device.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

static constexpr int kTranslateButton = 26;

static UiBox textBox() {
    return hint::label("MsgLabel").wraps().placed([](SceneObject& text) {
        // Takes the width from the layout, before Init narrows the label for a particular line.
        text.inParents<ChattingObject>()->Width = text.get<Label>()->width();
    });
}

COMPONENT(ChattingObject)
HINTS(ChattingObject,
      stack({label("NickLabel").align(Pivot::TopLeft).grows().verbatim().touchable(), textBox(),
             stack("translateBtn", {icon("traslateOnIcon", theme::tick, 16).at(Pivot::BottomRight, -2)})
                 .look("chat_translate")
                 .tint({1, 1, 1, 0.7f})
                 .size(kTranslateButton)
                 .at(Pivot::TopRight)})
          .height(kTranslateButton))

static std::string speakerOf(const ChatInfo& line) {
    if (line.NickName.empty()) return {};
    // Between servers "Ann" becomes "[Ann(West)]" if the server's ChannelName reads West; without
    // a server row it is "[ Ann ]".
    const auto server = UILogic::IsInterServer() ? LowDataMgr::GetServerInfo(line.ServerChannelID) : nullptr;
    if (!server) return formatText("[ {0} ]", line.NickName);
    return formatText("[{0}({1})]", line.NickName, GetLocale(server->ChannelName));
}

void ChattingObject::onWake() {
    onClick(translateBtn, bind<&ChattingObject::Translate>(this));
}

int ChattingObject::ShowNickName(const ChatInfo& line) {
    constexpr int gap = 5;
    const Color color = UILogic::GetChattingMsgColor(line.eChattingType);
    NickLabel->color = line.isuseColorTintNick ? color : Color{};
    MsgLabel->color = line.isUseColorTintMsg ? color : Color{};
    NickLabel->setText(speakerOf(line));
    // With a Width of 600 and a name 95 wide, the text starts 100 further right and 500 is
    // returned. Without a name it starts where the name would.
    const int indent = NickLabel->text().empty() ? 0 : NickLabel->width() + gap;
    MsgLabel->object()->setLocalPosition(NickLabel->object()->localPosition() + Vec3(indent, 0, 0));
    return Width - indent;
}

void ChattingObject::ShowText(const std::string& text, bool isMarkup) {
    MsgLabel->setTags(isMarkup);
    MsgLabel->setLineBreakCodes(isMarkup);
    MsgLabel->setText(text);
}

float ChattingObject::Init(const Rec<ChatInfo>& line) {
    constexpr int gap = 6;
    SelectChatInfo = line;
    translateBtn->setActive(line->eChattingType != EChattingType::EChattingType_System);
    traslateOnIcon->setActive(line->isTranslate);
    // Of those 500, 26 go to the translate button and 6 to the gap, so the text wraps at 468. The
    // width must be set before the height is read below.
    MsgLabel->setWidth(ShowNickName(*line) - kTranslateButton - gap);
    // A translation is shown with markup off, whatever the original line has.
    line->isTranslate ? ShowText(line->translateMsg, false) : ShowText(line->Msg, line->isMarkup);
    return float(std::max(NickLabel->height(), MsgLabel->height()) + gap);
}

void ChattingObject::InitHud(const ChatInfo& line) {
    constexpr int font = 16;
    translateBtn->setActive(false);
    NickLabel->object()->get<TouchArea>()->setEnabled(false);
    for (const auto& label : {NickLabel, MsgLabel}) {
        label->setFontSize(font);
        label->effect = TextEffect::Outline;
    }
    MsgLabel->setOverflow(Overflow::Clamp);
    MsgLabel->setSize(ShowNickName(line), font);
    ShowText(line.Msg, line.isMarkup);
    UILogic::cutToFit(*MsgLabel);
}

void ChattingObject::Translate() {
    // Held here because the row may show another line by the time the translation arrives.
    const auto line = SelectChatInfo;
    if (line->Msg.find_first_not_of(" \n\t") == line->Msg.npos) return;
    const auto show = [line](bool isTranslated) {
        line->isTranslate = isTranslated;
        // 0 makes the list measure the line again, as the other text may wrap differently; it has
        // to be set before the event.
        line->MsgHeight = 0;
        fire(ChattingUpdate);
    };
    // A translation once fetched is kept with the line, so switching back and forth doesn't ask
    // the service again.
    if (line->isTranslate || !line->translateMsg.empty()) return show(!line->isTranslate);
    const std::string language(languageCode(systemLanguage()));
    GoogleTranslatorWithAuth::TranslateText(language, line->Msg, [line, show](const auto& translation) {
        if (!translation) return;
        line->translateMsg = *translation;
        show(true);
    });
}

}  // namespace halvard
