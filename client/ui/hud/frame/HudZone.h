#pragma once

// Where the character is.

#include <glm/vec2.hpp>
#include <optional>

#include "engine/objects/Component.h"

namespace halvard {

class HUDNpcCitizenPanel;
class Label;
class Sprite;
class Unit;

// Keeps PlayerController::StageArea up to date, and offers the portals that the character comes near. It goes
// on while the map is hidden.
class AreaWatch : public Component {
public:
    std::optional<Vec3> Portalinfo;  // the place of the one that has asked him, also in a talk

    void onEnable() override;

private:
    void ZoneNameUpdate();
    void offerPortal(const Unit& hero);

    std::optional<glm::ivec2> PrevPos;
    bool isPortalWaiting_ = false;  // until he has arrived and the player is free
};

// The name and kind of the area around the minimap, and the button of its NPCs.
class HudZone : public Component {
public:
    Ref<SceneObject> MapButton, NpcCitizenButton;
    Ref<Label> ZoneNameLabel, ZoneSafeLabel;
    Ref<Sprite> ZoneSprite, NpcSprite;
    FIELDS(HudZone, MapButton, NpcCitizenButton, ZoneNameLabel, ZoneSafeLabel, ZoneSprite, NpcSprite)

    void onWake() override;
    void onEnable() override { showArea(); }

private:
    void showArea();
    void toggleNpcList();
    void SettingNpcButtonSprite(const HUDNpcCitizenPanel& list);
};

}  // namespace halvard
