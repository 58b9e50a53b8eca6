/*
 * Keeps points on trial apart from those the character owns until the server accepts them. add and
 * takeBack move single points in PrevStatArr, left and canAdd set the bounds, and confirm sends
 * all five numbers at once. Its reply clears the array through reset, which also tells listeners
 * to draw anew.
 */
#include "client/ui/character/StatPoints.h"

#include "client/base/EventListner.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StatPointRequests.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/RedDotManager.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/character/CharacterSheet.h"
#include "client/ui/character/StatSources.h"

namespace halvard::StatPoints {

// STR gets place 0. This needs the five stats to follow one another in the enum, in the order of
// the limits below.
static size_t placeOf(eCharacterStat stat) {
    return size_t(stat) - size_t(eCharacterStat::STR);
}

static void change(eCharacterStat stat, int32_t by) {
    NetData::instance()->PrevStatArr.at(placeOf(stat)) += by;
    fire(UpdateStatInfo);
}

static int64_t limitOf(eCharacterStat stat) {
    const auto row = LowDataMgr::GetCharacterInfo(NetData::instance()->MainUserInfo->CharacterTid);
    // With a limit of 0, canAdd refuses, so a missing row blocks the adding of points.
    if (!row) return 0;
    return std::array{row->MaxStrengthLimit, row->MaxDexterityLimit, row->MaxIntelligenceLimit,
                      row->MaxConstitutionLimit, row->MaxWisdomLimit}[placeOf(stat)];
}

int32_t left() {
    const auto net = NetData::instance();
    // Never negative: 3 points owned and 5 on trial give 0, not -2.
    return int32_t(
        std::clamp<int64_t>(int64_t(net->MainUserInfo->StatPoint) - net->GetPrevStatCnt(), 0, INT32_MAX));
}

int32_t triedOn(eCharacterStat stat) {
    return NetData::instance()->PrevStatArr.at(placeOf(stat));
}

bool canAdd(eCharacterStat stat) {
    // Counts class and confirmed points but no equipment. With a limit of 100 and 97 owned, a
    // third point can be tried on but not a fourth.
    return left() > 0 && UIFormula::ownStat(uint32_t(stat)) + triedOn(stat) < limitOf(stat);
}

void add(eCharacterStat stat) {
    if (canAdd(stat)) change(stat, 1);
}

void takeBack(eCharacterStat stat) {
    if (triedOn(stat) > 0) change(stat, -1);
}

void reset() {
    const auto net = NetData::instance();
    // Nothing on trial means no event, so listeners do not redraw needlessly.
    if (!net || net->GetPrevStatCnt() == 0) return;
    net->PrevStatArr = {};
    fire(UpdateStatInfo);
}

void confirm() {
    constexpr uint32_t doneText = 10002317;
    const auto net = NetData::instance();
    if (net->GetPrevStatCnt() == 0) return;
    // Runs only when the reply comes, so until then the points stay on trial. It captures nothing
    // from confirm, which has returned by then.
    const auto done = [] {
        tellPlayer(doneText);
        RedDotManager::UpdateEvent(ERedDotEvents::STATPOINT);
        SoundMgr::PlayTableSound("UI_ConfirmBtn", eSoundLayer::All);
        reset();
    };
    std::apply(
        [&](auto... points) {
            // Unpacks the array into five arguments, in the order of placeOf. They are the added
            // points, not the new totals.
            MClient::ChangeUnitStat(uint32_t(points)..., UILogic::replyTo(done, UILogic::Wait::Unchecked));
        },
        net->PrevStatArr);
}

}  // namespace halvard::StatPoints
