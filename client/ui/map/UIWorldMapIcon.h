#pragma once

// A mark on the world map. A tap on one that belongs to an area tells its id.

#include <vector>

#include "client/data/tables/Forward.h"
#include "client/ui/map/MapScale.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class UIWorldMapIcon : public Component {
public:
    enum class eIconType { Normal, Monster, Rune, Portal, Party, GuildParty, GuildRaid, HolyThing };

    struct Data {
        eIconType IconType{};
        uint32_t AreaTid = 0;
        Vec2 IconPos{0};               // in the world; areas have their own
        float Radius = 1;              // world units, of where monsters roam
        std::string_view sprite = {};  // of a portal or a relic

        bool operator==(const Data&) const = default;
    };

    std::vector<Ref<SceneObject>> Looks;  // by eIconType; Normal and Rune share the area's own
    Ref<SceneObject> MonsterIconRadius, ClickObject, RuneToggle, SelectSprite;
    Ref<Sprite> IconSprite, RuneSprite, PortalIconSprite, HolyThingIconSprite;
    Ref<Label> NameLabel;
    Ref<UISimpleList> RuneSimpleLsit;
    FIELDS(UIWorldMapIcon, Looks, MonsterIconRadius, ClickObject, RuneToggle, SelectSprite, IconSprite,
           RuneSprite, PortalIconSprite, HolyThingIconSprite, NameLabel, RuneSimpleLsit)

    Action<uint32_t> OnClickAction;

    void SetData(const Data& data, const MapScale& scale);
    void ShowSelectIcon(uint32_t area);
    const Data& data() const { return MyData; }

    void onWake() override;

private:
    bool ShowArea();
    void UpdateRuneList(bool isOpen);

    Data given_, MyData;  // an area finds its place in the tables
    MapScale scale_;
};

}  // namespace halvard
