/*
 * Fills the two listing pages with lines from UIFormula. Both hand their source and two titles to
 * showSections, which builds a single list of rows; StateType tells a row whether it is a title, a
 * rune or a plain stat. The pages are filled again on the events they register for in onWake.
 */
#include "client/ui/character/StatListPages.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/ui/character/CharacterSheet.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

using UIFormula::SheetLines;

UiBox lineList() {
    return hint::scroll("View", {hint::list<UICommonNameValueItemRune>("SimpleList")});
}

// Two sections, each under its title; one without lines is left out. Tells whether there are any.
bool showSections(UISimpleList& list, SheetLines (*linesOf)(int32_t section), const uint32_t (&titles)[2]) {
    SheetLines all;
    // The sources number their sections from 1, the titles are indexed from 0.
    for (int32_t section : {1, 2}) {
        const SheetLines lines = linesOf(section);
        if (lines.empty()) continue;
        all.push_back({GetLocale(titles[section - 1]), "", UICommonNameValueItemRune::title});
        all.insert(all.end(), lines.begin(), lines.end());
    }
    // Shown even when nothing was found, so that lines from an earlier filling do not remain.
    list.Show(all, &UICommonNameValueItemRune::SetData);
    return !all.empty();
}

}  // namespace

SCREEN(UICommonNameValueItemRune, "Common/UICommonNameValueItemRune")
HINTS(UICommonNameValueItemRune,
      stack({picture("RuneSprite", 26).at(Pivot::Right),
             row({label("NameLabel").font(17).fill(2), label("ValueLabel").font(17).right().fill()})})
          .height(30)
          .pad(4, 0))

void UICommonNameValueItemRune::SetData(const Data& data) {
    // The value of title is not 0 either, so it has to be excluded here, or a title would look for
    // a rune symbol.
    const bool isRune = data.StateType != 0 && data.StateType != title;
    UICommonNameValueItem::SetData(data);
    // Set after the base class has filled the row, so this colour stands. Titles and runes are
    // gold, plain stats are not.
    SetNameColor(data.StateType ? theme::gold : theme::plain);
    // Set in both cases, so a row that showed a rune before does not keep its symbol.
    RuneSprite->object()->setActive(isRune);
    // The slot is part of the sprite's name: 3 gives inven_rune_3.
    if (isRune) UIMgr::SetSprite(RuneSprite, "inven_rune_" + std::to_string(data.StateType));
}

COMPONENT(UICharacterInfoStatGroup_StatDetail)
HINTS(UICharacterInfoStatGroup_StatDetail, lineList())

void UICharacterInfoStatGroup_StatDetail::onWake() {
    onEvent<&UICharacterInfoStatGroup_StatDetail::Refresh>(this, UpdateStatus);
}

void UICharacterInfoStatGroup_StatDetail::Refresh() {
    showSections(*SimpleList, UIFormula::GetCharacterInfoDetailStat, {10000583, 10000584});
}

COMPONENT(UICharacterInfoStatGroup_RuneDetail)
HINTS(UICharacterInfoStatGroup_RuneDetail, lineList(), paragraph("EmptyObject", 91230007).at(Pivot::Center))

void UICharacterInfoStatGroup_RuneDetail::onWake() {
    // Another preset can mean other worn runes, so its event counts as well as a change of the
    // runes themselves.
    onEvent<&UICharacterInfoStatGroup_RuneDetail::Refresh>(this, RuneDataUpdateEvent, PresetUpdateEvent);
}

void UICharacterInfoStatGroup_RuneDetail::Refresh() {
    // The text for an empty page appears just when neither section has lines.
    EmptyObject->setActive(
        !showSections(*SimpleList, UIFormula::GetRuneInfoDetailStat, {10000055, 10000056}));
}

}  // namespace halvard
