/*
 * Runs a list of jewel moves as one coroutine, which sends a request only after the answer to the
 * last. CurrentMoves holds its handle, by which areJewelsMoving sees the run and moveJewels turns
 * down a second.
 */
#include "client/game/rules/jewels/JewelMoves.h"

#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/JewelRequests.h"
#include "client/game/store/NetData.h"

namespace halvard {
namespace {

struct CurrentMoves : Store<CurrentMoves> {
    RoutineHandle run;
};

auto moveJewel(uint64_t jewel, uint64_t piece, bool isSet) {
    const Reply<bool> isDone;
    isSet ? MClient::JewelEquip(jewel, piece, isDone) : MClient::JewelUnEquip(jewel, piece, isDone);
    return answerOf(isDone, UILogic::Wait::Silent);
}

Routine moveAll(std::vector<JewelMove> moves, Action<size_t> done) {
    size_t moved = 0;
    for (const JewelMove& move : moves) {
        // A failed removal skips the new jewel as well; the rest of the list still goes on.
        if (move.replaced && !co_await moveJewel(move.replaced, move.piece, false)) continue;
        moved += co_await moveJewel(move.jewel, move.piece, move.isSet);
    }
    // Cleared before the callback, so that it can start another run itself.
    CurrentMoves::instance()->run = {};
    done(moved);
}

}  // namespace

void moveJewels(std::vector<JewelMove> moves, Action<size_t> done) {
    if (areJewelsMoving()) return;
    const auto run = NetData::instance()->start("Jewels", moveAll(std::move(moves), std::move(done)));
    // A run that has already ended, as with an empty list, must not be stored over the cleared
    // handle.
    if (!run.done()) CurrentMoves::instance()->run = run;
}

bool areJewelsMoving() {
    return !CurrentMoves::instance()->run.done();
}

}  // namespace halvard
