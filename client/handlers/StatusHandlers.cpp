/*
 * Carries server notices about stats, HP and MP, buffs and skill use into the client's stores and
 * live units, then fires the events that refresh the screens. Stat lists end up in the
 * dictionaries of NetData, where collection bonuses are computed locally instead of being read
 * from the message. Buff changes share one helper, which picks between the live unit and its
 * stored record. Party notices also update the member lists of the party and the guild raid.
 */
#include <algorithm>

#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/tables/StatInfoLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/cards/CardCollections.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartySeats.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/SkillStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/stats.h"
#include "client/net/protocol/status.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

// Overwrites the stat types that are listed and leaves the others as they were, so a caller that
// wants a full replacement has to clear the dictionary first. If a type is listed twice, the later
// value stays.
void takeStats(NetData::StatusDic& stats, const Records<StatValueInfo>& values) {
    for (const auto& value : values) stats[value->StatType] = value->StatValue;
}

void takeCardStats(eServerContentsOpenFlag points, NetData::StatusDic& pointStats,
                   const Records<StatValueInfo>& pointValues, eServerContentsOpenFlag souls,
                   NetData::StatusDic& soulStats, const Records<StatValueInfo>& soulValues) {
    // The two groups are gated separately and follow different rules. Point stats are merged over
    // the old ones. Soul stats are replaced as a whole, so a bonus missing from the new list
    // disappears, but an empty list keeps what is there.
    if (UIContentsDefineSetting::IsOpenContents(points)) takeStats(pointStats, pointValues);
    if (!UIContentsDefineSetting::IsOpenContents(souls) || soulValues.empty()) return;
    soulStats.clear();
    takeStats(soulStats, soulValues);
}

bool isOnCharacterSheet(uint32_t stat) {
    for (const auto row : StatInfoLowData::CharacterStatInfoInfoList)
        if (row->StatType == stat) return true;
    return false;
}

// Builds the totals anew on each call, from completed collections and from stats shown on the
// character sheet. Equal types add up: rewards of 5 and 3 for one stat give 8.
NetData::StatusDic statsOfCollections(UILogic::eCardType type) {
    NetData::StatusDic stats;
    for (const CardCollection& collection : cardCollections(CardKind::of(type))) {
        if (!collection.isComplete()) continue;
        for (const auto& stat : UIFormula::GetStatInfoDatas(collection.row.RewardOption, false))
            if (isOnCharacterSheet(stat.StatType)) stats[stat.StatType] += float(stat.Value);
    }
    return stats;
}

// Of a party, or of one in a raid.
void mergeMemberBuffs(const auto& party, const NotiBuffToParty& notice) {
    const size_t seat = seatOf(party, notice.ullCuid);
    // Whoever has no seat in this party, or a seat without a buff record, is skipped. The raid
    // loop relies on this, as it offers the notice to one party after another.
    if (seat >= party.PartyPlayerBuffInfoList.size() || !party.PartyPlayerBuffInfoList[seat]) return;
    auto& kept = party.PartyPlayerBuffInfoList[seat]->BuffInfoList;
    for (const auto& buff : notice.listBuffInfo) {
        const auto isSameKind = [&](const auto& other) { return other->BuffTid == buff->BuffTid; };
        // Removal goes by BuffBuid, the single buff, while an active buff is matched by BuffTid,
        // its kind. A new buff of a kind already listed therefore takes the old one's place
        // instead of standing beside it.
        if (!buff->ActiveType)
            std::erase_if(kept, [&](const auto& other) { return other->BuffBuid == buff->BuffBuid; });
        else if (std::ranges::any_of(kept, isSameKind))
            std::ranges::replace_if(kept, isSameKind, buff);
        else
            kept.push_back(buff);
    }
}

// True if one of them is the main character's. Who has not appeared yet gets them with his record.
bool setBuffs(const Records<BuffInfo>& buffs) {
    const auto& own = NetData::instance()->MyUnitInfo;
    bool touchesMain = false;
    for (const auto& buff : buffs) {
        const uint32_t suid = buff->TargetSuid;
        const auto unit = liveUnit(suid);
        if (unit && unit->InitDone) {
            unit->SetBuff(buff);
            touchesMain |= unit->IsMain;
        } else if (auto record = suid == own->Suid ? own : CharacterMgr::instance()->GetUnitInfo(suid)) {
            // Taking out the same BuffBuid first keeps a repeated buff from being listed twice,
            // and it is all that an inactive buff needs.
            removeBy(record->listBuffInfo, &BuffInfo::BuffBuid, buff->BuffBuid);
            if (buff->ActiveType) record->listBuffInfo.push_back(buff);
        }
    }
    return touchesMain;
}

}  // namespace

HANDLER(OnNotiChangeStatus, NotiChangeStatus) {
    using enum eServerContentsOpenFlag;
    const auto net = NetData::instance();
    takeStats(net->PlayerStatusDic, message->listStatValueInfo);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (const auto points = hero ? hero->MyUnitInfo->CurrentHpinfo : nullptr) {
        // A maximum of 0 counts as not told and keeps the old one, whereas a current value of 0 is
        // taken as it is. The stats above are stored even when there is no hero yet.
        if (message->CurrentMaxHp != 0) points->CurrentMaxHp = message->CurrentMaxHp;
        if (message->CurrentMaxMp != 0) points->CurrentMaxMp = message->CurrentMaxMp;
        points->CurrentHp = message->CurrentHp;
        points->CurrentMp = message->CurrentMp;
    }
    takeStats(net->ItemCollectionStatusDic, message->ItemCollectionStatInfo);

    // Assigned as a whole, so a bonus that no longer applies drops out, unlike in the merged
    // dictionaries above.
    net->PolymorphCollectionStatusDic = statsOfCollections(UILogic::eCardType::Polymorph);
    net->PetCollectionStatusDic = statsOfCollections(UILogic::eCardType::Puppet);
    takeCardStats(UIPointPolymorph, net->PolymorphPointStatusDic, message->PolymorphPointStatInfo,
                  UISoulPolymorph, net->PolymorphSoulStatusDic, message->PolymorphSoulStatInfo);
    takeCardStats(UIPointPet, net->PetPointStatusDic, message->PetPointStatInfo, UISoulPet,
                  net->PetSoulStatusDic, message->PetSoulStatInfo);
    fire(UpdateStatus, BuffUpdateEvent);
}

HANDLER(OnNotiChangeUnitStatus, NotiChangeUnitStatus) {
    const auto unit = liveUnit(message->Suid);
    if (!unit) return;
    auto take = [](Opt<float>& speed, float told) {
        // Negative, huge and NaN speeds fail this test, and the unit keeps its former speed.
        if (told >= 0 && told < 1e9f) speed = told;
    };
    take(unit->MyUnitInfo->AttackSpeed, message->TotalAttackSpeed);
    take(unit->MyUnitInfo->MoveSpeed, message->TotalMoveSpeed);
}

HANDLER(OnNotiChangeBuff, NotiChangeBuff) {
    // Both calls finish before the results are combined. Written directly into the condition, a
    // gain for the main character would short-circuit the || and the lost buffs would never be
    // processed.
    const bool hasGained = setBuffs(message->AddBuffInfo), hasLost = setBuffs(message->DeleteBuffInfo);
    if (hasGained || hasLost) fire(UpdateStatus, BuffUpdateEvent);
}

HANDLER(OnBuffToParty, NotiBuffToParty) {
    if (const auto party = PartyStore::instance()->m_PartyInfo) mergeMemberBuffs(*party, *message);
    if (const auto raid = GuildStore::instance()->m_sGuildRaidInfo)
        for (const auto& party : raid->sGuildRaidPartyInfoList) mergeMemberBuffs(*party, *message);
    // The lists above belong to the party display; this brings the same buffs to the units
    // themselves.
    setBuffs(message->listBuffInfo);
    fire(BuffPartyUpdateEvent);
}

HANDLER(OnNotiFastUseBuffInfo, NotiFastUseBuffInfo) {
    if (const auto unit = usableUnit(message->Suid); unit && message->SkillTid.has())
        unit->animation.PlayInstantSkill(message->SkillTid);
}

HANDLER(OnNotiUseSkill, NotiUseSkill) {
    constexpr uint32_t firstDamageType = 101, lastDamageType = 103;
    for (const auto& use : message->listUseSkillInfo) {
        const auto target = usableUnit(use->TargetSuid);
        // Both bounds are included, so types 101, 102 and 103 deal damage here and other types are
        // passed over. The target must be usable, but the caster may be absent.
        if (target && use->SkillType >= firstDamageType && use->SkillType <= lastDamageType)
            target->TakeDamage(liveUnit(message->CasterSuid), use->TargetCurrentHp, use->SkillValue,
                               use->IsCri, use->IsMiss, 0, 0);
    }
}

HANDLER(OnNotiUseSkillInfo, NotiUseSkillInfo) {
    auto pay = [](auto& points, int32_t cost) {
        // Raising the points to the cost before subtracting stops the result at 0: 80 points less
        // 50 leave 30, while 30 points less 50 become 50 - 50 = 0. A cost of zero or below changes
        // nothing, so it can't add points.
        if (cost > 0) points = std::max(*points, cost) - cost;
    };
    if (const auto points = NetData::instance()->MyUnitInfo->CurrentHpinfo) {
        pay(points->CurrentMp, message->UseMp);
        pay(points->CurrentHp, message->UseHp);
    }
    const float coolTime = message->SkillCoolTime;
    // An infinite or NaN time is stored as 0, so it can't leave the skill with a cooldown that
    // never runs out.
    GlobalData::instance().CoolTimeData.AddSkillCoolTime(message->SkillTid,
                                                         std::isfinite(coolTime) ? coolTime : 0);
    // A skill that has now been used must not stay in the ready list; the events below come after
    // this so that listeners find it gone.
    std::erase_if(SkillStore::instance()->SkillUseReadyInfos,
                  [&](const auto& ready) { return ready->SkillTid == message->SkillTid; });
    fire(UIQuickSlotUpdateEvent, AddReadyUseSkillSlot, SkillDataUpdateEvent);
}

HANDLER(OnNotiRegen, NotiRegen) {
    const auto& regen = message->listRegeninfo;
    const auto unit = regen ? usableUnit(regen->Suid) : nullptr;
    const auto points = unit ? unit->MyUnitInfo->CurrentHpinfo : nullptr;
    if (!points) return;
    // Capped at the maximum: 95 of 100 with a gain of 10 ends at 100. The saturating sum keeps a
    // huge gain from wrapping round before the cap applies.
    points->CurrentHp = std::min(saturatingAdd(*points->CurrentHp, *regen->RegenHp), *points->CurrentMaxHp);
    points->CurrentMp = std::min(saturatingAdd(*points->CurrentMp, *regen->RegenMp), *points->CurrentMaxMp);
}

HANDLER(OnNotiSkillFailMsg, NotiSkillFailMsg) {
    if (const auto unit = usableUnit(message->Suid)) unit->marks.TakeResist();
}

HANDLER(OnNotiStopAutoPlay, NotiStopAutoPlay) {
    NetData::instance()->SetAutoGameMode(false);
    fire(AutoGameModeUpdate);
}

// Points come with the units' changes, and the client flies projectiles itself.
HANDLER(OnNotiAddHpMp, NotiAddHpMp) {}
HANDLER(OnNotiProjectTile, NotiProjectTile) {}
HANDLER(OnProjectTileTargetPosInfo, NotiProjectTileTargetPosInfo) {}
HANDLER(OnProjectTileDestroy, NotiProjectTileDestroy) {}

}  // namespace halvard
