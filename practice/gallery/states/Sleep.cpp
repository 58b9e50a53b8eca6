// Sleep mode, and what is settled before it.

#include "client/base/EventListner.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/death.h"
#include "client/ui/sleep/QuickSleepModePanel.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// The panel is opened first and gets 0.3 seconds, so it is already up when the drops and the
// experience are announced.
Routine sleepAWhile() {
    open<SleepModePanel>();
    co_await seconds(0.3f);
    const auto drop = makeRec<NotiMonsterDrop>();
    // Only the first entry spells out std::pair. The braced ones after it take on the same type.
    for (const auto& [tid, count] :
         {std::pair(practice::kMoney, 1240), {902100062u, 14}, {901000001u, 3}, {902100061u, 5}}) {
        const auto stack = drop->listItemInfo.emplace_back(makeRec<ItemInfo>());
        stack->Tid = tid;
        stack->Cnt = uint64_t(count);
    }
    // Equipment goes into a list of its own, one record for a piece and with no count set.
    const auto piece = drop->listEquipmentInfo.emplace_back(makeRec<EquipmentInfo>());
    piece->Tid = 902100002;
    fire(UpdateDropList, drop);
    // ExpUpdate carries no amount, so the new total must stand in NetData before the event is
    // fired.
    NetData::instance()->MainUserInfo->ullExp = NetData::instance()->MainUserInfo->ullExp + 35;
    fire(ExpUpdate);
}

}  // namespace

GALLERY(Sleep, state<SleepModePanel>("", sleepAWhile).in(meadow),
        state<QuickSleepModePanel>("").in(practice::loggedIn))

}  // namespace halvard::gallery
