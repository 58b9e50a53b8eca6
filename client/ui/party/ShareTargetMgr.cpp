/*
 * Keeps one shared target for the party and one for the raid, and shows each by name on the HUD
 * panel and by a mark over the unit. Notices and UpdateData go through set, which wipes what is
 * shown, stores the share and calls ShowShareTarget. That shows nothing unless the unit is present
 * and usable in the player's stage, so onCame calls it again when a unit arrives. ShareTargetUI is
 * the mark, which follows its unit on each late frame and hides itself.
 */
#include "client/ui/party/ShareTargetMgr.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/MathHelper.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "client/world/units/UnitEvents.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Collider.h"

namespace halvard {
namespace {

constexpr ShareKind shareKinds[] = {PartyShare, RaidShare};

std::optional<ShareKind> kindOfShare(ETargetShareType type) {
    using enum ETargetShareType;
    // A party within a raid uses the same slot as an ordinary one. Other types give no kind, and
    // the callers then ignore the notice.
    if (type == eTST_Party || type == eTST_GuildRaidParty) return PartyShare;
    return type == eTST_GuildRaid ? std::optional(RaidShare) : std::nullopt;
}

}  // namespace

void ShareTargetMgr::Init() {
    Immortal::Init();
    onEvent<&ShareTargetMgr::onShared>(this, TargetShareUpdateEvent);
    onEvent<&ShareTargetMgr::onDied>(this, TargetShareDieUpdateEvent);
    onEvent<&ShareTargetMgr::onCame>(this, CreatePlayerUnitEvent, CreateEnemyUnitEvent);
    onEvent<&ShareTargetMgr::onLeft>(this, DeleteUnitEvent);
}

void ShareTargetMgr::RegisterUIPanel(const Ref<ShareTargetPanel>& panel) {
    UIShareTarget = panel;
    // Shares may have come before there was a panel, so they are read again from the stores and
    // shown on it.
    UpdateData();
}

void ShareTargetMgr::RemoveUIPanel() {
    // Let go first, so that set, called through ClearData, no longer reaches the panel.
    UIShareTarget = nullptr;
    ClearData();
}

void ShareTargetMgr::ClearData() {
    for (ShareKind kind : shareKinds) set(kind, {});
}

void ShareTargetMgr::UpdateData() {
    const auto shareIn = [](const auto& group) {
        return Share{group->uiTargetShareSuid, group->uiTargetShareStageID};
    };
    // Both slots are emptied, since what follows may fill only one: after a change from a raid to
    // a party, the raid's target would otherwise remain.
    ClearData();
    if (const auto raid = GuildStore::instance()->m_sGuildRaidInfo) {
        const auto party = raidPartyOf(*raid, NetData::instance()->MainUserInfo->Cuid);
        // In a raid without a party of their own, the player sees neither target, and the ordinary
        // party is not consulted.
        if (!party) return;
        set(PartyShare, shareIn(party));
        set(RaidShare, shareIn(raid));
    } else if (const auto party = PartyStore::instance()->m_PartyInfo) {
        set(PartyShare, shareIn(party));
    }
}

void ShareTargetMgr::set(ShareKind kind, Share share) {
    // The mark of the old target is not remembered, so every mark drops this kind. An icon of the
    // other kind on the same unit stays.
    for (const auto& mark : findAll<ShareTargetUI>()) mark->ShowShareTargetIcon(kind, false);
    if (UIShareTarget) UIShareTarget->DisableTarget(kind);
    shareOf(kind) = share;
    ShowShareTarget(kind);
}

void ShareTargetMgr::ShowShareTarget(ShareKind kind) {
    const auto [suid, stage] = shareOf(kind);
    // The share stays stored when this returns early, so a later call can still show it.
    if (!suid || !stage || stage != NetData::instance()->MainUserInfo->LastStageId) return;
    const auto unit = CharacterMgr::instance()->GetUnit(suid);
    // Anything that is neither a player nor has monster data is left out, as nameOf would have no
    // name for it.
    if (!unit || !unit->Usable() || !(unit->isPlayer() || unit->monster)) return;
    if (UIShareTarget) UIShareTarget->ShowEffect(kind, nameOf(unit));
    unit->marks.TaskShareTarget(kind);
}

std::string ShareTargetMgr::nameOf(const Ref<Unit>& target) {
    if (target->isPlayer()) return UIPVPHelper::GetPrisonTargetNameStr(target);
    return target->monster ? GetLocale(target->monster->Name) : "";
}

void ShareTargetMgr::onShared(const Rec<NotiTargetShare>& notice) {
    const Share share{notice->uiSuid, notice->uiStageID};
    // A repeat of the stored share is dropped, which spares hiding and showing it anew.
    if (const auto kind = kindOfShare(notice->eTargetShareType); kind && shareOf(*kind) != share)
        set(*kind, share);
}

void ShareTargetMgr::onDied(const Rec<NotiTargetShareDie>& notice) {
    if (const auto kind = kindOfShare(notice->eTargetShareType)) set(*kind, {});
}

void ShareTargetMgr::onCame(uint32_t suid) {
    constexpr float untilLoaded = 5;
    for (ShareKind kind : shareKinds) {
        // Empty slots hold 0, so a suid of 0 must not match them. The loop goes on after a match,
        // as one unit can be the target of both kinds.
        if (!suid || shareOf(kind).suid != suid) continue;
        ShowShareTarget(kind);
        // A unit may not be usable yet when it arrives, hence a second try after 5 seconds. It
        // reads the slot afresh, so a share changed meanwhile is respected.
        after(untilLoaded, [this, kind] { ShowShareTarget(kind); });
    }
}

void ShareTargetMgr::onLeft(uint32_t suid) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    for (ShareKind kind : shareKinds) {
        if (!suid || shareOf(kind).suid != suid) continue;
        // Only the name on the HUD goes; the share is kept so that onCame can show it when the
        // unit returns. The mark hides by itself in onLateFrame.
        if (UIShareTarget) UIShareTarget->DisableTarget(kind);
        if (hero && hero->targets.TargetUnitSuid == suid) PlayerController::instance()->ResetTarget(true);
    }
}

SCREEN(ShareTargetUI, "HUD/ShareTargetUI")
HINTS(ShareTargetUI, stack({icon("ShareTargetRaid", "share_target_raid", 84).hidden(),
                            icon("ShareTargetParty", "share_target_party", 64).hidden()}))

void ShareTargetUI::Show(const Ref<SceneObject>& owner, ShareKind kind) {
    OwnerUnit = owner ? owner->get<Unit>() : nullptr;
    if (!OwnerUnit) return;
    object()->setActive(true);
    ShowShareTargetIcon(kind, true);
    // Places the mark at once instead of leaving it at its former spot until the next late frame.
    onLateFrame();
}

void ShareTargetUI::ShowShareTargetIcon(ShareKind kind, bool active) {
    (kind == RaidShare ? ShareTargetRaid : ShareTargetParty)->setActive(active);
    if (!ShareTargetRaid->activeSelf() && !ShareTargetParty->activeSelf()) object()->setActive(false);
}

void ShareTargetUI::onLateFrame() {
    constexpr float usualHeight = 2.5f;
    if (!OwnerUnit || !OwnerUnit->object()->activeInHierarchy() || !OwnerUnit->Usable()) {
        for (ShareKind kind : shareKinds) ShowShareTargetIcon(kind, false);
        return;
    }
    const auto& box = OwnerUnit->body.collider();
    // Half the height above the unit's position: 1.25 where there is no collider.
    const Vec3 middle = OwnerUnit->position() + Vec3(0, (box ? box->size().y : usualHeight) / 2, 0);
    // Scales pixels to units of the UI camera: a view 1280 wide on a screen of 2560 gives 0.5, so
    // pixel 1000 lands at 500.
    const Vec2 unitsPerPixel =
        UIMgr::UICamera()->viewSize() / Vec2(engine().screenWidth, engine().screenHeight);
    object()->setLocalPosition(MathHelper::WorldToUIViewport(middle) * Vec3(unitsPerPixel, 0));
}

}  // namespace halvard
