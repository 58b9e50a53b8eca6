/*
 * Shows the account's characters as slots and lets the player enter the game with one, delete one
 * or go on to create another. LateInit fills the slots through SetInfo and selects the first with
 * ToggleSlotEvent, which stores it in current_; the details, connect and delete methods all read
 * that slot. CountDown checks the slots once a second and leaves for the server selection when one
 * of them says so. A deletion or its cancellation comes back through OnDeletionChanged, which
 * fills the slots again.
 */
#include "client/ui/login/characters/UIPopupCharacterSelect.h"

#include <algorithm>
#include <numeric>

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/login/CharacterRules.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/storage.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/login/Connect.h"
#include "client/ui/login/LoginCalls.h"
#include "client/ui/login/characters/CharacterBoxes.h"
#include "client/ui/login/characters/CharacterStage.h"
#include "client/ui/login/characters/UICharacterSlotItem.h"
#include "client/ui/login/characters/UIPopupCharacterCreate.h"
#include "client/ui/pvp/Tendency.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

// An entry without a number is one more than the entry before it: kHoursAgo is 10000022 and
// kLockedAdvice 91185012. An entry inserted in the middle of a run therefore shifts the ids of
// those after it.
enum SelectionText : uint32_t {
    kDaysAgo = 10000021,
    kHoursAgo,
    kMinutesAgo,
    kChaotic = 10000277,
    kNeutral,
    kLawful,
    kNoStage = texts::none,
    kKeep = 10000492,
    kJustNow,
    kKeepTitle = 10002003,
    kKeepQuestion,
    kDelete,
    kCount = 10002008,
    kPlaceIsLocked = 10002012,
    kNobodyChosen = 10002104,
    kDeletionAsked = 19000237,
    kDeletionCancelled,
    kLevelTooLow = 19000241,
    kInGuild,
    kDeleteQuestion = 19000246,
    kSelectionTitle = 91185001,
    kEnter,
    kCreate,
    kGuild,
    kTendency,
    kLastStage,
    kLastPlayed,
    kCreated,
    kOpenTitle,
    kOpenAdvice,
    kLockedTitle,
    kLockedAdvice
};

// Takes the largest unit with a count above zero, so the order from days to minutes matters: 26
// hours read as 1 day, 90 minutes as 1 hour. Below one minute, or with a date ahead of the
// server's clock, no count is above zero and the text is kJustNow.
std::string timeSince(std::string_view date) {
    const TimeSpan span = UILogic::serverTime() - UILogic::GetDate(date);
    for (const auto& [count, text] :
         {std::pair(span.days(), kDaysAgo), {span.hours(), kHoursAgo}, {span.minutes(), kMinutesAgo}})
        if (count > 0) return GetLocale(text, count);
    return GetLocale(kJustNow);
}

// Three sheets lie on top of each other and only EnabledInfo starts visible. ToggleSlotEvent
// switches between them by these names, which match the fields of the panel.
UiBox selectionDetails() {
    using namespace hint;
    const auto fact = [](SelectionText name, std::string_view field) {
        return row(
            {caption(name).font(18).tint(theme::dim).width(110), label(field).font(18).right().verbatim()});
    };
    const auto sheet = [](std::string_view name, const UiBoxes& lines) {
        return column(name, lines).width(340).pad(22).gap(12).look(theme::window);
    };
    const auto advice = [&](std::string_view name, SelectionText head, SelectionText text) {
        return sheet(name, {heading("Head", head).centered(), divider(), paragraph("Advice", text).font(19)});
    };
    return stack(
        {sheet("EnabledInfo",
               {classHeading("ClassLabel", "InfoLabel_Title"), label("InfoLabel_ex").font(18).lines(3),
                divider(), fact(kGuild, "GuildNameLabel"), fact(kTendency, "CharacterTendencyLabel"),
                fact(kLastStage, "LastLoginStageLabel"), fact(kLastPlayed, "LastLoginDTLabel"),
                fact(kCreated, "CreateDTLabel"), divider(), button("DeleteButton").size(0, 44).font(18)}),
         advice("OpenInfo", kOpenTitle, kOpenAdvice).at(Pivot::Center).hidden(),
         advice("DisabledInfo", kLockedTitle, kLockedAdvice).at(Pivot::Center).hidden()});
}

}  // namespace

// ConnectButton and CreateButton share one spot in the corner, which works because ToggleSlotEvent
// shows at most one of them.
SCREEN(UIPopupCharacterSelect, "Popup/Login/CharacterSelectPanel")
HINTS(UIPopupCharacterSelect, stack("CharacterDrag").cover().touchable(),
      wayBack("ServerButton", kSelectionTitle),
      anchored("Anchor_L", Pivot::BottomLeft,
               {scroll("Places", {list<UICharacterSlotItem>("SlotGrid")}).size(330, 572),
                stack({label("UnitCountLabel").font(18).centered()}).size(330, 32).look(theme::glass)})
          .pad(20),
      anchored("Anchor_R", Pivot::Right, {selectionDetails()}).pad(20),
      anchored("Anchor_BR", Pivot::BottomRight,
               {stack({wayOn("ConnectButton", kEnter), wayOn("CreateButton", kCreate).hidden()})})
          .pad(20))

void UIPopupCharacterSelect::Init() {
    onClick(ServerButton, eUISoundCommon::Close, bind<&UIPopupCharacterSelect::ServerButtonEvent>(this));
    onClick(ConnectButton, eUISoundCommon::Confirm, bind<&UIPopupCharacterSelect::ConnectButtonEvent>(this));
    // Goes through OnCurrentServerCheck, since CreateButtonEvent refuses when the server's data
    // has not been loaded.
    onClick(CreateButton, eUISoundCommon::Confirm, bind<&UIPopupCharacterSelect::OnCurrentServerCheck>(this));
    onClick(DeleteButton, eUISoundCommon::Close, bind<&UIPopupCharacterSelect::DeleteButtonEvent>(this));
    CharacterStage::TurnByDragging(CharacterDrag);
}

void UIPopupCharacterSelect::LateInit() {
    UIBasePanel::LateInit();
    UIMgr::ShowIndicatorPanel(false);
    SoundMgr::PlayTableSound("BGM_Login", eSoundLayer::InGame, true);
    CharacterStage::SetUp();

    SetInfo();
    // Needs the list that SetInfo has just built. With no slots it passes null, which hides all
    // three sheets and both buttons.
    ToggleSlotEvent(CharacterSlotItemList.empty() ? nullptr : CharacterSlotItemList.front());
    // If LateInit runs again, the earlier countdown has to end first, or two of them would check
    // the same slots.
    stop(countdown_);
    countdown_ = start(CountDown());
}

void UIPopupCharacterSelect::SetInfo() {
    const auto net = NetData::instance();
    const auto& characters = net->UserInfos;
    // Sorts indices instead of the characters themselves, because UserInfosGuildName is matched to
    // UserInfos by position and both must be read with the same index.
    std::vector<size_t> order(characters.size());
    std::iota(order.begin(), order.end(), 0);
    // Newest connection first. The sort is stable, so characters with equal dates keep the order
    // they have in UserInfos.
    std::ranges::stable_sort(order, std::greater(),
                             [&](size_t i) { return UILogic::GetDate(*characters[i]->LastConnDT); });

    const size_t bought = net->m_AccountSlotInfo ? size_t(net->m_AccountSlotInfo->UnitSlotCnt) : 0;
    // Bought places add to the free ones: with 3 free and 2 bought, places 0 to 4 are open and the
    // rest are locked.
    const size_t places = UILogic::allCharacterPlaces(), open = UILogic::freeCharacterPlaces() + bought;
    CharacterSlotItemList = SlotGrid->Refresh<UICharacterSlotItem>(places);
    for (size_t place = 0; place < places; ++place) {
        const auto slot = CharacterSlotItemList[place];
        // SIZE_MAX marks a place without a character. It fails both bounds checks below, so the
        // slot gets an empty record and an empty guild name. With 2 characters and 5 places this
        // holds for places 2 to 4.
        const size_t i = place < order.size() ? order[place] : SIZE_MAX;
        slot->SetInfo(i < characters.size() ? characters[i] : Rec<UserInfo>(),
                      i < net->UserInfosGuildName.size() ? net->UserInfosGuildName[i] : "", place < open);
        // Comes after SetInfo of the slot because the choice of name reads the slot's state. A
        // locked place can still be selected, and then shows DisabledInfo.
        onClick(slot->object(), slot->_UserInfo || slot->IsOpenSlot ? "click" : "UI_LockBtnon",
                bind(this, [this, slot] { ToggleSlotEvent(slot); }));
    }
    UnitCountLabel->setText(GetLocale(kCount, characters.size(), places));
    // Characters beyond the number of places get no slot, and the red count is the sign of it: 6
    // of 5 is red, 5 of 5 is not.
    UnitCountLabel->color = characters.size() > places ? rgb(255, 0, 0) : rgb(255, 165, 109);
}

// Decides between three states. A place with a character counts as taken even when it is locked,
// so its details are shown and ConnectButtonEvent does the refusing. An empty place is either
// open, which offers creation, or locked. Null is none of these and hides everything.
void UIPopupCharacterSelect::ToggleSlotEvent(const Ref<UICharacterSlotItem>& slot) {
    current_ = slot;
    for (const auto& each : CharacterSlotItemList) each->SetSelected(each == slot);
    const bool isTaken = slot && slot->_UserInfo, isOpen = slot && slot->IsOpenSlot;
    for (const auto& object : {EnabledInfo, ConnectButton}) object->setActive(isTaken);
    for (const auto& object : {OpenInfo, CreateButton}) object->setActive(!isTaken && isOpen);
    DisabledInfo->setActive(slot && !isTaken && !isOpen);
    // Without a character the model of the previous selection has to go. The return also protects
    // the code below, which reads the character's record.
    if (!isTaken) return CharacterStage::instance().DestroyCharacterModel();

    const UserInfo& character = *slot->_UserInfo;
    // A character without saved looks is shown with a default PlayerCustomInfo.
    const PlayerCustomInfo looks =
        character.PlayerCustominfo ? *character.PlayerCustominfo : PlayerCustomInfo();
    CharacterStage::instance().Show(character.CharacterTid, looks.HairId, looks.FaceId);
    ShowDetails();
    RefreshCharacterDeleteButton();
}

// Needs current_ to hold a character; ToggleSlotEvent calls it only after checking that.
void UIPopupCharacterSelect::ShowDetails() {
    const UserInfo& character = *current_->_UserInfo;
    // Null for a class id that the table does not have; the three class texts are then left empty.
    const auto type = LowDataMgr::GetCharacterInfo(character.CharacterTid);
    UIMgr::SetSprite(ClassSprite, UILogic::GetCharacterClassIcon(character.CharacterTid, 3));
    ClassLabel->setText(type ? GetLocale(type->ClassName) : "");
    InfoLabel_Title->setText(type ? GetLocale(type->ClassTitle) : "");
    InfoLabel_ex->setText(type ? GetLocale(type->ClassDes) : "");

    // Only the sign picks the word: below zero kChaotic, above zero kLawful, exactly zero
    // kNeutral. The colour comes from the grade, or is the default one if there is no grade.
    const int32_t tendency = character.iTendency;
    const auto grade = UIPVPHelper::GetTendencyInfo(tendency);
    CharacterTendencyLabel->setText(GetLocale(tendency < 0 ? kChaotic : tendency > 0 ? kLawful : kNeutral));
    CharacterTendencyLabel->color = grade ? UIPVPHelper::GetTendencyColorType(tendency, grade) : Color();

    const auto stage = LowDataMgr::GetStageInfoInfo(character.LastStageId);
    LastLoginStageLabel->setText(GetLocale(stage ? stage->Name : kNoStage));
    GuildNameLabel->setText(current_->GuildName);
    CreateDTLabel->setText(UILogic::GetDate(*character.CreateDT).text("yyyy-MM-dd HH:mm"));
    LastLoginDTLabel->setText(timeSince(*character.LastConnDT));
}

// Goes on while DeleteWaitTimeCheck holds for all slots; the first one that answers false ends the
// loop and sends the player to the server selection. The list is read anew in each round, so slots
// refilled by SetInfo are picked up. An empty list counts as holding and keeps the loop waiting.
Routine UIPopupCharacterSelect::CountDown() {
    while (std::ranges::all_of(CharacterSlotItemList, [](auto& slot) { return slot->DeleteWaitTimeCheck(); }))
        co_await seconds(1);
    co_await nextFrame();  // not in the middle of the opening
    ServerButtonEvent();
}

// Serves the button, the way back and the end of CountDown alike. The login type is set before
// GameLogout is called.
void UIPopupCharacterSelect::ServerButtonEvent() {
    stop(countdown_);
    CharacterStage::instance().DestroyCharacterModel();
    NetData::instance()->GameClientLoginType = eGameClientLoginType::MoveServerSelect;
    UILogic::GameLogout();
}

void UIPopupCharacterSelect::ConnectButtonEvent() {
    if (!current_ || !current_->_UserInfo) return;
    const UserInfo& character = *current_->_UserInfo;
    // The refusals stand before the delay below, so a refused click does not use it up.
    if (!current_->IsOpenSlot) return refuseWith(kPlaceIsLocked);
    if (UILogic::isBeingDeleted(character.eUnitStateType)) return refuseWith(ServerRefusal::beingDeleted);
    // DoubleClickDelay is a point in time, not a length: a click at 10.0 sets it to 11.0, one at
    // 10.4 is ignored, and one at 11.0 counts again.
    if (DoubleClickDelay > Time::now()) return;
    DoubleClickDelay = Time::now() + 1;
    // The callback captures nothing of the panel, so it does not depend on the panel still being
    // there when the answer arrives.
    UILogic::ServerCharacterLogin(character.Cuid, [](bool isIn) {
        if (isIn) UILogic::EnterLastStage(NetData::instance()->ushCurrentConnectedChannelID);
    });
}

void UIPopupCharacterSelect::OnCurrentServerCheck() {
    if (UILogic::GetLastServerInfo()) return CreateButtonEvent();
    // The answer's flag is ignored, because CreateButtonEvent looks up the server itself and
    // refuses if it is still unknown.
    UILogic::GetServerInfoListImmediate(bind(this, [this](bool) { CreateButtonEvent(); }));
}

void UIPopupCharacterSelect::CreateButtonEvent() {
    const auto server = UILogic::GetLastServerInfo();
    if (!server) return refuseWith(ServerRefusal::closed);
    if (server->bIsCannotBeCreateCharacter) return refuseWith(ServerRefusal::noNewCharacters);
    // Starts with the paladin; the false is Arguments::mute.
    UIMgr::Open<UIPopupCharacterCreate>(PrevReturnType::Hide, {eCharacterClassType::PALADIN, false});
}

// One button with two meanings: it cancels the deletion of a character that is leaving, and
// otherwise asks to delete it.
void UIPopupCharacterSelect::DeleteButtonEvent() {
    if (!current_ || !current_->_UserInfo) return refuseWith(kNobodyChosen);
    const UserInfo& character = *current_->_UserInfo;
    const auto ask = [&](SelectionText title, SelectionText question, auto request, EUnitStateType state,
                         SelectionText done) {
        // Runs when the player has answered, after this method has returned, so it captures
        // copies. The Cuid is copied rather than the record, and the character is looked up again
        // by it.
        const auto send = [=, Cuid = *character.Cuid, then = OnDeletionChanged(done)] {
            const auto isDone = [=] {
                // The request counts as done once the character has the wanted state, or is no
                // longer in the list at all.
                const auto listed = findBy(NetData::instance()->UserInfos, &UserInfo::Cuid, Cuid);
                return !listed || listed->eUnitStateType == state;
            };
            Entrance::askOnce([=](Action<const AnyOutcome&> answer) { request(Cuid, answer); }, isDone,
                              UILogic::replyTo(then, UILogic::Wait::Unchecked));
        };
        askPlayer(GetLocale(question), send, GetLocale(title));
    };
    using enum EUnitStateType;
    // Comes first, so that neither the level nor a guild can keep a player from cancelling a
    // deletion.
    if (current_->isLeaving())
        return ask(kKeepTitle, kKeepQuestion, MClient::DeleteCancelCharacter, eUST_Exists,
                   kDeletionCancelled);
    // A character in some other state gets neither question nor message.
    if (character.eUnitStateType != eUST_Exists) return;
    if (!UILogic::isDeleteCharacterLevelCheck(character.Cuid))
        return refuseWith(kLevelTooLow, UILogic::levelToDelete());
    // Any GuildName other than "-" counts as being in a guild.
    if (current_->GuildName != "-") return refuseWith(kInGuild);
    ask(kDelete, kDeleteQuestion, MClient::DeleteCharacter, eUST_DeleteStandby, kDeletionAsked);
}

// Builds the callback for both requests; only the message differs. On failure the slots stay as
// they are.
Action<bool> UIPopupCharacterSelect::OnDeletionChanged(uint32_t message) {
    return bind(this, [this, message](bool isDone) {
        if (!isDone) return;
        tellPlayer(message);
        SetInfo();
        // Brings the refilled slots up to date at once instead of waiting for the next round of
        // CountDown, and ignores their answers.
        for (const auto& slot : CharacterSlotItemList) slot->DeleteWaitTimeCheck();
        // After the refill the selected place may be empty, and the refresh reads its character.
        if (current_->_UserInfo) RefreshCharacterDeleteButton();
    });
}

// The grey only hints that the level is too low: the button still takes clicks, and
// DeleteButtonEvent gives the reason. The default colour has to be set back too, as the same
// button serves the next character selected.
void UIPopupCharacterSelect::RefreshCharacterDeleteButton() {
    const Color tint =
        UILogic::isDeleteCharacterLevelCheck(current_->_UserInfo->Cuid) ? Color() : rgb(128, 128, 128);
    for (const auto& widget : DeleteButton->allInChildren<Widget>(true)) widget->color = tint;
    DeleteButton->inChildren<Label>(true)->setText(GetLocale(current_->isLeaving() ? kKeep : kDelete));
}

}  // namespace halvard
