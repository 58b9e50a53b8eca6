/*
 * Takes the player to somebody in a city's ranking. offerChase checks the server type and whether
 * the hero may move, then asks with the price from the city's ranking row. Only a yes runs chase,
 * which sends the request and either closes the ranking or explains the refusal.
 */
#include "client/ui/rankings/ChaseTeleport.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/requests/RankingRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/rankings.h"
#include "client/services/Toasts.h"
#include "client/ui/rankings/RankingPanel.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "client/world/hero/Hindrances.h"
#include "engine/text/Text.h"

namespace halvard {

// Several codes share one text. A code that is not listed shows nothing here, and the ranking
// stays open.
static void tellWhyNot(int32_t error) {
    constexpr uint32_t notReachable = 19000552, notOnline = 19000522, cannotMove = 19000482;
    switch (error) {
        case -3126:
            return refuseWith(notReachable);
        case -3124:
        case -3122:
            return refuseWith(notOnline);
        case -3121:
        case -3120:
            return refuseWith(cannotMove);
    }
}

static void chase(uint32_t rank, const std::string& name) {
    MClient::CityRankingTeleport(rank, name,
                                 UILogic::replyTo([](const Outcome<ResCityRankingTeleport>& reply) {
                                     if (reply) return UIPanelCloser::Close<RankingPanel>();
                                     tellWhyNot(reply.errorCode());
                                 }));
}

void UILogic::offerChase(uint32_t city, uint32_t rank, const std::string& name) {
    constexpr uint32_t notFromHere = 10004619, question = 10005210;
    if (GetLastServerType() != EServerType::eST_Game) return refuseWith(notFromHere);
    if (!isActionPossibleCheck_Move(true, true)) return;
    const auto row = LowDataMgr::GetRankingInfoInfo_RankingType(city);
    // Copies the name, because the popup answers after the caller's string may be gone. The
    // request gets it as it is; only the question escapes its tags.
    const Action<> go = [rank, name] { chase(rank, name); };
    UIMgr::Open<UIBuyYesNoPopup>(
        {GetLocale(question, escapeTags(name)), row->ChaseTeleportItemID, row->ChaseTeleportItemValue, go});
}

}  // namespace halvard
