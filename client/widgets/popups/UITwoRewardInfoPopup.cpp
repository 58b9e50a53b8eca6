/*
 * Shows rewards above a confirm and a cancel button. InitUI fills the cells and texts and stores
 * the callback, so it has to run before a press on confirm can have its effect. Confirming closes
 * the panel and then calls back, while cancelling just closes it and tells the caller nothing.
 */
#include "client/widgets/popups/UITwoRewardInfoPopup.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using RewardInfo = UITwoRewardInfoPopup::RewardInfo;
COMPONENT(RewardInfo)
HINTS(RewardInfo,
      row({picture("RewardSprite"), label("RewardLabel").font(26)}).size(240, 88).pad(12).look(theme::raised))
SCREEN(UITwoRewardInfoPopup, "Popup/Common/UITwoRewardInfoPopup")
HINTS(UITwoRewardInfoPopup,
      popup(640,
            {paragraph("ContentsLabel"),
             row("MyTable", times(2, part("Reward_{0}").as("RewardInfos"))).centered().gap(theme::wideGap),
             footer({button("CancelButton", byCode("CancelButtonLabel")),
                     mainButton("ConfirmButton", byCode("ConfirmButtonLabel"))})}))

void UITwoRewardInfoPopup::Init() {
    IsNotOpenSleepPanel = NotReused = true;
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind<&UITwoRewardInfoPopup::Confirm>(this));
    onClick(CancelButton, eUISoundCommon::Cancel, bind<&UITwoRewardInfoPopup::Close>(this));
}

void UITwoRewardInfoPopup::Confirm() {
    // Moved into a local before Close, so the call below does not depend on what closing does to
    // the panel's members.
    const auto confirmed = std::exchange(ConfirmCallBack, {});
    Close();
    confirmed();
}

void UITwoRewardInfoPopup::InitUI(const std::vector<Data>& Rewards, const std::string& ContentsText,
                                  const std::string& ConfirmText, const std::string& CancelText,
                                  Action<> ConfirmCB) {
    for (size_t i = 0; i < RewardInfos.size(); ++i) {
        // Each cell is hidden first, so one left over from an earlier filling, or one whose ItemID
        // is 0, stays hidden. Set shows it again if the item is known. Rewards beyond the last
        // cell are ignored.
        RewardInfos[i]->Enable(false);
        if (i < Rewards.size() && Rewards[i].ItemID)
            RewardInfos[i]->Set(Rewards[i].ItemID, Rewards[i].ItemCount);
    }
    MyTable->reposition();
    ContentsLabel->setText(ContentsText);
    ConfirmButtonLabel->setText(ConfirmText);
    CancelButtonLabel->setText(CancelText);
    ConfirmCallBack = std::move(ConfirmCB);
}

void RewardInfo::Set(uint32_t ItemTid, uint64_t ItemCount) {
    constexpr uint32_t goldType = 10203, perGold = 10000;
    auto item = LowDataMgr::GetItemInfo(ItemTid);
    Enable(bool(item));
    if (!item) return;
    // Decided by the type of the item, not by its id, so every item of this type gets the fixed
    // sprite and the divided count.
    const bool isGold = item->ItemType == goldType;
    UIMgr::SimpleSetSprite(RewardSprite, isGold ? "item_10203_001_3" : item->Icon);
    // Whole-number division drops the rest: a count of 25000 shows as 2 for gold, but as the full
    // 25000 for another item.
    RewardLabel->setText(formatText("{0:N0}", isGold ? ItemCount / perGold : ItemCount));
}

}  // namespace halvard
