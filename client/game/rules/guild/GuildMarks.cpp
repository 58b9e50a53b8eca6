/*
 * Splits the table of guild marks into front icons and backgrounds and decides which of them the
 * guild may use. A mark is open when the guild's level and the mark's item both allow it.
 */
#include "client/game/rules/guild/GuildMarks.h"

#include "client/data/tables/GuildLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/GuildStore.h"

namespace halvard::UIGuildHelper {

using Mark = GuildLowData::GuildMarkInfo;

GuildMarkType typeOf(const Mark& mark) {
    return mark.GuildMarkType ? GuildMarkType::BackgroundIcon : GuildMarkType::FrontIcon;
}

std::vector<Row<Mark>> marksOf(GuildMarkType type) {
    std::vector<Row<Mark>> marks;
    for (auto mark : GuildLowData::GuildMarkInfoList)
        if (typeOf(*mark) == type) marks.push_back(mark);
    return marks;
}

bool hasMarkItem(const Mark& mark) {
    // The entries are compared with MarkOpenItem, so they stand for items, not for marks.
    const auto& unlocked = GuildStore::instance()->listAddGuildMarkId;
    return mark.MarkOpenItem == 0 || std::ranges::find(unlocked, mark.MarkOpenItem) != unlocked.end();
}

bool isMarkOpen(const Mark& mark) {
    // Level 0 counts as 1, which opens marks with a MarkOpenLv of 1.
    return std::max(GetGuildLevel(), 1u) >= mark.MarkOpenLv && hasMarkItem(mark);
}

}  // namespace halvard::UIGuildHelper
