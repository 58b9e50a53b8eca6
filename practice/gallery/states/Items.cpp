/*
 * Lays out the widgets for items, cards and money on one panel, so that they can be looked at
 * together. The layout names the parts, and LateInit fills them once the panel is built: first the
 * icons from the item tables, then the single widgets with fixed sample values. The gallery state
 * therefore needs no setup of its own. A second state shows the tooltip of the same sample card.
 */
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/spare/widgets/UIGoldIMoneyItem.h"
#include "client/ui/cards/CardItem.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery {

constexpr uint32_t kSampleCard = 21001;

// The widgets that show things and money, side by side.
struct ItemSampler : UIBasePanel {
    // These names come back in FIELDS and as strings in the layout below, so a field has to be
    // renamed in all three places.
    Ref<UISimpleList> Icons;
    Ref<CardItem> Pet, Shape;
    Ref<UIMoneyIcon> Price, TooMuch;
    Ref<HUDPanel_SubMoneyItem> Held;
    Ref<UIGoldIMoneyItem_Center> Coins;
    Ref<UIWorldMapIconRune> RuneSet;
    FIELDS(ItemSampler, Icons, Pet, Shape, Price, TooMuch, Held, Coins, RuneSet)

    void LateInit() override {
        UIBasePanel::LateInit();
        ShowIcons();
        // The pet gets an end time 100'000 seconds ahead, which is 1 day, 3 hours, 46 minutes and
        // 40 seconds. The shape below uses the same card without one.
        Pet->Init(kSampleCard, UILogic::serverTime() + TimeSpan::fromSeconds(100'000),
                  UILogic::eCardType::Puppet);
        Pet->ShowName(true);
        Shape->Init(kSampleCard, UILogic::eCardType::Polymorph);
        Shape->ShowName(true);
        Shape->ShowCount(true);
        Shape->SetCount(12);
        Shape->ShowPresetInfo(true);
        Shape->SetPresetInfo(0);
        Price->Init(UIMoneyIcon::Florin, 2500);
        TooMuch->SetPrice(UIMoneyIcon::Florin, 1'234'567);
        Held->SetData(UIMoneyIcon::Florin, false);
        Coins->SetData(1'234'567);
        RuneSet->SetData(902100041, 0, false, true);
    }

    void ShowIcons() {
        // The limit cuts the end of the list, so the order of the loops decides what is left out:
        // with 60 rows in all, the last 12 get no icon.
        constexpr size_t room = 48;
        std::vector<UIItemIcon::Data> all;
        // The remainder spreads enchantments from 0 to 3 over the equipment without a table of its
        // own: 902100003 gets 3 and 902100004 gets 0.
        for (auto row : EquipLowData::EquipInfoInfoList)
            all.push_back({.Tid = row->TID, .Enchant = row->TID % 4});
        for (auto row : SoulLowData::SoulInfoInfoList) all.push_back({.Tid = row->TID});
        for (auto row : JewelLowData::JewelInfoInfoList) all.push_back({.Tid = row->TID});
        for (auto row : ItemLowData::ItemInfoInfoList) all.push_back({.Tid = row->TID, .Count = 25});
        // No more icons are asked for than there are entries, so all[i] stays in range as long as
        // Refresh gives back the number asked for. With few rows the list is simply shorter.
        const auto icons = Icons->Refresh<UIItemIcon>(std::min(all.size(), room));
        for (size_t i = 0; i < icons.size(); ++i) icons[i]->Init(all[i]);
    }
};

SCREEN(ItemSampler, "Gallery/ItemSampler")
HINTS(ItemSampler, screen(), blank().look(theme::backdrop).cover(),
      column({list<UIItemIcon>("Icons", 12, Pivot::TopLeft, 4),
              row({part("Pet"), part("Shape"), column({part("Price"), part("TooMuch"), part("Held")}),
                   column({part("Coins"), part("RuneSet")})})
                  .gap(theme::margin)})
          .gap(theme::margin)
          .at(Pivot::Center))

GALLERY(Items, state<ItemSampler>(), state<CardTooltip>("", [] {
            open<CardTooltip>({kSampleCard, CardTooltip::eAnchor::Center, UILogic::eCardType::Puppet});
        }))

}  // namespace halvard::gallery
