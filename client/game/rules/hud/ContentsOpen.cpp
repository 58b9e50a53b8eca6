/*
 * Tells whether the character's level is high enough for a feature, asked for by HUD button or by
 * contents type. Both ways end in openLevelOf, which searches the contents menu table, and both
 * compare what it finds with CharacterLv. They part where the table has no row: by button the
 * feature then opens at level 0, by type it stays closed. No result is kept, so each call searches
 * the table again.
 */
#include "client/game/rules/hud/ContentsOpen.h"

#include "client/data/EventLookups.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/game/store/MyCharacter.h"

namespace halvard {

// The first row of the type decides. Having no row is told apart from level 0, because the callers
// treat the two differently.
static std::optional<uint32_t> openLevelOf(eContentsType type) {
    for (const auto& row : LowDataMgr::GetContentsMenuInfoList())
        if (eContentsType(row->OpenContentsType) == type) return row->OpenLevel;
    return std::nullopt;
}

uint32_t UILogic::ContentsOpenLevelCheck(eHudButton button) {
    using enum eHudButton;
    using Type = eContentsType;
    // The names on the two sides do not always match: AreaShop opens with AreaQuest,
    // EquipmentUpgradeButton with EquipEnchant.
    constexpr std::pair<eHudButton, Type> features[] = {{PolymorphButton, Type::Polymorph},
                                                        {PuppetButton, Type::Puppet},
                                                        {CollectionButton, Type::ItemCollection},
                                                        {MagicBulletButton, Type::MagicBullet},
                                                        {MakingItemButton, Type::MakingItem},
                                                        {TradeMarketButton, Type::TradeMarket},
                                                        {GuildButton, Type::Guild},
                                                        {FriendButton, Type::Friend},
                                                        {PVPButton, Type::PVP},
                                                        {FieldBossButton, Type::FieldBoss},
                                                        {DungeonButton, Type::Dungeon},
                                                        {MemoryButton, Type::Memory},
                                                        {AttendanceButton, Type::Attendance},
                                                        {RankingButton, Type::Ranking},
                                                        {AreaShop, Type::AreaQuest},
                                                        {EquipmentUpgradeButton, Type::EquipEnchant},
                                                        {RuneUpgradeButton, Type::RuneEnchant},
                                                        {FightBattleButton, Type::MonsterBattle},
                                                        {MailButton, Type::Mail},
                                                        {CoinShop, Type::CoinShop},
                                                        {SettingButton, Type::Setting}};
    // A button that is not listed, or whose type has no row, gets 0 and so holds nobody back.
    for (const auto& [opener, type] : features)
        if (opener == button) return openLevelOf(type).value_or(0);
    return 0;
}

bool UILogic::IsContentsOpenLevelCheck(eHudButton button) {
    return CharacterLv() >= ContentsOpenLevelCheck(button);
}

bool UILogic::IsContentsOpenLevel(eContentsType type) {
    // The level itself is enough: with a row of 10, a character of level 10 passes and one of
    // level 9 does not.
    const auto level = openLevelOf(type);
    return level && CharacterLv() >= *level;
}

}  // namespace halvard
