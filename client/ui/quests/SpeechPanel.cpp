/*
 * Plays a speech one line at a time for the panels derived from it. speak stores the lines and
 * shows the first; after that the button, the shade and the back key all go through Next, which
 * shows another line or, after the last, calls finish. The skip button calls finish directly.
 * shown_ keeps the place in the speech, and nextClick_ holds back presses that follow too quickly.
 */
#include "client/ui/quests/SpeechPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/QuestLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/core/Log.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static UiBox speechBox() {
    using namespace hint;
    const UiBox talk =
        label("NpcTalkLabel").font(theme::largeFont).lines(3).with<Typewriter>([](Typewriter& writer) {
            // A line of 80 characters takes two seconds to appear.
            writer.charactersPerSecond = 40;
        });
    const UiBox text =
        column({row({heading("NpcNameLabel"), note("NpcJobLabel").right()}).height(40), divider(), talk});
    // One tap too many on the button falls between the buttons of the HUD.
    return row({text.fill(), roundButton("NextButton", theme::rightArrow),
                texture("NpcTexture").size(190, 190)})
        .pad(theme::margin, theme::wideGap)
        .gap(theme::margin)
        .look(theme::window)
        .width(1100);
}

HINTS(SpeechPanel, depth(30), shade("NextSprite"),
      anchored("Anchor_B", Pivot::Bottom, {speechBox()}).pad(theme::margin),
      anchored("Anchor_TR", Pivot::TopRight, {button("SkipButton", 91245002)}).pad(theme::margin))

void SpeechPanel::Init() {
    IsNotOpenSleepPanel = true;  // it would lie over the sleeping screen
    for (const auto& button : {NextButton, NextSprite}) onClick(button, bind<&SpeechPanel::Next>(this));
    onClick(SkipButton, bind<&SpeechPanel::finish>(this));
}

// Goes through Next, so the back key keeps the same pause between presses and can also end the
// speech.
PrevReturnType SpeechPanel::Prev() {
    Next();
    return PrevReturnType::Not;
}

bool SpeechPanel::speak(Rows<QuestLowData::DirectInfo> lines) {
    DirectInfos = lines;
    shown_ = 0;
    nextClick_ = 0;
    // finish is not called for an empty speech, so the caller has to act on the false.
    if (lines.empty()) return false;
    // 0 shows the button and 1 hides it; a larger value leaves it as it was.
    if (lines.front()->PlaySkip <= 1) SkipButton->setActive(lines.front()->PlaySkip == 0);
    // Needed here because showNextLine sets the speaker only if changesSpeaker_ is on and the line
    // has a name.
    showSpeaker(*lines.front());
    showNextLine();
    return true;
}

void SpeechPanel::Next() {
    constexpr double pause = 0.5;
    // Of presses at 10.0, 10.3 and 10.6 seconds the first and third count, as an ignored press
    // does not lengthen the pause.
    if (Time::now() < nextClick_) return;
    nextClick_ = Time::now() + pause;
    // With three lines, speak shows the first, two presses show the others, and the third press
    // finishes.
    shown_ < DirectInfos.size() ? showNextLine() : finish();
}

void SpeechPanel::showNextLine() {
    const QuestLowData::DirectInfo& line = *DirectInfos[shown_++];
    // A line without a name stays with the speaker before it.
    if (changesSpeaker_ && line.Name) showSpeaker(line);
    NpcTalkLabel->setText(GetLocale(line.Speech));
    NpcTalkLabel->object()->get<Typewriter>()->restart();
}

void SpeechPanel::showSpeaker(const QuestLowData::DirectInfo& line) {
    const std::string file(line.PortraitFile);
    const bool hasPortrait = !file.empty() && file != "0";
    NpcNameLabel->setText(GetLocale(line.Name));
    NpcTexture->texture = hasPortrait ? UIMgr::LoadUITexture(file) : nullptr;
    // Hidden both when there is no portrait and when loading it failed; only the failure is
    // logged.
    NpcTexture->object()->setActive(bool(NpcTexture->texture));
    if (hasPortrait && !NpcTexture->texture)
        logError(std::string(type().name) + ".LateInit():Failed to load Npc Texture: " + file);
}

}  // namespace halvard
