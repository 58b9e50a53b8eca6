#pragma once

// A rule decides when the badges of one event show. It lives from the first stage of a character to the
// logout, and is a source file of its own:
//
//     struct RedDotEvent_FriendRequest : RedDotEventBase {
//         void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_FRIEND}}; }
//         void InitAction() override { UpdateAction(NONE, 0); }
//         void UpdateAction(ERedDotPoints, uint64_t) override { UpdateBindingList(isAnybodyWaiting()); }
//     };
//     RED_DOT_RULE(RedDotEvent_FriendRequest, FRIEND_REQUEST)

#include <memory>
#include <vector>

#include "client/services/RedDotManager.h"

namespace halvard {

class RedDotEventBase {
public:
    using enum ERedDotPoints;

    ERedDotEvents EventType{};  // set before Init

    virtual ~RedDotEventBase() = default;

    virtual void Clear() { BindingList.clear(); }
    virtual void Init() {}                                        // reads tables and fills BindingList
    virtual void InitAction() {}                                  // the first look, and the one after a reset
    virtual void UpdateAction(ERedDotPoints, uint64_t /*id*/) {}  // something that it depends on has changed
    virtual void AddAction(ERedDotPoints, uint64_t /*id*/) {}     // this thing is new
    virtual void RemoveAction(ERedDotPoints, uint64_t /*id*/) {}  // the player has looked at it, or used it
    virtual void DisableRedDotPoint() {}                          // its screen or tab was left
    virtual void CheckRedDotPoint() {}                            // its screen or tab shows

    using Maker = std::unique_ptr<RedDotEventBase> (*)();
    static Maker& makerOf(ERedDotEvents);  // none for an event without a rule

protected:
    struct RedDotPointData {
        ERedDotPoints PointType{};
        uint64_t Gsn = 0;
    };
    std::vector<RedDotPointData> BindingList;  // the badges that go on and off together

    void UpdateBindingList(bool inFlag) const {
        for (const auto& [point, id] : BindingList)
            RedDotManager::UpdateRedDotPoint(EventType, point, id, inFlag);
    }
};

template <class Rule>
std::unique_ptr<RedDotEventBase> makeRedDotRule() {
    return std::make_unique<Rule>();
}

}  // namespace halvard

#define RED_DOT_RULE(Rule, event)        \
    static const bool registered##Rule = \
        (RedDotEventBase::makerOf(ERedDotEvents::event) = makeRedDotRule<Rule>);
