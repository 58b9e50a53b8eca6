/*
 * Fills two rune widgets with what their callers pass in and lays out their default templates. One
 * puts a spell's symbol over the background of its piece. The other looks up the set of a rune and
 * writes its name and bonuses into a row. Neither widget keeps the values it was given, so a
 * change shows only after another call.
 */
#include "client/widgets/items/UIRuneIcon.h"

#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIRuneIcon, "Common/UIRuneIcon")
HINTS(
    UIRuneIcon,
    stack({stack("PieceSprite").with<Sprite>().over(), stack("SpellSprite").with<Sprite>().over()}).size(74))

void UIRuneIcon::Init(uint32_t grade, uint32_t piece, std::string_view spell) {
    object()->setActive(grade != 0 && piece != 0);
    // The "0" is fixed text: piece 3 gives "rune_bg_03". This also runs when the icon has just
    // been hidden.
    showSprite(PieceSprite, "rune_bg_0" + std::to_string(piece));
    showSprite(SpellSprite, spell);
}

SCREEN(UIWorldMapIconRune, "Common/UIWorldMapIconRune")
HINTS(UIWorldMapIconRune, row({rowGround(),
                               stack({stack("SetRuneObject", {picture("RuneSetSprite", 52)}),
                                      icon("AllRuneObject", "rune_all", 44)}),
                               label("NameLabel").font(theme::smallFont).lines(2), highlight("Selectobject")})
                              .width(380)
                              .pad(8, 4)
                              .look(theme::raised))

void UIWorldMapIconRune::SetData(uint32_t runeTid, int32_t index, bool isAllRunes, bool isSelected) {
    // Exactly one of the two objects ends up active: index 0 with isAllRunes shows AllRuneObject,
    // and other combinations show SetRuneObject.
    AllRuneObject->setActive(index == 0 && isAllRunes);
    SetRuneObject->setActive(!AllRuneObject->activeSelf());
    const auto rune = LowDataMgr::GetSoulInfoInfo(runeTid);
    std::string bonuses;
    if (rune)
        for (auto bonus : LowDataMgr::GetSoulSetOptionInfo(rune->SetID))
            bonuses +=
                (bonuses.empty() ? "" : " , ") + UIFormula::GetStatStr(bonus->StatType, bonus->StatValue);
    // Bonuses can only be filled when the rune was found, so this flag also guards the uses of
    // rune below. A rune whose set has no bonuses leaves the row blank too, and it is never
    // highlighted.
    const bool isKnown = !bonuses.empty();
    showSprite(RuneSetSprite, isKnown ? rune->Icon : "");
    NameLabel->setText(isKnown ? "[ffbd5e]" + GetLocale(rune->SetName) + "[-]\n" + bonuses : "");
    Selectobject->setActive(isKnown && isSelected);
}

}  // namespace halvard
