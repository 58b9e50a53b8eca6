/*
 * Applies the server's answers about polymorph and pet cards to the client's stores. The two kinds
 * run in parallel: getting, changing and mixing cards go through the shared gain and spend
 * helpers, while summoning and souls replace preset data. Events and red dots come after the
 * stores have been updated, because listeners and dots are meant to see the new state. A change to
 * one kind usually has a twin in the other half.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CardEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/cards/CardSouls.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/presets.h"
#include "client/services/RedDotManager.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

// Shared by both handlers that free cards, which is why it is generic over the reply: it needs
// just the storage list and the cooldown.
void storeExtractedCards(const auto& reply) {
    for (const auto& info : reply.AddGachaStorageInfos) GachaStore::instance()->AddGachaStorageInfo(info);
    // The cooldown is optional in the reply; without one the known cooldowns stay as they are.
    if (const auto coolTime = reply.AddItemCoolTimeInfo)
        GlobalData::instance().CoolTimeData.AddItemCoolTime(*coolTime);
}

}  // namespace

// Polymorphs

HANDLER(OnPolymorphGet, ResPolymorphGet) {
    gain(message->AddPolymorphinfo, message->RemovePolymorphReadyinfo);
}

HANDLER(OnPolymorphChange, ResPolymorphChange) {
    spendItem(message->UseItemId, message->UseItemCount);
    gain(message->ChangePolymorphReadyinfo);
}

// One reply carries unconfirmed cards, finished cards and rewards together. The red dot is updated
// only after the results are stored and the used item is booked.
HANDLER(OnPolymorphMix, ResPolymorphMix) {
    gain(message->listPolymorphReadyinfo, message->listPolymorphinfo, message->listRewardItemInfo);
    spendItem(message->UseItemId, message->UseItemCnt);
    RedDotManager::OnEventPolymorphMix();
}

HANDLER(OnPolymorphSommon, ResPolymorphSommon) {
    PresetStore::instance()->AddPresetInfo(message->PresetinfoGroup);
    // A cast in progress is broken off before the event tells listeners about the new polymorph.
    CharacterMgr::instance()->MainPlayerCancelCasting();
    fire(OnPolymorphSommon);
}

// Equipping sends the whole preset list under the soul type; that type is what keeps polymorph
// souls apart from pet souls, which use the same call.
HANDLER(OnPolymorphSoulEquip, ResPolymorphSoulEquip) {
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_PolymorphSoul, message->listPresetInfo);
    fire(OnUpdateEquipPolymorphSoul);
}

HANDLER(OnPolymorphSoulUnEquip, ResPolymorphSoulUnEquip) {
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_PolymorphSoul, message->listPresetInfo);
    // Has to follow the preset update, since it is the new presets that show which souls are gone,
    // and precede BuffUpdateEvent, whose listeners would otherwise still find the old bonuses.
    forgetBonusesWithoutSouls();
    fire(BuffUpdateEvent, OnUpdateEquipPolymorphSoul);
}

HANDLER(OnPolymorpFree, ResPolymorpFree) {
    for (const auto& card : message->listCurrentPolymorphInfo)
        CardStore::instance()->AddPolymorphInfo(card, false);
    storeExtractedCards(*message);
    RedDotManager::OnEventPolymorphMix();
}

// Pets

HANDLER(OnPetGet, ResPetGet) {
    gain(message->AddPetinfo, message->RemovePetReadyinfo);
}

HANDLER(OnPetChange, ResPetChange) {
    spendItem(message->UseItemId, message->UseItemCount);
    gain(message->ChangePetReadyinfo);
}

HANDLER(OnPetMix, ResPetMix) {
    gain(message->AddPetReadyinfo, message->listPetinfo, message->listRewardItemInfo);
    spendItem(message->UseItemId, message->UseItemCnt);
    RedDotManager::OnEventPetMix();
}

// Mirrors the polymorph handler, except that it fires no event of its own.
HANDLER(OnPetSommon, ResPetSommon) {
    CharacterMgr::instance()->MainPlayerCancelCasting();
    PresetStore::instance()->AddPresetInfo(message->PresetinfoGroup);
}

HANDLER(OnPetSoulEquip, ResPetSoulEquip) {
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_PetSoul, message->listPresetInfo);
    fire(OnUpdateEquipPetSoul);
}

// Same order as for polymorph souls: presets, then bonuses, then events.
HANDLER(OnPetSoulUnEquip, ResPetSoulUnEquip) {
    PresetStore::instance()->AddPresetInfo(ePresetType::ePresetType_PetSoul, message->listPresetInfo);
    forgetBonusesWithoutSouls();
    fire(BuffUpdateEvent, OnUpdateEquipPetSoul);
}

// The remaining cards are stored before what was extracted from them, and the dot is refreshed
// last, as after a mix.
HANDLER(OnPetFree, ResPetFree) {
    for (const auto& card : message->listCurrentPetInfo) CardStore::instance()->AddPetInfo(card, false);
    storeExtractedCards(*message);
    RedDotManager::OnEventPetMix();
}

}  // namespace halvard
