#pragma once

// A fixture whose character has cards of the sample: 39001 to 39003 are common, 39004 to 39006 of the next
// grade, 39008 and 39009 rare, 39010 to 39012 heroic, and 39013 is lent for ten minutes.

#include "client/game/rules/cards/CardKind.h"
#include "client/game/store/NetData.h"
#include "practice/server/features/Cards.h"
#include "tests/client/PlayTest.h"

namespace halvard {

struct CardTest : PlayTest {
    using eCardType = UILogic::eCardType;

    CardTest() { gallery::mountContent(); }  // for the models

    const CardKind& shapes = CardKind::of(eCardType::Polymorph);
    const CardKind& puppets = CardKind::of(eCardType::Puppet);

    // Polymorph cards and the numbers of them; the client learns of them at once.
    void own(std::initializer_list<std::pair<uint32_t, uint32_t>> cards) {
        for (const auto& [tid, count] : cards) practice::gainCard<practice::PolymorphCards>(me, tid, count);
        logIn();
    }
    // For the client.
    static void letTheLentCardEnd() {
        const auto data = NetData::instance();
        data->SetServerTime(data->ServerTime() + TimeSpan::fromSeconds(601));
    }
};

}  // namespace halvard
