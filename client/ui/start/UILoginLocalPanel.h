/*
 * Declares the region list and its rows. The panel gives every row one region, and the row carries
 * out the choice itself, so the panel needs no callback from it.
 */
#pragma once

// The choice of a region, and with it of the services that the client talks to.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UISimpleList;

class UILoginLocalItem : public Component {
public:
    Ref<SceneObject> recommandObject;
    Ref<Label> recommandLabel;
    Ref<SceneObject> newTextObject;
    Ref<Label> newTextLabel;
    Ref<Label> regionNameLabel;
    Ref<SceneObject> charIconObject;
    Ref<Label> charaterCntLabel;
    Ref<SceneObject> lastConnetObject;
    Ref<Label> lastConnetLabel;
    Ref<SceneObject> selectBtn;
    Ref<Label> selectBtnLabel;
    FIELDS(UILoginLocalItem, recommandObject, recommandLabel, newTextObject, newTextLabel, regionNameLabel,
           charIconObject, charaterCntLabel, lastConnetObject, lastConnetLabel, selectBtn, selectBtnLabel)

    void Init(Row<RegionListLowData::RegionListInfo> region);

    void onWake() override;

private:
    void Select();

    // Set by Init and read by Select, so a row has to be filled before its button can be used.
    Row<RegionListLowData::RegionListInfo> data;
};

class UILoginLocalPanel : public UIBasePanel {
public:
    struct Arguments {
        // By default the player has to choose; a caller must ask for the close button explicitly.
        bool canClose = false;  // without a choice
    };

    Ref<Label> popUpTitleLabel;
    Ref<SceneObject> closeBtn;
    Ref<UISimpleList> regionList;
    FIELDS(UILoginLocalPanel, popUpTitleLabel, closeBtn, regionList)

    void Init() override;
    void Opened(const Arguments& asked);
    // IsMutePrev is the opposite of canClose, set in Opened: canClose true gives None here, false
    // gives Not.
    PrevReturnType Prev() override { return IsMutePrev ? PrevReturnType::Not : PrevReturnType::None; }
};

}  // namespace halvard
