#pragma once

// Which parts of the game are open to the players. Screens ask before they show a button or a tab of one.

#include <cstdint>

namespace halvard {

enum class eServerContentsOpenFlag {
    TradeMarket,
    MosterWar,
    Jewel,
    CashShop,
    Daily,
    Warpossession,
    ItemMix,
    EquipmentAwakening,
    EquipmentJewel,
    UIItemDecomposition,
    UIRune,
    CoinShop,
    HolyRelic = 40,
    Relic,
    RuneMix,
    Colosseum,         // never open
    ColosseumLoading,  // never open
    UISoulPolymorph,
    UISoulPet,
    UIPointPolymorph,
    UIPointPet,
    UIGuildMission,
    UIHudFieldBoss
};

namespace UIContentsDefineSetting {

bool IsOpenContents(eServerContentsOpenFlag addType);

// From the character login: a bit for each content up to CoinShop. The others follow from the tables.
void AddServerContentsOpenFlag(uint32_t flag);

}  // namespace UIContentsDefineSetting
}  // namespace halvard
