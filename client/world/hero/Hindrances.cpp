/*
 * Decides whether the main character may walk, travel, use an item or use a skill. Most answers
 * come from its buffs, found through buffOn(); isSkillUsePossible() goes by the stage's tables and
 * the character's tendency instead. The UILogic questions answer true when nothing hinders, and
 * otherwise go through refuse(), which shows a text if wanted. isKeptFromWalking() has the
 * opposite sense: true means it must stay, and no text is shown.
 */
#include "client/world/hero/Hindrances.h"

#include "client/data/ItemLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/stats.h"
#include "client/services/Toasts.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

constexpr double secondsUntilLamed = 5;
// Hinders isActionPossibleCheck_Move(), items of the travel types and skills that teleport, but
// isKeptFromWalking() does not look at it.
constexpr auto noTravel = eAbnormalBuffFunction(40601);
constexpr uint32_t noSkillsText = 19000481;

// Null both for a unit without a buffController and for one without such a buff, so callers can
// use the result as a yes or no.
Rec<BuffInfo> buffOn(const Unit& unit, eAbnormalBuffFunction function) {
    const Buff* buff =
        unit.buffController ? unit.buffController->GetBuffByBuffFunction(uint32_t(function)) : nullptr;
    return buff ? buff->m_BuffInfo : nullptr;
}

bool isSenseless(const Unit& unit) {
    using enum eAbnormalBuffFunction;
    return buffOn(unit, STURN) || buffOn(unit, SLEEP) || buffOn(unit, SHOCK);
}

// Negative for a date that is still to come.
double secondsSince(const std::string& date) {
    return (UILogic::serverTime() - UILogic::GetDate(date)).totalSeconds();
}

bool isParalysed(const Unit& unit) {
    const auto buff = buffOn(unit, eAbnormalBuffFunction::PARALYSIS);
    // A buff without an end date does not count, and the empty text is never read as a date.
    return buff && !buff->BuffEndDT->empty() &&
           secondsSince(buff->BuffEndDT) + double(buff->RemainMileSecond) / 1000 > secondsUntilLamed;
}

bool travels(const SkillLowData::SkillInfoInfo& skill) {
    constexpr uint32_t teleport = 0x8000;
    // One teleporting ability is enough; ids without a row in the tables are passed over.
    return std::ranges::any_of(skill.SkillAbilityID.ids(), [](uint32_t id) {
        const auto ability = LowDataMgr::GetSkillAbilityInfo(id);
        return ability && ability->ActionType == teleport;
    });
}

bool isKeptFromItemType(const Unit& unit, uint32_t itemType) {
    constexpr auto noSuchItems = eAbnormalBuffFunction(40502);
    constexpr uint32_t firstTravelType = 30310, lastTravelType = 30315;
    // Both ends belong to the range: 30310 and 30315 are stopped by noTravel, while 30316 depends
    // only on the list below.
    if (itemType >= firstTravelType && itemType <= lastTravelType && buffOn(unit, noTravel)) return true;
    const auto ban = buffOn(unit, noSuchItems);
    // The banned types stand in the table row of the buff itself, so a buff without a row bans
    // nothing.
    const auto row = ban ? LowDataMgr::GetBuffInfo(ban->BuffTid) : nullptr;
    return row && std::ranges::count(row->BuffFunctionValue.ids(), itemType) > 0;
}

// The answer is false with or without a text, so callers can return it as their own.
bool refuse(uint32_t text, bool isShown) {
    if (isShown) refuseWith(text);
    return false;
}

}  // namespace

bool isKeptFromWalking(const Unit& hero) {
    const UnitState state = hero.CurrentState();
    if (state == UnitState::Skill || state == UnitState::Adnormal || hero.isDead() || isSenseless(hero))
        return true;
    auto laming = buffOn(hero, eAbnormalBuffFunction::HOLD);
    if (!laming) laming = buffOn(hero, eAbnormalBuffFunction::PARALYSIS);
    // Lamed only from the fifth second after the buff began: after 3 seconds it still walks, after
    // 5 it does not.
    return laming && secondsSince(laming->BuffStartDT) >= secondsUntilLamed;
}

bool UILogic::isActionPossibleCheck_Move(bool isShowMsg, bool isTeleport) {
    constexpr uint32_t cannotMoveText = 19000482;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return true;
    // HOLD binds the feet only, so a teleport is still allowed.
    const bool isHindered = isSenseless(*hero) || isParalysed(*hero) || buffOn(*hero, noTravel) ||
                            (!isTeleport && buffOn(*hero, eAbnormalBuffFunction::HOLD));
    return !isHindered || refuse(cannotMoveText, isShowMsg);
}

bool UILogic::isActionPossibleCheck_ItemUse(bool isMsg, uint32_t lowItemTid) {
    constexpr uint32_t cannotUseText = 19000480;
    constexpr auto noItems = eAbnormalBuffFunction(40501);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return true;
    const auto item = LowDataMgr::GetItemInfo(lowItemTid);
    // An item without a row has no type to test, but the buffs against all items still count.
    const bool isHindered = isSenseless(*hero) || isParalysed(*hero) || buffOn(*hero, noItems) ||
                            (item && isKeptFromItemType(*hero, item->ItemType));
    return !isHindered || refuse(cannotUseText, isMsg);
}

bool UILogic::isActionPossibleCheck_SkillUse(bool isMsg, uint32_t lowSkillTid) {
    using enum eAbnormalBuffFunction;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return true;
    const auto skill = LowDataMgr::GetSkillInfoInfo(lowSkillTid);
    for (const auto function : {STURN, SLEEP, SLIENCE, SHOCK, PARALYSIS, noTravel}) {
        // Two of these need more than the buff: PARALYSIS must also pass isParalysed(), and
        // noTravel matters only to a skill that teleports.
        if (!buffOn(*hero, function) || (function == PARALYSIS && !isParalysed(*hero)) ||
            (function == noTravel && !(skill && travels(*skill))))
            continue;
        // A skill may list buffs it ignores, and the search then goes on to the next one. A skill
        // without a row can ignore none.
        if (!skill || !std::ranges::count(skill->SkillUseAbnormalIgnore.ids(), uint32_t(function)))
            return refuse(noSkillsText, isMsg);
    }
    return true;
}

bool UILogic::isSkillUsePossible(uint32_t SkillId, bool isShowMgs) {
    constexpr uint32_t notHereText = 19000445, notForOutlawsText = 19000446, notInPrisonText = 19000447;
    constexpr uint8_t prison = 2;
    const auto user = NetData::instance()->MainUserInfo;
    const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(user->LastStageId);
    if (!area || !LowDataMgr::GetSkillInfoInfo(SkillId)) return refuse(noSkillsText, isShowMgs);
    if (std::ranges::count(area->LimitedUseSkill.ids(), SkillId)) return refuse(notHereText, isShowMgs);
    // The first list binds everybody. With a tendency of 0 or more that settles it; from -1 down
    // the second list counts too.
    if (*user->iTendency >= 0) return true;
    const auto stage = LowDataMgr::GetStageInfoInfo(user->LastStageId);
    // The row is needed only to choose between the two texts, yet without it the skill is refused.
    if (!stage) return refuse(noSkillsText, isShowMgs);
    return !std::ranges::count(area->ChaoticLimitedUseSkill.ids(), SkillId) ||
           refuse(stage->StageType == prison ? notInPrisonText : notForOutlawsText, isShowMgs);
}

}  // namespace halvard
