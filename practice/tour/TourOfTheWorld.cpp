// The tour from the village to the wolves of the meadow.

#include "client/net/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"
#include "client/ui/hud/HudButton.h"
#include "client/ui/hud/frame/HudBattleButtons.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/stage/GameInfoBase.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Touch.h"
#include "practice/tour/Tour.h"

namespace halvard {
namespace {

Ref<Unit> hero() {
    return CharacterMgr::instance()->MainPlayer;
}

void touchWorld(Vec3 place) {
    const Vec2 screen = CameraManager::instance()->MainCamera()->worldToScreen(place);
    touchDown(0, screen);
    touchUp(0, screen);
}

}  // namespace

Routine Tour::Arrive(std::string scene, std::string picture) {
    auto isThere = [scene] {
        const auto game = GameInfoBase::G_GameInfo;
        return engine().activeScene().name == scene && game && game->isActive;
    };
    Routine arrival = Until(isThere, "The game does not start in " + scene);
    co_await std::move(arrival);
    co_await Ready();
    co_await seconds(2);  // the others come into sight
    co_await Picture(picture);
}

Routine Tour::LookIntoTheBag() {
    co_await Tap(findOne<HudMenu>()->button(eHudButton::InventoryButton));
    co_await seconds(1);  // it slides in
    co_await Picture("inventory");
    co_await Tap(findOne<InventoryPanel>()->CloseButton);
    co_await seconds(1);
}

Routine Tour::TakeTheMail() {
    const auto menu = findOne<HudMenu>();
    co_await Tap(menu->button(eHudButton::MenuOpenButton));
    co_await seconds(0.5f);  // it unfolds
    co_await Tap(menu->button(eHudButton::MailButton));
    co_await seconds(0.5f);  // its click keeps others off
    co_await See("mail", "Take all");
    const auto mail = findOne<UIMailPanel>();
    co_await Tap(mail->AllGetButton);
    co_await WaitFor("There is nothing here.");
    co_await Tap(mail->CloseButton);
}

Routine Tour::TravelToTheMeadow() {
    constexpr Vec3 gatekeeper{4.2f, 0.8f, -8};
    touchWorld(gatekeeper);
    co_await See("gatekeeper", "Free");
    co_await Tap(findOne<UITeleportCostPopup>()->ConfirmButton);
}

Routine Tour::WalkTo(Vec3 place) {
    touchWorld(place);
    return Until([place] { return glm::distance(hero()->position(), place) < 1; },
                 "The character does not walk");
}

Routine Tour::Hunt() {
    static constexpr Vec3 road[] = {{0, 0, 24}, {0, 0, 18}, {-4, 0, 15}, {-8, 0, 13}};
    for (const Vec3& place : road) co_await WalkTo(place);

    const uint64_t experience = NetData::instance()->MainUserInfo->ullExp;
    auto fights = [] { return hero()->CurrentState() == UnitState::Attack; };
    auto hasWon = [experience] { return NetData::instance()->MainUserInfo->ullExp > experience; };
    co_await Tap(findOne<HudBattleButtons>()->AutoButton);
    Routine fight = Until(fights, "The character does not fight");
    co_await std::move(fight);
    co_await seconds(1.5f);
    co_await Picture("fight");
    Routine victory = Until(hasWon, "The character wins nothing");
    co_await std::move(victory);
    co_await seconds(0.5f);
    co_await Picture("loot");
}

}  // namespace halvard
