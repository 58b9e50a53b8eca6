/*
 * Turns the numbers of legions, positions and marks into texts and sprites for the guild screens.
 * The text lookups answer an unknown number with an empty string or a fixed word, so callers may
 * pass on what the records hold. The sprite setters build on them and on the mark table, and the
 * quest line takes its figures from GuildStore.
 */
#include "client/ui/guild/GuildTexts.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/rankings/RankIcons.h"
#include "client/widgets/frame/Sprites.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

namespace {

constexpr uint32_t kNoRankText = 10000630, kUnassignedText = 10000631, kSoldierText = 10004757,
                   kCommanderText = 10004756;

// Lies outside the legion numbers, so it can ask for the soldiers' icon through the same
// parameter.
constexpr uint32_t kAnyLegion = 99;

// The place in the list is the enum's number, so a new legion or position needs its text at the
// matching place. An index past the end gives an empty string.
std::string guildTextAt(std::initializer_list<uint32_t> texts, uint32_t index) {
    return index < texts.size() ? GetLocale(texts.begin()[index]) : "";
}

}  // namespace

std::string UILogic::GetGuildLeaderIconName(uint32_t legion) {
    // Has to be tested first, since 99 would otherwise fall under the range check below and give
    // no icon.
    if (legion == kAnyLegion) return "guild_icon_team_07";
    if (eGuildLegion(legion) > eGuildLegion::Legion5) return "";
    // Numbers above Reserve are one higher than the legion they stand for: 2 gives the icon ending
    // in 01, and 6 the one ending in 05. The reserve and no legion share 06.
    return "guild_icon_team_flag_0" +
           std::to_string(eGuildLegion(legion) > eGuildLegion::Reserve ? legion - 1 : 6);
}

std::string UIGuildHelper::GetLegionStr(uint32_t inLegion) {
    constexpr uint32_t reserve = 10004787, first = 10004746;
    return guildTextAt({kNoRankText, reserve, first, first + 1, first + 2, first + 3, first + 4}, inLegion);
}

std::string UIGuildHelper::GetPositionStr(uint32_t inPosition) {
    constexpr uint32_t master = 10004790;
    return guildTextAt({kNoRankText, kUnassignedText, kSoldierText, kCommanderText, master}, inPosition);
}

std::string_view UIGuildHelper::GetLegionIcon(eGuildLegion inType) {
    constexpr std::string_view icons[] = {"",
                                          "guild_icon_team_06",
                                          "guild_icon_team_01",
                                          "guild_icon_team_02",
                                          "guild_icon_team_03",
                                          "guild_icon_team_04",
                                          "guild_icon_team_05"};
    // The check keeps the index within the seven names, the last of which belongs to Legion5.
    return inType <= eGuildLegion::Legion5 ? icons[size_t(inType)] : "";
}

std::string UIGuildHelper::GetLegionPosition(uint32_t inLegion, uint32_t inPosition) {
    const auto legion = eGuildLegion(inLegion);
    const auto position = eGuildPosition(inPosition);
    // The tests go from the weakest membership upwards, so a missing legion or the reserve decides
    // the text before an unknown position can give the error word.
    if (legion == eGuildLegion::None || position == eGuildPosition::None) return GetLocale(kNoRankText);
    if (legion == eGuildLegion::Reserve || position == eGuildPosition::NoAssign)
        return GetLocale(kUnassignedText);
    if (position > eGuildPosition::Master) return "ERROR";
    // Legion number 3 with a soldier's position gives "2" followed by the soldier's text. The
    // master shares the commander's text here, and a number above Legion5 is written as 0.
    return std::to_string(legion <= eGuildLegion::Legion5 ? inLegion - 1 : 0) +
           GetLocale(position == eGuildPosition::Soldier ? kSoldierText : kCommanderText);
}

std::string UIGuildHelper::GetQuestContributionStr(const GuildMemberInfo& inMemberInfo, uint64_t inValue,
                                                   uint64_t inTotalValue) {
    // The nickname is escaped so that tags in it are not read as markup. 25 of 200 gives 0.125,
    // shown as a percentage with two decimals; a total of 0 counts as no share and avoids the
    // division.
    return formatText(
        "{0} | {1} | {2:P2}", GetLegionPosition(inMemberInfo.guild_legion, inMemberInfo.guild_position),
        escapeTags(inMemberInfo.nickname), inTotalValue != 0 ? float(inValue) / float(inTotalValue) : 0.f);
}

std::string UIGuildHelper::GetQuestContributionStr(uint32_t inQuestId, uint32_t inQuestType,
                                                   uint64_t inTotalValue) {
    const auto guild = GuildStore::instance();
    uint64_t most = 0, best = 0;
    for (const auto& share : guild->GuildQuestMemberInfos) {
        // Skipping equal values keeps the first of several members with the same contribution, and
        // starting from 0 means that a member without any is not picked.
        if (share->quest_id != inQuestId || share->quest_type != inQuestType ||
            contributionOf(*share) <= most)
            continue;
        most = contributionOf(*share);
        best = share->unit_gsn;
    }
    // The best contributor may have no member record, and then the text for none is shown, just as
    // when nobody has contributed.
    const auto member = most != 0 ? guild->GetGuildMemberInfo(best) : nullptr;
    return member ? GetQuestContributionStr(*member, most, inTotalValue) : GetLocale(texts::none);
}

void UIGuildHelper::SetGuildMark(uint32_t inTId, const Ref<Sprite>& inSprite) {
    if (inTId == 0) return;
    // An unknown id is logged and the sprite keeps the picture it had.
    if (const auto mark = LowDataMgr::GetGuildMarkInfo(inTId))
        UIMgr::SetSprite(inSprite, mark->IconResouce);
    else
        logError("[CustomMsg] SetGuildMark : lowInfo == null searchTid : " + std::to_string(inTId));
}

void UIGuildHelper::SetGuilRankBg(uint32_t inRank, const Ref<Sprite>& inSprite) {
    UILogic::SetPvPRanker(inRank, inSprite, false);
}

void UIGuildHelper::SetLegionIcon(uint32_t inPosition, uint32_t inLegion, const Ref<Sprite>& inSprite,
                                  const Ref<Label>& inLabel) {
    if (!inSprite || !inLabel) return;
    const bool isSoldier = eGuildPosition(inPosition) == eGuildPosition::Soldier;
    UIMgr::SetSprite(inSprite, UILogic::GetGuildLeaderIconName(isSoldier ? kAnyLegion : inLegion));
    inLabel->object()->setActive(isSoldier);
    // The lower bound of 1 keeps legion 0 from wrapping round to a huge unsigned number: 0 and 1
    // both show 0, and 3 shows 2.
    if (isSoldier) inLabel->setText(std::to_string(std::max(inLegion, 1u) - 1));
}

}  // namespace halvard
