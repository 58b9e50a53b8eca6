/*
 * Shows the servers of the region and connects to the one that is selected, without a character.
 * The selection is kept as a copy of the server's data; a tap on a row stores that copy and
 * rebuilds the list, and the refresh event rebuilds it too. A rebuild replaces the copy with the
 * current data, so the checks made on connecting work with what the rows show. Success closes the
 * popup and hands over to the login panel.
 */
#include "client/ui/login/UIPopupServerSelect.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/rules/login/ServerList.h"
#include "client/net/protocol/account.h"
#include "client/services/Toasts.h"
#include "client/ui/login/Connect.h"
#include "client/ui/login/LoginBoxes.h"
#include "client/ui/login/LoginEvents.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(UILoginServerItem)
HINTS(UILoginServerItem,
      stack("SelectButton",
            {row({heading("ServerNameLabel"), note("CautionLabel").tint(theme::bad).lines(2),
                  row("CharacterCountObj",
                      {icon("Icon", "login_guest", 28), label("CharacterCountLabel").width(28)})
                      .gap(2),
                  serverMarks("RecommendLabel", "NewLabel"), label("ServerSaturateLabel").width(90).right()})
                 .gap(theme::wideGap)
                 .pad(theme::margin, 6),
             closedCover(), highlight("SelectSprite")})
          .height(76)
          .look(theme::raised)
          .touchable())

SCREEN(UIPopupServerSelect, "LoginSeverPanel")
HINTS(UIPopupServerSelect,
      popup({860, 600},
            {header(title(91180012), "CloseButton"), scroll("View", {list<UILoginServerItem>("ServerGrid")}),
             row({note("LastCaption", 91180015).width(130), label("LastConnectLabel"),
                  button("CloseButton2", texts::cancel), mainButton("ConnectButton", 91180014)})}))

void UILoginServerItem::InitServerItem(const ServerSelectInfo& server, bool isSelected, Action<> onSelect) {
    constexpr uint32_t noNewCharactersText = 10000719;
    ServerNameLabel->setText(server.ServerName);
    CautionLabel->object()->setActive(server.CharacterLimit);
    CautionLabel->setText(GetLocale(noNewCharactersText));
    // A closed server has no saturation text, as the cover is shown instead.
    ServerSaturateLabel->setText(server.isEnterPossible ? UILogic::GetServerSaturationText(server.ServerState)
                                                        : "");
    SeverCheckGroup->setActive(!server.isEnterPossible);
    RecommendLabel->setActive(server.ServerRecommendType == eServerRecommendType::Recommend);
    NewLabel->setActive(server.ServerRecommendType == eServerRecommendType::New);
    CharacterCountObj->setActive(server.CharacterCount != 0);
    CharacterCountLabel->setText(std::to_string(server.CharacterCount));
    SelectSprite->setActive(isSelected);
    onClick(SelectButton, eUISoundCommon::Tab, onSelect);
}

void UIPopupServerSelect::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&UIPopupServerSelect::Close>(this));
    onClose.push_back([] { fire(OnLoginPanelServerTextRefresh); });
    onClick(ConnectButton, eUISoundCommon::Confirm, bind<&UIPopupServerSelect::OnClickButtonConnect>(this));
    // Later list updates come through the event; the direct call below fills the rows the first
    // time.
    onEvent<&UIPopupServerSelect::Refresh>(this, OnServerSelectPanelListRefresh);
    const auto last = UILogic::GetLastAccountUnitInfo();
    LastConnectLabel->setText(last ? UILogic::serverNameOf(last->ushChannelID) : GetLocale(texts::none));
    Refresh();
}

void UIPopupServerSelect::Refresh() {
    // Taking the old selection out first means it comes back only if its channel is still listed.
    // If channel 3 was chosen and the new list lacks it, nothing is selected and connecting is
    // refused with noneChosen.
    const auto selected = std::exchange(CurrentSelectServerInfo, {});
    const auto servers = UILogic::serversToChooseFrom();
    const auto rows = ServerGrid->Refresh<UILoginServerItem>(servers.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        const bool isSelected = selected && selected->ServerChannel == servers[i].ServerChannel;
        if (isSelected) CurrentSelectServerInfo = servers[i];
        rows[i]->InitServerItem(servers[i], isSelected, bind(this, [this, server = servers[i]] {
                                    // Stored before Refresh, which reads it to find the row to
                                    // highlight.
                                    CurrentSelectServerInfo = server;
                                    Refresh();
                                }));
    }
}

void UIPopupServerSelect::OnClickButtonConnect() {
    using enum ConnectResult;
    const auto& server = CurrentSelectServerInfo;
    if (!server) return refuseWith(ServerRefusal::noneChosen);
    if (!server->isEnterPossible) return refuseWith(ServerRefusal::closed);
    // The limit bars only accounts that have no character on this server yet; others may still
    // enter.
    if (server->CharacterLimit && !UILogic::hasCharacterOn(server->ServerChannel))
        return refuseWith(ServerRefusal::noNewCharacters);
    // The popup may be gone when the answer comes, so it is tested before closing. Connected,
    // Closed and Stopped end it; any other result leaves it open with its selection, ready for
    // another try.
    const auto done = [popup = Ref<UIBasePanel>(this)](ConnectResult result) {
        UILogic::showConnectFailure(result);
        if (popup && (result == Connected || result == Closed || result == Stopped)) popup->Close();
        if (result == Connected) UILoginPanel::CloseAndOpenCharacterSelectPanel();
    };
    // 0 stands for no character, as one is chosen on the screen that follows.
    UILogic::ConnectToServer(server->ServerChannel, server->ServerType, 0, done);
}

}  // namespace halvard
