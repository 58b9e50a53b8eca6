/*
 * Covers the mail panel: mails with things to take, and letters that can be locked and deleted.
 * Things are put into the saved record of the player first and reach the client with logIn(),
 * after which the panel is opened and its tabs are read through rows() or serialsIn(). Taking a
 * mail changes the bag on the server and in the client, so the tests look at either. Lists that
 * depend on dates or limits are checked directly on the store, with no panel.
 */
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/store/MailStore.h"
#include "client/net/protocol/mail.h"
#include "client/services/RedDotManager.h"
#include "client/ui/mail/UIMailItem.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "practice/server/features/Mail.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct Mail : BagTest {
    // In the order of the list; the client must know them already.
    std::vector<Ref<UIMailItem>> rows(const Ref<UIMailPanel>& panel) {
        auto all = panel->object()->allInChildren<UIMailItem>();
        // The name of a row's object is its place in the list. It is compared as a number, since
        // as text "10" would come before "2".
        std::ranges::sort(all, {}, [](const auto& row) { return std::stoi(row->object()->name()); });
        return all;
    }
    void showTab(const Ref<UIMailPanel>& panel, MailTab tab) {
        tap(panel->tabGroup->ToggleDatas[size_t(tab)].Button);
    }

    // With titles that are their places, the last one the newest.
    std::vector<uint64_t> receiveLetters(size_t count, LetterType type = LetterType::Personal) {
        std::vector<uint64_t> serials;
        for (size_t i = 0; i < count; ++i) {
            const auto letter = me.saved.listUnitMessageInfo.emplace_back(makeRec<UnitMessageInfo>());
            // The serials lie above 4294967296, so one that is cut to 32 bits anywhere finds no
            // letter.
            serials.push_back(letter->Gsn = (1ull << 32) + server.newSerial());
            letter->msg_type = uint32_t(type);
            letter->SenderNickName = "Bea";
            letter->TitleMsg = std::to_string(i);
            letter->InfoMsg = "[ff0000]0123456789abcdef";
            // Each letter is one second younger than the one before, which gives the newest-first
            // order of the list something to go by.
            letter->CreateDT = practice::Server::date(double(i));
            letter->ExpireDT = practice::Server::date(1000);
        }
        logIn();
        return serials;
    }
};

TEST_F(Mail, BringsEveryKindOfContent) {
    const std::pair<eItemType, uint32_t> contents[] = {{eItemType_Equipment, knightSword},
                                                       {eItemType_Item, potion},
                                                       {eItemType_Rune, furyRune},
                                                       {eItemType_Jewel, ruby}};
    for (const auto& [kind, tid] : contents) practice::sendMail(me, 37101, kind, tid, 1);
    practice::sendMail(me, 37107, eItemType_Item, gold, 70);
    logIn();
    const auto panel = open<UIMailPanel>();
    // Five mails were sent, but the one with gold belongs to the Cash tab.
    ASSERT_EQ(rows(panel).size(), 4u);
    for (const auto& row : rows(panel)) {
        // Each row must show one of the four contents, in whatever order they are listed.
        EXPECT_EQ(
            std::ranges::count(contents, row->ItemIcon->ItemTid, &std::pair<eItemType, uint32_t>::second), 1);
        // Showing what a mail holds must not put it into the inventory; the potion is only there
        // once it has been taken.
        EXPECT_EQ(findBy(InventoryStore::instance()->ItemInfos, &ItemInfo::Tid, potion), nullptr);
    }
    tap(rows(panel)[0]->GetButton);
    EXPECT_TRUE(tells("It's in your bag now."));
    EXPECT_EQ(rows(panel).size(), 3u);
    tap(panel->AllGetButton);
    EXPECT_TRUE(shows(panel, "There's nothing here."));
    // The sword, the potion and the ruby share the bag, while the rune has one of its own.
    EXPECT_EQ(UILogic::GetInventoryItemSlotCount(UILogic::eInventoryType::Item), 3);
    EXPECT_EQ(UILogic::GetInventoryItemSlotCount(UILogic::eInventoryType::Rune), 1);

    // Taking all concerns the tab that is shown, so the gold is still waiting.
    EXPECT_EQ(me.count(gold), 0u);
    showTab(panel, MailTab::Cash);
    tap(panel->AllGetButton);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(gold), 70u);
}

TEST_F(Mail, StaysWhenTheBagIsFull) {
    // One rune more than there is room for: twenty go in and the last stays. The gold takes no
    // place among them and must arrive even so.
    for (int i = 0; i < 21; ++i) practice::sendMail(me, 37104, eItemType_Rune, furyRune);
    practice::sendMail(me, 37103, eItemType_Item, gold, 70);
    logIn();
    const auto panel = open<UIMailPanel>();
    tap(panel->AllGetButton);
    EXPECT_EQ(serialsIn(MailTab::Normal).size(), 1u);
    EXPECT_EQ(me.count(gold), 70u);
    // The first tap took what it could without complaint. Now nothing more fits, and the player is
    // told why.
    tap(panel->AllGetButton);
    EXPECT_EQ(refusal(), "Your bag is full.");
}

TEST_F(Mail, JoinsAStackInAFullBag) {
    // The potion has to be there before the swords fill the bag. Another one then needs no slot of
    // its own and goes onto the stack, where a new piece would find no room.
    stack(potion, 1);
    while (practice::hasRoom(me, eItemType_Equipment, knightSword, 1)) piece(knightSword);
    practice::sendMail(me, 37101, eItemType_Item, potion, 1);
    logIn();
    const auto panel = open<UIMailPanel>();
    tap(rows(panel)[0]->GetButton);
    EXPECT_EQ(me.count(potion), 2u);
}

TEST_F(Mail, IsListedWhileItCanBeTaken) {
    struct Case {
        uint32_t row, state;
        std::string expiry;
        bool isListed;
    };
    const auto in = [](double seconds) { return practice::Server::date(seconds); };
    // A mail in the list is of this tab, has state 0 and has not run out. The date in 1970 and the
    // unreadable one count as no expiry, so they hide nothing. Row 37107 is missing only here, as
    // it belongs to the Cash tab.
    for (const auto& [row, state, expiry, isListed] : {Case{37101, 0, in(60), true},
                                                       {37101, 0, in(-60), false},
                                                       {37101, 0, "1970-01-01 09:00:01", true},
                                                       {37101, 0, "soon", true},
                                                       {37101, 1, in(60), false},
                                                       {37107, 0, in(60), false},
                                                       {1, 0, in(60), false}}) {
        auto mail = makeRec<MailInfo>();
        mail->MailGsn = 1, mail->MailId = row, mail->StateType = state, mail->ExpireDT = expiry;
        // The store holds this one mail and no other, so the size of the list is 1 or 0, just like
        // isListed.
        MailStore::instance()->AccountMailInfos = {mail};
        EXPECT_EQ(mailsIn(MailTab::Normal).size(), size_t(isListed)) << row << ' ' << state << ' ' << expiry;
    }
}

TEST_F(Mail, LettersAreLockedAndDeletedAsTheyWereShown) {
    const auto serials = receiveLetters(3);
    const auto panel = open<UIMailPanel>();
    showTab(panel, MailTab::Personal);
    ASSERT_EQ(rows(panel).size(), 3u);
    // The body is cut after 16 characters, eight of them the tag and eight the digits 0 to 7. The
    // tag is shown as it was typed and colours nothing.
    EXPECT_TRUE(shows(panel, escapeTags("[ff0000]01234567...")));
    EXPECT_EQ(rows(panel)[0]->GetGsn(), serials[2]);
    tap(rows(panel)[1]->LockButton);
    confirm();
    EXPECT_TRUE(isLocked(*MailStore::instance()->GetLetter(serials[1])));

    // This only asks. Before the answer another letter arrives and the tab changes, and still the
    // letters to go are those listed at the time of the question.
    tap(panel->AllDeleteButton);
    const auto late = makeRec<UnitMessageInfo>(*MailStore::instance()->GetLetter(serials[0]));
    late->Gsn = 99;
    // The server must know the letter as well as the client, so that both agree on what is left.
    me.saved.listUnitMessageInfo.push_back(late);
    me.send(NotiUnitSendMessage{.UnitMessageinfo = late});
    frames(2);
    panel->tabGroup->OnEventClickToggle(int32_t(MailTab::Guild));
    confirm();
    pass(0.5f);
    const auto left = serialsIn(MailTab::Personal);
    // The first and the third letter are gone. The second stays because it is locked, the late one
    // because it was not on show.
    EXPECT_EQ(std::set(left.begin(), left.end()), std::set({serials[1], late->Gsn.edit()}));
}

TEST_F(Mail, LockedLettersStayWhenThereAreTooMany) {
    // The list holds 50. Of 53 letters the newest has run out, which leaves 52. The two oldest are
    // locked and keep their places, so there are 48 for the rest: 51 down to 4, with 4 at place
    // 47. Letters 2 and 3 drop out.
    const auto serials = receiveLetters(53);
    MailStore::instance()->GetLetter(serials.back())->ExpireDT = practice::Server::date(-1);
    for (size_t old : {0, 1}) MailStore::instance()->GetLetter(serials[old])->LockType = 1;
    const auto listed = serialsIn(MailTab::Personal);
    ASSERT_EQ(listed.size(), 50u);
    EXPECT_EQ(listed.back(), serials[0]);
    EXPECT_EQ(listed[47], serials[4]);
    EXPECT_TRUE(mayLockAnother(LetterType::Personal));
    // Ten locked letters are the limit, counted for each type on its own: a guild letter may still
    // be locked.
    for (size_t i = 0; i < 10; ++i) MailStore::instance()->GetLetter(serials[i])->LockType = 1;
    EXPECT_FALSE(mayLockAnother(LetterType::Personal));
    EXPECT_TRUE(mayLockAnother(LetterType::Guild));
}

}  // namespace
}  // namespace halvard
