/*
 * Fills the chat store with talk, opens the chat panel over it and then drives the panel into its
 * different states. The other routines await chatPage first, which puts the lines in the store,
 * opens the panel and lets it settle, and then they find the panel again and click or toggle. The
 * settings state needs none of this.
 */
#include "client/net/protocol/chat.h"
#include "client/game/store/ChatStore.h"
#include "client/ui/chat/ChatMacros.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/chat/ChattingMacroObject.h"
#include "client/ui/chat/ChattingObject.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/chat/ChattingSetting.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery {
namespace {

using enum EChattingType;

// Mixes channels, scripts and lengths, so that one page shows short lines, one long line that has
// to wrap, and Korean and Chinese names.
void talk() {
    const auto chat = ChatStore::instance();
    const struct {
        EChattingType group;
        const char *name, *words;
    } lines[] = {
        {EChattingType_World, "Corvin", "Selling wolf pelts, 20 a piece. Find me at the well."},
        {EChattingType_Normal, "Mira", "Good morning! Orrin will send you to the meadow."},
        {EChattingType_World, "김하늘", "오늘 저녁에 동굴에 같이 가실 분 계신가요? 치유사가 필요합니다."},
        {EChattingType_Whisper, "Bea", "Are you still at the mill?"},
        {EChattingType_World, "云中鹤", "有人一起去山洞吗?"},
        {EChattingType_Party, "Bea",
         "I'm on my way, but the troll at the far end of the meadow has seen me. Bring potions, bring "
         "scrolls, and if you have one to spare, bring a shield for Corvin too!"},
        {EChattingType_Normal, "Mira", "Wolves leave you alone. Skeletons don't."}};
    // The id counts up per line, not per speaker: Corvin gets 7, and Mira's two lines get 8 and
    // 13.
    for (uint64_t cuid = 7; const auto& [group, name, words] : lines)
        chat->AddChatInfo({.Cuid = cuid++, .eChattingType = group, .NickName = name, .Msg = words});
    chat->AddSystemChatting("Obtained [19aa5a]Wolf pelt[-] x1.");
}

Routine chatPage() {
    talk();
    // The text is put into the input and left there; nothing here submits it.
    open<ChattingPanel>()->Writer->ChattingInput->setValue("On my way!");
    co_await seconds(0.3f);
}

Routine channels() {
    co_await chatPage();
    raiseClick(findOne<ChatWriter>()->SelectTypeButton);
}

Routine whisper() {
    co_await chatPage();
    findOne<ChattingPanel>()->TargetTalk("Bea");
}

Routine lineMenu() {
    co_await chatPage();
    // Taken from the scroll view after the pause in chatPage, when the line objects exist. The
    // checked at(1) picks the second one and throws if there are fewer than two.
    const auto lines = findOne<ChattingPanel>()->ScrollView->object()->allInChildren<ChattingObject>();
    raiseClick(lines.at(1)->NickLabel->object());
}

Routine macros() {
    co_await chatPage();
    // The tab is switched before the macros are looked up. Indexes 1 and 3 are the second and
    // fourth macro, so at least four must exist.
    findOne<ChattingPanel>()->chatToggleTab->OnEventClickToggle(1);
    const auto& macros = findOne<ChatMacros>()->ChattingMacroObjects;
    raiseClick(macros[1]->object());
    raiseClick(macros[3]->EditButton);
}

Routine blockList() {
    const auto store = ChatStore::instance();
    // The first pair fixes the element type as a C string and an int, which is why the id is cast
    // below.
    for (const auto& [name, character] : {std::pair("Gorm", 102), {"Xandra", 103}, {"도깨비", 104}}) {
        const auto blocked = store->ChattingBlockUserInfos.emplace_back(makeRec<ChattingBlockUserInfo>());
        blocked->NickName = name;
        blocked->Cid = uint32_t(character);
    }
    // Comes after the blocked users are stored, so the panel opens with them in place.
    co_await chatPage();
    findOne<ChattingPanel>()->chatToggleTab->OnEventClickToggle(2);
}

}  // namespace

GALLERY(Chat, state<ChattingPanel>("", chatPage).in(village),
        state<ChattingPanel>("channels", channels).in(village),
        state<ChattingPanel>("whisper", whisper).in(village),
        state<ChattingPanel>("menu", lineMenu).in(village),
        state<ChattingPanel>("macros", macros).in(village),
        state<ChattingPanel>("blocked", blockList).in(village), state<ChattingSetting>())

}  // namespace halvard::gallery
