#pragma once

// All guilds by rank, and below them the player's own.

#include "client/game/rules/guild/GuildEntry.h"
#include "client/ui/guild/GuildCard.h"
#include "client/ui/guild/window/UIGuildGroup_Base.h"

namespace halvard {

class Grid;
class GuildSearchBox;
class ScrollView;
class UIPaging;

class UIGuildGroup_RankItem : public GuildCard {
public:
    Ref<Label> RankChangeStateLabel;  // since the ranking before
    FIELDS(UIGuildGroup_RankItem, RankChangeStateLabel)

    void Init(const GuildEntry& guild);
};

class UIGuildGroup_Rank : public UIGuildGroup_Base {
public:
    Ref<GuildSearchBox> Search;
    Ref<UIGuildGroup_RankItem> MyRankItem;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIGuildGroup_Rank, Search, MyRankItem, ScrollView, Grid)

    void Init() override;
    void Refresh() override;
    void OnChange(bool inFlag) override;

private:
    void CreateGuildRank();
    void Show(const std::vector<GuildEntry>& guilds);

    std::vector<GuildEntry> ranking_;  // as it came last
    double RankInfoCoolTime = 0;       // engine time until which it is not asked for again
    Ref<UIPaging> ScrollPaging;
};

}  // namespace halvard
