/*
 * Takes replies about worn equipment, runes, mana bullets, bibles and whole presets into
 * PresetStore, and the quick slot reply into SkillStore. Equipment and runes go through the
 * helpers at the top, which store the changed place, show the difference in stats on the HUD and
 * announce the pieces concerned. Pieces are named by their gsn, with 0 for none, and equipment is
 * looked up in InventoryStore when its options or jewels are needed.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/cards/CardSouls.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/runes.h"
#include "client/ui/character/UIStat.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

// Stores the place before it fires, so a listener that reads the preset finds the new state. The
// event names the piece that came off; if the place was empty, takenOff is 0 and there is nothing
// to announce.
void changeWornPiece(const Rec<PresetInfo>& place, uint64_t takenOff) {
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_Equipment, place);
    if (takenOff != 0) fire(EquipmentDataUpdateEvent, takenOff);
}

Rec<EquipmentInfo> heldPiece(uint64_t gsn) {
    return gsn != 0 ? InventoryStore::instance()->GetEquipment(gsn) : nullptr;
}

// Null on either side stands for an empty place: putting a piece on a bare place shows what is
// won, taking one off shows what is lost.
void showPieceChange(const Rec<EquipmentInfo>& before, const Rec<EquipmentInfo>& after) {
    using UIFormula::GetAllEquipAndJewelOptionData;
    UIStat::ShowOnHud(UIFormula::GetUIStatInfo(GetAllEquipAndJewelOptionData(before),
                                               GetAllEquipAndJewelOptionData(after)));
}

void announceJewelsOf(const Rec<EquipmentInfo>& piece) {
    if (!piece) return;
    // Jewels change hands with the piece they sit in, so each one is announced by itself; a socket
    // with gsn 0 is empty.
    for (const auto& socket : piece->listEquipmentJewelInfo)
        if (socket->EquipJewelGsn != 0) fire(JewelDataUpdateEvent, socket->EquipJewelGsn);
}

void changeWornRune(const Rec<PresetInfo>& place, uint64_t putOn) {
    constexpr auto runes = ePresetType::ePresetType_Rune;
    if (!place) return;
    // Must be read before AddPresetInfo below overwrites the place. If rune 7 gives way to rune 9,
    // the HUD compares 7 with 9 and the event names 7; read later, the old rune would be lost.
    const uint64_t before = PresetStore::instance()->preset(place->PresetIdx).at(runes, place->PartsType);
    PresetStore::instance()->AddPresetInfo(runes, place);
    UIStat::ShowOnHud(UIFormula::GetUIStatInfo(before, putOn));
    if (before != 0) fire(RuneDataUpdateEvent, before);
}

}  // namespace

HANDLER(OnEquipment, ResEquipment) {
    changeWornPiece(message->AddPresetinfo, message->RemoveGsn);
    if (!message->AddPresetinfo) return;
    const auto putOn = heldPiece(message->AddPresetinfo->Gsn);
    showPieceChange(heldPiece(message->RemoveGsn), putOn);
    announceJewelsOf(putOn);
}

HANDLER(OnUnEquipment, ResUnEquipment) {
    changeWornPiece(message->RemovePresetinfo, message->RemoveGsn);
    const auto takenOff = heldPiece(message->RemoveGsn);
    // Without this check a piece the inventory doesn't hold would be shown as a change from
    // nothing to nothing.
    if (takenOff) showPieceChange(takenOff, nullptr);
    announceJewelsOf(takenOff);
}

HANDLER(OnRuneEquip, ResRuneEquip) {
    // changeWornRune checks for null itself, but place->Gsn is read before the call.
    if (const auto place = message->AddPresetinfo) changeWornRune(place, place->Gsn);
}

HANDLER(OnRuneUnEquip, ResRuneUnEquip) {
    changeWornRune(message->RemovePresetinfo, 0);
}

HANDLER(OnEquipManaBullet, ResEquipManaBullet) {
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_ManaBullet,
                                           message->ManaBulletPresetInfo);
}

HANDLER(OnEquipBible, ResEquipBible) {
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_Bible, message->BiblePresetInfo);
}

HANDLER(OnChangePresetIdx, ResChangePresetIdx) {
    // The index changes before the event goes out, so listeners that read the store see the newly
    // chosen preset.
    PresetStore::instance()->CurrentPresetIdx = message->PresetIdx;
    forgetBonusesWithoutSouls();
    CharacterMgr::instance()->MainPlayerCancelCasting();
    fire(PresetUpdateEvent);
}

HANDLER(OnChangeQuickPresetInfo, ResChangeQuickPresetInfo) {
    // The preset type comes from the place itself here, not from the kind of message, so the place
    // must exist before it is read.
    if (const auto place = message->QuickPresetInfo)
        PresetStore::instance()->AddPresetInfo(ePresetType(*place->PartsType), place);
}

HANDLER(OnNotiPresetDataUpdate, NotiPresetDataUpdate) {
    PresetStore::instance()->AddPresetInfo(message->ChangePresetInfoGroup);
}

HANDLER(OnChangeQuickSlot, ResChangeQuickSlot) {
    SkillStore::instance()->AddQuickSlotData(message->QuickSlotinfo);
}

}  // namespace halvard
