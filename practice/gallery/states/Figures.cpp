// Every figure in each of its clips, and all of them side by side.

#include "practice/gallery/states/Figures.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/base/TransformHelper.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Environment.h"
#include "engine/world/Renderer.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery::figures {

// What it takes to build one figure. The body and its parts come from the same bundle, while
// weapons are looked up in the "weapons" bundle. Parts and weapons may stay empty, as they do for
// the wolf.
struct Look {
    std::string bundle, body;
    std::vector<std::string> parts = {};
    std::vector<std::pair<std::string, std::string>> weapons = {};  // with their link points
};

// These lists must not change once the program runs: the states made in all() keep references to
// single entries of heroes and monsters.
const std::vector<Look> heroes = {
    {"pc_all",
     "PC_Paladin",
     {"Face_M1", "Hair_Swept_Blond"},
     {{"EM_LongSword_001", "link_righthand"}, {"EM_Shield_001", "link_forearm"}}},
    {"pc_all", "PC_Warrior", {"Face_M2", "Hair_Spiky_Red"}, {{"EM_GreatSword_001", "link_righthand"}}},
    {"pc_all", "PC_Archer", {"Face_F1", "Hair_Ponytail_Brown"}, {{"EM_Bow_001", "link_lefthand"}}},
    {"pc_all", "PC_Warlock", {"Face_M4", "Hair_Long_Silver"}, {{"EM_Staff_001", "link_righthand"}}},
    {"pc_all", "PC_Sorceress", {"Face_F2", "Hair_Long_Black"}, {{"EM_Staff_001", "link_righthand"}}}};
const std::vector<Look> monsters = {
    {"monsters/w_types", "Mc_Wolf_001"},
    {"monsters/b_types", "Mc_Boar_001"},
    {"monsters/s_types", "Mc_Skeleton_001", {}, {{"EM_RustySword_001", "link_righthand"}}},
    {"monsters/t_types", "Mc_Troll_001"}};
const std::vector<Look> cardMonsters = {
    {"monsters/w_types", "Mc_Wolf_002"},     {"monsters/w_types", "Mc_Wolf_003"},
    {"monsters/w_types", "Mc_Wolf_004"},     {"monsters/b_types", "Mc_Boar_002"},
    {"monsters/b_types", "Mc_Boar_003"},     {"monsters/s_types", "Mc_Skeleton_002"},
    {"monsters/s_types", "Mc_Skeleton_003"}, {"monsters/t_types", "Mc_Troll_002"}};
const std::vector<Look> puppets = {
    {"pets/o_types", "Mc_Owl_001"},   {"pets/b_types", "Mc_Bee_001"},  {"pets/g_types", "Mc_Ghost_001"},
    {"pets/s_types", "Mc_Sheep_001"}, {"pets/b_types", "Mc_Bat_001"},  {"pets/j_types", "Mc_Jelly_001"},
    {"pets/i_types", "Mc_Imp_001"},   {"pets/s_types", "Mc_Star_001"}, {"pets/d_types", "Mc_Dragon_002"},
    {"pets/c_types", "Mc_Chick_001"}, {"pets/f_types", "Mc_Fox_001"}};
const std::vector<Look> villagers = {{"npc/npc_gatekeeper", "Npc_Gatekeeper_001"},
                                     {"npc/npc_watcher", "Npc_Watcher_001"},
                                     {"npc/npc_keeper", "Npc_Keeper_001"},
                                     {"npc/npc_merchant", "Npc_Merchant_001"},
                                     {"npc/npc_smith", "Npc_Smith_001"},
                                     {"npc/npc_elder", "Npc_Elder_001"},
                                     {"npc/npc_clerk", "Npc_Clerk_001"},
                                     {"npc/npc_warden", "Npc_Warden_001"},
                                     {"npc/npc_scout", "Npc_Scout_001"},
                                     {"monsters/d_types", "Mc_Dummy_001"},
                                     {"pets/d_types", "Mc_Dragon_001"}};

// The search by body name leaves this list out, so make("Mc_Relic_001") gives null. Relics appear
// through showRow.
const std::vector<Look> relics = {{"monsters/r_types", "Mc_Relic_001"},
                                  {"monsters/r_types", "Mc_Relic_002"},
                                  {"monsters/r_types", "Mc_Relic_003"}};

// `height` metres are in view.
void setUpStudio(float height) {
    environment().ambientLight = {0.62f, 0.62f, 0.68f, 1};
    const auto sun = SceneObject::create("Sun")->add<Light>();
    sun->kind = Light::Kind::Directional;
    sun->intensity = 0.6f;
    sun->object()->setEuler({35, 25, 0});

    const auto camera = SceneObject::create("Camera")->add<Camera>();
    camera->main = camera->orthographic = true;
    // The orthographic size counts from the middle of the view to its edge, hence the half: a
    // height of 9.2 gives 4.6.
    camera->orthographicSize = height / 2;
    camera->background = {0.42f, 0.52f, 0.6f, 1};
    // The figures stand at z = 0, so the camera has to keep its distance from that plane.
    camera->object()->setPosition({0, 0, -20});
}

Ref<SceneObject> fromPool(const std::string& bundle, const std::string& asset,
                          const Ref<SceneObject>& parent) {
    const auto object = ObjectPoolManager::Instance().Allocate(bundle, asset, true);
    object->setParent(parent, false);
    return object;
}

// It stops half-way through the clip, where blows land.
Routine perform(Ref<Animator> animator, std::string clip) {
    animator->play(clip);
    // A looping clip has no pose to stop at, so it is left running at its normal speed.
    if (animator->state().loops()) co_return;
    // A death is played to its end, so that the body has finished falling.
    const float end = clip == "Die_01" ? 1 : 0.5f;
    // The speed grows with the clip's length, so the wanted pose is reached after about a quarter
    // of a second. A clip of 2 seconds that stops at 0.5 has 1 second to cover; at speed 2 * 0.5 *
    // 4 = 4 that takes 0.25 seconds.
    animator->speed = animator->state().length() * end * 4;
    while (animator->state().normalizedTime() < end) co_await nextFrame();
    // Speed zero holds the pose; without it the clip would run on past the chosen point.
    animator->speed = 0;
}

// Builds the body first, because parts and weapons are hung on it. The detail suffix is added to
// the names of body and parts, so both must exist at that level; weapons are fetched by their
// plain name.
Ref<Animator> make(const Look& look, bool isArmed, const std::string& detail) {
    const auto body = fromPool(look.bundle, look.body + detail, nullptr);
    for (const auto& part : look.parts)
        fromPool(look.bundle, part + detail, body)->inChildren<SkinnedMeshRenderer>()->follow(*body);
    // A weapon's parent is the link point found inside the body, not the body itself, so it moves
    // along with the hand or forearm.
    if (isArmed)
        for (const auto& [weapon, link] : look.weapons)
            fromPool("weapons", weapon, TransformExtension::FindTransform(body, link));
    return body->get<Animator>();
}

// Goes through the five lists in order and builds the first match, armed and in the finest detail
// used here. The name is compared without the "_lod0" suffix, which is added afterwards.
Ref<Animator> make(std::string_view body) {
    for (const auto* looks : {&heroes, &monsters, &cardMonsters, &puppets, &villagers})
        for (const Look& look : *looks)
            if (look.body == body) return make(look, true, "_lod0");
    return nullptr;
}

void place(const Look& look, const std::string& clip, Vec2 at, float turn,
           const std::string& detail = "_lod0") {
    // Weapons are left out for "Idle_01" alone. Rows use that clip throughout, so their figures
    // stand there unarmed, while the other clips in the grid show them armed.
    const auto animator = make(look, clip != "Idle_01", detail);
    animator->object()->setPosition({at, 0});
    animator->object()->setEuler({0, turn, 0});
    // The routine is started on the animator and not awaited, so the figures of one picture play
    // side by side.
    animator->start(perform(animator, clip));
}

void showClips(const Look& look) {
    constexpr const char* clips[] = {"Idle_01",
                                     "BattleIdle",
                                     "Walk",
                                     "Run",
                                     "Attack_01_01",
                                     "Attack_01_02",
                                     "Attack_01_03",
                                     "Attack_Critical",
                                     "Skill_01_Start",
                                     "Skill_01_Loop",
                                     "Skill_01_Action",
                                     "Skill_02_Action",
                                     "Skill_03_Action",
                                     "ItemUse_Target",
                                     "Damage_Up",
                                     "Damage_Down",
                                     "Damage_Left",
                                     "Damage_Right",
                                     "Stun_Loop",
                                     "Die_01",
                                     "Revival"};
    // The troll needs wider cells. Positions and view height both scale with the cell, so the
    // layout stays the same for either size.
    const float cell = look.body == "Mc_Troll_001" ? 4.4f : 2.3f;
    setUpStudio(cell * 4);
    for (int i = 0; const char* clip : clips) {
        // The 21 clips fill three rows of seven. i % 7 is the column and the whole-number division
        // i / 7 the row. For i = 8, "Skill_01_Start", that is column 1 and row 1: (-2.1, -0.5)
        // cells, or (-4.83, -1.15) with a cell of 2.3.
        place(look, clip, Vec2(float(i % 7) - 3.1f, 0.8f - float(i / 7) * 1.3f) * cell, 130);
        ++i;
    }
}

void showRow(const std::vector<Look>& looks, float gap, float turn, const std::string& detail = "_lod0") {
    // One gap per figure, which leaves half a gap free at both ends. Five heroes at 1.3 make a
    // width of 6.5; they stand at -2.6, -1.3, 0, 1.3 and 2.6, and the view is 3.9 high.
    const float width = gap * float(looks.size());
    setUpStudio(width * 0.6f);
    for (float x = (gap - width) / 2; const Look& look : looks) {
        place(look, "Idle_01", {x, -width * 0.14f}, turn, detail);
        x += gap;
    }
}

std::vector<State> all() {
    std::vector<State> states;
    // Gives each state its show as a function; no figure is built while the list is being put
    // together.
    auto add = [&](const std::string& name, std::function<void()> show) {
        states.push_back(makeState(classInfo<Animator>(), {}, std::move(show)));
        states.back().name = "Figures " + name;
    };
    add("heroes", [] { showRow(heroes, 1.3f, 165); });
    add("heroes from behind", [] { showRow(heroes, 1.3f, 25); });
    add("monsters", [] { showRow(monsters, 2.3f, 140); });
    add("monsters of cards", [] { showRow(cardMonsters, 2.3f, 140); });
    add("puppets", [] { showRow(puppets, 0.7f, 165); });
    add("relics", [] { showRow(relics, 3.6f, 165); });
    add("villagers", [] { showRow(villagers, 1.1f, 165); });
    add("heroes in a crowd", [] { showRow(heroes, 1.3f, 165, "_lod2"); });
    add("monsters in a crowd", [] { showRow(monsters, 2.3f, 140, "_lod2"); });
    add("villagers in a crowd", [] { showRow(villagers, 1.1f, 165, "_lod2"); });
    // The reference outlives this loop because it points into a list at namespace scope, not at a
    // local copy.
    for (const auto* looks : {&heroes, &monsters})
        for (const Look& look : *looks) add(look.body, [&look] { showClips(look); });
    return states;
}

// Registers the states while the program's globals are initialised. It has to stay below the
// lists: globals of one source file are initialised from top to bottom, and all() reads heroes and
// monsters.
const bool added = addStates(all);

}  // namespace halvard::gallery::figures
