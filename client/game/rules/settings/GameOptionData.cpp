/*
 * Copies options between a GameOptionData and the device's preferences through one table of keys
 * and members. Reading covers only the front of the table, while saving writes all of it. Read
 * before saving: a fresh object has most members false, and SetData would store those as off.
 */
#include "client/game/rules/settings/GameOptionData.h"

#include <span>

#include "engine/services/Preferences.h"

namespace halvard {
namespace {

struct Option {
    const char* key;  // of a number that is 0 for on
    bool GameOptionData::*value;
};

constexpr Option options[] = {{"GameOption_UseSound", &GameOptionData::UseSound},
                              {"GameOption_UseBgm", &GameOptionData::UseBgm},
                              {"GameOption_UseEffect", &GameOptionData::UseEffect},
                              {"GameOption_OtherPlayerSound", &GameOptionData::OtherPlayerSound},
                              {"GameOption_LeaderPet", &GameOptionData::LeaderPet},
                              {"GameOption_Critical", &GameOptionData::Critical},
                              {"GameOption_UseShadow", &GameOptionData::UseShadow},
                              {"GameOption_IsCreateUserModel", &GameOptionData::IsCreateUserModel},
                              {"GameOption_IsOtherUserName", &GameOptionData::IsOtherUserName}};
// These are the first two and first six rows, so an option inserted or moved among them changes
// what is read at the start.
constexpr auto soundOptions = std::span(options).first(2), readOptions = std::span(options).first(6);

void read(GameOptionData& data, std::span<const Option> wanted) {
    for (const auto& [key, value] : wanted) data.*value = preferences().getInt(key) == 0;
}

}  // namespace

void GameOptionData::GetSoundData() {
    read(*this, soundOptions);
}

void GameOptionData::GetData() {
    read(*this, readOptions);
}

void GameOptionData::SetData() const {
    // The number is the reverse of the flag: true is stored as 0 and false as 1.
    for (const auto& [key, value] : options) preferences().setInt(key, this->*value ? 0 : 1);
    preferences().save();
}

}  // namespace halvard
