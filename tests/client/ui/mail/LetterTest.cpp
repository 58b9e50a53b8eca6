/*
 * Follows letters between players from the writer through the practice server to the reader, and
 * checks the rules for drafts and the lists of guilds to write to. Bea is a second character on
 * the same server, so her client can send and her saved record shows what has arrived. The badges
 * are worked out by RedDotManager::Init() from the letters in the store, which is why it is called
 * after a letter has come in.
 */
#include "client/game/rules/mail/LetterRules.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/mail.h"
#include "client/services/RedDotManager.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/ui/mail/UIUnitMessageInfoPanel.h"
#include "client/ui/mail/UIUnitMessagePanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

using Letters = BagTest;

TEST_F(Letters, AreReadAndAnswered) {
    using enum ERedDotPoints;
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER);
    // A letter costs 50 gold, and Bea has to pay for hers as well.
    bea.gain(gold, 50);
    ReqSendMessage letter;
    letter.TargetNickName = me.name;
    letter.TitleMsg = "Hello", letter.InfoMsg = "Are you [u]there?";
    bea.client->receive(letter);
    // The letter reaches the store of the client only in the frames after it was sent; before that
    // there is no first entry to read.
    frames(2);
    const uint64_t gsn = MailStore::instance()->UnitMessageInfos.at(0)->Gsn;
    RedDotManager::Init();
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_MENU_MAIL_TAB, 2));
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_MENU_MAIL_TAB_MESSAGE_PERSONAL, gsn));

    const auto reader = open<UIUnitMessageInfoPanel>({gsn});
    EXPECT_TRUE(shows(reader, "Are you [u]there?"));
    // Opening the letter is enough to count it as read and to put out the badge.
    EXPECT_FALSE(RedDotManager::IsShowRedDot(HUD_MENU_MAIL, 0));
    tap(reader->ReSendButton);
    EXPECT_FALSE(reader);

    const auto writer = findOne<UIUnitMessagePanel>();
    ASSERT_TRUE(writer);
    EXPECT_EQ(writer->ReceiverInput->value(), "Bea");
    // The quoted text is shown in the writer but is not part of the input's value, which is still
    // empty for the answer.
    EXPECT_TRUE(writer->DescInput->value().empty() && shows(writer, "Re: Are you [u]there?"));
    writer->DescInput->setValue("Yes.");
    tap(writer->SendButton);
    EXPECT_TRUE(tells("You can't afford that."));
    // The refusal leaves the writer open with its text, so the same letter can be sent once the
    // gold is there.
    confirm();
    give(gold, 50);
    tap(writer->SendButton);
    EXPECT_TRUE(tells("Your letter has been sent."));
    EXPECT_FALSE(writer);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(gold), 0u);
    EXPECT_EQ(sentToday(LetterType::Personal), 1u);
    ASSERT_EQ(bea.saved.listUnitMessageInfo.size(), 1u);
    // The title was never typed: it is made from that of the letter being answered.
    EXPECT_EQ(bea.saved.listUnitMessageInfo[0]->TitleMsg, "Re: Hello");
}

TEST_F(Letters, ExpiredOnesLoseTheirBadge) {
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER);
    bea.gain(gold, 50);
    bea.client->receive(ReqSendMessage{.TargetNickName = me.name});
    frames(2);
    RedDotManager::Init();
    // The letter runs out one second ago, but only after the badges were worked out. Opening the
    // panel has to bring them up to date.
    MailStore::instance()->UnitMessageInfos.at(0)->ExpireDT = practice::Server::date(-1);
    open<UIMailPanel>();
    EXPECT_FALSE(RedDotManager::IsShowRedDot(ERedDotPoints::HUD_MENU_MAIL, 0));
}

TEST_F(Letters, MustHoldWhatTheyNeed) {
    using enum LetterFault;
    // With the price of a letter in the bag, a lack of gold can't be what stops a draft.
    give(gold, 50);
    // Colour tags don't count as text: a title of nothing but [ff0000] is no title, and a body of
    // [ff0000][-] is no body. A space in the name or quotes in the body are bad characters.
    const std::tuple<std::string, std::string, std::string, LetterFault> cases[] = {
        {"", "Hi", "Text", NoReceiver},       {"Be a", "Hi", "Text", BadCharacters},
        {"Bea", "[ff0000]", "Text", NoTitle}, {"Bea", "Hi", "\"Text\"", BadCharacters},
        {"Bea", "Hi", "[ff0000][-]", NoBody}, {"Bea", "[ff0000]Hi", "Text", None}};
    for (const auto& [receiver, title, body, fault] : cases) {
        LetterDraft draft{LetterType::Personal, receiver, title, body};
        EXPECT_EQ(prepare(draft), fault) << receiver << '/' << title << '/' << body;
    }
    LetterDraft draft{LetterType::Personal, "Bea", "[ff0000]Hi", "Text"};
    const auto counts = MailStore::instance()->m_UnitMessageLimitInfo;
    // Ten letters sent today are the limit, so the draft that passed above is now one too many.
    counts->TodaySendCnt = 10;
    counts->LastUpdateDT = UILogic::serverTime().text();
    EXPECT_EQ(prepare(draft), TooMany);
    counts->LastUpdateDT =
        DateTime(UILogic::serverTime().year(), UILogic::serverTime().month() - 1, UILogic::serverTime().day())
            .text();
    // The count belongs to another day by now and no longer stands in the way.
    EXPECT_EQ(prepare(draft), None);
    // prepare() changes the draft it is given: the tag is gone from the title.
    EXPECT_EQ(draft.title, "Hi");
}

TEST_F(Letters, ALateRankingFillsNoOtherList) {
    const auto writer = open<UIUnitMessagePanel>({LetterType::Guild, 0});
    EXPECT_TRUE(shows(writer, "No guild is ranked yet."));
    // The ranking is held back for half a second, so the list of enemies is already open when it
    // comes. Written into whatever list is shown, it would replace the text there.
    delay<ReqGuildGetTotalRanking>(0.5);
    for (int32_t list : {0, 1}) writer->SubTab->OnEventClickToggle(list);
    EXPECT_TRUE(shows(writer, "Your guild has no enemies."));
    // One second outlasts the delay, so the late answer has arrived before the text is checked
    // again.
    pass(1);
    EXPECT_TRUE(shows(writer, "Your guild has no enemies."));
}

TEST_F(Letters, TheOwnGuildIsTheFirstOfTheRanking) {
    const auto ranked = [](uint32_t gsn, const std::string& name, uint32_t rank) {
        const auto guild = makeRec<GuildRankingInfo>();
        guild->GuildGsn = gsn, guild->GuildName = name, guild->Ranking = rank;
        return guild;
    };
    // The own guild is recognised from this record in the store, so it has to be there before the
    // ranking is sorted.
    const auto own = GuildStore::instance()->m_GuildInfo = makeRec<GuildInfo>();
    own->GuildGsn = 2, own->GuildName = "Owls";
    std::string order;
    for (const auto& guild :
         rankedGuilds({ranked(1, "Bears", 3), ranked(2, "Owls", 2), ranked(3, "Elks", 1)}))
        order += std::to_string(guild.Ranking) + guild.Name + " ";
    // Owls come first although they are second; the others follow by rank, not in the order given,
    // in which Bears were ahead of Elks.
    EXPECT_EQ(order, "2Owls 1Elks 3Bears ");
}

}  // namespace
}  // namespace halvard
