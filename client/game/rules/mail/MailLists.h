#pragma once

// What the tabs of the mail screen list. Mail comes from the game and carries things; letters come from
// players.

#include "client/game/store/MailStore.h"

namespace halvard {

enum class MailTab { Normal, Cash, Personal, Guild, Max };

constexpr bool hasLetters(MailTab tab) {
    return tab == MailTab::Personal || tab == MailTab::Guild;
}
constexpr LetterType letterTypeOf(MailTab tab) {
    return tab == MailTab::Guild ? LetterType::Guild : LetterType::Personal;
}

// The serials of all that a tab lists now, the newest first.
std::vector<uint64_t> serialsIn(MailTab tab);
Records<MailInfo> mailsIn(MailTab tab);  // none for a tab of letters
bool hasMailIn(MailTab tab);
// Of more letters than are kept, the locked ones and then the newest are listed.
Records<UnitMessageInfo> lettersOf(LetterType type);

bool isLive(const UnitMessageInfo& letter);  // neither deleted nor expired
bool isLocked(const UnitMessageInfo& letter);
bool mayLockAnother(LetterType type);

// Whether the bag that the content goes into has a free slot. Money needs none, nor does what joins a stack.
bool hasRoomForContentOf(const MailInfo& mail);

}  // namespace halvard
