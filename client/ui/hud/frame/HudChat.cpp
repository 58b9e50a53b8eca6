#include "client/ui/hud/frame/HudChat.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/tables/ServerListLowData.h"
#include "client/net/events/SocialEvents.h"
#include "client/net/store/ChatStore.h"
#include "client/ui/chat/ChatGroups.h"
#include "client/ui/hud/HudEvents.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "engine/core/Time.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Text.h"

namespace halvard {

static constexpr float chatLineWidth = 520, chatLineMargin = 8;

COMPONENT(HudChatLine)
HINTS(HudChatLine,
      stack({stack("Back").look("hud_shadow").pivot(Pivot::Left).over(),
             hudLabel("NickNameLabel", 16).grows().verbatim(), hudLabel("MessageLabel", 16).grows()})
          .pad(chatLineMargin, 0)
          .size(chatLineWidth, 22))

static UiBox chatLines() {
    UiBoxes lines;
    for (int i = HudChat::lineCount; i-- > 0;)
        lines.push_back(hint::part("Line_" + std::to_string(i)).as("ChattingObjects", i).hidden());
    return hint::column("ChattingBox", lines).gap(0);
}

COMPONENT(HudChat)
HINTS(HudChat, chatLines())

static std::string speakerOf(const ChatInfo& line) {
    if (line.NickName.empty()) return {};
    const auto server = UILogic::IsInterServer() ? LowDataMgr::GetServerInfo(line.ServerChannelID) : nullptr;
    if (!server) return formatText("[ {0} ] ", line.NickName);
    return formatText("[{0}({1})] ", line.NickName, hudText(server->ChannelName));
}

void HudChatLine::InitHud(const ChatInfo& line) {
    const Color color = UILogic::GetChattingMsgColor(line.eChattingType);
    NickNameLabel->color = line.isuseColorTintNick ? color : Color{};
    MessageLabel->color = line.isUseColorTintMsg ? color : Color{};
    NickNameLabel->setText(speakerOf(line));
    const float indent = NickNameLabel->text().empty() ? 0 : float(NickNameLabel->width());
    MessageLabel->object()->setLocalPosition(NickNameLabel->object()->localPosition() + Vec3(indent, 0, 0));

    const bool isMarkup = line.Cuid == 0;
    const TextStyle style{.fontSize = MessageLabel->fontSize(), .tags = isMarkup, .lineBreakCodes = isMarkup};
    const float room = chatLineWidth - 2 * chatLineMargin - indent - layOut("...", style).size.x;
    const size_t end = layOut(line.Msg, style, {.width = std::max(room, 1.f), .lines = 1}).end;
    MessageLabel->setTags(isMarkup);
    MessageLabel->setLineBreakCodes(isMarkup);
    MessageLabel->setText(end < line.Msg.size() ? line.Msg.substr(0, end) + "..." : line.Msg);
}

void HudChat::onWake() {
    onEvent<&HudChat::ChattingUpdate>(this, events::ChattingUpdate, ChattingSettingUpdateEvent);
}

void HudChat::ChattingUpdate() {
    const int32_t filter = preferences().getInt("ChattingSettingType", int32_t(eChattingSetting::All));
    std::vector<Rec<ChatInfo>> newest;
    for (const auto& line : ChatStore::instance()->ChatInfos)
        if (newest.size() < lineCount &&
            (filter & int32_t(UILogic::GetSwitchChattingType(line->eChattingType))))
            newest.push_back(line);
    if (newest == chatInfos) return;
    chatInfos = std::move(newest);
    changedAt_ = Time::now();
    for (size_t i = 0; i < lineCount; ++i) {
        ChattingObjects[i]->object()->setActive(i < chatInfos.size());
        if (i < chatInfos.size()) ChattingObjects[i]->InitHud(*chatInfos[i]);
    }
}

void HudChat::onLateFrame() {
    constexpr double secondsShown = 10, fadePerSecond = 3;
    const double faded = (Time::now() - changedAt_ - secondsShown) * fadePerSecond;
    ChattingBox->setAlpha(float(std::clamp(1 - faded, 0.0, 1.0)));
}

}  // namespace halvard
