#pragma once

// Which badge an unread letter has, and why it shows.

#include "client/game/store/MailStore.h"
#include "client/services/RedDots.h"

namespace halvard {

struct LetterBadge {
    ERedDotEvents event;
    ERedDotPoints point;  // its id is the letter's serial
};

constexpr LetterBadge badgeOf(LetterType type) {
    using enum ERedDotEvents;
    using enum ERedDotPoints;
    return type == LetterType::Guild ? LetterBadge{MESSAGE_GUILD, HUD_MENU_MAIL_TAB_MESSAGE_GUILD}
                                     : LetterBadge{MESSAGE_PERSONAL, HUD_MENU_MAIL_TAB_MESSAGE_PERSONAL};
}

}  // namespace halvard
