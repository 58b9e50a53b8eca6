/*
 * Carries the use of an item to the server and plays what follows a success. ServerUseItem asks
 * the rules first and then sends at once, after a short stop, or after the player agrees in a
 * popup; each of these ways ends in OnServerUseItem. The reply goes to the caller's callback first
 * and on success also to afterItemUse. StopLock is the state shared between calls, and it keeps a
 * second stopping use from starting while the first is under way.
 */
#include "client/ui/itemuse/ItemUseCalls.h"

#include "client/base/Singletons.h"
#include "client/base/TempCoroutine.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/ShopStore.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/SoundMgr.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"
#include "engine/ui/SecondTap.h"

namespace halvard::UILogic {
namespace {

void confirmReset(uint32_t popupText, uint32_t chatText) {
    UIMgr::ShowPopupPanel("", GetLocale(popupText), {});
    ChatStore::instance()->AddSystemChatting(GetLocale(chatText), false);
}

// The traits are tested independently, so an item with several of them gets each effect in turn.
void afterItemUse(Row<ItemLowData::ItemInfoInfo> item) {
    constexpr uint32_t statsResetPopup = 19000613, statsResetLine = 19000594;
    constexpr uint32_t otherResetPopup = 19000614, otherResetLine = 19000612;
    if (hasTrait(item, ItemTrait::StatReset)) {
        if (const auto player = CharacterMgr::instance()->MainPlayer)
            player->effects.SpawnEffectBottom("Effect_EosReset");
        confirmReset(statsResetPopup, statsResetLine);
    }
    if (hasTrait(item, ItemTrait::ConfirmedReset)) confirmReset(otherResetPopup, otherResetLine);
    if (hasTrait(item, ItemTrait::StopsAfter)) standStill();
    if (item && eItemKind(item->CategoryKind) == eItemKind::SkillBook)
        RedDotManager::UpdateEvent(ERedDotEvents::GET_NOT_SKILL_LEARN);
}

// While one that stops the character is on its way, a held slot would use up another one.
struct StopLock : Singleton<StopLock> {
    // Compared with Time::now(); a stopping use is refused until then, and 0 lifts the lock.
    double end = 0;
};

}  // namespace

void ServerUseItem(const ItemUse& use, Action<bool> successCallback) {
    constexpr uint32_t reallyUse = 10005547;
    constexpr float stoppingTime = 0.2f;
    constexpr double untilCasting = 2;  // at most
    const auto item = LowDataMgr::GetItemInfo(use.ItemId);
    const bool stops = hasTrait(item, ItemTrait::StopsBefore);
    // An item without a row is refused by isItemUsePossible, so item may be dereferenced from here
    // on. The rules show their own message, while a refusal by the lock stays silent.
    if (!isItemUsePossible(use.ItemId, true) || (stops && Time::now() < StopLock::instance().end))
        return successCallback(false);

    if (!hasTrait(item, ItemTrait::ChoiceBox)) SoundMgr::OnPlayItemInfoSound(item);
    if (hasTrait(item, ItemTrait::GachaBox)) ShopStore::instance()->LastBuyShopTid = 0;

    const auto kind = eItemKind(item->CategoryKind);
    const bool isForBattle =
        kind == eItemKind::Potion || kind == eItemKind::Food || kind == eItemKind::BattleConsumable;
    const Action<bool> answered = [=](bool isUsed) {
        // A failed use lifts the lock at once. After a success it runs out by itself: set at 10,
        // it ends at 12.
        if (stops && !isUsed) StopLock::instance().end = 0;
        successCallback(isUsed);
    };
    // Everything is captured by value, because the stop and the popup run this after ServerUseItem
    // has returned.
    auto send = [=] { OnServerUseItem(!stops && !isForBattle, use, answered); };
    if (stops) {
        // Tested before the lock is set, so this refusal leaves no lock behind.
        if (CharacterMgr::instance()->IsMainPlayerCasting()) return successCallback(false);
        // Set before the delay, so that further taps during the stop are refused too.
        StopLock::instance().end = Time::now() + untilCasting;
        standStill();
        PlayerController::instance()->ResetTarget(true);
        dropSecondTap();  // no wait shows, and it would use up another one
        TempCoroutine::instance()->FrameDelay(stoppingTime, send);
    } else if (hasTrait(item, ItemTrait::AsksFirst)) {
        UIMgr::ShowPopupPanel("", GetLocale(reallyUse), send, [=] { successCallback(false); });
    } else {
        send();
    }
}

void OnServerUseItem(bool isShowIndicator, const ItemUse& use, Action<bool> successCallback) {
    // Only the id is kept, and the row is looked up again once the reply is there.
    auto finish = [item = use.ItemId, successCallback](bool isUsed) {
        successCallback(isUsed);
        if (isUsed) afterItemUse(LowDataMgr::GetItemInfo(item));
    };
    MClient::UseItem(use, replyTo(finish, isShowIndicator ? Wait::Unchecked : Wait::Silent));
}

}  // namespace halvard::UILogic
