#pragma once

// The face and hair of a character that is being made, among the rows of its race.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

// Styles and colours count from 1. A choice for which the table has no row changes no row.
class Appearance {
public:
    enum class Part { Face, Hair };
    using Style = Row<CharacterLowData::CharacterCustomizingInfo>;

    explicit Appearance(uint32_t classTid = 0);  // the first of everything

    uint32_t SelectHairTid = 1000001, SelectFaceTid = 1010101;
    uint32_t SelectHairColor = 1;

    void choose(Part part, uint32_t style);  // a hair that is made for one face changes with the face
    void dye(uint32_t color);

    uint32_t chosen(Part part) const;                                 // 0 without a row
    Style find(Part part, uint32_t style, uint32_t color = 0) const;  // 0 is any colour

private:
    uint32_t race_ = 0;
};

}  // namespace halvard
