#include "client/net/Handler.h"
#include "client/net/protocol/stage.h"
#include "client/net/store/StageStore.h"

namespace halvard {

HANDLER(OnGetStageChannelInfos, ResGetStageChannelInfos) {
    StageStore::instance()->StageChannelInfos = message->listStageChannelInfo;
}

}  // namespace halvard
