/*
 * Checks the panel of saved places against the practice server, for the player's own places and
 * for those of the guild. The fixture writes two places into the server's saved data before it
 * logs in, as the login is what brings them to the client, and then opens the panel. Guild places
 * go straight into GuildStore. The tests tap rows and buttons and then read labels, refusals and
 * the requests that were sent.
 */
#include "client/ui/teleport/UIMemoryPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/teleport.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UIInputPopupPanel.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/ui/Controls.h"
#include "practice/server/features/Guild.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

struct SavedPlaces : PlayTest {
    SavedPlaces() {
        // The two lie on different pages: with ten rows to a page, slot 3 is row 3 of page 0 and
        // slot 25 is row 5 of page 2.
        save(3, "[b]Camp");
        save(25, "Bridge");
        logIn();
        panel = open<UIMemoryPanel>();
        pass(0.3f);
    }

    void save(uint32_t slot, const std::string& name) {
        const auto place = me.saved.listMemoryPositionInfo.emplace_back(makeRec<MemoryPositionInfo>());
        place->memory_slot = slot;
        place->place_name = name;
        place->stage_id = me.user().LastStageId;
    }
    // Into its first slot, as when another leader does it.
    void saveForGuild(const std::string& name) {
        const auto place = makeRec<GuildMemoryPositionInfo>();
        place->place_name = name;
        place->stage_id = me.user().LastStageId;
        GuildStore::instance()->AddGuildMemoryPositionInfo(place);
        // The panel may be showing these places already, so it has to be told; a place added
        // before TabShotCut needs no event.
        fire(GuildDataUpdateEvent);
    }
    void turnTo(int32_t page) { tap(panel->SubTab->ToggleDatas[size_t(page)].Button); }
    void choose(size_t row) { tap(panel->Items[row]->object()); }

    Ref<UIMemoryPanel> panel;
};

TEST_F(SavedPlaces, StandOnTheirPages) {
    EXPECT_TRUE(shows(panel, "[b]Camp") && shows(panel, "2 / 50"));
    // All seven characters of the name count, so its [b] is shown as typed and not taken as
    // markup.
    EXPECT_EQ(panel->Items[3]->TitleLabel->characterCount(), 7);
    turnTo(2);
    EXPECT_EQ(panel->Items[5]->TitleLabel->text(), "Bridge");
}

TEST_F(SavedPlaces, MoveToAnotherPage) {
    tap(panel->ChangePosButton);
    choose(0);
    EXPECT_EQ(refusal(), "Choose a saved place first.");
    choose(3);
    // The chosen place stays in hand while the page turns. Row 9 of page 4 is slot 49, the last of
    // the 50.
    turnTo(4);
    choose(9);
    EXPECT_EQ(panel->Items[9]->TitleLabel->text(), "[b]Camp");
    turnTo(0);
    EXPECT_FALSE(shows(panel, "[b]Camp"));
}

TEST_F(SavedPlaces, AreRenamedAndDeleted) {
    const auto renameTo = [&](const std::string& name) {
        choose(3);
        tap(panel->ChangeNameButton);
        const auto popup = findOne<UIInputPopupPanel>();
        popup->Input->setValue(name);
        tap(popup->YesButton);
    };
    renameTo("a/b");
    EXPECT_FALSE(lastSent<ReqMemoryPositionNameChange>());
    choose(3);
    renameTo("Home");
    EXPECT_TRUE(shows(panel, "Home"));

    choose(3);
    // The server refuses the first removal, so the place is still there in the second round. No
    // row is tapped between the two, so the choice has to outlast the refusal.
    refuse<ReqMemoryPositionRemove>();
    for (int attempt = 0; attempt < 2; ++attempt) {
        EXPECT_TRUE(shows(panel, "Home"));
        tap(panel->DeleteMemoryButton);
        confirm();
    }
    EXPECT_FALSE(shows(panel, "Home"));
}

TEST_F(SavedPlaces, OfTheGuildAreChangedByItsLeaders) {
    const auto place = makeRec<GuildMemoryPositionInfo>();
    place->place_name = "Hall";
    place->stage_id = me.user().LastStageId;
    GuildStore::instance()->AddGuildMemoryPositionInfo(place);
    panel->TabShotCut(UIMemoryPanel::eTab::Guild);
    EXPECT_TRUE(shows(panel, "Hall"));
    choose(0);
    tap(panel->DeleteMemoryButton);
    EXPECT_TRUE(shows(findOne<UIPopupQuestion>(), "Only guild leaders can delete the guild's places."));
    me.send(NotiGuildMemberKick());
    frames(2);
    EXPECT_FALSE(shows(panel, "Hall")) << "they stay with the guild";
}

// Another leader has changed them since the tap.
TEST_F(SavedPlaces, OfTheGuildChangeOnlyAsTheyWereTapped) {
    panel->TabShotCut(UIMemoryPanel::eTab::Guild);
    saveForGuild("Hall");
    choose(0);
    // Gate takes the slot of Hall, so the choice made on Hall no longer counts and both buttons
    // refuse. Once row 0 is tapped again, deleting gets as far as the question of leadership.
    saveForGuild("Gate");
    tap(panel->DeleteMemoryButton);
    EXPECT_EQ(refusal(), "There's nothing to delete.");
    tap(panel->ChangeNameButton);
    EXPECT_EQ(refusal(), "There's nothing to rename.");
    choose(0);
    tap(panel->DeleteMemoryButton);
    EXPECT_EQ(question(), "Only guild leaders can delete the guild's places.");
}

TEST_F(SavedPlaces, OfTheGuildMoveOnlyAsTheyWereTapped) {
    practice::admit(practice::foundGuild(server, "Oak"), me);
    logIn();
    panel->TabShotCut(UIMemoryPanel::eTab::Guild);
    saveForGuild("Hall");
    tap(panel->ChangePosButton);
    choose(0);
    // The place picked up at row 0 is gone when the target, row 1, is tapped. The move has to be
    // dropped, or Gate would be moved in place of Hall.
    saveForGuild("Gate");
    choose(1);
    EXPECT_EQ(refusal(), "Choose a saved place first.");
    EXPECT_FALSE(lastSent<ReqGuildMemoryPositionSlotChange>());
}

TEST_F(SavedPlaces, CostAScroll) {
    constexpr uint32_t scroll = 303110011;
    // Without a scroll no request goes out. With two, one journey leaves 2 - 1 = 1.
    tap(panel->Items[3]->TeleportButton);
    EXPECT_FALSE(lastSent<ReqMemoryPositionTeleport>());
    give(scroll, 2);
    EXPECT_TRUE(shows(panel, "2"));
    tap(panel->Items[3]->TeleportButton);
    frames(1);
    EXPECT_EQ(me.count(scroll), 1u);
}

}  // namespace
}  // namespace halvard
