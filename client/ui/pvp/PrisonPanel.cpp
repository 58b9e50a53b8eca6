/*
 * Offers a paid teleport to the prison. Init looks up the teleport row named by the configuration,
 * and LateInit plays the sounds and shows the price. The enter button checks that the character
 * may move and can pay, then asks for confirmation; only the confirmed callback sends the teleport
 * request. The same row supplies the price, the check and the destination, so they cannot
 * disagree.
 */
#include "client/ui/pvp/PrisonPanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/connection/MClient.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/popups/HelpPanel.h"
#include "client/world/hero/Hindrances.h"

namespace halvard {

static constexpr uint32_t prisonText = 10000321;
// The first is played once on opening; the second is held until the page closes and has to be
// stopped by the same name and layer.
static constexpr std::string_view clang = "Direct_Prison_01", drone = "Direct_Prison_02";

static UiBox prisonBox() {
    using namespace hint;
    constexpr uint32_t aboutText = 91520150, enterText = 91520151;
    return popup(
        620, {header(title(prisonText), "CloseButton"), paragraph("AboutText", aboutText),
              row({part("Price").look(theme::sunken)}).centered(),
              footer({iconButton("InfomationButton", theme::help), mainButton("ClickButton", enterText)})});
}

SCREEN(PrisonPanel, "Popup/PVP/PrisonPanel")
HINTS(PrisonPanel, prisonBox())

void PrisonPanel::Init() {
    constexpr uint32_t teleportRow = 10000017, helpText = 10005104;
    showsWorld = true;
    IsNotOpenSleepPanel = true;
    // May be empty; the price, the payment check and the teleport each test for that.
    _TeleportInfo = LowDataMgr::GetTelelportInfo(uint32_t(LowDataMgr::GetConfigValue(teleportRow)));
    onClick(CloseButton, eUISoundCommon::Close, bind<&PrisonPanel::Close>(this));
    onClick(ClickButton, eUISoundCommon::Confirm, bind<&PrisonPanel::OnClickEnterButton>(this));
    // The texts are looked up at the click, and nothing of the panel is captured.
    onClick(InfomationButton, eUISoundCommon::Confirm, [] {
        UIMgr::Open<HelpPanel>({GetLocale(prisonText), GetLocale(helpText)});
    });
}

void PrisonPanel::LateInit() {
    using enum CallBackConditionFunction;
    UIPage::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseNpcFunction, OnCloseHUDFrondPanels});
    SoundMgr::PlayTableSound(clang, eSoundLayer::All);
    SoundMgr::PlayTableSound(drone, eSoundLayer::All, true);
    // Registered right after the start of the sound, so that each way of closing that runs these
    // callbacks ends it.
    OnCloseEventCBList.push_back([] { SoundMgr::StopSound(drone, eSoundLayer::All); });
    if (_TeleportInfo)
        Price->SetPrice(_TeleportInfo->PriceItemID, _TeleportInfo->PriceItemCount,
                        UIMoneyIcon::PivotType::Center);
}

void PrisonPanel::OnClickEnterButton() {
    constexpr uint32_t tooExpensive = 10002670, outlawQuestion = 10005105, hunterQuestion = 19000619;
    // Comes first, so a character that cannot move is told so before any talk of money.
    if (!UILogic::isActionPossibleCheck_Move(true, true)) return;
    // Having exactly the price is enough: with a price of 1000, 999 is refused and 1000 goes on.
    // This only spares the player a useless question; nothing is taken here.
    if (_TeleportInfo &&
        InventoryStore::instance()->GetItemCount(_TeleportInfo->PriceItemID) < _TeleportInfo->PriceItemCount)
        return refuseWith(tooExpensive);
    // Only a tendency below zero makes an outlaw, so a character at exactly 0 gets the hunter's
    // question.
    const bool isOutlaw = NetData::instance()->MainUserInfo->iTendency < 0;
    askPlayer(GetLocale(isOutlaw ? outlawQuestion : hunterQuestion),
              bind<&PrisonPanel::OnConfirmCallBack>(this));
}

void PrisonPanel::OnConfirmCallBack() {
    constexpr uint32_t failed = 19000321;
    // Each lookup depends on the one before: row, teleport point, stage. If any is missing,
    // nothing is sent and the page stays open.
    const auto point = _TeleportInfo ? UILogic::teleportPointOf(_TeleportInfo->TID) : nullptr;
    const auto stage = point ? LowDataMgr::GetStageInfoInfo(point->StageID) : nullptr;
    if (!stage) return;
    // The stage's type doubles as the server type to connect to, which is why the stage has to be
    // found first.
    UILogic::ServerWorldmapTeleport(_TeleportInfo->TID, EServerType(stage->StageType),
                                    bind(this, [this](bool isThere) {
                                        // The page closes whatever the outcome.
                                        Close();
                                        // The message is for a teleport refused while the
                                        // connection holds. When the connection is lost or
                                        // interrupted, a failed teleport is not the real trouble,
                                        // so nothing is said here.
                                        if (!isThere && MClient::isConnect() && !MClient::isInterrupted())
                                            refuseWith(failed);
                                    }));
}

}  // namespace halvard
