/*
 * Leads the player through deleting a thing: check, choice of a count for stacks, question, and a
 * second check before the request is sent. askToDelete chains these steps as callbacks, and
 * deleteNow carries out the last one. Since time passes in between, both fetch the thing's present
 * record instead of relying on the one they were given. The caller's callback runs only after a
 * successful deletion.
 */
#include "client/ui/iteminfo/ItemDeletion.h"

#include "client/data/Locale.h"
#include "client/game/requests/InventoryRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/iteminfo/ItemButtons.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/CountPanels.h"

namespace halvard::UIItemInfoHelper {
namespace {

// Tells the player why not.
bool mayDeleteNow(const LowMainObject& item) {
    constexpr uint32_t inPresetText = 19000532, hasJewelsText = 19000490, isSetText = 19000491;
    // The first reason that applies is the only one shown: a locked piece that is also in a preset
    // is refused because of the preset. 0 means that nothing stands in the way.
    const uint32_t refusal = !item.isNetData() || item.EquipPresetCheck()              ? inPresetText
                             : UILogic::IsEquipmentJewelEquiped(item.NetEquipmentInfo) ? hasJewelsText
                             : item.isEquipJewel()                                     ? isSetText
                             : !isButtonOpenLockTypeCheck(item) ? uint32_t(UILogic::ItemRefusal::Locked)
                                                                : 0;
    if (refusal) refuseWith(refusal);
    return !refusal;
}

void deleteNow(const ItemObject& thing, uint64_t count, const Action<>& deleted) {
    constexpr uint32_t deletedText = 19000131;
    const LowMainObject item(refetched(thing));
    // The thing may have been locked, put into a preset or used up while the question was open.
    if (!mayDeleteNow(item)) return;
    const auto finish = [deleted](bool isDone) {
        if (!isDone) return;
        UIMgr::ShowToastErrorMessagePanel(GetLocale(deletedText));
        deleted();
    };
    if (item.NetItemInfo)
        MClient::DeleteItem(item.TID(), std::min(count, item.ItemCount()),
                            UILogic::replyTo(finish, UILogic::Wait::Unchecked));
    else
        UILogic::DeleteInventoryAllItem(item.MainObject(), finish);
}

}  // namespace

void askToDelete(const ItemObject& thing, Action<> deleted) {
    constexpr uint32_t stackText = 10003603, runeText = 10003604, jewelText = 10003605,
                       equipmentText = 10003606;
    const LowMainObject item(refetched(thing));
    // Checked before anything opens, so the player is not asked about something that would be
    // refused anyway.
    if (!mayDeleteNow(item)) return;
    const uint32_t question = item.NetItemInfo    ? stackText
                              : item.NetRuneInfo  ? runeText
                              : item.NetJewelInfo ? jewelText
                                                  : equipmentText;
    // Runs later, out of the count panel, and therefore holds copies of all it needs.
    const Action<uint64_t> ask = [=](uint64_t count) {
        askPlayer(GetLocale(question, count), [=] { deleteNow(thing, count, deleted); });
    };
    if (item.NetItemInfo)
        UIMgr::Open<SelectCntPanel>({0, item.ItemCount(), ask});
    else
        ask(1);
}

}  // namespace halvard::UIItemInfoHelper
