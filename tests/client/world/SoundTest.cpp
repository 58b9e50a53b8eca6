/*
 * Tests how game sounds are layered, blended and scaled, by starting them through SoundMgr and
 * then looking at the audio sources that run. The fixture swaps the sound table for nine rows of
 * its own and gives each clip the same tone, so sounds are told apart by clip name and volume.
 * Tests read the outcome as text from heard(), or as mixed samples from loudestSample() where
 * silence itself is in question. Row numbers follow from the order in table(), and the area and
 * unit tests rely on them.
 */
#include <set>

#include "client/base/EventListner.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/SoundLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/StageStore.h"
#include "client/services/SoundMgr.h"
#include "client/world/WorldEvents.h"
#include "client/world/sound/InteractionAudioPlayer.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"
#include "engine/platform/Files.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/WorldTest.h"

namespace halvard {
namespace {

struct GameSounds : WorldTest {
    using enum eSoundLayer;
    // Calling table() here also mounts the clips and resources. Members are built after the base
    // class, so this runs once the WorldTest constructor has finished.
    TestRows rows{SoundLowData::SoundInfoList, table()};

    // Each row is named as its clip.
    static std::string table() {
        // The tests expect a volume of 200 to be heard as 100 percent, 100 as 50 percent, and 300
        // as no more than 100.
        const struct {
            const char* key;
            int type, volume, layer;
        } sounds[] = {{"town", 0, 200, 0},  {"field", 0, 100, 0},   {"cave", 0, 200, 0},
                      {"hit", 1, 300, 0},   {"cheer", 1, 200, 4},   {"wind", 2, 200, 0},
                      {"alarm", 3, 200, 0}, {"amb_owl", 1, 200, 0}, {"Inven_Mount_Helm_Other", 1, 200, 0}};
        const std::string tone = readFile("tests/engine/world/tone.ogg").value();
        std::map<std::string, std::string> files;
        std::string text;
        for (const auto& [key, type, volume, layer] : sounds) {
            files[std::string(key) + ".ogg"] = tone;
            // The clip is already in the map, so its size gives numbers from 1 upwards: town is 1,
            // field 2, cave 3, hit 4, cheer 5. Two rows with the same key would get the same
            // number.
            text +=
                formatText(R"(,{{"TID_ui": {0}, "SoundKey_c": "{1}", "SoundFile_c": "{1}", "SoundType_b": {2},
                                    "SoundVolume_ui": {3}, "SoundLayer_b": {4}, "SoundFilePath_c": "sounds"}})",
                           files.size(), key, type, volume, layer);
        }
        addBundle("sounds", files);
        setResources(Bundle::fromBytes(
            Bundle::pack(
                {{"BuildVersion.txt", "8"}, {"Sound/UI/coin.ogg", tone}, {"Sound/Bgm/theme.ogg", tone}}),
            ""));
        // Each row was written with a comma before it, so the first character is cut off to leave
        // a valid list.
        return "[" + text.substr(1) + "]";
    }

    // The clips that play, each with its volume in percent.
    static std::string heard() {
        // The set sorts the entries, so expected texts are alphabetical whatever order the sounds
        // began in. Two sources with the same clip and volume show up as one entry.
        std::set<std::string> playing;
        for (AudioSource* source : AudioSource::allRunning())
            if (source->isPlaying())
                playing.insert(source->clip()->name() + ":" +
                               std::to_string(roundToInt(source->volume() * 100)));
        std::string text;
        for (const std::string& one : playing) text += (text.empty() ? "" : " ") + one;
        return text;
    }

    // Mixes the playing sources afresh at their current volumes and returns the highest sample, so
    // 0 means that nothing can be heard, even if sources are still running.
    static float loudestSample() {
        Mixer mixer(1000);
        for (AudioSource* source : AudioSource::allRunning()) {
            if (!source->isPlaying()) continue;
            auto voice = std::make_shared<Voice>(source->clip()->ogg(), 0.f);
            voice->volume = source->volume();
            mixer.add(voice);
        }
        // The mixer is asked for 100 frames and the buffer has room for two samples in each.
        float samples[200];
        mixer.mix(samples, 100);
        return std::ranges::max(samples);
    }
};

// A blend is 40 percent done after 25 frames: town falls from 100 to 60, and field, whose full
// level is 50, rises to 20. If a third music comes in then, both old ones fade from where they
// stand: 20 x 0.6 = 12 and 60 x 0.6 = 36.
TEST_F(GameSounds, MusicBlendsIntoThatOfTheNextAreaAlsoInTheMiddleOfABlend) {
    // The BGM numbers are rows of table(): town, field and cave.
    TestRows areas(StageLowData::StageAreaInfoList,
                   R"([{"TID_ui": 1, "BGM_ui": 1}, {"TID_ui": 2, "BGM_ui": 2}, {"TID_ui": 3, "BGM_ui": 3}])");
    auto enter = [&](uint32_t area, int frameCount) {
        StageStore::instance()->MyStageAreaInfoTid = area;
        fire(StageAreaChangeUpdateEvent);
        frames(frameCount);
        return heard();
    };
    SoundMgr::PlayTableSound("town", InGame);
    // The area's music is already playing, so entering must not start it again from silence.
    EXPECT_EQ(enter(1, 5), "town:100");
    EXPECT_EQ(enter(2, 25), "field:20 town:60");
    EXPECT_EQ(enter(3, 0), "cave:0 field:20 town:60");
    EXPECT_EQ(enter(3, 25), "cave:40 field:12 town:36");
    // Each enter() fires the event again for the same area. Cave has had 25 + 40 = 65 frames by
    // now, enough for a whole blend, but 40 would be too few if the repeated event began it anew.
    EXPECT_EQ(enter(3, 40), "cave:100");
    // Counts sources that run without playing too, which heard() leaves out, so the faded music
    // must really have been let go.
    EXPECT_EQ(AudioSource::allRunning().size(), 1u);
}

TEST_F(GameSounds, ACoveredLayerPausesAndItsMusicWaits) {
    SoundMgr::PlayTableSound("wind", InGame);
    SoundMgr::PlayTableSound("amb_owl", InGame, true);
    // Opened twice but closed once below. The second call must not remember UI as the layer to go
    // back to, or the field would stay silent after PrevShopLayer().
    for (int shop = 0; shop < 2; ++shop) SoundMgr::SetShopLayer(UI);
    // The field's layer is covered at this point, so town has to wait and is first heard when the
    // layer returns.
    SoundMgr::PlayTableSound("town", InGame);
    SoundMgr::PlayTableSound("cave", All);
    SoundMgr::PlayTableSound("hit", InGame);
    SoundMgr::PlayTableSound("alarm", All);
    EXPECT_EQ(heard(), "alarm:100");
    EXPECT_EQ(SoundMgr::FxVolumeScale(), 0);
    frames(30);
    SoundMgr::PrevShopLayer();
    EXPECT_EQ(heard(), "town:100 wind:100");
    // Wind stops along with the effects although its type is 2, while the music plays on.
    SoundMgr::AllEffectSoundStop();
    EXPECT_EQ(heard(), "town:100");
}

TEST_F(GameSounds, AShopGivesBackTheLayerThatItFound) {
    SoundMgr::PlayTableSound("town", InGame);
    const auto visitShop = [] {
        SoundMgr::SetShopLayer(UI);
        SoundMgr::PrevShopLayer();
    };
    visitShop();
    EXPECT_EQ(heard(), "town:100");
    // Now the field is covered before the shop opens, so leaving the shop must lead back to the
    // covering layer and not to the field.
    SoundMgr::SetLayer(UI, false, true);
    visitShop();
    EXPECT_EQ(heard(), "") << "a page still covers the field";

    SoundMgr::SetShopLayer(UI);
    // The layer changes while the shop is open. What the shop remembered on opening is out of date
    // by then and must not be put back.
    SoundMgr::SetLayer(InGame, true, false);
    SoundMgr::PrevShopLayer();
    EXPECT_EQ(heard(), "town:100") << "the page closed before the shop";
}

// Sounds started while muted must still exist, so that they come up at the right level once the
// mute ends.
TEST_F(GameSounds, EverythingFollowsItsSliderEvenIfItBeganMuted) {
    set(Setting::SoundQualityAllMuteCheckBox, 1);
    SoundMgr::LocalPlayBGM("Sound/Bgm/", "theme");
    SoundMgr::PlaySoundForResource("coin", InGame, 200);
    for (const char* key : {"hit", "wind", "amb_owl", "alarm"}) SoundMgr::PlayTableSound(key, InGame);
    // Measured on mixed samples, since the question is whether anything sounds, not which sources
    // exist.
    EXPECT_EQ(loudestSample(), 0);

    set(Setting::SoundQualityAllValue, 50);
    set(Setting::SoundQualityBackGroundValue, 80);
    set(Setting::SoundQualityEnvironmentValue, 20);
    set(Setting::SoundQualityEffectValue, 60);
    set(Setting::SoundQualityAllMuteCheckBox, 0);
    // The overall slider multiplies each sound's own: hit is 0.5 x 0.6 = 30 percent, wind 0.5 x
    // 0.2 = 10, and alarm follows the overall 50 alone. Hit's volume of 300 is capped before the
    // sliders, or it would be 45. The sound amb_owl has hit's type, yet goes with the environment
    // slider.
    EXPECT_EQ(heard(), "alarm:50 amb_owl:10 coin:100 hit:30 theme:20 wind:10");
    EXPECT_GT(loudestSample(), 0.2f);

    SoundMgr::SetMute(true);
    // Started after the mute, so both running and new sounds have to be silent.
    SoundMgr::PlayTableSound("hit", InGame);
    EXPECT_EQ(loudestSample(), 0);
}

TEST_F(GameSounds, UnitsAreHeardNearbyAndInTheArenaOnlyItsOwnSounds) {
    // Row numbers from table(). Cheer is the one row there with layer 4.
    constexpr uint32_t hit = 4, cheer = 5;
    auto heardFrom = [](float distance, uint32_t tid) {
        // Clears what the previous call left playing, so that each result shows one sound alone.
        SoundMgr::StopAllSound();
        auto unit = SceneObject::create("unit");
        unit->setPosition({distance, 0, 0});
        SoundMgr::PlayInGameSound(unit, tid);
        return heard();
    };
    // The hero stands at the origin, so the unit's x is its distance. The limit of 20 itself still
    // counts as near.
    EXPECT_EQ(heardFrom(20, hit), "hit:100");
    EXPECT_EQ(heardFrom(20.01f, hit), "");
    SoundMgr::SetLayer(MonsterBattle, true, false);
    EXPECT_EQ(heardFrom(1, hit), "");
    // In the arena, cheer is heard at full volume from 500 units away, while hit is silent even at
    // 1.
    EXPECT_EQ(heardFrom(500, cheer), "cheer:100");
}

TEST_F(GameSounds, ASceneChangeSparesOnlyLayersWithMusic) {
    SoundMgr::PlayTableSound("town", InGame);
    SoundMgr::PlayTableSound("hit", All, true);
    // No row has this key, and asking for it must do no harm.
    SoundMgr::PlayTableSound("unknown", All);
    SoundMgr::OnDefaultSoundDestroy();
    EXPECT_EQ(heard(), "town:100");
}

TEST_F(GameSounds, EquipmentSoundsAsItsKind) {
    TestRows pieces(EquipLowData::EquipInfoInfoList, R"([{"TID_ui": 1, "ItemType_ui": 50201},
                                                        {"TID_ui": 2, "ItemType_ui": 50203, "UseClass_ui": 31}])");
    for (auto piece : EquipLowData::EquipInfoInfoList) SoundMgr::OnPlayEquipmentInfoSound(true, piece);
    // The clip's name comes back in lower case although the key and file are in mixed case. As
    // heard() merges equal entries, this does not tell whether one piece sounded or both.
    EXPECT_EQ(heard(), "inven_mount_helm_other:100");
}

TEST_F(GameSounds, TheMaskTellsTheGround) {
    using enum GroundCondition;
    auto ground = SceneObject::create("ground")->add<InteractionAudioPlayer>();
    // Four pixels, one for each quarter of the ground. The strongest colour decides: red is ROCK,
    // green GRASS, blue WATER, and equal parts give DEFAULT. The third pixel has as much red as
    // the first but more blue, so it is WATER.
    ground->MaskTexture = new Texture("mask", {2,
                                               2,
                                               {60, 40, 10, 255, 40, 60, 10, 255,  //
                                                60, 70, 80, 255, 50, 50, 50, 255}});
    ground->Width = 20;
    ground->Pivot = InteractionAudioPlayer::PivotType::CENTER;
    // A width of 20 around the centre spans -10 to 10, and the mask's first row lies towards +z.
    // The far edge, z = 10, already counts as outside, and places off the mask give DEFAULT
    // instead of a wrapped pixel.
    const std::tuple<float, float, GroundCondition> places[] = {{-5, 5, ROCK},    {5, 5, GRASS},
                                                                {-5, -5, WATER},  {5, -5, DEFAULT},
                                                                {5, 10, DEFAULT}, {-99999, 5, DEFAULT}};
    for (const auto& [x, z, condition] : places)
        EXPECT_EQ(ground->GetGroundCondition(x, z), condition) << x << z;
}

}  // namespace
}  // namespace halvard
