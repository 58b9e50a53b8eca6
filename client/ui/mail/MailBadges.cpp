// The badges of mail that waits to be taken, and of letters that the player has not read.

#include <set>

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/mail/MailLists.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/store/LetterBadge.h"
#include "client/net/protocol/mail.h"
#include "client/ui/shop/UIShopPanel.h"

namespace halvard {
namespace {

bool isMailOpen() {
    return UILogic::IsContentsOpenLevelCheck(eHudButton::MailButton);
}

// The two kinds of letters are remembered in separate lists, and being valid in its list means
// that a letter was read.
bool isRead(const UnitMessageInfo& letter) {
    RedDotGlobalData& data = GlobalData::instance().RedDotData;
    return LetterType(*letter.msg_type) == LetterType::Guild ? data.IsValidGuildMessage(letter.Gsn)
                                                             : data.IsValidPersonalMessage(letter.Gsn);
}

// Keeps no count of its own: each update looks at the mail lists again and sets the badges to
// match.
class RedDotEvent_MailGet : public RedDotEventBase {
public:
    void Init() override {
        constexpr uint32_t shopListsMail = 10000831;
        isDiaTabOpen = LowDataMgr::GetConfigValue(shopListsMail) == 1;
    }
    // The arguments are mere fillers, as UpdateAction reads neither of them.
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // While mail is not open to the player, the badges are left as they are.
        if (!isMailOpen()) return;
        const bool hasNormal = hasMailIn(MailTab::Normal), hasCash = hasMailIn(MailTab::Cash);
        // The ids 0 and 1 tell the normal tab from the cash tab. Cash mail also marks the shop,
        // and its storage tab if the config value is 1.
        Show(hasNormal, {{HUD_MENU_MAIL_TAB, 0}, {HUD_MENU_MAIL_TAB_ALLGET, 0}});
        Show(hasCash, {{HUD_SHOP}, {HUD_MENU_MAIL_TAB, 1}, {HUD_MENU_MAIL_TAB_ALLGET, 1}});
        if (isDiaTabOpen) Show(hasCash, {{HUD_SHOP_MAINTAB, UIShopPanel::StorageTabIdx}});
        Show(hasNormal || hasCash, {{HUD_MENU}, {HUD_MENU_MAIL}});
    }

private:
    void Show(bool shown, std::initializer_list<RedDotPointData> badges) {
        for (const auto& [point, id] : badges) RedDotManager::UpdateRedDotPoint(EventType, point, id, shown);
    }

    bool isDiaTabOpen = false;
};

// Holds the ids of the unread letters of one type. Each letter has a badge of its own, and the
// menu, mail and tab badges stay lit as long as one id is left.
class UnreadLetters : public RedDotEventBase {
public:
    explicit UnreadLetters(LetterType type) : type_(type) {}

    void Init() override {
        const MailTab tab = type_ == LetterType::Guild ? MailTab::Guild : MailTab::Personal;
        BindingList = {{HUD_MENU}, {HUD_MENU_MAIL}, {HUD_MENU_MAIL_TAB, uint64_t(tab)}};
    }
    void Clear() override {
        unread_.clear();
        RedDotEventBase::Clear();
    }

    void InitAction() override {
        for (const auto& letter : MailStore::instance()->UnitMessageInfos)
            if (isUnread(letter)) AddAction(badgeOf(type_).point, letter->Gsn);
    }
    void AddAction(ERedDotPoints point, uint64_t gsn) override {
        // The insertion comes last, so an id is stored only when its badge is shown too. An id
        // already in the set ends here and is not reported twice.
        if (point != badgeOf(type_).point || !isMailOpen() || !unread_.insert(gsn).second) return;
        RedDotManager::UpdateRedDotPoint(EventType, point, gsn, true);
        UpdateBindingList(true);
    }
    void RemoveAction(ERedDotPoints point, uint64_t gsn) override {
        if (point != badgeOf(type_).point || !isMailOpen() || !unread_.erase(gsn)) return;
        RedDotManager::UpdateRedDotPoint(EventType, point, gsn, false);
        // With two unread letters, removing the first leaves the shared badges lit and removing
        // the second puts them out.
        if (unread_.empty()) UpdateBindingList(false);
    }
    // Only takes letters away; new ones come in through AddAction.
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!isMailOpen() || unread_.empty()) return;
        // Walks over a copy, because RemoveAction erases from unread_ and would invalidate the
        // iterator of a loop over the set itself.
        for (uint64_t gsn : std::set(unread_))
            if (!isUnread(MailStore::instance()->GetLetter(gsn))) RemoveAction(badgeOf(type_).point, gsn);
        // Fires even if no letter was removed, provided there were unread ones at the start.
        fire(MailUpdateEvent);
    }

private:
    bool isUnread(const Rec<UnitMessageInfo>& letter) const {
        // A letter that is gone from the store arrives as null and counts as not unread, so its
        // badge is cleared.
        return letter && LetterType(*letter->msg_type) == type_ && isLive(*letter) && !isRead(*letter);
    }

    const LetterType type_;
    std::set<uint64_t> unread_;
};

// The type is fixed in a constructor without arguments, which gives each of the two rules below a
// class of its own.
struct RedDotEvent_MessagePersonal : UnreadLetters {
    RedDotEvent_MessagePersonal() : UnreadLetters(LetterType::Personal) {}
};
struct RedDotEvent_MessageGuild : UnreadLetters {
    RedDotEvent_MessageGuild() : UnreadLetters(LetterType::Guild) {}
};

RED_DOT_RULE(RedDotEvent_MailGet, MAIL_GET)
RED_DOT_RULE(RedDotEvent_MessagePersonal, MESSAGE_PERSONAL)
RED_DOT_RULE(RedDotEvent_MessageGuild, MESSAGE_GUILD)

}  // namespace
}  // namespace halvard
