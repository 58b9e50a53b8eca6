// News of a quest, with all badges that follow it, beside 500 events instead of 5: it may cost 1.5 times as
// much. How long the screens of events take to open, screensOpened tells.

#include <benchmark/benchmark.h>

#include "client/data/tables/EventLowData.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/quests.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// Every event has a group of its own, but all name the same three quests. So the number of events
// grows without any more quests to follow. The count must be at least 1 for the opening bracket to
// be there.
std::string eventRows(int64_t count) {
    std::string text;
    for (int64_t id = 1; id <= count; ++id)
        text += (id == 1 ? "[" : ",") + formatText(R"({{"TID_ui": {0}, "EventGroup_ui": {0}, "EventType_b": 3,
                    "EventOpenType_b": 1, "EventQuest_j": ["48031", "48032", "48033"]}})",
                                                   id);
    return text + "]";
}

void questUpdatedBesideEvents(benchmark::State& state) {
    Engine engine;
    gallery::mountContent(UIMgr::UIAtlasPrefabName);
    gallery::loadBuiltTables();
    // Set after the built tables, which would otherwise replace it, and before the log-in. It has
    // to stay in scope until the loop ends.
    const TestRows events(EventLowData::EventInfoList, eventRows(state.range(0)));
    const auto play = practice::Play::instance();
    play->begin({.gifts = false, .creatures = false, .companion = false});
    play->create();
    for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);

    uint32_t progress = 0;
    for (auto _ : state) {
        NotiQuestUpdate notice;
        const auto line = notice.listQuestNormalInfo.emplace_back(makeRec<QuestNormalInfo>());
        line->quest_group = line->quest_level = 1;
        // Goes up with every notice, so that each one brings a real change and cannot be passed
        // over as already known.
        line->quest_progress_1 = ++progress;
        line->quest_complete_dt = UILogic::unsetDate;
        // Building and encoding the notice is on the clock too. It costs the same with 5 events as
        // with 500, and so makes the ratio of the two look a little smaller.
        RecvHandler::OnMessage("noti_QuestUpdate", *OrvexMessage::CreateOrvMessage(notice));
        // On the clock as well, so that work which the news leaves to the next frame is not
        // missed.
        engine.frame(0.001f);
    }
}
BENCHMARK(questUpdatedBesideEvents)->Arg(5)->Arg(500)->Unit(benchmark::kMicrosecond)->Iterations(2000);

}  // namespace
}  // namespace halvard
