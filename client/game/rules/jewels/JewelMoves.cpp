#include "client/game/rules/jewels/JewelMoves.h"

#include "client/base/Reply.h"
#include "client/game/requests/JewelRequests.h"
#include "client/game/store/NetData.h"

namespace halvard {
namespace {

struct CurrentMoves : Store<CurrentMoves> {
    RoutineHandle run;
};

Routine moveJewel(uint64_t jewel, uint64_t piece, bool isSet, Reply<bool> isDone) {
    constexpr double patience = 60;  // seconds; then an answer counts as lost
    const Action<bool> answered = isDone;
    isSet ? MClient::JewelEquip(jewel, piece, answered) : MClient::JewelUnEquip(jewel, piece, answered);
    co_await isDone.within(patience);
}

Routine moveAll(std::vector<JewelMove> moves, Action<size_t> done) {
    size_t moved = 0;
    for (const JewelMove& move : moves) {
        const Reply<bool> hasLeft, isDone;
        if (move.replaced) co_await moveJewel(move.replaced, move.piece, false, hasLeft);
        if (move.replaced && !hasLeft.value()) continue;
        co_await moveJewel(move.jewel, move.piece, move.isSet, isDone);
        moved += isDone.value();
    }
    CurrentMoves::instance()->run = {};
    done(moved);
}

}  // namespace

void moveJewels(std::vector<JewelMove> moves, Action<size_t> done) {
    if (areJewelsMoving()) return;
    const auto run = NetData::instance()->start("Jewels", moveAll(std::move(moves), std::move(done)));
    if (!run.done()) CurrentMoves::instance()->run = run;
}

bool areJewelsMoving() {
    return !CurrentMoves::instance()->run.done();
}

}  // namespace halvard
