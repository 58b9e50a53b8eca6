#pragma once

// The weekly sieges of castles. The castle table tells when they are.

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/text/DateTime.h"

namespace halvard {

enum class eSiegeWarfareProcess { None, End, Ready, Playing };
enum class eSiegeWarfareStateType { Normal, Proclaim, CastleDefender };
enum class eCastleType : uint8_t { None, Duke, Earl };

namespace UISiegeWarfareHelper {

using Castle = CastleLowData::CastleInfoInfo;

// Of the siege that follows the last one. None long before it, and for a castle without a day for sieges.
eSiegeWarfareProcess GetProcess(DateTime LastEndTime, Row<Castle> castle);
DateTime GetNextSiegeTime(const Castle& castle);  // its end

// Until the server tells of sieges, the guild defends and attacks in turn.
eSiegeWarfareStateType GetSiegeWarfareState();

}  // namespace UISiegeWarfareHelper
}  // namespace halvard
