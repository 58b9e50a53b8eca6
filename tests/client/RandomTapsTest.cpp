// Somebody who taps, drags and goes back without aim, on a bad day of the server. HALVARD_TAPS tells how
// often, and HALVARD_SEED where to begin: the same seed does the same.

#include <random>

#include "client/data/Locale.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/login.h"
#include "client/services/Leaving.h"
#include "client/services/SceneManagerCustom.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/UIPopupServerSelect.h"
#include "client/ui/settings/SettingPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/core/Log.h"
#include "engine/services/Random.h"
#include "engine/text/DateTime.h"
#include "engine/ui/Controls.h"
#include "engine/ui/UiRoot.h"
#include "practice/server/Combat.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

unsigned setting(const char* name, unsigned usual) {
    const char* text = std::getenv(name);
    return text ? unsigned(std::stoul(text)) : usual;
}

// What is held of each thing, and the enchantment of each piece.
using Holdings = std::map<std::string, uint64_t>;

Holdings holdings(const auto& items, const auto& equipment, const auto& jewels, const auto& runes) {
    Holdings held;
    for (const auto& stack : items)
        if (stack->Cnt > 0u) held["item " + std::to_string(stack->Tid)] = stack->Cnt;
    const auto addPieces = [&](const std::string& kind, const auto& pieces, auto level) {
        for (const auto& piece : pieces)
            if (isInInventory(*piece))
                held[kind + std::to_string(piece->Tid) + " #" + std::to_string(piece->Gsn)] = (*piece).*level;
    };
    addPieces("piece ", equipment, &EquipmentInfo::Enchant);
    addPieces("jewel ", jewels, &JewelInfo::EnchantGrade);
    addPieces("rune ", runes, &RuneInfo::EnchantGrade);
    return held;
}

// The world that is built next depends on them. The clock goes with the game's time.
struct SeedAndClock {
    const unsigned seed = setting("HALVARD_SEED", 1);
    const DateTime start{2030, 3, 5, 4, 50};  // soon a new day begins

    SeedAndClock() {
        seedRandom(seed);
        setUtcNow(start);
    }
    ~SeedAndClock() { setUtcNow({}); }
};

struct RandomTaps : SeedAndClock, FieldTest, testing::WithParamInterface<uint32_t> {
    const unsigned taps = setting("HALVARD_TAPS", 50);
    std::mt19937 random{seed};
    bool isLoginDue = false;  // it brings what a cut has swallowed, once the player rests
    // Of an answer that never comes the wait indicator may well complain, and so may a refused reconnect.
    const LogListener usualListener = setLogListener([this](LogLevel level, std::string_view text) {
        if (text != "인디게이터 에러 발생" && !text.ends_with(GetLocale(ServerRefusal::interrupted)))
            usualListener(level, text);
    });

    RandomTaps() : FieldTest(GetParam(), {}, 30) {
        UIMgr::IsEscape = true;
        serveLogin();
        play->onRequest = [this](const practice::Packet& request) { befall(request.kind); };
        play->lag = float(seed % 5) / 10;
    }

    ~RandomTaps() override { setLogListener(usualListener); }

    void pass(float seconds) {
        FieldTest::pass(seconds);
        setUtcNow(start + TimeSpan::fromSeconds(Time::now()));
    }
    int upTo(size_t most) { return int(random() % most); }

    // Some requests are refused, answered late or lost, and a few end the connection.
    void befall(MessageType request) {
        if (request == ReqCharacterLogin::kind) isLoginDue = false;
        switch (upTo(60)) {
            case 0:
                server.mishaps[request] = {.refusal = NetError::NotData};
                break;
            case 1:
                server.mishaps[request] = {.delay = 3};
                break;
            case 2:
                server.mishaps[request] = {};
                break;
            case 3:
                if (upTo(5) == 0 && me.client) me.client->close();
        }
    }

    void expectSameThings() {
        play->onRequest = nullptr;
        play->lag = 0;  // he may fight on, and his loot would be on its way
        server.mishaps.clear();
        if (isLoginDue && me.client) cutConnection();
        pass(4);  // until the last late answer
        until([] { return !UILogic::IsReconnectTrying(); });
        const auto client = InventoryStore::instance();
        const auto& saved = me.saved;
        EXPECT_EQ(
            holdings(client->ItemInfos, client->EquipmentInfos, client->JewelInfos, client->RuneInfos),
            holdings(saved.listItemInfo, saved.listEquipmentInfo, saved.listJewelInfo, saved.listRuneInfo));
    }

    Vec2 somewhere() { return {float(upTo(engine.screenWidth)), float(upTo(engine.screenHeight))}; }

    // Where a finger reaches one of the buttons whose names are wanted.
    std::optional<Vec2> button(const std::function<bool(const std::string&)>& wanted) {
        std::vector<std::pair<Ref<SceneObject>, Vec2>> found;
        for (const auto& root : findAll<UiRoot>())
            for (const auto& area : root->object()->allInChildren<TouchArea>()) {
                const auto object = area->object();
                if (area->running() && takesClicks(*object) && wanted(object->name()))
                    found.emplace_back(object,
                                       root->camera()->toScreen(object->pointToWorld({area->center(), 0})));
            }
        std::ranges::shuffle(found, random);
        for (const auto& [object, place] : found)
            if (touchedObject(place) == object) return place;
        return {};
    }
    // Most touches are meant for something.
    Vec2 target() {
        const auto place = upTo(4) == 0 ? std::nullopt : button([](auto&) { return true; });
        return place ? *place : somewhere();
    }

    void touch(Vec2 place, float time = 0.02f) {
        touchDown(0, place);
        pass(time);
        touchUp(0, place);
        pass(0.1f);
    }
    void sweep(Vec2 from, Vec2 to) {
        touchDown(0, from);
        for (float part : {0.3f, 0.6f, 1.0f}) {
            frames(1, 0.05f);
            touchMove(0, mix(from, to, part));
        }
        touchUp(0, to);
    }

    // Whom a refused reconnect has led to the login scene.
    bool comesBack() {
        if (SceneManagerCustom::instance()->CurrState() != SceneState::LOGIN) return false;
        const auto isWay = [](auto& name) {
            return name == "selectBtn" || name == "EnterButton" || name == "ConnectButton" ||
                   name == "ConfirmButton";
        };
        if (const auto account = findOne<UIAccountLoginPanel>()) {
            account->IDInput->setValue(me.name);
            raiseClick(account->AccountIDConfirmButton);
        } else if (const auto channels = findOne<UIPopupServerSelect>()) {
            channels->Close();  // the last one serves
        } else if (const auto way = button(isWay)) {
            touch(*way);
        }
        pass(1);
        return true;
    }

    // Leaving the game is not tried, nor are languages, whose tables are no bundles here.
    void stay() {
        if (const auto settings = findOne<SettingPanel>()) settings->LanguageTab->object()->setActive(false);
        for (const auto& question : findAll<UIPopupQuestion>())
            for (uint32_t leave : {99990154u, 19000389u, 91450099u})
                if (question && shows(question, GetLocale(leave))) raiseClick(question->CancelButton);
    }

    // Questions stay when their page goes, and may still be answered.
    void goBack() {
        UIMgr::OnBackKey();
        frames(1);
        stay();
        if (const auto yes = button([](auto& name) { return name == "ConfirmButton"; })) touch(*yes);
    }

    void act() {
        if (comesBack()) return;
        switch (upTo(12)) {
            case 0:
                goBack();
                break;
            case 1:
            case 2:
                sweep(target(), somewhere());
                break;
            case 3:
                touch(target(), 0.8f);
                break;
            default:
                touch(target());
        }
        frames(1 + upTo(6), 0.05f);
        if (upTo(50) == 0) {
            isLoginDue = true;
            play->breakLine(true);
            for (int taps = upTo(8); taps > 0; --taps) touch(target());
            interruptLine(float(upTo(30)) / 10);
        }
        if (GetParam() == meadow && upTo(400) == 0 && me.stage) {
            const auto stage = me.stage;
            practice::Creature& killer = spawn(wolf);
            if (me.stage == stage && me.alive()) practice::hurt(killer, me, me.hp);  // has not left meanwhile
        }
        stay();
    }

    bool walks() {
        const auto character = hero();
        if (!character) return false;
        const Vec3 start = character->position();
        const float angle = float(upTo(8)) * 0.785f;
        tapWorld(start + Vec3(std::sin(angle), 0, std::cos(angle)) * 2.f);
        pass(0.5f);
        return character && away(character, start) > 0.5f;
    }

    // The back key, and buttons that close or answer something, lead back into the world.
    void expectWayBack() {
        const auto leads = [](const std::string& name) {
            return std::ranges::any_of(std::array{"Close", "Cancel", "Confirm", "Revival"},
                                       [&](auto start) { return name.starts_with(start); });
        };
        constexpr int patience = 1000;  // bought boxes open one after the other, each with a show
        for (int i = 0; i < patience; ++i) {
            if (walks()) return;
            if (comesBack()) continue;
            UIMgr::OnBackKey();
            pass(0.5f);
            stay();
            const auto way = button(leads);
            touch(way ? *way : target());
            pass(0.5f);
        }
        std::string screens;
        for (const auto& screen : UIMgr::ShowingPanels())
            if (screen->running()) screens += " " + screen->object()->name();
        const auto character = hero();
        ADD_FAILURE() << "the character does not walk, its state is "
                      << (character ? int(character->CurrentState()) : -1)
                      << ", and these are open:" << screens;
    }
};

TEST_P(RandomTaps, BreakNothingAndLeaveAWayBack) {
    for (unsigned i = 1; i <= taps; ++i) {
        SCOPED_TRACE("HALVARD_SEED=" + std::to_string(seed) + ", tap " + std::to_string(i));
        act();
        if (i % 50 == 0) expectWayBack();
        ASSERT_FALSE(hasLoggedFaults() || engine.quitting());
        if (HasFailure()) return;
    }
    expectSameThings();
}

INSTANTIATE_TEST_SUITE_P(Stages, RandomTaps, testing::Values(FieldTest::village, FieldTest::meadow));

}  // namespace
}  // namespace halvard
