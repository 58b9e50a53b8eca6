/*
 * Walks through choosing, creating, deleting and entering with a character, against the practice
 * server. The fixture plays the login scene and logs out again, so a test starts before the
 * account's characters. Tests change the server's records before select() or the client's copies
 * in net after it, then tap the panels and compare labels, previewed models and the packets in
 * sent. Many of them drop, delay or refuse answers, or break the line, to see that the screens
 * recover without sending a request twice.
 */
#include "client/ui/login/CharacterScreens.h"

#include "client/data/Locale.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/storage.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/ui/login/characters/CharacterStage.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/ui/login/characters/UICharacterSlotItem.h"
#include "client/ui/login/characters/UIPopupCharacterCreate.h"
#include "engine/ui/Controls.h"
#include "engine/world/Animator.h"
#include "engine/world/Renderer.h"
#include "practice/gallery/Worlds.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

using namespace eCharacterClassType;

// The account has the warrior Aldric, and stands before its characters.
struct CharacterScreens : PlayTest {
    CharacterScreens() {
        gallery::mountContent();
        const RoutineHandle loading = play->start(gallery::loginScene());
        until([&] { return loading.done(); });
        me.client->logOut();
        // The client needs a server entry to connect to, so the practice channel is added to its
        // list and saved as the last one used.
        auto channel = net->sServerInfoList.emplace_back(makeRec<SServerInfo>());
        channel->ushChannelID = practice::Server::kChannel;
        UILogic::SaveLastServerInfo(practice::Server::kChannel);
        // Forgets the packets of the start, so that tests count only their own.
        sent.clear();
    }

    Ref<UIPopupCharacterSelect> select() {
        // Connects first and leaves two frames for it, as the selection shows what the server
        // knows of the account.
        MClient::GameServerConnect({});
        frames(2);
        return open<UIPopupCharacterSelect>();
    }
    UserInfo& add(const std::string& name, uint32_t classTid, double secondsAway) {
        // The record belongs to the server, so changes to it have to be made before select() to be
        // seen there. A positive secondsAway lies in the past.
        UserInfo& character = server.create(me.account, classTid, name).user();
        character.LastConnDT = practice::Server::date(-secondsAway);
        return character;
    }
    Ref<UICharacterCustomizingPanel> customize(uint32_t classTid) {
        tap(open<UIPopupCharacterCreate>({classTid, true})->CustomizingButton);
        // Gives the camera time to arrive, since a tap during its flight doesn't count.
        pass(2);
        return findOne<UICharacterCustomizingPanel>();
    }
    void choose(const Ref<SceneObject>& button) {
        tap(button);
        pass(0.6f);
    }
    void giveName(std::string_view name) {
        // The name popup has to be open already, as it is only looked up here.
        const auto popup = findOne<NicknameInputPanel>();
        popup->NickNameInputField->setValue(name);
        tap(popup->ConfirmButton);
    }

    static bool isShown(std::string_view text) {
        // The whole text of a label has to match, not a part of it.
        return std::ranges::any_of(findAll<Label>(), [&](auto& label) { return label->text() == text; });
    }
    static bool isShown(uint32_t text) { return isShown(GetLocale(text)); }
    static std::string preview() {
        std::string names;
        // Collects the names of the objects above all meshes in the scene. The result is empty
        // when no model stands there.
        for (const auto& mesh : findAll<SkinnedMeshRenderer>())
            names += mesh->object()->parent()->name() + " ";
        return names;
    }
    static bool previews(std::string_view model) { return preview().find(model) != std::string::npos; }

    // Can become empty when the client logs out, so the test that ends in a logout asks for it
    // before using it.
    const Ref<NetData> net = NetData::instance();
};

TEST_F(CharacterScreens, ListsTheLastPlayedFirstAndLocksPlacesThatAreNotOpen) {
    // 7300 seconds are a little over two hours and read "2h ago", while Bea's 200 read "3m ago"
    // and put her first. The others were last played 25 hours ago or more and follow.
    me.user().LastConnDT = practice::Server::date(-7300);
    add("Bea", ARCHER, 200);
    for (int days = 1; days <= 5; ++days) add("Old" + std::to_string(days), WARLOCK, days * 90'000);
    me.account.extra<AccountSlotInfo>().UnitSlotCnt = 1;
    const auto panel = select();
    const auto& slots = panel->CharacterSlotItemList;
    // Seven characters share six places, so one has none and the count turns red.
    ASSERT_EQ(slots.size(), 6u);
    EXPECT_EQ(panel->UnitCountLabel->text(), "Characters: 7 / 6");
    EXPECT_EQ(panel->UnitCountLabel->color, rgb(255, 0, 0));
    EXPECT_EQ(panel->LastLoginDTLabel->text(), "3m ago");
    EXPECT_TRUE(previews("PC_Archer") && previews("Hair_Ponytail"));

    tap(slots[1]->object());
    EXPECT_EQ(panel->LastLoginDTLabel->text(), "2h ago");
    EXPECT_TRUE(previews("PC_Warrior") && !previews("PC_Archer")) << preview();

    // With one place added the fifth is open and the sixth locked, though a character is in it.
    // Choosing that one and connecting brings a message and no request.
    EXPECT_FALSE(slots[4]->LockObject->activeSelf());
    tap(slots[5]->object());
    tap(panel->ConnectButton);
    EXPECT_TRUE(isShown(10002012));
    EXPECT_FALSE(lastSent<ReqCharacterLogin>());
}

TEST_F(CharacterScreens, EntersOnceHoweverOftenTheButtonIsPressed) {
    const auto panel = select();
    // The first login is refused, so the panel stays. The two clicks before the answer must still
    // make only one request.
    refuse<ReqCharacterLogin>();
    raiseClick(panel->ConnectButton);
    raiseClick(panel->ConnectButton);
    frames(3);
    EXPECT_EQ(std::ranges::count(sent, ReqCharacterLogin::kind, &practice::Packet::kind), 1);
    EXPECT_TRUE(panel);

    // After the refusal the button has to work again.
    pass(1);
    raiseClick(panel->ConnectButton);
    until([&] { return !panel; });
    EXPECT_TRUE(lastSent<ReqEnterStage>());
}

TEST_F(CharacterScreens, StaysWhenNoStageLetsTheCharacterIn) {
    const auto panel = select();
    // When the stage refuses the character, the client asks to be sent home instead. That is
    // refused as well, so the selection has to stay and the loading screen has to go.
    refuse<ReqEnterStage>();
    refuse<ReqReturnHome>();
    tap(panel->ConnectButton);
    pass(1);
    EXPECT_TRUE(lastSent<ReqReturnHome>());
    EXPECT_TRUE(panel);
    EXPECT_FALSE(UIMgr::IsShowLoading());
}

TEST_F(CharacterScreens, DeletesWithACountdownThatCanBeTakenBack) {
    const auto panel = select();
    const auto slot = panel->CharacterSlotItemList[0];
    // A character in a guild can't be deleted and gets a message instead of the question.
    slot->GuildName = "Watch";
    tap(panel->DeleteButton);
    EXPECT_TRUE(isShown(19000242));

    // A dash stands for no guild.
    slot->GuildName = "-";
    tap(panel->DeleteButton);
    confirm();
    // Compares the beginning only, as the digits after it go on counting down.
    EXPECT_TRUE(slot->TimeLabel->text().starts_with("Deleted in 00d 00h 0")) << slot->TimeLabel->text();
    tap(panel->ConnectButton);
    EXPECT_TRUE(isShown(19000245));

    // The same button now takes the deletion back, after a question of its own.
    tap(panel->DeleteButton);
    confirm();
    EXPECT_FALSE(slot->TimeLabel->object()->activeSelf());
    EXPECT_TRUE(shows(panel, "Delete character"));
}

TEST_F(CharacterScreens, ASilentServerLeadsBackToTheLoginScreen) {
    const auto panel = select();
    net->MainUserInfo = makeRec<UserInfo>();  // nobody has gone into the world yet
    drop<ReqCharacterLogin>();
    tap(panel->ConnectButton);
    expectLog("인디게이터 에러 발생"), expectLog("The connection was interrupted.");
    // Long enough for the wait to run out, which ends it with an error and then leads back to the
    // login.
    pass(61);
    EXPECT_EQ(question(), "The connection was interrupted.");
    confirm();
    EXPECT_TRUE(UIMgr::IsShowLoading());
}

TEST_F(CharacterScreens, WhoLosesTheLineWhileChoosingAClassReadsThatToo) {
    // Here the selection isn't open, so the message must not depend on it.
    open<UIPopupCharacterCreate>({PALADIN, true});
    net->MainUserInfo = makeRec<UserInfo>();
    expectLog("The connection was interrupted.");
    UILogic::OnConnectionLost();
    frames(1);
    EXPECT_EQ(question(), "The connection was interrupted.");
}

TEST_F(CharacterScreens, LogsOutOnceWhenADeletionHasRunOut) {
    const auto panel = select();
    // Changes the client's own copy. The time of deletion lies a second in the past, so the
    // countdown is over at the next look.
    net->UserInfos[0]->eUnitStateType = EUnitStateType::eUST_DeleteStandby;
    net->UserInfos[0]->DeleteDT = (UILogic::serverTime() - TimeSpan::fromSeconds(1)).text();
    until([&] { return !net || net->GameClientLoginType == eGameClientLoginType::MoveServerSelect; });
    EXPECT_EQ(preview(), "");
}

TEST_F(CharacterScreens, AClosedServerTakesNoNewCharacter) {
    const auto panel = select();
    // The account has one character, so the second place is empty and nothing may be previewed for
    // it.
    tap(panel->CharacterSlotItemList[1]->object());
    EXPECT_EQ(preview(), "");
    net->sServerInfoList.back()->bIsCannotBeCreateCharacter = true;
    tap(panel->CreateButton);
    EXPECT_TRUE(isShown(19000244));
    EXPECT_FALSE(findOne<UIPopupCharacterCreate>());
}

TEST_F(CharacterScreens, MakesACharacterAsChosenAndTakesItIntoTheWorld) {
    const auto selection = select();
    tap(selection->CharacterSlotItemList[1]->object());
    tap(selection->CreateButton);
    const auto classes = findOne<UIPopupCharacterCreate>();
    EXPECT_FALSE(findOne<UIPopupCharacterSelect>());
    choose(classes->ClassSlots[2].ClassToggle);
    // The slider stands at two thirds, compared with a tolerance because it holds a float.
    EXPECT_NEAR(classes->AbilitySlider[0]->value(), 2 / 3.f, 0.01f);
    EXPECT_FALSE(classes->BlackSprite->activeSelf());  // there is no film
    tap(classes->CustomizingButton);

    const auto looks = findOne<UICharacterCustomizingPanel>();
    tap(looks->DetailSelectList[3]);  // the camera still flies
    pass(2);
    // The first face is still shown, so the early tap has changed nothing.
    EXPECT_TRUE(previews("Face_F1"));
    // The order matters: first a face, then over to the hair, its colour and last its style. The
    // colour chosen before has to carry over to the new style.
    for (const auto& button :
         {looks->DetailSelectList[1], looks->MainSelectList[1], looks->HairColorSettingButton,
          looks->HairColorListButtons[2], looks->DetailSelectList[2]})
        choose(button);
    EXPECT_TRUE(previews("Face_F2") && previews("Hair_Bunches_Red")) << preview();
    // One mesh each for body, face and hair, so none of the parts tried before is left behind.
    EXPECT_EQ(findAll<SkinnedMeshRenderer>().size(), 3u);

    tap(looks->ConfirmButton);
    giveName("Aldric");  // is taken
    // A name that is taken must not close the screen, so the choices made are still there for the
    // next try.
    ASSERT_TRUE(looks);
    raiseClick(looks->ConfirmButton);
    frames(1);
    findOne<NicknameInputPanel>()->NickNameInputField->setValue("Sylwen");
    raiseClick(findOne<NicknameInputPanel>()->ConfirmButton);
    until([&] { return !looks; });

    // Reads the server's record, which shows that the choices were really sent and not only
    // previewed.
    const UserInfo& made = server.character("Sylwen")->user();
    EXPECT_EQ(*made.CharacterTid, ARCHER);
    EXPECT_EQ(*made.PlayerCustominfo->FaceId, 3010102u);
    EXPECT_EQ(*made.PlayerCustominfo->HairId, 3000203u);
    // The new character is logged in at once, without a stop at the selection.
    EXPECT_EQ(*lastSent<ReqCharacterLogin>()->Cuid, *made.Cuid);
    EXPECT_TRUE(lastSent<ReqEnterStage>());
    EXPECT_FALSE(UIMgr::GetUI<UIPopupCharacterSelect>());
}

TEST_F(CharacterScreens, ACutOffAnswerIsFoundInTheList) {
    const auto looks = customize(SORCERESS);
    // The answer is held back long enough for the line to break after the character has been made.
    delay<ReqCreateCharacter>(0.2);
    tap(looks->ConfirmButton);
    giveName("Ysolde");
    interruptLine(1);  // she exists by now
    until([&] { return !looks; });
    // The client finds her in the list after reconnecting. Sending the request again would ask for
    // a name that is now taken.
    EXPECT_EQ(std::ranges::count(sent, ReqCreateCharacter::kind, &practice::Packet::kind), 1);
    EXPECT_EQ(*lastSent<ReqCharacterLogin>()->Cuid, server.character("Ysolde")->cuid());
    EXPECT_EQ(*lastSent<ReqEnterStage>()->StageChannel, practice::Server::kChannel);
}

TEST_F(CharacterScreens, WhatIsLostOnItsWayIsSentAgain) {
    const auto looks = customize(SORCERESS);
    tap(looks->ConfirmButton);
    // The line is down before the name is confirmed, so the request never arrives and has to be
    // repeated.
    play->breakLine(true);
    giveName("Ysolde");
    pass(1);
    play->breakLine(false);
    // Forgets the lost request, so that the next one found is surely the repeated one.
    sent.clear();
    delay<ReqCreateCharacter>(0.2);
    until([&] { return bool(lastSent<ReqCreateCharacter>()); });
    interruptLine(1);  // now its answer is lost, too
    until([&] { return !looks && server.character("Ysolde")->stage; });
}

TEST_F(CharacterScreens, AnAnswerOfNoUseIsNoBrokenLine) {
    const auto panel = select();
    // The real answer never comes. The empty one sent by hand has to end the waiting without being
    // taken for a broken line, which would repeat the request.
    drop<ReqCharacterLogin>();
    tap(panel->ConnectButton);
    server.clients().front()->send(ResCharacterLogin());
    pass(2);
    EXPECT_EQ(std::ranges::count(sent, ReqCharacterLogin::kind, &practice::Packet::kind), 1);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(CharacterScreens, TheSelectionOutlastsABrokenLine) {
    const auto panel = select();
    delay<ReqDeleteCharacter>(0.2);
    tap(panel->DeleteButton);
    confirm();
    interruptLine(1);
    // The answer to the deletion was lost, so the slot has to learn of it from the list that is
    // read after reconnecting.
    until([&] { return panel->CharacterSlotItemList[0]->isLeaving(); });
    EXPECT_TRUE(shows(panel, "Keep character"));

    // Takes the deletion back first, as a character that is about to go can't enter.
    tap(panel->DeleteButton);
    confirm();
    delay<ReqCharacterLogin>(0.2);
    tap(panel->ConnectButton);
    interruptLine(1);
    until([&] { return !panel; });
    EXPECT_TRUE(lastSent<ReqEnterStage>());
}

TEST_F(CharacterScreens, AFailedLoginOfTheNewCharacterLeadsToTheSelection) {
    const auto looks = customize(SORCERESS);
    // She is made, but her login fails. The selection then has to open with her in it.
    refuse<ReqCharacterLogin>();
    tap(looks->ConfirmButton);
    giveName("Ysolde");
    until([&] { return !looks; });
    frames(2);
    EXPECT_TRUE(isShown("Lv. 1  Ysolde"));

    const auto selection = findOne<UIPopupCharacterSelect>();
    for (const auto& slot : selection->CharacterSlotItemList)
        if (slot->_UserInfo && slot->_UserInfo->NickName == "Ysolde") tap(slot->object());
    tap(selection->DeleteButton);
    EXPECT_EQ(question(), GetLocale(19000246)) << "she is in no guild";
}

TEST_F(CharacterScreens, TheBackKeyLeadsStepByStepToTheSelection) {
    const auto selection = select();
    // Hides the selection instead of closing it, as the comparison below expects the very same
    // panel to come back.
    selection->Hide();
    customize(WARLOCK);
    UIMgr::Prev();
    frames(2);
    EXPECT_EQ(findOne<UIPopupCharacterCreate>()->ClassNameLabel->text(), "Warlock");
    UIMgr::Prev();
    frames(2);
    EXPECT_EQ(findOne<UIPopupCharacterSelect>(), selection);
    // The model has to change back with the panel.
    EXPECT_TRUE(previews("PC_Warrior") && !previews("PC_Warlock"));
}

TEST_F(CharacterScreens, TellsWhyANameWillNotDo) {
    const std::pair<const char*, const char*> refusals[] = {
        {"", "Names need at least 2 letters."},
        {"Abcdefghijk", "Up to 10 letters or digits"},
        {"A", "Names need at least 2 letters."},
        {" ", "Names can't contain spaces."},
        {"A_b", "Only Latin or Korean letters and digits are allowed."},
        {"Ab\n", "Only Latin or Korean letters and digits are allowed."}};
    const NicknameInputPanel::Callback take = [this](const std::string& name) { called += name; };
    const auto popup = open<NicknameInputPanel>({take, ""});
    for (const auto& [name, refusal] : refusals) {
        giveName(name);
        EXPECT_TRUE(popup && isShown(refusal)) << name;
    }
    // Five Korean letters take 15 bytes in UTF-8, so the limit of 10 has to count letters and not
    // bytes.
    giveName("가나다라마");
    EXPECT_EQ(called, "가나다라마");
    EXPECT_FALSE(popup);
}

TEST_F(CharacterScreens, PartsFollowTheBodyAndAllGoBackToThePool) {
    const auto place = SceneObject::create("Place");
    CharacterPreview model;
    ASSERT_TRUE(model.LoadModel(place, PALADIN, 1000001, 0));
    const auto body = model.body();
    EXPECT_TRUE(body->get<Animator>()->state().is("Idle_01"));
    const auto meshes = body->allInChildren<SkinnedMeshRenderer>();
    ASSERT_EQ(meshes.size(), 2u);
    // The face's mesh hangs on the body's own bones, and so moves with its animation.
    EXPECT_EQ(meshes[1]->bones[0], body->child("Bip01/Spine/Head"));

    // An unknown class fails, and the model loaded before has to be gone by then.
    EXPECT_FALSE(model.LoadModel(place, 999, 1000001, 0));
    EXPECT_EQ(place->childCount(), 0);
    ASSERT_TRUE(model.LoadModel(place, PALADIN, 0, 0));
    // The same body comes back from the pool. It has a single mesh, so the face was taken off
    // before the body was put away.
    EXPECT_EQ(model.body(), body);
    EXPECT_EQ(body->allInChildren<SkinnedMeshRenderer>().size(), 1u);
}

TEST_F(CharacterScreens, AFailedLoadKeepsNothing) {
    const TestRows parts(
        CharacterLowData::CharacterCustomizingInfoList,
        R"([{"TID_ui": 1, "Prefabs_c": "Face_M1"}, {"TID_ui": 2, "Prefabs_c": "Hair_Lost"}])");
    CharacterPreview model;
    // These lines have to be announced before the load that writes them.
    for (const char* line : {"Failed to load Asset", "Failed to load an asset", "Hair_Lost"}) expectLog(line);
    EXPECT_FALSE(model.LoadModel(SceneObject::create("Place"), PALADIN, 2, 1));
    // One of the two parts could be loaded. Neither it nor the body may stay in the scene.
    EXPECT_EQ(preview(), "");
}

TEST_F(CharacterScreens, HairThatIsMadeForAFaceChangesWithIt) {
    // The hair rows come first, so that a search for faces must skip them.
    const TestRows parts(CharacterLowData::CharacterCustomizingInfoList, R"([
        {"TID_ui": 1, "RaceType_b": 1, "PartsType_ui": 1, "PartsOrder_ui": 1, "HairColorNum_ui": 1, "ConditionFaceID_ui": 11},
        {"TID_ui": 2, "RaceType_b": 1, "PartsType_ui": 1, "PartsOrder_ui": 1, "HairColorNum_ui": 1, "ConditionFaceID_ui": 12},
        {"TID_ui": 3, "RaceType_b": 1, "PartsType_ui": 1, "PartsOrder_ui": 2, "HairColorNum_ui": 1},
        {"TID_ui": 11, "RaceType_b": 1, "PartsOrder_ui": 1}, {"TID_ui": 12, "RaceType_b": 1, "PartsOrder_ui": 2}])");
    // Starts with the first face, 11. Hair 1 and 2 share style and colour, but only 1 is made for
    // that face.
    Appearance looks(PALADIN);
    EXPECT_EQ(Ids({looks.SelectFaceTid, looks.SelectHairTid}), Ids({11, 1}));
    // Takes the face whose order is 2, which is 12. Hair 1 is bound to face 11, so its counterpart
    // 2 replaces it.
    looks.choose(Appearance::Part::Face, 2);
    EXPECT_EQ(Ids({looks.SelectFaceTid, looks.SelectHairTid}), Ids({12, 2}));
    // The style has colour 1 only, so the hair stays as it is.
    looks.dye(4);  // which this style does not have
    EXPECT_EQ(looks.SelectHairTid, 2u);
}

}  // namespace
}  // namespace halvard
