/*
 * Holds notices back by type and shows them as toasts when an event says that a screen has closed.
 * EnqueueMessage only stores them; Show, registered by Init, asks shownAt which types an event
 * releases.
 */
#include "client/game/rules/local/MessageGlobalData.h"

#include "client/base/EventListner.h"
#include "client/services/Toasts.h"

namespace halvard {

// The order of the types is the order of the toasts: after CardComposeConfirm, PolymorphAdd
// notices come before PuppetAdd. An event without a case releases nothing.
static std::vector<eGlobalMessageType> shownAt(eGlobalMessageEventType event) {
    using enum eGlobalMessageType;
    switch (event) {
        case eGlobalMessageEventType::CardComposeConfirm:
            return {PolymorphAdd, PuppetAdd};
        case eGlobalMessageEventType::PolymorphCardChangeConfirm:
            return {PolymorphAdd};
        case eGlobalMessageEventType::PuppetCardChangeConfirm:
            return {PuppetAdd};
        case eGlobalMessageEventType::CashSpawnClose:
        case eGlobalMessageEventType::CheatPanelClose:
            return {PolymorphAdd, PuppetAdd, ItemCollection};
        case eGlobalMessageEventType::ItemCollectionPanelClose:
            return {ItemCollection};
        default:
            return {};
    }
}

void MessageGlobalData::Init() {
    EventListner::instance().RegisterListner(GlobalMessageUpdate, bind<&MessageGlobalData::Show>(this));
}

void MessageGlobalData::Clear() {
    // Names the same method and object as Init did. The queues are left as they are.
    EventListner::instance().RemoveEvent(GlobalMessageUpdate, bind<&MessageGlobalData::Show>(this));
}

void MessageGlobalData::EnqueueMessage(eGlobalMessageType inType, MessageData inData) {
    MessageManagerDic[inType].push_back(std::move(inData));
}

void MessageGlobalData::Show(eGlobalMessageEventType inEvent) {
    for (eGlobalMessageType type : shownAt(inEvent))
        for (const auto& [title, desc, time] : std::exchange(MessageManagerDic[type], {}))
            UIMgr::ShowToastMessagePanel(title, desc, time);
}

}  // namespace halvard
