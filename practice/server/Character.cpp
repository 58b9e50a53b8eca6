/*
 * Holds what a character owns and can do, and tells its client of changes. Lasting things, such as
 * items, experience and the stage, are written into saved; stats and the Unit's fields for health,
 * attack and speed are derived from it by refreshStats, which has to run again after a change to
 * their sources. gainExp does so by itself when a level is reached. The move to another stage
 * takes two steps: teleport takes the character out and announces the new stage, and the entry
 * follows separately.
 */
#include "practice/server/Character.h"

#include "client/data/ConfigLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/status.h"
#include "client/net/protocol/teleport.h"
#include "practice/server/Arrival.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

Rec<ItemInfo> itemInfo(uint32_t item, uint64_t number) {
    auto info = makeRec<ItemInfo>();
    info->Tid = item;
    info->Cnt = number;
    return info;
}

// The level must be at least 1, since level - 1 is unsigned and would wrap at 0.
Stats baseStats(const CharacterLowData::CharacterInfo& row, const UserInfo& user, uint32_t level) {
    Stats stats = {{UnitStat_Strength, row.Strength + user.StrStat},
                   {UnitStat_Dexterity, row.Dexterity + user.DexStat},
                   {UnitStat_Intelligence, row.Intelligence + user.IntStat},
                   {UnitStat_Constitution, row.Constitution + user.ConStat},
                   {UnitStat_Wisdom, row.Wisdom + user.WisStat},
                   {UnitStat_AttackSpeed, row.AttackSpeed},
                   {UnitStat_MoveSpeed, row.BaseMoveSpeed},
                   {UnitStat_Weight, row.Weight},
                   {UnitStat_PhysicalDefense, level / 2}};
    const auto grown = float(level - 1);
    // With 20 Constitution, coefficients that add up to 15 and level 11, this is 10 * 20 + 10 * 15
    // = 350.
    stats[UnitStat_MaxHealthPoint] =
        10 * stats[UnitStat_Constitution] +
        grown * (row.MaxHealthPointCoefficient1 + row.MaxHealthPointCoefficient2);
    stats[UnitStat_MaxManaPoint] =
        5 * stats[UnitStat_Wisdom] + grown * (row.ManaPointCoefficient1 + row.ManaPointCoefficient2);
    stats[UnitStat_MeleeAttack] = stats[UnitStat_Strength];
    stats[UnitStat_RangedAttack] = stats[UnitStat_Dexterity];
    stats[UnitStat_MagicAttack] = stats[UnitStat_Intelligence];
    // Added on top of the finished values: a bonus to Strength from here does not enter the
    // MeleeAttack set above.
    for (const auto& [type, value] : LowDataMgr::GetCurrentTotalExpStatDic(user.ullExp))
        stats[eUnitStat(type)] += float(value);
    return stats;
}

}  // namespace

Character::Character(Server& server, Account& account, ResCharacterLogin saved)
    : server(server), account(account), saved(std::move(saved)) {
    // In this body, saved is the parameter, which has been moved from. user() reads the member, so
    // the fields are taken through it.
    suid = server.newSuid();
    tid = user().CharacterTid;
    name = *user().NickName;
    looks[eUnitSyncFlagType_MainWeaponTid] = {{0}};
}

SyncEntry Character::identity() const {
    SyncEntry entry = Unit::identity();
    // With suid 7 the team is 107, so two characters share a team only if they share a suid.
    constexpr double kFirstTeamOfPlayers = 100;
    entry.values[1] = double(cuid());
    entry.values[4] = kFirstTeamOfPlayers + suid;  // they can strike each other
    entry.values[7] = user().PlayerCustominfo->FaceId;
    entry.values[8] = user().PlayerCustominfo->HairId;
    entry.values[9] = Server::kChannel;
    return entry;
}

// Worked out from the experience at each call and not stored, so a change of ullExp changes the
// level at once.
uint32_t Character::level() const {
    return LowDataMgr::GetLevel(user().ullExp);
}

void Character::send(const Message& message, MessageType kind) {
    if (client) client->send(message, kind);
}

void Character::refuse(NetError code) {
    if (client) client->refuse(code);
}

uint64_t Character::count(uint32_t item) const {
    const auto held = findBy(saved.listItemInfo, &ItemInfo::Tid, item);
    return held ? *held->Cnt : 0;
}

// Adds a record with 0 to saved if there is none. To ask without changing anything, use count.
ItemInfo& Character::stack(uint32_t item) {
    const auto held = findBy(saved.listItemInfo, &ItemInfo::Tid, item);
    return held ? *held : *saved.listItemInfo.emplace_back(itemInfo(item, 0));
}

// The returned record is the change and not the new total: with 5 held and 3 gained, the stack
// says 8 and the record 3.
Rec<ItemInfo> Character::gain(uint32_t item, uint64_t number) {
    stack(item).Cnt += number;
    return itemInfo(item, number);
}

Rec<ItemInfo> Character::spend(uint32_t item, uint64_t number) {
    // Checked before the subtraction, which is unsigned and would wrap. Spending 0 succeeds even
    // without a record, and creates none.
    if (count(item) < number) return nullptr;
    if (number) stack(item).Cnt -= number;  // an empty one stays, for its quick slot
    return itemInfo(item, number);
}

void Character::give(uint32_t item, uint64_t number) {
    send(NotiItemUpdate{.listAddItemInfo = {gain(item, number)}});
    tellWeight();
}

bool Character::take(uint32_t item, uint64_t number) {
    NotiItemUpdate notice;
    // Holds a null entry if there was too little, so the notice must not be sent before the check
    // below.
    notice.listUseItemInfo = {spend(item, number)};
    if (!notice.listUseItemInfo[0]) return false;
    send(notice);
    tellWeight();
    return true;
}

float Character::weight() const {
    float total = 0;
    for (const auto& held : saved.listItemInfo)
        if (const auto row = ItemLowData::ItemInfoInfoList.find(held->Tid))
            total += row->ItemWeight * float(held->Cnt);
    // Equipment and runes are single pieces with a weight of their own; those that isInInventory
    // rejects do not count.
    const auto weigh = [&total](const auto& pieces) {
        for (const auto& piece : pieces)
            if (isInInventory(*piece)) total += LowMainObject(piece).ItemWeight();
    };
    weigh(saved.listEquipmentInfo);
    weigh(saved.listRuneInfo);
    return total;
}

void Character::tellWeight() {
    constexpr uint32_t heavyFrom = 10000305, overloadedFrom = 10000306;  // in ten-thousandths of the limit
    NotiInvenWeight notice;
    notice.InvenTotalWeight = stats[UnitStat_Weight];
    notice.InvenWeight = weight();
    // Reaching a share is enough to pass it. If the two were 5000 and 8000 and the limit 1000, a
    // weight of 600 would add one penalty level and 800 both.
    for (const uint32_t share : {heavyFrom, overloadedFrom})
        if (notice.InvenWeight >= notice.InvenTotalWeight * float(LowDataMgr::GetConfigValue(share)) * 1e-4f)
            notice.PenaltyLv += 1;
    send(notice);
}

void Character::gainExp(uint64_t exp) {
    const uint32_t before = level();
    user().ullExp += exp;
    if (level() == before) return;

    NotiLevelUp notice;
    notice.uiSuid = suid;
    notice.Level = level();
    notice.ullExp = user().ullExp;
    notice.PrevMaxLevel = before;
    // One gain may pass several levels: from 3 to 5 it adds the points of rows 4 and 5.
    for (uint32_t reached = before + 1; reached <= level(); ++reached)
        notice.AddStatPoint += LowDataMgr::GetExpInfo_Level(reached)->GetStatPoint;
    user().StatPoint += notice.AddStatPoint;
    user().MaxAchieveLevel = level();
    send(notice);
    // More than any maximum, for refreshStats to cut down to the new ones. The dead stay at 0, so
    // a new level does not raise them.
    if (alive()) hp = mp = INT32_MAX;
    refreshStats();
    Hooks::levelled(*this);
}

// The order matters: the base comes first, then the features' changes, then the zeros for vanished
// stats, and only then the fields that fights read.
void Character::refreshStats() {
    constexpr eUnitStat kAttacks[] = {UnitStat_MeleeAttack, UnitStat_RangedAttack, UnitStat_MagicAttack};
    const auto row = LowDataMgr::GetCharacterInfo(tid);
    // Brings the type into 1 to 3 and makes it an index into kAttacks: 0 and 1 give the melee
    // attack, 2 the ranged one, 3 and more the magic one.
    const size_t way = std::clamp<size_t>(row->NoticeAttackType, 1, 3) - 1;
    reach = kAttacks[way] == UnitStat_MeleeAttack ? 2.2f : 9;
    const Stats told = std::exchange(stats, baseStats(*row, user(), level()));
    Hooks::stats(*this, stats);
    for (const auto& [stat, value] : told)
        stats.try_emplace(stat);  // its client keeps a bonus until it hears 0

    // A lower maximum cuts health, but a higher one does not heal: 300 of 300 becomes 300 of 350.
    maxHp = int32_t(stats[UnitStat_MaxHealthPoint]), hp = std::min(hp, maxHp);
    maxMp = int32_t(stats[UnitStat_MaxManaPoint]), mp = std::min(mp, maxMp);
    // The general attack bonus goes into all three kinds before the class's own kind is read as
    // the attack.
    for (const auto kind : kAttacks) stats[kind] += stats[UnitStat_Attack];
    attack = int32_t(stats[kAttacks[way]]);
    defence = int32_t(stats[UnitStat_PhysicalDefense]);
    stats[UnitStat_MeleeMaxAttack] = stats[UnitStat_RangedMaxAttack] = stats[UnitStat_MagicMaxAttack] =
        float(attack);
    attackSpeed = stats[UnitStat_AttackSpeed];
    moveSpeed = stats[UnitStat_MoveSpeed];
    // Outside a stage the values are set but the client is not told.
    if (!stage) return;

    NotiChangeStatus notice;
    for (const auto& [stat, value] : stats) {
        const auto info = notice.listStatValueInfo.emplace_back(makeRec<StatValueInfo>());
        info->StatType = uint32_t(stat);
        info->StatValue = value;
    }
    notice.CurrentHp = hp, notice.CurrentMaxHp = maxHp;
    notice.CurrentMp = mp, notice.CurrentMaxMp = maxMp;
    Hooks::tellingStats(*this, notice);
    send(notice);
}

// Tells nobody by itself, and relies on the maxima that refreshStats has set.
void Character::revive() {
    hp = maxHp, mp = maxMp;
    state = UnitState_Idle;
}

Rec<EnterStageInfo> Character::entry() const {
    auto info = makeRec<EnterStageInfo>();
    info->UnitSyncGroupinfo = fullGroup();
    info->Userinfo = saved.Userinfo;
    info->Channel = info->TotalChannelCnt = 1;
    info->PacketRange = Server::kPacketRange;
    return info;
}

void Character::cast(eCastingType kind, double seconds, std::function<void()> then) {
    state = UnitState_Casting;
    casting = {int32_t(kind), seconds, Server::date()};
    // The start marks this very cast. If another has begun since, its start differs and the older
    // timer does nothing. When then runs the state is still casting, so ending it is left to then.
    server.after(seconds, [this, then = std::move(then), start = casting.start] {
        if (state == UnitState_Casting && casting.start == start) then();
    });
}

void Character::leaveWorld() {
    if (stage) stage->remove(*this);
    // The dead keep their state, so leaving does not bring them back to life.
    if (alive()) state = UnitState_Idle;
    target = 0;
}

Vec3 freePlace(const Character& me, uint32_t stageTid, Vec3 place) {
    // LastStageId is compared and not the stage, so somebody whom teleport has sent there but who
    // has not entered yet counts too. One at a distance of 0.9 blocks the place, one at 1 does
    // not.
    const auto isThere = [&](Character* other) {
        return other != &me && other->user().LastStageId == stageTid &&
               glm::distance(other->position, place) < 1;
    };
    return std::ranges::any_of(me.server.online(), isThere) ? me.server.placeNear(place, 2) : place;
}

void Character::teleport(uint32_t stageTid, Vec3 place, uint32_t point) {
    position = freePlace(*this, stageTid, place);
    // Within its stage the character is not removed, and only its new position is announced.
    if (stage && stage->tid == stageTid) {
        state = UnitState_Idle, target = 0;
        return send(NotiAreaTeleport{.CurrentPos = positionInfo(position), .TeleportPointTid = point});
    }
    leaveWorld();
    // Written before entry() is called, since the notice carries the same user record.
    user().LastStageId = stageTid;
    send(NotiChangeStage{.StageTid = stageTid, .EnterStageinfo = entry(), .TeleportPointTid = point});
}

bool Character::teleport(uint32_t point) {
    const auto row = TeleportLowData::TeleportPointInfoList.find(point);
    if (row) teleport(row->StageID, placeIn(row->TeleportPoint), point);
    return bool(row);
}

}  // namespace halvard::practice
