// The tour through the screens of the character.

#include "client/game/rules/hud/HudButton.h"
#include "client/services/HUDPanel.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/events/EventProductPopUp.h"
#include "client/ui/events/UIEventPopUp.h"
#include "client/ui/guild/joining/UIGuildMarkPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/hud/frame/HudEventButtons.h"
#include "client/ui/hud/frame/HudLevel.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/hud/frame/HudStatus.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/ui/settings/SettingPanel.h"
#include "client/ui/shop/ShopBuyPopup.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/skills/UISkillItem.h"
#include "client/ui/skills/UISkillPanel.h"
#include "client/ui/storage/StoragePanel.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Finger.h"
#include "practice/tour/Tour.h"

namespace halvard {

// Counts from 0 in the grid that the bag shows at this moment. The bag must be open, or there is
// no panel to ask.
static Ref<SceneObject> slot(size_t index) {
    return findOne<InventoryPanel>()->shownGrid()->slots().at(index)->object();
}

// Begins with the menu folded, since the first tap is meant to open it. The closing wait lets
// callers use findOne on the new screen right away.
Routine Tour::TapInMenu(eHudButton button) {
    const auto menu = findOne<HudMenu>();
    co_await Tap(menu->button(eHudButton::MenuOpenButton));
    co_await seconds(0.2f);  // it unfolds
    co_await Tap(menu->button(button));
    co_await seconds(sliding);
}

Routine Tour::OpenTheBag() {
    co_await Tap(findOne<HudMenu>()->button(eHudButton::InventoryButton));
    co_await seconds(sliding);
}

Routine Tour::CloseTheBag() {
    co_await Tap(findOne<InventoryPanel>()->CloseButton);
    co_await seconds(sliding);
}

Routine Tour::LookIntoTheBag() {
    co_await OpenTheBag();
    co_await See("inventory", "Items");
    // The finger stays down for a second before letGo, which makes this a long press on the third
    // slot and not a tap.
    hold(slot(2));
    co_await seconds(1);
    letGo();
    co_await See("item", "Restores a third of your health.");
    co_await CloseTheBag();
}

Routine Tour::EnchantTheSword() {
    co_await TapInMenu(eHudButton::EquipmentUpgradeButton);
    const auto panel = findOne<EquipmentEnchantPanel>();
    // A function and not a stored object, because the first slot holds something else after the
    // first tap: the sword goes, and the scroll takes its place.
    const auto first = [panel] { return panel->Slots->slots().at(0)->object(); };
    co_await Tap(first());  // the sword, and then its scroll
    co_await Tap(first());
    co_await seconds(1);  // they glow
    co_await See("enchant", "(+1)");
    co_await Tap(panel->GetUpgradeButton());
    // Shows that the upgrade has come through. Closing the panel right after the tap would leave
    // that open.
    co_await WaitFor("(+2)");
    co_await seconds(1);  // the step ends
    co_await Tap(panel->CloseButton);
    co_await seconds(sliding);
}

Routine Tour::LookAtTheEvents() {
    // Fetched once and used for both popups, each of which is closed before the next step.
    const auto buttons = HUDPanel::part<HudEventButtons>();
    co_await Tap(buttons->EventButton);
    co_await Tap("The great hunt");
    co_await See("event", "Defeat 5 wolves");
    co_await Tap(findOne<UIEventPopUp>()->CloseButton);
    co_await Tap(buttons->ProduceEventButton);
    co_await See("offers", "Provisions");
    co_await Tap(findOne<EventProductPopUp>()->CloseButton);
}

Routine Tour::StoreSomething() {
    co_await TalkTo("Storage");
    co_await WaitFor("You're everywhere these days!");
    co_await seconds(1);  // letter by letter
    co_await Picture("small talk");
    // The small talk has to end before Meet can bring the character to the storage itself.
    co_await Tap("Skip");
    co_await Ready();
    co_await Meet("Storage");
    co_await WaitFor("Deposit");
    co_await seconds(sliding);
    // The comma keeps both taps in the loop, so the slots are touched in the order 1, 1, 4, 4, 5,
    // 5. Each tap asks for its slot anew, and nothing is handed over before the button below.
    for (size_t index : {1, 4, 5}) co_await Tap(slot(index)), co_await Tap(slot(index));
    co_await Tap(findOne<StoragePanel>()->SuccesstButton);
    // The count depends on what lay in the storage before and on the slots chosen above, so a
    // change to either changes this text.
    co_await See("storage", "7/25");
    co_await Tap(findOne<StoragePanel>()->CloseButton);
    co_await seconds(sliding);
}

Routine Tour::LookAtTheCharacter() {
    co_await Tap(findOne<HudStatus>()->ClassButton);
    co_await seconds(sliding);
    co_await Tap("Stats");
    co_await seconds(sliding);
    co_await Tap("Spend points");
    // Tap ends with the click, so the picture needs this pause for the window to come in.
    co_await seconds(sliding);
    co_await See("character sheet", "Stat points left");
    co_await Tap(findOne<CharacterInfoPanel>()->CloseButton);
    co_await seconds(sliding);
}

Routine Tour::LookAtTheSkills() {
    co_await Tap(findOne<HudMenu>()->button(eHudButton::SkillButtonDefault));
    co_await seconds(sliding);
    const auto panel = findOne<UISkillPanel>();
    co_await Tap(panel->Grid->GetItemList<UISkillItem>().at(0)->object());
    co_await seconds(sliding);
    co_await See("skills", "Skills");
    co_await Tap(panel->CloseButton);
    co_await seconds(sliding);
}

Routine Tour::InviteMira() {
    co_await Tap("Party");
    // The tap returns before the name panel is there, and findOne does not wait for it.
    co_await Ready();
    const auto name = findOne<NicknameInputPanel>();
    halvard::type(name->NickNameInputField->object(), "Mira");
    co_await Tap(name->ConfirmButton);
    co_await See("party", "Mira");
}

Routine Tour::WriteToMira() {
    co_await Tap(findOne<HudLevel>()->ChattingInfoButton);
    co_await seconds(sliding);
    const auto writer = findOne<ChatWriter>();
    co_await Tap(writer->SelectTypeButton);
    // The kind of message is chosen before the name is typed, because only a whisper is meant for
    // one person.
    co_await Tap("Whisper");
    halvard::type(writer->TargetNicknameInput->object(), "Mira");
    halvard::type(writer->ChattingInput->object(), "Where do I find adventure?");
    co_await Tap(writer->SendButton);
    co_await WaitFor("Where do I find adventure?");
    co_await seconds(1);  // she answers
    co_await Picture("chat");
    co_await Tap(findOne<ChattingPanel>()->CloseSprite);
    co_await seconds(sliding);
}

Routine Tour::TakeTheMail() {
    co_await TapInMenu(eHudButton::MailButton);
    co_await See("mail", "Claim all");
    co_await Tap("Claim all");
    // Proves that the letters were claimed; only then is the panel closed.
    co_await WaitFor("There's nothing here.");
    co_await Tap(findOne<UIMailPanel>()->CloseButton);
}

Routine Tour::BuyPotions() {
    co_await Tap(findOne<HudMenu>()->button(eHudButton::ShopButton));
    co_await See("banner", "Don't show this again today");
    co_await Tap("Don't show this again today");
    // One confirmation for each of two banners. With another number of them this would either wait
    // for a button in vain or leave one lying over the shop.
    for (int banners = 2; banners > 0; --banners) co_await Tap("Confirm");
    co_await Tap("Supplies");
    co_await See("shop", "Healing potions");
    co_await Tap("Healing potions");
    co_await Ready();
    // The panel is looked up in each round, and each tap raises the amount by one step, two in
    // all.
    for (int more = 2; more > 0; --more) co_await Tap(findOne<UIShopItemBuyPanel>()->AddButton);
    co_await See("purchase", "1,350");
    // The button bears the total, so finding it also checks the sum. Another price or another
    // number of taps above needs a new text in both lines.
    co_await Tap("1,350");
    co_await See("bought", "Your purchase is in your bag.");
    co_await Tap("Confirm");
    co_await Tap(findOne<UIShopPanel>()->CloseButton);
    co_await seconds(sliding);
}

Routine Tour::FoundAGuild() {
    co_await TapInMenu(eHudButton::GuildButton);
    co_await See("guilds", "Mossfoot");
    co_await Tap("Found a guild");
    // Gives the window for the founding time to open before its fields are used.
    co_await Ready();
    const auto founding = findOne<UIGuildMarkPanel>();
    halvard::type(founding->GuildNameInput->object(), "Oakheart");
    co_await Tap(founding->CreateGuildButton);
    co_await See("guild", "Oakheart");
    co_await Tap("Donate");
    co_await Tap("500");
    co_await See("donation", "Donated: A round for everyone");
    co_await Tap("Confirm");
    // Closes only the donations in front. The guild window stays, and the tabs below are tapped in
    // it.
    co_await Leave();
    co_await Tap("Quests");
    co_await See("guild quests", "Wolf watch");
    co_await Tap("Storage");
    co_await See("guild storage", "Loot");
    co_await Tap("Raids");
    co_await See("raid", "Greymantle");
    // Uses the window's own button, as the whole guild window goes now.
    co_await Tap(findOne<UIGuildPanel>()->CloseButton);
}

Routine Tour::TakeTheAttendance() {
    co_await TapInMenu(eHudButton::AttendanceButton);
    co_await Tap("Claim today's reward");
    // The text appears in answer to the claim, so the picture shows the reward as taken.
    co_await See("attendance", "Done for now");
    co_await Leave();
}

Routine Tour::LookAtTheRankings() {
    co_await TapInMenu(eHudButton::RankingButton);
    co_await See("ranking", "Growth");
    // The ranking has to go before the menu is opened a second time for the record.
    co_await Leave();
    co_await TapInMenu(eHudButton::PVPButton);
    co_await See("record", "Record");
    co_await Leave();
}

Routine Tour::LookAtTheSettings() {
    co_await TapInMenu(eHudButton::SettingButton);
    co_await See("settings", "Settings");
    co_await Tap(findOne<SettingPanel>()->CloseButton);
}

}  // namespace halvard
