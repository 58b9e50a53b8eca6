// What a film of 720p costs, beside a bare loop of its decoder.

#include <benchmark/benchmark.h>
#include <thread>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include "bench/client/ProcessorTime.h"
#include "engine/objects/Engine.h"
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"
#include "engine/world/VideoPlayer.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

// Both benchmarks take their iterations from it: 4 * 60 = 240 frames for the player and 4 * 30 =
// 120 pictures for the bare decoder.
constexpr int length = 4;  // seconds

// With something that moves everywhere.
std::string makeFilm(const TemporaryFolder& folder) {
    const std::string file = folder.path / "film.mp4";
    const std::string command = "ffmpeg -v error -f lavfi -i testsrc2=size=1280x720:rate=30 -t " +
                                std::to_string(length) + " -pix_fmt yuv420p -c:v libx264 '" + file + "'";
    return std::system(command.c_str()) == 0 ? file : "";
}

// Of the main thread, for each frame at 60 Hz. The window is so small that only taking the pictures to the
// card counts.
void filmPlayed(benchmark::State& state) {
    const TemporaryFolder folder;
    const std::string file = makeFilm(folder);
    const Window window({.width = 64, .height = 36, .offscreen = true});
    Engine engine;
    engine.screenWidth = 64, engine.screenHeight = 36;
    FrameRenderer renderer;
    const auto player = SceneObject::create("film")->add<VideoPlayer>();
    player->setFile(file);
    // The deadline lives in the lambda and moves on by a fixed step from the last deadline, not
    // from now, so a late frame shortens the next sleep instead of shifting all that follow.
    auto frame = [&, next = std::chrono::steady_clock::now()]() mutable {
        std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
        engine.frame(1 / 60.f);
        renderer.draw();
    };
    for (auto _ : state) {
        // A film that has ended is started again here. The frames until it plays pass before the
        // clock is read, so opening does not count.
        if (!player->isPlaying()) player->play();
        while (player->hasFilm() && !player->isPlaying()) frame();
        if (!player->hasFilm()) return state.SkipWithError("there is no film");
        // The sleep lies within the measured span, which is why processor time is taken and not
        // the time on the wall.
        const double start = processorTime();
        frame();
        state.SetIterationTime(processorTime() - start);
    }
}
BENCHMARK(filmPlayed)->UseManualTime()->Iterations(length * 60)->Unit(benchmark::kMillisecond);

// For each picture, in a thread of its own.
void filmDecodedBare(benchmark::State& state) {
    const TemporaryFolder folder;
    const std::string file = makeFilm(folder);
    AVFormatContext* format = nullptr;
    if (avformat_open_input(&format, file.c_str(), nullptr, nullptr) < 0)
        return state.SkipWithError("there is no film");
    avformat_find_stream_info(format, nullptr);
    // The command gives ffmpeg a single video source, so the first stream is the film.
    const AVCodecParameters* parameters = format->streams[0]->codecpar;
    const AVCodec* decoder = avcodec_find_decoder(parameters->codec_id);
    AVCodecContext* codec = avcodec_alloc_context3(decoder);
    avcodec_parameters_to_context(codec, parameters);
    avcodec_open2(codec, decoder, nullptr);
    AVPacket* packet = av_packet_alloc();
    AVFrame* picture = av_frame_alloc();
    for (auto _ : state)
        while (avcodec_receive_frame(codec, picture) < 0) {
            // The decoder may want several packets before it gives a picture. At the end of the
            // file a null packet makes it hand out those it still holds back. Once these are gone
            // this loop could not end, so the iterations must not exceed the pictures of the film.
            avcodec_send_packet(codec, av_read_frame(format, packet) < 0 ? nullptr : packet);
            // Each packet that was read holds a reference to its data, which has to be dropped
            // before the packet is filled again.
            av_packet_unref(packet);
        }
    av_frame_free(&picture);
    av_packet_free(&packet);
    avcodec_free_context(&codec);
    avformat_close_input(&format);
}
BENCHMARK(filmDecodedBare)->Iterations(length * 30)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
