/*
 * Shows two lists about the guild's loot: goods waiting to be taken into the storage, and kills
 * with what they yielded. Both turn loot records into icons through iconOf. A waiting good has a
 * button for the leader that sends its number, and a refusal loads the full list again. A kill has
 * a button for the members' shares, which are requested only if the store does not have them yet.
 */
#include "client/ui/guild/storage/UIGuildStorageGroup_WaitingReceive.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/texts/MonsterTexts.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/guild_storage.h"
#include "client/ui/guild/GuildColumns.h"
#include "client/ui/guild/storage/UIGuildStorageContributionPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

using eUISoundCommon::Confirm;

// Each table has to match the cells of its own row: five for loot, four for kills. The last column
// of each holds the button and so has no title.
static constexpr ListColumn kLootColumns[] = {{56}, {0, 91400215}, {260, 91400234}, {220, 91400235}, {120}},
                            kKillColumns[] = {{0, 91400238}, {260, 91400234}, {220, 91400235}, {130}};

SCREEN(UIGuildStorageGroup_WaitingReceiveItem, "Popup/Guild/UIGuildStorageGroup_WaitingReceiveItem")
HINTS(
    UIGuildStorageGroup_WaitingReceiveItem,
    inColumns(
        kLootColumns,
        {hint::stack({hint::part("ItemIcon").scaled(0.6f)}), hint::label("ItemNameLabel"),
         hint::label("MonsterNameLabel"),
         hint::column({hint::note("GetDataTimeLabel"), hint::note("RemainDataTimeLabel")}).gap(0).centered(),
         hint::stack({hint::smallButton("GetButton", 91400233)})})
        .height(64)
        .look(theme::sunken))

static UIItemIcon::Data iconOf(const GuildStorageAcquireInfo& loot) {
    return {.Tid = loot.item_id,
            .Count = loot.ullItemCount,
            .Enchant = loot.enchant_grade,
            .Tabletype = uint8_t(*loot.item_type)};
}

void UIGuildStorageGroup_WaitingReceiveItem::SetData(const Rec<GuildStorageAcquireInfo>& loot) {
    constexpr uint32_t timeLeftText = 10000634;
    const uint32_t monster = loot->drop_monster_id;
    const std::string& wonAt = *loot->item_reg_dt;
    ItemIcon->Init(iconOf(*loot));
    ItemNameLabel->setText(ItemIcon->GetItemName());
    // A monster found in the table of holy things gets its name from there, the others from the
    // monster texts.
    MonsterNameLabel->setText(LowDataMgr::GetHolyThingInfoInfoByMonsterCid(monster)
                                  ? UILogic::GetHolythingGradeName(monster)
                                  : UILogic::GetMonsterGradeName(monster));
    GetDataTimeLabel->setText(UILogic::GetDateDesc(wonAt, true, false));
    // Both times start from wonAt: the line above shows that moment, and this one what is left of
    // the time to receive counted from it.
    RemainDataTimeLabel->setText(
        GetLocale(timeLeftText, UILogic::GetRemainDate(wonAt, UIGuildHelper::timeToReceive())));
    GetButton->setActive(UIGuildHelper::IsGuildLeader());
    // Copies the number only, so the action needs neither the row nor the record when it runs.
    onClick(GetButton, Confirm, [gsn = *loot->guild_storage_acquire_gsn] {
        // A record with number 0 cannot be asked for, so the click sends nothing.
        if (gsn == 0) return;
        UILogic::ServerGuildStorageAcquireReceive({gsn}, [](bool isTakenIn) {
            if (!isTakenIn) UIGuildHelper::ServerGuildStorageGetTotalList({});  // another one was faster
        });
    });
}

static UiBox lootBox() {
    constexpr uint32_t noneText = 91400236;
    return storageList(columnTitles(kLootColumns), classInfo<UIGuildStorageGroup_WaitingReceiveItem>(),
                       noneText);
}

COMPONENT(UIGuildStorageGroup_WaitingReceive)
HINTS(UIGuildStorageGroup_WaitingReceive, lootBox())

std::string UIGuildStorageGroup_WaitingReceive::TabName() const {
    constexpr uint32_t lootText = 10004842;
    // Comes from the same helper as the entries, so the number on the tab and the rows follow one
    // rule.
    return GetLocale(lootText, UIGuildHelper::lootToReceive().size());
}

Records<GuildStorageAcquireInfo> UIGuildStorageGroup_WaitingReceive::Entries() const {
    return UIGuildHelper::lootToReceive();
}

static UiBox killRow() {
    using namespace hint;
    constexpr uint32_t sharesText = 91400237;
    constexpr int icons = 8;
    return inColumns(kKillColumns, {row({list<UIItemIcon>("RewardSimpleList", icons).scaled(0.6f)}),
                                    label("MonsterNameLabel"), note("GetDataTimeLabel"),
                                    stack({smallButton("ContributionButton", sharesText)})})
        .height(64)
        .look(theme::sunken);
}

SCREEN(UIGuildStorageGroup_GetRecordItem, "Popup/Guild/UIGuildStorageGroup_GetRecordItem")
HINTS(UIGuildStorageGroup_GetRecordItem, killRow())

void UIGuildStorageGroup_GetRecordItem::ShowShares(uint64_t kill) {
    // Holds the number of the kill by value, because it may run only after the answer has come,
    // when the argument of this method is gone.
    const Action<> open = bind(this, [kill] { UIMgr::Open<UIGuildStorageContributionPanel>({kill}); });
    // Shares that are already in the store open at once, without a request, and are not loaded
    // again here.
    if (GuildStore::instance()->GuildMonsterContributionUnitDic.contains(kill)) return open();
    UILogic::ServerGuildMonsterContributionUnitList(kill, [open](bool isThere) {
        // When the shares could not be had, the panel stays closed.
        if (isThere) open();
    });
}

void UIGuildStorageGroup_GetRecordItem::SetData(const GuildKill& kill) {
    std::vector<UIItemIcon::Data> icons;
    // One icon for each loot record, in their order and without merging: two records of the same
    // item give two icons.
    for (const auto& loot : kill.loot) icons.push_back(iconOf(*loot));
    showIcons(RewardSimpleList, icons);
    MonsterNameLabel->setText(UILogic::GetMonsterGradeName(kill.kill->monster_id));
    GetDataTimeLabel->setText(UILogic::GetDateDesc(*kill.kill->list_reg_dt, true, false));
    // Takes the number out of the record now, since the kill passed in is only a reference.
    onClick(ContributionButton, Confirm,
            bind(this, [this, gsn = *kill.kill->monster_contribution_gsn] { ShowShares(gsn); }));
}

static UiBox killsBox() {
    constexpr uint32_t noneText = 91400239;
    return storageList(columnTitles(kKillColumns), classInfo<UIGuildStorageGroup_GetRecordItem>(), noneText);
}

COMPONENT(UIGuildStorageGroup_GetRecord)
HINTS(UIGuildStorageGroup_GetRecord, killsBox())

std::string UIGuildStorageGroup_GetRecord::TabName() const {
    constexpr uint32_t recordsText = 91400240;
    return GetLocale(recordsText);
}

std::vector<GuildKill> UIGuildStorageGroup_GetRecord::Entries() const {
    // Each kill comes with its loot already attached, so the rows need no lookup of their own for
    // it.
    return UIGuildHelper::killsWithLoot();
}

}  // namespace halvard
