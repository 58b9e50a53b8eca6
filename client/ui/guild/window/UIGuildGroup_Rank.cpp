/*
 * Lists the guilds by rank, with a search box above and the player's own guild below. Opening the
 * tab runs OnChange, which loads the list, and then Refresh, which fills only the player's own
 * row. The last ranking is kept in ranking_, so the list can appear at once while a newer one is
 * on its way.
 */
#include "client/ui/guild/window/UIGuildGroup_Rank.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/guild/GuildSearchBox.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIGuildGroup_RankItem, "Popup/Guild/UIGuildRankGroupItem")
HINTS(UIGuildGroup_RankItem, guildRow({label("RankChangeStateLabel").width(90).right()}))

void UIGuildGroup_RankItem::Init(const GuildEntry& guild) {
    constexpr uint32_t unchanged = 10000633, rose = 10000637, fell = 10000638;
    Show(guild);
    // A smaller number is a better rank, so a negative change is a rise: from 7 to 4 gives -3,
    // shown as risen by 3. A previous rank of 0 means there is nothing to compare with and counts
    // as unchanged.
    const int64_t change = guild.PrevRank ? int64_t(guild.Ranking) - guild.PrevRank : 0;
    RankChangeStateLabel->setText(change == 0 ? GetLocale(unchanged)
                                              : GetLocale(change < 0 ? rose : fell, std::abs(change)));
}

COMPONENT(UIGuildGroup_Rank)
HINTS(UIGuildGroup_Rank, column({row({space(), part("Search")}).height(52),
                                 well({paging<UIGuildGroup_RankItem>("ScrollView", "Grid")}).fill(),
                                 row({part("MyRankItem")}).pad(10, 0)}))

void UIGuildGroup_Rank::Init() {
    constexpr uint32_t resetPauseRow = 10005001;
    Search->resetPause = float(LowDataMgr::GetConfigValue(resetPauseRow));
    Search->onFound = bind<&UIGuildGroup_Rank::Show>(this);
    Search->onReset = bind<&UIGuildGroup_Rank::CreateGuildRank>(this);
    ScrollPaging =
        UIPagingFBRI::CreatePaging(ScrollView, Grid, "UIGuildRankGroupItem", {.CreateObjCnt = 8}, {});
}

void UIGuildGroup_Rank::Refresh() {
    if (const auto guild = GuildStore::instance()->m_GuildInfo) MyRankItem->Init(GuildEntry(*guild));
}

void UIGuildGroup_Rank::OnChange(bool inFlag) {
    if (!inFlag) return;
    Search->Clear();
    CreateGuildRank();
}

void UIGuildGroup_Rank::CreateGuildRank() {
    constexpr double pause = 10;  // seconds
    Show(ranking_);
    // The pause runs from the answer, not from the request: a ranking that arrives at 100 seconds
    // is not asked for again before 110.
    if (RankInfoCoolTime > Time::now()) return;
    UIGuildHelper::ServerGuildGetTotalRanking(bind(this, [this](const Records<GuildRankingInfo>& guilds) {
        ranking_.clear();
        for (const auto& guild : guilds) ranking_.emplace_back(*guild);
        std::ranges::stable_sort(ranking_, {}, &GuildEntry::Ranking);
        RankInfoCoolTime = Time::now() + pause;
        // A search result on display is not overwritten; the new ranking waits in ranking_ until
        // the list is loaded again.
        if (!Search->hasFound()) Show(ranking_);
    }));
}

void UIGuildGroup_Rank::Show(const std::vector<GuildEntry>& guilds) {
    ScrollPaging->ShowFromStart(guilds, &UIGuildGroup_RankItem::Init);
}

}  // namespace halvard
