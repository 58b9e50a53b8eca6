/*
 * Decides what each HUD button looks like and what a press does. The table of rules holds one row
 * per button with its icon, sound, deed, badge and effect on the menu; the special cases that a
 * row cannot express sit in the small functions after it. HudButton builds a button from its row,
 * in a round or a menu form, and Refresh sets its visibility, padlock and colour. A press goes
 * through pressHudButton, which checks content and level before it closes popups and runs the
 * deed.
 */
#include "client/ui/hud/frame/HudButtons.h"

#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/rankings/RankingCalls.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/web/TessvikWalletMgr.h"
#include "client/services/HUDPanel.h"
#include "client/services/Popups.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/field/SavePlace.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/login/Connect.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace hudButtons {
namespace {

using enum eHudButton;
using Flag = eServerContentsOpenFlag;
using UIContentsDefineSetting::IsOpenContents;

void closeMenuSoon() {
    if (const auto menu = HUDPanel::part<HudMenu>()) menu->closeSoon();
}

void openMenu() {
    HUDPanel::MenuButtonnEvent(true);
}

// A second press puts the open bag away. toggleSkills works in the same way.
void toggleInventory() {
    if (const auto bag = findOne<InventoryPanel>())
        bag->DelayedHide();
    else
        UIMgr::Open<InventoryPanel>({true});
}

void toggleSkills() {
    if (const auto skills = UIPanelCloser::shownScreen("UISkillPanel"))
        skills->DelayedClose();
    else
        openScreen("UISkillPanel");
}

void openRunes() {
    openScreen("RuneEnchantPopupPanel");
    UIMgr::Open<CharacterInfoPanel>({CharacterInfoPanel::eTab::Rune});
}

void openRanking() {
    openScreen("RankingPanel", {0});
}

void openGuild() {
    openScreen(GuildStore::instance()->m_GuildInfo ? "UIGuildPanel" : "UIGuildCreatePanel");
}

void openPvpRecord() {
    constexpr uint32_t noRanking = 19000567, best = 10, secondsFresh = 10;
    const auto open = [](bool hasRanking) {
        if (!hasRanking) return refuseWith(noRanking);
        openScreen("PVPRecordPanel");
        closeMenuSoon();
    };
    // Asks for the ranking at most once in 10 seconds and opens the panel from the answer; a press
    // within that time opens it directly. A failed answer shows a refusal and leaves the menu as
    // it is.
    if (UILogic::GetRefreshTime(secondsFresh, "PVPRecordPanelGetPVPRanking").isFlag)
        UILogic::GetPvpRanking(best, open);
    else
        open(true);
}

void openOccupation() {
    constexpr uint32_t notOnThisServer = 19000501, guildLevelNeeded = 10021043;
    using namespace WarPossessionHelper;
    // Refused on an inter-server, then stopped if the content is closed, then refused if the
    // guild's level is too low, with the needed level in the message.
    if (UILogic::IsInterServer()) return refuseWith(notOnThisServer);
    if (!isContentsOpen()) return;
    if (!isPossibleWarPossessionGuildLevel())
        return refuseWith(guildLevelNeeded, PossibleWarPossessionGuildLv());
    openScreen("WarPossessionPanel");
}

void openCoinShop() {
    // The screen opens only when the wallet calls back. The menu closes there as well, which is
    // why this button's row says Stays.
    TessvikWalletMgr::OnOpenUIShopCoinPanel([] {
        openScreen("UIShopCoinPanel");
        closeMenuSoon();
    });
}

void askToLogOut() {
    constexpr uint32_t question = 19000389;
    // Runs once the player agrees. Target selection, menu and front panels are put away before the
    // character is logged out.
    const auto logOut = [] {
        HUDPanel::OnEnableTargetSelect(false);
        HUDPanel::MenuButtonnEvent(false);
        UIPanelCloser::OnCloseHUDFrontPanels();
        UILogic::CharacterLogOut();
    };
    askPlayer(GetLocale(question), logOut);
}

// Stays leaves the menu to the deed itself, Closes shuts it before the deed runs, and ClosesSoon
// asks the menu to shut by closeSoon.
enum Menu { Stays, Closes, ClosesSoon };

// Opens a screen, or does more than that.
struct Deed {
    // The constructors are not explicit, so that a row can simply name a screen or a function. An
    // empty pair of braces picks the second one and leaves both pointers null: the press then has
    // no effect beyond its sound and the menu, as for MenuCloseButton.
    constexpr Deed(const char* screen) : screen(screen) {}
    constexpr Deed(void (*call)() = nullptr) : call(call) {}
    const char* screen = nullptr;
    void (*call)() = nullptr;
};

// The order of the members is the order of the columns in the table below. The name is a text
// number that inMenu alone reads, so buttons with 0 have no caption to show there.
struct Rule {
    eHudButton button;
    std::string_view icon;
    uint32_t name;
    float clickLock;
    std::string_view sound;
    Deed deed;
    Menu menu;
    ERedDotPoints badge = {};
    std::optional<Flag> content = {};  // until the server opens it, it may be greyed or hidden
};

constexpr std::string_view confirm = "UI_ConfirmBtn";
using enum ERedDotPoints;

// clang-format off
constexpr Rule rules[] = {
    {MenuOpenButton,         "hud_menu",       0,        0.1f, "UI_Liston",        openMenu,                  Stays,      HUD_MENU},
    {MenuCloseButton,        "ui_close",       0,        0.1f, "UI_listoff",       {},                        Closes},
    {ShopButton,             "hud_shop",       0,        0.2f, "UI_ShopWinOpen",   "UIShopPanel",             Closes,     HUD_SHOP, Flag::CashShop},
    {InventoryButton,        "hud_bag",        0,        0.1f, "UI_InvenOpen",     toggleInventory,           Closes,     HUD_INVENTORY},
    {SkillButtonDefault,     "hud_skills",     0,        0.1f, confirm,            toggleSkills,              Closes,     HUD_SKILL},
    {QuestButton,            "hud_quests",     0,        0.5f, confirm,            "UIQuestPanel",            ClosesSoon, HUD_MENU_QUEST},
    {RecoverButton,          "hud_recover",    0,        0.1f, confirm,            "UIRecoverPanel",          Stays,      HUD_MENU_RECOVER},
    {SkillButtonMenuOpen,    "hud_skills",     91220001, 0.1f, confirm,            toggleSkills,              Closes,     HUD_SKILL},
    {PolymorphButton,        "hud_polymorph",  10000025, 0.5f, "UI_PolymohpeOpen", "UIPolymorphPanel",        ClosesSoon, HUD_MENU_POLYMORPHY},
    {PuppetButton,           "hud_pet",        10000032, 0.5f, "UI_PetOpen",       "UIPuppetPanel",           ClosesSoon, HUD_MENU_PET},
    {CollectionButton,       "hud_collection", 10000033, 0.3f, confirm,            "UIItemCollectionPanel",   ClosesSoon, HUD_MENU_ITEMCOLLECTION},
    {MagicBulletButton,      "hud_bullet",     10002601, 0.3f, confirm,            "MagicBulletUpgradePanel", ClosesSoon, HUD_MENU_MANABULLET},
    {AttendanceButton,       "hud_attendance", 10000395, 0.3f, confirm,            "AttendancePanel",         Stays,      HUD_MENU_ATTENDANCE, Flag::Daily},
    {EquipmentUpgradeButton, "hud_enchant",    10003401, 0.3f, "UI_EquipStrOpen",  "EquipmentEnchantPanel",   ClosesSoon, HUD_MENU_ENCHANT},
    {RuneUpgradeButton,      "hud_rune",       10003501, 0.3f, "UI_RuneStrOpen",   openRunes,                 ClosesSoon, HUD_MENU_RUNEENCHANT},
    {JewelButton,            "hud_jewel",      91220002, 0.1f, confirm,            "JewelEquipPopupPanel",    ClosesSoon},
    {MakingItemButton,       "hud_craft",      10000019, 0.3f, "UI_CreateOpen",    "MakingItemPanel",         ClosesSoon},
    {DisassembleButton,      "hud_dismantle",  91220003, 0.1f, confirm,            "DecompositionPanel_New",  ClosesSoon},
    {TradeMarketButton,      "hud_market",     10000034, 0.3f, confirm,            "UITradeMarketPanel",      ClosesSoon, HUD_MENU_TRADEMARKET, Flag::TradeMarket},
    {AreaShop,               "hud_stall",      10004081, 0.3f, confirm,            "UIShopDungeonPanel",      ClosesSoon},
    {StorageBox,             "chest",          10004417, 0.3f, confirm,            UIShopPanel::OnGachaStorageShotCut, Stays, HUD_MENU_EQUIPSTORAGE, Flag::CashShop},
    {CoinShop,               "hud_coins",      10000770, 0.3f, confirm,            openCoinShop,              Stays,      HUD_COINSHOP, Flag::CoinShop},
    {DungeonButton,          "hud_dungeon",    10000038, 0.3f, confirm,            "DungeonPanel",            ClosesSoon, HUD_MENU_DUNGEON},
    {FieldBossButton,        "hud_boss",       10000394, 0.3f, confirm,            "FieldBossPanel",          ClosesSoon, HUD_MENU_BOSS},
    {FightBattleButton,      "hud_arena",      10000422, 0.3f, confirm,            MonsterBattleMgr::EnterMonsterBattle, ClosesSoon, NONE, Flag::MosterWar},
    {PVPButton,              "hud_pvp",        10000036, 0.3f, confirm,            openPvpRecord,             Stays,      HUD_MENU_PVP},
    {RankingButton,          "hud_ranking",    10000040, 0.3f, confirm,            openRanking,               ClosesSoon},
    {GuildButton,            "hud_guild",      10000017, 0.3f, confirm,            openGuild,                 ClosesSoon, HUD_MENU_GUILD},
    {OccupationButton,       "hud_relic",      10021001, 0.1f, confirm,            openOccupation,            Stays,      HUD_MENU_WARPOSSESSION, Flag::Warpossession},
    {FriendButton,           "hud_friends",    91372006, 0.1f, confirm,            "UIFriendPanel",           ClosesSoon, HUD_MENU_FRIEND},
    {MailButton,             "hud_mail",       10000042, 0.3f, confirm,            "UIMailPanel",             Stays,      HUD_MENU_MAIL},
    {MemoryButton,           "hud_places",     10000039, 0.1f, confirm,            "UIMemoryPanel",           ClosesSoon, HUD_MENU_MEMORY},
    {NormalMemoryButton,     "hud_pin",        91220004, 0.1f, confirm,       OnEventNormalMemorySaveButton,  Stays},
    {GuildMemoryButton,      "hud_guild_pin",  91220005, 0.1f, confirm,       OnEventGuildMemorySaveButton,   Stays},
    {SettingButton,          "hud_settings",   10000044, 0.3f, confirm,            "SettingPanel",            Closes},
    {LogoutButton,           "hud_logout",     10000396, 0.1f, "UI_CloseBtn",      askToLogOut,               Stays}};
// clang-format on

const Rule& ruleOf(eHudButton button) {
    // The button must have a row, since the result is used without a test. If a button had two
    // rows, the first would count.
    return *std::ranges::find(rules, button, &Rule::button);
}

// Attendance is open from the start, and the button for saving a place shares the level of the one
// that lists places. pressHudButton and padlockOf both ask here, so they name the same level.
uint32_t levelFor(eHudButton button) {
    if (button == AttendanceButton) return 0;
    return UILogic::ContentsOpenLevelCheck(button == NormalMemoryButton ? MemoryButton : button);
}

// A press on such a button is dropped without a message. Jewels count as off only when both of
// their flags are closed; one open flag is enough. Other closed contents are dealt with by
// offerOf.
bool isSwitchedOff(const Rule& rule) {
    if (rule.button == JewelButton)
        return !IsOpenContents(Flag::Jewel) && !IsOpenContents(Flag::EquipmentJewel);
    return rule.content == Flag::CashShop && !IsOpenContents(Flag::CashShop);
}

// The level, of the character or its guild, that its padlock tells; none if it has none.
std::optional<int64_t> padlockOf(const Rule& rule) {
    // This button tells the guild's level instead of the character's: with a guild at level 2 and
    // 5 needed, the padlock says 5; from level 5 on there is none.
    if (rule.button == OccupationButton) {
        const int64_t needed = WarPossessionHelper::PossibleWarPossessionGuildLv();
        return UIGuildHelper::GetGuildLevel() < needed ? std::optional(needed) : std::nullopt;
    }
    if (rule.button == MailButton || rule.button == SettingButton) return std::nullopt;
    // Closed content gets no level, since reaching it would not open the button; offerOf decides
    // how it looks.
    if (rule.content && !IsOpenContents(*rule.content)) return std::nullopt;
    const int64_t needed = levelFor(rule.button);
    return UILogic::CharacterLv() < needed ? std::optional(needed) : std::nullopt;
}

// The values matter: offerOf casts a number from the data to this type, so 0 is Open, 1 is Preview
// and 2 is Hidden.
enum class Offer { Open, Preview, Hidden };

Offer offerOf(const Rule& rule) {
    if (rule.button == FieldBossButton && !IsOpenContents(Flag::UIHudFieldBoss)) return Offer::Hidden;
    if (rule.button == GuildMemoryButton && !UIGuildHelper::IsGuildLeader()) return Offer::Hidden;
    if (!rule.content || IsOpenContents(*rule.content)) return Offer::Open;
    // The rows are keyed by a single bit, not by the flag's own value: a flag of 3 looks for row
    // 8. Numbers above 2 are cut to Hidden, and closed content without a row stays Open.
    const auto preview = LowDataMgr::GetUpdateContentsMenuPreInfoInfo(1u << uint32_t(*rule.content));
    return preview ? std::min(Offer(preview->ContentsMenuPreInfo), Offer::Hidden) : Offer::Open;
}

// The picture with its padlock and badge.
UiBox face(const Rule& rule, float size, float inset) {
    using namespace hint;
    // The level on this one belongs to the guild, so a guild icon stands in for the usual padlock.
    const std::string_view whatGrows = rule.button == OccupationButton ? "hud_guild" : theme::padlock;
    const UiBox padlock = row("Lock", {icon("Padlock", whatGrows, 16), hudLabel("LockLabel", 14).width(22)})
                              .gap(0)
                              .pad(4, 1)
                              .look(theme::glass);
    // The padlock is built hidden, and Refresh shows it when a level is missing. It comes after
    // the icon so that it lies on top.
    UiBoxes boxes = {stack("Icon").look(rule.icon).over(inset), padlock.at(Pivot::Bottom, -2).hidden()};
    if (rule.badge != NONE) boxes.push_back(badge(rule.badge).at(Pivot::TopRight, -1));
    return stack(boxes).size(size);
}

UiBox buttonOf(eHudButton button) {
    // Gives the component its button while it is being built, because onWake already needs it to
    // find the row.
    return hint::part<HudButton>(ruleOf(button).icon).touchable().with<HudButton>([=](HudButton& made) {
        made.Button = button;
    });
}

}  // namespace
}  // namespace hudButtons

// The order carries the rules: a switched-off button ends silently, and a missing level ends with
// a message before anything on the screen has changed. After that come the popups, then the menu,
// then the deed, so that what the deed opens is not closed again by these steps.
void pressHudButton(eHudButton button) {
    constexpr uint32_t levelNeeded = 19000492;
    using namespace hudButtons;
    const Rule& rule = ruleOf(button);
    if (isSwitchedOff(rule)) return;
    const bool isLocked = UILogic::CharacterLv() < levelFor(button);
    // A locked button gives the plain confirming sound, as the sound in its row belongs to a
    // screen that will not open.
    SoundMgr::PlayTableSound(isLocked ? confirm : rule.sound, eSoundLayer::All);
    if (isLocked) return refuseWith(levelNeeded, levelFor(button));

    // Closing the menu leaves the HUD's popups alone; other buttons pass themselves along, so the
    // function knows which one was pressed.
    if (button != MenuCloseButton) UIPanelCloser::OnCloseHudPopupList(button);
    if (rule.menu == Closes) HUDPanel::MenuButtonnEvent(false);
    if (rule.menu == ClosesSoon) closeMenuSoon();
    if (rule.deed.call)
        rule.deed.call();
    else if (rule.deed.screen)
        openScreen(rule.deed.screen);
}

void openShopAt(uint32_t product) {
    UIMgr::Open<UIShopPanel>(ShopScreen::pageOf(product));
}

// The round form has no caption, so the label may be missing and Refresh has to test for it.
COMPONENT(HudButton)
HINTS(HudButton, absent({"NameLabel"}))

UiBox HudButton::round(eHudButton button, float size, const UiBoxes& below) {
    using namespace hudButtons;
    // What the caller passes in is added before the face and so lies beneath it. The icon is set
    // in by a seventh of the size, rounded: a size of 64 gives 9.
    return buttonOf(button)
        .look(theme::roundFace)
        .holding(below)
        .holding({face(ruleOf(button), size, std::round(size / 7))});
}

// Here the icon fills its 54 without an inset, and the caption below comes from the row's name.
UiBox HudButton::inMenu(eHudButton button) {
    using namespace hudButtons;
    using namespace hint;
    const Rule& rule = ruleOf(button);
    const UiBox name = label("NameLabel", rule.name).font(15).centered();
    return buttonOf(button).size(92, 80).holding({column({face(rule, 54, 0), name}).gap(2).centered()});
}

void HudButton::onWake() {
    // The button is copied into the handler, and the lock between clicks comes from its row; both
    // are fixed at this point, so Button must not change later.
    onClick(
        object(), [button = Button] { pressHudButton(button); }, hudButtons::ruleOf(Button).clickLock);
}

// Has to run again when level, guild or opened contents change, as it keeps nothing from one call
// to the next.
void HudButton::Refresh() {
    using namespace hudButtons;
    constexpr Color grey = rgb(150, 150, 150);
    const Offer offer = offerOf(ruleOf(Button));
    const auto padlock = padlockOf(ruleOf(Button));
    object()->setActive(offer != Offer::Hidden);
    // A preview is grey and cannot be touched. A button locked by level is grey too but still
    // takes the touch, so that pressHudButton can tell the player which level is needed.
    object()->get<TouchArea>()->setEnabled(offer == Offer::Open);
    Lock->setActive(padlock && offer == Offer::Open);
    if (padlock) LockLabel->setText(std::to_string(*padlock));
    Icon->color = padlock || offer == Offer::Preview ? grey : Color{};
    if (NameLabel) NameLabel->color = Icon->color;
}

}  // namespace halvard
