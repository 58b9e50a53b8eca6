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

bool IsOpenContents(eServerContentsOpenFlag addType);  // none is before the first login

// At each character login.
void AddServerContentsOpenFlag(uint32_t flag);  // a bit for each content up to CoinShop
void AddContentOpenFlag();                      // the others, from the tables

}  // namespace UIContentsDefineSetting
}  // namespace halvard
