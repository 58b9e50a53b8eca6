/*
 * Works out how a card is revealed: whether a strip runs, which ids it shows between the start
 * card and the result, and which grade a lightning announces. For items the places in between come
 * from the shuffled dummies, for other types from Decoys. Since chance is involved, two calls with
 * the same data can differ, so one reveal should keep the answers it got.
 */
#include "client/game/rules/cards/CardShuffle.h"

#include <algorithm>

#include "client/data/CardLookups.h"
#include "client/data/tables/GetCardChangeLowData.h"
#include "engine/services/Random.h"

namespace halvard {
namespace {

using enum eShuffleType;

uint32_t gradeOf(const ShuffleData& data, uint32_t tid) {
    return CardKind::of(data.CardType).card(tid).Grade;
}

uint32_t highestOf(const ShuffleData& data) {
    return data.MaxGrade ? data.MaxGrade : uint32_t(eGrade::Myth);
}

// Cards that pass by. None comes twice while there are others.
class Decoys {
public:
    explicit Decoys(const ShuffleData& data)
        : data_(data), kind_(CardKind::of(data.CardType)), grade_(gradeOf(data, data.StartTid)) {
        // Both ends count as seen before the first draw, and the result is entered only once if it
        // equals the start.
        seen_ = {data.StartTid};
        if (data.ResultTid != data.StartTid) seen_.push_back(data.ResultTid);
    }

    // Even places, beginning with 0, try one grade above the start card, except for CardChange or
    // at the highest grade. If that draw finds no row the start card's own grade is tried, and
    // then StartTid itself fills the place.
    uint32_t next(size_t place) {
        const bool isOfNextGrade =
            data_.ShuffleType != CardChange && grade_ < highestOf(data_) && place % 2 == 0;
        const CardRow higher = isOfNextGrade ? draw(grade_ + 1) : CardRow();
        const CardRow card = higher ? higher : draw(grade_);
        return card ? card.Tid : data_.StartTid;
    }

private:
    // The list of seen cards matters only for exchange results. A grade without an exchange list
    // falls back to a plain draw, which does not look at it.
    CardRow draw(uint32_t grade) {
        const bool isExchange = data_.ShuffleType == CardChange || data_.ShuffleType == Compose;
        return isExchange && LowDataMgr::GetCardChangeInfoList(kind_.exchangeType, grade)
                   ? kind_.anyExchangeResult(grade, &seen_, data_.ResultTid)
                   : kind_.anyOfGrade(grade);
    }

    // Held by reference, so the data must outlive the decoys.
    const ShuffleData& data_;
    const CardKind& kind_;
    const uint32_t grade_;
    std::vector<uint32_t> seen_;
};

// Relies on the item types standing next to each other in the enum; a new one belongs between
// these two.
bool comesFromItem(eShuffleType type) {
    return type >= UseItem && type <= UseItem_RandomLightning;
}

}  // namespace

bool runsStrip(const ShuffleData& data) {
    const bool fromItem =
        data.ShuffleType == UseItem_NoLightning || data.ShuffleType == UseItem_RandomLightning;
    const bool fromCards = data.ShuffleType == CardChange || data.ShuffleType == Compose;
    return fromItem || (fromCards && gradeOf(data, data.StartTid) > uint32_t(eGrade::Normal));
}

std::vector<uint32_t> stripOf(const ShuffleData& data, size_t length) {
    std::vector<uint32_t> strip(length, data.ResultTid);
    // A strip of one place holds just the result, which the start card would otherwise overwrite.
    // With two places both loops below have nothing to fill.
    if (length < 2) return strip;
    strip.front() = data.StartTid;
    const auto first = strip.begin() + 1, last = strip.end() - 1;
    if (!comesFromItem(data.ShuffleType)) {
        Decoys decoys(data);
        for (auto place = first; place != last; ++place) *place = decoys.next(size_t(place - first));
        return strip;
    }
    std::vector<uint32_t> dummies = data.DummyList;
    shuffle(dummies);
    // The dummies repeat in their shuffled order: three of them over five places give 0, 1, 2, 0,
    // 1. Without any, each place draws its own card of the start card's grade.
    for (auto place = first; place != last; ++place)
        *place = dummies.empty() ? CardKind::of(data.CardType).anyOfGrade(gradeOf(data, data.StartTid)).Tid
                                 : dummies[size_t(place - first) % dummies.size()];
    return strip;
}

uint32_t promisedGrade(const ShuffleData& data) {
    const uint32_t grade = gradeOf(data, data.ResultTid);
    // The promise is never below the real grade. Taking the larger of the two as the upper end
    // keeps the range valid even if the result lies above MaxGrade.
    if (data.ShuffleType == UseItem_RandomLightning && grade > uint32_t(eGrade::Normal))
        return uint32_t(randomInt(int32_t(grade), int32_t(std::max(highestOf(data), grade)) + 1));
    const bool rises = data.ShuffleType == Compose && grade != gradeOf(data, data.StartTid);
    return rises ? grade : 0;
}

}  // namespace halvard
