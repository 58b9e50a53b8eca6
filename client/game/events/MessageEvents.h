#pragma once

// When notices may show that would have disturbed a presentation.

#include "client/base/Event.h"

namespace halvard {

// What has closed or was confirmed.
enum class eGlobalMessageEventType {
    None,
    CardComposeConfirm,
    PolymorphCardChangeConfirm,
    PuppetCardChangeConfirm,
    ItemUsePopupClose,
    CashSpawnClose,
    CheatPanelClose,
    ItemCollectionPanelClose
};

EVENT(GlobalMessageUpdate, eGlobalMessageEventType)

}  // namespace halvard
