/*
 * Picks sprites for kinds of areas by number and filters the characters that a map lists for an
 * area.
 */
#include "client/ui/map/MapIcons.h"

#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "engine/text/Format.h"

namespace halvard {

void UILogic::SetMapIcon(eAreaKind kind, const Ref<Sprite>& sprite, float size, bool pixelPerfect) {
    // Names count from 1 and kinds from 0, so kind 0 takes map_01.
    if (kind <= eAreaKind::Dungeon)
        UIMgr::SetSprite(sprite, formatText("map_0{0}", int(kind) + 1), size, pixelPerfect);
}

void UILogic::SetStageAreaTypeSprite(const Ref<Sprite>& sprite, uint8_t areaType) {
    constexpr uint8_t types = 4;
    // Types 0 to 3 have a picture; 3 takes map_zone_04_bg.
    if (areaType < types) UIMgr::SetSprite(sprite, formatText("map_zone_0{0}_bg", areaType + 1));
}

std::vector<uint32_t> UILogic::GetWorldMapNpcList(uint32_t areaTid) {
    constexpr uint8_t townsman = 3;  // UnitType
    const auto area = LowDataMgr::GetStageAreaInfo(areaTid);
    if (!area) return {};
    // This is a copy, so erasing leaves the table as it is.
    auto npcs = area->AppearNPCList.ids();
    std::erase_if(npcs, [](uint32_t tid) {
        const auto npc = LowDataMgr::GetNpcInfoInfo(tid);
        // The null test must stand before the fields are read. An id of 0 is dropped too.
        return !tid || !npc || npc->MapInfoShow != 1 || npc->UnitType != townsman;
    });
    return npcs;
}

}  // namespace halvard
