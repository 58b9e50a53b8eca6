/*
 * Keeps a time limit for every kind of request in one shared list. SetContentsFlag writes the
 * limit or removes it, and GetContentsFlag compares it with the clock, so a flag whose answer
 * never comes runs out by itself.
 */
#include "client/game/requests/ProtocolEventFlag.h"

#include <array>

#include "client/data/Locale.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/store/Store.h"
#include "client/services/Toasts.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

// Indexed by eProtocolContentsType, and its size is also that of the flag list, so a new kind
// needs its name here at the same position.
constexpr std::array contentsNames{"Storage"};

struct PendingRequests : Store<PendingRequests> {
    std::array<double, contentsNames.size()> ContentsFlagList{};  // until when each holds
};

}  // namespace

bool ProtocolEventFlag::GetContentsFlag(eProtocolContentsType type) {
    constexpr uint32_t pleaseWait = 19000250;
    const bool isKnown = type < eProtocolContentsType::Max;
    // A limit equal to the current time has already run out, and a cleared 0 counts as no request.
    if (isKnown && PendingRequests::instance()->ContentsFlagList[size_t(type)] <= Time::now()) return false;
    std::string text = GetLocale(pleaseWait);
    if (isKnown) text = text + " " + contentsNames[size_t(type)];
    UIMgr::ShowToastErrorMessagePanel(text);
    return isKnown;
}

void ProtocolEventFlag::SetContentsFlag(eProtocolContentsType type, bool isActive) {
    if (type < eProtocolContentsType::Max)
        PendingRequests::instance()->ContentsFlagList[size_t(type)] =
            isActive ? Time::now() + longestAnswer : 0;
}

void ProtocolEventFlag::Clear() {
    PendingRequests::instance()->ContentsFlagList = {};
}

}  // namespace halvard
