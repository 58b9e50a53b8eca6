/*
 * Builds a strip of faces by starting with the prize and drawing decoys until the length is right.
 * stripAround holds the rules on grades and repeats and knows nothing of tables; stripOf gives it
 * a way to draw that suits the prize's kind.
 */
#include "client/game/rules/gacha/GachaStrip.h"

#include <algorithm>

#include "client/data/CardLookups.h"
#include "client/data/GachaLookups.h"
#include "client/data/RandomRow.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"

namespace halvard {
namespace {

constexpr uint32_t kRare = 3, kHero = 4;  // grades

// Of the whole table if the gacha names no cards.
template <auto ofGacha, auto ofAll>
GachaPrize drawCard(uint32_t kind, uint32_t grade) {
    auto card = ofGacha(grade);
    // The whole table is asked for a definite grade, so 0, which stands for any, is first replaced
    // by a random one from 1 to 4.
    if (!card) card = ofAll(grade ? grade : uint32_t(randomInt(1, kHero + 1)));
    return card ? prizeOf(kind, card->TID) : GachaPrize();
}

// Leaves only pieces that are open, of a category up to the last armor kind and of grade 4 at
// most.
std::vector<Row<EquipLowData::EquipInfoInfo>> openArms(bool isBonus) {
    auto pieces = LowDataMgr::GetGachaEquipments(isBonus);
    std::erase_if(pieces, [](auto piece) {
        constexpr uint32_t lastArmorKind = 50299;
        return !piece->OpenFlagType || piece->CategoryKind > lastArmorKind || piece->ItemGrade > kHero;
    });
    return pieces;
}

}  // namespace

// The strip has the wanted length even if nothing can be drawn, but never less than the prize
// itself.
std::vector<GachaPrize> stripAround(const GachaPrize& prize, size_t faces, const DrawDecoy& draw) {
    constexpr int mostTries = 30;
    std::vector<GachaPrize> strip{prize};
    const auto isOnStrip = [&strip](const GachaPrize& decoy) {
        return std::ranges::any_of(strip, [&](const GachaPrize& face) { return face.isSame(decoy); });
    };
    while (strip.size() < faces) {
        const size_t left = faces - strip.size();
        // With five faces, left runs 4, 3, 2, 1: two decoys of any grade, then one asked for at
        // grade 3 and one at grade 4.
        const uint32_t grade = left == 1 ? kHero : left == 2 ? kRare : 0;
        GachaPrize decoy = draw(grade);
        // After 30 draws in all a repeat is accepted; otherwise a short list of candidates would
        // keep this going for ever. An empty decoy ends the tries at once.
        for (int tries = 1; decoy && isOnStrip(decoy) && tries < mostTries; ++tries) decoy = draw(grade);
        // Without a decoy the face before it is shown again.
        strip.push_back(decoy ? decoy : strip.back());
    }
    return strip;
}

std::vector<GachaPrize> stripOf(const GachaPrize& prize, size_t faces, bool isBonus) {
    using namespace LowDataMgr;
    if (prize.kind == GachaPrize::Polymorph)
        return stripAround(prize, faces, [](uint32_t grade) {
            return drawCard<GetRandomPolymorphInfoByGachaInfo, GetPolymorphInfoByRandomAndGrade>(
                GachaPrize::Polymorph, grade);
        });
    if (prize.kind == GachaPrize::Pet)
        return stripAround(prize, faces, [](uint32_t grade) {
            return drawCard<GetRandomPetInfoByGachaInfo, GetPetInfoByRandomAndGrade>(GachaPrize::Pet, grade);
        });

    const auto arms = openArms(isBonus);
    auto strip = stripAround(prize, faces, [&arms](uint32_t grade) {
        auto piece = randomRow(arms, [grade](auto row) { return !grade || row->ItemGrade == grade; });
        // If the grade has no piece, one of any grade is better than a repeated face.
        if (!piece) piece = randomRow(arms);
        return piece ? prizeOf(GachaPrize::Equipment, piece->TID) : GachaPrize();
    });
    constexpr size_t facesBehindTheItem = 2;
    // The item replaces the face before the last two: index 3 of 6. The test on faces keeps that
    // index at 1 or more, so the prize at 0 is not overwritten.
    if (prize.kind == GachaPrize::Equipment && faces > facesBehindTheItem + 1)
        if (const auto item = randomRow(GetGachaItems(isBonus)))
            strip[faces - facesBehindTheItem - 1] = prizeOf(GachaPrize::Item, item->TID);
    return strip;
}

}  // namespace halvard
