// Targets, other players, NPCs and saved places.

#include "client/game/store/DungeonStore.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/teleport.h"
#include "client/services/HUDPanel.h"
#include "client/ui/hud/field/UINpcTalkPanel.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/hud/party/UIPartyNoticePopup.h"
#include "client/ui/hud/targets/UITargetSearchPanel.h"
#include "client/ui/hud/targets/UITargetSearchSettingPanel.h"
#include "client/ui/party/ShareTargetMgr.h"
#include "client/ui/teleport/UIMemoryPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace targets {

constexpr uint32_t wolf = 14001, boar = 14002, skeleton = 14003, troll = 14004;

// This is the character as the practice server keeps it. The client's own unit for the player is
// reached through CharacterMgr, and a change to one is not made here to the other.
practice::Character& hero() {
    return practice::Play::instance()->me();
}

// Places the monster relative to where the hero stands now. The suid it returns is what the
// client's CharacterMgr later finds the unit by.
uint32_t bring(uint32_t monster, Vec3 offset) {
    return hero().stage->spawn(eUnitType::Enemy, monster, hero().position + offset).suid;
}

// The newcomer shares the hero's tid and differs by name. The position is set after bringIn, and
// the caller gets a reference to the server's character, not a copy.
practice::Character& bringPlayer(const std::string& name, uint32_t stage, Vec3 offset) {
    practice::Character& player = hero().server.bringIn(name, hero().tid, stage);
    player.position = hero().position + offset;
    return player;
}

// Fills the surroundings on the server first, waits for the client to learn of them, and then
// works the client's search. The rival is put on the alert list by nickname, which therefore has
// to be the very name the character was brought in with.
Routine scan() {
    constexpr uint32_t otherTeam = 99;
    const practice::Character& rival = bringPlayer("Ragnhild", outerStage, {4, 0, -3});
    const auto alert = makeRec<AlertUserInfo>();
    alert->NickName = rival.name;
    FriendStore::instance()->AddAlertUserInfo(alert);
    // These three are only there to be found, so their suids are dropped. From the hero the wolf
    // is 3 away, the boar about 3.2 and the skeleton 8; the troll that follows is about 11.7 away,
    // and its suid is kept to target it.
    for (const auto& [monster, place] :
         {std::pair(wolf, Vec3(-3, 0, 0)), {boar, {3, 0, -1}}, {skeleton, {0, 0, -8}}})
        bring(monster, place);
    const uint32_t chief = bring(troll, {-6, 0, -10});
    // GetUnit is asked for the rival and the troll only after this wait, because the client has no
    // units for them until the server's news has arrived.
    co_await seconds(2);
    // Only the client's unit changes its team; the server's character is left as it was.
    CharacterMgr::instance()->GetUnit(rival.suid)->TeamID = otherTeam;
    HUDPanel::part<UIQuestAndParyPanel>()->OnEventToggleTab(UIQuestAndParyPanel::TargetTab);
    findOne<UITargetSearchPanel>()->OnClickButtonTargetSearch();
    CharacterMgr::instance()->MainPlayer->targets.SetTargetUnit(CharacterMgr::instance()->GetUnit(chief));
}

Routine meetAPlayer() {
    const uint32_t suid = bringPlayer("Bea", baltStage, {2, 0, -2}).suid;
    co_await seconds(2);
    // The unit has to be the selected target before the button for citizens is pressed.
    HUDPanel::OnEnableTargetSelect(true, CharacterMgr::instance()->GetUnit(suid));
    raiseClick(HUDPanel::part<HudZone>()->NpcCitizenButton);
}

Routine followTheLeader() {
    practice::Character& leader = bringPlayer("Ragnhild", outerStage, {3, 0, -2});
    // The request goes in through the leader's own connection, so the server takes it as sent by
    // that player. It names the hero as the one to invite.
    leader.client->receive(ReqInvitationCreateParty{.strTargetNickName = hero().name});
    // The invitation has to reach the hero's client first, as the next line looks for its popup.
    co_await seconds(0.8f);
    raiseClick(findOne<UIPartyNoticePopup>()->ConfirmButton);
    ReqTargetShare share;
    // The troll is spawned before the wait, so by the time its suid is shared the client can know
    // the unit. The same wait lets the party come about, which the sharing needs.
    share.uiSuid = bring(troll, {-3, 0, -3});
    share.uiStageID = outerStage;
    co_await seconds(2);
    leader.client->receive(share);
    co_await seconds(2);  // the toasts go
}

Routine showPlaces() {
    for (uint32_t slot = 0;
         const char* name : {"Old bridge", "Wolves' hollow", "", "Mira's camp", "Gate of the cave"}) {
        const auto place = makeRec<MemoryPositionInfo>();
        place->memory_slot = slot++;
        place->place_name = name;
        // An entry whose name has no characters gets stage 0; the others get outerStage. Slots are
        // numbered from 0 in the order of the list, so "Old bridge" has slot 0 and "Wolves'
        // hollow" slot 1.
        place->stage_id = *name ? outerStage : 0;
        DungeonStore::instance()->AddMemoryPositionInfo(place);
    }
    const auto ofTheGuild = makeRec<GuildMemoryPositionInfo>();
    ofTheGuild->place_name = "Our hall";
    ofTheGuild->stage_id = outerStage;
    GuildStore::instance()->AddGuildMemoryPositionInfo(ofTheGuild);
    // Both stores are filled before the panel opens, so it finds the places at its start. A frame
    // then passes before its second item is clicked.
    const auto panel = open<UIMemoryPanel>();
    co_await nextFrame();
    raiseClick(panel->Items[1]->object());
}

Routine meetTheElder() {
    constexpr uint32_t elder = 25011;
    // The panel is given the elder's id directly; no unit is brought into the world for it.
    open<UINpcTalkPanel>({elder});
    co_await seconds(4);
}

// The routines that bring in monsters or players run in the meadow or the village, where the hero
// stands on a stage. The others only need a login, since they work on panels and stores.
GALLERY(
    Targets, state<UITargetSearchPanel>("", scan).in(meadow),
    state<UITargetSearchSettingPanel>("", [] { open<UITargetSearchSettingPanel>(); }).in(practice::loggedIn),
    state<HUDPanel>("other player", meetAPlayer).in(village),
    state<HUDPanel>("shared target", followTheLeader).in(meadow),
    state<UIMemoryPanel>("", showPlaces).in(practice::loggedIn),
    state<UINpcTalkPanel>("", meetTheElder).in(practice::loggedIn))

}  // namespace targets
}  // namespace halvard::gallery
