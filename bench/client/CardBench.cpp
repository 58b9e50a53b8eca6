// 500 polymorph cards beside 50: their screen has to open within a frame, and so does a reply with cards that
// are all new have to be taken in.

#include <benchmark/benchmark.h>

#include "client/data/tables/PolymorphLowData.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/store/CardStore.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/cards.h"
#include "client/services/RedDotManager.h"
#include "client/ui/cards/CardPanels.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// There are so many cards, in collections of five.
class CardPlayer {
    // Makes a table of count rows, which must be at least one, as the opening bracket comes with
    // the first. In the row {0} is the number, {1} runs from 1 to 4 and {2} through five values
    // ten apart: row 7 gets 4 and 39131. Braces that belong to the JSON itself are doubled in the
    // rows, since single ones mark a place to fill.
    static std::string numbered(int64_t count, std::string_view row) {
        std::string text;
        for (int64_t id = 1; id <= count; ++id)
            text += (id == 1 ? "[" : ",") + formatText(row, id, id % 4 + 1, id % 5 * 10 + 39111);
        return text + "]";
    }

public:
    explicit CardPlayer(int64_t cards) {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        gallery::loadBuiltTables();
        // The rows follow loadBuiltTables and precede the log-in, so that the built tables cannot
        // overwrite them and the player enters with them in place.
        rows_.emplace(PolymorphLowData::PolymorphInfoInfoList,
                      numbered(cards, R"({{"TID_ui": {0}, "Grade_b": {1}, "PolymorphIcon_c": "card_wolf",
                          "SortNum_ui": {0}, "ClassType_ui": 31, "LongSwordResource_ui": 14001, "Scale_f": 100,
                          "UIScale_f": 100, "OpenFlagType_b": 1, "PolymorphSoul_ui": {2}, "GetPolymorphPoint_b": 1}})"));
        // A collection names its cards by its own number with a digit from 1 to 5 behind it:
        // collection 3 wants the cards 31 to 35.
        collections_.emplace(PolymorphLowData::PolymorphCollectionInfoList,
                             numbered(cards / 5, R"({{"TID_ui": {0}, "CollectionCount_ui": 5,
                                     "PolymorphID_j": ["{0}1", "{0}2", "{0}3", "{0}4", "{0}5"]}})"));
        const auto play = practice::Play::instance();
        play->begin({.gifts = false, .creatures = false, .companion = false});
        play->create();
        // The log-in goes on only while frames pass, so frames of 50 ms are run until it is done.
        for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);
        RedDotManager::Init();

        // Numbers run as in the rows above, so each card of the reply has its row in the table.
        // The counts go round from 1 to 3: card 3 comes once, card 4 twice and card 5 three times.
        ResPolymorphMix reply;
        for (uint32_t tid = 1; tid <= cards; ++tid) {
            const auto card = reply.listPolymorphinfo.emplace_back(makeRec<PolymorphInfo>());
            card->Tid = tid;
            card->Cnt = 1 + tid % 3;
        }
        reply_ = OrvexMessage::CreateOrvMessage(reply);
    }

    void takeIn() { RecvHandler::OnMessage("res_PolymorphMix", *reply_); }

    // Declared before the rows and the reply, so it exists before the constructor's body mounts
    // anything, and is destroyed after both of them.
    Engine engine;

private:
    // Optional because members are made before the constructor's body, while these rows may only
    // be set once the body has loaded the built tables.
    std::optional<TestRows> rows_, collections_;
    Rec<OrvMessage> reply_;
};

void cardsOpened(benchmark::State& state) {
    CardPlayer player(state.range(0));
    player.takeIn();
    UIMgr::Open<UIPolymorphPanel>()->Close();  // makes the templates
    player.engine.frame(0.016f);
    for (auto _ : state) {
        const auto panel = UIMgr::Open<UIPolymorphPanel>();
        player.engine.frame(0.016f);
        // Closing and the frame after it are off the clock, but happen each time, so that every
        // round opens the panel from the closed state.
        state.PauseTiming();
        panel->Close();
        player.engine.frame(0.016f);
        state.ResumeTiming();
    }
}
BENCHMARK(cardsOpened)->Arg(50)->Arg(500)->Iterations(50)->Unit(benchmark::kMillisecond);

void newCardsTakenIn(benchmark::State& state) {
    CardPlayer player(state.range(0));
    for (auto _ : state) {
        state.PauseTiming();
        // The reply brings the same cards each time. Without an empty store they would be new only
        // in the first of the 20 rounds.
        CardStore::instance()->PolymorphInfos.clear();
        state.ResumeTiming();
        player.takeIn();
    }
}
BENCHMARK(newCardsTakenIn)->Arg(20)->Arg(200)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
