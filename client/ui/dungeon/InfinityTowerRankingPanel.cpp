/*
 * Shows the best places of the tower ranking and, below them, the player's own. LateInit takes
 * both from the ranking store, where they are held apart, so the own row appears whether or not
 * the player is in the list. Rows of the list are filled by Init from the record alone. InitMine
 * takes name, class and guild from the player's own data, because there may be no record. Both
 * share the drawing of guild, floor, time and change of place.
 */
#include "client/ui/dungeon/InfinityTowerRankingPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/shared/Dates.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/ui/frame/Buttons.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/items/ItemPicture.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/logic/ClassIcons.h"
#include "client/ui/ranking/RankIcons.h"
#include "client/ui/widgets/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t rankingTitle = 91320032, emptyText = 91320061;

COMPONENT(InfinityTowerRankingItem)
HINTS(InfinityTowerRankingItem,
      row({stack({label("RankNum_Label").centered().font(theme::largeFont),
                  picture("RankIcon", 44).mayBeEmpty()})
               .size(56),
           row({picture("RankinGapScoreSprite", 18).mayBeEmpty(),
                label("RankGapScoreLabel").font(theme::smallFont)})
               .width(80),
           picture("UserClassIcon_Sprite", 40).mayBeEmpty(),
           row({label("UserName_Label").verbatim(), icon("EnemySprite", "hud_alert", 22)}).fill(),
           stack({picture("GuildIcon_BgSprite", 34).mayBeEmpty(),
                  picture("GuildIcon_Sprite", 34).mayBeEmpty()})
               .size(34),
           note("GuildName_Label").verbatim().width(150),
           column({label("Count_Label").right(), note("ClearTime_Label").right()}).gap(0).width(210)})
          .width(900)
          .pad(12, 6)
          .look(theme::raised))

SCREEN(InfinityTowerRankingPanel, "Popup/Ranking/InfinityTowerRankingPanel")
HINTS(InfinityTowerRankingPanel,
      popup({960, 620},
            {header(title(rankingTitle), "CloseButton1"),
             stack({scroll("View", {list<InfinityTowerRankingItem>("RankingList")}),
                    heading("EmptyLabel", emptyText).centered().tint(theme::dim)})
                 .fill(),
             part("MyRankingItem")},
            "CloseButton2"))

std::string clearDateText(uint32_t text, std::string_view date) {
    // Passes the six parts from year to second in this order, so the text's placeholders must
    // count on it.
    const DateTime at = UILogic::GetDate(date);
    return GetLocale(text, at.year(), at.month(), at.day(), at.hour(), at.minute(), at.second());
}

void InfinityTowerRankingItem::Init(const Rec<InfinityRankingInfo>& place) {
    UILogic::SetPvPRanker(place->ranking, RankIcon, false);
    // Must follow SetPvPRanker, which settles whether the place has an icon. The number is written
    // only where no icon is shown.
    RankNum_Label->setText(RankIcon->object()->activeSelf() ? "" : std::to_string(*place->ranking));
    UserName_Label->setText(place->nick_name);
    showSprite(UserClassIcon_Sprite, UILogic::GetCharacterClassIcon(place->cid, 2));
    ShowGuild(place->guild_icon_id, place->guild_back_id, place->guild_name);
    EnemySprite->setActive(UIGuildHelper::IsAlertGuild(place->guild_gsn));
    ShowClear(place);
}

void InfinityTowerRankingItem::InitMine(const Rec<InfinityRankingInfo>& place) {
    const auto me = NetData::instance()->MainUserInfo;
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // Without a record the rank is 0, which is shown as "-".
    const uint32_t rank = place ? *place->ranking : 0;
    RankIcon->object()->setActive(false);
    RankNum_Label->setText(rank ? std::to_string(rank) : "-");
    UserName_Label->setText(me->NickName);
    showSprite(UserClassIcon_Sprite, UILogic::GetCharacterClassIcon(me->CharacterTid, 2));
    // Without a guild, zeros and an empty name make ShowGuild hide both pictures and clear the
    // text.
    ShowGuild(guild ? *guild->MarkIconId : 0, guild ? *guild->MarkBackId : 0, guild ? *guild->GuildName : "");
    EnemySprite->setActive(false);
    ShowClear(place);
}

// The mark has two layers, emblem and background, and each is hidden by itself when its id is 0.
void InfinityTowerRankingItem::ShowGuild(uint32_t icon, uint32_t back, const std::string& name) {
    GuildIcon_Sprite->object()->setActive(icon != 0);
    GuildIcon_BgSprite->object()->setActive(back != 0);
    UIGuildHelper::SetGuildMark(icon, GuildIcon_Sprite);
    UIGuildHelper::SetGuildMark(back, GuildIcon_BgSprite);
    GuildName_Label->setText(name);
}

void InfinityTowerRankingItem::ShowClear(const Rec<InfinityRankingInfo>& place) {
    constexpr uint32_t floorText = 10005167, dateText = 10005181, isNew = 1;
    Count_Label->setText(place ? GetLocale(floorText, place->floor_num) : "-");
    ClearTime_Label->setText(place ? clearDateText(dateText, place->clear_dt) : "-");
    // The sign is turned round, since a smaller number is a better place: a change of -4 becomes a
    // gap of 4, a rise. It is widened to 64 bits first, so that negating cannot overflow.
    RankingGapSetting(place ? -int64_t(*place->ranking_change_value) : 0,
                      place && place->status_type == isNew);
}

void InfinityTowerRankingItem::RankingGapSetting(int64_t gap, bool isNew) {
    constexpr uint32_t newText = 10005175;
    constexpr int64_t leap = 10;
    // A rise of 10 places or more is shown like a new entry: 12 gives the text for new in gold,
    // without an arrow. A fall has no such limit: -12 gives the down arrow and "12". No change
    // gives a gold "-".
    const bool isLeap = isNew || gap >= leap;
    showSprite(RankinGapScoreSprite, isLeap || gap == 0 ? "" : gap < 0 ? "ranking_down" : "ranking_up");
    RankGapScoreLabel->color = isLeap || gap == 0 ? theme::gold : gap < 0 ? theme::bad : theme::good;
    RankGapScoreLabel->setText(isLeap ? GetLocale(newText) : gap == 0 ? "-" : std::to_string(std::abs(gap)));
}

void InfinityTowerRankingPanel::Init() {
    for (const auto& button : {CloseButton1, CloseButton2})
        onClick(button, eUISoundCommon::Confirm, bind<&InfinityTowerRankingPanel::Close>(this));
}

void InfinityTowerRankingPanel::LateInit() {
    constexpr uint32_t lastShown = 10;
    UIBasePanel::LateInit();
    const auto store = RankingStore::instance();
    // A copy, so that sorting and cutting leave the store's list as it is.
    auto best = store->listInfinityRankingInfo;
    std::ranges::sort(best, {}, [](const auto& place) { return *place->ranking; });
    // Cuts by place and not by count, so players who share a place within the first 10 all stay.
    std::erase_if(best, [](const auto& place) { return place->ranking > lastShown; });
    RankingList->Show(best, &InfinityTowerRankingItem::Init);
    EmptyLabel->setActive(best.empty());
    MyRankingItem->InitMine(store->MyInfinityRankingInfo);
}

}  // namespace halvard
