#pragma once

// The player's settings: whole numbers in the preferences, some for the device and some for each character.
// In many of them 0 means "on", as the comments tell.
//
//     if (get(Setting::CameraShake) == 0) Shake();

#include <cstdint>

#include "client/base/Event.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/settings.h"

namespace halvard {

// clang-format off
enum class Setting {
    // Combat
    AutoAtkSearchDist, AutoAtkComeBackDist,
    AutoTargetPriority,          // bits: 1 alert players and 2 monsters that attack, 4 hostile guilds,
                                 // 8 aggressive monsters, 16 quest monsters
    AutoAtkExceptMonster,        // 1: only monsters of the lowest grade
    MannerMode,                  // 0: leaves monsters alone that others fight
    MannerModePartyGuildExcept,  // 1: but not those of the party and the guild
    AutoCounterAttackt, QuickSlotAutoBuff, ScanTarget, ScanMonster, ScanPlayer,
    MovingTargetHold,            // 1: moving lets the target go
    DamagePlotter, EvadePlotter, CameraShake,  // 0: critical marks, miss marks, a shake at hits
    CharacterOutline,

    // Control. Potions are used at 0, below a percentage.
    TargetAttack, HPPotionAutoUseGradeOnOff, HPPotionAutoUseOnOff, HPPotionAutoUseValue,
    MPPotionAutoUseOnOff, MPPotionAutoUseValue, MPPotionBuffSkillUse, MPPotionPvpSkillUse,
    SavePowerMode,
    SavePowerModeAutoRelease,  // 0: a player's hit ends it

    // What 1 hides
    CharacterBtn1,  // the numbers of the HUD
    CharacterBtn2, CharacterBtn4, CharacterBtn5,  // names: the own, those of other players, those of NPCs
    CharacterBtn6, CharacterBtn7,                 // pets: the own, those of others
    CharacterBtn8,                                // the numbers of cool times

    // Notices, at 0
    ConnectNotice1, ConnectNotice2, ConnectNotice3,  // logins of friends, alert players, guild members
    ConnectNotice4, ConnectNotice5,  // pushes by day and by night: what the account service has made of them
    HPPotionNotEnoughValue,          // the count of potions below which there is an alarm
    // Alarms. Bits: 1 sounds, 2 vibrates; the values are percentages
    HPPotionAlarm, DamageAlarm, HPAlarm, HPAlarmValue, InvenAlarm, InvenAlarmValue,

    // Graphics
    QualityBtn1, QualityBtn4,  // resolution and shadows, 0 to 3
    QualityBtn2,               // frame rate, 0 to 3
    QualityBtn3,               // the world's textures, 0 to 2
    QualityBtn5,               // the world's detail, SettingPanelData::QualityAverage. The bodies of
                               // others follow only what the player has chosen, for they come in crowds
    QualityBtn6,               // 1: only the main character has effects and sounds

    // Sound: volumes from 0 to 100, muted at 1
    SoundQualityAllValue, SoundQualityAllMuteCheckBox,
    SoundQualityBackGroundValue, SoundQualityBackGroundMuteCheckBox,
    SoundQualityEffectValue, SoundQualityEffectMuteCheckBox,
    SoundQualityEnvironmentValue, SoundQualityEnvironmentMuteCheckBox,

    // Those on which the server acts
    NotPartyInvitation, NotPartyInvitation_Etc_1, NotPartyInvitation_Etc_2,
    NotFriendInvitation, NotFriendInvitation_Etc_1, NotGuildInvitation, NotGuildInvitation_Etc_1,
    HideNickname,  // at 0
    // What 1 leaves lying: all that would overload the bag, and some kinds of loot
    DropItemLimitWeight, DropItemLimitEquipment, DropItemLimitRune, DropItemLimitMakingMaterial,
    DropItemLimitEtc,
};
// clang-format on

EVENT(SettingChanged, Setting)

int32_t get(Setting setting);
int32_t chosen(Setting setting);  // 0 until the player has chosen
// Tells the server at once if it acts on this one.
void set(Setting setting, int32_t value);

// The place in the text that the server keeps for the character; none has place 0.
inline constexpr int32_t lastSettingPlace = 26;
Setting settingAt(int32_t place);

// What the server tells of an option, without telling it back.
void SaveOnlyClientPlayerPrefabsData(uint32_t value, eGameOptionType option);
// The other way round: tells the server what is different here.
void SendChangedOptions(const Records<GameOptionInfo>& known);

}  // namespace halvard
