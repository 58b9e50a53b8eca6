#pragma once

// The character's stats as the server has summed them, and where the five base stats come from. The client
// works the sources out by itself, so they need not add up to the total.

#include <cstdint>
#include <string>
#include <vector>

namespace halvard::UIFormula {

float totalStat(uint32_t type);  // 0 for one that the server has not sent
int32_t wholeTotalStat(uint32_t type);
float GetTotalStrStat();
float GetTotalDexStat();
float GetTotalIntStat();
float GetTotalConStat();
float GetTotalWisStat();
int32_t PlayerStatAtk();
int32_t PlayerStatPhysicalDef();
int32_t PlayerStatMagicDef();

int64_t ownStat(uint32_t type);  // a base stat by class and spent points alone

enum class eStatOptionType {
    None,
    Base,  // of the class
    Add,   // points that the player has spent
    Equip,
    Accessory,
    Jewel,  // in accessories
    Rune,
    EquipCollection,
    RuneCollection,
    PolymorphCollection,
    PuppetCollection,  // stands for all collections
    Buff,
    PolymorphSoul,
    PetSoul
};

struct StatOptionData {
    eStatOptionType StatOptionType = eStatOptionType::None;
    std::string StatName;  // of the source
    float StatValue = 0;
};
// A line for each source that the game has opened; without inIsZeroCheck only for those that give something.
// inAddValue are points that are not confirmed yet.
std::vector<StatOptionData> GetStatDetailList(uint32_t inType, uint32_t inAddValue, bool inIsZeroCheck);

}  // namespace halvard::UIFormula
