#pragma once

// Stands for a step from its question to the end of its presentation. It keeps the page busy, and HUD and
// store from betraying the result. However the step ends, all that ends with it, and what has changed is
// announced:
//
//     Routine EquipmentEnchant_Single::Enchant(uint32_t question) {
//         const RunningStep step(this, {SelectInvenPiece});
//         if (question && !co_await agreementTo(GetLocale(question))) co_return;
//         const Reply<bool> isDone;
//         UILogic::ServerEquipmentEnchant({gsn}, scroll, false, isDone);
//         if (!co_await answerOf(isDone)) co_return;

#include <vector>

#include "client/game/rules/items/ItemKey.h"
#include "engine/objects/Object.h"

namespace halvard {

class EquipmentEnchant_Base;

class RunningStep {
public:
    explicit RunningStep(const Ref<EquipmentEnchant_Base>& page, std::vector<ItemKey> things = {});
    ~RunningStep();
    RunningStep(const RunningStep&) = delete;
    RunningStep& operator=(const RunningStep&) = delete;

private:
    Ref<EquipmentEnchant_Base> page_;
    std::vector<ItemKey> things_;
};

}  // namespace halvard
