/*
 * Owns one rule object per badge event and passes each call on to it. Init creates the rules, lets
 * them take their first look and starts the watch; a later Init repeats the looks only if
 * OnCharacterLogin was called in between. The forwarding functions do nothing for an event without
 * a rule, which is also the state before Init and after Clear. Clear stops the watch, then clears
 * the rules, then removes the marks.
 */
#include "client/services/RedDotManager.h"

#include <array>

#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/rules/reddot/RedDotMarks.h"
#include "client/game/rules/reddot/RedDotWatch.h"
#include "client/game/store/MyCharacter.h"

namespace halvard {
namespace {

using enum ERedDotEvents;

// clang-format off
constexpr ERedDotEvents startingOrder[] = {
    GET_NEW_EQUIP, GET_NEW_ITEM, GET_NEW_RUNE, EQUIP_WEAR, RUNE_WEAR, CHECK_RUNE, ATTENDANCE, STATPOINT, MAIL_GET,
    MESSAGE_PERSONAL, MESSAGE_GUILD, NEW_SKILL_LEARN, GET_NOT_SKILL_LEARN, RECOVER, TRADEMARKET_CALCULATE,
    NEW_ACHIEVEMENT, GUILD_MEMORY, NEW_PVP_RECORD, CASHSHOP_SUPPLY, SHOP_GACHASTORAGE, ITEMCOLLECTION_COMPLETE,
    SKILLBOOK_MIX, POLYMORPHY_MIX, POLYMORPHY_CHANGE, PET_MIX, PET_CHANGE, ENCHANT_EQUIP, ENCHANT_ACCES,
    ENCHANT_ATTRIBUTE, ENCHANT_RUNE, MANABULLET_ENHANCE, BOSS_APPEAR, DUNGEON_TIME, GUILD_RAID, GUILD_JOIN,
    GUILD_INVITATION, GUILD_ATTENDANCE, GUILD_DONATION, GUILD_QUEST_REWARD, GUILD_MISSION_REWARD,
    GUILD_STORAGE_NEWITEM, GUILD_STORAGE_SELLITEM, GUILD_STORAGE_RECIEVE, GUILD_STORAGE_CALCULATE,
    GUILD_STORAGE_TEX, FRIEND_REQUEST, POLYMORPHY_SOUL_WEAR, GET_NEW_POLYMORPHY_SOUL, PET_SOUL_WEAR,
    GET_NEW_PET_SOUL, GUILD_JOINREQUEST, DAILYMISSION_COMPLETE, WARPOSSESSION_RELIC, WARPOSSESSION_OCCUPATION,
    ENCHANT_AWAKEN, ENCHANT_OPTION_CHANGE};
// clang-format on

struct RedDotRules : Singleton<RedDotRules> {
    bool IsInit = false;
    // Indexed by event; a slot is null where no rule is registered.
    std::array<std::shared_ptr<RedDotEventBase>, redDotEventCount> RedDotEventDic;
    RedDotWatch watch;
    uint32_t level = 0;       // of the character, when the rules last heard of it
    bool isToldAnew = false;  // the server has, and the rules have not looked since
};

// It outlives a logout in the middle of its work.
std::shared_ptr<RedDotEventBase> ruleOf(ERedDotEvents event) {
    // Returns a copy of the pointer, which is what keeps the rule alive while a call to it runs.
    return RedDotRules::instance().RedDotEventDic.at(size_t(event));
}

void Binding(RedDotRules& rules) {
    for (ERedDotEvents event : startingOrder) {
        const auto make = RedDotEventBase::makerOf(event);
        if (!make) continue;
        auto& rule = rules.RedDotEventDic[size_t(event)] = make();
        rule->EventType = event;
    }
    // A second pass, so that every rule exists and knows its EventType before any Init runs. Each
    // first look directly follows its own Init, so it may come before the Init of rules later in
    // the order.
    for (ERedDotEvents event : startingOrder) {
        if (auto rule = ruleOf(event)) rule->Init();
        RedDotManager::InitEvent(event);
    }
}

}  // namespace

RedDotEventBase::Maker& RedDotEventBase::makerOf(ERedDotEvents event) {
    // Local to the function because rules register from static initialisers in their own source
    // files, whose order is not fixed. The braces start all entries as null.
    static std::array<Maker, redDotEventCount> makers{};
    return makers.at(size_t(event));
}

namespace RedDotManager {

void Init() {
    auto& rules = RedDotRules::instance();
    // Taken on the very first Init too, since that one looks at everything anyway.
    const bool isToldAnew = std::exchange(rules.isToldAnew, false);
    if (std::exchange(rules.IsInit, true)) {
        if (isToldAnew)
            for (ERedDotEvents event : startingOrder) InitEvent(event);
        return;
    }
    // Set before the watch starts, so the first level-up is compared with a real level.
    rules.level = UILogic::CharacterLv();
    Binding(rules);
    rules.watch.start();
}

void OnCharacterLogin() {
    RedDotRules::instance().isToldAnew = true;
}

void Clear() {
    auto& rules = RedDotRules::instance();
    if (!std::exchange(rules.IsInit, false)) return;
    rules.watch.stop();
    // The array is emptied before the rules are cleared, so an event arriving meanwhile finds no
    // rule.
    for (const auto& rule : std::exchange(rules.RedDotEventDic, {}))
        if (rule) rule->Clear();
    // Clearing a rule in the base class empties its list without unmarking the badges, so the
    // marks go here.
    RedDotMarks::instance().darken();
}

void InitEvent(ERedDotEvents event) {
    if (auto rule = ruleOf(event)) rule->InitAction();
}

void UpdateEvent(ERedDotEvents event, ERedDotPoints point, uint64_t id) {
    if (auto rule = ruleOf(event)) rule->UpdateAction(point, id);
}

void AddEventAction(ERedDotEvents event, ERedDotPoints point, uint64_t id) {
    if (auto rule = ruleOf(event)) rule->AddAction(point, id);
}

void RemoveEventAction(ERedDotEvents event, ERedDotPoints point, uint64_t id) {
    if (auto rule = ruleOf(event)) rule->RemoveAction(point, id);
}

void DisableEvent(ERedDotEvents event) {
    if (auto rule = ruleOf(event)) rule->DisableRedDotPoint();
}

void CheckEvent(ERedDotEvents event) {
    if (auto rule = ruleOf(event)) rule->CheckRedDotPoint();
}

void OnEventLevelUp(uint32_t level) {
    constexpr uint32_t dailyMissionsOpen = 40;
    const uint32_t before = std::exchange(RedDotRules::instance().level, level);
    UpdateEvent(STATPOINT);
    UpdateEvent(GUILD_JOIN);
    if (UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::UIHudFieldBoss))
        UpdateEvent(BOSS_APPEAR);
    // Going from 38 to 41 passes by the second test and reaching 40 by the first, while 41 to 42
    // does nothing.
    if (level == dailyMissionsOpen || (before < dailyMissionsOpen && level > dailyMissionsOpen))
        InitEvent(DAILYMISSION_COMPLETE);
}

}  // namespace RedDotManager
}  // namespace halvard
