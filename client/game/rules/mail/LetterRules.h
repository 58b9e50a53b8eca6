#pragma once

// Writing letters: what they cost, how many may be sent in a day, and what may stand in them.

#include <string>

#include "client/data/Locale.h"
#include "client/game/store/MailStore.h"

namespace halvard {

uint64_t costOf(LetterType type);  // in gold
uint32_t dailyLimitOf(LetterType type);
uint32_t sentToday(LetterType type);

struct LetterDraft {
    LetterType type{};
    std::string receiver = {}, title = {}, body = {};
};

enum class LetterFault : uint32_t {  // the ids of what the player is told
    None,
    NoReceiver = 10002924,
    NoTitle,
    NoBody,
    TooMany,
    TooExpensive = texts::tooExpensive,
    BadCharacters = texts::badCharacters
};

// Takes colours and forbidden words out of the texts. The first fault that it then has.
LetterFault prepare(LetterDraft& letter);

}  // namespace halvard
