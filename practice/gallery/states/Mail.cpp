// Mail and letters.

#include "client/net/protocol/mail.h"
#include "client/game/store/MailStore.h"
#include "client/net/protocol/friends.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/ui/mail/UIUnitMessageInfoPanel.h"
#include "client/ui/mail/UIUnitMessagePanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// The letters take the same way as real ones: Bea joins the practice server, and each request is
// handed to her connection as if she had sent it. They reach the hero's MailStore a little later,
// so callers must wait before reading it.
void writeLetters() {
    constexpr std::pair<const char*, const char*> letters[] = {
        {"The cave", "We leave at dawn. Bring a torch, and more potions than you think you need."},
        {"Your old sword", "Would you sell it to me? I'll pay well."},
        {"Thank you", "That was close. I owe you one."}};
    practice::Play& play = *practice::Play::instance();
    practice::Character& bea = play.server().bringIn("Bea", eCharacterClassType::ARCHER);
    for (const auto& [title, text] : letters) {
        ReqSendMessage letter;
        letter.TargetNickName = play.me().name;
        letter.TitleMsg = title, letter.InfoMsg = text;
        bea.client->receive(letter);
    }
}

Routine showLetters() {
    writeLetters();
    co_await seconds(0.3f);
    // The lock is set on the client's record alone, before the panel opens, so that the list shows
    // one locked letter from the start. Index 1 needs at least two letters to have arrived.
    MailStore::instance()->UnitMessageInfos[1]->LockType = 1;
    const auto panel = open<UIMailPanel>();
    co_await seconds(0.1f);
    panel->tabGroup->OnEventClickToggle(int32_t(MailTab::Personal));
}

Routine readLetter() {
    co_await showLetters();
    // The panel is given a serial, not a record, so the letter must still be in the store. Which
    // one comes first is up to the store's order.
    open<UIUnitMessageInfoPanel>({MailStore::instance()->UnitMessageInfos[0]->Gsn});
}

Routine answerLetter() {
    practice::Play& play = *practice::Play::instance();
    writeLetters();
    play.me().client->receive(ReqFriendRequireAdd{.TargetNickName = "Mira"});
    // This pause also covers the arrival of the letters. The notices that come up meanwhile have
    // to go before the writing panel opens, or they would lie over it.
    co_await seconds(0.5f);
    co_await toastsGone();
    open<UIUnitMessagePanel>({LetterType::Personal, MailStore::instance()->UnitMessageInfos[0]->Gsn});
}

}  // namespace

GALLERY(Mail, state<UIMailPanel>("mail").in(practice::loggedIn),
        state<UIMailPanel>("letters", showLetters).in(practice::loggedIn),
        state<UIUnitMessageInfoPanel>("", readLetter).in(practice::loggedIn),
        state<UIUnitMessagePanel>("answer", answerLetter).in(practice::loggedIn),
        state<UIUnitMessagePanel>("guild", [] {
            // Serial 0 stands where the answer above passes a letter's serial, as this message
            // replies to none.
            open<UIUnitMessagePanel>({LetterType::Guild, 0});
        }).in(practice::loggedIn))

}  // namespace halvard::gallery
