/*
 * Keeps a chosen face and hair as row ids and looks up a matching row for each new choice.
 */
#include "client/game/rules/login/Appearance.h"

#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"

namespace halvard {

Appearance::Appearance(uint32_t classTid) {
    // The race has to be known before the first choice, since find searches only its rows.
    if (const auto character = LowDataMgr::GetCharacterInfo(classTid)) race_ = character->RaceType;
    choose(Part::Face, 1);
    choose(Part::Hair, 1);
}

void Appearance::choose(Part part, uint32_t style) {
    if (part == Part::Hair) {
        if (const auto hair = find(part, style, SelectHairColor)) SelectHairTid = hair->TID;
    } else if (const auto face = find(part, style)) {
        SelectFaceTid = face->TID;
        // The hair's own row may belong to the old face, so the same style is looked up again for
        // the new one.
        const auto hair = LowDataMgr::GetCharacterCustomizingInfo(SelectHairTid);
        if (hair && hair->ConditionFaceID) choose(Part::Hair, hair->PartsOrder);
    }
}

void Appearance::dye(uint32_t color) {
    SelectHairColor = color;
    // Looks for the present style in the new colour; without such a row the hair stays, though
    // SelectHairColor has changed.
    choose(Part::Hair, chosen(Part::Hair));
}

uint32_t Appearance::chosen(Part part) const {
    const auto row =
        LowDataMgr::GetCharacterCustomizingInfo(part == Part::Face ? SelectFaceTid : SelectHairTid);
    return row ? row->PartsOrder : 0;
}

Appearance::Style Appearance::find(Part part, uint32_t style, uint32_t color) const {
    for (const Style row : LowDataMgr::GetCharacterCustomizingInfo_PartsOrder(race_, style)) {
        // A ConditionFaceID of 0 fits every face.
        const bool fitsFace = !row->ConditionFaceID || row->ConditionFaceID == SelectFaceTid;
        if (Part(row->PartsType) == part && fitsFace && (!color || row->HairColorNum == color)) return row;
    }
    return {};
}

}  // namespace halvard
