/*
 * Fills the account's character list by hand and opens the screens for choosing, creating and
 * naming a character in the login scene. The routines build on one another: the hair and naming
 * states first await the faces routine, which opens the creation popup and clicks through to
 * customizing. Records have to be in the store before the selection popup opens, while the panels
 * behind a click are looked up after a pause.
 */
#include "client/net/protocol/characters.h"
#include "client/data/Codes.h"
#include "client/data/FieldStages.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/ui/login/characters/UICharacterCustomizingPanel.h"
#include "client/ui/login/characters/UIPopupCharacterCreate.h"
#include "client/ui/login/characters/UIPopupCharacterSelect.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery::characters {

using namespace eCharacterClassType;

// Adds one entry to UserInfos and one to UserInfosGuildName, so an index means the same character
// in both lists. The record itself is returned, which lets a caller change its state afterwards.
UserInfo& add(const char* name, uint32_t race, uint64_t experience, double hoursAway,
              const char* guild = "-") {
    const auto net = NetData::instance();
    UserInfo& character = *net->UserInfos.emplace_back(makeRec<UserInfo>());
    // Read after the entry has gone in, so in an empty list the first character gets 1, not 0.
    character.Cuid = net->UserInfos.size();
    character.NickName = name;
    character.CharacterTid = 100 + race;
    character.ullExp = experience;
    character.LastStageId = outerStage;
    character.eUnitStateType = EUnitStateType::eUST_Exists;
    character.CreateDT = "2024-03-05 14:07:09";
    // Counted back from server time, so the absence stays the same whenever the gallery runs: 3
    // hours become 10800 seconds.
    character.LastConnDT = (UILogic::serverTime() - TimeSpan::fromSeconds(hoursAway * 3600)).text();
    character.PlayerCustominfo = makeRec<PlayerCustomInfo>();
    // The race leads both ids: race 3 gives face 3010101 and hair 3000001.
    character.PlayerCustominfo->FaceId = race * 1000000 + 10101;
    character.PlayerCustominfo->HairId = race * 1000000 + 1;
    net->UserInfosGuildName.push_back(guild);
    return character;
}

void showSelection() {
    add("Aldric", 1, 260'000, 3, "Alder Watch");
    add("Sylwen", 3, 30'000, 30);
    UserInfo& leaving = add("Morvane", 4, 900, 200);
    leaving.eUnitStateType = EUnitStateType::eUST_DeleteStandby;
    // 100000 seconds ahead is 27 hours, 46 minutes and 40 seconds.
    leaving.DeleteDT = (UILogic::serverTime() + TimeSpan::fromSeconds(100'000)).text();
    open<UIPopupCharacterSelect>();
}

template <uint32_t classTid>
void showClass() {
    open<UIPopupCharacterCreate>({classTid, true});
}

template <uint32_t classTid>
Routine showFaces() {
    const auto classes = open<UIPopupCharacterCreate>({classTid, true});
    co_await seconds(0.1f);
    raiseClick(classes->CustomizingButton);
    co_await seconds(1.8f);
}

Routine showHair() {
    co_await showFaces<SORCERESS>();
    // This can be looked up here because showFaces has already clicked its way to the panel and
    // waited 1.8 seconds.
    const auto panel = findOne<UICharacterCustomizingPanel>();
    const std::vector buttons = {panel->MainSelectList[1], panel->DetailSelectList[1],
                                 panel->HairColorListButtons[2], panel->HairColorSettingButton};
    for (const auto& button : buttons) {
        raiseClick(button);
        co_await seconds(0.6f);
    }
}

Routine showNaming() {
    co_await showFaces<ARCHER>();
    raiseClick(findOne<UICharacterCustomizingPanel>()->ConfirmButton);
}

GALLERY(Characters, state<UIPopupCharacterSelect>("", showSelection).in(loginScene),
        state<UIPopupCharacterSelect>("empty").in(loginScene),
        state<UIPopupCharacterCreate>("warrior", showClass<WARRIOR>).in(loginScene),
        state<UIPopupCharacterCreate>("warlock", showClass<WARLOCK>).in(loginScene),
        state<UICharacterCustomizingPanel>("face", showFaces<PALADIN>).in(loginScene),
        state<UICharacterCustomizingPanel>("hair", showHair).in(loginScene),
        state<NicknameInputPanel>("", showNaming).in(loginScene))

}  // namespace halvard::gallery::characters
