// The settings that follow a character, and one coupon: WELCOME.

#include "client/net/protocol/settings.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/events.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

// The text is kept as the client sent it, without a look inside; the storage handler for client
// data does the same with a text of its own.
ON_REQUEST(ReqSaveClientDataOption) {
    me.saved.strClientDataOption = *request.SaveStrData;
}

ON_REQUEST(ReqSetOptionData) {
    ResSetOptionData reply;
    reply.listGameOptionInfo = request.listGameOptionInfo;
    // Options are saved one by one with their type as the key, so types that the request leaves
    // out are not touched here.
    for (const auto& option : request.listGameOptionInfo)
        replace(me.saved.listGameOptionInfo, option, &GameOptionInfo::GameOptionType);
    me.send(reply);
}

struct WelcomeCoupon {
    bool isRedeemed = false;
    FIELDS(WelcomeCoupon, isRedeemed)
};

// The order of the two tests matters: a wrong code ends the condition before std::exchange runs,
// so it does not use up the coupon. The right code marks it redeemed and sees the old value, so
// the second try is refused.
ON_REQUEST(ReqCoupon) {
    if (*request.strCoupon != "WELCOME" || std::exchange(me.extra<WelcomeCoupon>().isRedeemed, true))
        return me.refuse();
    me.give(kMoney, 1000);
    me.send(ResCoupon());
}

}  // namespace halvard::practice
