/*
 * Presents one skill and turns a tap on its picture into a use of it. Init stores a copy of the
 * skill, which the getters, UseSkill and the per-frame cooldown then read, so it has to come
 * before the rest is of use. Selection is not decided here: the owner of the list tells each item
 * through SetSelect.
 */
#include "client/ui/skills/UISkillItem.h"

#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/services/Toasts.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/parts/CoolTimeSweep.h"
#include "client/widgets/tweens/Tweens.h"
#include "client/world/hero/Hindrances.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox skillBox() {
    using namespace hint;
    const auto fading = [](TweenAlpha& fade) { fade.from = 1, fade.to = 0, fade.duration = 0.7f; };
    const UiBox picture = stack(
        {part("Icon").touchable().scaled(0.75f), part("CoolTimeSprite").over(3),
         label("CoolTimeLabel").font(theme::largeFont).centered().outlined().at(Pivot::Center),
         stack("SelectEffect").look("item_aura").tint(theme::gold).over(3).hidden().with<TweenAlpha>(fading),
         icon("SkillLock", theme::padlock, 30).at(Pivot::BottomRight, 2)});
    return row({highlight("SelectSprite"), picture,
                column({label("TitleLabel").font(18).lines(2), note("TypeLabel")}).gap(0).centered(),
                badge("RedDotIcon")})
        .height(82)
        .pad(8)
        .look(theme::raised)
        .touchable();
}

SCREEN(UISkillItem, "Popup/Skill/UISkillItem")
HINTS(UISkillItem, skillBox())

void UISkillItem::onWake() {
    onClick(Icon->object(), bind<&UISkillItem::UseSkill>(this));
}

void UISkillItem::Init(const SkillData& skill) {
    skill_ = skill;
    Icon->Paint(skill.row->Icon, skill.row->Tier);
    TitleLabel->setText(skillTitle(*skill.row));
    TypeLabel->setText(GetLocale(skill.row->SkillTypeLocale));
    SkillLock->setActive(!skill.IsLearn);
    RedDotIcon->Init(ERedDotPoints::HUD_SKILL_ITEM, skill.row->TID);
}

void UISkillItem::SetSelect(bool isSelected) {
    SelectSprite->setActive(isSelected);
    // The effect is put out in both cases first, so a deselected item keeps no glow and a selected
    // one starts from an inactive object.
    SelectEffect->setActive(false);
    if (isSelected) UILogic::SetTweenerActive(SelectEffect, true);
}

uint32_t UISkillItem::GetSkillTid() const {
    // Before Init there is no row, and onLateFrame may already ask, so 0 stands for no skill.
    return skill_.row ? skill_.row->TID : 0;
}

bool UISkillItem::IsQuickSlotUse() const {
    // The order matters: the row is read only for a learned skill.
    return skill_.IsLearn && skill_.row->QuickSlotUse == 1;
}

void UISkillItem::UseSkill() {
    constexpr uint32_t notLearned = 19000484;
    if (!skill_.IsLearn) return refuseWith(notLearned);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // A tap that fails here ends without a toast from this method. The hero is tested for null
    // before its state is read, and one already in the Skill state starts no second skill.
    if (!UILogic::isActionPossibleCheck_SkillUse(true, skill_.row->TID) ||
        skill_.row->SkillType != LowDataMgr::LowActiveType || !hero ||
        hero->CurrentState() == UnitState::Skill)
        return;
    UILogic::SetTweenerActive(SelectEffect, true);
    PlayerController::instance()->UseSkill(skill_.row->TID);
}

void UISkillItem::onLateFrame() {
    // The cooldown is asked for anew in each frame, so nothing has to tell the item when one
    // starts or ends.
    CoolTimeSprite->Show(GlobalData::instance().CoolTimeData.GetSkillCooltimeData(GetSkillTid()),
                         *CoolTimeLabel);
}

}  // namespace halvard
