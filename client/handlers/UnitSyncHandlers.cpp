/*
 * Brings the server's news of units into the client: records are filled, units are changed or
 * removed, and hits, item uses, chat lines and abilities are shown. A new unit's entries go into a
 * record that CharacterMgr takes through AddRawUnitData; later changes go to the record, and to
 * the unit as well once it is there. Changes or hits for a unit without a record make
 * askUnlessKnown put its Suid on a list in UnitStore. Additions and removals pass over the main
 * character's Suid.
 */
#include "client/base/EventListner.h"
#include "client/data/GuildLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/UnitStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/handlers/UnitRecords.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/unit_sync.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// Of a unit that may come and go.
bool isOthersSuid(uint64_t suid) {
    // CharacterMgr takes 32 bits, so a wider value is refused before a cast can turn it into
    // another unit's Suid: 4294967297 would become 1.
    return suid != 0 && suid <= UINT32_MAX && suid != NetData::instance()->MyUnitInfo->Suid;
}

void askUnlessKnown(uint64_t suid) {
    constexpr double patience = 5;
    if (!isOthersSuid(suid) || CharacterMgr::instance()->GetUnitInfo(suid)) return;
    const auto store = UnitStore::instance();
    // Only a Suid that is new to the ready list goes on the send list, so repeated news ask once.
    // An entry past its 5 seconds still blocks until OnNotiUnitSyncData erases it.
    if (store->GetSyncDataReadyLists.emplace(suid, Time::now() + patience).second)
        store->GetSyncDataSendLists.push_back(uint32_t(suid));
}

// No entry gives a known unit another Suid: that could be the main character's.
void applyTo(const Rec<UnitInfo>& record, const Rec<UnitSyncGroupInfo>& group, const Ref<Unit>& unit = {}) {
    // Read before the entries can overwrite it. A record whose Suid is still 0 keeps the one that
    // they bring.
    const uint32_t suid = record->Suid;
    SetUnitInfoData(record, group, unit);
    if (suid != 0) record->Suid = suid;
}

// Updates a known record instead of replacing it, so values that the entries leave out survive.
// Callers must have checked the group and its Suid, which is narrowed here without a test.
void queueForCreation(const Rec<UnitSyncGroupInfo>& group) {
    const auto units = CharacterMgr::instance();
    const auto suid = uint32_t(group->Suid);
    auto record = units->GetUnitInfo(suid);
    if (!record) record = makeRec<UnitInfo>();
    // Copied now, because applyTo writes into this same record and the comparison below would
    // otherwise find no difference.
    const uint32_t formerRow = record->Cid;
    applyTo(record, group);
    if (isReservedSuid(suid) && liveUnit(suid) && record->Cid != formerRow) units->DeleteUnit(suid, false);
    if (record->CurrentHpinfo && LowDataMgr::GetHolyThingInfoInfoByMonsterCid(record->Cid))
        logMessage(formatText("Holy thing {0} has {1} HP", *record->Cid, *record->CurrentHpinfo->CurrentHp));
    units->AddRawUnitData(record);
}

// The group is tested first, since the other conditions read through it. A monster marked by
// OnNotiReturnMonster is refused while the mark stands; OnNotiUnitSyncData lifts it for the units
// that it adds.
bool isWelcome(const Rec<UnitSyncGroupInfo>& group) {
    return group && isOthersSuid(group->Suid) &&
           !CharacterMgr::instance()->IsActiveRetunTeleportEnemie(uint32_t(group->Suid));
}

void removeUnit(uint64_t suid, bool sparesDying) {
    if (isOthersSuid(suid)) CharacterMgr::instance()->DeleteUnit(uint32_t(suid), sparesDying);
}

// It does not act yet, but must not appear with the models that it has asked for before.
void applyWhileLoading(Unit& unit, const Rec<UnitSyncGroupInfo>& group) {
    const UnitInfo& record = *unit.MyUnitInfo;
    auto looks = [&] {
        return std::tuple(*record.MainEquipTid, *record.PolymorphTid, *record.PolymorphResourcesTid,
                          *record.PetTid);
    };
    // The tuple holds copies, so these stay the former ids while applyTo changes the record that
    // looks reads from.
    const auto before = looks();
    applyTo(unit.MyUnitInfo, group);
    if (looks() == before) return;
    unit.Polymorph(false);
    unit.pet.CheckAndSummonPet();
}

// Takes one of four ways: without a record it asks for the unit; a record without its own unit
// just takes the values; a unit that is still loading goes through applyWhileLoading; any other
// gets the entries itself, and then the event is fired.
void applyChanges(const UnitSyncMainInfo& changes) {
    const auto units = CharacterMgr::instance();
    const auto unit = units->GetUnit(changes.Suid);
    // After a removal and a new entry, the news are of the one that is to come.
    const bool isCurrent = unit && !units->IsAddUnitInfo(unit->Suid);
    const auto record = isCurrent ? unit->MyUnitInfo : units->GetUnitInfo(changes.Suid);
    if (!record) return askUnlessKnown(changes.Suid);
    // A unit awaiting removal may still hold its old record. The mismatch keeps news of its
    // successor away from it.
    if (!unit || unit->MyUnitInfo != record) return applyTo(record, changes.UnitSyncGroupinfo);
    if (!unit->isActive && !unit->InitDone) return applyWhileLoading(*unit, changes.UnitSyncGroupinfo);
    applyTo(record, changes.UnitSyncGroupinfo, unit);
    fire(ChangePolymorphEvent, unit->Suid);
}

// Only the target must be live; the caster is passed on as liveUnit returns it. A hit on an
// unknown target is not kept for later, it just leads to the question.
void showHit(const TakeDamageInfo& hit) {
    if (const auto target = liveUnit(hit.TargetSuid))
        target->TakeDamage(liveUnit(hit.CasterSuid), hit.TargetCurrentHp, hit.Damage, hit.IsCri, hit.IsMiss,
                           hit.SkillInfoTid, hit.AbilityTid);
    else
        askUnlessKnown(hit.TargetSuid);
}

void showItemUse(const UseItemInfo& use) {
    constexpr uint32_t healthPotion = 30101;
    const auto item = LowDataMgr::GetItemInfo(use.ItemTid);
    const auto effect = item ? LowDataMgr::GetEffectLowData(item->ItemUseEffect) : nullptr;
    const auto unit = liveUnit(use.Suid);
    // A missing item leaves the effect null too, so this test also covers the reads of item below.
    if (!effect || !unit) return;
    unit->effects.SpawnEffect(effect, 3);
    if (uint32_t(item->ItemType) == healthPotion) unit->look.StartRimLight(RimLight::HP);
}

void showLine(const ChattingInfo& line) {
    const bool isMine = line.SendCuid == NetData::instance()->MainUserInfo->Cuid;
    const std::string text = UILogic::GetReplaceSlangStr(UILogic::inOneLine(line.Msg));
    const bool isAdded = ChatStore::instance()->AddChatInfo(
        {.Cuid = line.SendCuid,
         .eChattingType = line.eChattingType,
         .NickName =
             isMine ? *line.NickName : UIPVPHelper::GetPrisonTargetNameStr(line.NickName, line.Tendency),
         .Msg = text,
         .ServerChannelID = line.ushChannelID});
    // A line that the store refuses, or one outside normal chat, does not appear above its
    // speaker.
    if (!isAdded || line.eChattingType != EChattingType::EChattingType_Normal) return;
    const auto speaker = liveUnit(line.SendSuid);
    if (const auto board = GameInfoBase::board(); board && speaker) board->ShowChatting(speaker, text);
}

void showAbility(const UseSkillAbilityInfo& use) {
    const auto target = usableUnit(use.TargetSuid);
    const auto ability = LowDataMgr::GetSkillAbilityInfo(use.SkillAbilityTid);
    if (!target || !ability) return;
    for (uint32_t effect : {ability->HitEffectID, ability->TargetEffect})
        target->effects.SpawnEffect(LowDataMgr::GetEffectLowData(effect), 2.5f);
}

Ref<SceneObject> makeMarkerBox() {
    const auto marker = SceneObject::create("REALPOS_BOX");
    const auto box = marker->add<MeshRenderer>();
    box->mesh = new Mesh("Cube", boxMesh(Vec3(1)));
    box->setMaterials({new Material("Marker", findShader("Unlit"))});
    return marker;
}

}  // namespace

HANDLER(OnNotiUnitSyncData, NotiUnitSyncData) {
    // Done first, so that news in this very message can ask again for a unit whose time has run
    // out.
    std::erase_if(UnitStore::instance()->GetSyncDataReadyLists,
                  [now = Time::now()](const auto& asked) { return asked.second <= now; });
    for (const auto& added : message->listAddUnitGroupInfo) {
        const auto& group = added->UnitSyncGroupinfo;
        if (!group || !isOthersSuid(group->Suid)) continue;
        CharacterMgr::instance()->RemoveRetunTeleportEnemieInfo(uint32_t(group->Suid));
        queueForCreation(group);
    }
    if (const auto& news = message->TotalUnitSyncinfo) {
        // Changes come after the additions, so they find the new records, and before the hits, so
        // these meet units that are up to date.
        for (const auto& changes : news->listUnitSyncInfo) applyChanges(*changes);
        for (const auto& hit : news->listTakeDamageInfo) showHit(*hit);
        for (const auto& use : news->listUseItemInfo) showItemUse(*use);
        for (const auto& line : news->listChattingInfo) showLine(*line);
        for (const auto& use : news->listUseSkillAbilityInfo) showAbility(*use);
    }
    // Last, so that the events above still find their units. Unlike the other removals this one
    // spares the dying.
    for (uint32_t suid : message->RemoveUnitSuids) removeUnit(suid, true);
}

HANDLER(OnNotiAddUnitInfo, NotiAddUnitInfo) {
    if (isWelcome(message->UnitSyncGroupinfo)) queueForCreation(message->UnitSyncGroupinfo);
}

HANDLER(OnGetUnitSyncData, ResGetUnitSyncData) {
    if (!isWelcome(message->UnitSyncGroupinfo)) return;
    // A reply may come after the character has changed stage, and a unit of the former stage must
    // not be created in the new one.
    const uint32_t stage = NetData::instance()->MainUserInfo->LastStageId;
    if (message->StageTid == stage) return queueForCreation(message->UnitSyncGroupinfo);
    logMessage(formatText(">>>>>>>>>>>>> OnGetUnitSyncData Not Stage {0} , {1}", *message->StageTid, stage));
}

HANDLER(OnNotiRemoveUnitInfo, NotiRemoveUnitInfo) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    for (uint64_t suid : message->Suid) {
        // The target is let go before the removal, while the Suid still leads to a unit.
        if (hero && isOthersSuid(suid) && hero->targets.TargetUnitSuid == suid)
            hero->targets.ResetTargetInfo(true);
        removeUnit(suid, false);
    }
}

HANDLER(OnNotiLeaveStageChar, NotiLeaveStageChar) {
    // Only the first Suid dies: of 5, 6 and 7 the unit 5 changes its state, the others merely go.
    // This precedes the loop, which may leave no unit to change.
    if (message->die && !message->Suid.empty())
        if (const auto first = liveUnit(message->Suid.front())) first->ChangeState(UnitState::Dying);
    for (uint32_t suid : message->Suid) removeUnit(suid, false);
}

HANDLER(OnNotiReturnMonster, NotiReturnMonster) {
    const uint32_t suid = message->Suid;
    if (!isOthersSuid(suid)) return;
    const auto units = CharacterMgr::instance();
    for (const auto& player : units->InstantiatedPlayers())
        if (player && player->targets.TargetUnitSuid == suid) player->targets.SetTargetUnit(nullptr);
    // A live monster's own position is preferred to the one sent. With neither a monster nor a
    // sane place there is no effect, but the removal goes on.
    const auto monster = liveUnit(suid);
    if (const auto place = monster ? monster->position() : sanePlace(message->X, message->Y, message->Z))
        UnitEffects::showAt("Effect_Diel_PartyRecall_Do_01", *place, 5);
    // With the mark set, entries for this monster that are still under way fail isWelcome and do
    // not bring it back.
    units->AddRetunTeleportEnemieInfo(suid);
    units->DeleteUnit(suid, false);
}

HANDLER(OnNotiGetMyServerPos, NotiGetMyServerPos) {
    const auto unit = liveUnit(message->Suid);
    if (!unit) return;
    // The height sent is not used; the unit keeps its own.
    if (const auto place = sanePlace(message->X, unit->position().y, message->Z))
        unit->movement.SetUpdatePos(*place);
}

// The next two serve to compare the server's view with the client's.
HANDLER(OnNotiSyncRealPosUpdate, NotiSyncRealPosUpdate) {
    const auto unit = liveUnit(message->Suid);
    const auto place = sanePlace(message->X, message->Y, message->Z);
    if (!unit || !place) return;
    // A reference, so the box made here stays with the unit and later messages move it instead of
    // making another.
    auto& marker = unit->serverPositionMarker;
    if (!marker) marker = makeMarkerBox();
    marker->setPosition(*place);
}

HANDLER(OnGetUnitServerPos, ResGetUnitServerPos) {
    const auto unit = liveUnit(message->Suid);
    if (!unit) return logMessage("NOT UNIT");
    // The squared distance is compared: offsets of 0.6 along two axes give 0.72 and pass, 0.8
    // along both give 1.28 and are logged.
    if (sqrDistance(unit->position(), {*message->PosX, *message->PosY, *message->PosZ}) > 1)
        logMessage(formatText(">>>>>>>>>>>>>>>> NOT POS!!  CurrentState  {0} , ServerCurrentState {1}",
                              nameOf(unit->CurrentState()), *message->CurrentState));
}

HANDLER(OnNotiMyUnitServerPos, NotiMyUnitServerPos) {}
HANDLER(OnNotiDeleteTargetUnit, NotiDeleteTargetUnit) {}
HANDLER(OnNotiNotTargetCharacter, NotiNotTargetCharacter) {}
HANDLER(OnNotiChangeCharState, NotiChangeCharState) {}
HANDLER(OnNotiTeleportMonster, NotiTeleportMonster) {}

}  // namespace halvard
