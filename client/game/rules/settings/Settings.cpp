/*
 * Stores each player setting as a number in the device's preferences, led by one table that gives
 * its name, usual value and scope. The scope decides whether the key includes the character and
 * who else hears of a change. Apart from pushes, a change goes through storeSetting, which saves
 * it and fires SettingChanged, and game options are then sent to the server. A push is stored only
 * once the account service answers. Values that come from the server are stored without being sent
 * back.
 */
#include "client/game/rules/settings/Settings.h"

#include <charconv>

#include "client/base/EventListner.h"
#include "client/game/requests/SettingRequests.h"
#include "client/game/rules/local/LocalDataBase.h"
#include "client/game/rules/settings/SettingPanelData.h"
#include "client/net/protocol/settings.h"
#include "client/platform/GamePotHelper.h"
#include "engine/core/TypeName.h"
#include "engine/services/Device.h"

namespace halvard {
namespace {

// Pushes belong to the device, but the account service decides on them. The last two belong to the character,
// and the server keeps them.
enum class SettingScope { Device, Push, Character, OptionText, GameOption };
using enum SettingScope;

struct SettingRow {
    // Part of the key in the preferences and checked against the enumerator's name, so its
    // spelling must stay: a renamed row would no longer find what players have saved.
    const char* name;
    // What get returns while the player has saved nothing.
    int32_t usual;
    SettingScope scope;
    int32_t place = 0;  // in the text, as an eGameOptionType, or as a PushTime
};

// Marks a row whose usual value get takes from qualityOfDevice; the -1 itself is not handed out as
// a default.
constexpr int32_t byDevice = -1;

// In the order of the enumeration.
constexpr SettingRow settingRows[] = {
    {"AutoAtkSearchDist", 3, OptionText, 1},
    {"AutoAtkComeBackDist", 2, OptionText, 5},
    {"AutoTargetPriority", 59, OptionText, 2},
    {"AutoAtkExceptMonster", 1, OptionText, 3},
    {"MannerMode", 1, OptionText, 4},
    {"MannerModePartyGuildExcept", 1, OptionText, 26},
    {"AutoCounterAttackt", 0, OptionText, 6},
    {"QuickSlotAutoBuff", 0, OptionText, 7},
    {"ScanTarget", 0, OptionText, 8},
    {"ScanMonster", 15, OptionText, 9},
    {"ScanPlayer", 7, OptionText, 10},
    {"MovingTargetHold", 1, OptionText, 11},
    {"DamagePlotter", 0, OptionText, 12},
    {"EvadePlotter", 0, OptionText, 13},
    {"CameraShake", 0, OptionText, 14},
    {"CharacterOutline", 0, OptionText, 15},
    {"TargetAttack", 0, OptionText, 16},
    {"HPPotionAutoUseGradeOnOff", 0, OptionText, 17},
    {"HPPotionAutoUseOnOff", 0, OptionText, 18},
    {"HPPotionAutoUseValue", 80, OptionText, 19},
    {"MPPotionAutoUseOnOff", 1, OptionText, 20},
    {"MPPotionAutoUseValue", 0, OptionText, 21},
    {"MPPotionBuffSkillUse", 0, OptionText, 22},
    {"MPPotionPvpSkillUse", 0, OptionText, 23},
    {"SavePowerMode", 1, OptionText, 24},
    {"SavePowerModeAutoRelease", 0, OptionText, 25},
    {"CharacterBtn1", 0, Character},
    {"CharacterBtn2", 0, Character},
    {"CharacterBtn4", 0, Character},
    {"CharacterBtn5", 0, Character},
    {"CharacterBtn6", 0, Character},
    {"CharacterBtn7", 0, Character},
    {"CharacterBtn8", 0, Character},
    {"ConnectNotice1", 0, Character},
    {"ConnectNotice2", 0, Character},
    {"ConnectNotice3", 0, Character},
    {"ConnectNotice4", 0, Push, int32_t(PushTime::Day)},
    {"ConnectNotice5", 0, Push, int32_t(PushTime::Night)},
    {"HPPotionNotEnoughValue", 0, Character},
    {"HPPotionAlarm", 1, Character},
    {"DamageAlarm", 1, Character},
    {"HPAlarm", 0, Character},
    {"HPAlarmValue", 30, Character},
    {"InvenAlarm", 0, Character},
    {"InvenAlarmValue", 80, Character},
    {"QualityBtn1", byDevice, Device},
    {"QualityBtn4", byDevice, Device},
    {"QualityBtn2", byDevice, Device},
    {"QualityBtn3", 2, Device},
    {"QualityBtn5", byDevice, Device},
    {"QualityBtn6", 0, Device},
    {"SoundQualityAllValue", 100, Device},
    {"SoundQualityAllMuteCheckBox", 0, Device},
    {"SoundQualityBackGroundValue", 100, Device},
    {"SoundQualityBackGroundMuteCheckBox", 0, Device},
    {"SoundQualityEffectValue", 100, Device},
    {"SoundQualityEffectMuteCheckBox", 0, Device},
    {"SoundQualityEnvironmentValue", 100, Device},
    {"SoundQualityEnvironmentMuteCheckBox", 0, Device},
    {"NotPartyInvitation", 0, GameOption, 1},
    {"NotPartyInvitation_Etc_1", 0, GameOption, 2},
    {"NotPartyInvitation_Etc_2", 0, GameOption, 3},
    {"NotFriendInvitation", 0, GameOption, 4},
    {"NotFriendInvitation_Etc_1", 0, GameOption, 5},
    {"NotGuildInvitation", 0, GameOption, 6},
    {"NotGuildInvitation_Etc_1", 0, GameOption, 7},
    {"HideNickname", 0, GameOption, 8},
    {"DropItemLimitWeight", 0, GameOption, 9},
    {"DropItemLimitEquipment", 0, GameOption, 10},
    {"DropItemLimitRune", 0, GameOption, 11},
    {"DropItemLimitMakingMaterial", 0, GameOption, 12},
    {"DropItemLimitEtc", 0, GameOption, 13},
};
// A row added after DropItemLimitEtc breaks the build here until this line names the new last
// setting.
static_assert(std::size(settingRows) == size_t(Setting::DropItemLimitEtc) + 1);

template <Setting setting>
consteval std::string_view settingName() {
    // Cuts the closing bracket and keeps what follows the last colon, so it relies on typeName
    // spelling out the enumerator.
    std::string_view type = typeName<std::integral_constant<Setting, setting>>();  // "...::CameraShake>"
    type.remove_suffix(1);
    return type.substr(type.rfind(':') + 1);
}

// A row in another's place would save its setting under the other's key.
template <size_t... place>
consteval bool isInOrder(std::index_sequence<place...>) {
    return ((settingName<Setting(place)>() == settingRows[place].name) && ...);
}
static_assert(isInOrder(std::make_index_sequence<std::size(settingRows)>()));

// Good until the next call. Settings are read in every frame, so it keeps its room.
std::string_view settingKey(const SettingRow& row) {
    static std::string key;
    // Room for the twenty digits of the largest unsigned 64-bit number; to_chars adds no
    // terminator.
    char character[20];
    // For settings of the device and pushes the range is empty and the key has no prefix.
    // Character 42 gets "42SettingPanel_CameraShake", while the quality is under
    // "SettingPanel_QualityBtn3" for all characters.
    char* end = row.scope == Device || row.scope == Push
                    ? character
                    : std::to_chars(character, std::end(character), mainCharacter()).ptr;
    return key.assign(character, end).append("SettingPanel_").append(row.name);
}

int32_t qualityOfDevice() {
    static const int megabytes = deviceMemory();
    // Each threshold reached adds one: 2048 megabytes give 0, 3072 give 1 and 4096 give 2. Drawing
    // in software gives 0 whatever the memory. The memory is asked for once and then kept.
    return drawsInSoftware ? 0 : (megabytes >= 3072) + (megabytes >= 4096);
}

Setting findSetting(SettingScope scope, int32_t place) {
    // The scope must match too, since option texts and game options both count their places from
    // 1. The row's index is the Setting itself, which holds because the order is checked at build
    // time.
    for (const SettingRow& row : settingRows)
        if (row.scope == scope && row.place == place) return Setting(&row - settingRows);
    raiseMissing("setting");
}

// Between the player's value and the server's, either way.
int32_t exchanged(Setting setting, int32_t value) {
    // HideNickname has the opposite sense on the server: 0 becomes 1 and anything else 0. For 0
    // and 1, doing it twice gives the first value back, so one function serves both directions.
    return setting == Setting::HideNickname ? value == 0 : value;
}

void storeSetting(Setting setting, int32_t value) {
    // Saved before the event fires, so a listener that calls get already sees the new value.
    preferences().setInt(settingKey(settingRows[size_t(setting)]), value);
    // The rest of the client reads QualityAverage instead of the preferences, so it must follow
    // this setting; the clamp keeps it from 0 to 4.
    if (setting == Setting::QualityBtn5) SettingPanelData::QualityAverage = std::clamp(value, 0, 4);
    fire(SettingChanged, setting);
}

}  // namespace

int32_t get(Setting setting) {
    const SettingRow& row = settingRows[size_t(setting)];
    return preferences().getInt(settingKey(row), row.usual == byDevice ? qualityOfDevice() : row.usual);
}

int32_t chosen(Setting setting) {
    // Passes no usual value, so unlike with get, a quality that the player never picked is not
    // replaced by that of the device.
    return preferences().getInt(settingKey(settingRows[size_t(setting)]));
}

void set(Setting setting, int32_t value) {
    const SettingRow& row = settingRows[size_t(setting)];
    // 0 means on for pushes, hence both reversals. What gets stored is the state reported to the
    // callback, which may differ from the one asked for; until then get returns the old value.
    if (row.scope == Push)
        return GamePotHelper::SetPush(PushTime(row.place), value == 0,
                                      [setting](bool isOn) { storeSetting(setting, isOn ? 0 : 1); });
    storeSetting(setting, value);
    // Only game options are sent at once. Those of the option text wait for
    // SettingPanelSaveServerData, and the remaining ones stay on the device.
    if (row.scope == GameOption)
        MClient::SetOptionData(eGameOptionType(row.place), exchanged(setting, value));
}

Setting settingAt(int32_t place) {
    return findSetting(OptionText, place);
}

void SaveOnlyClientPlayerPrefabsData(uint32_t value, eGameOptionType option) {
    const Setting setting = findSetting(GameOption, int32_t(option));
    // Calls storeSetting and not set, which would send the server's own value back to it.
    storeSetting(setting, exchanged(setting, int32_t(value)));
}

void SendChangedOptions(const Records<GameOptionInfo>& known) {
    for (const SettingRow& row : settingRows) {
        if (row.scope != GameOption) continue;
        const auto setting = Setting(&row - settingRows);
        const auto option = findBy(known, &GameOptionInfo::GameOptionType, eGameOptionType(row.place));
        // Both numbers are turned into the server's sense before they are compared. For
        // HideNickname the usual 0 becomes 1, so a player's 1, which becomes 0, counts as
        // different.
        const int32_t usual = exchanged(setting, row.usual), value = exchanged(setting, get(setting));
        // An option that the server does not list is taken to have its usual value there, so it is
        // sent only if the player's differs from that.
        if (value != (option ? int32_t(*option->OptionValue) : usual))
            MClient::SetOptionData(eGameOptionType(row.place), uint32_t(value));
    }
}

}  // namespace halvard
