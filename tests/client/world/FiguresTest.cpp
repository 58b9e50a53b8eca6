#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/base/TransformHelper.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "engine/world/Animator.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct SampleFigures : ScreenTest {
    SampleFigures() {
        gallery::mountContent();
        loadSampleTables();
    }

    static void expectFitToFight(std::string_view bundle, std::string_view name, uint32_t animationList) {
        SCOPED_TRACE(name);
        const auto body = ObjectPoolManager::Instance().Allocate(bundle, std::string(name) + "_lod2");
        const auto list = LowDataMgr::GetUnitAniListInfo(animationList);
        ASSERT_TRUE(body && list);
        for (const std::string_view state :
             {list->Idle01,       list->BattleIdle,  list->Walk,          list->Run,
              list->Attack0101,   list->Attack0102,  list->Attack0103,    list->AttackCritical,
              list->DamageUp,     list->DamageLeft,  list->DamageRight,   list->DamageDown,
              list->Die01,        list->Revival,     list->StunLoop,      list->ItemUseTarget,
              list->Skill01Start, list->Skill01Loop, list->Skill01Action, list->Skill02Action,
              list->Skill03Action})
            EXPECT_TRUE(state.empty() || body->get<Animator>()->controller->state(state)) << state;
        for (const char* link : {"link_middle", "link_bottom", "link_top"})
            EXPECT_TRUE(TransformHelper::FindTransform(body, link)) << link;
    }
};

TEST_F(SampleFigures, HeroesAndMonstersHaveTheStatesOfTheirRows) {
    for (const auto hero : CharacterLowData::CharacterInfoList)
        expectFitToFight("pc_all", hero->Prefabs, hero->HandAni);
    for (const auto monster : MonsterLowData::MonsterInfoList) {
        if (monster->NotDeath) continue;  // relics only stand there
        const auto row = ResourceLowData::UnitResourceInfoList.find(monster->UnitResourceID);
        ASSERT_TRUE(row) << monster->TID;
        expectFitToFight(AssetManagementAssistant::GetAssetBundleNameForMonster(row->Prefabs), row->Prefabs,
                         row->UnitAniListID);
    }
}

TEST_F(SampleFigures, EveryFaceAndHairHasItsModel) {
    for (const auto row : CharacterLowData::CharacterCustomizingInfoList)
        EXPECT_TRUE(UniversalAssetManager::Instance().HasAsset("pc_all", std::string(row->Prefabs) + "_lod1"))
            << row->TID;
}

}  // namespace
}  // namespace halvard
