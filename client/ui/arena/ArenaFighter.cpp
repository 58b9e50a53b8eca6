/*
 * Fills in a fighter's name, portrait, condition, health and result from table rows and from
 * values the caller passes. A screen may lay out just some of the parts, so each is checked before
 * use. The free functions serve screens that need a name or its colour without the component.
 */
#include "client/ui/arena/ArenaFighter.h"

#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(ArenaFighter)
HINTS(ArenaFighter, absent({"NameLabel", "PerLabel", "ResultLabel", "Portrait", "ConditionSprite", "HpSprite",
                            "DecoSprite"}))

void ArenaFighter::Show(uint32_t monster, uint32_t color, uint32_t condition) {
    if (NameLabel) NameLabel->setText(fighterName(monster));
    const auto look = LowDataMgr::GetMonsterWarMaterialInfoForColorID(color);
    // The order matters: color_ changes only when there is a portrait and a row to show, and a
    // repeated colour loads no texture again. As color_ starts at 0, a first call with colour 0
    // loads none either.
    if (Portrait && look && std::exchange(color_, color) != color)
        if (const auto picture = UIMgr::LoadUITexture(look->BattlePortrait)) Portrait->texture = picture;
    if (const auto row = LowDataMgr::GetMonaterBattleConditionInfo(condition); row && ConditionSprite)
        UIMgr::SetSprite(ConditionSprite, row->BattleMonsterConditionIcon);
}

// The two values are passed separately, so the caller decides how the bar and the rounded number
// agree.
void ArenaFighter::ShowHealth(float part, int32_t percent) {
    if (HpSprite) HpSprite->setFill(part);
    if (PerLabel) PerLabel->setText(std::to_string(percent) + "%");
}

void ArenaFighter::ShowResult(bool hasWon) {
    constexpr Color winner = rgb(255, 216, 0), loser = rgb(120, 120, 120);
    if (DecoSprite) DecoSprite->setActive(hasWon);
    if (!ResultLabel) return;
    ResultLabel->setText(hasWon ? "WIN" : "LOSE");
    ResultLabel->color = hasWon ? winner : loser;
}

std::string fighterName(uint32_t monster) {
    const auto row = LowDataMgr::GetWarMonsterInfoInfo(monster);
    return row ? GetLocale(row->Name) : "";
}

Color fighterNameColor(uint32_t color) {
    const auto row = LowDataMgr::GetBattleMonsterMaterialInfo(color);
    const auto parts = row ? row->MaterialRGB.ids() : std::vector<uint32_t>();
    // Fewer than three components, as with a missing row, give the default colour rather than a
    // read past the end.
    return parts.size() < 3 ? Color() : rgb(int(parts[0]), int(parts[1]), int(parts[2]));
}

}  // namespace halvard
