/*
 * Shows the item popups with things made up on the spot. The helpers add records straight to the
 * client's inventory and preset stores, without asking the practice server, and hand them back so
 * that the scenes can open a popup with them. The comparing scenes open the popup on one thing
 * first and give it the worn one a moment later. States that need no login are registered without
 * .in().
 */
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/inventory.h"
#include "client/ui/iteminfo/ItemInfoBody.h"
#include "client/ui/iteminfo/ItemInfoLinkPanel.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/CountPanels.h"
#include "client/widgets/popups/UIAppraisalPopup.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery::iteminfo {

constexpr uint32_t gold = 101010001, potion = 901000001, claymore = 902100003, emberfang = 902100004;
// The options of runes and the card share the number 21001 but are used as different kinds of id,
// so one can change without the other.
constexpr uint32_t wardenHelm = 902100013, wardenPlate = 902100014, ruby = 902100031, furyRune = 902100041;
constexpr uint32_t wardRune = 902100047, runeOptions = 21001, dropGroup = 21601, card = 21001;

// Far above the serials of the practice server.
template <class T>
static Rec<T> owned(Records<T>& list, uint32_t tid) {
    // The new record is already in the list when its serial is made, so the first one in an empty
    // list gets 1'000'001 and the thirteenth 1'000'013. Serials are unique only within one list,
    // and only while nothing is removed from it.
    auto thing = list.emplace_back(makeRec<T>());
    thing->Gsn = uint32_t(1'000'000 + list.size()), thing->Tid = tid;
    return thing;
}

static PresetMainInfo& currentPreset() {
    const auto presets = PresetStore::instance();
    // Returned by reference, so that what the callers write lands in the store's own preset.
    return presets->PresetMainInfoDic[presets->CurrentPresetIdx];
}

static Rec<EquipmentInfo> piece(uint32_t tid, uint32_t enchant, bool isWorn = false) {
    auto made = owned(InventoryStore::instance()->EquipmentInfos, tid);
    made->Enchant = enchant;
    // Wearing a piece means that its serial stands first under its slot in the current preset. The
    // slot comes from the item's table row, so the tid must be one that the equipment table knows.
    if (isWorn)
        currentPreset().EquipmentPresetDic[LowDataMgr::GetEquipInfo(tid)->EquipSlotType][0] = made->Gsn;
    return made;
}

static Rec<EquipmentInfo> prizedSword() {
    auto sword = piece(emberfang, 4);
    sword->ElementId = 1, sword->ElementGrade = 2, sword->LockType = 1;
    auto jewel = owned(InventoryStore::instance()->JewelInfos, ruby);
    jewel->EnchantGrade = 1;
    // The sword holds only the serial of its jewel. The jewel itself must be in JewelInfos, or the
    // serial would lead nowhere.
    sword->listEquipmentJewelInfo.emplace_back(makeRec<EquipmentJewelInfo>())->EquipJewelGsn = jewel->Gsn;
    return sword;
}

static Rec<RuneInfo> rune(uint32_t tid, uint32_t strength) {
    auto made = owned(InventoryStore::instance()->RuneInfos, tid);
    made->AppraiseType = 1, made->MainOptionId = runeOptions, made->EnchantGrade = strength;
    // Strength shapes both extra options. With strength 2 the first has value 2 and the second has
    // id 21003; with strength 0 the first has value 4 and both ids are 21001. Keep strength at 4
    // or less, since the subtraction is unsigned and would wrap.
    made->SubOptionId_1 = runeOptions, made->SubOptionValue_1 = 4 - strength;
    made->SubOptionId_2 = runeOptions + strength, made->SubOptionValue_2 = 3;
    return made;
}

static Routine compareSwords() {
    UIMgr::Open<ItemInfoPopup>({prizedSword(), true});
    co_await seconds(0.1f);
    // The claymore is made and put on only now, so the preset does not yet hold it while the popup
    // opens on the other sword.
    findOne<ItemInfoPopup>()->OnInitCompare(piece(claymore, 5, true));
}

static Routine compareRunes() {
    UIMgr::Open<ItemInfoPopup>({rune(furyRune, 2)});
    co_await seconds(0.1f);
    const auto worn = rune(wardRune, 1);
    // The preset must name the rune as worn before the popup compares against it.
    currentPreset().RunePresetDic[1] = worn->Gsn;
    findOne<ItemInfoPopup>()->OnInitCompare(worn);
}

static Routine showSockets() {
    UIMgr::Open<ItemInfoPopup>({prizedSword()});
    co_await seconds(0.1f);
    findOne<ItemInfoPopup>()->MainInfo->OnShowjewelStatInfo();
}

static void showAwakened() {
    // The plate goes on first and the helm while the argument is built, so both are in the preset
    // by the time the popup opens.
    piece(wardenPlate, 0, true);
    UIMgr::Open<ItemInfoPopup>({piece(wardenHelm, 2, true), true});
}

static void showTimeLimited() {
    auto item = makeRec<UniqueItemInfo>();
    item->unique_item_gsn = 1, item->item_id = potion;
    // 200'000 seconds are 2 days, 7 hours, 33 minutes and 20 seconds. Counting from the server's
    // time keeps the item from running out however late the gallery is run.
    item->item_expire_dt = (UILogic::serverTime() + TimeSpan::fromSeconds(200'000)).text();
    UIMgr::Open<ItemInfoPopup>({item});
}

static void showRewards() {
    auto reply = makeRec<ResUseItem>();
    for (const auto& [tid, count] : {std::pair(gold, 50'000u), {potion, 20u}}) {
        auto stack = reply->listItemInfo.emplace_back(makeRec<ItemInfo>());
        stack->Tid = tid, stack->Cnt = count;
    }
    auto pet = reply->listPetInfo.emplace_back(makeRec<PetInfo>());
    pet->Tid = card, pet->Cnt = 1;
    // Unlike the stacks and the pet, which live only in the reply, the rune and the sword are also
    // added to the inventory store by their helpers.
    reply->listRuneInfo = {rune(furyRune, 0)};
    reply->listEquipmentInfo = {piece(emberfang, 1)};
    open<UIItemPopupPanel>({reply});
}

// The preview opens the popup with a table row instead of an owned piece, so it has no serial or
// enchantment and needs no login.
GALLERY(ItemInfo, state<ItemInfoPopup>("compared", compareSwords).in(practice::loggedIn),
        state<ItemInfoPopup>("runes", compareRunes).in(practice::loggedIn),
        state<ItemInfoPopup>("sockets", showSockets).in(practice::loggedIn),
        state<ItemInfoPopup>("awakened", showAwakened).in(practice::loggedIn),
        state<ItemInfoPopup>("time-limited", showTimeLimited),
        state<ItemInfoPopup>("preview",
                             [] { UIMgr::Open<ItemInfoPopup>({LowDataMgr::GetEquipInfo(claymore)}); }),
        state<ItemInfoLinkPanel>("", [] { UIItemInfoHelper::openSource({.DropLocationInfos = {dropGroup}}); })
            .in(practice::loggedIn),
        state<UIItemPopupPanel>("", showRewards),
        state<AddSlotPanel>("",
                            [] {
                                open<AddSlotPanel>({"Make room for more items in your bag.", gold, 200, 50});
                            })
            .in(practice::loggedIn),
        state<SelectCntPanel>("",
                              [] {
                                  open<SelectCntPanel>({0, 20});
                              }),
        state<ItemDeletePanel>("", [] { open<ItemDeletePanel>({50}); }),
        state<ItemUsePanel>("",
                            [] {
                                open<ItemUsePanel>({"Open these boxes?", 3});
                            }),
        state<UIAppraisalPopup>())

}  // namespace halvard::gallery::iteminfo
