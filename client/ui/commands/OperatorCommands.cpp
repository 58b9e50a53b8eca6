/*
 * Turns the numbers an operator types into requests to the server, camera changes and debug
 * switches. CommandInput::read splits and bounds the text, and each row of the table at the end
 * pairs such an input with the function that takes the numbers. Those functions narrow the numbers
 * without checking them, so the limits in the table must fit the types they cast to. Requests
 * answer later through callbacks, which tell the player the outcome where a command passes one.
 */
#include "client/ui/commands/OperatorCommands.h"

#include "client/base/Strings.h"
#include "client/data/FieldStages.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/requests/CommandRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/stage.h"
#include "client/services/Popups.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Toasts.h"
#include "client/ui/commands/TestGetItemListPanel.h"
#include "client/ui/commands/TestMonsterStatUI.h"
#include "client/ui/commands/UICheatkeyKeybord.h"
#include "client/ui/commands/UICheatkeyPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/stage/StageChange.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/camera/CameraManager.h"
#include "engine/text/Decimal.h"
#include "engine/ui/LogConsole.h"

namespace halvard {

std::optional<CommandInput::Numbers> CommandInput::read(std::string_view text) const {
    std::string digits(text);
    // Spaces go before the split, so they never separate numbers: "1 2" is read as 12.
    std::erase(digits, ' ');
    const auto parts = StringExtension::Split<std::string>(digits, separator);
    if (parts.size() < needed) return {};
    Numbers numbers{};
    // Missing fields keep their 0, and parts past the fourth are ignored. With '/' and two needed
    // numbers, "4001/7" becomes 4001, 7, 0, 0, while "4001" alone has already been turned down.
    for (size_t i = 0; i < std::min(parts.size(), numbers.size()); ++i) {
        const auto number = readDecimal<uint64_t>(parts[i]);
        // A field without a limit of its own has the limit 0, so it accepts nothing but 0. For a
        // command with one number, "5,0" passes and "5,3" does not.
        if (!number || *number > limits[i]) return {};
        numbers[i] = *number;
    }
    return numbers;
}

namespace {

using Numbers = CommandInput::Numbers;
using UILogic::replyTo;
using UILogic::Wait;

constexpr uint32_t unknownText = 91540050, gotText = 91540051, gotManyText = 91540052, doneText = 91540053,
                   refusedText = 91540054, noGuildText = 91540055, onlyInVillageText = 91540056,
                   noChannelText = 91540057;

// Shared reply for commands that have no more to report than that they are done.
auto tellDone(Wait wait = Wait::Silent) {
    return replyTo([] { tellPlayer(doneText); }, wait);
}

// Shows the operator the error code itself, and does nothing if there was no error.
void showCode(const AnyOutcome& outcome) {
    if (outcome.error) UIMgr::OpenPopup(GetLocale(refusedText, outcome.errorCode()), {});
}

// The request names its target, here the operator's own character.
void raiseLevel(const Numbers& numbers) {
    MClient::GM_LevelUp(*NetData::instance()->MainUserInfo->NickName, uint32_t(numbers[0]), {});
}

void getPiece(const Numbers& numbers) {
    const auto tid = uint32_t(numbers[0]);
    const auto enchant = uint16_t(numbers[1]);
    // Captures by value, because the reply runs after getPiece has returned. The kind is passed in
    // so that the name is looked up in the right table.
    const auto tell = [=](eItemType kind) {
        return replyTo(
            [=] {
                const auto piece = UILogic::gradedNameOf(kind, tid, enchant);
                tellPlayer(gotText, piece ? piece->name : "");
            },
            Wait::Silent);
    };
    // The TID alone decides the kind: equipment is tried first, then jewels. If neither table
    // knows it, the command is refused and no request goes out.
    if (LowDataMgr::GetEquipInfo(tid))
        MClient::GM_GetEquipmentItem(tid, enchant, tell(eItemType::eItemType_Equipment));
    else if (LowDataMgr::GetJewelInfoInfo(tid))
        MClient::GM_GetJewelItem(tid, enchant, tell(eItemType::eItemType_Jewel));
    else
        refuseWith(unknownText, tid);
}

void getItem(const Numbers& numbers) {
    const auto tid = uint32_t(numbers[0]);
    const auto item = LowDataMgr::GetItemInfo(tid);
    if (!item) return refuseWith(unknownText, tid);
    // The row and the count are copied into the reply, which outlives this call.
    const auto tell = [item, count = numbers[1]] {
        tellPlayer(gotManyText, GetLocale(item->ItemName), count);
    };
    MClient::GM_GetItem(tid, numbers[1], replyTo(tell, Wait::Silent));
}

void getEachPolymorph(const Numbers&) {
    MClient::ReqTest_GetAllPolymorph(tellDone(Wait::Unchecked));
}

void getEachPet(const Numbers&) {
    MClient::ReqTest_GetAllPet(tellDone(Wait::Unchecked));
}

void openSets(const Numbers&) {
    UIMgr::Open<TestGetItemListPanel>();
}

void fillCollections(const Numbers& numbers) {
    const uint64_t grade = numbers[0];
    // A grade outside 1 to 3 ends the command without a request or a message.
    if (grade < 1 || grade > 3) return;
    std::vector<uint32_t> collections;
    // Typing 2 gathers the TID of every collection of grade 2, and all of them go out in one
    // request.
    for (const auto row : ItemCollectionLowData::ItemCollectionInfoList)
        if (row->CollectionGrade == grade) collections.push_back(row->TID);
    if (!collections.empty()) MClient::Test_AddItemCollection(collections, tellDone());
}

// A sip of mana is enough to try what is short of it.
void setHealth(const Numbers& numbers) {
    constexpr uint32_t mana = 10;
    MClient::ReqTest_SetHpMp(uint32_t(numbers[0]), mana, {});
    // Closes at once, as the request above has no reply to wait for.
    UIPanelCloser::Close<UICheatkeyPanel>();
}

void setMainQuest(const Numbers& numbers) {
    MClient::Test_SetMainQuest(uint32_t(numbers[0]), tellDone());
}

void setQuestProgress(const Numbers& numbers) {
    // The first number is the quest and the rest its progress. The request carries all three
    // values, so typing "12,5" sends 5, 0 and 0 for quest 12.
    const auto [quest, first, second, third] = numbers;
    MClient::Test_SetQuestAddProgress(quest, uint32_t(first), uint32_t(second), uint32_t(third),
                                      [](const AnyOutcome& outcome) {
                                          showCode(outcome);
                                          // The panel stays open after an error, so the operator
                                          // can correct the numbers.
                                          if (!outcome.error) UIPanelCloser::Close<UICheatkeyPanel>();
                                      });
}

void raiseGuild(const Numbers& numbers) {
    MClient::Test_GuildLevelUp(uint32_t(numbers[0]), tellDone());
}

void setGuildQuestProgress(const Numbers& numbers) {
    const auto [quest, first, second, third] = numbers;
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // The request needs the GuildGsn, so without a guild the command stops here.
    if (!guild) return UIMgr::OpenPopup(GetLocale(noGuildText), {});
    MClient::GM_SetGuildQuestProgress(guild->GuildGsn, uint32_t(quest), uint32_t(first), uint32_t(second),
                                      uint32_t(third), [](const AnyOutcome& outcome) {
                                          showCode(outcome);
                                          if (outcome) tellPlayer(doneText);
                                      });
}

void changeChannel(const Numbers& numbers) {
    // Checked before the request, so a character outside baltStage never asks the server for
    // another channel.
    if (NetData::instance()->MainUserInfo->LastStageId != baltStage) return refuseWith(onlyInVillageText);
    MClient::ChangeChannel(uint32_t(numbers[0]), [](const AnyOutcome& outcome) {
        if (!outcome) return refuseWith(noChannelText);
        // Only an accepted change closes the panel and starts the stage change; a refusal leaves
        // the operator where they were.
        UIPanelCloser::Close<UICheatkeyPanel>();
        startStageChange();
    });
}

void zoom(const Numbers& numbers) {
    // The number is a percentage: 50 becomes 0.5, and the limit of 100 in the table keeps the
    // result at 1 or below.
    CameraManager::instance()->CheatkeyCode(float(numbers[0]) / 100);
}

bool isLogShown() {
    const auto console = findOne<LogConsole>();
    // A console that cannot be found counts as off.
    return console && console->enabled();
}

void showLog(bool on) {
    SceneManagerCustom::instance()->ShowConsole(on);
}

bool isInTestMode() {
    return InGameEditor::instance()->TestMode;
}

void setTestMode(bool on) {
    InGameEditor::instance()->TestMode = on;
}

// The functions are template arguments so that the lambdas capture nothing and convert to the
// plain function pointers of OperatorCommand. The input stays empty, and since its limits of 0
// would make read refuse a 1, the switch's number has to reach run directly.
template <auto isOn, auto turn>
constexpr OperatorCommand toggle(uint32_t caption) {
    return {caption, {}, [](const Numbers& on) { turn(on[0] != 0); }, [] { return isOn(); }};
}
// For a switch that is just a variable. The reference is a template argument for the same reason,
// so the variable must have static storage.
template <bool& value>
constexpr OperatorCommand toggle(uint32_t caption) {
    return {caption, {}, [](const Numbers& on) { value = on[0] != 0; }, [] { return value; }};
}

}  // namespace

std::span<const OperatorCommand> operatorCommands() {
    // Each limit matches the type its command casts to. For a piece, any16 stops at 65535; a typed
    // 65536 would otherwise turn into enchant 0.
    constexpr uint64_t any32 = UINT32_MAX, any16 = UINT16_MAX, any64 = UINT64_MAX, percent = 100;
    constexpr CommandInput level{91540030, {any32}}, piece{91540031, {any32, any16}, 2, '/'},
        stack{91540032, {any32, any64}, 2, '/'}, health{91540033, {any32}}, quest{91540034, {any32}},
        progress{91540035, {any32, any32, any32, any32}}, grade{91540036, {any32}},
        channel{91540037, {any32}}, ratio{91540038, {percent}};
    // Static, because the returned span only points at the table and must stay valid after the
    // call.
    static constexpr OperatorCommand commands[] = {
        {91540002, level, raiseLevel},
        {91540003, piece, getPiece},
        {91540004, stack, getItem},
        {91540005, {}, openSets},
        {91540006, {}, getEachPolymorph},
        {91540007, {}, getEachPet},
        {91540008, grade, fillCollections},
        {91540009, health, setHealth},
        {91540010, quest, setMainQuest},
        {91540011, progress, setQuestProgress},
        {91540012, level, raiseGuild},
        {91540013, progress, setGuildQuestProgress},
        {91540014, channel, changeChannel},
        {91540015, ratio, zoom},
        toggle<UICheatkeyKeybord::isOn, UICheatkeyKeybord::turn>(91540016),
        toggle<TestMonsterStatUI::isViewMonsterName, TestMonsterStatUI::viewMonsterName>(91540017),
        toggle<TestMonsterStatUI::isViewMonsterExp>(91540018),
        toggle<isLogShown, showLog>(91540019),
        toggle<isInTestMode, setTestMode>(91540020),
        toggle<GameInfoBase::WorldMapTeleportTestActive>(91540021),
    };
    return commands;
}

}  // namespace halvard
