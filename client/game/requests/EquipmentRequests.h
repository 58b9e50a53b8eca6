#pragma once

// Wearing and improving equipment, its jewels, and magic bullets.

#include <span>
#include <vector>

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResAccessoryEnchant;
struct ResAwakenEquipmentChange;
struct ResEquipBible;
struct ResEquipDecomposition;
struct ResEquipEnchant;
struct ResEquipManaBullet;
struct ResEquipment;
struct ResEquipmentAwaken;
struct ResEquipmentElementChange;
struct ResEquipmentElementEnchant;
struct ResJewelEnchant;
struct ResJewelEquip;
struct ResJewelUnEquip;
struct ResMagicBulletAddExp;
struct ResMagicBulletUpgrade;
struct ResUnEquipment;

namespace MClient {

void Equipment(uint64_t Gsn, OnReply<ResEquipment> callback);
void UnEquipment(uint64_t Gsn, OnReply<ResUnEquipment> callback);

// Empty places, 0, are left out.
void EquipmentEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, bool UseEthereal,
                      OnReply<ResEquipEnchant> callback);
void JewelEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, OnReply<ResJewelEnchant> callback);

void AccessoryEnchant(uint64_t MainGsn, std::span<const uint64_t> SubGsns,
                      OnReply<ResAccessoryEnchant> callback);
void EquipmentElementEnchant(uint64_t Gsn, uint32_t UseItemId, OnReply<ResEquipmentElementEnchant> callback);
void EquipmentElementChange(uint64_t Gsn, uint32_t SelectType, OnReply<ResEquipmentElementChange> callback);
void EquipmentAwaken(uint64_t Gsn, uint32_t SelectLevel, OnReply<ResEquipmentAwaken> callback);
void AwakenEquipmentChange(uint64_t Gsn, OnReply<ResAwakenEquipmentChange> callback);
void EquipDecomposition(std::span<const uint64_t> Gsns, OnReply<ResEquipDecomposition> callback);

void JewelEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelEquip> callback);
void JewelUnEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelUnEquip> callback);

void EquipManaBullet(uint32_t Tid, OnReply<ResEquipManaBullet> callback);
void EquipBible(uint32_t Tid, OnReply<ResEquipBible> callback);
void MagicBulletUpgrade(uint32_t Group, OnReply<ResMagicBulletUpgrade> callback);
void MagicBulletAddExp(uint32_t ItemTid, uint64_t Cnt, OnReply<ResMagicBulletAddExp> callback);

}  // namespace MClient
}  // namespace halvard
