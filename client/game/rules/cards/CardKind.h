#pragma once

// Polymorphs and puppets under common names, so that what both can do is written once:
//
//     const CardKind& kind = CardKind::of(eCardType::Puppet);
//     if (const CardRow card = kind.card(tid)) NameLabel->setText(GetLocale(card.Name));
//
// Whatever tells the two apart stands here, and nowhere else.

#include <map>
#include <string_view>
#include <vector>

#include "client/base/Event.h"
#include "client/data/JsonCustomData.h"
#include "client/game/events/MessageEvents.h"
#include "client/game/rules/cards/CardType.h"
#include "client/game/rules/hud/HudButton.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/texts/SearchNames.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/forward/cards.h"
#include "client/services/RedDots.h"
#include "engine/objects/Action.h"
#include "engine/text/DateTime.h"

namespace halvard {

// Rows of the tables. One that was not found is false.
struct CardRow {
    uint32_t Tid = 0, Grade = 0, Name = 0, SortNum = 0;
    std::string_view Icon, UseWeaponIcon;  // puppets have no weapon
    uint32_t ClassType = 0;                // eClassType bits of those whom it suits best
    uint32_t SkillContinuanceID = 0, Soul = 0, Points = 0;
    uint32_t UseLimitTime = 0;          // milliseconds for which it is lent; 0 for good
    float UIScale = 100, UIHeigth = 0;  // of its model on a screen, in percent and metres
    JsonCustomData DropLocationInfo;
    uint32_t GetMakeItemInfo = 0, GetInfoLocale = 0, GetShopTID = 0;

    explicit operator bool() const { return Tid != 0; }
};

struct CardMixRow {
    uint32_t Grade = 0, NeedCount = 0;
    uint32_t GeMileageItemID = 0, GeMileageItemCount = 0;  // for a card that did not rise

    explicit operator bool() const { return Grade != 0; }
};

struct CardSoulRow {
    uint32_t Tid = 0, Grade = 0, Name = 0, SortNum = 0;
    std::string_view Icon;
    uint32_t Slot = 0;  // ePolymorphSoulType or ePetSoulType
    uint32_t Option = 0;

    explicit operator bool() const { return Tid != 0; }
};

struct CardPointRow {
    uint32_t Tid = 0, Min = 0, Option = 0;
};

struct CardCollectionRow {
    uint32_t TID = 0, Grade = 0, Name = 0, CollectionCount = 0, RewardOption = 0;
    JsonCustomData Cards;
};

struct HeldCard {
    uint32_t Tid = 0, Cnt = 0;  // at least 1
};

// A new card that the player may still exchange.
struct PendingCard {
    uint32_t Gsn = 0, Tid = 0, Cnt = 0;  // Cnt: exchanges made
    DateTime StandBy;                    // since when it waits
};

struct CardKind {
    static const CardKind& of(UILogic::eCardType type);  // Polymorph or Puppet

    UILogic::eCardType type;

    // Tables
    CardRow (*card)(uint32_t tid);
    std::vector<CardRow> (*cards)();  // in the order of the table
    CardMixRow (*mix)(uint32_t grade);
    CardSoulRow (*soul)(uint32_t tid);
    std::vector<CardPointRow> (*points)();
    std::vector<CardCollectionRow> (*collections)();
    std::vector<CardCollectionRow> (*collectionsWith)(uint32_t card);
    eSearchType collectionSearch;
    uint32_t (*model)(uint32_t tid);  // its unit resource; 0 for none
    uint32_t exchangeType;            // CardGetType of GetCardChangeInfoList
    // A card by chance, for presentations: any of a grade, or one that an exchange can give (CardLookups.h).
    CardRow (*anyOfGrade)(uint32_t grade);
    CardRow (*anyExchangeResult)(uint32_t grade, std::vector<uint32_t>* seen, uint32_t resultTid);

    // What the server has told
    std::vector<HeldCard> (*held)();  // without those whose count is 0
    uint32_t (*heldCount)(uint32_t tid);
    DateTime (*lastUpdate)(uint32_t tid);   // the year 1 for one that is not held
    std::vector<PendingCard> (*pending)();  // without settled ones
    uint32_t (*current)();                  // the card that the character wears, or that follows it; or 0
    uint32_t PresetMainInfo::*presetCard;   // the id of its card
    PresetMainInfo::Souls PresetMainInfo::*presetSouls;
    // What points and collections grant, by the id of a stat.
    const std::map<uint32_t, float>& (*pointStats)();
    const std::map<uint32_t, float>& (*collectionStats)();

    // Requests, behind the wait indicator
    void (*summon)(uint32_t tid, uint32_t preset, Action<bool>);  // 0 takes it out
    bool canBeCancelled;                                          // not only by its preset
    void (*compose)(const Records<TidGroupInfo>& cards, Action<bool>);
    void (*extract)(Action<bool>);
    void (*keep)(uint32_t gsn, Action<bool>);
    void (*exchange)(uint32_t gsn, Action<bool>);
    void (*wearSoul)(uint32_t cardTid, Action<bool>);
    void (*removeSoul)(uint32_t slot, Action<bool>);

    // Events
    const Event<>& updated;            // cards or pending cards have changed
    const Event<>& soulsWorn;          // a soul was put on or taken off
    const Event<uint32_t>& soulBadge;  // a soul has become new, or was seen; the card
    eGlobalMessageEventType kept;      // a new card was kept

    // Where it is open
    eHudButton button;
    eServerContentsOpenFlag soulFlag, pointFlag;

    // Badges
    struct {
        ERedDotPoints menu, tab, gradeTab, registerButton, soulTab, soulSlot, soulCard;
    } badges;
    ERedDotEvents newSoul;
    void (*opened)();  // its screen
    void (*soulSeen)(uint32_t cardTid);

    // Texts and sounds. A title of 0 is none.
    struct {
        uint32_t name, useTab, inUse, composeTitle, useTitle, notHeld, askExtract, noExtract, extracted;
        uint32_t soulsTitle, souls, pointsTitle, points;  // explanations
        std::string_view level;                           // on each card
    } texts;
    struct {
        std::string_view on, off, close;
    } sounds;
    std::string_view coolTimes;  // part of the keys of its buttons (RefreshTime.h)
    std::string_view settings;   // how the names of its rows in the configuration begin
    uint32_t currencies;         // the row there with the items that its screen counts

    // The end of a lent card: the year 1 if it is not held or not lent.
    DateTime endOfUse(const CardRow& card) const;
    bool isUsable(const CardRow& card) const;  // held, and not over if it is lent
    // A setting of this kind: "Extract_MinGrade". 0 without its row.
    uint32_t setting(std::string_view name) const;
};

}  // namespace halvard
