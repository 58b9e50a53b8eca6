// The main line of quests, played by the server's rules from the first quest to the last, by somebody who
// begins with a small purse and owns only what the quests give him.

#include <gtest/gtest.h>

#include <ranges>

#include "client/data/Codes.h"
#include "client/data/ItemLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/rankings.h"
#include "client/net/protocol/runes.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/teleport.h"
#include "client/net/protocol/trade.h"
#include "practice/server/Combat.h"
#include "practice/server/features/Cards.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRivals.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Trade.h"
#include "tests/client/SampleContent.h"

namespace halvard::practice {
namespace {

using Quest = QuestLowData::QuestInfo;
using Objective = QuestLowData::QuestObjectiveInfo;

// One run of the game for one character class, whose row is the test parameter. The helpers send
// the requests a player's client would send and then look for the outcome in the character's saved
// data. Kills and short walks are the shortcuts: they go straight through hurt and the position.
// The members depend on each other in the order of their declaration.
struct MainLine : testing::TestWithParam<uint32_t> {
    Server server{{.gifts = false}};
    // The comma expression fills the tables before the character is made from one of their rows,
    // so the two calls must stay in this order.
    Character& me = (loadSampleTables(), server.bringIn("Aldric", GetParam()));
    const std::shared_ptr<Client> client = server.share(*me.client);
    // The server works on this same record, so progress, level and completion date can be read
    // here after each request. It starts on quest 1, which is why the test does not accept that
    // one.
    const Rec<QuestNormalInfo> line =
        me.saved.listQuestNormalInfo.emplace_back(questLine(uint32_t(eQuestGroup::Main), 1));

    MainLine() { me.gain(kMoney, 100); }

    // Potions keep him alive.
    void pass(float seconds) {
        // Health is refilled after each tick of a tenth of a second, so damage cannot add up from
        // one tick to the next. Rounding of the float may add a tick at the end, so durations are
        // approximate.
        for (; seconds > 0; seconds -= 0.1f) {
            server.tick(0.1f);
            me.hp = me.maxHp;
        }
        // Nothing in this fixture reads the answers, and over a whole game they would pile up.
        client->outbox.clear();
    }
    // The request has taken effect when this returns: callers look at the saved data next, without
    // a tick in between.
    void ask(const auto& request) { client->receive(request); }

    // Ways

    void arrive() {
        // Between two stages the character has no stage until his client reports that it has
        // loaded. If he is still in one, nothing is sent, so this may follow a journey that did
        // not take place.
        if (!me.stage) ask(ReqLoadingComplete());
    }
    void travel(uint32_t teleport) {
        ask(ReqWorldmapTeleport{.TeleportTid = teleport});
        arrive();
    }
    // On foot, where that is possible.
    void followQuest(const Quest& quest, uint32_t teleport) {
        // Brings him to where the quest's objective points. It reads me.stage, so he must have
        // arrived somewhere before.
        constexpr float casting = 3.5f;
        // The teleport names a point, and the point names both the stage and the place in it. Both
        // rows have to be in the tables.
        const auto point = TeleportLowData::TeleportPointInfoList.find(
            TeleportLowData::TelelportInfoInfoList.find(teleport)->TeleportPoint);
        // In the same stage he is simply put there, which stands for the walk and needs neither a
        // request nor loading.
        if (point->StageID == me.stage->tid) {
            me.position = placeIn(point->TeleportPoint);
            return;
        }
        ask(ReqQuestTeleport{.QuestTid = quest.TID});
        // The teleport needs its time before he leaves. Asked too early, arrive would still find
        // the old stage and would not report the loading.
        pass(casting);
        arrive();
    }
    bool isNear(uint32_t npc) const {
        constexpr float earshot = 5;
        return std::ranges::any_of(me.stage->units(), [&](const Unit* unit) {
            return unit->type == eUnitType::Npc && unit->tid == npc && me.reaches(*unit, earshot);
        });
    }

    // Fights

    void defeat(const std::function<bool(const Unit&)>& isPrey) {
        // Looks once a second, up to 200 times, for a living enemy that fits, and takes all its
        // health in one blow. The waiting lets new monsters appear where the last ones have been
        // killed. Exactly one falls per call.
        for (int seconds = 0; seconds < 200; ++seconds, pass(1))
            for (Unit* unit : me.stage->units())
                if (unit->type == eUnitType::Enemy && unit->alive() && isPrey(*unit))
                    return hurt(me, *unit, unit->hp);
        ADD_FAILURE() << "nothing to hunt in stage " << me.stage->tid;
    }
    void defeatOneOf(const std::vector<uint32_t>& monsters) {
        // He travels only if no unit of the wanted kinds is in the stage, to the home of the first
        // kind in the list, which must not be empty. A home of 0 means there is no way to go, and
        // he hunts where he is.
        const auto isNamed = [&](const Unit& unit) { return std::ranges::count(monsters, unit.tid) > 0; };
        const auto home = MonsterLowData::MonsterInfoList.find(monsters.front())->TeleportID;
        if (home && std::ranges::none_of(me.stage->units(), [&](Unit* unit) { return isNamed(*unit); }))
            travel(home);
        defeat(isNamed);
    }
    void winFloor() {
        constexpr uint32_t firstFloor = 3001;
        constexpr float countdown = 6;
        // The floors have consecutive stage numbers and are won in order, so the number of floors
        // with a real date of victory leads to the next one: after two victories he enters 3001 +
        // 2 = 3003. The year 1970 marks a floor that is not won yet.
        const auto won = std::ranges::count_if(me.saved.listInfinityTowerInfo, [](const auto& floor) {
            return !UILogic::IsDateYear1970(*floor->clear_dt);
        });
        ask(ReqEnterStage{.StageId = firstFloor + uint32_t(won)});
        arrive();
        // The loop below ends at once when it sees no living enemy, so the floor must have started
        // before it looks.
        pass(countdown);
        const auto isMonster = [](const Unit* unit) {
            return unit->type == eUnitType::Enemy && unit->alive();
        };
        while (std::ranges::any_of(me.stage->units(), isMonster)) defeat([](const Unit&) { return true; });
        ask(ReqLeaveSingleGame());
        arrive();
    }
    // Whoever does nothing but the quests lacks little for the next one.
    void growTo(uint32_t level) {
        // Hunts boars until the level is reached. The limit counts strictly: 19 fights may be
        // needed, while a level that comes with the twentieth still fails the test, as a sign that
        // the quests give too little experience.
        constexpr uint32_t boarField = 14025;
        constexpr int patience = 20;
        if (me.level() < level) travel(boarField);
        int fights = 0;
        for (; me.level() < level && fights < patience; ++fights) defeatOneOf({14002});
        EXPECT_LT(fights, patience) << "level " << level << " is too far away";
    }

    // Other deeds

    // The latest that his class can wear. The part is an eEquipSlotType.
    uint64_t pieceFor(uint32_t part) const {
        const auto ownClass = LowDataMgr::GetCharacterInfo(me.tid)->ClassType;
        // New pieces stand at the end of the list, so the search runs backwards. UseClass is a set
        // of bits, of which the one for his class must be set. Without a fitting piece the result
        // is 0, which the request then carries as it is.
        for (const auto& piece : std::views::reverse(me.saved.listEquipmentInfo)) {
            const auto row = LowDataMgr::GetEquipInfo(piece->Tid);
            if (isInInventory(*piece) && row->EquipSlotType == part && row->UseClass & ownClass)
                return piece->Gsn;
        }
        return 0;
    }
    // Works for both kinds of cards: Cards names the two lists in the saved data, pending and
    // held, while Keep and Wear are the requests that belong to them.
    template <class Cards, class Keep, class Wear>
    void wearNewCard(uint32_t pack) {
        ask(ReqUseItem{.ItemId = pack, .UseCount = 1});
        // Runs over a copy of the pending list, because the server may change the list itself
        // while it handles each of these requests.
        for (const auto& offered : Records<typename Cards::Pending>(me.saved.*Cards::pending))
            ask(Keep{.Gsn = uint32_t(offered->Gsn)});
        if (const auto& held = me.saved.*Cards::held; !held.empty())
            ask(Wear{.Tid = held.front()->Tid, .PresetIdx = 0});
    }
    void fillCollection() {
        constexpr uint32_t smithsShelf = 44031, ore = 902100061, pelt = 902100062;
        // The slot is declared in the head of the loop and counts on across the items: ore goes
        // into slots 0 and 1, the pelt into slot 2.
        for (uint32_t slot = 0; const uint32_t item : {ore, ore, pelt})
            ask(ReqAddItemCollection{.Tid = smithsShelf,
                                     .Slot = slot++,
                                     .ItemType = uint32_t(eItemType::eItemType_Item),
                                     .ItemId = item});
    }
    void buyCheapestOffer() {
        // With his small purse he looks for the lowest price. There must be at least one offer,
        // since the result of the search is used without a check.
        const auto& offers = marketOffers(server);
        ask(ReqTradeBuy{.ullTradeMarketGsn = std::ranges::min_element(offers, {}, &Offer::price)->gsn});
    }
    void buyFromMarlo() {
        constexpr uint32_t manaPotion = 34503;
        ask(ReqShopBuy{.Tid = manaPotion, .Cnt = 1, .CostTid = manaPotion});
    }

    // Takes one step towards the objective, not necessarily the whole way: play calls it again
    // until the counter is high enough. A new kind of objective in the main line needs a case
    // here.
    void further(const Objective& objective) {
        constexpr uint32_t weaponScroll = 303310011, ingot = 38521, ingotOre = 38504, sword = 1, ring = 12,
                           smallDonation = 40021, monsterCards = 903900001, puppetCards = 903900002;
        // The serial number of the first thing in a list, or 0 if the list is empty, cut to the 32
        // bits that the rune requests have room for.
        const auto serialOf = [](const auto& things) {
            return things.empty() ? 0 : uint32_t(*things.front()->Gsn);
        };
        const auto stages = objective.Stage.ids();
        switch (eQuestCompleteType(objective.ObjectiveType)) {
            case eQuestCompleteType_NpcTalk:
            // Both kinds need the person within earshot. The market panel below shares the request
            // but not this check, as it can be opened without anybody near.
            case eQuestCompleteType_NpcOpenPanel:
                EXPECT_TRUE(isNear(objective.NPC)) << "nobody hears who talks to " << objective.NPC;
                [[fallthrough]];
            case eQuestCompleteType_TradePanelOpen:
                return ask(ReqQuestAddProgress{.QuestCompleteType = objective.ObjectiveType,
                                               .NpcTid = objective.NPC});
            case eQuestCompleteType_MonsterKill:
            case eQuestCompleteType_QuestItem_Monster:
                return defeatOneOf(objective.Monster.ids());
            case eQuestCompleteType_MonsterKillStage:
                // Any enemy counts here, so he stays in the stage to which play has brought him.
                return defeat([](const Unit&) { return true; });
            case eQuestCompleteType_EnterStage:
                return travel(StageLowData::StageInfoInfoList.find(stages.front())->TeleportID);
            case eQuestCompleteType_InfinityTowerClear:
                return winFloor();
            case eQuestCompleteType_EquipEnchant:
                return ask(ReqEquipEnchant{.listEquipGsn = {pieceFor(sword)}, .UseItemId = weaponScroll});
            case eQuestCompleteType_RuneEquip:
                return ask(ReqRuneEquip{.Gsn = serialOf(me.saved.listRuneInfo)});
            case eQuestCompleteType_RuneEnchant:
                return ask(ReqRuneEnchant{.Gsn = serialOf(me.saved.listRuneInfo)});
            case eQuestCompleteType_JewelEquip:
                // Takes the newest jewel and the newest ring he can wear. The list must not be
                // empty when this objective comes.
                return ask(ReqJewelEquip{.JewelGsn = uint32_t(*me.saved.listJewelInfo.back()->Gsn),
                                         .EquipmentGsn = pieceFor(ring)});
            case eQuestCompleteType_DecompositionEquip:
                return ask(ReqEquipDecomposition{.listGsns = {uint32_t(pieceFor(sword))}});
            case eQuestCompleteType_ItemMaking:
                return ask(
                    ReqMakingItem{.Tid = ingot, .CreateCnt = 1, .listMakeItemMaterialTid = {ingotOre}});
            case eQuestCompleteType_EquipmentCollection:
                return fillCollection();
            case eQuestCompleteType_PolymorphActive:
                return wearNewCard<PolymorphCards, ReqPolymorphGet, ReqPolymorphSommon>(monsterCards);
            case eQuestCompleteType_PetGetActive:
                return wearNewCard<PuppetCards, ReqPetGet, ReqPetSommon>(puppetCards);
            case eQuestCompleteType_UseItem:
                return ask(ReqUseItem{.ItemId = objective.Item, .UseCount = 1});
            case eQuestCompleteType_AreaMemory:
                return ask(ReqAddMemoryPosition{.Slot = 0, .Title = "Stones"});
            case eQuestCompleteType_GiveItem:
                return buyFromMarlo();
            case eQuestCompleteType_TradeBuy:
                return buyCheapestOffer();
            case eQuestCompleteType_EnterGuild:
                return ask(ReqGuildJoin{.GuildGsn = findGuild(server, kOpenGuild)->gsn()});
            case eQuestCompleteType_GuildDonation:
                return ask(ReqGuildDonation{.SelectTid = smallDonation});
            case eQuestCompleteType_CityRegistration:
                return ask(ReqCityRegistration{.CityId = 2});
            default:
                // This does not end the attempts by itself: play goes on until its patience is
                // used up and then gives up the quest.
                ADD_FAILURE() << "objective " << objective.TID << " asks for something that nobody can do";
        }
    }

    uint64_t progressIn(const Quest& quest, const Objective& objective) const {
        // What has to be handed over is counted in the bag, not in the quest's record.
        if (eQuestCompleteType(objective.ObjectiveType) == eQuestCompleteType_GiveItem)
            return me.count(objective.Item);
        // The objectives of a quest have consecutive numbers from quest.Objective on, and the
        // distance selects the counter: if the first were 500, number 502 would use
        // quest_progress_3. More than three would reach past the array.
        const Opt<uint32_t>* counters[] = {&line->quest_progress_1, &line->quest_progress_2,
                                           &line->quest_progress_3};
        return *counters[objective.TID - quest.Objective];
    }

    // Fulfils the objectives in their order, chooses a reward and hands the quest in. The ASSERT
    // lines leave only this method, so the caller has to ask whether something has failed.
    void play(const Quest& quest) {
        constexpr int patience = 60;  // luck may be needed
        for (const auto objective : LowDataMgr::GetQuestObjectiveInfos(quest.Objective)) {
            // A player taps on an objective to be led to it, so each one needs a destination or a
            // panel to open.
            const bool leadsSomewhere = objective->Teleport || objective->OpenUIPanel;
            EXPECT_TRUE(leadsSomewhere) << "a tap on objective " << objective->TID << " does nothing";
            if (objective->Teleport) followQuest(quest, objective->Teleport);
            for (int tries = 0; progressIn(quest, *objective) < objective->Value; ++tries) {
                ASSERT_LT(tries, patience) << "objective " << objective->TID << " does not come on";
                further(*objective);
            }
        }
        uint32_t choice = 0;  // equipment, if there is some
        for (const auto reward : LowDataMgr::GetQuestRewardListInfo(quest.ChoiceReward))
            if (reward->ClassType & LowDataMgr::GetCharacterInfo(me.tid)->ClassType &&
                (choice == 0 || eRewardType(reward->RewardType) == eRewardType::Equip))
                choice = reward->ItemID;
        ask(ReqQuestComplete{.QuestId = quest.TID, .SelectRewardTid = choice});
        // The date leaves 1970 only when the server has accepted the completion.
        ASSERT_FALSE(UILogic::IsDateYear1970(*line->quest_complete_dt)) << "it cannot be finished";
    }
};

INSTANTIATE_TEST_SUITE_P(Classes, MainLine,
                         testing::Values(eCharacterClassType::WARRIOR, eCharacterClassType::PALADIN,
                                         eCharacterClassType::ARCHER, eCharacterClassType::WARLOCK,
                                         eCharacterClassType::SORCERESS));

TEST_P(MainLine, LeadsANewcomerThroughTheWholeGame) {
    // The next quest is looked up from the level that the server has recorded, not from a counter
    // of the test. The loop ends where the table has no next number.
    for (auto quest = LowDataMgr::GetQuestInfo(line->quest_group, 1); quest;
         quest = LowDataMgr::GetQuestInfo(line->quest_group, line->quest_level + 1)) {
        // Adds the quest's number to each failure that the helpers report.
        SCOPED_TRACE("quest " + std::to_string(quest->TID));
        // Levels come before the request, because a quest opens at OpenLv.
        growTo(quest->OpenLv);
        if (quest->QuestNo > 1) ask(ReqQuestAccept{.QuestId = quest->TID});
        ASSERT_EQ(line->quest_level, quest->QuestNo) << "it cannot be accepted";
        play(*quest);
        // A failed ASSERT in a helper does not end the test itself. Without this line the later
        // quests would fail as well and hide the first cause.
        if (HasFailure()) return;
    }
    // A gap in the numbering would also end the loop, so the last quest played must be the one
    // marked as the end of its group.
    EXPECT_TRUE(LowDataMgr::GetQuestInfo(line->quest_group, line->quest_level)->QuestGroupLast);
}

}  // namespace
}  // namespace halvard::practice
