/*
 * Works out what a unit's plate says as a plain value, from the unit, the tables, the stores and
 * the settings, without touching a widget. nameplateOf picks the builder by the kind of unit; what
 * is neither player nor NPC is treated as a monster, holy things included. A field left at its
 * default means that there is nothing to show, so a missing table row gives an empty plate.
 * Nothing is remembered between calls, so the caller has to ask again when a name, a guild, a
 * setting or the target changes.
 */
#include "client/ui/hud/overhead/Nameplate.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/texts/MonsterTexts.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/relics.h"
#include "client/net/protocol/units.h"
#include "client/ui/hud/NameColors.h"
#include "client/ui/pvp/Tendency.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

std::string textOrNone(uint32_t id) {
    return id ? GetLocale(id) : "";
}

bool isInMyGroup(uint64_t cuid) {
    // The own party is asked first, then all parties of the guild raid. A cuid of 0 is not looked
    // for in the raid, where it could match an entry without a player.
    if (PartyStore::instance()->member(cuid)) return true;
    const auto raid = GuildStore::instance()->m_sGuildRaidInfo;
    return raid && cuid != 0 && std::ranges::any_of(raid->sGuildRaidPartyInfoList, [=](const auto& party) {
               return bool(findBy(party->PartyPlayerInfoList, &PartyPlayerInfo::Cuid, cuid));
           });
}

void addGuild(Nameplate& plate, const Unit& player, bool isTarget) {
    if (player.IsMain) {
        // The own guild comes from GuildStore, that of others from the data of their unit. The
        // setting hides the own one even when the character is the target.
        const auto guild = GuildStore::instance()->m_GuildInfo;
        if (!guild || guild->GuildGsn == 0u || get(Setting::CharacterBtn2)) return;
        plate.title = guild->GuildName;
        plate.emblem = guild->MarkIconId, plate.emblemBack = guild->MarkBackId;
        return;
    }
    const UnitInfo& info = *player.MyUnitInfo;
    plate.title = info.GuildName;
    if (plate.title.empty() || (get(Setting::CharacterBtn4) && !isTarget)) return;
    plate.isAlertGuild = UIGuildHelper::IsAlertGuild(plate.title);
    // The emblem is for the target and for members of the own guild; an alert guild gets none, nor
    // does anyone on an inter server.
    if (!plate.isAlertGuild && !UILogic::IsInterServer() &&
        (isTarget || UIGuildHelper::IsMyGuild(plate.title)))
        plate.emblem = info.GuildIconId, plate.emblemBack = info.GuildBackId;
}

Nameplate playerPlate(const Unit& player, bool isTarget) {
    const UnitInfo& info = *player.MyUnitInfo;
    Nameplate plate{.font = player.IsMain ? 19 : 17,
                    .nameColor = playerNameColor(player),
                    .bracketColor = UILogic::PlayerNameUIWingColor,
                    .hasBars = player.IsMain || isInMyGroup(info.Cuid)};
    addGuild(plate, player, isTarget);
    // Only the name is left out here; the guild, the colours and the bars are already set. Being
    // the target overrides the setting, for the main character too.
    if (!isTarget && get(player.IsMain ? Setting::CharacterBtn2 : Setting::CharacterBtn4)) return plate;
    plate.name = info.NickName;
    if (!UILogic::IsInterServer()) return plate;
    // Before the server's number is added, so that this works on the bare name; the result then
    // reads like "(S3) Name".
    if (!player.IsMain) plate.name = UIPVPHelper::GetPrisonTargetNameStr(plate.name, info.iTendency);
    plate.name = formatText("(S{0}) {1}", info.ServerChannelID, plate.name);
    return plate;
}

Nameplate monsterPlate(const Unit& monster) {
    const auto row = monster.monster;
    if (!row) return {};
    const bool isBoss = UILogic::isBossGrade(row->MonsterGrade);
    Nameplate plate{
        .name = textOrNone(row->Name),
        .title = textOrNone(row->Title),
        .nameColor = UILogic::MonsterNameUIColor,
        .titleColor = UILogic::MonsterNameUIColor,
        .bracketColor = isBoss ? UILogic::MonsterBossNameUIWingColor : UILogic::MonsterNameUIWingColor,
        .isBoss = isBoss,
        .hasBars = row->StateBarView || monster.isHolything()};
    // Only holy things are looked up, by the id of their monster row.
    const auto relic =
        monster.isHolything() ? LowDataMgr::GetHolyThingInfoInfoByMonsterCid(row->TID) : nullptr;
    const auto held = relic ? RelicStore::instance()->GetHolyThingInfo(relic->TID) : nullptr;
    // A guild_gsn of 0 means that no guild holds it, and the title from the table stays.
    if (held && held->guild_gsn != 0u) {
        plate.title = held->guild_name;
        // Back to the default, as for the guild of a player, instead of the monster colour set
        // above.
        plate.titleColor = {};
        plate.emblem = held->mark_icon_id, plate.emblemBack = held->mark_back_id;
    }
    return plate;
}

Nameplate npcPlate(const Unit& npc) {
    const auto row = LowDataMgr::GetNpcInfoInfo(npc.MyUnitInfo->Cid);
    if (!row) return {};
    // The setting takes away the name and the title; the quest mark and the portrait stay.
    const bool isNamed = !get(Setting::CharacterBtn5);
    // "None" is the table's word for no portrait. The portrait is a view and not a copy, so the
    // row's text must outlive the plate.
    return {.name = isNamed ? textOrNone(row->NpcName) : "",
            .title = isNamed ? textOrNone(row->NpcTitle) : "",
            .font = 18,
            .nameColor = UILogic::NPCNameUIColor,
            .titleColor = UILogic::NPCNameUIColor,
            .hasQuest = isQuestTalker(npc),
            .portrait = row->NpcModelIcon == "None" ? std::string_view() : row->NpcModelIcon};
}

}  // namespace

Nameplate nameplateOf(const Unit& unit, bool isTarget) {
    // Being the target makes a difference for players only.
    return unit.isPlayer() ? playerPlate(unit, isTarget) : unit.isNpc() ? npcPlate(unit) : monsterPlate(unit);
}

Color playerNameColor(const Unit& player) {
    // Active PvP hides the colour of the tendency.
    if (*player.MyUnitInfo->PvpActiveType) return UIConstants::pvpActiveNameColor;
    // The main character's own value is taken from NetData, not from his unit.
    const int32_t tendency =
        player.IsMain ? *NetData::instance()->MainUserInfo->iTendency : *player.MyUnitInfo->iTendency;
    const auto grade = UIPVPHelper::GetTendencyInfo(tendency);
    // A tendency without a grade gives the default colour.
    return grade ? UIPVPHelper::GetTendencyColorType(tendency, grade) : Color{};
}

bool isQuestTalker(const Unit& npc) {
    // Goes by the Cid, so it holds for each NPC that shares it. AreaWatch uses it too, to hold
    // back a portal's offer.
    return bool(UIQuestHelper::GetTalkQuestObjectiveInfo(npc.MyUnitInfo->Cid));
}

}  // namespace halvard
