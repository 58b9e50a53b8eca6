/*
 * Keeps the badges that invite the player to enchant worn runes. UpdateAction() goes through the
 * runes of the current preset, tests each with canBeEnchanted() and replaces the marks as a whole.
 * AddAction() leads to the same check when gold comes in, but only while nothing is marked.
 */
#include "client/data/GameDefine.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/items/Price.h"
#include "client/game/rules/reddot/MarkingRule.h"
#include "client/game/rules/runes/RunePrices.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"

namespace halvard {
namespace {

// Marks the worn runes that the character can pay to enchant, and their slots.
struct RedDotEvent_EnchantRune : MarkingRule {
    static constexpr uint32_t LimitEnchant = 8;  // those of this level are offered no more

    // The step is looked up by the grade the rune has now, so one of grade 7 can still be offered
    // its step and one of grade 8 can't. Both costs must be held; the bonus lowers the count of
    // the first alone.
    static bool canBeEnchanted(const RuneInfo& rune) {
        const auto row = LowDataMgr::GetSoulInfoInfo(rune.Tid);
        const auto step = row && isInInventory(rune) && rune.LockType == 0 && rune.EnchantGrade < LimitEnchant
                              ? LowDataMgr::GetSoulEnchantInfo(row->ItemGrade, rune.EnchantGrade)
                              : nullptr;
        return step &&
               Price{step->EnchantCostItem,
                     UIMgr::GetRuneEnchantHotTimeResultCost(step->EnchantCostItemCount)}
                   .isHeld() &&
               Price{step->EnchantCostItem2, step->EnchantCostItemCount2}.isHeld();
    }
    static bool isOpen() { return UILogic::IsContentsOpenLevelCheck(eHudButton::RuneUpgradeButton); }

    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_RUNEENCHANT}}; }
    void UpdateAction(ERedDotPoints, uint64_t gsn) override {
        const auto presets = PresetStore::instance();
        const bool isWorn = presets->EquipCheck(ePresetType::ePresetType_Rune, gsn);
        // A gsn of 0 asks for a check of all worn runes. Any other must be worn, since a rune in
        // the bag has no mark to change; if IsRuneAllEmpty() holds, the check goes on regardless,
        // so that old marks can go.
        if (!isOpen() || (gsn != 0 && !isWorn && !UILogic::IsRuneAllEmpty())) return;
        Marks marks;
        for (const auto& [slot, worn] : presets->current().RunePresetDic)
            if (const auto rune = InventoryStore::instance()->GetRune(worn); rune && canBeEnchanted(*rune)) {
                marks.emplace(HUD_RUNEENCHANT_RUNE, worn);
                // Keyed by slot where the mark above is keyed by gsn. The row is read untested
                // because canBeEnchanted() has already required it.
                marks.emplace(HUD_MENU_RUNEENCHANT_TAB_SUB,
                              LowDataMgr::GetSoulInfoInfo(rune->Tid)->SoulEquipSlot);
            }
        show(std::move(marks));
    }
    void AddAction(ERedDotPoints, uint64_t item) override {
        // Going through the preset is spared while a mark is already showing.
        if (item == GlobalValue::G_GOLDITEM_TID && !showsAny()) UpdateAction(NONE, 0);
    }
};

RED_DOT_RULE(RedDotEvent_EnchantRune, ENCHANT_RUNE)

}  // namespace
}  // namespace halvard
