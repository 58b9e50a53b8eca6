/*
 * Tints the edges of the view from two independent states: the highest ranking condition among the
 * hero's buffs, and low health. Buff events renew the first, a timer polls the second, and each
 * plays its sound when it changes. Both end in paint(), which settles what is seen from condition_
 * and isDying_ together.
 */
#include "client/ui/hud/frame/HudConditions.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/units.h"
#include "client/services/SoundMgr.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

COMPONENT(HudConditions)
HINTS(HudConditions, acrossTheView(stack("Edges")
                                       .look("hud_edges")
                                       .height(720)
                                       .scaled(1.01f)
                                       .hidden()
                                       .with<TweenAlpha>([](TweenAlpha& pulse) {
                                           pulse.from = 0.45f, pulse.to = 0.85f, pulse.duration = 0.55f,
                                           pulse.style = TweenStyle::BackAndForth;
                                       })))

struct HudConditions::Condition {
    uint32_t abnormalType;
    std::string_view sound;
    Color color;
};

void HudConditions::onWake() {
    onEvent<&HudConditions::UpdateBuffAbnormal>(this, BuffUpdateEvent, UpdateStatus);
    onEvent<&HudConditions::StopHPDyingEffect>(this, StopHPDyingEffectEvent);
}

void HudConditions::onEnable() {
    UpdateBuffAbnormal();
    // Health is polled twice a second, while the conditions follow the buff events.
    start(every(0.5f, [this] { UpdateHPDyingEffect(); }));
}

uint32_t HudConditions::abnormalConditionType() const {
    return condition_ ? condition_->abnormalType : 0;
}

void HudConditions::UpdateBuffAbnormal() {
    using namespace UIConstants;
    // The order is the rank: a hero who is both asleep and stunned shows the stun, as its row
    // comes first. The table is static because condition_ keeps pointing into it after the return,
    // and because comparing these pointers tells whether the condition has changed.
    static constexpr Condition byRank[] = {{Condition_Sturn, "Direct_HudEffect_02", rgb(255, 208, 64)},
                                           {Condition_Paralysis, "Direct_HudEffect_03", rgb(140, 220, 70)},
                                           {Condition_Shock, "Direct_HudEffect_06", rgb(110, 220, 255)},
                                           {Condition_Sleep, "Direct_HudEffect_04", rgb(50, 60, 170)},
                                           {Condition_Silence, "Direct_HudEffect_05", rgb(170, 90, 240)},
                                           {Condition_Hold, "Direct_HudEffect_07", rgb(150, 100, 50)}};
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // Without a hero or his buffs the last condition stays as it is.
    if (!hero || !hero->buffController) return;
    // Walks the ranks outside and the buffs inside, so the order in which the buffs were gained
    // doesn't matter.
    const auto found = std::ranges::find_if(byRank, [&](const Condition& condition) {
        return std::ranges::any_of(hero->buffController->Buffs, [&](const Buff& buff) {
            return buff.m_BuffTableInfo->AbnormalType == condition.abnormalType;
        });
    });
    const Condition* worst = found == std::end(byRank) ? nullptr : found;
    // Buff updates that leave the top condition as it was end here, so its sound doesn't start
    // again with each of them.
    if (std::exchange(condition_, worst) == worst) return;
    if (worst) SoundMgr::PlayTableSound(worst->sound, eSoundLayer::InGame);
    paint();
}

void HudConditions::UpdateHPDyingEffect() {
    constexpr uint32_t lowHealthPercent = 21000005;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    const auto& points = NetData::instance()->MyUnitInfo->CurrentHpinfo;
    // While health or hero can't be read, the dying state is left as it was.
    if (!points || !hero || !hero->Usable()) return;
    // Multiplies both sides instead of dividing, so no fraction is lost: with a limit of 10
    // percent and a maximum of 1000, 100 health counts as dying and 101 does not. The cast comes
    // first, so the product is made in 64 bits.
    setDying(int64_t(*points->CurrentHp) * 100 <=
             *points->CurrentMaxHp * LowDataMgr::GetConfigValue(lowHealthPercent, 10));
}

void HudConditions::setDying(bool isDying) {
    constexpr std::string_view heartbeat = "Direct_HudEffect_01";
    // The exchange runs before the test for quitting, so the state is stored even when sound and
    // sprite are left alone. Calls that change nothing, such as those of the timer, stop here and
    // don't start the heartbeat again.
    if (std::exchange(isDying_, isDying) == isDying || engine().quitting()) return;
    if (isDying)
        SoundMgr::PlayTableSound(heartbeat, eSoundLayer::All, true);
    else
        SoundMgr::StopSound(heartbeat, eSoundLayer::All);
    paint();
}

void HudConditions::paint() {
    // Either state is enough to show the edges, but the condition's colour wins. When it ends
    // while health is still low, the edges stay and turn red.
    Edges->object()->setActive(condition_ || isDying_);
    Edges->color = condition_ ? condition_->color : rgb(220, 16, 16);
}

}  // namespace halvard
