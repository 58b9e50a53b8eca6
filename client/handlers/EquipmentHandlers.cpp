/*
 * Applies the results of enchanting, awakening and losing equipment and jewels to the inventory.
 * The answers carry finished pieces, which replace the held ones, along with the materials to
 * spend and at times new presets. Pieces that are gone are marked and not erased, so a lookup by
 * serial number may still find them. While the enchanting screen runs its presentation, the update
 * events of single pieces are held back here.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/units.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// Unless the enchanting screen does it itself, after its presentation.
void tellOf(const auto& event, uint64_t gsn) {
    if (!InventoryStore::instance()->isEnchanting && gsn != 0) fire(event, gsn);
}

// The shown weapon is known by its Tid alone, which several pieces may share, so the piece must
// also be worn by its serial number. Only when it has left the inventory as well does the hand
// become empty.
void dropWeaponIfDestroyed(UnitInfo& player, const EquipmentInfo& piece) {
    const bool isWorn = PresetStore::instance()->EquipCheck(ePresetType::ePresetType_Equipment, piece.Gsn);
    if (isWorn && player.MainEquipTid == piece.Tid && !isInInventory(piece)) player.MainEquipTid = 0;
}

// The new piece may have the serial number of the old one, so that goes first.
void awakenPiece(const auto& reply) {
    // If both pieces have the number 7, the new one then overwrites the marks set here; in the
    // other order the new piece would be marked as transformed.
    if (const auto old = InventoryStore::instance()->GetEquipment(reply.DeleteEquipGsn)) {
        old->StateType = PieceState::Transformed;
        old->Position = PiecePosition::Transformed;
    }
    gain(reply.AddEquipmentInfo);
    spend(reply.listDeleteItemInfo);
    tellOf(EquipmentDataUpdateEvent, reply.DeleteEquipGsn);
}

}  // namespace

HANDLER(OnEquipEnchant, ResEquipEnchant) {
    const auto player = CharacterMgr::instance()->MainPlayer;
    const auto looks = player ? player->MyUnitInfo : nullptr;
    const auto& results = message->listEquipEnchantResultInfo;
    for (const auto& result : results) {
        // The last argument is true for the last result only: three results give false, false,
        // true. It compares addresses, so the loop must go by reference and not by copy.
        InventoryStore::instance()->AddEquipment(result->Equipmentinfo, &result == &results.back());
        spendItem(result->CostItem1_Id, result->CostItem1_Cnt);
        spendItem(result->CostItem2_Id, result->CostItem2_Cnt);
        spendItem(result->CostItem3_Id, result->CostItem3_Cnt);
        gainItem(result->ResultItem_Id, result->ResultItem_Count);
        // Asked before the new presets are stored below, while the old ones can still tell whether
        // the piece was worn.
        if (looks && result->Equipmentinfo) dropWeaponIfDestroyed(*looks, *result->Equipmentinfo);
    }
    // Jewels that came loose stay in the inventory; a serial number of 0 says that they sit in no
    // piece.
    mark(InventoryStore::instance()->JewelInfos, message->listUnEquipJewelGsn, &JewelInfo::EquipmentGsn, 0);
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_Equipment, message->listPresetInfo);
    // The weapon in hand is rebuilt only if presets have changed, and not during a polymorph. It
    // comes last, so that it sees the new presets and the cleared weapon.
    if (player && looks && looks->PolymorphTid == 0 && !message->listPresetInfo.empty())
        player->RequestToInstantiateWeapon();
}

HANDLER(OnAccessoryEnchant, ResAccessoryEnchant) {
    gain(message->MainEquipmentInfo, message->listDeleteEquipmentInfo);
    spend(message->UseItemInfo);
}

HANDLER(OnEquipmentElementEnchant, ResEquipmentElementEnchant) {
    gain(message->Equipmentinfo);
    spend(message->listUseItem);
}

HANDLER(OnEquipmentElementChange, ResEquipmentElementChange) {
    gain(message->Equipmentinfo);
    spend(message->listUseItem);
}

HANDLER(OnEquipmentAwaken, ResEquipmentAwaken) {
    awakenPiece(*message);
}

HANDLER(OnAwakenEquipmentChange, ResAwakenEquipmentChange) {
    awakenPiece(*message);
}

HANDLER(OnNotiRemoveEquip, NotiRemoveEquip) {
    const auto& removed = message->listRemoveEquipGsns;
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_Equipment, message->listRemovePresetInfo);
    // Marking keeps the records in place, so the presets are updated separately, above.
    mark(InventoryStore::instance()->EquipmentInfos, removed, &EquipmentInfo::StateType, PieceState::Removed);
    const auto losses = DeathStore::instance();
    for (uint64_t gsn : removed) {
        // A removed piece can no longer be bought back, so it leaves both lists of losses, that of
        // all deaths and that of the last one. The event then lets the recovery screen drop it.
        removeBy(losses->RestoreEquipInfos, &RestoreEquipInfo::EquipmentGsn, gsn);
        removeBy(losses->LastRestoreEquipInfos, &RestoreEquipInfo::EquipmentGsn, gsn);
    }
    fire(RecoverUpdate, eRecoverEvent::None);
}

HANDLER(OnJewelEnchant, ResJewelEnchant) {
    gain(message->listJewelinfo);
    spend(message->listUseItemInfo);
    gain(message->listRewardItemInfo, message->listEquipmentInfo);
    // Told only after the materials are spent and the rewards are booked, so that listeners see
    // the final counts. An empty record in the list is skipped.
    for (const auto& jewel : message->listJewelinfo)
        if (jewel) tellOf(JewelDataUpdateEvent, jewel->Gsn);
}

}  // namespace halvard
