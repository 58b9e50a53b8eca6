/*
 * Keeps the red dots on the magic bullet slots in step with training and payment. UpdateAction
 * judges attack and defence anew and shows both results as one set; AddAction lets through only
 * the changes that can matter and then runs the same update. Levels, rows and experience come from
 * the bullet training functions.
 */
#include "client/data/Codes.h"
#include "client/data/GameDefine.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/game/rules/bullets/BulletSteps.h"
#include "client/game/rules/bullets/BulletTraining.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/MarkingRule.h"
#include "client/net/protocol/bullets.h"

namespace halvard {
namespace {

// Marks the magic bullets that are trained for their next level, if the character can pay for it.
struct RedDotEvent_ManabulletEnhance : MarkingRule {
    static constexpr uint32_t attack = uint32_t(eMagicBulletType::ATTACK),
                              defence = uint32_t(eMagicBulletType::DEFENSE);

    // Needs a row for the current level, a higher level to reach, experience equal to the row's
    // TrainingPoint, and the cost in hand. The row is tested first because the later conditions
    // read it.
    static bool canBeUpgraded(uint32_t group) {
        const uint32_t level = bulletLevelOf(group);
        const auto row = bulletLevelRow(group, level);
        return row && level < lastBulletLevel(group) &&
               int64_t(row->TrainingPoint) == bulletTrainingOf(group)->magic_bullet_exp &&
               Price{row->UpgradeCostItemID, row->UpgradeCostItemCount}.isHeld();
    }

    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_MANABULLET}}; }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // While the content is still locked, this returns before show is called.
        if (!UILogic::IsContentsOpenLevelCheck(eHudButton::MagicBulletButton)) return;
        Marks marks;
        // The second value is the slot: 0 for attack, 1 for defence.
        if (canBeUpgraded(attack)) marks.emplace(HUD_MENU_MANABULLET_SLOT, 0);
        if (canBeUpgraded(defence)) marks.emplace(HUD_MENU_MANABULLET_SLOT, 1);
        show(std::move(marks));
    }
    void AddAction(ERedDotPoints point, uint64_t item) override {
        // The item may be gold, which affects the price, or the number of one of the two bullet
        // groups.
        const bool counts = item == GlobalValue::G_GOLDITEM_TID || item == attack || item == defence;
        if (point == HUD_MENU_MANABULLET_SLOT && counts) UpdateAction(NONE, 0);
    }
};

RED_DOT_RULE(RedDotEvent_ManabulletEnhance, MANABULLET_ENHANCE)

}  // namespace
}  // namespace halvard
