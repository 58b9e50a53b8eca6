/*
 * Checks a letter before it is sent and cleans its texts on the way. Prices and limits come from
 * the configuration, the day's counts from MailStore and the gold from InventoryStore.
 */
#include "client/game/rules/mail/LetterRules.h"

#include "client/data/ConfigLookups.h"
#include "client/data/GameDefine.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/mail.h"

namespace halvard {

uint64_t costOf(LetterType type) {
    constexpr uint32_t personal = 10000602, guild = 10000605;
    return uint64_t(LowDataMgr::GetConfigValue(type == LetterType::Guild ? guild : personal));
}

uint32_t dailyLimitOf(LetterType type) {
    constexpr uint32_t personal = 10000601, guild = 10000604;
    return uint32_t(LowDataMgr::GetConfigValue(type == LetterType::Guild ? guild : personal));
}

uint32_t sentToday(LetterType type) {
    const auto counts = MailStore::instance()->m_UnitMessageLimitInfo;
    // The stored counts may be from an earlier day, in which case they no longer count.
    if (UILogic::IsDateCheck_Day(counts->LastUpdateDT)) return 0;
    return type == LetterType::Guild ? counts->TodayGuildSendCnt : counts->TodaySendCnt;
}

// Emptiness is tested last, because removing colour codes can leave nothing of a text.
static LetterFault prepare(std::string& text, LetterFault ifEmpty) {
    text = UILogic::RemoveColorCodeString(std::move(text));
    if (!UILogic::IsWhitePossibleChattingMecro(text)) return LetterFault::BadCharacters;
    text = UILogic::GetReplaceSlangStr(std::move(text));
    return text.empty() ? ifEmpty : LetterFault::None;
}

// Changes the draft in place, even when a later check fails.
LetterFault prepare(LetterDraft& letter) {
    using enum LetterFault;
    if (letter.receiver.empty()) return NoReceiver;
    if (!UILogic::StrNickNameCheck(letter.receiver)) return BadCharacters;
    if (const auto fault = prepare(letter.title, NoTitle); fault != None) return fault;
    if (const auto fault = prepare(letter.body, NoBody); fault != None) return fault;
    // Gold equal to the cost is enough.
    if (InventoryStore::instance()->GetItemCount(GlobalValue::G_GOLDITEM_TID) < costOf(letter.type))
        return TooExpensive;
    // With a limit of 5, a fifth letter passes and a sixth gives TooMany.
    return sentToday(letter.type) < dailyLimitOf(letter.type) ? None : TooMany;
}

}  // namespace halvard
