/*
 * Fills in the two constants that describe polymorphs and puppets, so that other code can work
 * with either through the same members. The read functions turn rows of the two sets of tables
 * into common structs, and the templates after them do the same for the records in the store. The
 * constants tie these to lookups, requests, events, badges and texts. Most members are plain
 * function pointers that look up their data when called, so nothing is cached here and each list
 * returned belongs to the caller.
 */
#include "client/game/rules/cards/CardKind.h"

#include "client/data/CardLookups.h"
#include "client/data/ConfigLookups.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/events/CardEvents.h"
#include "client/game/requests/CardRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/cards/CardCalls.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/units.h"
#include "client/services/RedDotManager.h"

namespace halvard {
namespace {

using namespace PetLowData;
using namespace PolymorphLowData;
using UILogic::eCardType;
using UILogic::replyTo;

// What both sheets call alike.
CardRow commonRow(const auto& row) {
    // Works for either sheet because it is a template that uses only columns with the same name in
    // both. Columns named differently are set by the read functions below.
    return {.Tid = row.TID,
            .Grade = row.Grade,
            .SortNum = row.SortNum,
            .SkillContinuanceID = row.SkillContinuanceID,
            .UseLimitTime = row.UseLimitTime,
            .DropLocationInfo = row.DropLocationInfo,
            .GetMakeItemInfo = row.GetMakeItemInfo,
            .GetInfoLocale = row.GetInfoLocale,
            .GetShopTID = row.GetShopTID};
}
CardRow read(Row<PolymorphInfoInfo> row) {
    // The empty row has a Tid of 0 and so converts to false, which is how callers notice an
    // unknown id.
    if (!row) return {};
    CardRow card = commonRow(*row);
    card.Name = row->Name, card.Icon = row->PolymorphIcon, card.UseWeaponIcon = row->UseWeaponIcon;
    card.ClassType = row->ClassType, card.Soul = row->PolymorphSoul, card.Points = row->GetPolymorphPoint;
    card.UIScale = row->UIScale, card.UIHeigth = row->UIHeigth;
    return card;
}
CardRow read(Row<PetInfoInfo> row) {
    if (!row) return {};
    // Pets leave UseWeaponIcon, ClassType, UIScale and UIHeigth at their defaults, so a pet's
    // scale is 100 percent.
    CardRow card = commonRow(*row);
    card.Name = row->PetName, card.Icon = row->PetIcon;
    card.Soul = row->PetSoul, card.Points = row->GetPetPoint;
    return card;
}

CardSoulRow read(Row<PolymorphSoulInfo> row) {
    if (!row) return {};
    // The values are matched by position, and many are plain numbers. Changing the order of the
    // fields in CardSoulRow without changing it here and in the pet version would still compile
    // and mix them up.
    return {row->TID,
            row->Grade,
            row->PolymorphSoulName,
            row->SoulSortNum,
            row->PolymorphSoulIcon,
            row->PolymorphSoulSlot,
            row->PolymorphSoulOption};
}
CardSoulRow read(Row<PetSoulInfo> row) {
    if (!row) return {};
    return {row->TID,         row->Grade,       row->PetSoulName,  row->SoulSortNum,
            row->PetSoulIcon, row->PetSoulSlot, row->PetSoulOption};
}

CardPointRow read(Row<PolymorphPointInfo> row) {
    // Needs a row that exists. It is called only for rows taken from the table itself, so there is
    // no test as in the lookups by id.
    return {row->TID, row->PolymorphPointMin, row->PolymorphPointOption};
}
CardPointRow read(Row<PetPointInfo> row) {
    return {row->TID, row->PetPointMin, row->PetPointOption};
}

// The list of cards is passed separately because its column is called PolymorphID in one sheet and
// PetID in the other.
CardCollectionRow readCollection(const auto& row, const JsonCustomData& cards) {
    return {row.TID, row.CollectionGrade, row.CollectionName, row.CollectionCount, row.RewardOption, cards};
}
CardCollectionRow read(Row<PolymorphCollectionInfo> row) {
    return readCollection(*row, row->PolymorphID);
}
CardCollectionRow read(Row<PetCollectionInfo> row) {
    return readCollection(*row, row->PetID);
}

CardMixRow readMix(const auto& row) {
    // For a missing row NeedCount is 0, which callers can replace by a count of their own.
    if (!row) return {};
    return {row->Grade, row->NeedCount, row->GeMileageItemID, row->GeMileageItemCount};
}

auto readRows(const auto& found) {
    // The overload of read that fits the row decides the element type. The expression is not
    // evaluated, so an empty list does no harm. A read for a new type of row has to stand above
    // this template to be found.
    std::vector<decltype(read(*found.begin()))> rows;
    for (const auto row : found) rows.push_back(read(row));
    return rows;
}
auto readAll(const auto& sheet) {
    return readRows(sheet.rows());
}

// Drops records whose count has fallen to 0, which keeps the promise that a HeldCard has a Cnt of
// at least 1.
template <class Card>
std::vector<HeldCard> heldOf(const Records<Card>& cards) {
    std::vector<HeldCard> held;
    for (const auto& card : cards)
        if (card->Cnt != 0) held.push_back({card->Tid, card->Cnt});
    return held;
}

// Only records with a StateType of 0 and a Gsn count as waiting. The Gsn is what keep and exchange
// name the card by, so one without it could not be settled.
template <class Card>
std::vector<PendingCard> pendingOf(const Records<Card>& cards) {
    std::vector<PendingCard> pending;
    for (const auto& card : cards)
        if (card->StateType == 0 && card->Gsn != 0)
            pending.push_back({card->Gsn, card->Tid, card->Cnt, UILogic::GetDate(card->StandByDT)});
    return pending;
}

// No record and a count of 0 come out alike, so callers need not tell them apart.
uint32_t countOf(const auto& card) {
    return card ? *card->Cnt : 0;
}
DateTime dateOf(const auto& card) {
    // Asking for the count also covers a missing record, so the date is read only from a card that
    // is held.
    return countOf(card) ? UILogic::GetDate(card->LastUpdateDT) : DateTime();
}

// Called inside the functions below and not while the constants are built, so the store need not
// exist by then.
const CardStore& store() {
    return *CardStore::instance();
}

using enum ERedDotPoints;
using enum eServerContentsOpenFlag;

constexpr uint32_t kNoTitle = 0;

// The initialisers must follow the order in which CardKind declares its members. A function
// pointer left out would silently be null, so a new member needs an entry in both constants. The
// lambdas cannot capture anything, since only those without captures convert to function pointers.
const CardKind kPolymorphs{
    .type = eCardType::Polymorph,

    .card = [](uint32_t tid) { return read(LowDataMgr::GetPolymorphInfoInfo(tid)); },
    .cards = [] { return readAll(PolymorphInfoInfoList); },
    .mix = [](uint32_t grade) { return readMix(LowDataMgr::GetPolymorphMixInfo(grade)); },
    .soul = [](uint32_t tid) { return read(LowDataMgr::GetPolymorphSoulInfo(tid)); },
    .points = [] { return readAll(PolymorphPointInfoList); },
    .collections = [] { return readAll(PolymorphCollectionInfoList); },
    .collectionsWith =
        [](uint32_t card) { return readRows(LowDataMgr::GetPolymorphCollectionPolymorphID(card)); },
    .collectionSearch = eSearchType::PolymorphCollection,
    .model =
        [](uint32_t tid) {
            // The model of a polymorph also depends on the class of the player's character, unlike
            // that of a puppet.
            return LowDataMgr::GetLowResourceInfo(LowDataMgr::GetPolymorphInfoInfo(tid),
                                                  UILogic::GetMyClassType());
        },
    .exchangeType = 1,
    .anyOfGrade = [](uint32_t grade) { return read(LowDataMgr::GetPolymorphInfoByRandomAndGrade(grade)); },
    .anyExchangeResult =
        [](uint32_t grade, std::vector<uint32_t>* seen, uint32_t resultTid) {
            return read(LowDataMgr::GetPolymorphInfoByGetCardChangeInfo(grade, seen, resultTid));
        },

    .held = [] { return heldOf(store().PolymorphInfos); },
    .heldCount = [](uint32_t tid) { return countOf(store().GetPolymorphInfo(tid)); },
    .lastUpdate = [](uint32_t tid) { return dateOf(store().GetPolymorphInfo(tid)); },
    .pending = [] { return pendingOf(store().PolymorphReadyInfos); },
    .current = [] { return uint32_t(NetData::instance()->MyUnitInfo->PolymorphTid); },
    .presetCard = &PresetMainInfo::PolymorphGsn,
    .presetSouls = &PresetMainInfo::PolymorphSoulPresetDic,
    .pointStats = []() -> const NetData::StatusDic& { return NetData::instance()->PolymorphPointStatusDic; },
    .collectionStats = []() -> const NetData::StatusDic& {
        // The return type has to be spelled out: without it the lambda would return a copy of the
        // map and no longer match the pointer's type.
        return NetData::instance()->PolymorphCollectionStatusDic;
    },

    .summon = UILogic::ServerPolymorphSommon,
    .canBeCancelled = true,
    .compose = [](const Records<TidGroupInfo>& cards,
                  Action<bool> done) { MClient::PolymorphMix(cards, replyTo(done)); },
    .extract = [](Action<bool> done) { MClient::PolymorpFree(replyTo(done)); },
    .keep = [](uint32_t gsn, Action<bool> done) { MClient::PolymorphGet(gsn, replyTo(done)); },
    .exchange = [](uint32_t gsn, Action<bool> done) { MClient::PolymorphChange(gsn, replyTo(done)); },
    .wearSoul = UILogic::OnServerPolymorphSoulEquip,
    .removeSoul = UILogic::OnServerPolymorphSoulUnEquip,

    .updated = PolymorphUpdateEvent,
    .soulsWorn = OnUpdateEquipPolymorphSoul,
    .soulBadge = PolymorphSoulUpdateEvent,
    .kept = eGlobalMessageEventType::PolymorphCardChangeConfirm,

    .button = eHudButton::PolymorphButton,
    .soulFlag = UISoulPolymorph,
    .pointFlag = UIPointPolymorph,

    .badges = {HUD_MENU_POLYMORPHY, HUD_MENU_POLYMORPHY_TAB, HUD_MENU_POLYMORPHY_TAB_SUB,
               HUD_MENU_POLYMORPHY_MIX_REGISTE_BUTTON, HUD_MENU_POLYMORPHY_SOUL_TAB,
               HUD_MENU_POLYMORPHY_SOUL_EQUIPSLOT, HUD_MENU_POLYMORPHY_SOUL_CARD},
    .newSoul = ERedDotEvents::GET_NEW_POLYMORPHY_SOUL,
    .opened = RedDotManager::OnEventPolymorphPanelOpen,
    .soulSeen = RedDotManager::OnEventPolymorphSoulClick,

    .texts = {.name = 10000025,
              .useTab = 91390001,
              .inUse = 10000716,
              .composeTitle = kNoTitle,
              .useTitle = kNoTitle,
              .notHeld = 10003741,
              .askExtract = 10003776,
              .noExtract = 10003774,
              .extracted = 10003778,
              .soulsTitle = 10000471,
              .souls = 10003720,
              .pointsTitle = 10003748,
              .points = 10003721,
              .level = {}},
    .sounds = {"Effect_Polymorph_ON", "Effect_Polymorph_Off", "UI_PolymohpeClose"},
    .coolTimes = "Polymorph",
    .settings = "Polymorph_",
    .currencies = 21000001,
};

// The same members for puppets, in the same order. Besides the tables and requests, they differ in
// that a summoned puppet cannot be cancelled, that the compose and use screens have titles, and
// that each card shows a level text.
const CardKind kPuppets{
    .type = eCardType::Puppet,

    .card = [](uint32_t tid) { return read(LowDataMgr::GetPetInfo(tid)); },
    .cards = [] { return readAll(PetInfoInfoList); },
    .mix = [](uint32_t grade) { return readMix(LowDataMgr::GetPetMixInfo(grade)); },
    .soul = [](uint32_t tid) { return read(LowDataMgr::GetPetSoulInfo(tid)); },
    .points = [] { return readAll(PetPointInfoList); },
    .collections = [] { return readAll(PetCollectionInfoList); },
    .collectionsWith = [](uint32_t card) { return readRows(LowDataMgr::PetCollectionDic(card)); },
    .collectionSearch = eSearchType::PetCollection,
    .model =
        [](uint32_t tid) {
            // Puppets keep the resource in their own row; without a row the answer is 0, which
            // stands for no model.
            const auto row = LowDataMgr::GetPetInfo(tid);
            return row ? row->UnitResourceID : 0;
        },
    .exchangeType = 2,
    .anyOfGrade = [](uint32_t grade) { return read(LowDataMgr::GetPetInfoByRandomAndGrade(grade)); },
    .anyExchangeResult =
        [](uint32_t grade, std::vector<uint32_t>* seen, uint32_t resultTid) {
            return read(LowDataMgr::GetPetInfoByGetCardChangeInfo(grade, seen, resultTid));
        },

    .held = [] { return heldOf(store().PetInfos); },
    .heldCount = [](uint32_t tid) { return countOf(store().GetPetInfo(tid)); },
    .lastUpdate = [](uint32_t tid) { return dateOf(store().GetPetInfo(tid)); },
    .pending = [] { return pendingOf(store().PetReadyInfos); },
    .current = [] { return uint32_t(NetData::instance()->MyUnitInfo->PetTid); },
    .presetCard = &PresetMainInfo::PetGsn,
    .presetSouls = &PresetMainInfo::PetSoulPresetDic,
    .pointStats = []() -> const NetData::StatusDic& { return NetData::instance()->PetPointStatusDic; },
    .collectionStats = []() -> const NetData::StatusDic& {
        return NetData::instance()->PetCollectionStatusDic;
    },

    .summon = UILogic::ServerPetSommon,
    .canBeCancelled = false,
    .compose = [](const Records<TidGroupInfo>& cards,
                  Action<bool> done) { MClient::PetMix(cards, replyTo(done)); },
    .extract = [](Action<bool> done) { MClient::PetFree(replyTo(done)); },
    .keep = [](uint32_t gsn, Action<bool> done) { MClient::PetGet(gsn, replyTo(done)); },
    .exchange = [](uint32_t gsn, Action<bool> done) { MClient::PetChange(gsn, replyTo(done)); },
    .wearSoul = UILogic::OnServerPetSoulEquip,
    .removeSoul = UILogic::OnServerPetSoulUnEquip,

    .updated = PuppetUpdateEvent,
    .soulsWorn = OnUpdateEquipPetSoul,
    .soulBadge = PetSoulUpdateEvent,
    .kept = eGlobalMessageEventType::PuppetCardChangeConfirm,

    .button = eHudButton::PuppetButton,
    .soulFlag = UISoulPet,
    .pointFlag = UIPointPet,

    .badges = {HUD_MENU_PET, HUD_MENU_PET_TAB, HUD_MENU_PET_TAB_SUB, HUD_MENU_PET_MIX_REGISTE_BUTTON,
               HUD_MENU_PET_SOUL_TAB, HUD_MENU_PET_SOUL_EQUIPSLOT, HUD_MENU_PET_SOUL_CARD},
    .newSoul = ERedDotEvents::GET_NEW_PET_SOUL,
    .opened = RedDotManager::OnEventPetPanelOpen,
    .soulSeen = RedDotManager::OnEventPetSoulClick,

    .texts = {.name = 10000032,
              .useTab = 91390002,
              .inUse = 10000717,
              .composeTitle = 10000447,
              .useTitle = 10000463,
              .notHeld = 10003729,
              .askExtract = 10003777,
              .noExtract = 10003775,
              .extracted = 10003779,
              .soulsTitle = 10003758,
              .souls = 10003754,
              .pointsTitle = 10003753,
              .points = 10003755,
              .level = "Lv.1"},
    .sounds = {"Effect_MagicDoll_ON", "Effect_MagicDoll_Off", "UI_PetClose"},
    .coolTimes = "Pet",
    .settings = "Pet_",
    .currencies = 21000002,
};

}  // namespace

// Any type other than Puppet gives the polymorphs, so a caller has to make sure that it passes one
// of the two. The result is the same object on each call and can be kept by reference.
const CardKind& CardKind::of(eCardType type) {
    return type == eCardType::Puppet ? kPuppets : kPolymorphs;
}

DateTime CardKind::endOfUse(const CardRow& card) const {
    // The table counts in milliseconds. The division drops the remainder, so 90500 gives 90
    // seconds.
    constexpr uint32_t perSecond = 1000;
    // The year 1 means that there is no end, not that it has passed, so callers must check for a
    // lent card before they compare.
    if (card.UseLimitTime == 0 || heldCount(card.Tid) == 0) return {};
    // The time runs from the last update of the card's record. Updated at 12:00:00 with a
    // UseLimitTime of 3600000, it ends at 13:00:00.
    return lastUpdate(card.Tid) + TimeSpan::fromSeconds(card.UseLimitTime / perSecond);
}

bool CardKind::isUsable(const CardRow& card) const {
    // The test for 0 has to come before the comparison, because a card owned for good has the year
    // 1 as its end and would seem to be over. At the very moment of the end, a lent card is no
    // longer usable.
    return heldCount(card.Tid) != 0 && (card.UseLimitTime == 0 || UILogic::serverTime() < endOfUse(card));
}

uint32_t CardKind::setting(std::string_view name) const {
    // The prefix of the kind completes the key: for puppets, "Extract_MinGrade" becomes
    // "Pet_Extract_MinGrade". Both parts are copied into strings since views cannot be joined with
    // a plus.
    return uint32_t(LowDataMgr::GetConfigValue(std::string(settings) + std::string(name)));
}

}  // namespace halvard
