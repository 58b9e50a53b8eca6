/*
 * Declares a screen that lists cities and the rewards of ranks, together with the row type of each
 * of the two lists. The panel hands a city row the row's own city, the chosen one and an action
 * for the click, so a row holds no link back to the panel. What is chosen lives in the panel
 * alone, in chosen_.
 */
#pragma once

// Where a character becomes a citizen, in whose ranking it then competes.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

using City = Row<CitizenShipListLowData::CitizenShipListInfo>;

class CitizenShipItem : public Component {
public:
    Ref<SceneObject> SelectObj, CurrentCityObj;
    Ref<Label> CityName;
    Ref<Sprite> CityzenShipSprite;
    FIELDS(CitizenShipItem, SelectObj, CurrentCityObj, CityName, CityzenShipSprite)

    void InitCitizenShipItem(City city, City chosen, Action<> choose);
};

class CitizenShipRankingItem : public Component {
public:
    Ref<Label> RankingText, RankingBuffText;
    FIELDS(CitizenShipRankingItem, RankingText, RankingBuffText)

    void AddRankingInfo(Row<RankingLowData::RankingRewardInfo> reward);
};

// RefreshIssueButton stands apart from Refresh, so the button can be brought up to date without
// the lists. Two objects for closing are bound, and both are fields of the layout.
class CitizenShipPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2, RankingLinkButton, CitizenShipIssueButton, MainContents,
        CitizenShipRankingContents, TweenObject;
    Ref<Label> CityLabel, IssueLabel;
    Ref<UISimpleList> CitizenShipItemList, CitizenShipRankingItemList;
    FIELDS(CitizenShipPanel, CloseButton, CloseButton2, RankingLinkButton, CitizenShipIssueButton,
           MainContents, CitizenShipRankingContents, TweenObject, CityLabel, IssueLabel, CitizenShipItemList,
           CitizenShipRankingItemList)

    void Init() override;
    void LateInit() override;

private:
    void Refresh();
    void RefreshIssueButton();
    void OnClickItem(City city);
    void OnClickButtonRankingLink();
    void OnClickButtonCitizenShipIssue();

    City chosen_;  // none while the screen explains what citizens are
};

}  // namespace halvard
