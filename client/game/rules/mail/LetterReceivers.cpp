/*
 * Builds the rows of receivers for the letter screen. receiversIn reads friends, alert players and
 * alert guilds from the stores, while rankedGuilds works on a ranking that the caller passes in.
 * Players stay in stored order and guilds are sorted by rank.
 */
#include "client/game/rules/mail/LetterReceivers.h"

#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_records.h"

namespace halvard {

std::vector<LetterReceiver> receiversIn(ReceiverList list) {
    std::vector<LetterReceiver> receivers;
    const auto addPlayers = [&](const auto& players) {
        for (const auto& player : players)
            if (FriendStore::counts(player))
                receivers.push_back({.Name = player->NickName, .Cid = player->Cid});
    };
    if (list == ReceiverList::Friend) addPlayers(FriendStore::instance()->FriendInfos);
    if (list == ReceiverList::Alert) addPlayers(FriendStore::instance()->AlertUserInfos);
    // GuildRank also leaves here, with an empty list; its rows come from rankedGuilds.
    if (list != ReceiverList::AlertGuild) return receivers;

    for (const auto& guild : GuildStore::instance()->GuildAlertInfos)
        if (guild->state_type == 0)
            receivers.push_back({.Name = guild->GuildName,
                                 .MarkFgId = guild->MarkIconId,
                                 .MarkBgId = guild->MarkBackId,
                                 .Ranking = guild->GuildRanking});
    std::ranges::stable_sort(receivers, {}, &LetterReceiver::Ranking);
    return receivers;
}

std::vector<LetterReceiver> rankedGuilds(const Records<GuildRankingInfo>& ranking) {
    const auto own = GuildStore::instance()->m_GuildInfo;
    std::vector<LetterReceiver> guilds;
    LetterReceiver mine;
    if (own) mine = {.Name = own->GuildName, .MarkFgId = own->MarkIconId, .MarkBgId = own->MarkBackId};
    for (const auto& guild : ranking) {
        // The own guild only lends its rank to the row made above, so it is not listed twice. If
        // the ranking lacks it, the rank stays 0.
        if (own && own->GuildGsn == uint64_t(guild->GuildGsn))
            mine.Ranking = guild->Ranking;
        else
            guilds.push_back({.Name = guild->GuildName,
                              .MarkFgId = guild->BackIconId,
                              .MarkBgId = guild->MarkBackId,
                              .Ranking = guild->Ranking});
    }
    std::ranges::stable_sort(guilds, {}, &LetterReceiver::Ranking);
    // Must follow the sort, which would move it: own rank 5 with others 2 and 1 gives 5, 1, 2.
    if (own) guilds.insert(guilds.begin(), mine);
    return guilds;
}

}  // namespace halvard
