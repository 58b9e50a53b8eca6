/*
 * Writes the server's unit updates into the stored unit records and, where a live unit is passed
 * along, into that unit too. SetUnitInfoData walks through a group and hands its entries one by
 * one to a SyncEntry, which picks the treatment by data type and reads numbers by their position
 * in the entry. Buffs are the exception: they are gathered during the walk and replace the
 * record's list at the end. Entries act on the same record in turn, so a later one sees what an
 * earlier one changed. A separate function keeps a list of records sorted by distance from the
 * player.
 */
#include "client/handlers/UnitRecords.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/game/store/UnitStore.h"
#include "client/net/protocol/stats.h"
#include "client/net/protocol/unit_sync.h"
#include "client/services/SettingPanelFunction.h"
#include "client/ui/cards/CardPanels.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "client/world/units/UnitEvents.h"

namespace halvard {
namespace {

// One entry on its way into a record, and into the unit if that is in the world.
class SyncEntry {
public:
    // Holds references and a bare pointer, so it must not outlive the entry, record or unit. A
    // null unit means that the record alone is updated.
    SyncEntry(const UnitSyncInfo& entry, UnitInfo& record, Unit* unit)
        : entry_(entry), record_(record), unit_(unit) {}

    void apply(uint32_t suid) {
        using enum eUnitSyncFlagType;
        switch (eUnitSyncFlagType(*entry_.DataType)) {
            case eUnitSyncFlagType_Default:
                return identity();
            case eUnitSyncFlagType_AttackSpeed:
                return attackSpeed();
            case eUnitSyncFlagType_MoveSpeed:
                return take(0, record_.MoveSpeed);
            case eUnitSyncFlagType_CurrentHp:
                return hitPoints();
            case eUnitSyncFlagType_CurrentMp:
                // Reading the maximum from index 1 follows from the argument order. Types without
                // a case end in default and change nothing.
                return take(0, points().CurrentMp, points().CurrentMaxMp);
            case eUnitSyncFlagType_MainWeaponTid:
                return weapon();
            case eUnitSyncFlagType_PolymorphId:
                return polymorph();
            case eUnitSyncFlagType_PetTid:
                return pet();
            case eUnitSyncFlagType_Position:
                return position();
            case eUnitSyncFlagType_TargetSuid:
                return targets(suid);
            case eUnitSyncFlagType_CurrentState:
                return state();
            case eUnitSyncFlagType_BattleActiveDT:
                return takeText(record_.BattleActiveDT);
            case eUnitSyncFlagType_PvpActiveType:
                return pvp();
            case eUnitSyncFlagType_GuildData:
                return guild();
            case eUnitSyncFlagType_Tendency:
                return tendency();
            case eUnitSyncFlagType_MagicBullet:
                return magicBullet();
            default:
                return;
        }
    }

private:
    // Floats are speeds and ranges, so never negative. A negative unsigned number keeps its bits.
    template <class T>
    std::optional<T> value(size_t index) const {
        // An entry may be shorter than its type allows for; a missing value comes back empty, and
        // callers then keep what they have.
        if (index >= entry_.DataValue.size()) return {};
        const double number = entry_.DataValue[index];
        if constexpr (std::is_same_v<T, bool>) {
            return number == 1;
        } else if constexpr (std::is_same_v<T, float>) {
            return number >= 0 && number < 1e9 ? std::optional(float(number)) : std::nullopt;
        } else {
            constexpr double end = sizeof(T) == 8 ? 0x1p64 : std::is_signed_v<T> ? 0x1p31 : 0x1p32;
            // The negated test also refuses NaN. Converting a double outside the target's range is
            // undefined in C++, hence the check before the cast and the detour through int64_t for
            // negatives. For uint32_t, -1 becomes 4294967295; for int32_t, 3000000000 is refused.
            if (!(number >= -0x1p31 && number < end)) return {};
            return number < 0 ? T(int64_t(number)) : T(uint64_t(number));
        }
    }
    template <class T>
    void takeOne(size_t index, T& field) const {
        if (const auto number = value<T>(index)) field = *number;
    }
    template <class T>
    void takeOne(size_t index, Opt<T>& field) const {
        if (const auto number = value<T>(index)) field = *number;
    }
    // From this value on, one for each field.
    void take(size_t index, auto&... fields) const { (takeOne(index++, fields), ...); }
    void takeText(Opt<std::string>& field) const {
        if (!entry_.DataStrValue.empty()) field = entry_.DataStrValue[0];
    }
    bool isMain() const { return unit_ && unit_->IsMain; }
    CurrentHpInfo& points() const {
        // Created on first use, so HP or MP can arrive for a record that had none, and callers
        // need no null check.
        if (!record_.CurrentHpinfo) record_.CurrentHpinfo = makeRec<CurrentHpInfo>();
        return *record_.CurrentHpinfo;
    }

    void identity() {
        UnitInfo& r = record_;
        // The order of the fields is the order of the values, from Suid at 0 to CurrentState at
        // 10. Inserting or moving a field here shifts what the following ones receive.
        take(0, r.Suid, r.Cuid, r.UnitType, r.Cid, r.TeamId, r.ActiveType, r.WalkSpeed, r.FaceId, r.HairId,
             r.ServerChannelID, r.CurrentState);
        takeText(r.NickName);
    }

    void attackSpeed() {
        constexpr uint32_t statOfAttackSpeed = 22;
        take(0, record_.AttackSpeed);
        // The main character's speed is also kept among the player's stats, so both copies have to
        // change together.
        if (isMain()) NetData::instance()->PlayerStatusDic[statOfAttackSpeed] = record_.AttackSpeed;
    }

    void hitPoints() {
        // Without a usable first value the entire entry is dropped, including the maximum and the
        // text.
        const auto left = value<int32_t>(0);
        if (!left) return;
        CurrentHpInfo& own = points();
        // Compared before take overwrites the old HP; afterwards a loss could no longer be seen.
        const bool isHurt = isMain() && *left < own.CurrentHp;
        take(0, own.CurrentHp, own.CurrentMaxHp);
        if (isHurt) SettingPanelFunction::HPAlarmNotice();
        takeText(record_.InvincibilityActiveDT);
        // Zero HP sends a live unit into Dying. A unit flagged isNotDying gets its HP refilled to
        // the maximum, while a record without a unit simply keeps the 0.
        if (*left != 0 || !unit_) return;
        unit_->ChangeState(UnitState::Dying);
        if (unit_->isNotDying) own.CurrentHp = *own.CurrentMaxHp;
    }

    void weapon() {
        const uint32_t before = record_.MainEquipTid;
        take(0, record_.MainEquipTid);
        // A polymorphed unit gets no new weapon model now, though the record still notes the
        // change. A repeated weapon causes no reload.
        if (unit_ && record_.PolymorphTid == 0 && record_.MainEquipTid != before)
            unit_->RequestToInstantiateWeapon();
    }

    void polymorph() {
        const uint64_t card = record_.PolymorphTid, form = record_.PolymorphResourcesTid;
        take(0, record_.PolymorphTid, record_.PolymorphResourcesTid);
        if (!unit_ || (record_.PolymorphTid == card && record_.PolymorphResourcesTid == form)) return;
        // The flag is true just for a change to another, non-zero card. Going from card 0 to 5
        // passes true; going from 5 to 0, or keeping 5 with a different form, passes false.
        unit_->Polymorph(record_.PolymorphTid != 0 && record_.PolymorphTid != card);
        if (const auto screen = isMain() ? findOne<UIPolymorphPanel>() : nullptr) screen->ExtractRefresh();
    }

    void pet() {
        const uint64_t before = record_.PetTid;
        take(0, record_.PetTid);
        // A repeated PetTid stops here, so the pet is not summoned again for an update that
        // changes nothing.
        if (!unit_ || record_.PetTid == before) return;
        unit_->pet.CheckAndSummonPet();
        if (const auto screen = isMain() ? findOne<UIPuppetPanel>() : nullptr) screen->ExtractRefresh();
    }

    void position() {
        constexpr float edgeOfTheWorld = 1e6f;
        if (entry_.DataPositionInfo.empty() || !entry_.DataPositionInfo[0]) return;
        const PositionInfo& told = *entry_.DataPositionInfo[0];
        constexpr Opt<float> PositionInfo::*fields[] = {&PositionInfo::x,     &PositionInfo::y,
                                                        &PositionInfo::z,     &PositionInfo::rot_x,
                                                        &PositionInfo::rot_y, &PositionInfo::rot_z};
        for (const auto field : fields)
            if (!(std::abs(*(told.*field)) < edgeOfTheWorld)) return;
        if (!record_.Positioninfo) record_.Positioninfo = makeRec<PositionInfo>();
        for (const auto field : fields) (*record_.Positioninfo).*field = *(told.*field);

        if (!unit_ || !unit_->Usable()) return;
        // The hero's own walk handles the update itself; other units are sent along a path to the
        // new place.
        if (unit_->IsMain)
            unit_->heroWalk.CallMainPlayerMoveUpdate();
        else
            goTo(ConvertPositionInfoToVector3(told));
    }

    void goTo(Vec3 place) {
        const float mostLag = unit_->isPlayer() ? 20 : 5;
        const UnitState state = unit_->CurrentState();
        // Only a unit at rest or wandering is corrected at once, and only past the allowed lag. A
        // monster idling 8 away exceeds its 5 and is corrected; a player 8 away is within 20 and
        // just walks.
        if ((state == UnitState::Idle || state == UnitState::Wander) &&
            glm::distance(unit_->position(), place) > mostLag)
            unit_->movement.SetUpdatePos(place);
        unit_->movement.TargetPos = place;
        unit_->movement.CalculatePath(place);
        if (!unit_->isPlayer()) return;
        const auto& hero = CharacterMgr::instance()->MainPlayer;
        // If the hero is chasing this very player, its path leads to the old place and has to be
        // worked out again.
        if (hero && hero->CurrentState() == UnitState::MoveToAttack &&
            hero->targets.AttackTargetUnitSuid == unit_->Suid)
            hero->heroWalk.CalculatePathToTarget();
    }

    void targets(uint32_t suid) {
        if (unit_) {
            // The main character's target is the client's own choice and is not overwritten; its
            // skill target is.
            if (!unit_->IsMain) take(0, unit_->targets.TargetUnitSuid);
            take(1, unit_->targets.SkillTargetUnitSuid);
        } else if (const auto target = value<uint32_t>(0)) {
            // Without a unit the target is kept under the group's suid, so it isn't lost.
            UnitStore::instance()->TargetSuidDic[suid] = *target;
        }
    }

    void state() {
        const auto number = value<uint32_t>(0);
        // The bound makes the cast to UnitState valid. The record takes the number even when enter
        // turns the change down.
        if (!number || *number >= uint32_t(UnitState::End)) return;
        if (unit_) enter(UnitState(*number));
        record_.CurrentState = *number;
    }

    void enter(UnitState state) {
        // Value 0 is the state itself. The combo comes from 1 and 2, the range from 3, skill and
        // critical flag from 5 and 6, the target from 7, and the casting data from 8 and 9.
        take(1, unit_->CurCombo, unit_->MaxCombo);
        // Shortened by a tenth, so a told range of 10 lets the unit attack from 9.
        if (const auto range = value<float>(3)) unit_->AttackTargetRange = *range * 0.9f;
        take(5, unit_->UseSkillTid, unit_->AttackCri);
        if (const auto target = value<uint32_t>(7); target && *target && !isMain())
            unit_->targets.TargetUnitSuid = *target;
        // It has left that fight since, and to report it again would end a casting.
        if (state == UnitState::Attack && isMain() &&
            (!unit_->targets.TargetUnit() || PlayerController::instance()->isOnOrderedWalk()))
            return;
        // Obeying an Idle here would stop a walk that the hero has only just begun.
        if (state == UnitState::Idle && isMain() && PlayerController::instance()->hasJustSetOut()) return;
        // Stored before the state changes, so the casting data is in place when the unit enters
        // Casting.
        if (state == UnitState::Casting && isMain()) cast();
        // A further casting during one that is still running goes through repeatState, since the
        // unit is already in that state.
        if (state == UnitState::Casting && unit_->CurrentState() == state)
            unit_->repeatState();
        else
            unit_->ChangeState(state, true);
        // Has to follow the state change, which would otherwise end the new path straight away.
        if (state == UnitState::Idle) finishWay();
    }

    // Who stops somewhere is here still a step behind, and standing still ends its path.
    void finishWay() {
        constexpr float noticed = 0.1f;
        if (isMain() || !record_.Positioninfo || !unit_->Usable()) return;
        const Vec3 place = ConvertPositionInfoToVector3(*record_.Positioninfo);
        // Gaps up to 0.1 are ignored. The unit is idle by now, so goTo corrects a large gap at
        // once and lets the unit walk a small one.
        if (glm::distance(unit_->position(), place) > noticed) goTo(place);
    }

    void cast() const {
        const auto length = value<uint32_t>(8);
        const auto type = value<int32_t>(9);
        // Length, type and start time must arrive together; if one is missing, the previous
        // casting data stays.
        if (length && type && !entry_.DataStrValue.empty())
            UnitStore::instance()->CurrentPlayerCastingData = {
                eCastingType(*type), UILogic::GetDate(entry_.DataStrValue[0]), *length};
    }

    void pvp() {
        take(0, record_.PvpActiveType);
        if (const auto plate = unit_ ? unit_->marks.plate() : nullptr) plate->UpdateName();
    }

    void guild() {
        // With no numbers in the entry, the guild name is ignored as well.
        if (entry_.DataValue.empty()) return;
        take(0, record_.GuildBackId, record_.GuildIconId);
        takeText(record_.GuildName);
    }

    void tendency() {
        take(0, record_.iTendency);
        if (unit_) fire(OnUnitNameUITendencyUpdate, unit_->Suid);
    }

    void magicBullet() {
        const auto bullet = value<uint32_t>(0);
        if (!unit_ || !bullet) return;
        unit_->SetEquipMagicBulletTid(*bullet);
        // A non-zero value 2 wins over the reload. A reload needs value 1 to be present and
        // exactly 0, because an empty optional never equals 0u.
        if (value<uint32_t>(2).value_or(0) != 0)
            unit_->UseDefenseMagicBullet();
        else if (value<uint32_t>(1) == 0u)
            unit_->ReloadMagicBullet();
    }

    const UnitSyncInfo& entry_;
    UnitInfo& record_;
    Unit* unit_;
};

// The server tells how long it will last, not until when.
const Rec<BuffInfo>& activated(const Rec<BuffInfo>& buff) {
    // Changes the shared buff in place and hands the same one back.
    buff->ActiveType = true;
    const DateTime now = UILogic::serverTime();
    const uint64_t left = buff->RemainMileSecond;
    // Such buffs keep the end they came with. Comparing as double before the multiplication below
    // also keeps a huge remainder from overflowing int64_t or passing the year 9999.
    if (buff->BuffBuid == 0 || left == 0 ||
        double(left) >= (DateTime(9999, 12, 31) - now).totalMilliseconds())
        return buff;
    const DateTime end = now + TimeSpan{int64_t(left) * TimeSpan::perMillisecond};
    // Adding 1000 and cutting the first digit pads to three places: 7 milliseconds become 1007 and
    // then "007".
    buff->BuffEndDT = end.text() + "." + std::to_string(1000 + end.timeOfDay().milliseconds()).substr(1);
    return buff;
}

}  // namespace

void SetUnitInfoData(const Rec<UnitInfo>& record, const Rec<UnitSyncGroupInfo>& group,
                     const Ref<Unit>& ParentUnit) {
    if (!record) return;
    // The time of the last packet is noted even if no group follows. A unit found by lookup gets
    // this time stamp alone; the entries below reach a unit only if the caller passed one.
    if (const auto heardOf = ParentUnit ? ParentUnit : CharacterMgr::instance()->GetUnit(record->Suid))
        heardOf->LatestTimeToReceivePacket = Time::now();
    if (!group) return;
    Unit* const unit = ParentUnit ? ParentUnit.get() : nullptr;

    std::vector<Rec<BuffInfo>> buffs;
    for (const auto& entry : group->listUnitSyncInfo) {
        if (!entry) continue;
        if (eUnitSyncFlagType(*entry->DataType) != eUnitSyncFlagType::eUnitSyncFlagType_Buff)
            SyncEntry(*entry, *record, unit).apply(uint32_t(group->Suid));
        else if (entry->DataBuffInfo)
            buffs.push_back(activated(entry->DataBuffInfo));
    }
    // No buff entries means no news, so the old list stays. Otherwise the new list replaces it in
    // full, and it must be in the record before ChangeBuffs is called on the unit.
    if (buffs.empty()) return;
    record->listBuffInfo = std::move(buffs);
    if (unit && unit->Usable()) unit->ChangeBuffs();
}

// Sorts the whole list by distance from the player, nearest first, even if the new record is null
// and nothing is added. A record without a position counts as standing at the origin. Entries
// already in the list must not be null.
void AddUnifInfo(const Rec<UnitInfo>& record, std::vector<Rec<UnitInfo>>& list) {
    const auto placeOf = [](const Rec<UnitInfo>& one) {
        return one->Positioninfo ? ConvertPositionInfoToVector3(*one->Positioninfo) : Vec3(0);
    };
    if (record) list.push_back(record);
    const Vec3 here = placeOf(NetData::instance()->MyUnitInfo);
    std::ranges::sort(list, {}, [&](const Rec<UnitInfo>& one) { return glm::distance(here, placeOf(one)); });
}

}  // namespace halvard
