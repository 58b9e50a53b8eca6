/*
 * Moves a unit and puts its fields into the form in which clients are told of them. entries gives
 * the current values by flag, group turns such a map into a message, and fullGroup adds the
 * identity and buffs that a first sight needs.
 */
#include "practice/server/Unit.h"

namespace halvard::practice {

Rec<PositionInfo> positionInfo(Vec3 place, float heading) {
    auto info = makeRec<PositionInfo>();
    info->x = place.x, info->y = place.y, info->z = place.z;
    info->rot_y = heading;
    return info;
}

// Measured on the ground only; a difference in height does not count.
bool Unit::reaches(const Unit& other, float range) const {
    return std::hypot(other.position.x - position.x, other.position.z - position.z) <= range;
}

void Unit::face(Vec3 place) {
    // Heading 0 looks along +z and 90 along +x. At the very place there is no direction, so the
    // old heading stays.
    if (place != position) heading = glm::degrees(std::atan2(place.x - position.x, place.z - position.z));
}

bool Unit::stepTowards(Vec3 place, float speed, float seconds) {
    // Speeds are in hundredths: 500 for 0.1 seconds is a step of 0.5.
    const float step = speed / 100 * seconds, way = glm::distance(position, place);
    face(place);
    // The last step lands exactly on the place. This also keeps a way of 0 out of the division.
    position = way <= step ? place : glm::mix(position, place, step / way);
    return way <= step;
}

// Suid, Cuid, type, row, team, active, walking speed, face, hair, channel, state
SyncEntry Unit::identity() const {
    const double team = type == eUnitType::Enemy ? 2 : 1;
    return {{double(suid), 0, double(type), double(tid), team, 1, walkSpeed, 0, 0, 0, double(state)}, name};
}

SyncEntries Unit::entries() const {
    constexpr double kCombo = 0, kLongestCombo = 3, kCritical = 0;
    // The looks go in first, so the values below win if both have a flag.
    SyncEntries all = looks;
    all[eUnitSyncFlagType_AttackSpeed] = {{attackSpeed}};
    all[eUnitSyncFlagType_MoveSpeed] = {{moveSpeed}};
    all[eUnitSyncFlagType_CurrentHp] = {{double(hp), double(maxHp)}, invincibleUntil};
    all[eUnitSyncFlagType_CurrentMp] = {{double(mp), double(maxMp)}};
    all[eUnitSyncFlagType_Position] = {{position.x, position.y, position.z, heading}};
    all[eUnitSyncFlagType_TargetSuid] = {{double(target), double(target)}};
    all[eUnitSyncFlagType_CurrentState] = {{double(state), kCombo, kLongestCombo, reach, reach,
                                            double(state == UnitState_Skill ? skill : weaponSkill), kCritical,
                                            double(target)}};
    if (state == UnitState_Casting) {
        SyncEntry& cast = all[eUnitSyncFlagType_CurrentState];
        cast.values.insert(cast.values.end(), {casting.seconds, double(casting.kind)});
        cast.text = casting.start;
    }
    return all;
}

Rec<UnitSyncGroupInfo> Unit::group(const SyncEntries& entries) const {
    auto group = makeRec<UnitSyncGroupInfo>();
    group->Suid = suid;
    for (const auto& [flag, entry] : entries) {
        const auto info = group->listUnitSyncInfo.emplace_back(makeRec<UnitSyncInfo>());
        info->DataType = uint32_t(flag);
        // The position is taken from the unit as it is now, not from the entry.
        if (flag == eUnitSyncFlagType_Position)
            info->DataPositionInfo = {positionInfo(position, heading)};
        else
            info->DataValue = entry.values;
        if (!entry.text.empty()) info->DataStrValue = {entry.text};
    }
    return group;
}

Rec<UnitSyncGroupInfo> Unit::fullGroup() const {
    SyncEntries all = entries();
    all[eUnitSyncFlagType_Default] = identity();
    auto full = group(all);
    // Buffs are appended one by one, because a map holds only one entry for a flag.
    for (const auto& buff : buffs) {
        const auto info = full->listUnitSyncInfo.emplace_back(makeRec<UnitSyncInfo>());
        info->DataType = uint32_t(eUnitSyncFlagType_Buff);
        info->DataBuffInfo = buff;
    }
    return full;
}

}  // namespace halvard::practice
