/*
 * Lists the player's fights, filters them by result and opens the details of one. The tab copies
 * the matching fights from PvpStore, sorts them and gives each to a row, which keeps its record
 * for later clicks. A click on a row opens the detail panel at once if the store holds the
 * details, and otherwise asks the server first. Opening the details also clears the red dot of
 * that fight.
 */
#include "client/ui/pvp/PVPGroup_Record.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ServerListLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/PvpStore.h"
#include "client/net/protocol/pvp.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/GuildSign.h"
#include "client/ui/pvp/PVPRecordDetailPanel.h"
#include "client/ui/pvp/PVPRecordHelpPanel.h"
#include "client/ui/pvp/PVPRecordMsgSettingPanel.h"
#include "client/ui/pvp/PvpCalls.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/text/DateTime.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox recordRow() {
    using namespace hint;
    constexpr uint32_t detailsText = 91520102;
    return row({note("DayLabel").width(150), picture("ResultSprite", 36), label("ResultLabel").width(90),
                picture("PVPTargetClassSprite", 36), label("PVPTargetName").verbatim(),
                note("TargetServer").width(110), part("TargetGuild").width(200),
                smallButton("DetailButton", detailsText).holding({badge("RedDotObjectPaging")})})
        .pad(12, 6)
        .gap(10)
        .look(theme::raised);
}

SCREEN(PVPRecordItem, "Popup/PVP/PVPRecordItem")
HINTS(PVPRecordItem, recordRow())

void PVPRecordItem::InitItem(const Rec<PvpListInfo>& fight) {
    // Stored first, because SetView and the click handler both read the fight from this field.
    NetPVPListInfo = fight;
    onClick(DetailButton, eUISoundCommon::Confirm, bind<&PVPRecordItem::OnOpenDetailPanel>(this));
    SetView();
}

// Falls back to the number when the channel has no row, no name id or an empty name: channel 7
// then reads "7: TEST SERVER".
static std::string serverName(uint32_t channel) {
    const auto row = LowDataMgr::GetServerInfo(channel);
    const std::string name = row && row->ChannelName ? GetLocale(row->ChannelName) : "";
    return name.empty() ? std::to_string(channel) + ": TEST SERVER" : name;
}

void PVPRecordItem::SetView() {
    const PvpListInfo& fight = *NetPVPListInfo;
    RedDotObjectPaging->Init(ERedDotPoints::HUD_MENU_PVP_TAB_SLOT, fight.pvp_list_gsn);
    // A date that cannot be parsed leaves the label empty.
    const auto date = DateTime::parse(*fight.pvp_list_reg_dt);
    DayLabel->setText(date ? date->text("yyyy-MM-dd  HH:mm") : "");
    showSprite(ResultSprite, UIPVPHelper::GetPVPResultSpriteName(fight.ePvpResult));
    ResultLabel->setText(UIPVPHelper::GetPVPResultText(fight.ePvpResult));
    UILogic::SetClassIcon(fight.enemy_unit_id, PVPTargetClassSprite);
    PVPTargetName->setText(fight.enemy_nickname);
    TargetServer->setText(serverName(fight.enemy_channel_id));
    const uint32_t icon = fight.enemy_guild_mark_icon_id, back = fight.enemy_guild_mark_background_id;
    // A guild is shown only if both parts of its mark are set and the nickname is not the one
    // isEqualPrisonHunterText matches. The other branch passes empty values, so that a guild shown
    // earlier by this row does not remain.
    if (icon && back && !UIPVPHelper::isEqualPrisonHunterText(*fight.enemy_nickname))
        TargetGuild->Show(icon, back, fight.enemy_guild_name,
                          UIGuildHelper::IsAlertGuild(*fight.enemy_guild_gsn));
    else
        TargetGuild->Show(0, 0, "", false);
}

// Returns null when the store holds no details for this fight; callers use that to decide whether
// to ask the server.
static Rec<PvpDetailInfo> heldDetail(uint64_t gsn) {
    const auto& details = PvpStore::instance()->PvpDetailInfoDic;
    const auto found = details.find(gsn);
    return found == details.end() ? nullptr : found->second;
}

static void openDetail(const Rec<PvpListInfo>& fight) {
    constexpr uint32_t notThere = 10004617;
    const auto detail = heldDetail(fight->pvp_list_gsn);
    // Looked up again here because the details may still be absent after the server call. The
    // player then gets a message, and the red dot stays.
    if (!detail) return refuseWith(notThere);
    UIMgr::Open<PVPRecordDetailPanel>({fight, detail});
    RedDotManager::RemoveEventAction(ERedDotEvents::NEW_PVP_RECORD, ERedDotPoints::HUD_MENU_PVP_TAB_SLOT,
                                     fight->pvp_list_gsn);
}

void PVPRecordItem::OnOpenDetailPanel() {
    // The fight is captured by value, so the one that was clicked is opened even if the row shows
    // another by the time the server answers. The red dot is drawn for the fight the row holds at
    // that moment. The bool is ignored, since openDetail checks the store itself.
    const Action<bool> open = bind(this, [this, fight = NetPVPListInfo](bool) {
        openDetail(fight);
        RedDotObjectPaging->Init(ERedDotPoints::HUD_MENU_PVP_TAB_SLOT, NetPVPListInfo->pvp_list_gsn);
    });
    // Details that are already held open without a request.
    if (heldDetail(NetPVPListInfo->pvp_list_gsn)) return open(true);
    UILogic::ServerPvpDetailInfo(NetPVPListInfo->pvp_list_gsn, open);
}

static UiBox recordList() {
    using namespace hint;
    constexpr uint32_t winText = 10000236, assistText = 10000238, loseText = 10000237, linesText = 91520103,
                       emptyText = 91520104;
    return column(
        {row({checkBox("WinCheckBox", winText).width(140), checkBox("HelpCheckBox", assistText).width(140),
              checkBox("LoseCheckBox", loseText).width(140), space(), button("PVPSettingButton", linesText),
              iconButton("HelpButton", theme::help)})
             .height(54),
         stack({well({paging<PVPRecordItem>("ScrollView", "Grid")}),
                label("NoneContentsText", emptyText).centered().tint(theme::dim)})
             .fill()});
}

COMPONENT(PVPGroup_Record)
HINTS(PVPGroup_Record, recordList())

void PVPGroup_Record::onWake() {
    using enum EPvpResult;
    // Must come before the loop below, whose handlers keep references to these elements. They
    // point into the member array, so they remain valid as long as the tab exists.
    filters_ = {{{WinCheckBox, ePR_Win}, {HelpCheckBox, ePR_Assist}, {LoseCheckBox, ePR_Lose}}};
    for (Filter& filter : filters_)
        onClick(filter.box, eUISoundCommon::CheckBox, bind(this, [this, &filter] {
                    filter.isOn = !filter.isOn;
                    Refresh();
                }));
    onClick(PVPSettingButton, eUISoundCommon::Confirm, [] { UIMgr::Open<PVPRecordMsgSettingPanel>(); });
    onClick(HelpButton, eUISoundCommon::Confirm, [] { UIMgr::Open<PVPRecordHelpPanel>(); });
    list_ = UIPaging::Create<PVPRecordItem>(ScrollView, Grid);
}

void PVPGroup_Record::Init() {
    // Each Init switches all results on again, dropping what the player had unticked.
    for (Filter& filter : filters_) filter.isOn = true;
    Refresh();
}

bool PVPGroup_Record::isShown(const Rec<PvpListInfo>& fight) const {
    const auto filter = std::ranges::find(filters_, *fight->ePvpResult, &Filter::result);
    // A result that no check box stands for is shown in any case, so the boxes can hide only wins,
    // assists and losses.
    return filter == filters_.end() || filter->isOn;
}

void PVPGroup_Record::Refresh() {
    for (const Filter& filter : filters_) filter.box->child("CheckSprite")->setActive(filter.isOn);
    // A separate list is filtered and sorted, which leaves the store's own order alone.
    Records<PvpListInfo> fights;
    for (const auto& fight : PvpStore::instance()->PvpListInfos)
        if (isShown(fight)) fights.push_back(fight);
    // Higher numbers come first: fights 5, 9 and 7 are listed as 9, 7, 5.
    std::ranges::sort(fights, std::greater(), [](const auto& fight) { return *fight->pvp_list_gsn; });
    list_->ShowFromStart(fights, &PVPRecordItem::InitItem);
    // Also appears when fights exist but the filters hide them all.
    NoneContentsText->setActive(fights.empty());
}

}  // namespace halvard
