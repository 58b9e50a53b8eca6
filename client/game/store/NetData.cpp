/*
 * Keeps the state of the session and owns the other stores. Each store is made on first request
 * and held in stores_, so clearing that map makes the next request start with a new one.
 */
#include "client/game/store/NetData.h"

#include <numeric>

#include "client/game/store/UnitStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/storage.h"
#include "client/net/protocol/units.h"
#include "engine/objects/Time.h"

namespace halvard {

NetDataLoginInfo::NetDataLoginInfo()
    : ePlatformType(EPlatformType::ePT_Guest),
      eUserState(EUserState::eUS_None),
      eServerMoveServerType(EServerType::eST_None) {}

NetData::NetData()
    : m_AccountInfo(makeRec<AccountInfo>()),
      m_AccountSlotInfo(makeRec<AccountSlotInfo>()),
      eCurrentConnectedServerType(EServerType::eST_None),
      MainUserInfo(makeRec<UserInfo>()),
      MyUnitInfo(makeRec<UnitInfo>()) {}

std::shared_ptr<void> detail::findStore(MakeStore make) {
    const auto net = NetData::instance();
    if (!net) return make();  // the program quits
    // The function that makes a store is also its key. References into an unordered_map survive a
    // rehash, so this one stays valid if make() adds further stores.
    auto& store = net->stores_[make];
    if (!store) store = make();
    return store;
}

int32_t NetData::GetPrevStatCnt() const {
    return std::accumulate(PrevStatArr.begin(), PrevStatArr.end(), 0);
}

void NetData::ForgetOthers(uint64_t Cuid) {
    // Nothing is dropped if no character has logged in yet or if it is the same one.
    if (MainUserInfo->Cuid == 0 || MainUserInfo->Cuid == Cuid) return;
    stores_.clear();
    // A new record rather than none, as MyUnitInfo is read without a null check.
    MyUnitInfo = makeRec<UnitInfo>();
    PrevStatArr = {};
    for (StatusDic* stats :
         {&PlayerStatusDic, &ItemCollectionStatusDic, &PolymorphCollectionStatusDic, &PolymorphPointStatusDic,
          &PolymorphSoulStatusDic, &PetCollectionStatusDic, &PetPointStatusDic, &PetSoulStatusDic})
        stats->clear();
}

void NetData::SetTouchLockTime(bool inFlag) {
    constexpr double longestLock = 10;
    // Locked at 100, it holds until 110; unlocking stores 0, which has always passed.
    TouchLockTime = inFlag ? Time::now() + longestLock : 0;
}

bool NetData::IsTouchLockTime() const {
    return TouchLockTime <= Time::now();
}

void NetData::ClearSyncData() {
    const auto units = UnitStore::instance();
    units->GetSyncDataReadyLists.clear();
    units->GetSyncDataSendLists.clear();
}

}  // namespace halvard
