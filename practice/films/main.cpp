// halvard-films SCRIPT FILM: plays a script of content/films/ in the sample's stages, and has ffmpeg encode
// it as an operator would.

#include <cstdio>
#include <memory>

#include "engine/data/Json.h"
#include "engine/objects/Engine.h"
#include "engine/platform/Files.h"
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"
#include "engine/text/Format.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/gallery/states/Figures.h"
#include "practice/gallery/states/Stages.h"

namespace halvard {
namespace {

// Both sides must be even, as yuv420p halves the colour planes in each direction: 854 gives 427.
constexpr int kWidth = 854, kHeight = 480, kRate = 30;

using Place = std::vector<float>;  // x, y, z

struct Actor {
    std::string figure;
    Place at, to;  // where it walks meanwhile, if anywhere
    float turn = 0;
    std::vector<std::string> clips;  // one after the other; the last one stays
    FIELDS(Actor, figure, at, to, turn, clips)
};
// The camera moves between two places, and looks from one point to another.
struct Shot {
    std::string stage;
    float seconds = 2, fieldOfView = 40;
    Place from, to, look, lookTo;
    std::vector<Actor> cast;
    FIELDS(Shot, stage, seconds, fieldOfView, from, to, look, lookTo, cast)
};
struct Script {
    std::string music;     // none for a silent film
    float musicStart = 0;  // seconds
    std::vector<Shot> shots;
    FIELDS(Script, music, musicStart, shots)
};

// at() throws for a place with fewer than three numbers, so from, look and at have to be filled
// in; only the ends of a movement may stay empty.
Vec3 pointOf(const Place& place) {
    return {place.at(0), place.at(1), place.at(2)};
}
// Without an end the start holds for the whole shot. From x = 1 to x = 3, a part of 0.25 gives
// 1.5.
Vec3 between(const Place& start, const Place& end, float part) {
    return end.empty() ? pointOf(start) : glm::mix(pointOf(start), pointOf(end), part);
}

// Takes its arguments by value, since the routine goes on over many frames after the call has
// returned and keeps its own copies of them.
Routine perform(Ref<Animator> animator, std::vector<std::string> clips) {
    for (const std::string& clip : clips) {
        animator->play(clip);
        while (animator->state().normalizedTime() < 1) co_await nextFrame();
    }
}

Routine showStageOf(const Shot& shot) {
    // The first point that the camera looks at also places the stage, but at height 0: {3, 1.5, 2}
    // becomes {3, 0, 2}.
    const Vec3 place = pointOf(shot.look);
    return shot.stage == "LoginScene3" ? gallery::loginScene()
                                       : gallery::showStage(shot.stage, {place.x, 0, place.z});
}

// Owns the pipe into ffmpeg's standard input. Pictures go in as bare pixels without any header, so
// ffmpeg tells them apart by their size alone: 854 * 480 * 4 = 1,639,680 bytes each.
class Encoder {
public:
    explicit Encoder(const std::string& command) : pipe_(popen(command.c_str(), "w")) {
        if (!pipe_) throw std::runtime_error("ffmpeg cannot be started");
    }
    ~Encoder() { finish(); }

    void add(const Image& picture) {
        if (std::fwrite(picture.pixels.data(), 1, picture.pixels.size(), pipe_) != picture.pixels.size())
            throw std::runtime_error("ffmpeg takes no more pictures");
    }
    // pclose() closes the pipe, waits for ffmpeg and returns its status. The pipe is null from
    // then on, so the destructor does not close it a second time after an explicit call.
    bool finish() { return !pipe_ || pclose(std::exchange(pipe_, nullptr)) == 0; }

private:
    FILE* pipe_;
};

// Each shot has a window, an engine and mounted content of its own, which makes its stage
// independent of the shot before. The encoder is shared, so the shots follow one another in the
// film without a gap.
void film(const Shot& shot, Encoder& encoder) {
    const Window window({.width = kWidth, .height = kHeight, .offscreen = true});
    Engine engine;
    engine.screenWidth = kWidth;
    engine.screenHeight = kHeight;
    gallery::mountContent();
    // bringUp() uses the name and the routine of a state but not its class, so Camera merely fills
    // that place.
    const gallery::State stage{&classInfo<Camera>(), shot.stage, [&] { return showStageOf(shot); }};
    if (!gallery::bringUp(stage, [&](float seconds) { engine.frame(seconds); }))
        throw std::runtime_error(shot.stage + " does not come up");

    const auto usual = mainCamera();
    const auto camera = SceneObject::create("FilmCamera")->add<Camera>();
    // Has to come before the settings below, which replace some of the copied ones.
    camera->copyFrom(*usual);
    usual->setEnabled(false);
    camera->main = true;
    camera->clear = Camera::Clear::Sky;
    camera->fixedAspect = 0;
    camera->viewport = {Vec2(0), Vec2(1)};
    camera->fieldOfView = shot.fieldOfView;
    std::vector<Ref<Animator>> cast;
    for (const Actor& actor : shot.cast) {
        cast.push_back(gallery::figures::make(actor.figure));
        cast.back()->object()->setEuler({0, actor.turn, 0});
        // Started only now that the stage is up, so the clips begin with the shot's first picture.
        cast.back()->start(perform(cast.back(), actor.clips));
    }

    FrameRenderer renderer;
    // Rounds down: 2 seconds give 60 pictures, 2.05 seconds give 61.
    const int pictures = int(shot.seconds * kRate);
    for (int i = 0; i < pictures; ++i) {
        // Runs from 0 to just below 1, with 60 pictures to 59/60, so the last picture stops one
        // step short of the end places.
        const float part = float(i) / float(pictures);
        for (size_t actor = 0; actor < cast.size(); ++actor)
            cast[actor]->object()->setPosition(between(shot.cast[actor].at, shot.cast[actor].to, part));
        camera->object()->setPosition(between(shot.from, shot.to, part));
        // Follows the camera's move, as the direction depends on where it stands.
        camera->object()->lookAt(between(shot.look, shot.lookTo, part));
        // The step is that of the film and not of the clock, so movements keep their speed however
        // long a picture takes to draw.
        engine.frame(1.0f / kRate);
        renderer.draw();
        encoder.add(window.picture());
    }
}

std::string commandFor(const Script& script, const std::string& file) {
    float length = 0;
    for (const Shot& shot : script.shots) length += shot.seconds;
    const auto fading = [&](std::string_view filter) {
        constexpr float time = 0.4f;
        // For a film of 10 seconds it fades in over the first 0.4 seconds and out from 9.6 on.
        // Pictures and music share these times, so they fade together.
        return formatText("{0}=in:d={1},{0}=out:st={2}:d={1}", filter, time, length - time);
    };
    const std::string pictures =
        formatText("-f rawvideo -pix_fmt rgba -s {0}x{1} -r {2} -i -", kWidth, kHeight, kRate);
    std::string music, sound;
    if (!script.music.empty()) {
        const auto clip = gallery::buildFolder() / "content" / script.music;
        music = formatText("-ss {0} -t {1} -i '{2}'", script.musicStart, length, clip.string());
        sound = formatText("-af '{0}' -c:a aac -b:a 96k", fading("afade"));
    }
    // The pictures come from "-i -", the standard input that Encoder writes to. For a silent film
    // the music and sound parts are blank, which leaves the pictures as the only input.
    return formatText(
        "ffmpeg -v error -y {0} {1} -vf '{2}' -c:v libx264 -preset slow -crf 28 -pix_fmt yuv420p {3} "
        "-movflags +faststart '{4}'",
        pictures, music, fading("fade"), sound, file);
}

void makeFilm(const std::string& scriptFile, const std::string& file) {
    const auto script = fromJson<Script>(readFile(scriptFile).value_or(""), scriptFile);
    if (!script) throw std::runtime_error(scriptFile + " cannot be read");
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    gallery::loadBuiltTables();
    // One encoder for all shots, made after the script has been read, as the command needs their
    // total length.
    Encoder encoder(commandFor(*script, file));
    for (const Shot& shot : script->shots) film(shot, encoder);
    if (!encoder.finish()) throw std::runtime_error("ffmpeg has failed");
}

}  // namespace
}  // namespace halvard

int main(int count, char** arguments) try {
    if (count != 3) {
        std::fprintf(stderr, "usage: %s SCRIPT FILM\n", arguments[0]);
        return 2;
    }
    halvard::makeFilm(arguments[1], arguments[2]);
} catch (const std::exception& error) {
    // The encoder is already gone here: unwinding has closed its pipe and waited for ffmpeg, which
    // therefore cannot write to the file after it is removed.
    std::remove(arguments[2]);
    halvard::logError(error.what());
    return 1;
}
