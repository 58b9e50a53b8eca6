/*
 * Uses quick slots automatically and by hand. While the hero can act, a loop steps about five
 * times a second, asks chooseAutomaticUse for at most one item and one skill, and sends them. Taps
 * come in through Slot_Use, and holds through SetPressSlotIndex, which only records the slot for
 * the loop to read and may start a quick potion. A sent request sets a short lock on the game's
 * clock, which success lifts early, so that the loop does not repeat it while the answer is under
 * way. A forced stop, a lost focus, the end of the loop and a hero who cannot act all lead to
 * ResetPressSlotIndex.
 */
#include "client/ui/quickslot/UIQuickSlotMgr.h"

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/SkillStore.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/ui/quickslot/AutomaticUse.h"
#include "client/ui/quickslot/SlotContent.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/world/hero/UseItemRequests.h"
#include "client/world/skills/SkillLogic.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

constexpr double SendCheckTime = 0.2;  // after a request, unless it succeeds sooner
// Seconds for which IsNoItemCoolTimeMsg stays true. A successful answer cuts the longer time down
// to the shorter.
constexpr double quietAfterUse = 0.1, quietAfterRequest = 1;

bool isHeroInAction() {
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    return GameInfoBase::G_GameInfo && hero && hero->Usable();
}

void useItemByHand(const ItemObject& thing) {
    const auto item = LowMainObject(thing).LowItemInfo();
    if (!item) return;
    // A tap on an item that is still cooling ends here, before any request. An item without cool
    // time data passes.
    if (const CoolTimeData* used = UILogic::coolTimeOf(item); used && used->CoolTimeActive()) return;
    UILogic::UseItem(item->UsedByInventory == 1 ? eActionType::Use : eActionType::Not, thing,
                     [](bool isUsed) {
                         if (isUsed) fire(UIQuickSlotUpdateEvent);
                     });
}

}  // namespace

void UIQuickSlotMgr::Init() {
    Immortal::Init();
    onEvent<&UIQuickSlotMgr::ResetPressSlotIndex>(this, ForcePressSlotStop);
}

bool UIQuickSlotMgr::IsNoItemCoolTimeMsg() {
    const auto self = instance();
    return self->held_ || std::max(self->ItemLockTime, self->ItemCoolTimeMsg) > Time::now();
}

// Automatic use

void UIQuickSlotMgr::StartUpdateLoop() {
    // Calling this again while the loop runs changes nothing, so two loops cannot send side by
    // side.
    if (const auto self = instance(); self->loop_.done()) self->loop_ = self->start(self->UpdateLoop());
}

void UIQuickSlotMgr::StopUpdateLoop() {
    const auto self = findOne<UIQuickSlotMgr>();
    if (!self) return;
    self->stop(self->loop_);
    // This leaves IsPressReset set, so the first step that could use something after a restart is
    // left out.
    self->ResetPressSlotIndex();
}

Routine UIQuickSlotMgr::UpdateLoop() {
    for (;;) {
        const bool wasInAction = isHeroInAction();
        co_await seconds(wasInAction ? 0.2f : 1);
        // Something is used only if the hero could act both before and after the wait, and no
        // reset came since the last step. After a reset during a pause, the 1 second wait that
        // finds the hero able again uses nothing, the next 0.2 second step only clears the flag,
        // and the one after it acts.
        if (!isHeroInAction())
            ResetPressSlotIndex();
        else if (wasInAction && !std::exchange(IsPressReset, false))
            OnEventAutoUpdate();
    }
}

void UIQuickSlotMgr::OnEventAutoUpdate() {
    // A skill would break a teleport off.
    const bool isCasting = CharacterMgr::instance()->IsMainPlayerCasting();
    QuickSlotState state{.heldSlot = held_,
                         .itemsLocked = ItemLockTime > Time::now(),
                         .skillsLocked = isCasting || std::max(SkillLockTime, SkillHoldTime) > Time::now()};
    // While a quick potion is being drunk, its cool time group goes into the choice; 0 stands for
    // no group.
    if (FastPostionTid) {
        const auto potion = LowDataMgr::GetItemInfo(FastPostionTid);
        state.drunkGroup = potion ? potion->CoolTimeGroup : 0;
    }
    const auto store = SkillStore::instance();
    const auto [item, skill] = chooseAutomaticUse(store->QuickSlotInfos, state);
    // Item and skill have separate locks, so both may go out in the same step.
    if (item) Send_UseItem(item->Tid);
    if (skill) Send_UseSkill(skill->SlotIndex, skill->Tid, true);
}

void UIQuickSlotMgr::HoldBackSkills() {
    // Kept apart from SkillLockTime, which a successful skill sets to 0; sharing one field would
    // end the hold early. Only the automatic choice looks at it, so a tapped skill still goes out.
    SkillHoldTime = Time::now() + 1;
}

void UIQuickSlotMgr::Send_UseItem(uint32_t tid) {
    const auto answered = bind(this, [this](bool isUsed) {
        if (!isUsed) return;
        ItemLockTime = 0;
        ItemCoolTimeMsg = Time::now() + quietAfterUse;
        fire(UIQuickSlotUpdateEvent);
    });
    // If UseItem returns false no lock is set, and the next step may try again at once.
    if (!UILogic::UseItem(eActionType::Use, InventoryStore::instance()->GetItem(tid), answered, true)) return;
    ItemLockTime = Time::now() + SendCheckTime;
    ItemCoolTimeMsg = Time::now() + quietAfterRequest;
}

void UIQuickSlotMgr::Send_UseSkill(uint32_t slot, uint32_t tid, bool isAuto) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || SkillLockTime > Time::now()) return;
    UnitTargets& aims = hero->targets;
    // By hand the skill goes to whatever is targeted. Automatic use takes a target only if it is
    // one to attack, and otherwise sends 0 for none.
    const auto target = !isAuto                     ? aims.TargetUnit()
                        : aims.IsAttackTargetUnit() ? aims.AttackTargetUnit()
                                                    : nullptr;
    if (SkillLogic::ServerUseSkill(tid, target ? target->Suid : 0, isAuto, slot, !isAuto,
                                   bind(this, [this] { SkillLockTime = 0; })))
        SkillLockTime = Time::now() + SendCheckTime;
}

// Taps and holds

void UIQuickSlotMgr::Slot_Use(uint32_t slot) {
    const SlotContent content = SlotContent::in(slot);
    if (!content) return;
    if (content.isSkill()) return Send_UseSkill(slot, uint32_t(content.gsn), false);
    // Items, runes and equipment are looked up by key, and a slot whose thing is gone does
    // nothing. Skills have left already, since they need only their number.
    const ItemObject thing = content.key().find();
    if (isNothing(thing)) return;
    if (content.isItem()) return useItemByHand(thing);
    const auto preset =
        recordIn<RuneInfo>(thing) ? ePresetType::ePresetType_Rune : ePresetType::ePresetType_Equipment;
    // What remains is a rune or a piece of equipment, and a tap toggles it: worn things come off,
    // others go on.
    const bool isWorn = PresetStore::instance()->EquipCheck(preset, content.gsn);
    UILogic::UseItem(isWorn ? eActionType::UnEquip : eActionType::Equip, thing);
}

void UIQuickSlotMgr::SetPressSlotIndex(uint32_t slot) {
    // Comes first, so that a potion still running from the slot held before is ended before
    // another starts.
    endQuickPotion();
    held_ = slot;
    const SlotContent content = SlotContent::in(slot);
    const auto tid = uint32_t(content.gsn);
    if (!content.isQuickPotion() || !UILogic::isItemUsePossible(tid, true)) return;
    // Set only when a start is really sent, since endQuickPotion takes it as the sign that an end
    // is due.
    FastPostionTid = tid;
    MClient::UseQuickPotionStart(tid);
}

void UIQuickSlotMgr::ResetPressSlotIndex() {
    held_.reset();
    IsPressReset = true;
    ItemLockTime = 0;
    // With held_ empty, only this time still makes IsNoItemCoolTimeMsg true, which covers an
    // answer that arrives just after the release.
    ItemCoolTimeMsg = Time::now() + quietAfterUse;
    endQuickPotion();
}

void UIQuickSlotMgr::endQuickPotion() {
    // The field is already 0 when the call is made, so a second reset sends no second end.
    if (FastPostionTid) MClient::UseQuickPotionEnd(std::exchange(FastPostionTid, 0));
}

void UIQuickSlotMgr::onFocus(bool hasFocus) {
    if (!hasFocus) ResetPressSlotIndex();
}

}  // namespace halvard
