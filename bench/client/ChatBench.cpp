// A new line in the open chat, with as many older ones: 100 may cost 1.5 times as much as 10.

#include <benchmark/benchmark.h>

#include "bench/client/WolfPack.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/chat.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/widgets/frame/UIMgr.h"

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
    for (int i = 0; i < 100; ++i) arrive();
    engine().frame(0.05f);
    auto& lines = ChatStore::instance()->ChatInfos;
    for (auto _ : state) {
        lines.resize(size_t(state.range(0)));
        arrive();
    }
}
BENCHMARK(chatLineArrives)->Arg(10)->Arg(100)->Unit(benchmark::kMicrosecond)->Iterations(3000);

}  // namespace
}  // namespace halvard
