#include "client/world/effects/Effect_DropItem.h"

#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/services/SoundMgr.h"
#include "engine/objects/Time.h"
#include "engine/services/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

struct DropLook {
    uint32_t firstType, lastType;
    std::string_view name, sound;
};

const DropLook& lookOfDrop(uint32_t itemType) {
    static constexpr DropLook other{0, 0, "DropItem_012", "08"};
    static constexpr DropLook looks[] = {
        {20101, 20105, "DropItem_011", "05"}, {20221, 20224, "DropItem_001", "06"},
        {30331, 30332, "DropItem_001", "07"}, {30334, 30334, "DropItem_001", "07"},
        {30335, 30336, "DropItem_003", "07"}, {30337, 30338, "DropItem_001", "07"},
        {30341, 30342, "DropItem_002", "07"}, {50101, 50101, "DropItem_004", "01"},
        {50102, 50102, "DropItem_005", "01"}, {50103, 50103, "DropItem_006", "01"},
        {50104, 50104, "DropItem_007", "01"}, {50202, 50209, "DropItem_008", "02"},
        {50301, 50304, "DropItem_009", "03"}, {60101, 60106, "DropItem_010", "04"}};
    for (const DropLook& look : looks)
        if (itemType >= look.firstType && itemType <= look.lastType) return look;
    return other;
}

ItemObject rowOfDrop(eItemType type, uint32_t tid) {
    switch (type) {
        case eItemType::eItemType_Equipment:
            return LowDataMgr::GetEquipInfo(tid);
        case eItemType::eItemType_Item:
            return LowDataMgr::GetItemInfo(tid);
        case eItemType::eItemType_Rune:
            return LowDataMgr::GetSoulInfoInfo(tid);
        case eItemType::eItemType_Jewel:
            return LowDataMgr::GetJewelInfoInfo(tid);
        default:
            return {};
    }
}

}  // namespace

COMPONENT(Effect_DropItem)

std::string_view Effect_DropItem::DropItemPrefabName() const {
    return lowMainObject.IsEmpty() ? "" : lookOfDrop(lowMainObject.ItemTypeValue()).name;
}

std::string Effect_DropItem::dropSound() const {
    const int grade = lowMainObject.ItemGrade();
    if (grade == 0) return {};
    return formatText("Direct_DropObj_{0}_0{1}", lookOfDrop(lowMainObject.ItemTypeValue()).sound,
                      std::clamp(grade - 2, 0, 3));
}

void Effect_DropItem::InitItem() {
    lowMainObject.Clear();
    for (const auto& effect : EffectGradeList) effect->setActive(false);
    for (int i = 0; i < DropItem_Slot->childCount(); ++i) DropItem_Slot->child(i)->setActive(false);
    object()->setActive(false);  // which ends a flight
}

void Effect_DropItem::Show(const Ref<SceneObject>& ToObj, const Ref<SceneObject>& FromObj, eItemType itemType,
                           uint32_t Tid) {
    constexpr float scatter = 2;
    InitItem();
    if (!ToObj || !FromObj) return;
    lowMainObject.Add(rowOfDrop(itemType, Tid));
    if (!ActiveItemPrefab()) return;

    Vec3 from = FromObj->position();
    from.x += randomFloat(-scatter, scatter);
    from.z += randomFloat(-scatter, scatter);
    object()->setPosition(from);
    object()->setActive(true);
    EnableEffectGrade(true);
    for (const auto& tween : DropItem_Slot->allInChildren<Tween>()) {
        tween->rewind();
        tween->play();
    }
    if (const std::string sound = dropSound(); !sound.empty())
        SoundMgr::PlayTableSound(sound, eSoundLayer::InGame);
    start(fly(ToObj, from));
}

Ref<SceneObject> Effect_DropItem::ActiveItemPrefab() {
    const std::string_view name = DropItemPrefabName();
    Ref<SceneObject> look;
    for (int i = 0; !look && i < DropItem_Slot->childCount(); ++i)
        if (DropItem_Slot->child(i)->name() == name) look = DropItem_Slot->child(i);
    for (const auto& original : DropItemList) {
        if (look || original->name() != name) continue;
        look = clone(original, DropItem_Slot);
        look->setName(original->name());
        look->setLocalPosition(Vec3(0));
        look->setLocalScale(Vec3(1.3f));
    }
    if (look) look->setActive(true);
    return look;
}

void Effect_DropItem::EnableEffectGrade(bool isActive) {
    const size_t grade = lowMainObject.ItemGrade();
    if (grade >= 1 && grade <= EffectGradeList.size()) EffectGradeList[grade - 1]->setActive(isActive);
}

Routine Effect_DropItem::fly(Ref<SceneObject> target, Vec3 from) {
    constexpr float pause = 2, flightsPerSecond = 7;
    constexpr Vec3 chest{0, 0.5f, 0};
    co_await seconds(pause);
    EnableEffectGrade(false);
    for (float part = 0; part < 1; co_await nextFrame()) {
        part += flightsPerSecond * Time::frame();
        if (target && target->activeInHierarchy())
            object()->setPosition(lerp(from, target->position() + chest, part));
    }
    InitItem();
}

}  // namespace halvard
