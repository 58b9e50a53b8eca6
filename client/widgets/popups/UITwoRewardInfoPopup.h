#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class Table;

// Shows up to two rewards and asks for a confirmation. It is opened without arguments and then filled.
class UITwoRewardInfoPopup : public UIBasePanel {
public:
    struct Data {
        uint32_t ItemID;  // 0 for none
        uint64_t ItemCount;
    };
    struct RewardInfo : Component {
        Ref<Sprite> RewardSprite;
        Ref<Label> RewardLabel;
        FIELDS(RewardInfo, RewardSprite, RewardLabel)

        void Set(uint32_t ItemTid, uint64_t ItemCount);  // hides itself for an unknown item
        void Enable(bool isActive) { object()->setActive(isActive); }
    };

    Ref<Label> ContentsLabel;
    Ref<Table> MyTable;
    std::vector<Ref<RewardInfo>> RewardInfos;
    Ref<SceneObject> CancelButton, ConfirmButton;
    Ref<Label> CancelButtonLabel, ConfirmButtonLabel;
    FIELDS(UITwoRewardInfoPopup, ContentsLabel, MyTable, RewardInfos, CancelButton, ConfirmButton,
           CancelButtonLabel, ConfirmButtonLabel)

    void InitUI(const std::vector<Data>& Rewards, const std::string& ContentsText,
                const std::string& ConfirmText, const std::string& CancelText, Action<> ConfirmCB);

    void Init() override;

private:
    void Confirm();

    Action<> ConfirmCallBack;
};

}  // namespace halvard
