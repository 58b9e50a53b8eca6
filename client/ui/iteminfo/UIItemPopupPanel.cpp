/*
 * Shows what a reply has brought, as a grid of icons and cards. Opened passes its arguments to
 * gainsIn, which visits the reply and picks the add overload for its type; the overloads turn
 * records into ItemData in the order of display. CreateItem hands that list to the rows, where
 * UIItemPopupItem::Init shows either an icon or a card. A new kind of reply needs its own add
 * overload, even an empty one, or the visit doesn't compile.
 */
#include "client/ui/iteminfo/UIItemPopupPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/store/CardStore.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/quests.h"
#include "client/ui/cards/CardItem.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

using GainType = UIItemPopupPanel::eItemType;

constexpr uint32_t kReceivedText = 91210640;
constexpr int kGainsPerLine = 6, kGainLines = 2;

struct Gains : std::vector<UIItemPopupPanel::ItemData> {
    // The count of a card is that of its spare copies.
    template <class Card>
    void addCards(GainType type, const Records<Card>& cards, const Records<Card>& owned) {
        // Cnt is the total, so the spares are the growth less one: from 0 to 3 gives 2, from 2 to
        // 5 also 2. Without growth the count is 0, and the comparison keeps the unsigned
        // subtraction from wrapping. The owned records must still be those from before the reply;
        // if they already include it, no growth is found. Cards with a total of 0 are left out.
        for (const auto& card : cards) {
            const auto held = findBy(owned, &Card::Tid, *card->Tid);
            const uint32_t before = held ? *held->Cnt : 0;
            if (card->Cnt != 0) push_back({type, card->Tid, card->Cnt > before ? card->Cnt - before - 1 : 0});
        }
    }
    void add(const Records<ItemInfo>& stacks) {
        for (const auto& stack : stacks) push_back({GainType::Item, stack->Tid, stack->Cnt});
    }
    // Pieces, runes and jewels are taken only with a StateType of 0; stacks have no such test.
    void add(const Records<EquipmentInfo>& pieces) {
        for (const auto& piece : pieces)
            if (piece->StateType == 0) push_back({GainType::Equipment, piece->Tid, 0, piece->Enchant});
    }
    void add(const Records<RuneInfo>& runes) {
        for (const auto& rune : runes)
            if (rune->StateType == 0) push_back({GainType::Rune, rune->Tid});
    }
    void add(const Records<JewelInfo>& jewels) {
        for (const auto& jewel : jewels)
            if (jewel->StateType == 0)
                push_back({GainType::Jewel, uint32_t(jewel->Tid), 0, jewel->EnchantGrade});
    }
    // Takes the lists one by one, so the order of the arguments is the order of display. The last
    // step has a single list left, which ends the recursion.
    void add(const auto& first, const auto& second, const auto&... more) {
        add(first);
        add(second, more...);
    }
};

using Rewards = UIItemPopupPanel::Arguments;

void add(Gains& gains, const ResUseItem& use, const Rewards&) {
    gains.addCards(GainType::Polymorph, use.listPolymorphInfo, CardStore::instance()->PolymorphInfos);
    gains.addCards(GainType::Pet, use.listPetInfo, CardStore::instance()->PetInfos);
    gains.add(use.listRuneInfo, use.listJewelInfo, use.listItemInfo, use.listEquipmentInfo);
}
void add(Gains& gains, const ResQuestComplete& quest, const Rewards& rewards) {
    // Experience comes from the arguments, not from the reply, and is listed before the things.
    // Its entries have a Tid of 0.
    if (rewards.exp) gains.push_back({GainType::Exp, 0, rewards.exp, 0, rewards.levelBefore});
    if (rewards.guildExp) gains.push_back({GainType::GuildExp, 0, rewards.guildExp});
    gains.add(quest.AddItemInfo, quest.AddEquipmentInfo, quest.AddJewelInfo, quest.AddRuneInfo);
}
void add(Gains& gains, const ResGuildAttendance& attendance, const Rewards&) {
    gains.add(attendance.listItemInfo);
}
void add(Gains&, const ResEquipGachaSelectBonus&, const Rewards&) {}

Gains gainsIn(const Rewards& rewards) {
    Gains gains;
    const auto addFrom = [&](const auto& reply) {
        // A null reply leaves the list empty.
        if (reply) add(gains, *reply, rewards);
    };
    std::visit(addFrom, rewards.reply);
    return gains;
}

UiBox rewardGlow() {
    return hint::icon("EffectObj", "reward_glow", 260)
        .at(Pivot::Center)
        .moved(0, 26)
        .with<TweenScale>([](TweenScale& burst) { burst.from = Vec3(0.2f), burst.duration = 0.35f; });
}

}  // namespace

COMPONENT(UIItemPopupItem)
HINTS(UIItemPopupItem,
      stack({part("ItemIcon"), part("CardItem").scaled(0.6f).at(Pivot::Center)}).size(92, 106))

SCREEN(UIItemPopupPanel, "Popup/UIItemPopupPanel")
HINTS(UIItemPopupPanel,
      popup(680, {rewardGlow(), header(title(kReceivedText)),
                  scroll("View", {list<UIItemPopupItem>("Items", kGainsPerLine, Pivot::Center, kGainLines)})
                      .height(248),
                  note("AttendNumberLabel").centered(), answer("CloseButton")}))

void UIItemPopupPanel::Init() {
    onClick(CloseButton, bind<&UIItemPopupPanel::Close>(this));
}

void UIItemPopupPanel::LateInit() {
    UIBasePanel::LateInit();
    if (parameters.empty()) Close();  // what it tells is told once
}

void UIItemPopupPanel::Opened(const Arguments& asked) {
    constexpr uint32_t attendedText = 10004877;
    const Gains gains = gainsIn(asked);
    // A reply without gains closes the panel, except for the gacha bonus, whose add overload adds
    // nothing.
    if (gains.empty() && !std::holds_alternative<Rec<ResEquipGachaSelectBonus>>(asked.reply)) return Close();
    const auto attendance = std::get_if<Rec<ResGuildAttendance>>(&asked.reply);
    // A null attendance reply yields no gains and has left above, so this dereference holds.
    const auto members = attendance ? (*attendance)->GuildAttendanceCntinfo : nullptr;
    // Other replies clear the text, which could otherwise remain from an earlier attendance.
    AttendNumberLabel->setText(members ? GetLocale(attendedText, members->yesterday_cnt) : "");
    CreateItem(gains);
    UILogic::SetTweenerActive(EffectObj, true);
    UIPanelCloser::Close<ItemInfoPopup>();
    SoundMgr::PlayTableSound("Direct_Quest_02", eSoundLayer::All);
}

void UIItemPopupPanel::onDisable() {
    // Fired on disabling and not in the button's handler, so listeners also hear when the panel
    // goes in another way.
    fire(UIItemPopupPanelClose);
}

void UIItemPopupPanel::CreateItem(const std::vector<ItemData>& gains) {
    Items->Show(gains, &UIItemPopupItem::Init);
    // The grid holds 6 * 2 = 12 gains: 12 stay still, a 13th turns scrolling on and puts the view
    // back to its start.
    const bool overflows = gains.size() > kGainsPerLine * kGainLines;
    View->setEnabled(overflows);
    if (overflows) View->setDragAmount(0, 0);
}

void UIItemPopupItem::Init(const UIItemPopupPanel::ItemData& gain) {
    using enum eRewardType;
    // Indexed by the gain type, so the order must follow eItemType. Indices 0 to 3 have no reward
    // table and are drawn as cards; 4 gives Rune, 9 gives GuildExp.
    constexpr eRewardType tableOf[] = {None, None, None, None, Rune, Jewel, Item, Equip, Exp, GuildExp};
    const eRewardType table = tableOf[size_t(gain.ItemType)];
    ItemIcon->object()->setActive(table != None);
    CardItem->object()->setActive(table == None);
    if (table != None)
        return ItemIcon->Init({.Tid = gain.Tid,
                               .Count = gain.Cnt,
                               .Enchant = gain.Enchant,
                               .Tabletype = uint8_t(table),
                               .IsPressInfo = table != Exp && table != GuildExp,
                               .InCharacterLevel = gain.CharacterLevel});
    CardItem->Init(
        gain.Tid, gain.ItemType < GainType::Pet ? UILogic::eCardType::Polymorph : UILogic::eCardType::Puppet);
    CardItem->SetIsToolTip(true);
    CardItem->SetCount(uint32_t(gain.Cnt));
    // A first single copy has 0 spares, so it shows no number.
    CardItem->ShowCount(gain.Cnt != 0);
}

}  // namespace halvard
