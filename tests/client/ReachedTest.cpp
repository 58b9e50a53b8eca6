// What the player can press leads to something: a screen, a question, a word of explanation, or a request.

#include <set>
#include <sstream>

#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/ui/iteminfo/ItemInfoBody.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/quickslot/UIQuickSlotItemNew.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/ui/UiRoot.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

// Judges a click by comparing the interface before and after it. The constructor first learns what
// changes or is sent without a click, so that later only the rest counts as an effect.
struct Reached : FieldTest {
    static constexpr practice::WorldSettings onlyGifts{.creatures = false, .companion = false};
    static constexpr uint32_t veteran = 40;
    std::set<std::string> restless = {"Flash"};  // names of objects that change by themselves
    // The kinds of request sent while nobody pressed anything. One of these proves nothing about a
    // button.
    std::set<MessageType> routine;

    Reached() : FieldTest(village, onlyGifts, veteran) {
        play->serveLogin();
        for (int second = 0; second < 3; ++second) {  // what opens by itself
            leaveAll();
            pass(1);
        }
        // Watches the idle interface for six half seconds. newsSince() already leaves out the
        // names that are known, so each round adds only new ones.
        for (int step = 0; step < 6; ++step) {
            const auto before = interface();
            pass(0.5f);
            for (const Line& line : newsSince(before)) restless.insert(line.name);
        }
        for (const auto& packet : sent) routine.insert(packet.kind);
    }

    // One object of the interface. The order compares path, name and look, so an object whose look
    // alone has changed counts as a new line.
    struct Line {
        std::string path, name, look;
        auto operator<=>(const Line&) const = default;
    };
    // Rebuilds the full paths from the dump, where two spaces of indentation stand for one level.
    // A line "    Icon on" has start 4, so two parents are kept, say Root and Panel: its path
    // becomes "/Root/Panel/Icon", its name "Icon" and its look " on". In a multiset equal lines
    // are counted, so that a third beside two equal ones is still news.
    static std::multiset<Line> interface() {
        std::multiset<Line> lines;
        std::vector<std::string> parents;
        std::istringstream text(dump(*UIMgr::Root()->object()));
        for (std::string line; std::getline(text, line);) {
            // Without a look after the name, find() gives npos, and the end of the line serves
            // instead.
            const size_t start = line.find_first_not_of(' '),
                         end = std::min(line.find(' ', start), line.size());
            // Drops the siblings and deeper objects of the lines before, so that only the
            // ancestors of this one remain.
            parents.resize(start / 2);
            parents.push_back(line.substr(start, end - start));
            std::string path;
            for (const std::string& parent : parents) path += "/" + parent;
            lines.insert({path, parents.back(), line.substr(end)});
        }
        return lines;
    }
    // What has appeared: that something closes is not enough.
    std::vector<Line> newsSince(const std::multiset<Line>& before) const {
        std::vector<Line> news;
        std::ranges::set_difference(interface(), before, std::back_inserter(news));
        // Leaves out what changes by itself, and the menu of the HUD, whose opening or redrawing
        // is no answer to a click.
        std::erase_if(news, [&](const Line& line) {
            return restless.contains(line.name) || line.path.find("/Menu/hud_menu") != line.path.npos;
        });
        return news;
    }

    // Whether anything comes of it.
    bool leadsSomewhere(const std::function<void()>& deed) {
        const auto before = interface();
        // An index, since `sent` may grow during the deed and an iterator into it would not
        // survive that.
        const size_t asked = sent.size();
        deed();
        // Gives the interface up to 0.8 s and stops at the first news. Only if none appears do the
        // requests sent since the deed decide, and then one outside the routine is enough.
        for (int step = 0; step < 8; ++step) {
            pass(0.1f);
            if (!newsSince(before).empty()) return true;
        }
        return std::any_of(sent.begin() + ptrdiff_t(asked), sent.end(),
                           [&](const auto& packet) { return !routine.contains(packet.kind); });
    }
    static void leaveAll() {
        UIMgr::UIShutDown();
        UIPanelCloser::Close<ToastErrorPanel>();  // the next one may say the same
    }
};

std::vector<Ref<SceneObject>> buttonsIn(const Ref<SceneObject>& root) {
    std::vector<Ref<SceneObject>> buttons;
    for (const auto& area : root->allInChildren<TouchArea>())
        if (area->running() && takesClicks(*area->object())) buttons.push_back(area->object());
    return buttons;
}

// An empty quick slot does nothing, nor does the tab or page that shows already. The others close something,
// or change the picture of the map or the world.
bool isQuiet(SceneObject& button) {
    // A slot counts as empty while its EnableObject is inactive. The other names are matched with
    // the end of the path, whatever panel they are in.
    const auto slot = button.get<UIQuickSlotItemNew>();
    const auto isCalled = [&](const char* end) { return button.path().ends_with(end); };
    return (slot && !slot->EnableObject->activeSelf()) ||
           std::ranges::any_of(std::array{"Tab_0/Button", "Page_1/Button", "ui_close", "CloseButton",
                                          "PlusButton", "MinusButton", "ScanButton"},
                               isCalled);
}

TEST_F(Reached, FromEveryButtonOfTheHud) {
    MClient::GuildCreate("Oakheart", "", 0, 0, 0);  // masters have a button more
    // The menu is opened before the buttons are gathered, as buttonsIn() takes only those that run
    // and accept clicks. It is asked for again before each click, since the previous one or
    // leaveAll() may have closed it.
    HUDPanel::MenuButtonnEvent(true);
    pass(0.1f);
    for (const auto& button : buttonsIn(UIMgr::HUDPanel())) {
        HUDPanel::MenuButtonnEvent(true);
        pass(0.1f);
        // The list was made before the first click, so a button in it may be gone or hidden by
        // now.
        if (!button || !button->activeInHierarchy() || isQuiet(*button)) continue;
        // An attack needs something to strike.
        if (button->name() == "AttackButton") bring(wolf, {0, 0, 1});
        EXPECT_TRUE(leadsSomewhere([&] { raiseClick(button); })) << button->path() << " does nothing";
        leaveAll();
        pass(0.1f);
    }
}

TEST_F(Reached, FromEveryNpc) {
    // A set, so that an NPC who stands in several places is tried once.
    std::set<uint32_t> npcs;
    for (const auto spawn : StageLowData::SpawnInfoInfoList)
        if (eUnitType(spawn->UnitType) == eUnitType::Npc) npcs.insert(spawn->UnitID);
    for (const uint32_t npc : npcs) {
        practice::Creature& creature = me.stage->spawn(eUnitType::Npc, npc, me.position + Vec3(0, 0, 2));
        const auto unit = appeared(creature);
        pass(0.1f);
        EXPECT_TRUE(leadsSomewhere([&] { unit->ShowTalking(); })) << "NPC " << npc << " does nothing";
        leaveAll();
        // Removed again, so that the next NPC stands there alone.
        me.stage->remove(creature);
        pass(0.1f);
    }
}

// Tries the buttons in the information popup of each thing. `tried` remembers kind and button name
// together, for the buttons that all things share.
struct ReachedFromItems : Reached {
    std::set<std::string> tried;

    Ref<ItemInfoPopup> show(const ItemObject& item, bool isOwn) {
        leaveAll();
        UIMgr::Open<ItemInfoPopup>({item, isOwn});
        frames(1);
        return findOne<ItemInfoPopup>();
    }
    // What all things have, but for their use, once for each kind of them.
    bool isNew(SceneObject& button, const std::string& kind) {
        // After the first rune, "rune Button_1" is in `tried` and is skipped for later runes,
        // while "Button_3" is never entered and so is tried for each thing. The insertion comes
        // last in the condition, so quiet buttons are not recorded.
        const bool isOfAll = button.name() == "MainItemGroup" ||
                             (button.name().starts_with("Button_") && button.name() != "Button_3");
        return !isQuiet(button) && (!isOfAll || tried.insert(kind + button.name()).second);
    }
    void tryAll(const ItemObject& item, bool isOwn, const std::string& kind) {
        // Opens the popup anew for each index, because a click may change or close it. This relies
        // on the buttons coming in the same order each time; the loop ends when the index passes
        // the last one.
        for (size_t i = 0;; ++i) {
            const auto popup = show(item, isOwn);
            if (!popup) return;  // it was the last one
            const auto buttons = buttonsIn(popup->MainInfo->object());
            if (i >= buttons.size()) return leaveAll();
            if (!isNew(*buttons[i], kind)) continue;
            EXPECT_TRUE(leadsSomewhere([&] { raiseClick(buttons[i]); }))
                << kind << LowMainObject(item).TID() << ": " << buttons[i]->path() << " does nothing";
        }
    }
};

TEST_F(ReachedFromItems, OfTheTables) {
    const auto tryRows = [&](const auto& sheet, const char* kind) {
        for (const auto row : sheet) tryAll(row, false, kind);
    };
    tryRows(ItemLowData::ItemInfoInfoList, "item ");
    tryRows(EquipLowData::EquipInfoInfoList, "piece ");
    tryRows(SoulLowData::SoulInfoInfoList, "rune ");
    tryRows(JewelLowData::JewelInfoInfoList, "jewel ");
}

TEST_F(ReachedFromItems, OfTheBag) {
    const auto bag = InventoryStore::instance();
    // Takes the list by value, since a click may use a thing up and change the store's own list
    // during the loop.
    const auto tryThings = [&](auto things, const char* kind) {
        for (const auto& thing : things) tryAll(thing, true, kind);
    };
    tryThings(bag->ItemInfos, "item ");
    tryThings(bag->EquipmentInfos, "piece ");
    tryThings(bag->RuneInfos, "rune ");
    tryThings(bag->JewelInfos, "jewel ");
}

}  // namespace
}  // namespace halvard
