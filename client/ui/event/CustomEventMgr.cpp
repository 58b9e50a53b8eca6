#include "client/ui/event/CustomEventMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void CustomEventMgr::ProducePopupActive(eProducePopupType) {
    NOT_BUILT("CustomEventMgr.ProducePopupActive");
}

}  // namespace halvard
