/*
 * Turns the player's points, experience and buffs into the texts, fractions and icon rows of the
 * HUD. Nothing is kept here: each call reads the stores afresh, so the caller has to ask again
 * after a change. Labels and bars of the hero draw on the same record through heroPoints, and
 * without that record they come out empty.
 */
#include "client/ui/hud/CharacterDisplay.h"

#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/HotTimeEventScheduleLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/stats.h"
#include "client/net/protocol/units.h"
#include "client/widgets/frame/Sprites.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static Rec<CurrentHpInfo> heroPoints() {
    return NetData::instance()->MyUnitInfo->CurrentHpinfo;
}

static float partOf(int32_t current, int32_t most) {
    // 50 of 200 gives 0.25. A maximum of 0 gives an empty bar instead of a division by zero.
    return most > 0 ? float(current) / float(most) : 0;
}

std::string UILogic::CharacterHp() {
    const auto points = heroPoints();
    return points ? formatText("{0} / {1}", points->CurrentHp, points->CurrentMaxHp) : "";
}

std::string UILogic::CharacterMp() {
    const auto points = heroPoints();
    return points ? formatText("{0} / {1}", points->CurrentMp, points->CurrentMaxMp) : "";
}

float UILogic::HpFillAmount(const Rec<CurrentHpInfo>& points) {
    return points ? partOf(points->CurrentHp, points->CurrentMaxHp) : 0;
}

float UILogic::MpFillAmount(const Rec<CurrentHpInfo>& points) {
    return points ? partOf(points->CurrentMp, points->CurrentMaxMp) : 0;
}

float UILogic::CharacterHpFillAmount() {
    return HpFillAmount(heroPoints());
}

float UILogic::CharacterMpFillAmount() {
    return MpFillAmount(heroPoints());
}

void UILogic::SetCharacterHpMP(Label& labelHp, Label& labelMp, Sprite& spHp, Sprite& spMp, bool isShow) {
    labelHp.setText(isShow ? CharacterHp() : "");
    labelMp.setText(isShow ? CharacterMp() : "");
    // The bars are filled even when isShow is false; the flag hides only the numbers.
    spHp.setFill(CharacterHpFillAmount());
    spMp.setFill(CharacterMpFillAmount());
}

std::string UILogic::CharacterLevel() {
    const auto row = LowDataMgr::GetExpInfo(NetData::instance()->MainUserInfo->ullExp);
    return row ? GetLocale(texts::level, row->Level) : "";
}

std::string_view UILogic::CharacterAtkIcon(uint32_t attackType) {
    constexpr std::string_view icons[] = {"", "ability_02_01", "ability_02_02", "ability_02_03"};
    // Types 1 to 3 have an icon. Type 0 and anything from 4 up give an empty name, and the bound
    // keeps an unknown type from reading past the table.
    return attackType < std::size(icons) ? icons[attackType] : "";
}

static std::vector<const Buff*> buffsWithIcons() {
    std::vector<const Buff*> shown;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || !hero->buffController) return shown;
    // A buff without m_BuffInfo passes on its display type alone; one that has it must also be
    // active. The pointers lead into the hero's own list and hold only as long as that list is not
    // changed.
    for (const Buff& buff : hero->buffController->Buffs)
        if (buff.m_BuffTableInfo->IconDisplayType == 1 && (!buff.m_BuffInfo || *buff.m_BuffInfo->ActiveType))
            shown.push_back(&buff);
    // Equal SortIndex falls back to BuffBuid, with the largest possible number standing in where
    // there is none, so such buffs come last within their index.
    std::ranges::stable_sort(shown, {}, [](const Buff* buff) {
        return std::pair(buff->SortIndex,
                         buff->m_BuffInfo ? uint64_t(*buff->m_BuffInfo->BuffBuid) : UINT64_MAX);
    });
    return shown;
}

std::vector<HudBuff> UILogic::HudBuffUpdate(size_t icons) {
    std::vector<HudBuff> row;
    for (uint32_t id : EventStore::instance()->HotTimeEventList)
        if (const auto hours = LowDataMgr::GetHotTimeEventScheduleInfo(id)) row.push_back({hours});
    for (const Buff* buff : buffsWithIcons()) row.push_back({{}, buff});
    // Events stand first, so the cut takes buffs before it takes events: 2 events and 5 buffs with
    // 6 icons leave both events and the first 4 buffs. The minimum keeps resize from adding empty
    // entries.
    row.resize(std::min(row.size(), icons));
    return row;
}

void UILogic::BuffSpriteActive(const Ref<Sprite>& sprite, bool enable, std::string_view iconName) {
    sprite->object()->parent()->setActive(enable);
    sprite->object()->setActive(enable);
    if (!sprite->spriteName.empty()) UIMgr::SetSprite(sprite, iconName);
}

bool UILogic::isContainsArea(uint32_t stageId) {
    const auto there = LowDataMgr::GetStageInfoInfo(stageId);
    const auto here = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    // Two different stages match if they share a StageGroup; a stage without a table row matches
    // nothing.
    return there && here && there->StageGroup == here->StageGroup;
}

}  // namespace halvard
