/*
 * Tests the chat panel together with the server: writing, channels, whispers, blocking, macros,
 * filters and translation. Text goes from the writer's field to the server and returns through the
 * chat store, from which the panel draws its rows, newest on top. Lines of others can be put
 * straight into that store, which leaves the server out. Blocks, filters and the chosen channel
 * outlive a panel, so the fixture clears the preferences before it opens the first one.
 */
#include "client/ui/chat/ChattingPanel.h"

#include "client/game/rules/chat/ChatGroups.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/PartyStore.h"
#include "client/game/web/WebService.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/party.h"
#include "client/ui/chat/ChatBlockList.h"
#include "client/ui/chat/ChatMacros.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/chat/ChattingMacroObject.h"
#include "client/ui/chat/ChattingObject.h"
#include "client/ui/chat/ChattingSetting.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "practice/server/Translation.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

using enum EChattingType;

struct Chat : PlayTest {
    // A second character in the same world, whose outbox tells what really reached a receiver.
    practice::Character& bea = server.bringIn("Bea", practice::Hero().classTid);
    Ref<ChattingPanel> chat;
    Ref<ChatWriter> writer;

    Chat() {
        preferences().clear();  // of bans and filters
        reopen();
    }
    // Also takes the writer anew, since the old one belongs to the closed panel. The chat store is
    // left as it is, so earlier lines return.
    void reopen() {
        if (chat) chat->Close();
        chat = open<ChattingPanel>();
        pass(0.3f);
        writer = chat->Writer;
    }
    // The buttons are named after the number of their channel, so channel 3 is "Button_3/Button".
    // The list has to be opened first.
    void choose(EChattingType channel) {
        tap(writer->SelectTypeButton);
        tap(writer->SelectSendTypeGroup->child("Button_" + std::to_string(int(channel)) + "/Button"));
    }
    // Adds to what the field already holds, so an empty text submits what was left there. The
    // pause gives the server time to answer.
    void say(const std::string& text) {
        type(writer->ChattingInput->object(), text);
        submitText();
        pass(0.3f);
    }
    // Skips the server, so a line may belong to any group and does not count as something the
    // player sent.
    void hear(const std::string& text, EChattingType group = EChattingType_World) {
        ChatStore::instance()->AddChatInfo(
            {.Cuid = bea.cuid(), .eChattingType = group, .NickName = bea.name, .Msg = text});
        frames(1);
    }
    // The lines that show, from the top.
    std::vector<Ref<ChattingObject>> lines() const {
        // Sorted by height with the greatest y first, because the order of the children need not
        // be the order on the screen.
        auto rows = chat->ScrollView->object()->allInChildren<ChattingObject>();
        std::ranges::sort(rows, std::greater(),
                          [](const auto& row) { return row->object()->localPosition().y; });
        return rows;
    }
    // A bar closes each line, so comparing the whole text also checks how many lines there are.
    std::string told() const {
        std::string text;
        for (const auto& line : lines()) text += line->NickLabel->text() + line->MsgLabel->text() + "|";
        return text;
    }
};

TEST_F(Chat, LinesComeBackClean) {
    // Colour tags and the backslash are taken out, while "[Bea]" is no tag and stays. A message of
    // nothing but tags is empty afterwards and is refused.
    say("[ff0000]hi[-]\\ [Bea]");
    say("[-]");
    EXPECT_EQ(refusal(), "Write a message");
    EXPECT_EQ(told(), "[ Aldric ]hi [Bea]|");
    hear("[ff0000]red\\n");
    // Lines of others are shown letter by letter: 8 characters of tag, 3 of "red" and 2 of "\n"
    // make 13, so neither colour nor line break takes effect.
    EXPECT_EQ(lines()[0]->MsgLabel->characterCount(), 13);
}

TEST_F(Chat, WhispersNeedAName) {
    choose(EChattingType_Whisper);
    say("anyone?");
    EXPECT_EQ(refusal(), "Enter a player's name");
    EXPECT_FALSE(lastSent<ReqSendChatting>());
    type(writer->TargetNicknameInput->object(), "Bea");
    // The refused text is still in the field, so submitting without typing sends it once the name
    // is there.
    say("");
    EXPECT_EQ(told(), "[ Aldric ]anyone?|");
    const auto& news = bea.client->outbox;
    const auto heard = std::ranges::find(news, NotiChattingMsg::kind, &practice::Packet::kind);
    ASSERT_NE(heard, news.end());
    EXPECT_EQ(messageAs<NotiChattingMsg>(heard->open())->listChattingInfo.at(0)->Msg, "anyone?");
}

TEST_F(Chat, ALineThatCannotBeSentStaysInItsField) {
    play->breakLine(true);
    type(writer->ChattingInput->object(), "wait for me");
    // Five tries in a row would be a flood if failed ones counted, and the submit after the line
    // is back would then be refused.
    for (int i = 0; i < 5; ++i) submitText();
    EXPECT_EQ(refusal(), "The connection was interrupted.");
    EXPECT_EQ(writer->ChattingInput->value(), "wait for me");
    play->breakLine(false);
    submitText();
    EXPECT_EQ(writer->ChattingInput->value(), "") << "the tries don't count as a flood";
}

TEST_F(Chat, ALineThatIsLostOnItsWayComesBackToItsField) {
    // A lost text returns only to an empty field with the same addressee. Newer typing wins over
    // it, and a change of addressee drops it, so that it can't go to somebody else by mistake. The
    // third case leaves the writer on Bea, so the fourth changes just the name.
    const struct {
        std::function<void()> meanwhile;
        std::string field;
    } cases[] = {{[] {}, "anyone?"},
                 {[&] { type(writer->ChattingInput->object(), "or"); }, "or"},
                 {[&] { writer->WhisperTo("Bea"); }, ""},
                 {[&] { writer->WhisperTo("Cal"); }, ""}};
    for (const auto& [meanwhile, field] : cases) {
        writer->ChattingInput->setValue("");
        // The request vanishes on its way, and the writer learns of it only when the line is
        // interrupted below.
        drop<ReqSendChatting>();
        say("anyone?");
        meanwhile();
        interruptLine(1);
        EXPECT_EQ(refusal(), "The connection was interrupted.");
        EXPECT_EQ(writer->ChattingInput->value(), field);
    }
}

TEST_F(Chat, WordsForAPartyThatEndsAreNotForAll) {
    PartyStore::instance()->join(makeRec<PartyInfo>());
    choose(EChattingType_Party);
    type(writer->ChattingInput->object(), "psst");
    // The end of the party moves the writer back to Nearby. The words were meant for the party, so
    // submitting afterwards must send nothing.
    me.send(NotiDestroyParty());
    frames(1);
    EXPECT_EQ(writer->ChannelLabel->text(), "Nearby");
    submitText();
    frames(1);
    EXPECT_FALSE(lastSent<ReqSendChatting>());
}

TEST_F(Chat, TellsWhenTheWorldOpens) {
    const auto guild = writer->SelectSendTypeGroup->child("Button_3/Button");
    EXPECT_FALSE(guild->get<TouchArea>()->enabled());
    choose(EChattingType_World);
    EXPECT_TRUE(writer->LockSprite->activeSelf());
    EXPECT_EQ(writer->ChattingInput->label->text(), "You can write to everyone from level 5.");
    EXPECT_FALSE(writer->SendButton->get<TouchArea>()->enabled());
    // Turning to one player leaves the locked channel, and writing works again below level 5.
    chat->TargetTalk("Bea");
    say("hello");
    EXPECT_EQ(told(), "[ Aldric ]hello|");

    setLevel(5);
    choose(EChattingType_World);
    say("to all");
    reopen();
    EXPECT_EQ(writer->ChannelLabel->text(), "All") << "it is remembered";
    EXPECT_EQ(told(), "[ Aldric ]to all|[ Aldric ]hello|");
}

TEST_F(Chat, LinesHaveTheRoomTheyNeed) {
    // The texts run from 0 to 240 letters in steps of 40, so rows differ in height. Far fewer rows
    // than the 60 lines may exist, which means that scrolling has to fill them again.
    for (int i = 0; i < 60; ++i) hear(std::string(size_t(i % 7) * 40, 'a') + " end");
    EXPECT_LE(lines().size(), 18);
    for (float by : {0.f, 300.f, 3000.f}) {
        if (by > 0) drag(lines()[1]->NickLabel->object(), {0, by});
        frames(3);
        // Holds the lower edge of the row above. No text may reach over it, wherever the list was
        // dragged.
        float end = 1000;
        for (const auto& line : lines()) {
            const Rect text = boundsOf(*line->MsgLabel->object(), *chat->ScrollView->object());
            EXPECT_LE(text.max.y, end);
            end = text.min.y;
        }
    }
    // The newest line is first in the store, so number 59 stays: 59 % 7 is 3, which gives 120
    // letters. The panel must cope with a store that shrank under it.
    ChatStore::instance()->ChatInfos.resize(1);
    hear("last");
    EXPECT_TRUE(told().ends_with("last|[ Bea ]" + std::string(120, 'a') + " end|")) << told();
}

TEST_F(Chat, TranslatesOnce) {
    int asked = 0;
    WebService::useHost([&](const WebQuery& query) {
        ++asked;
        const size_t path = query.address.find("/language");
        const auto answer = practice::answerTranslation(
            query.address.substr(path, query.address.find('?') - path), query.body);
        return WebAnswer{.status = 200, .body = answer.value()};
    });
    // The "[u]" looks like a tag and has to survive both the translation and the way back.
    const std::string line = "안녕 [u]";
    hear(line);
    const std::string translated = "(" + std::string(languageCode(systemLanguage())) + ") " + line;
    // Taps switch between translation and original. The third shows the translation again without
    // asking the web service a second time.
    for (const std::string& text : {translated, line, translated}) {
        tap(lines()[0]->translateBtn);
        EXPECT_EQ(lines()[0]->MsgLabel->text(), text);
        EXPECT_EQ(lines()[0]->traslateOnIcon->activeSelf(), text == translated);
    }
    EXPECT_EQ(asked, 1);
}

TEST_F(Chat, ANameOffersABlock) {
    // Acts on the newest line, so the line meant has to be the last one heard.
    const auto block = [this](const Ref<SceneObject>& button) {
        tap(lines()[0]->NickLabel->object());
        tap(button);
        pass(0.3f);
    };
    say("me");
    tap(lines()[0]->NickLabel->object());
    EXPECT_FALSE(chat->TargetGroup->activeSelf());
    hear("spam");
    block(chat->BlockButton);
    hear("more spam");
    // The line from before the block stays, and the later one is left out.
    EXPECT_EQ(told(), "[ Bea ]spam|[ Aldric ]me|");

    chat->chatToggleTab->OnEventClickToggle(2);
    frames(1);
    const auto list = chat->object()->inChildren<ChatBlockList>();
    EXPECT_EQ(list->CntLabel->text(), "1/50");
    tap(list->object()->inChildren<ChattingBlockUserObject>()->Button);
    pass(0.3f);
    EXPECT_TRUE(list->EmptyBlockUserLabel->running());
    hear("sorry");
    chat->chatToggleTab->OnEventClickToggle(0);
    block(chat->WhisperButton);
    EXPECT_EQ(writer->TargetNicknameInput->value(), "Bea");
    EXPECT_TRUE(me.saved.listChattingBlockUserInfo.empty());
}

TEST_F(Chat, MacrosAreKeptAndSent) {
    chat->chatToggleTab->OnEventClickToggle(1);
    frames(1);
    const auto macro = [this](size_t i) { return chat->Macros->ChattingMacroObjects[i]; };
    const auto edit = [&](const std::string& text) {
        tap(macro(0)->EditButton);
        typeText(text);
        tap(macro(0)->EditButton);
        pass(0.3f);
    };
    // An empty text, a forbidden character and a refusal by the server all leave the old macro in
    // place.
    edit("");
    edit("a/b");
    EXPECT_EQ(refusal(), "Quotes, slashes and backslashes aren't allowed.");
    refuse<ReqChattingMacro>();
    edit("refused");
    server.mishaps.clear();
    EXPECT_EQ(macro(0)->MsgLabel->text(), "Hello!");
    EXPECT_TRUE(macro(0)->MsgLabel->running());
    edit("[ff0000]wolves ahead");
    EXPECT_EQ(macro(0)->MsgLabel->text(), "wolves ahead");

    tap(macro(1)->EditButton);
    // Editing another macro ends the edit of the first.
    tap(macro(2)->EditButton);
    EXPECT_FALSE(macro(1)->isEditing());
    tap(macro(2)->EditButton);

    for (int i = 0; i < 2; ++i) tap(macro(0)->object());
    EXPECT_EQ(lastSent<ReqSendChatting>()->Msg, "wolves ahead");
    for (int i = 0; i < 2; ++i) tap(macro(1)->object());
    EXPECT_EQ(refusal(), "You can only send a saved text every 5 seconds.");
    pass(5);
    // This macro is still chosen from the refused try, so one tap is enough.
    tap(macro(1)->object());
    EXPECT_EQ(lastSent<ReqSendChatting>()->Msg, "Thank you!");
}

TEST_F(Chat, TheFilterHidesGroups) {
    hear("for all");
    hear("for you", EChattingType_Whisper);
    const auto changeFilter = [this](auto change) {
        tap(writer->SelectTypeButton);
        tap(chat->SettingButton);
        EXPECT_FALSE(writer->SelectSendTypeGroup->activeSelf());
        const auto filter = findOne<ChattingSetting>();
        for (const auto& toggle : filter->Datas) change(*toggle);
        tap(filter->CloseButton);
    };
    changeFilter([](Toggle&) {});
    EXPECT_EQ(UILogic::ChattingFilter(), 0x1ff) << "a bit without a toggle is lost";
    changeFilter([](Toggle& toggle) { toggle.setValue(false); });
    EXPECT_EQ(told(), "");
    // Changes the stored filter without the settings window. The next line makes the panel apply
    // it, and just the whisper passes, even though it was heard before.
    preferences().setInt("ChattingSettingType", int32_t(eChattingSetting::Target));
    hear("again");
    EXPECT_EQ(told(), "[ Bea ]for you|");
}

}  // namespace
}  // namespace halvard
