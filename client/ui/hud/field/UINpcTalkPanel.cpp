#include "client/ui/hud/field/UINpcTalkPanel.h"

#include "client/base/EventListner.h"
#include "client/data/QuestLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/net/events/QuestEvents.h"
#include "client/ui/frame/Sprites.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/quest/UIQuestHelper.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static UiBox talkLayout() {
    using namespace hint;
    constexpr uint32_t skipText = 91300040;
    const UiBox speech = column({heading("NpcNameLabel").height(30), note("NpcJobLabel").height(20),
                                 label("NpcTalkLabel").font(22).align(Pivot::TopLeft).with<Typewriter>()});
    return anchored("Anchor_B", Pivot::Bottom,
                    {row({smallButton("SkipButton", skipText)}).align(Pivot::Right),
                     row({texture("NpcTexture").size(150), speech.gap(4).fill(),
                          roundButton("NextButton", theme::rightArrow, 64)})
                         .pad(20, 14)
                         .gap(20)
                         .look(theme::window)})
        .width(1100)
        .pad(0, 24);
}

SCREEN(UINpcTalkPanel, "Popup/HUD/UINpcTalkPanel")
HINTS(UINpcTalkPanel, shade("NextSprite"), talkLayout())

void UINpcTalkPanel::Init() {
    onClick(NextButton, bind<&UINpcTalkPanel::Next>(this));
    onClick(NextSprite, bind<&UINpcTalkPanel::Next>(this));
    onClick(SkipButton, bind<&UINpcTalkPanel::finish>(this));
}

void UINpcTalkPanel::LateInit() {
    UIBasePanel::LateInit();
    if (parameters.empty()) return;  // the player has come back to it
    NpcTid = at(parameters, 0).get<uint32_t>();
    NPCEventCallBack = parameters.size() > 1 ? at(parameters, 1).get<Action<bool>>() : Action<bool>();

    const auto talk = UIQuestHelper::GetTalkQuestObjectiveInfo(NpcTid);
    const auto lines =
        talk ? LowDataMgr::GetQuestDirectInfo(talk->TalkDirect) : Rows<QuestLowData::DirectInfo>();
    DirectInfos.assign(lines.begin(), lines.end());
    if (DirectInfos.empty()) return leave(false);
    std::ranges::reverse(DirectInfos);

    const auto npc = LowDataMgr::GetNpcInfoInfo(NpcTid);
    NpcJobLabel->setText(npc && npc->NpcTitle ? hudText(npc->NpcTitle) : "");
    SkipButton->setActive(DirectInfos.back()->PlaySkip == 0);
    nextClick_ = 0;
    showNextLine();
}

PrevReturnType UINpcTalkPanel::Prev() {
    Next();
    return PrevReturnType::Not;
}

void UINpcTalkPanel::Next() {
    constexpr double pause = 0.5;
    if (Time::now() < nextClick_) return;
    nextClick_ = Time::now() + pause;
    DirectInfos.empty() ? finish() : showNextLine();
}

void UINpcTalkPanel::showNextLine() {
    const QuestLowData::DirectInfo& line = *DirectInfos.back();
    DirectInfos.pop_back();
    const bool hasPortrait = !line.PortraitFile.empty() && line.PortraitFile != "0";
    NpcTexture->texture = hasPortrait ? UIMgr::LoadUITexture(line.PortraitFile) : nullptr;
    NpcTexture->object()->setActive(bool(NpcTexture->texture));
    if (hasPortrait && !NpcTexture->texture)
        logError("UINpcTalkPanel.LateInit():Failed to load Npc Texture: " + std::string(line.PortraitFile));
    NpcNameLabel->setText(hudText(line.Name));
    NpcTalkLabel->setText(hudText(line.Speech));
    NpcTalkLabel->object()->get<Typewriter>()->restart();
}

void UINpcTalkPanel::finish() {
    fire(NpcUpdateEvent, NpcTid);
    leave(true);
}

void UINpcTalkPanel::leave(bool hasTalked) {
    NPCEventCallBack(hasTalked);
    Close();
}

}  // namespace halvard
