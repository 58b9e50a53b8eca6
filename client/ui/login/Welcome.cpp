/*
 * Runs the steps that follow a character's login: it stores the character as the last one played,
 * reports it to the platform, queues popups and moves jewels out of equipment that is lost for
 * good. It reads the main user, inventory and death records from the shared stores, so these must
 * be filled first. The stored Cuid is read back later to mark that character in a list.
 */
#include "client/ui/login/Welcome.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/EntryQueue.h"
#include "client/game/rules/jewels/JewelMoves.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/items.h"
#include "client/platform/DeviceServices.h"
#include "client/platform/GamePotHelper.h"
#include "client/services/Waiting.h"
#include "client/ui/stage/GameInfoBase.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

// The platform ID is part of the key, so accounts that share a device each keep their own last
// character.
std::string lastCharacterKey() {
    return NetData::instance()->strPlatformID + "_UILoginCharacterItem";
}

void tellPublisher(const NetData& net) {
    StorageCoreManager::charID = net.MainUserInfo->NickName;
    StorageCoreManager::nickName = std::to_string(net.ullAuid);
    const uint64_t florins = InventoryStore::instance()->GetItemCount(GlobalValue::G_GOLDITEM_TID);
    GamePotHelper::OnSendCharacherLog({net.MainUserInfo->NickName, UILogic::CharacterLv(), net.MyChannelID,
                                       formatText("Florin : {0}", florins)});
}

void queueEntryPopups() {
    UIEventHelper::AllClearEventCallBack();
    // Asks the queue for its next entry once the notice calls back, whatever bool it reports, so
    // that the jackpot check gets its turn.
    UIEventHelper::AddEventCallBack(
        [] { GamePotHelper::ShowNotice(false, [](bool) { UIEventHelper::OnShowEventCallBack(); }); });
    UIEventHelper::AddEventCallBack([] {
        constexpr uint32_t jackpotWaits = 19000611;
        if (const auto game = GameInfoBase::G_GameInfo)
            game->GachaJackpotCheck(
                2, {}, [] {}, true, GetLocale(jackpotWaits));
    });
}

// Those in equipment that was lost at a death and can no longer be bought back.
std::vector<JewelMove> jewelsToRescue() {
    const auto buyBackTime = LowDataMgr::GetConfigInfo(10000202);
    if (!buyBackTime) return {};
    // Equipment lost at or before this moment is past buying back. With a ConfigValue of 3600 at
    // 12:00, a death at 10:30 or at 11:00 counts, and one at 11:30 does not yet.
    const DateTime tooOld = UILogic::serverTime() - TimeSpan::fromSeconds(buyBackTime->ConfigValue);
    std::vector<JewelMove> jewels;
    for (const auto& lost : DeathStore::instance()->RestoreEquipInfos) {
        const auto piece = InventoryStore::instance()->GetEquipment(lost->EquipmentGsn);
        if (!piece || UILogic::GetDate(lost->DeathDT) > tooOld) continue;
        for (const auto& slot : piece->listEquipmentJewelInfo)
            if (slot->EquipJewelGsn != 0) jewels.push_back({slot->EquipJewelGsn, lost->EquipmentGsn});
    }
    return jewels;
}

void WithDrawRemoveEquipJewels() {
    auto jewels = jewelsToRescue();
    // The callback holds the indicator, so it lasts at least as long as the callback does. With no
    // jewels to move, none is made.
    const auto indicator = jewels.empty() ? nullptr : std::make_shared<UIMgr::ShownIndicator>();
    moveJewels(std::move(jewels), [indicator](size_t) { fire(RecoverUpdate, eRecoverEvent::None); });
}

}  // namespace

void UILogic::welcomeCharacter() {
    const auto net = NetData::instance();
    preferences().setText(lastCharacterKey(), std::to_string(net->MainUserInfo->Cuid));
    tellPublisher(*net);
    CustomEventMgr::ProducePopupActive(CustomEventMgr::eProducePopupType::EnterGame);
    EventRedDotMgr::instance().CharacterLogin();
    queueEntryPopups();
    WithDrawRemoveEquipJewels();
}

uint64_t UILogic::lastConnectedCharacter() {
    // strtoull gives 0 when the text does not start with a number, and callers take 0 as no
    // character.
    return std::strtoull(preferences().getText(lastCharacterKey()).c_str(), nullptr, 10);
}

}  // namespace halvard
