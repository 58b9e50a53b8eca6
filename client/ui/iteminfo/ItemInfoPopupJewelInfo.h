#pragma once

// The sockets of a piece of equipment, each with its jewel and what that grants.

#include <optional>
#include <string>

#include "client/net/protocol/forward/items.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class LowMainObject;
class Sprite;

inline constexpr uint32_t mostSockets = 4;
Rec<JewelInfo> jewelInSocket(const Rec<EquipmentInfo>& piece, uint32_t socket);  // none for an empty one
// What it grants, line by line, with the share of its enchanting; nothing without its rows.
std::optional<std::string> jewelOptionLines(const LowMainObject& jewel, std::string_view separator = "\n");

class ItemInfoPopupJewelInfo : public Component {
public:
    struct JewelGroupInfo {
        Ref<SceneObject> GroupObject;
        Ref<Sprite> IconSprite;
        Ref<Label> TitleLabel, Contents;
        FIELDS(JewelGroupInfo, GroupObject, IconSprite, TitleLabel, Contents)
    };
    Ref<SceneObject> CloseButton, NotSocketInfomationLabel;
    std::vector<JewelGroupInfo> JewelGroups;
    FIELDS(ItemInfoPopupJewelInfo, CloseButton, NotSocketInfomationLabel, JewelGroups)

    void Show(const Rec<EquipmentInfo>& piece);

    void onWake() override;

private:
    bool AddJewelInfo(uint32_t socket, const Rec<JewelInfo>& jewel);  // false without it or its rows
    void OnSettingNoneSlot(uint32_t socket);
};

}  // namespace halvard
