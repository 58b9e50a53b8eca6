/*
 * Replaces each WAV file among the assets with an Ogg Vorbis file of the same name. importSounds
 * passes the bytes to oggOf, which has SDL decode them and gives the samples to an OggWriter. One
 * OggWriter makes one file: encode writes the headers, then the sound in portions, then the end
 * mark, and gathers the finished pages in bytes_. An empty string means failure all the way up.
 */
#include "engine/tools/SoundImport.h"

#include <SDL_audio.h>
#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <span>

#include "engine/core/Log.h"

namespace halvard {
namespace {

class OggWriter {
public:
    OggWriter(int channels, int rate) {
        constexpr float quality = 0.3f;  // from -0.1 to 1
        vorbis_info_init(&info_);
        isReady_ = vorbis_encode_init_vbr(&info_, channels, rate, quality) == 0;
        if (!isReady_) return;
        vorbis_analysis_init(&state_, &info_);
        vorbis_block_init(&state_, &block_);
        ogg_stream_init(&stream_, 1);
    }
    ~OggWriter() {
        // The info goes last, because the encoder state points to it.
        ogg_stream_clear(&stream_);
        vorbis_block_clear(&block_);
        vorbis_dsp_clear(&state_);
        vorbis_info_clear(&info_);
    }

    // The channels take turns. Empty if the format is none that Vorbis has.
    std::string encode(std::span<const int16_t> samples) {
        if (!isReady_) return {};
        writeHeaders();
        const auto channels = size_t(info_.channels);
        // At most 4096 samples per channel at a time. A remainder that does not fill every channel
        // is dropped: 5 samples of stereo give 2 for each channel.
        while (const size_t count = std::min<size_t>(samples.size() / channels, 4096)) {
            float** buffer = vorbis_analysis_buffer(&state_, int(count));
            // With two channels, sample 5 goes to channel 1 at index 2; a value of 16384 becomes
            // 0.5.
            for (size_t i = 0; i < count * channels; ++i)
                buffer[i % channels][i / channels] = float(samples[i]) / 32768;
            write(int(count));
            samples = samples.subspan(count * channels);
        }
        // A count of 0 tells Vorbis that the sound has ended, so that it hands out the blocks it
        // still holds.
        write(0);
        flush();
        return bytes_;
    }

private:
    void writeHeaders() {
        vorbis_comment comment;
        vorbis_comment_init(&comment);
        ogg_packet headers[3];
        vorbis_analysis_headerout(&state_, &comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers) ogg_stream_packetin(&stream_, &header);
        vorbis_comment_clear(&comment);
        // The sound has to begin on a new page after the headers.
        flush();
    }

    void write(int count) {
        vorbis_analysis_wrote(&state_, count);
        while (vorbis_analysis_blockout(&state_, &block_) == 1) {
            ogg_packet packet;
            vorbis_analysis(&block_, &packet);
            ogg_stream_packetin(&stream_, &packet);
        }
    }

    void flush() {
        for (ogg_page page; ogg_stream_flush(&stream_, &page);)
            bytes_.append(page.header, page.header + page.header_len)
                .append(page.body, page.body + page.body_len);
    }

    vorbis_info info_;
    // Zeroed, since the destructor clears these also when the constructor returned before setting
    // them up.
    vorbis_dsp_state state_{};
    vorbis_block block_{};
    ogg_stream_state stream_{};
    bool isReady_;
    std::string bytes_;
};

std::string oggOf(const std::string& wav) {
    SDL_AudioSpec format;
    Uint8* data = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(wav.data(), int(wav.size())), true, &format, &data, &size))
        return {};
    std::string ogg;
    if (format.format == AUDIO_S16SYS && format.channels <= 2)
        ogg = OggWriter(format.channels, format.freq).encode({reinterpret_cast<int16_t*>(data), size / 2});
    SDL_FreeWAV(data);
    return ogg;
}

}  // namespace

bool importSounds(AssetBytes& assets) {
    constexpr std::string_view ending = ".wav";
    // Collected apart, so that a failure leaves the assets as they were.
    AssetBytes sounds;
    for (const auto& [name, bytes] : assets) {
        if (!name.ends_with(ending)) continue;
        if ((sounds[name.substr(0, name.size() - ending.size()) + ".ogg"] = oggOf(bytes)).empty()) {
            logError(name + " is no WAV file of 16 bits with one or two channels");
            return false;
        }
    }
    std::erase_if(assets, [&](const auto& asset) { return asset.first.ends_with(ending); });
    // An asset that already has the name of a new sound stays, as merge does not replace it.
    assets.merge(sounds);
    return true;
}

}  // namespace halvard
