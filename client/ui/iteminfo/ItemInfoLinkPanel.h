/*
 * Declares a popup that pages through drops gathered by whoever opens it, and the component that
 * shows one of them.
 */
#pragma once

// Where an item drops: the monsters and their areas.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class Sprite;
class UIPaging;

class ItemInfoLinkMonsterItem : public Component {
public:
    Ref<Sprite> IconSprite;
    Ref<Label> TitleNameLabel, ContentsNameLabel;
    FIELDS(ItemInfoLinkMonsterItem, IconSprite, TitleNameLabel, ContentsNameLabel)

    void OnInit(Row<DropLowData::DropLocationInfoInfo> drop);
    void OnClear();
};

class ItemInfoLinkPanel : public UIBasePanel {
public:
    // The panel does not search for drops itself; an empty list is valid and is the default.
    struct Arguments {
        std::vector<Row<DropLowData::DropLocationInfoInfo>> drops = {};
    };

    Ref<ScrollView> DropMonsterScrollView;
    // The namespace is needed because the member has the name of its own type.
    Ref<halvard::Grid> Grid;
    Ref<Label> TitleLabel;
    Ref<SceneObject> CloseButton, CloseButton2;
    FIELDS(ItemInfoLinkPanel, DropMonsterScrollView, Grid, TitleLabel, CloseButton, CloseButton2)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    // Made in Init, so it exists before Opened uses it.
    Ref<UIPaging> MyPaging;
};

}  // namespace halvard
