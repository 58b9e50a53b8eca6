#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/game/store/SkillStore.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/storage.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/login/ServerSwitch.h"

namespace halvard {

HANDLER(OnSaveInvenSort, ResSaveInvenSort) {}

HANDLER(OnAddUnitSlot, ResAddUnitSlot) {
    takeIfPresent(InventoryStore::instance()->m_UnitSlotInfo, message->UnitSlotinfo);
    spendItem(message->UseItemId, message->UseItemCnt);
}

HANDLER(OnAddAccountSlot, ResAddAccountSlot) {
    takeIfPresent(NetData::instance()->m_AccountSlotInfo, message->AccountSlotinfo);
    spendItem(message->UseItemId, message->UseItemCnt);
}

}  // namespace halvard
