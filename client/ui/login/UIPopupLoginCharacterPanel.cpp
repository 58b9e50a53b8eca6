/*
 * Lists the account's characters, grouped by server, and connects straight to the server of the
 * one that is picked. Opening the popup asks for the server list, and the answer builds one row
 * per character from NetData. A press on a row fetches the list again, so that the checks before
 * connecting use the current state and not what the row showed.
 */
#include "client/ui/login/UIPopupLoginCharacterPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/rules/login/CharacterRules.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/Toasts.h"
#include "client/ui/login/Connect.h"
#include "client/ui/login/LoginBoxes.h"
#include "client/ui/login/LoginEvents.h"
#include "client/ui/login/Welcome.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

using Characters = std::vector<Rec<AccountUnitInfo>>;

// The servers in the order of their first characters.
std::vector<Characters> charactersByServer() {
    // Groups keep the order in which their channel first turns up, and characters keep their order
    // within a group: channels 2, 1, 2 give one group with both characters of 2, then one with
    // that of 1.
    std::vector<Characters> groups;
    for (const auto& character : NetData::instance()->AccountUnitInfos) {
        // Reading others[0] needs groups that are not empty, which holds because a new group gets
        // its first character in the same statement that adds it.
        const auto group = std::ranges::find(groups, *character->ushChannelID, [](const Characters& others) {
            return *others[0]->ushChannelID;
        });
        (group == groups.end() ? groups.emplace_back() : *group).push_back(character);
    }
    return groups;
}

}  // namespace

COMPONENT(UILoginCharacterItem)
HINTS(
    UILoginCharacterItem,
    stack(
        {row({picture("CharacterClassSprite", 60), heading("CharacterNameLabel").verbatim(),
              note("LastConnectedLabel", 10000482).width(110),
              serverMarks("RecommendLabelObj", "NewLabelObj"),
              column({label("ServerNameLabel"), note("ServerSaturationLabel")}).gap(0).centered().width(170),
              stack({mainButton("ConnectButton", 91180014).size(140, 50),
                     iconButton("SealObject", theme::padlock)})})
             .gap(theme::wideGap)
             .pad(theme::wideGap, 6),
         closedCover()})
        .height(84)
        .look(theme::raised))

SCREEN(UIPopupLoginCharacterPanel, "LoginCharacterPanel")
HINTS(UIPopupLoginCharacterPanel,
      popup({940, 600}, {header(title(91180011), "CloseButton"),
                         stack({scroll("View", {list<UILoginCharacterItem>("CharacterListGrid")}),
                                paragraph("NoneCreateMessageLabel", 91180016)}),
                         footer({button("CloseButton2", texts::cancel)})}))

void UILoginCharacterItem::InitItem(Rec<AccountUnitInfo> character, bool isSealed,
                                    size_t TotalCreateUnitCnt) {
    constexpr uint32_t sealedText = 10002010;
    LoginUnitInfo = character;
    CharacterClassSprite->object()->setActive(
        character->Cid != 0 &&
        UIMgr::SetSprite(CharacterClassSprite, UILogic::GetCharacterClassIcon(character->Cid, 2)));
    CharacterNameLabel->setText(GetLocale(texts::levelAndName, *character->uiLevel, *character->strNickName));
    // The test for 0 keeps a record without a Cuid from matching when no last character is stored,
    // since that also reads as 0.
    LastConnectedLabel->object()->setActive(character->ullCuid != 0 &&
                                            character->ullCuid == UILogic::lastConnectedCharacter());

    const uint32_t channel = character->ushChannelID;
    const auto server = UILogic::FindServer(channel);
    // A server that is missing from the list counts as closed, just like one with a warning: the
    // cover shows, and neither the connect button nor the padlock does.
    const bool isOpen = server && !server->bIsWarning;
    const auto mark = server ? UILogic::GetRecommendServerCheck(*server) : eServerRecommendType::None;
    // A channel without a config row still gets a name made from its number, as 테스트 (7) for
    // channel 7.
    ServerNameLabel->setText(LowDataMgr::GetServerInfo(channel) ? UILogic::serverNameOf(channel)
                                                                : formatText("테스트 ({0})", channel));
    ServerSaturationLabel->setText(server ? UILogic::loadTextOf(*server)
                                          : UILogic::GetServerSaturationText(eServerSaturation::Close));
    RecommendLabelObj->setActive(mark == eServerRecommendType::Recommend);
    NewLabelObj->setActive(mark == eServerRecommendType::New);
    SeverCheckGroup->setActive(!isOpen);
    ConnectButton->setActive(isOpen && !isSealed);
    SealObject->setActive(isOpen && isSealed);

    onClick(ConnectButton, eUISoundCommon::Confirm, bind<&UILoginCharacterItem::OnClickButtonConnect>(this));
    onClick(SealObject, eUISoundCommon::Confirm,
            [TotalCreateUnitCnt] { refuseWith(sealedText, TotalCreateUnitCnt); });
}

void UILoginCharacterItem::OnClickButtonConnect() {
    constexpr uint32_t coolTime = 1;
    // The key is the same for all rows, so a press on one row also holds back a quick press on
    // another.
    if (!UILogic::GetRefreshTime(coolTime, "UILoginCharacterItemServerRefreshCoolTime").isFlag) return;
    if (LoginUnitInfo->ullCuid == 0) return;
    if (UILogic::isBeingDeleted(LoginUnitInfo->eUnitStateType))
        return refuseWith(ServerRefusal::beingDeleted);
    UILogic::GetServerInfoListImmediate(bind<&UILoginCharacterItem::GetServerListAndLogin>(this));
}

// Runs when the list has come back. The server is looked up anew, as it may have closed or left
// the list since the row was filled.
void UILoginCharacterItem::GetServerListAndLogin(bool isListFresh) {
    using enum ConnectResult;
    const uint32_t channel = LoginUnitInfo->ushChannelID;
    const auto server = UILogic::FindServer(channel);
    if (!isListFresh) return refuseWith(ServerRefusal::noList);
    if (!server || server->bIsWarning) return refuseWith(ServerRefusal::closed);
    if (server->bDisableFromList) return;
    // Captures only the channel, so the answer does not depend on the row still being there.
    const auto done = [channel](ConnectResult result) {
        if (result == Connected) return UILogic::EnterLastStage(channel);
        if (result != Closed && result != Stopped) return UILogic::showConnectFailure(result);
        UIMgr::ShowToastErrorMessagePanel(GetLocale(ServerRefusal::closed), 5);
    };
    UILogic::ConnectToServer(channel, server->eServerType, LoginUnitInfo->ullCuid, done);
}

void UIPopupLoginCharacterPanel::Init() {
    constexpr uint32_t coolTime = 3;
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&UIPopupLoginCharacterPanel::Close>(this));
    onClose.push_back([] { fire(OnLoginPanelServerTextRefresh); });
    NoneCreateMessageLabel->object()->setActive(NetData::instance()->AccountUnitInfos.empty());
    CharacterListGrid->DisableList();
    // Any answer but Error fills the rows, from the characters that NetData holds at that moment.
    const auto listed = [this](eCallBackType list) {
        list == eCallBackType::Error ? refuseWith(ServerRefusal::noList) : OnSettingCharacterList();
    };
    UILogic::GetServerInfoList(coolTime, bind(this, listed));
}

void UIPopupLoginCharacterPanel::OnSettingCharacterList() {
    const auto rows =
        CharacterListGrid->Refresh<UILoginCharacterItem>(NetData::instance()->AccountUnitInfos.size());
    // One iterator runs through all groups, which fits because the groups together hold as many
    // characters as there are rows. With 4 places and 6 characters on a server, those at index 4
    // and 5 are sealed, and each of the 6 rows gets the count 6.
    auto row = rows.begin();
    for (const Characters& group : charactersByServer())
        for (size_t i = 0; i < group.size(); ++i)
            (*row++)->InitItem(group[i], i >= UILogic::allCharacterPlaces(), group.size());
}

}  // namespace halvard
