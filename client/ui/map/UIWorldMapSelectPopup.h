#pragma once

// The area that is chosen on the world map: what it is, who lives there, and the ways to it.

#include "client/data/tables/Forward.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class BookMarkButton;
class Label;
class RelicSign;
class Sprite;

class UIWorldMapSelectPopup : public Component {
public:
    Ref<SceneObject> VillageButton, FieldButton, DungeonButton, AutoMoveButton, ImmediateMoveButton;
    Ref<Label> TitleLabel, NameLabel, AppropriateLevelLabel, DungeonRemainTimeLabel, GuildNameLabel;
    Ref<SceneObject> HolythingParent, GuildInfoObj;
    Ref<RelicSign> Relic;
    Ref<Sprite> GuildFrontSprite, GuildBackGroundSprite;
    Ref<BookMarkButton> BookMarkToggle;
    FIELDS(UIWorldMapSelectPopup, VillageButton, FieldButton, DungeonButton, AutoMoveButton,
           ImmediateMoveButton, TitleLabel, NameLabel, AppropriateLevelLabel, DungeonRemainTimeLabel,
           GuildNameLabel, HolythingParent, GuildInfoObj, Relic, GuildFrontSprite, GuildBackGroundSprite,
           BookMarkToggle)

    void SetData(uint32_t area);  // hides for 0, and for an area of which the tables tell too little

    void onWake() override;

private:
    void ShowKind(const StageLowData::StageAreaInfo& area);
    void ShowRelic();
    void OpenFloors();
    void WalkThere();
    void TeleportThere();

    uint32_t AreaTid = 0;
};

}  // namespace halvard
