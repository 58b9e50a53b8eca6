// The inventory with 2,000 things beside that with 200: listing them anew may cost 15 times as much, and so
// may choosing a scroll on the enchanting screen; a potion costs the same. Opening the inventory must fit
// into a frame, also with 300 runes that are not appraised.

#include <benchmark/benchmark.h>

#include "client/game/connection/RecvHandler.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/inventory.h"
#include "client/services/RedDotManager.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"
#include "practice/server/features/Things.h"

namespace halvard {
namespace {

// A character with potions in the first slot of its open inventory.
class Hoarder {
public:
    static constexpr uint32_t potion = 901000001, firstPiece = 902100001, firstRune = 902100041;

    Hoarder(int64_t pieces, int64_t runes) {
        gallery::mountContent(UIMgr::UIAtlasPrefabName);
        gallery::loadBuiltTables();

        const auto play = practice::Play::instance();
        play->begin({.gifts = false, .creatures = false, .companion = false});
        practice::Character& me = play->create();
        me.gain(potion, 1'000'000'000);
        for (uint32_t scroll : {303310011, 303320011}) me.gain(scroll, 1);
        for (uint32_t i = 0; i < pieces; ++i) practice::gainPiece(me, firstPiece + i % 9, i % 5);
        for (uint32_t i = 0; i < runes; ++i) practice::gainRune(me, firstRune + i % 7, false);
        for (const auto login = play->start(play->logIn()); !login.done();) engine.frame(0.05f);
        RedDotManager::Init();
        open();
        bag->GetSearchItem(potion);
    }

    void open() {
        bag = UIMgr::Open<InventoryPanel>();
        engine.frame(0.016f);
    }

    Engine engine;
    Ref<InventoryPanel> bag;
};

void inventoryRebuilt(benchmark::State& state) {
    Hoarder hoarder(state.range(0), 0);
    for (auto _ : state) hoarder.bag->CreateInven();
}
BENCHMARK(inventoryRebuilt)->Arg(200)->Arg(2000)->Iterations(200);

void scrollChosen(benchmark::State& state) {
    constexpr uint32_t weaponScroll = 303310011, armourScroll = 303320011;
    Hoarder hoarder(state.range(0), 0);
    const auto panel = UIMgr::Open<EquipmentEnchantPanel>();
    hoarder.engine.frame(0.016f);
    bool isOfWeapons = false;
    for (auto _ : state)
        panel->Opened(
            {.chosen = ItemKey::ofStack((isOfWeapons = !isOfWeapons) ? weaponScroll : armourScroll)});
}
BENCHMARK(scrollChosen)->Arg(200)->Arg(2000)->Iterations(200);

void potionDrunk(benchmark::State& state) {
    Hoarder hoarder(state.range(0), 0);
    ResUseItem reply;
    reply.ItemId = Hoarder::potion;
    reply.UseCount = 1;
    const auto envelope = OrvexMessage::CreateOrvMessage(reply);
    for (auto _ : state) RecvHandler::OnMessage("res_UseItem", *envelope);
}
BENCHMARK(potionDrunk)->Arg(200)->Arg(2000)->Iterations(2000);

// With the argument 1 it is made anew each time, as at the first opening in a stage.
void inventoryOpened(benchmark::State& state) {
    Hoarder hoarder(200, 300);
    for (auto _ : state) {
        state.range(0) ? hoarder.bag->Close() : hoarder.bag->Hide();
        hoarder.open();
    }
}
BENCHMARK(inventoryOpened)->Arg(0)->Arg(1)->Iterations(50);

}  // namespace
}  // namespace halvard
