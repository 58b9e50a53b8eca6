// A character login from its bytes into the stores, beside its decoding alone. The argument is the number of
// items; there are a quarter as many quests.

#include <benchmark/benchmark.h>

#include "client/game/connection/RecvHandler.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/quests.h"

namespace halvard {
namespace {

Rec<OrvMessage> loginWith(uint32_t items) {
    constexpr const char* date = "2024-03-05 14:07:09";
    ResCharacterLogin login;
    login.ServerTime = date;
    login.Userinfo = makeRec<UserInfo>();
    login.Userinfo->Cuid = 1;
    for (uint32_t id = 1; id <= items / 2; ++id) {
        const auto item = login.listItemInfo.emplace_back(makeRec<ItemInfo>());
        item->Tid = id;
        item->Cnt = 5;
        const auto piece = login.listEquipmentInfo.emplace_back(makeRec<EquipmentInfo>());
        piece->Gsn = id;
        piece->Tid = 501010001;
    }
    for (uint32_t id = 1; id <= items / 4; ++id) {
        const auto quest = login.listQuestNormalInfo.emplace_back(makeRec<QuestNormalInfo>());
        quest->quest_group = id;
        quest->quest_progress_1 = 3;
        quest->quest_complete_dt = date;
    }
    return OrvexMessage::CreateOrvMessage(login);
}

// Both figures include freeing the records.
void loginDecoded(benchmark::State& state) {
    const auto envelope = loginWith(uint32_t(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(OrvexMessage::GetMessage<ResCharacterLogin>(*envelope));
}
BENCHMARK(loginDecoded)->Arg(2000)->Arg(20000);

void loginStored(benchmark::State& state) {
    Engine engine;
    const auto envelope = loginWith(uint32_t(state.range(0)));
    for (auto _ : state) {
        RecvHandler::OnMessage("res_CharacterLogin", *envelope);
        destroyNow(NetData::instance()->object());
        engine.frame(100);  // memory is freed some time later
        engine.collect();
    }
}
BENCHMARK(loginStored)->Arg(2000)->Arg(20000);

}  // namespace
}  // namespace halvard
