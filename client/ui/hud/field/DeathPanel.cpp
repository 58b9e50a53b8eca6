/*
 * Fills the death screen from a death notice and runs the wait before revival. Opened takes the
 * notice and passes it to showKiller for the title, guild mark and server, then to showLosses,
 * which adds what DeathStore and InventoryStore know. LateInit locks revival and starts two
 * timers, one that unlocks it and one that revives without a touch. Button, background, icons,
 * back key and timer all end in revive(), which goes ahead only while ScreenTouchInfomationText is
 * active.
 */
#include "client/ui/hud/field/DeathPanel.h"

#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/UIConstants.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/ServerListLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/rankings/UIRankingHelper.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/items.h"
#include "client/services/Leaving.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/text/Text.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

// The scale makes an icon that is theme::slotSize wide come out 44 wide, whatever the theme's size
// is.
COMPONENT(UIDeathBuffItem)
HINTS(UIDeathBuffItem, row({part("BuffIcon").scaled(44.f / theme::slotSize),
                            column({label("NameLabel").font(18), note("DescLabel")}).gap(0).centered()})
                           .pad(8, 4)
                           .width(330)
                           .look(theme::glass))

static UiBox deathLayout() {
    using namespace hint;
    // GuildMark starts hidden, and showKiller decides on each notice whether it appears and where.
    const UiBox killer =
        stack({stack("GuildMark", {picture("GuildBgIcon", 44), picture("GuildIcon", 34)}).hidden(),
               title("TitleLabel").tint(theme::bad).grows()});
    // This row is hidden at first too; showLosses turns it on only for a citizen who has lost
    // ranking points.
    const UiBox city = row("objAddLose", {picture("CitizenIcon", 30).mayBeEmpty(), label("CitizenTitleLabel"),
                                          label("LoseCitizenLabel").tint(theme::bad).right().width(100)});
    const UiBox items = stack({list("EquipGrid", part<UIItemIcon>("Prefab").scaled(0.85f), 10, Pivot::Center),
                               label("LossNoticeObject", 91220013).tint(theme::dim).centered()});
    return column({icon("Skull", "hud_crime", 84),
                   stack({killer, note("ServerLabel").centered().at(Pivot::Bottom, 2)})
                       .height(84)
                       .look(theme::ribbon),
                   label("BaseLossExpLabel").font(22).centered(), city.width(460).hidden(), items,
                   list<UIDeathBuffItem>("BuffTable", 3, Pivot::Top),
                   label("NoticeLabel", 10003202).tint(theme::dim).centered(),
                   mainButton("RevivalButton", 91220014).width(240).with<Button>(),
                   label("ScreenTouchInfomationText", 91220015).tint(theme::gold).centered().hidden()})
        .gap(12)
        .centered()
        .width(1040);
}

// The background covers the screen and takes touches, so a touch beside the button also reaches
// revive().
SCREEN(DeathPanel, "Popup/DeathPanel")
HINTS(DeathPanel, depth(40),
      stack("BackGroundBoxCollider").look(theme::white).tint({0.07f, 0.01f, 0.02f, 0.8f}).cover().touchable(),
      deathLayout())

void UIDeathBuffItem::Init(uint32_t buffTid) {
    // The row of the buff is used without a test, so the tid must be one that GetBuffInfo knows.
    // showLosses drops the others before it fills the table.
    const auto buff = LowDataMgr::GetBuffInfo(buffTid);
    BuffIcon->Init({.Tid = buffTid, .Tabletype = uint8_t(eRewardType::Buff)});
    NameLabel->setText(GetLocale(buff->Name));
    NameLabel->color = UIConstants::GradeBGFontColor[buff->BuffGrade];
    // A Des of 0 means that the buff has no description, and the label is then emptied.
    DescLabel->setText(buff->Des ? GetLocale(buff->Des) : "");
}

void DeathPanel::Init() {
    IsNotOpenSleepPanel = IsPartOfHud = true;
    UIPanelCloser::OnTakenAway();
    // Button and background share one handler, so both obey the same lock.
    onClick(RevivalButton, eUISoundCommon::Confirm, bind<&DeathPanel::revive>(this));
    onClick(BackGroundBoxCollider, bind<&DeathPanel::revive>(this));
}

void DeathPanel::LateInit() {
    constexpr float DelayButtonTime = 2.5f;
    constexpr uint32_t secondsUntilRevival = 10006001;
    UIBasePanel::LateInit();
    setRevivable(false);
    // The cancel has to stand before both after() calls: they use the same name, and a later
    // cancel would take the new timers with it.
    cancel("wait");
    after(DelayButtonTime, "wait", [this] { setRevivable(true); });
    // Revival by itself must come later than the unlocking, because revive() returns at once while
    // locked and this timer would be spent for nothing. A configured 1 therefore becomes 2.6
    // seconds, while 10 stays 10. Without the config row there is no such timer, and the player
    // has to act.
    if (const auto wait = LowDataMgr::GetConfigInfo(secondsUntilRevival))
        after(std::max(float(wait->ConfigValue), DelayButtonTime + 0.1f), "wait", [this] { revive(); });
}

void DeathPanel::Opened(const Arguments& news) {
    const NotiDeathPenalty& notice = *news.notice;
    SoundMgr::PlayTableSound("Direct_Death_01", eSoundLayer::All);
    // A notice may come without a killer; a default record then stands in, so showKiller need not
    // test for null.
    showKiller(notice.MeKillTargetinfo ? *notice.MeKillTargetinfo : MeKillTargetInfo{});
    showLosses(notice);
}

void DeathPanel::showKiller(const MeKillTargetInfo& killer) {
    constexpr uint32_t byPlayer = 10003206, byGuildMember = 10003207, byMonster = 10003208,
                       byNobodyKnown = 91220016;
    // Unit type 0 is a player. Only then is the unit looked up, and it can still be null, so later
    // uses test it.
    const bool isPlayer = killer.AttackerUnitType == 0u;
    const auto unit = isPlayer ? CharacterMgr::instance()->GetUnit(killer.AttackerSuid) : nullptr;
    // On a prison stage the killer stays anonymous: the name comes from UIPVPHelper, and hasGuild
    // is forced to false so that neither guild name nor mark gives the killer away.
    const bool isAnonymous = UIPVPHelper::isPrisonStage();
    const bool hasGuild = isPlayer && !isAnonymous && !killer.AttackerGuildName->empty();
    if (isPlayer) {
        // Names are escaped so that tag characters in them show as plain text and don't format the
        // title.
        const std::string name =
            escapeTags(isAnonymous ? UIPVPHelper::GetPrisonTargetNameStr(unit) : *killer.AttackerNickName);
        // The guild is tested first, then the empty name. Guild "A" and name "B" give text
        // 10003207 with both, "B" alone gives 10003206, and no guild with an empty name gives
        // 91220016.
        TitleLabel->setText(hasGuild ? GetLocale(byGuildMember, escapeTags(killer.AttackerGuildName), name)
                            : name.empty() ? GetLocale(byNobodyKnown)
                                           : GetLocale(byPlayer, name));
    } else {
        const auto monster = LowDataMgr::GetEnemyInfo(killer.AttackerTid);
        // A monster that is not in the table still gets a title, with the fixed word as its name.
        TitleLabel->setText(GetLocale(byMonster, monster ? GetLocale(monster->Name) : "MONSTER"));
    }

    GuildMark->setActive(hasGuild && killer.AttackerGuildIconId != 0u);
    // This needs the title's final width, so it must follow setText. The mark goes half that width
    // plus 30 to the left of the title's position: 130 for a title 200 wide.
    GuildMark->setLocalPosition(TitleLabel->object()->localPosition() -
                                Vec3(float(TitleLabel->width()) / 2 + 30, 0, 0));
    UIGuildHelper::SetGuildMark(killer.AttackerGuildIconId, GuildIcon);
    UIGuildHelper::SetGuildMark(killer.AttackerGuildBackId, GuildBgIcon);
    // The server is named only between servers and only if the killer's unit was found, since the
    // channel is read from that unit. Otherwise the label is emptied.
    const auto server = unit && UILogic::IsInterServer()
                            ? LowDataMgr::GetServerInfo(unit->MyUnitInfo->ServerChannelID)
                            : nullptr;
    ServerLabel->setText(server ? formatText("({0})", GetLocale(server->ChannelName)) : "");
}

// The loss comes from DeathStore, not from the notice, so the store must be up to date before the
// panel opens. No record there means that nothing was lost; a missing rate row shows as 0.
static std::string lostExperienceText() {
    constexpr uint32_t nothingLost = 10003204, lost = 10003205, lossRate = 10000002;
    const auto loss = DeathStore::instance()->LastRestoreExpInfo;
    const auto rate = LowDataMgr::GetConfigInfo(lossRate);
    return loss ? GetLocale(lost, loss->ullLossExp, rate ? rate->ConfigValuePer : 0.f)
                : GetLocale(nothingLost);
}

// Money comes first, then equipment. The store names a lost piece only by its EquipmentGsn, so its
// Tid and Enchant are looked up in the inventory, and a piece that is not found there is left out.
static std::vector<UIItemIcon::Data> lostThings(const NotiDeathPenalty& notice) {
    std::vector<UIItemIcon::Data> things;
    if (const auto money = notice.RemoveMoneyItem)
        things.push_back({.Tid = money->Tid, .Count = money->Cnt, .Tabletype = uint8_t(eRewardType::Item)});
    for (const auto& slot : DeathStore::instance()->LastRestoreEquipInfos)
        if (const auto piece = InventoryStore::instance()->GetEquipment(slot->EquipmentGsn))
            things.push_back({.Tid = piece->Tid,
                              .Enchant = piece->Enchant,
                              .Tabletype = uint8_t(eRewardType::Equip),
                              .IsShowCount = false});
    return things;
}

void DeathPanel::showLosses(const NotiDeathPenalty& notice) {
    constexpr uint32_t citizen = 10000145, cityNames = 2030999, points = 10000246;
    BaseLossExpLabel->setText(lostExperienceText());

    const int32_t city = NetData::instance()->MainUserInfo->city_id;
    // City ids 0 and 1 never show the row, nor does a loss of 0 points.
    objAddLose->setActive(city > 1 && notice.CitizenRankingPointDropCnt != 0u);
    if (objAddLose->activeSelf()) {
        // The city's name is found by offset: city 2 uses text 2031001, city 3 uses 2031002.
        CitizenTitleLabel->setText(GetLocale(citizen) + " " + GetLocale(cityNames + uint32_t(city)) + " " +
                                   GetLocale(points));
        LoseCitizenLabel->setText(formatText("{0:N0}", notice.CitizenRankingPointDropCnt));
        UIMgr::SetSprite(CitizenIcon, UIRankingHelper::GetCitizenShipIconName(city));
    }

    const auto things = lostThings(notice);
    // A touch on an icon has to count as a touch on the screen, so each icon gets the revival
    // handler as well.
    for (const auto& icon : showIcons(EquipGrid, things))
        onClick(icon->object(), bind<&DeathPanel::revive>(this));
    LossNoticeObject->setActive(things.empty());

    std::vector<uint32_t> buffs(notice.listBuffTid.begin(), notice.listBuffTid.end());
    // Unknown tids must go before Show, because UIDeathBuffItem::Init reads the table row
    // unchecked.
    std::erase_if(buffs, [](uint32_t tid) { return !LowDataMgr::GetBuffInfo(tid); });
    BuffTable->Show(buffs, &UIDeathBuffItem::Init);
    // The parts below the table are moved after Show, when it holds the rows of this notice.
    BuffTable->PushDown({NoticeLabel, RevivalButton, ScreenTouchInfomationText});
    for (const auto& row : BuffTable->GetItemList<UIDeathBuffItem>())
        onClick(row->BuffIcon->object(), bind<&DeathPanel::revive>(this));
}

// Switches button and hint together. The hint's active state is also the lock that revive() reads,
// so hiding it for looks alone would block revival.
void DeathPanel::setRevivable(bool isRevivable) {
    RevivalButton->get<Button>()->setUsable(isRevivable);
    ScreenTouchInfomationText->setActive(isRevivable);
}

void DeathPanel::revive() {
    // During the first 2.5 seconds this swallows touches and the back key, so a tap meant for the
    // fight does not revive.
    if (!ScreenTouchInfomationText->activeSelf()) return;
    UIMgr::StartRevival();
    Close();
}

// The back key never closes the panel by itself: it revives if that is unlocked and otherwise does
// nothing. The result is the same in both cases.
PrevReturnType DeathPanel::Prev() {
    revive();
    return PrevReturnType::Not;
}

}  // namespace halvard
