/*
 * Declares a page whose one button has two faces, switched as the store visit and the claim go on.
 */
#pragma once

#include "client/ui/events/pages/EventPopupObjectBase.h"

namespace halvard {

class UISimpleList;

// Rewards a visit to the game's page in the store.
class EventPopupObject6 : public EventPopupObjectBase {
public:
    Ref<UISimpleList> EventRewardSlotItemList;
    // Button_GetAllReward holds the Get and Lock faces and takes the tap for both; exactly one
    // face is active after a refresh.
    Ref<SceneObject> Button_GetAllReward, Button_Get_SpriteObj, Button_Lock_SpriteObj, Button_StoreLink;
    FIELDS(EventPopupObject6, EventRewardSlotItemList, Button_GetAllReward, Button_Get_SpriteObj,
           Button_Lock_SpriteObj, Button_StoreLink)

    void onWake() override;

protected:
    void UpdateInfo() override;

private:
    void OnRefreshDynamicUI();
    void TakeReward();
    void VisitStore();
};

}  // namespace halvard
