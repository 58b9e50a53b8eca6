/*
 * Builds the texts that monster plates show to testers: the stats that a monster has and its
 * distance from the main character. One preference on the device switches both texts, and both are
 * empty while it is off. The stats are read through the layout of the monster table: columns are
 * found by name, then walked in table order and read by offset.
 */
#include "client/ui/commands/TestMonsterStatUI.h"

#include <glm/geometric.hpp>

#include "client/data/tables/MonsterLowData.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

constexpr std::string_view viewKey = "CheatKeyMonsterNameView";

// Those columns of a monster that only the server reckons with: the first and the last of each stretch.
constexpr std::pair<std::string_view, std::string_view> statColumns[] = {{"Exp", "Exp"},
                                                                         {"MeleeWeaponAttack", "AttackSpeed"},
                                                                         {"MaxHealthPoint", "ManaRegenPoint"},
                                                                         {"MeleeAccuracy", "SkillResist"}};

// Reads a List cell as custom data and any other cell as a 32-bit unsigned number. A zero or a
// list that is not valid gives an empty text, which MonsterName leaves out.
std::string cellText(const MonsterLowData::MonsterInfo& row, const Column& column) {
    const auto* cell = reinterpret_cast<const std::byte*>(&row) + column.offset;
    if (column.type == CellType::List) {
        const auto& list = *reinterpret_cast<const JsonCustomData*>(cell);
        return list.IsVaild() ? std::string(list.ToString()) : "";
    }
    const uint32_t number = *reinterpret_cast<const uint32_t*>(cell);
    return number ? std::to_string(number) : "";
}

}  // namespace

bool TestMonsterStatUI::isViewMonsterName() {
    return preferences().getInt(viewKey) != 0;
}

void TestMonsterStatUI::viewMonsterName(bool on) {
    preferences().setInt(viewKey, on);
}

std::string TestMonsterStatUI::MonsterName(const Unit& monster) {
    std::string text;
    if (!monster.monster || !isViewMonsterName()) return text;
    const auto columns = MonsterLowData::MonsterInfoList.layout().columns;
    for (const auto& [first, last] : statColumns) {
        // The walk stops at the last name, so both names must be in the layout, in this order. For
        // Exp, first and last are the same, and one column is read.
        auto column = std::ranges::find(columns, first, &Column::field);
        for (bool isLast = false; !isLast; ++column) {
            isLast = column->field() == last;
            if (const std::string value = cellText(*monster.monster, *column); !value.empty())
                text += formatText("{0} {1}\n", column->field(), value);
        }
    }
    return text;
}

std::string TestMonsterStatUI::MonsterDistance(const Unit& monster) {
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || !isViewMonsterName()) return {};
    // Height is left out: 3 along x, 4 along z and 7 up make "5.0 m".
    const Vec3 way = monster.position() - hero->position();
    return formatText("{0:N1} m\n", std::hypot(way.x, way.z));
}

}  // namespace halvard
