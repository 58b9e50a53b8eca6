// The guild's screen with 200 members: list and legions must open within a frame, as a ranking of 5,000
// guilds, and a change of the guild may cost 1.5 times as much as with 20 members. So may its storage with
// 300 goods, beside one
// with 70, which fill the view.

#include <benchmark/benchmark.h>

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/net/protocol/guild_storage.h"
#include "client/services/RedDotManager.h"
#include "client/ui/guild/members/UIGuildLegionMangerPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/objects/Engine.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"
#include "practice/server/features/Guild.h"

namespace halvard {
namespace {

using eSubGroup = UIGuildPanel::eSubGroup;

// The master of a large guild, among others.
class GuildMaster {
public:
    // The guilds are founded and filled on the server before the log-in, so that the client learns
    // of them as it enters. The window opens only after that, and five frames let it settle before
    // anything is timed.
    explicit GuildMaster(int64_t members, int64_t guilds = 1) {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        gallery::loadBuiltTables();

        const auto play = practice::Play::instance();
        play->begin({.gifts = false, .creatures = false, .companion = false});
        practice::Character& me = play->create();
        practice::Guild& oak = practice::foundGuild(play->server(), "Oak");
        oak.gainExp(700);
        practice::admit(oak, me);
        // Starts at 1 because the player has already been admitted, so the guild has as many
        // members as asked for. The others are written straight into the guild's data, without
        // characters of their own.
        for (int64_t i = 1; i < members; ++i) {
            const auto member = oak.data.listGuildMemberInfo.emplace_back(makeRec<GuildMemberInfo>());
            member->unit_gsn = uint64_t(1000 + i);
            member->nickname = "Member" + std::to_string(i);
            member->cid = uint32_t(101 + i % 5);
            // The members spread evenly over five legions. Each fifth has position 1 and, by the
            // same remainder, always legion 1; member 7 is in legion 3 with position 2.
            member->guild_legion = uint32_t(1 + i % 5);
            member->guild_position = i % 5 ? 2 : 1;
            // As 37 and 1,000 have no common divisor, no two of the 200 members contribute
            // equally, and the values do not rise with the number: member 27 has 999 and member 28
            // has 36.
            member->total_contribution = member->weekly_contribution = uint32_t(i * 37 % 1000);
            member->LastConnDT = practice::Server::date(-i * 600);
        }
        // Oak is one of the guilds asked for, so one fewer is founded here.
        for (int64_t i = 1; i < guilds; ++i)
            practice::foundGuild(play->server(), "Guild" + std::to_string(i));
        for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);
        RedDotManager::Init();
        window = UIMgr::Open<UIGuildPanel>();
        for (int i = 0; i < 5; ++i) engine.frame(0.016f);
    }

    // Goes through the handler for a click on a tab, so the window does what it would do for a
    // player.
    void show(eSubGroup tab) { window->ToggleTabs->OnEventClickToggle(int32_t(tab)); }

    // Stands before the window, so that the window's reference is let go while the engine still
    // exists.
    Engine engine;
    Ref<UIGuildPanel> window;
};

void memberListOpened(benchmark::State& state) {
    GuildMaster master(200);
    for (auto _ : state) {
        master.show(eSubGroup::Manager);
        master.engine.frame(0.016f);
        state.PauseTiming();
        // The way back to the main tab is not timed, but without it the list would already be open
        // in the next round.
        master.show(eSubGroup::Main);
        state.ResumeTiming();
    }
}
BENCHMARK(memberListOpened)->Iterations(20)->Unit(benchmark::kMillisecond);

void legionsOpened(benchmark::State& state) {
    GuildMaster master(200);
    for (auto _ : state) {
        const auto legions = UIMgr::Open<UIGuildLegionMangerPanel>();
        master.engine.frame(0.016f);
        state.PauseTiming();
        // The frame after closing is off the clock too, so that nothing left over from the old
        // panel falls into the next opening.
        legions->Close();
        master.engine.frame(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(legionsOpened)->Iterations(20)->Unit(benchmark::kMillisecond);

void guildRankingShown(benchmark::State& state) {
    GuildMaster master(20, 5000);
    const auto play = practice::Play::instance();
    // From here on the benchmark drives the practice server by hand, which allows its work to be
    // kept apart from the client's.
    play->setEnabled(false);
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < 11; ++i) master.engine.frame(1);  // until it may be asked for again
        master.show(eSubGroup::Rank);
        // The tab has just asked for the ranking, and the server makes its answer here, off the
        // clock. Timed are only the delivery of that answer to the client and the frame that shows
        // it.
        play->serve(0.016f);
        state.ResumeTiming();
        play->deliver();
        master.engine.frame(0.016f);
        state.PauseTiming();
        master.show(eSubGroup::Main);
        state.ResumeTiming();
    }
}
BENCHMARK(guildRankingShown)->Iterations(5)->Unit(benchmark::kMillisecond);

void storageOpened(benchmark::State& state) {
    GuildMaster master(20);
    const auto storage = GuildStorageStore::instance();
    // The goods go straight into the client's store. Nine kinds and five grades alternate, and
    // since 9 and 5 have no common divisor, 45 different pairs come before one returns. The first
    // piece is 902100002 with grade 1.
    for (int64_t i = 1; i <= state.range(0); ++i) {
        const auto piece = makeRec<GuildStorageEquipmentInfo>();
        piece->equipment_gsn = uint64_t(i);
        piece->equipment_id = uint32_t(902100001 + i % 9);
        piece->enchant_grade = uint32_t(i % 5);
        storage->AddGuildStorageEquipmentInfo(piece);
    }
    storage->hasStock = storage->hasSales = true;
    for (auto _ : state) {
        master.show(eSubGroup::Storage);
        master.engine.frame(0.016f);
        state.PauseTiming();
        master.show(eSubGroup::Main);
        master.engine.frame(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(storageOpened)->Arg(70)->Arg(300)->Iterations(20)->Unit(benchmark::kMillisecond);

void guildChanged(benchmark::State& state) {
    GuildMaster master(state.range(0));
    // The tab is opened once and stays, so that the event finds its listeners on the screen in
    // question.
    master.show(eSubGroup(state.range(1)));
    // No frame runs in the loop. What the listeners put off until the next one is therefore not
    // counted.
    for (auto _ : state) fire(GuildDataUpdateEvent);
}
// Gives four runs, each tab with 20 and with 200 members, so the growth can be read for each tab
// on its own.
BENCHMARK(guildChanged)
    ->ArgNames({"members", "tab"})
    ->ArgsProduct({{20, 200}, {int(eSubGroup::Main), int(eSubGroup::Manager)}})
    ->Iterations(200)
    ->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
