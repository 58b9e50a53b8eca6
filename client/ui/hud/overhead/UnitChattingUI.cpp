/*
 * Puts a speech bubble, or a name with a portrait, over a unit. For the bubble, Show() cuts and
 * breaks the words, sizes the background to them and sets the moment at which it ends; follow()
 * then either hides it or places it for the given view. The bubble keeps both the unit and the
 * Suid it had when it spoke, so it ends as soon as that object carries another Suid. UnitTalkUI
 * needs no such calls after Show(), as it places itself in its own late frame.
 */
#include "client/ui/hud/overhead/UnitChattingUI.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/net/protocol/units.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/overhead/Overhead.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/widgets/frame/Sprites.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// It grows upwards from the tip of its tail.
SCREEN(UnitChattingUI, "HUD/UnitChattingUI")
HINTS(UnitChattingUI,
      stack({stack("BubbleSprite").look("hud_bubble").size(40, 40).pivot(Pivot::Bottom).moved(0, 28),
             stack("TailLineSprite").look("hud_bubble_tail").size(16, 12).moved(0, 6),
             label("MsgLabel")
                 .font(17)
                 .tint(rgb(32, 36, 52))
                 .grows()
                 .verbatim()
                 .align(Pivot::Bottom)
                 .height(40)
                 .moved(0, 36)}))

std::string bubbleText(std::string_view text, int32_t characters) {
    // With 16 characters, "good morning everyone" becomes "good\nmorning eve...": at the eighth
    // character the last space is at 4, which is not before the quarter mark, so it turns into the
    // break. The seventeenth character ends the text.
    std::string shown;
    int32_t count = 0;
    size_t half = 0;  // of the way to the middle
    for (size_t place = 0, bytes; place < text.size(); place += bytes) {
        bytes = size_t(characterAt(text, place).bytes);
        // Line breaks of the speaker are dropped and not counted, so the one put in below is the
        // only one.
        if (text[place] == '\n') continue;
        if (count == characters) return shown + "...";
        if (count == characters / 4) half = shown.size();
        // The break depends on the limit and not on the length of the text: words shorter than
        // half the limit stay in one line.
        if (count++ == characters / 2 - 1) {
            const size_t space = text[place] == ' ' ? text.npos : shown.rfind(' ');
            // A space in the first quarter would leave a very short first line, so the word is
            // split instead. The test for npos must come first, since replace() throws for such a
            // place.
            space == text.npos || space < half ? shown += '\n' : shown.replace(space, 1, "\n");
        }
        shown += text.substr(place, bytes);
    }
    return shown;
}

void UnitChattingUI::Show(const Ref<Unit>& unit, std::string_view text) {
    constexpr uint32_t longestText = 10000903;
    constexpr double secondsShown = 5;
    constexpr int sides = 12, topAndBottom = 8;
    // A null unit, one that is not usable or an empty text also takes down a bubble that is still
    // showing.
    object()->setActive(unit && unit->Usable() && !text.empty());
    if (!object()->activeSelf()) return;
    OwnerUnit = unit;
    OwnerSuid = unit->Suid;
    ViewTime = Time::now() + secondsShown;
    MsgLabel->setText(bubbleText(text, int32_t(LowDataMgr::GetConfigValue(longestText, INT32_MAX))));
    // This must follow setText(), because the label grows with its text. A label of 100 by 40
    // gives a bubble of 124 by 56.
    BubbleSprite->setSize(MsgLabel->width() + 2 * sides, MsgLabel->height() + 2 * topAndBottom);
}

bool UnitChattingUI::isContainsOwner(const Ref<Unit>& unit) const {
    return object()->activeSelf() && OwnerUnit == unit;
}

void UnitChattingUI::follow(const OverheadView& view, float lift) {
    if (!OwnerUnit || !OwnerUnit->TalkUsable() || OwnerUnit->Suid != OwnerSuid || Time::now() > ViewTime)
        return object()->setActive(false);
    const auto plate = OwnerUnit->marks.plate();
    // A hidden plate keeps its last top(), so it counts only while it is active.
    const float clearOfName = plate && plate->object()->activeSelf() ? plate->top() : 0;
    view.place(*object(), *OwnerUnit, heightOf(*OwnerUnit), {0, lift + clearOfName + 2});
}

SCREEN(UnitTalkUI, "HUD/UnitTalkUI")
HINTS(UnitTalkUI,
      column({picture("NpcIconSprite", 48).hidden(), hudLabel("NameLabel", 18).centered().verbatim()})
          .centered()
          .width(240))

void UnitTalkUI::Show(const Ref<Unit>& unit) {
    OwnerUnit = unit;
    const auto npc = unit->isNpc() ? LowDataMgr::GetNpcInfoInfo(unit->MyUnitInfo->Cid) : nullptr;
    std::string name = unit->MyUnitInfo->NickName;
    // The portrait is for an NPC without a nickname. This has to be decided before the next lines
    // fill in the name from the tables.
    NpcIconSprite->object()->setActive(name.empty() && npc &&
                                       UIMgr::SetSprite(NpcIconSprite, npc->NpcModelIcon));
    if (name.empty() && npc) name = GetLocale(npc->NpcName);
    if (name.empty() && unit->monster) name = GetLocale(unit->monster->Name);
    NameLabel->setText(name);
    object()->setActive(true);
}

void UnitTalkUI::onLateFrame() {
    if (!OwnerUnit || !OwnerUnit->TalkUsable()) return object()->setActive(false);
    // A view holds the camera of one frame, so a new one is made here each time.
    OverheadView().place(*object(), *OwnerUnit, heightOf(*OwnerUnit));
}

}  // namespace halvard
