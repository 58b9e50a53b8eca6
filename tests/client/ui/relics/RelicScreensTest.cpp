/*
 * Follows guild relics through the screens that list them: how they change hands, what they yield,
 * and how they are given up or travelled to. The practice server does the fighting and the
 * reckoning, and the client learns of it by messages or by a new login. Time matters to shields
 * and rewards, so the fixture sets the clock itself and counts minutes from half past twelve.
 */
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_storage.h"
#include "client/net/protocol/relics.h"
#include "client/net/protocol/teleport.h"
#include "client/ui/relics/WarPossessionOccupationPanel.h"
#include "client/ui/relics/WarPossessionPanel.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "client/widgets/popups/UITwoRewardInfoPopup.h"
#include "practice/server/Combat.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

constexpr uint32_t kSpring = 49001, kSpringMonster = 49011;

struct Relics : GuildPlay {
    static constexpr uint32_t kMeadow = 200;

    Relics() { setClock(0); }
    ~Relics() override { setUtcNow({}); }

    // The minutes count from the fixed start and not from the last call. The login follows so that
    // the client begins again with the new time, and a panel opened before has to be opened anew.
    void setClock(int minutes) {
        setUtcNow(DateTime(2030, 6, 1, 12, 30) + TimeSpan{minutes * TimeSpan::perMinute});
        logIn();
    }
    practice::Creature& place() {
        return server.stage(kMeadow).spawn(eUnitType::Enemy, kSpringMonster, {8, 0, 8});
    }
    // One blow takes the whole of its health. The relic is not gone afterwards but stands at full
    // health again, so it can be struck down a second time.
    void strikeDown(practice::Creature& relic, practice::Character& by) {
        practice::hurt(by, relic, relic.maxHp);
        pass(0.1f);
    }
    // The second tab lists what the player's own guild holds. The result is empty when it holds
    // nothing, so a test that depends on a card should check it.
    Ref<WarPossessionOccupationItem> openOwn() {
        const auto panel = open<WarPossessionPanel>();
        panel->DynamicTab->OnEventClick(1);
        pass(0.2f);
        return panel->TabGroup[1]->object()->inChildren<WarPossessionOccupationItem>();
    }
    // Zero means that no guild holds it. The record must already be known to the store, since it
    // is read without a check.
    static uint64_t holder() { return RelicStore::instance()->GetHolyThingInfo(kSpring)->guild_gsn; }
};

TEST_F(Relics, PassToTheGuildThatStrikesThemDown) {
    const practice::Guild& oak = lead();
    practice::Creature& relic = place();
    practice::Character& stranger = server.bringIn("Bea", eCharacterClassType::ARCHER);
    // Bea has no guild, so her victory leaves the relic without a holder.
    strikeDown(relic, stranger);
    EXPECT_EQ(holder(), 0u);
    strikeDown(relic, me);
    EXPECT_EQ(holder(), oak.gsn());
    EXPECT_EQ(relic.hp, relic.maxHp);
    EXPECT_FALSE(practice::foeOf(stranger, relic.suid)) << "it is invincible for a minute";
}

TEST_F(Relics, StayWithTheGuildWhenAMemberGoes) {
    practice::Guild& oak = found("Oak");
    practice::Character& bea = join(oak, "Bea", Rank::Master);
    // The hero joins as a plain member under Bea as master, so that she is able to dismiss him.
    practice::admit(oak, me);
    logIn();
    strikeDown(place(), me);
    const auto item = openOwn();
    ASSERT_TRUE(item);
    bea.client->receive(ReqGuildMemberKick{.TargetCuid = me.cuid()});
    pass(0.2f);
    // The card may be destroyed or merely hidden; either will do.
    EXPECT_FALSE(item && item->object()->activeInHierarchy());
}

TEST_F(Relics, TheMasterClaimsWhatTheyBringForTheStorage) {
    lead();
    strikeDown(place(), me);
    auto card = openOwn();
    EXPECT_FALSE(card->GetRewardButton->activeSelf());
    setClock(5);
    card = openOwn();
    // The rate rises with time: 3 times 50 and 2 times 60 make 270.
    EXPECT_TRUE(shows(card, "270")) << "three minutes at 50, and two at 60";
    tap(card->GetRewardButton);
    tap(findOne<UITwoRewardInfoPopup>()->ConfirmButton);
    pass(0.2f);
    const auto& waiting = GuildStorageStore::instance()->listGuildStorageAcquireInfo;
    ASSERT_EQ(waiting.size(), 2u);
    EXPECT_EQ(waiting[0]->ullItemCount, 270u);
    EXPECT_FALSE(card->GetRewardButton->activeSelf()) << "and begins anew";
    EXPECT_TRUE(card->GetRewardDisableButton->activeSelf());
}

TEST_F(Relics, CanBeGivenUpAfterTheirShield) {
    lead();
    strikeDown(place(), me);
    tap(openOwn()->OccupationAbandonButton);
    EXPECT_EQ(refusal(), GetLocale(10021044));
    // Two minutes outlast the shield, which lasts one.
    setClock(2);
    tap(openOwn()->OccupationAbandonButton);
    confirm();
    pass(0.2f);
    EXPECT_EQ(holder(), 0u);
}

TEST_F(Relics, TheListShowsWhatIsKnownAndIsAskedForAtMostEveryTenSeconds) {
    lead();
    place();
    const auto asked = [this] {
        return std::ranges::count(sent, ReqGuildGetHolyThingMonsterData::kind, &practice::Packet::kind);
    };
    // The refused request does not start the ten seconds, so one of the tab changes asks again.
    // That answer does, and the remaining changes send nothing.
    refuse<ReqGuildGetHolyThingMonsterData>();
    const auto panel = open<WarPossessionPanel>();
    pass(0.3f);
    EXPECT_TRUE(shows(panel, "Spring of Dawn"));
    for (const int32_t tab : {1, 0, 1}) {
        panel->DynamicTab->OnEventClick(tab);
        pass(0.2f);
    }
    EXPECT_EQ(asked(), 2) << "again after the refusal, and then no more";
}

TEST_F(Relics, TheirMasterTravelsThereForAPrice) {
    lead();
    strikeDown(place(), me);
    give(practice::kMoney, 100);
    tap(openOwn()->TeleportButton);
    tap(findOne<BuyPopupPanel2>()->ConfirmButton);
    until([] { return !findOne<WarPossessionPanel>(); });
    // The destination is the number of the relic's creature, not that of its record.
    EXPECT_EQ(lastSent<ReqWorldmapTeleport>()->TeleportTid, 49011u);
}

}  // namespace
}  // namespace halvard
