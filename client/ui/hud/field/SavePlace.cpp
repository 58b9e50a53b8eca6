/*
 * Saves the spot where the character stands under a name that the player types. Both buttons lead
 * to askPlaceName, which suggests the name of the area, and the popup hands the typed text to
 * savePlace. That one checks the conditions, picks a free slot and sends the request; the reply
 * opens the panel of saved places on the owner's tab.
 */
#include "client/ui/hud/field/SavePlace.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/TeleportRequests.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/teleport.h"
#include "client/services/HUDPanel.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/teleport/MemoryLogic.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/UIMemoryPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

using PlaceOwner = UIMemoryPanel::eTab;

constexpr uint32_t notHere = 19000110;

// Gives the lowest free number: with 0 and 2 filled it is 1. A record that holds no place leaves
// its slot free, and with all 50 filled there is none.
std::optional<uint32_t> freePlaceSlot(const auto& places) {
    constexpr uint32_t slots = 50;
    for (uint32_t slot = 0; slot < slots; ++slot) {
        const auto fills = [=](const auto& place) {
            return place->memory_slot == slot && holdsPlace(*place);
        };
        if (std::ranges::none_of(places, fills)) return slot;
    }
    return std::nullopt;
}

// In the stage where the player was asked for the name.
void savePlace(PlaceOwner owner, uint32_t stage, const std::string& name) {
    constexpr uint32_t noSlot = 19000111, noGuildSlot = 19000113, saved = 19000112;
    const bool isGuild = owner == PlaceOwner::Guild;
    // The popup may stay open while the player moves to another stage. The request carries a slot
    // and a name but no position, so the name would end up on the wrong place.
    if (NetData::instance()->MainUserInfo->LastStageId != stage) return refuseWith(notHere);
    if (!UILogic::isMemorySavePossible(stage, true)) return;
    if (isGuild && !UIGuildHelper::IsGuildLeader()) return;
    // Looked for after the typing, so that places saved or removed in the meantime count.
    const auto slot = isGuild ? freePlaceSlot(GuildStore::instance()->GuildMemoryPositionInfo_)
                              : freePlaceSlot(DungeonStore::instance()->MemoryPositionInfos);
    if (!slot) return refuseWith(isGuild ? noGuildSlot : noSlot);
    if (!UILogic::IsWhitePossibleChattingMecro(name)) return refuseWith(texts::badCharacters);

    // Runs when the reply comes, long after this function has returned, and so keeps its own copy
    // of the owner.
    const auto showSaved = [owner] {
        tellPlayer(saved);
        HUDPanel::MenuButtonnEvent(false);
        if (const auto places = UIMgr::Open<UIMemoryPanel>()) places->TabShotCut(owner);
    };
    const auto reply = UILogic::replyTo(showSaved, UILogic::Wait::Unchecked);
    if (isGuild)
        MClient::AddGuildMemoryPosition(*slot, name, reply);
    else
        MClient::AddMemoryPosition(*slot, name, reply);
}

void askPlaceName(PlaceOwner owner, uint32_t title) {
    constexpr uint32_t longestName = 10001102;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const auto stage = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    if (!hero || !stage) return;
    // The area around the hero names the place more closely than the stage, whose name serves
    // where no area is found.
    const auto area = LowDataMgr::GetStageAreaInfo(stage->TID, hero->position());
    const std::string name = GetLocale(area ? area->AreaName : stage->Name);
    UIMgr::ShowInputPopupPanel(
        GetLocale(title, name), UILogic::RemoveSCReturnStr(name),
        int32_t(LowDataMgr::GetConfigValue(longestName, 20)),
        [owner, stage](const std::string& typed) { savePlace(owner, stage->TID, typed); });
}

}  // namespace

void OnEventNormalMemorySaveButton() {
    constexpr uint32_t title = 10002702;
    // Turned away before a name is asked for. The same text is used when the stage has changed
    // during the typing.
    if (UILogic::GetLastServerType() == EServerType::eST_Inter_Prison) return refuseWith(notHere);
    askPlaceName(PlaceOwner::Normal, title);
}

void OnEventGuildMemorySaveButton() {
    constexpr uint32_t title = 10002709;
    askPlaceName(PlaceOwner::Guild, title);
}

}  // namespace halvard
