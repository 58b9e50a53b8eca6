// Each motion at its hit in the previewer, and skills, buffs and drops in the field.

#include "client/assets/ObjectPoolManager.h"
#include "client/base/TransformHelper.h"
#include "client/data/tables/EquipLowData.h"
#include "client/tools/preview/CharacterPreviewer.h"
#include "client/tools/preview/CharacterPreviewerPanel.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/input/ToolCameras.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/world/Environment.h"
#include "engine/world/Renderer.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery::skills {

// The routines below subtract this from their waits, so that a motion reaches its moment when the
// picture is taken and not when the routine ends.
constexpr float untilPicture = 0.5f;  // seconds after a state has been shown

// What the previewer needs to put one figure together: a body, the parts that are skinned to it,
// and a weapon with the link that holds it.
struct Actor {
    std::string bundle, body;
    std::vector<std::string> parts;
    std::string weapon, hand;
    std::vector<std::pair<std::string, float>> motions;  // with the moment that tells most
};

// The wolf has no parts, weapon or hand, and preview skips those steps for it. A new motion added
// here becomes a state of its own through all.
const std::vector<Actor> actors = {{"pc_all",
                                    "PC_Paladin",
                                    {"Face_M1", "Hair_Swept_Blond"},
                                    "EM_LongSword_001",
                                    "link_righthand",
                                    {{"Blow_01", 0.46f},
                                     {"Blow_02", 0.46f},
                                     {"Blow_03", 0.46f},
                                     {"Blow_Critical", 0.56f},
                                     {"Skill_FlyingBlade", 0.8f},
                                     {"Buff_Gold", 0.6f},
                                     {"Run_Steps", 0.5f}}},
                                   {"pc_all",
                                    "PC_Warrior",
                                    {"Face_M2", "Hair_Spiky_Red"},
                                    "EM_GreatSword_001",
                                    "link_righthand",
                                    {{"Skill_Whirlwind", 0.6f}, {"Buff_Red", 0.6f}}},
                                   {"pc_all",
                                    "PC_Archer",
                                    {"Face_F1", "Hair_Ponytail_Brown"},
                                    "EM_Bow_001",
                                    "link_lefthand",
                                    {{"Arrow_01", 0.6f}, {"Skill_PiercingShot", 0.72f}}},
                                   {"pc_all",
                                    "PC_Warlock",
                                    {"Face_M4", "Hair_Long_Silver"},
                                    "EM_Staff_001",
                                    "link_righthand",
                                    {{"Dark_01", 0.78f}, {"Skill_ShadowBolt", 0.72f}}},
                                   {"pc_all",
                                    "PC_Sorceress",
                                    {"Face_F2", "Hair_Long_Black"},
                                    "EM_Staff_001",
                                    "link_righthand",
                                    {{"Fire_01", 0.6f}, {"Skill_FlameNova", 0.7f}}},
                                   {"monsters/w_types", "Mc_Wolf_001", {}, {}, {}, {{"Bite", 0.46f}}}};

// Builds the figure first and loads the previewer afterwards, without handing the figure over. The
// panel opens last, when the background is ready.
Ref<CharacterPreviewer> preview(const Actor& actor) {
    auto& pool = ObjectPoolManager::Instance();
    const auto body = pool.Allocate(actor.bundle, actor.body + "_lod0");
    // Each part is hung under the body with its local placement kept, and its skin then follows
    // the body's skeleton, so that face and hair move with the motion.
    for (const auto& name : actor.parts) {
        const auto part = pool.Allocate(actor.bundle, name + "_lod0");
        part->setParent(body, false);
        part->inChildren<SkinnedMeshRenderer>()->follow(*body);
    }
    if (!actor.weapon.empty())
        pool.Allocate("weapons", actor.weapon)
            ->setParent(TransformExtension::FindTransform(body, actor.hand), false);
    const auto player = body->add<TimelineMotionPlayer>();
    // The player gets the motion names of all actors, not only those of the figure it sits on.
    for (const Actor& any : actors)
        for (const auto& [motion, moment] : any.motions) player->CachedMotionNames.push_back(motion);
    environment().ambientLight = {0.62f, 0.62f, 0.68f, 1};
    const auto previewer = CharacterLoader::Load();
    previewer->InitializeBackground();
    open<CharacterPreviewerPanel>();
    return previewer;
}

Routine stepBack() {
    const auto previewer = preview(actors.front());
    co_await seconds(0.1f);
    previewer->ZoomOut();
}

// From the side, with the dummy in view.
Routine showMotion(const Actor& actor, std::string motion, float moment) {
    const auto previewer = preview(actor);
    co_await nextFrame();
    // The handler is switched off so that it does not move the camera away from the place set
    // here.
    previewer->mCameraHandler->setEnabled(false);
    SceneObject& camera = *previewer->mCameraHandler->object();
    camera.setPosition({14, 7, -1});
    camera.lookAt({0, 0.9f, 2});
    // A moment earlier than the picture means starting late: for 0.46 the motion starts 0.04
    // seconds after this routine ends, and has run for 0.46 when the picture is taken at 0.5.
    if (moment < untilPicture)
        previewer->after(untilPicture - moment, [=] { previewer->ChangeMotion(motion); });
    if (moment < untilPicture) co_return;
    // Otherwise the motion starts now and the routine waits for the rest: 0.8 gives a wait of 0.3,
    // and the 0.5 until the picture make up the 0.8. A moment of exactly 0.5 waits for nothing.
    previewer->ChangeMotion(motion);
    co_await seconds(moment - untilPicture);
}

Ref<Unit> hero() {
    return CharacterMgr::instance()->MainPlayer;
}

// Among three boars, of which the first is its target.
Routine amongBoars(uint32_t classTid, float distance) {
    constexpr uint32_t boar = 14002;
    const auto play = practice::Play::instance();
    play->begin({.creatures = false, .companion = false});
    const practice::Hero fighter{.classTid = classTid, .stage = outerStage};
    practice::Character& me = createHero(fighter);
    me.position = {-16, 0, 10};
    co_await play->logIn();
    co_await loadScene();
    CameraManager::instance()->CheatkeyCode(0.45f);
    std::vector<uint32_t> boars;
    // The boars stand in a ring around the hero, 100 degrees apart, each at the given distance.
    // Their ids are kept because the client's units are found by them.
    for (float turn : {100.f, 200.f, 300.f})
        boars.push_back(
            me.stage
                ->spawn(eUnitType::Enemy, boar, me.position + fromEuler({0, turn, 0}) * Vec3(0, 0, distance))
                .suid);
    // The boars are spawned on the server's stage; the client must know them before GetUnit can
    // find the target.
    co_await seconds(4);
    PlayerController::instance()->SetTarget(CharacterMgr::instance()->GetUnit(boars[0]), false, false);
    co_await seconds(0.5f);
}

// The picture shows the second blow, or the skill, at this moment of its motion.
Routine fight(uint32_t classTid, float distance, uint32_t skill, float moment) {
    co_await amongBoars(classTid, distance);
    const auto controller = PlayerController::instance();
    // The wait below ends at the first motion that does not loop, as standing and running do. If
    // the attack never starts, it goes on forever.
    skill ? controller->UseSkill(skill) : controller->OnEventAttackButton();
    const auto motions = hero()->body.GetTimelineMotionPlayer();
    while (!motions->IsMotionPlaying() || motions->PlayingMotion->IsLooping()) co_await nextFrame();
    // A plain attack waits one second more, to reach the second blow: 0.46 + 1 - 0.5 = 0.96. A
    // skill at 0.6 waits 0.1. A skill's moment must not be below 0.5, or the wait would be
    // negative.
    co_await seconds(moment + (skill ? 0 : 1) - untilPicture);
}

Routine drops() {
    co_await amongBoars(eCharacterClassType::WARRIOR, 3.5f);
    const auto from = hero()->targets.TargetUnit()->object();
    // Drops up to five pieces of different item types. insert tells whether a type is new, so with
    // types 1, 1 and 2 the second piece is passed over. Once five are shown, the size check skips
    // the rest of the table.
    std::set<uint32_t> shown;
    for (const auto piece : EquipLowData::EquipInfoInfoList)
        if (shown.size() < 5 && shown.insert(piece->ItemType).second)
            hero()->effects.OnDropItem(from, eItemType::eItemType_Equipment, piece->TID);
    co_await seconds(0.5f);
}

// Ends without a wait, so the picture shows the teleport half a second after its start.
Routine teleport() {
    co_await amongBoars(eCharacterClassType::WARRIOR, 5);
    hero()->effects.SpawnEffect("Effect_Return", LinkPoint::Root, 1);
    UnitTeleport::StartToTeleport();
}

std::vector<State> all() {
    using namespace eCharacterClassType;
    std::vector<State> states{state<CharacterPreviewerPanel>("", stepBack)};
    // Files each state under the previewer's panel, even the fights in the field, which do not
    // open it. The prefix of the name tells the two groups apart.
    const auto add = [&](std::string name, std::function<Routine()> show) {
        states.push_back({&classInfo<CharacterPreviewerPanel>(), std::move(name), std::move(show)});
    };
    // The lambdas keep references to the elements and run after the loop is over. That works
    // because actors lives as long as the program; a loop over copies would leave them dangling.
    for (const Actor& actor : actors)
        for (const auto& shot : actor.motions)
            add("Previewer " + shot.first, [&] { return showMotion(actor, shot.first, shot.second); });
    add("Skills blow", [] { return fight(WARRIOR, 1.9f, 0, 0.46f); });
    add("Skills arrow", [] { return fight(ARCHER, 5, 0, 0.45f); });
    add("Skills area", [] { return fight(WARRIOR, 3, 19201, 0.6f); });
    add("Skills buff", [] { return fight(WARRIOR, 5, 19202, 2.5f); });
    add("Skills drops", drops);
    add("Skills teleport", teleport);
    return states;
}

// Registers the states while the program starts. It stands below actors on purpose: within one
// source file such objects are initialised in order, so the list is complete before all can read
// it.
const bool added = addStates(all);

}  // namespace halvard::gallery::skills
