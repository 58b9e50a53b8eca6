// News of a quest with 5,000 quests in the tables beside 50: it may cost 1.5 times as much, with the HUD and
// the marks over monsters that follow it. And the quest screen with 50 episodes of 20 quests, which has to
// open within a frame.

#include <benchmark/benchmark.h>

#include "bench/client/WolfPack.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/quests.h"
#include "client/ui/quests/UIQuestPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

constexpr int64_t questsPerEpisode = 20;

// A main line of so many quests, and each asks for wolves.
class LongLine {
    // In the row, "#" stands for its number.
    static std::string rows(int64_t count, std::string_view row) {
        std::string text = "[";
        for (int64_t number = 1; number <= count; ++number) {
            if (number > 1) text += ",";
            for (const char sign : row) sign == '#' ? text += std::to_string(number) : text += sign;
        }
        return text + "]";
    }
    static std::string episodes(int64_t quests) {
        std::string text = "[";
        for (int64_t first = 1; first <= quests; first += questsPerEpisode) {
            text += (first > 1 ? "," : "") + (R"({"TID_ui": )" + std::to_string(first)) +
                    R"(, "QuestType_b": 1, "Quest1_j": "[)" + std::to_string(first);
            for (int64_t i = 1; i < questsPerEpisode; ++i) text += "," + std::to_string(first + i);
            text += "]\"}";
        }
        return text + "]";
    }

    WolfPack pack_{20};
    TestRows quests_, objectives_, episodes_;

public:
    explicit LongLine(int64_t count)
        : quests_(QuestLowData::QuestInfoList,
                  rows(count, R"({"TID_ui": #, "QuestType_b": 1, "QuestGroup_ui": 1,
                                                               "QuestNo_ui": #, "Objective_ui": #})")),
          objectives_(QuestLowData::QuestObjectiveInfoList,
                      rows(count, R"({"TID_ui": #, "ObjectiveGroup_ui": #, "ObjectiveType_ui": 1001,
                                      "Monster_j": "[14001]", "Value_ui": 1000000})")),
          episodes_(QuestLowData::QuestUIInfoList, episodes(count)) {
        tell(0);
    }

    static void tell(uint32_t progress) {
        NotiQuestUpdate notice;
        const auto line = notice.listQuestNormalInfo.emplace_back(makeRec<QuestNormalInfo>());
        line->quest_group = 1;
        line->quest_level = 25;
        line->quest_progress_1 = progress;
        line->quest_complete_dt = UILogic::unsetDate;
        RecvHandler::OnMessage("noti_QuestUpdate", *OrvexMessage::CreateOrvMessage(notice));
    }
};

void questUpdated(benchmark::State& state) {
    const LongLine line(state.range(0));
    uint32_t progress = 0;
    for (auto _ : state) LongLine::tell(++progress);
}
BENCHMARK(questUpdated)->Arg(50)->Arg(5000)->Unit(benchmark::kMicrosecond)->Iterations(2000);

void questScreenOpened(benchmark::State& state) {
    const LongLine line(50 * questsPerEpisode);
    for (auto _ : state) {
        const auto screen = UIMgr::Open<UIQuestPanel>();
        engine().frame(0.016f);
        state.PauseTiming();
        screen->Close();
        engine().frame(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(questScreenOpened)->Unit(benchmark::kMillisecond)->Iterations(50);

}  // namespace
}  // namespace halvard
