// A new line in the open chat, with as many older ones: 100 may cost 1.5 times as much as 10.
// And 2,000 forbidden words in a line of 16,000 letters, beside a search for each word in the whole line.

#include <benchmark/benchmark.h>

#include <random>

#include "bench/client/WolfPack.h"
#include "client/data/tables/ChattingLowData.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/chat.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/text/Format.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

void chatLineArrives(benchmark::State& state) {
    const WolfPack pack(0);
    UIMgr::Open<ChattingPanel>();
    NotiChattingMsg notice;
    const auto line = notice.listChattingInfo.emplace_back(makeRec<ChattingInfo>());
    line->SendCuid = 7;
    line->NickName = "Mira";
    line->Msg = "Who comes along to the cave? We still need a healer, and somebody for the torch.";
    const auto envelope = OrvexMessage::CreateOrvMessage(notice);
    const auto arrive = [&] { RecvHandler::OnMessage("noti_ChattingMsg", *envelope); };
    // A hundred lines have to be there first, as many as the greater argument asks for. So resize
    // in the loop only ever cuts lines off, and never fills the list up with empty ones.
    for (int i = 0; i < 100; ++i) arrive();
    engine().frame(0.05f);
    auto& lines = ChatStore::instance()->ChatInfos;
    for (auto _ : state) {
        // Keeps the number of older lines the same in each round; otherwise 3,000 arrivals would
        // lengthen the list while it is measured.
        lines.resize(size_t(state.range(0)));
        arrive();
    }
}
BENCHMARK(chatLineArrives)->Arg(10)->Arg(100)->Unit(benchmark::kMicrosecond)->Iterations(3000);

// The order of the members matters. The random source has to be there before the text, and the
// list of words before the rows, whose making fills it. The source has its default seed, so both
// benchmarks get the same line and words. Of 456,976 possible words of four letters 2,000 are
// forbidden, which makes about 70 hits to be expected in the 15,997 places of the text.
struct LongLine {
    std::minstd_rand random;
    std::string text = letters(16'000);
    std::vector<std::string> words;
    TestRows rows{ChattingLowData::ChatFilterInfoList, makeWords()};

    // Each word goes into the table and into words alike, so that the bare search looks for just
    // what the filter knows. A word may come twice, as nothing sorts out repeated draws.
    std::string makeWords() {
        std::string table;
        for (int id = 1; id <= 2000; ++id)
            table += formatText(R"({0}{{"TID_ui": {1}, "Text_c": "{2}"}})", id == 1 ? "[" : ",", id,
                                words.emplace_back(letters(4)));
        return table + "]";
    }

    std::string letters(size_t count) {
        std::string made(count, ' ');
        for (char& letter : made) letter = char('a' + random() % 26);
        return made;
    }
};

void forbiddenWordsStarred(benchmark::State& state) {
    const LongLine line;
    for (auto _ : state) benchmark::DoNotOptimize(UILogic::GetReplaceSlangStr(line.text));
}
BENCHMARK(forbiddenWordsStarred)->Unit(benchmark::kMillisecond);

void forbiddenWordsSought(benchmark::State& state) {
    const LongLine line;
    for (auto _ : state) {
        // A fresh copy for each round, since the stars are written into it and a second round
        // would find nothing more.
        std::string text = line.text;
        // The next search starts behind the stars just written. Words that come later in the list
        // do not match letters already starred: with "abcd" before "cdef", the text "abcdef" ends
        // as "****ef".
        for (const std::string& word : line.words)
            for (size_t at = 0; (at = text.find(word, at)) != text.npos; at += word.size())
                text.replace(at, word.size(), word.size(), '*');
        benchmark::DoNotOptimize(text);
    }
}
BENCHMARK(forbiddenWordsSought)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
