// Automatic battle from stage to stage and in a dungeon, as a member of a guild, in changing shapes and with
// puppets, over a connection that breaks. HALVARD_ROUNDS=50 makes an hour of it.

#include <malloc.h>

#include "client/assets/ObjectPoolManager.h"
#include "client/game/requests/CardRequests.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/inventory.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/world/hero/UseItemRequests.h"
#include "practice/server/features/Cards.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRivals.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

struct LongBattle : FieldTest {
    const char* const wanted = std::getenv("HALVARD_ROUNDS");
    const int rounds = wanted ? std::stoi(wanted) : 5;

    // At this level the hour brings no new one, whose screens would stay in memory.
    LongBattle() : FieldTest(meadow, {}, 30) {
        serveLogin();
        admit(*practice::findGuild(server, practice::kOpenGuild), me);
        for (const uint32_t grade : {1, 2, 3}) {
            gainCard<practice::PolymorphCards>(me, practice::drawCard<practice::PolymorphCards>(me, grade));
            gainCard<practice::PuppetCards>(me, practice::drawCard<practice::PuppetCards>(me, grade));
        }
        logIn();
        loadScene();
    }

    void changeShape(int round) {
        const auto cardOf = [round](const auto& cards) -> uint32_t {
            return cards[size_t(round) % cards.size()]->Tid;
        };
        MClient::PolymorphSommon(cardOf(me.saved.listPolymorphInfo), 0, {});
        MClient::PetSommon(cardOf(me.saved.listsPetInfo), 0, {});
    }

    void fight() {
        MClient::SetAutoPlay(true);
        pass(wanted ? 60 : 3);
    }
    void drink() {
        constexpr uint32_t potion = 901000001;
        MClient::UseItem({.ItemId = potion}, {});
        frames(1);
    }
    void untilBackIn(uint32_t stage) {
        until([&] {
            const auto game = GameInfoBase::G_GameInfo;
            return me.stage && me.stage->tid == stage && game && game->isActive && hero()->Usable() &&
                   !UIMgr::IsShowLoading() && !UIMgr::IsShowIndicator() && !UILogic::IsReconnectTrying();
        });
        pass(1);
    }

    void expectSameItems() const {
        std::map<uint32_t, uint64_t> held, onServer;
        for (const auto& stack : InventoryStore::instance()->ItemInfos)
            if (stack->Cnt != 0u) held[stack->Tid] = stack->Cnt;
        for (const auto& stack : me.saved.listItemInfo) onServer[stack->Tid] = stack->Cnt;
        EXPECT_EQ(held, onServer);

        const auto carried = [](const auto& pieces) {
            std::set<uint64_t> numbers;
            for (const auto& piece : pieces)
                if (isInInventory(*piece)) numbers.insert(piece->Gsn);
            return numbers;
        };
        EXPECT_EQ(carried(InventoryStore::instance()->EquipmentInfos), carried(me.saved.listEquipmentInfo));
    }

    struct Footprint {
        size_t bytes, components;
        int32_t pooled;
    };
    Footprint footprint() {
        sent.clear();
        pass(62);  // what has been destroyed keeps its memory for a minute
        engine.collect();
        const auto memory = mallinfo2();
        return {memory.uordblks + memory.hblkhd, findAll<Component>().size(),
                ObjectPoolManager::Instance().AllPoolingCount()};
    }
};

TEST_F(LongBattle, GoesOnAfterChangesOfStageAndLostConnections) {
    constexpr uint32_t timedDungeon = 311, ways[] = {cave, meadow, timedDungeon, village, meadow};
    std::optional<Footprint> first;
    for (int round = 0; round < rounds && !HasFailure(); ++round) {
        SCOPED_TRACE("round " + std::to_string(round));
        changeShape(round);
        fight();
        EXPECT_TRUE(NetData::instance()->MyUnitInfo->PolymorphTid);
        if (round % 5 == 1 || round % 5 == 2) {  // in the fight, with a request on its way
            const uint32_t stage = me.stage->tid;
            if (round % 3) delay<ReqUseItem>(0.5);
            drink();
            if (round % 5 == 1) {
                cutConnection();
            } else {  // the session goes on, and the client signs in again when it finds the time
                interruptLine(1);
                until(&UILogic::IsReconnectTrying);
            }
            untilBackIn(stage);
            expectSameItems();
        }
        const uint32_t stage = ways[round % 5];
        me.teleport(stage, practice::startOf(stage));
        if (round % 5 >= 3) {  // while it loads
            pass(0.1f * float(round));
            round % 5 == 3 ? cutConnection() : interruptLine(1);
        }
        untilBackIn(stage);
        drink();
        pass(1);
        expectSameItems();
        if (stage != village || !wanted) continue;
        const Footprint now = footprint();
        if (round < 10) first = now;
        EXPECT_LT(now.bytes, first->bytes + (16 << 20));  // the pictures of loading come one by one
        EXPECT_LE(now.components, first->components + 20);
        EXPECT_LE(now.pooled, first->pooled + 10);
    }
}

}  // namespace
}  // namespace halvard
