/*
 * Checks the way of a skill from the question whether it may be used, through the choice of
 * targets and the request to the server, to what its hits and buffs show. Most tests load a few
 * table rows of their own, place units around the hero and ask SkillLogic, once as the automatic
 * use and once as a press by the player. Server answers are fed in by hand, except in the last
 * test, which runs a fight against the practice server. Distances in the tables are in hundredths
 * of a unit.
 */
#include "client/data/Locale.h"
#include "client/data/TextSheet.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/BulletStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/bullets.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/stats.h"
#include "client/ui/bullets/MagicBulletHelper.h"
#include "client/ui/party/ShareTargetMgr.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/world/effects/EffectSystem.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/motion/TimelineMotionUtility.h"
#include "client/world/motion/items/ProjectileLauncher.h"
#include "client/world/skills/BuffController.h"
#include "client/world/skills/SearchSkillTargetlLogic.h"
#include "client/world/skills/SkillLogic.h"
#include "engine/services/Preferences.h"
#include "tests/client/world/FieldTest.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

using Suids = std::vector<uint32_t>;

// Compares the full name of each effect's object, whoever the effect belongs to.
bool isShown(std::string_view name) {
    return std::ranges::any_of(findAll<EffectSystem>(),
                               [&](const auto& one) { return one->object()->name() == name; });
}

struct Skills : UnitsTest {
    static constexpr uint32_t blade = 19101, ward = 19102, whirlwind = 19201, cry = 19202;

    Skills() {
        NetData::instance()->MainUserInfo->LastStageId = outerStage;
        // Full mana, so that a refusal has another cause unless a test lowers it.
        setMp(100);
    }
    // Settings made by a test must not reach the next one.
    ~Skills() override { preferences().clear(); }

    // Parses the rows with the sheet's own layout, so a test writes out only the columns that
    // matter to it.
    static void setRows(SheetBase& sheet, std::string_view rows) {
        sheet.load(readTextSheet(sheet.layout(), rows));
    }
    // The maximum is 100, so the value is also the percentage with which the reserve setting is
    // compared.
    void setMp(int32_t mp) {
        hero->MyUnitInfo->CurrentHpinfo->CurrentMp = mp;
        hero->MyUnitInfo->CurrentHpinfo->CurrentMaxMp = 100;
    }
    void aimAt(const Ref<Unit>& unit) { hero->targets.SetTargetUnit(unit); }
    // tid names the kind of buff and buid the single one, so two buffs of a kind can run side by
    // side. Negative seconds give an end that has already passed; isActive = false takes the buff
    // away.
    static void buff(const Ref<Unit>& unit, uint32_t tid, uint32_t buid, int seconds, bool isActive = true) {
        unit->SetBuff(record<BuffInfo>([&](BuffInfo& it) {
            it.BuffTid = tid, it.BuffBuid = buid, it.ActiveType = isActive;
            it.BuffEndDT =
                (UILogic::serverTime() + TimeSpan{seconds * 1000 * TimeSpan::perMillisecond}).text();
        }));
    }
    // The Cuid is what party membership is matched by.
    Ref<Unit> player(uint64_t cuid, Vec3 place) {
        const auto info = recordOf(paladin, place);
        info->Cuid = cuid;
        return spawn(info);
    }
    // Plays the motion as the attack of the given skill on foe and returns it. The foe has to be
    // set before the motion starts.
    Ref<TimelineMotion> attack(const Ref<Unit>& foe, uint32_t skill, std::string_view motion) {
        hero->UseSkillTid = skill;
        hero->targets.AttackTargetUnitSuid = foe->Suid;
        const auto player = TimelineMotionUtility::PlayTimelineMotion(hero, motion, 1, 1);
        hero->targets.AttackTargetUnitSuid = 0;  // or it would fight on by itself
        return player->PlayingMotion;
    }
};

TEST_F(Skills, APressIsToldWhyNotAndAutomaticUseIsSilent) {
    setRows(SkillLowData::SkillInfoInfoList, R"([
        {"TID_ui": 1, "NeedItem_ui": 5, "NeedItemCount_ui": 1, "NeedMp_ui": 500}, {"TID_ui": 2, "NeedMp_ui": 500},
        {"TID_ui": 3, "NeedTarget_b": 1, "TargetRange_ui": 100}, {"TID_ui": 4}, {"TID_ui": 5, "ActiveSkillSlotAutoUse_b": 3},
        {"TID_ui": 6}])");
    // Eight units away, while skill 3 reaches only one.
    aimAt(spawn(wolf, {0, 0, 8}));
    GlobalData::instance().CoolTimeData.AddSkillCoolTime(6, 100);
    // Skill 4 can be pressed but isn't marked for automatic use, 6 is cooling down and 7 has no
    // row. Skill 1 lacks both its item and its mana, and the item is what gets told.
    const std::tuple<uint32_t, bool, uint32_t> cases[] = {
        {4, true, 0},         {5, false, 0},        {6, false, 0},       {7, false, 0},
        {1, false, 19000459}, {2, false, 19000487}, {3, false, 19000483}};
    // What refusal() must return. An earlier message stays there, so this changes only when a case
    // brings a text; the cases without one come first.
    std::string toast;
    for (const auto& [skill, isUsable, text] : cases) {
        SCOPED_TRACE(skill);
        // The automatic question comes first and must leave the message as it was.
        EXPECT_FALSE(SkillLogic::IsUseSkill(skill, true));
        EXPECT_EQ(refusal(), toast);
        EXPECT_EQ(SkillLogic::IsUseSkill(skill, false), isUsable);
        if (text) toast = GetLocale(text);
        EXPECT_EQ(refusal(), toast);
    }
}

TEST_F(Skills, AutomaticUseKeepsItsReserveAndDoesNotRenewBuffs) {
    set(Setting::QuickSlotAutoBuff, 1);  // although it stands idle
    set(Setting::MPPotionAutoUseOnOff, 0);
    set(Setting::MPPotionAutoUseValue, 30);
    EXPECT_FALSE(SkillLogic::IsUseSkill(whirlwind, true)) << "nobody is there";
    spawn(wolf);
    // The reserve is 30 percent: at exactly 30 the skill is still held back.
    for (int32_t mp : {29, 30, 31}) {
        setMp(mp);
        EXPECT_EQ(SkillLogic::IsUseSkill(whirlwind, true), mp > 30);
    }
    // Below the reserve, so buffs are refused until the setting for them is on.
    setMp(20);
    EXPECT_FALSE(SkillLogic::IsUseSkill(ward, true));
    set(Setting::MPPotionBuffSkillUse, 1);
    EXPECT_TRUE(SkillLogic::IsUseSkill(ward, true));
    buff(hero, ward, 1, 60);
    // The buff is still running and isn't renewed. Another one may be used, and a press may renew
    // even this one.
    EXPECT_FALSE(SkillLogic::IsUseSkill(ward, true));
    EXPECT_TRUE(SkillLogic::IsUseSkill(cry, true));
    bool isBuff = false;
    // The call fills isBuff, and && makes sure that it is read afterwards.
    EXPECT_TRUE(SkillLogic::IsUseSkill(ward, false, isBuff) && isBuff);

    set(Setting::MPPotionPvpSkillUse, 1);
    // The mana is still 20. With the setting for fights between players on and a player as the
    // target, the reserve doesn't hold.
    hero->targets.SetAttackTargetUnit(player(7, {0, 0, 2}));
    EXPECT_TRUE(SkillLogic::IsUseSkill(whirlwind, true));
}

TEST_F(Skills, AutomaticUseReachesAsFarAsTheSkill) {
    setRows(SkillLowData::SkillInfoInfoList, R"([
        {"TID_ui": 1, "NeedTarget_b": 1, "TargetRange_ui": 1000, "ActiveSkillSlotAutoUse_b": 1}])");
    // Within the skill's own range, 1000 or ten units.
    hero->targets.SetAttackTargetUnit(spawn(wolf, {0, 0, 8}));
    EXPECT_TRUE(SkillLogic::IsUseSkill(1, true));
}

// What strikes around the hero would hit nobody from as far as his weapon reaches.
TEST_F(Skills, AutomaticUseWaitsUntilAFoeIsWithinTheRadius) {
    setRows(SkillLowData::SkillAbilityInfoList, R"([
        {"TID_ui": 1, "ApplyTarget_b": 2, "Radius_ui": 500}, {"TID_ui": 2, "ApplyTarget_b": 2},
        {"TID_ui": 3, "ApplyTarget_b": 2, "Radius_ui": 500, "TargetSearchPoint_b": 1}, {"TID_ui": 4, "ApplyTarget_b": 1},
        {"TID_ui": 5, "ApplyTarget_b": 3, "Radius_ui": 500}])");
    // Farther than both distances tried, so that only the radius can hold the skill back.
    hero->AttackTargetRange = 8;
    const auto foe = spawn(wolf);
    // Only ability 1 on foes, with a radius around the caster, makes the skill wait. A missing
    // radius (2), a search around the target (3) or a companion without a radius (4) lifts that;
    // ability 5, which has one, doesn't when it joins 1.
    const std::pair<std::string_view, bool> cases[] = {
        {"1", false}, {"1, 5", false}, {"2", true}, {"3", true}, {"1, 4", true}, {"5", true}, {"", true}};
    for (const auto& [abilities, isUsedFromAfar] : cases) {
        setRows(SkillLowData::SkillInfoInfoList,
                formatText(R"([{{"TID_ui": 1, "SkillAbilityID_j": [{0}], "ActiveSkillSlotAutoUse_b": 1}}])",
                           abilities));
        // Just inside and just outside the radius of 500, five units.
        for (const float distance : {4.9f, 5.1f}) {
            foe->movement.SetUpdatePos({0, 0, distance});
            EXPECT_EQ(SkillLogic::IsUseSkill(1, true), isUsedFromAfar || distance < 5) << abilities;
        }
    }
}

// But not those whom it doesn't reach, nor with what is also aimed at foes.
TEST_F(Skills, AutomaticUseHealsWhoIsHurtAlsoWithoutAFoe) {
    constexpr uint32_t heal = 1, drain = 2;
    setRows(SkillLowData::SkillAbilityInfoList, R"([
        {"TID_ui": 1, "ApplyTarget_b": 3, "ApplyTargetCount_b": 9, "Radius_ui": 500}, {"TID_ui": 2, "ApplyTarget_b": 2}])");
    setRows(SkillLowData::SkillInfoInfoList, R"([
        {"TID_ui": 1, "SkillAbilityID_j": [1], "ActiveSkillSlotAutoUse_b": 1},
        {"TID_ui": 2, "SkillAbilityID_j": [1, 2], "ActiveSkillSlotAutoUse_b": 1}])");
    // Mate is within the five units and stray is not; hidden is the one for whom the wall matters.
    const auto mate = player(2, {0, 0, 4}), stray = player(3, {0, 0, 9}), hidden = player(4, {5.8f, 0, 0});
    findObject("wall")->layer = 17;
    hero->MyUnitInfo->Cuid = 1;
    const auto party = PartyStore::instance()->m_PartyInfo = makeRec<PartyInfo>();
    // All four are in the party, so it is only their place that decides.
    for (uint64_t cuid : {1, 2, 3, 4})
        party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>())->Cuid = cuid;

    EXPECT_FALSE(SkillLogic::IsUseSkill(heal, true)) << "all are well";
    for (const auto& [hurt, isHealed] :
         {std::pair(hero, true), {mate, true}, {stray, false}, {hidden, false}}) {
        hurt->MyUnitInfo->CurrentHpinfo->CurrentHp = 60;
        EXPECT_EQ(SkillLogic::IsUseSkill(heal, true), isHealed);
        // One of its abilities is aimed at foes and none is there, so a hurt friend isn't reason
        // enough.
        EXPECT_FALSE(SkillLogic::IsUseSkill(drain, true));
        // Healed again, so that just one is hurt in each round.
        hurt->MyUnitInfo->CurrentHpinfo->CurrentHp = 100;
    }
}

TEST_F(Skills, SilenceBarsAllButThoseThatIgnoreIt) {
    setRows(SkillLowData::SkillInfoInfoList,
            R"([{"TID_ui": 1}, {"TID_ui": 2, "SkillUseAbnormalIgnore_j": [30106]}])");
    // The buff's function is the number that skill 2 lists as ignored; skill 1 has no such list
    // and is barred.
    setRows(SkillLowData::BuffInfoList, R"([{"TID_ui": 1, "BuffFunction_ui": 30106}])");
    buff(hero, 1, 1, 60);
    EXPECT_FALSE(SkillLogic::IsUseSkill(1, false));
    EXPECT_TRUE(SkillLogic::IsUseSkill(2, false));
}

TEST_F(Skills, TheRequestNamesItsTargetsAndOnlySuccessIsTold) {
    const auto foe = spawn(wolf);
    aimAt(foe);
    // The failure comes first: called only grows, so a callback on failure would show before the
    // success fills it.
    for (uint32_t error : {3u, 0u}) {
        EXPECT_TRUE(SkillLogic::ServerUseSkill(blade, foe->Suid, false, 2, true, [&] { called += "used"; }));
        EXPECT_EQ(lastSent<ReqUseSkill>()->TargetSuid, Suids{foe->Suid});
        receive(record<ResUseSkill>([&](auto& reply) { reply.SkillErrorCode = error; }));
        EXPECT_EQ(called, error ? "" : "used");
    }
    // No unit has this Suid, so the use is refused.
    EXPECT_FALSE(SkillLogic::ServerUseSkill(blade, 999, false, 0, false));
}

TEST_F(Skills, AutomaticUseTakesARefusalWithoutAWordAndPauses) {
    using enum eUseSkillError;
    spawn(wolf);
    // Sends a request from slot 2 and answers it with the error.
    const auto refuseUse = [&](eUseSkillError error, bool isAuto) {
        SkillLogic::ServerUseSkill(whirlwind, 0, isAuto, 2, false);
        receive(ResUseSkill{.SkillTid = whirlwind, .SkillErrorCode = uint32_t(error)});
    };
    // A cooldown refusal costs no pause, but one for lack of health does. The pause binds the
    // automatic use alone and is over after 1.1 s.
    refuseUse(eUseSkillError_CoolTime, true);
    EXPECT_TRUE(SkillLogic::IsUseSkill(whirlwind, true));
    refuseUse(eUseSkillError_Hp, true);
    EXPECT_FALSE(SkillLogic::IsUseSkill(whirlwind, true));
    EXPECT_TRUE(SkillLogic::IsUseSkill(whirlwind, false));
    pass(1.1f);
    EXPECT_TRUE(SkillLogic::IsUseSkill(whirlwind, true));
    // A slot other than the one in the request, so the refusal stays silent. With slot 2 pressed,
    // further down, the same refusal is told.
    UIQuickSlotMgr::instance()->SetPressSlotIndex(3);
    refuseUse(eUseSkillError_Hp, true);
    EXPECT_EQ(refusal(), "");

    // A press that is still unanswered holds the automatic use back.
    SkillLogic::ServerUseSkill(whirlwind, 0, false, 2, false);
    EXPECT_FALSE(SkillLogic::IsUseSkill(whirlwind, true)) << "the player would not be told";
    refuseUse(eUseSkillError_Target, false);
    EXPECT_EQ(refusal(), "You need a target.");
    UIQuickSlotMgr::instance()->SetPressSlotIndex(2);
    refuseUse(eUseSkillError_Hp, true);
    EXPECT_EQ(refusal(), "Not enough health.");
}

TEST_F(Skills, ABuffThatHasRunOutHindersNobody) {
    setRows(SkillLowData::BuffInfoList, R"([
        {"TID_ui": 1, "BuffGroup_ui": 1, "BuffFunction_ui": 30107, "DurationType_b": 1},
        {"TID_ui": 2, "BuffGroup_ui": 2, "BuffFunction_ui": 30107}])");
    // Buff 1 has a duration type and stops holding the hero once its end has passed. Buff 2 has
    // none, so a past end doesn't matter. The second entry replaces the first under the same buid.
    for (const auto& [tid, seconds, holds] : {std::tuple(1u, 5, true), {1u, -5, false}, {2u, -5, true}}) {
        buff(hero, tid, tid, seconds);
        EXPECT_EQ(hero->buffController->PossibleMove(), !holds) << tid;
    }
}

TEST_F(Skills, FindTheirTargets) {
    setRows(SkillLowData::SkillAbilityInfoList, R"([
        {"TID_ui": 1, "ApplyTargetCount_b": 1}, {"TID_ui": 2, "ApplyTarget_b": 2, "ApplyTargetCount_b": 3, "Radius_ui": 500},
        {"TID_ui": 3, "ApplyTarget_b": 3, "ApplyTargetCount_b": 9, "Radius_ui": 500}, {"TID_ui": 4, "ApplyTarget_b": 9},
        {"TID_ui": 5, "ApplyTarget_b": 5, "ApplyTargetCount_b": 9, "Radius_ui": 500},
        {"TID_ui": 6, "ApplyTarget_b": 2, "ApplyTargetCount_b": 9, "Radius_ui": 100, "TargetSearchPoint_b": 1}])");
    setRows(SkillLowData::SkillInfoInfoList, R"([
        {"TID_ui": 1, "SkillAbilityID_j": [1]}, {"TID_ui": 2, "SkillAbilityID_j": [2]}, {"TID_ui": 3, "SkillAbilityID_j": [3]},
        {"TID_ui": 4, "SkillAbilityID_j": [1, 4]}, {"TID_ui": 5, "SkillAbilityID_j": [5]}, {"TID_ui": 6, "SkillAbilityID_j": [6]}])");
    // The mate is nearest of all and must still not be taken for a foe. The stranger, a player
    // outside the party, is.
    const uint32_t me = hero->Suid, mate = player(2, {0, 0, 1})->Suid, stranger = player(3, {0, 0, 3})->Suid,
                   near = spawn(wolf, {0, 0, 2})->Suid, fourth = spawn(wolf, {0, 0, 5})->Suid;
    // Farthest away, yet expected first, because it is the selected target.
    const auto selected = spawn(wolf, {0, 0, 5.9f});
    aimAt(selected);
    hero->MyUnitInfo->Cuid = 1;
    // Without a party, a skill for the party finds the hero alone.
    EXPECT_EQ(SearchSkillTargetlLogic::GetSearchSkillTarget(3), Suids{me});
    const auto party = PartyStore::instance()->m_PartyInfo = makeRec<PartyInfo>();
    for (uint64_t cuid : {1, 2})
        party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>())->Cuid = cuid;

    // Skill 2 takes three at most: the selected one, then by distance, which leaves out the
    // fourth. Skill 4 finds nobody, as its second ability has an unknown target kind that voids
    // the first one's result too. Skill 6 searches one unit around the selected wolf at 5.9 and
    // finds the one at 5.
    const Suids expected[] = {{me}, {selected->Suid, near, stranger}, {me, mate}, {},
                              {},   {selected->Suid, fourth}};
    for (uint32_t skill = 1; const Suids& suids : expected)
        EXPECT_EQ(SearchSkillTargetlLogic::GetSearchSkillTarget(skill++), suids);
}

TEST_F(Skills, ABuffKeepsItsEffectUntilItsNewestEndOrItsRemoval) {
    buff(hero, ward, 1, 3);
    buff(hero, ward, 2, 8);
    // Five seconds: the first buff has ended, the second, with eight, still keeps the effect.
    frames(20, 0.25f);
    EXPECT_TRUE(isShown("Effect_Aura_Gold"));
    frames(16, 0.25f);
    EXPECT_FALSE(isShown("Effect_Aura_Gold"));

    const auto other = spawn(wolf);
    hear(UpdateStatus);
    buff(other, ward, 3, 60);  // gets the same object
    EXPECT_EQ(called, "");
    // This buff has already run out and its effect has passed to the wolf. The late removal is
    // reported but must not take the effect from its new owner.
    buff(hero, ward, 2, 0, false);
    EXPECT_EQ(called, "UpdateStatus ");
    EXPECT_TRUE(hero->buffController->Buffs.empty());
    EXPECT_TRUE(isShown("Effect_Aura_Gold"));
    buff(other, ward, 3, 0, false);
    EXPECT_FALSE(isShown("Effect_Aura_Gold"));
}

TEST_F(Skills, BuffsOfAGroupCompareByLevel) {
    setRows(SkillLowData::BuffInfoList, R"([{"TID_ui": 2, "BuffGroup_ui": 1, "BuffLevel_b": 2},
        {"TID_ui": 3, "BuffGroup_ui": 1, "BuffLevel_b": 3, "BuffFunction_ui": 30107},
        {"TID_ui": 33, "BuffGroup_ui": 1, "BuffLevel_b": 3}, {"TID_ui": 4, "BuffGroup_ui": 1, "BuffLevel_b": 4}])");
    // Levels 2 and 3 of one group: the higher one replaces the lower, and its function stops the
    // hero from moving.
    buff(hero, 2, 1, 60);
    buff(hero, 3, 2, 60);
    const BuffController& buffs = *hero->buffController;
    EXPECT_EQ(buffs.Buffs.size(), 1u);
    EXPECT_FALSE(buffs.PossibleMove());
    // Level 3 is active. By group, a question for any level up to 3 is answered with yes. The
    // stricter question wants the same tid or a higher level, so 33, another buff of level 3, gets
    // no.
    const std::tuple<uint32_t, bool, bool> cases[] = {
        {2, true, true}, {3, true, true}, {33, true, false}, {4, false, false}};
    for (const auto& [tid, byGroup, byTidOrHigher] : cases) {
        EXPECT_EQ(buffs.GetIsBuffGroupActive({&tid, 1}), byGroup) << tid;
        EXPECT_EQ(buffs.GetIsBuffTidAndGroupActive({&tid, 1}), byTidOrHigher) << tid;
    }
}

TEST_F(Skills, ABlowShowsOnItsVictimAtItsMomentUnlessItIsAroundTheCaster) {
    const auto foe = spawn(wolf);
    // Strikes around the caster, so this motion shows no hit of its own on the foe.
    attack(foe, whirlwind, "Blow_01");
    pass(1);
    EXPECT_FALSE(isShown("Effect_Hit"));
    attack(foe, 19001, "Blow_01");
    // The blow lands between 0.36 and 0.44 s; neither effect nor flinch may come earlier.
    pass(0.36f);
    EXPECT_FALSE(isShown("Effect_Hit") || foe->animation.CheckDamageAnimation());
    pass(0.08f);
    EXPECT_TRUE(isShown("Effect_Hit") && foe->animation.CheckDamageAnimation());
}

TEST_F(Skills, AMissShowsNothingAndSparesTheNextAttack) {
    const auto foe = spawn(wolf, {0, 0, 6}), bystander = spawn(wolf);
    const struct {
        std::string_view motion;
        float toldAt;
        Ref<Unit> missed;
    } cases[] = {{"Blow_01", 0.3f, foe},
                 {"Arrow_01", 0.3f, foe},
                 {"Arrow_01", 0.5f, foe},
                 {"Blow_01", 0.3f, bystander}};
    for (const auto& [motion, toldAt, missed] : cases) {
        attack(foe, 19001, motion);
        pass(toldAt);
        missed->TakeDamage(hero, 100, 0, false, true, 19001, 0);
        pass(0.6f);
        EXPECT_EQ(isShown("Effect_Hit"), missed != foe) << motion << " at " << toldAt;
    }
}

TEST_F(Skills, AShotTakesItsTimeFromItsRowOrKeepsItsOwn) {
    const auto foe = spawn(wolf, {0, 0, 15});
    const auto launcher = attack(foe, 19003, "Arrow_01")->GetProjectiles().front();
    // Set from the skill's row when the motion starts.
    EXPECT_NEAR(*launcher->FlightTime, 0.5f, 0.02f);
    attack(foe, 19001, "Arrow_01");
    // The same launcher again, now for a skill that gives no time: the earlier value must be gone,
    // so that the flight's own counts.
    EXPECT_FALSE(launcher->FlightTime);
    // The foe leaves while the attack is running, and the arrow must not show a hit.
    remove(foe);
    pass(1);
    EXPECT_FALSE(isShown("Effect_Hit"));
}

TEST_F(Skills, ASharedTargetShowsWhileItIsThere) {
    struct Names : Component, ShareTargetPanel {
        std::string shown;
        void ShowEffect(ShareKind, const std::string& name) override { shown = name; }
        void DisableTarget(ShareKind) override { shown.clear(); }
    };
    const auto names = SceneObject::create("names")->add<Names>();
    const auto shares = ShareTargetMgr::instance();
    // Points to the panel part but shares ownership with the component itself.
    shares->RegisterUIPanel(Ref<ShareTargetPanel>(names.get(), names));
    // Kept so that the same foe can come back later.
    const auto info = recordOf(wolf);
    const auto foe = spawn(info);
    // The hero is on outerStage, so a share from another stage shows no name.
    for (uint32_t stage : {3u, outerStage}) {
        fire(TargetShareUpdateEvent,
             record<NotiTargetShare>([&](auto& it) { it.uiSuid = foe->Suid, it.uiStageID = stage; }));
        EXPECT_EQ(names->shown, stage == outerStage ? "Grey wolf" : "");
    }
    remove(foe);
    EXPECT_EQ(names->shown, "");
    spawn(info);
    // Six seconds at most for the returned foe to be noticed. The share itself has outlasted its
    // absence.
    frames(24, 0.25f);
    EXPECT_EQ(names->shown, "Grey wolf");
    fire(TargetShareDieUpdateEvent, makeRec<NotiTargetShareDie>());
    EXPECT_EQ(names->shown, "");
    // The death ends the share for good, where a mere disappearance only hid the name.
    EXPECT_EQ(shares->targetOf(PartyShare), 0u);
}

TEST_F(Skills, BulletsFillTheirGauge) {
    setRows(MagicBulletLowData::MagicBulletInfoList,
            R"([{"TID_ui": 1, "BulletGroup_ui": 7, "TrainingLevel_ui": 1},
        {"TID_ui": 2, "BulletGroup_ui": 7, "TrainingLevel_ui": 2, "TrainingPoint_ui": 40}])");
    // Before the store knows the group, the gauge is empty and the level is 1.
    EXPECT_EQ(MagicBulletHelper::GetMagicBulletExpAmount(7), 0);
    EXPECT_EQ(MagicBulletHelper::NetBulletLevel(MagicBulletHelper::attackBullet), 1u);
    BulletStore::instance()->MagicBulletLevelInfos = {record<MagicBulletLevelInfo>(
        [](auto& it) { it.magic_bullet_group = 7, it.magic_bullet_level = 2, it.magic_bullet_exp = 10; })};
    // 10 of the 40 points in the row for level 2.
    EXPECT_EQ(MagicBulletHelper::GetMagicBulletExpAmount(7), 0.25f);
}

// The practice server decides about damage, cost and buff here, and the client must show the
// result. The constants are repeated because this fixture isn't Skills.
TEST_F(FieldTest, SkillsCostHitAndBuffOnThePracticeServer) {
    constexpr uint32_t whirlwind = 19201, cry = 19202;
    // Behind the hero, where a skill that strikes all around still has to reach.
    const auto foe = bring(boar, {0, 0, -3});
    me.mp = me.maxMp;
    pass(0.5f);
    controller->UseSkill(whirlwind);
    // Waits for both the hero's own effect and the hit on the boar; the server's numbers are
    // compared only after that.
    until([&] { return isShown("Effect_Whirl") && isShown("Effect_Hit_Heavy"); });
    EXPECT_LT(onServer(foe).hp, onServer(foe).maxHp);
    EXPECT_LT(me.mp, me.maxMp);
    pass(1);
    // Even a press is refused a second after the use.
    EXPECT_FALSE(SkillLogic::IsUseSkill(whirlwind, false));

    me.stage->remove(onServer(foe));
    // Taken before the buff, to compare with while it runs and after it has ended.
    const int32_t plainAttack = me.attack;
    controller->UseSkill(cry);
    until([&] { return isShown("Effect_Aura_Red"); });
    EXPECT_GT(me.attack, plainAttack);
    // Just over a minute in coarse steps, enough for the buff to end both on the client and on the
    // server.
    frames(250, 0.25f);
    EXPECT_TRUE(hero()->buffController->Buffs.empty());
    EXPECT_EQ(me.attack, plainAttack);
}

}  // namespace
}  // namespace halvard
