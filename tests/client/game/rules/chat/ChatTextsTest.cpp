/*
 * Checks the texts and filters of the chat: how long messages are shortened, which messages a chat
 * setting shows, when party chat is closed and which addresses are refused. Messages go into
 * ChatStore, and a guild raid is simulated by setting its record in GuildStore.
 */
#include "client/game/rules/chat/ChatGroups.h"
#include "client/game/store/GuildStore.h"
#include "client/game/web/OutsidePages.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/guild_raid.h"
#include "client/widgets/parts/ShortTexts.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {
namespace {

using ChatTexts = SocialTest;

TEST_F(ChatTexts, AreCutBetweenCharacters) {
    const struct {
        const char *text, *inChat, *inHud;
    } cases[] = {{"", "", ""},
                 {"0123456789", "0123456789", "0123456789"},
                 {"0123456789a", "01234567...", "01234..."},
                 {"0123 56789a", "0123 567...", "0123..."},
                 {"가나다라", "가나다라", "가나다..."},
                 {"가나다라마바사아자차", "가나다라마바사아...", "가나다..."}};
    // Ten Latin letters fit and eleven do not. Four Korean syllables pass in the chat but not in
    // the HUD, and ten are cut in both, so the limit is not a plain count of characters. A blank
    // before the dots is dropped.
    for (const auto& test : cases) {
        EXPECT_EQ(UILogic::GetChatMessage({.Msg = test.text}, 10), test.inChat);
        EXPECT_EQ(UILogic::ViewText(test.text, 10), test.inHud);
    }
}

TEST_F(ChatTexts, RaidCountsAsAParty) {
    using enum EChattingType;
    for (auto group :
         {EChattingType_Party, EChattingType_GuildRaidParty, EChattingType_GuildLegion, EChattingType_World})
        ChatStore::instance()->AddChatInfo({.eChattingType = group});
    EXPECT_EQ(UILogic::FilteredChatInfos(int32_t(eChattingSetting::Party)).size(), 2u);
    EXPECT_EQ(UILogic::FilteredChatInfos(int32_t(eChattingSetting::All)).size(), 3u);

    EXPECT_TRUE(UILogic::IsLimitChattingGroup(EChattingType_Party));
    // Having raid information is enough to open party chat, even with an empty record.
    GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    EXPECT_FALSE(UILogic::IsLimitChattingGroup(EChattingType_Party));
}

TEST_F(ChatTexts, OnlyWebPagesOpen) {
    for (const char* address : {"", "file:///etc/passwd", "--help", "javascript:https://"})
        EXPECT_FALSE(UILogic::ShowOpenURL(address)) << address;
    UILogic::ShowAndroidServiceCenter(404, says("opened"));
    EXPECT_EQ(called, "");
    EXPECT_EQ(refusal(), text(19000631));
}

}  // namespace
}  // namespace halvard
