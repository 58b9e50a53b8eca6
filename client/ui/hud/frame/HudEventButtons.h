#pragma once

// The buttons that come and go, left of the minimap.

#include <optional>

#include "engine/objects/Component.h"
#include "engine/text/DateTime.h"

namespace halvard {

class Grid;
class HudButton;
class Label;
class RedDotObject_Paging;
enum class eRecoverEvent;

// While something that deaths have cost can still be bought back.
class HudRecovery : public Component {
public:
    Ref<SceneObject> RecoverNoticeButton;  // until the player has looked
    Ref<Label> ExpLabel, ItemLabel;
    FIELDS(HudRecovery, RecoverNoticeButton, ExpLabel, ItemLabel)

    bool RecoverUpdate(eRecoverEvent event);  // whether there is anything

    void onWake() override;
};

class HudEventButtons : public Component {
public:
    Ref<Grid> Buttons;
    Ref<HudRecovery> Recovery;
    Ref<HudButton> RecoverButton, CoinShopButton;
    Ref<SceneObject> EventButton, PhoneEventButton, ProduceEventButton, FreeRewardButton, FightBattleButton,
        HolyBibleButton, SeasonBoxBtn, HudHideButton;
    Ref<Label> ProduceEventTimeLabel;
    Ref<RedDotObject_Paging> EventBadge, PhoneEventBadge, ProduceEventBadge;
    FIELDS(HudEventButtons, Buttons, Recovery, RecoverButton, CoinShopButton, EventButton, PhoneEventButton,
           ProduceEventButton, FreeRewardButton, FightBattleButton, HolyBibleButton, SeasonBoxBtn,
           HudHideButton, ProduceEventTimeLabel, EventBadge, PhoneEventBadge, ProduceEventBadge)

    void Refresh();

    void onWake() override;
    void onEnable() override;

private:
    void RecoverUpdate(eRecoverEvent event);
    void onItem(uint32_t tid);
    void arrange();
    bool findOffers();
    void tick();

    std::optional<DateTime> firstOfferEnd_;
};

bool isArenaTakingBets(DateTime now);
std::string countdownText(TimeSpan left);  // "26:00:59"

}  // namespace halvard
