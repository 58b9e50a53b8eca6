/*
 * Holds the entry points for offers and their HUD buttons, each of which passes its own name to
 * NOT_BUILT.
 */
#include "client/ui/event/CustomEventMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void CustomEventMgr::ProducePopupActive(eProducePopupType) {
    NOT_BUILT("CustomEventMgr.ProducePopupActive");
}

void CustomEventMgr::OnRefreshNormalEventHudButton() {
    NOT_BUILT("CustomEventMgr.OnRefreshNormalEventHudButton");
}

void CustomEventMgr::OnHudProduceEventButtonCall() {
    NOT_BUILT("CustomEventMgr.OnHudProduceEventButtonCall");
}

}  // namespace halvard
