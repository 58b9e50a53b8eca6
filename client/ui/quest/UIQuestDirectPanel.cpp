/*
 * Plays the speech that opens a quest, one line per press. LateInit loads the lines by their
 * group, shows the speaker and the first line, and starts a routine that watches the character.
 * Next and Prev share one path, which shows a further line or, after the last, announces the quest
 * and closes; Skip goes straight to that end. The member shown_ counts the lines already shown and
 * so is also the index of the next one.
 */
#include "client/ui/quest/UIQuestDirectPanel.h"

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/net/NetData.h"
#include "client/net/events/QuestEvents.h"
#include "client/net/protocol/characters.h"
#include "client/net/requests/CombatRequests.h"
#include "client/ui/frame/Sprites.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/layout/Hints.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/core/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

constexpr uint32_t kSkipText = 91245002;

static UiBox speech() {
    using namespace hint;
    const UiBox talk =
        label("NpcTalkLabel").font(theme::largeFont).lines(3).with<Typewriter>([](Typewriter& writer) {
            writer.charactersPerSecond = 40;
        });
    return row({texture("NpcTexture").size(190, 190),
                column({heading("NpcNameLabel").left(), divider(), talk}),
                iconButton("NextButton", theme::rightArrow)})
        .pad(theme::margin, theme::wideGap)
        .gap(theme::margin)
        .look(theme::window);
}

SCREEN(UIQuestDirectPanel, "Popup/Quest/UIQuestDirectPanel")
HINTS(UIQuestDirectPanel, depth(30), shade("NextButton2").tint({0, 0, 0, 0.35f}),
      anchored("Anchor_B", Pivot::Bottom, {speech().width(1100)}).pad(theme::margin),
      anchored("Anchor_TR", Pivot::TopRight, {button("SkipButton", kSkipText)}).pad(theme::margin))

void UIQuestDirectPanel::Init() {
    // NextButton2 is the shade behind the window, so a press beside the speech moves it on as
    // well.
    for (const auto& button : {NextButton, NextButton2})
        onClick(button, bind<&UIQuestDirectPanel::OnEventNextButton>(this));
    onClick(SkipButton, bind(this, [this] {
                Close();
                DirectEnd();
            }));
}

void UIQuestDirectPanel::LateInit() {
    UIBasePanel::LateInit();
    if (parameters.empty()) return;
    DirectInfos = LowDataMgr::GetQuestDirectInfo(at(parameters, 0).get<uint32_t>());
    QuestTid = at(parameters, 1).get<uint32_t>();
    // The count starts again on each opening that has arguments, or a new speech would begin at
    // the place where the last one stopped.
    shown_ = 0;
    // ShowSpeaker and ShowNextLine both read the first line, so they must not run on an empty
    // group.
    if (DirectInfos.empty()) return Close();
    ShowSpeaker(*DirectInfos.front());
    ShowNextLine();
    // A routine left from an earlier opening has to end first, or two would run and the old one
    // could close the panel on its own.
    stop(castingCheck_);
    castingCheck_ = start(CastingCheck());
}

PrevReturnType UIQuestDirectPanel::Prev() {
    // Going back counts as a press of Next, with the same pause between lines, and may thus end
    // the speech.
    OnEventNextButton();
    return PrevReturnType::Not;
}

// All lines are those of the first one's speaker.
void UIQuestDirectPanel::ShowSpeaker(const QuestLowData::DirectInfo& line) {
    // 0 shows the button and 1 hides it; a greater value leaves it as it was.
    if (line.PlaySkip <= 1) SkipButton->setActive(line.PlaySkip == 0);
    NpcNameLabel->setText(LowDataMgr::GetLocale(line.Name));
    const std::string file(line.PortraitFile);
    // A "0" in the table means no portrait, just as an empty cell does. The texture then stays as
    // it is.
    if (file.empty() || file == "0") return;
    if (const auto portrait = UIMgr::LoadUITexture(file))
        NpcTexture->texture = portrait;
    else
        Logger::Error("UIQuestDirectPanel.LateInit():Failed to load Npc Texture: " + file);
}

void UIQuestDirectPanel::ShowNextLine() {
    // Needs shown_ below the number of lines; both callers see to that. The count goes up in the
    // same step, so it already includes this line.
    NpcTalkLabel->setText(LowDataMgr::GetLocale(DirectInfos[shown_++]->Speech));
    NpcTalkLabel->object()->get<Typewriter>()->restart();
}

void UIQuestDirectPanel::OnEventNextButton() {
    constexpr double pause = 0.5;
    if (Time::now() < nextClick_) return;
    if (shown_ < DirectInfos.size()) {
        // The pause is set as a line appears, so it protects the last line too: a double press
        // cannot show it and close the panel at once. The first line has no such wait. With three
        // lines, two presses show the rest and a third one ends.
        nextClick_ = Time::now() + pause;
        return ShowNextLine();
    }
    DirectEnd();
    Close();
}

void UIQuestDirectPanel::DirectEnd() {
    // With quest 0 the speech is played for itself, and nobody is told of an acceptance.
    if (!QuestTid) return;
    fire(TutorialUpdateEvent, QuestTid);
    fire(QuestAcceptEvent, QuestTid);
}

// The character neither casts while somebody speaks, nor does the speech go on in another stage.
Routine UIQuestDirectPanel::CastingCheck() {
    const auto stage = [] { return uint32_t(NetData::instance()->MainUserInfo->LastStageId); };
    // The stage at the start is kept in first, and the loop ends as soon as the stored one
    // differs. The check runs twice a second, so the panel may outlast the change by up to half a
    // second.
    for (const uint32_t first = stage(); stage() == first;) {
        if (CharacterMgr::instance()->IsMainPlayerCasting()) {
            // The state is changed on the character here and also passed on through MClient, so
            // that both agree that the casting is over.
            CharacterMgr::instance()->MainPlayerChangeState(UnitState::Idle);
            MClient::ChangeState(UnitState::Idle);
        }
        co_await seconds(0.5f);
    }
    Close();
}

}  // namespace halvard
