/*
 * Decodes the voices, resamples them to the device's rate and sums them into one stereo block.
 * Mixer::mix runs on the sound thread and has each Voice add itself; a Voice draws single samples
 * from its SoundReader and blends between neighbours. The game's side steers a voice through
 * volume, pitch, loop and ended, while isOver_ is the sound thread's word that it can be dropped.
 */
#include "engine/audio/Mixer.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>

namespace halvard {

// Decodes a sound from memory, one sample after the other.
class OggReader : public SoundReader {
public:
    // Both views point into the caller's bytes, which must outlive the reader; a Voice ensures
    // that by holding ogg_.
    explicit OggReader(const std::string& bytes) : left_(bytes), all_(bytes) {
        const ov_callbacks calls{read, seek, nullptr, tell};
        open_ = ov_open_callbacks(this, &file_, nullptr, 0, calls) == 0;
    }
    ~OggReader() override {
        if (open_) ov_clear(&file_);
    }
    // The decoder keeps a pointer to this very object for its callbacks, so a copy would read
    // through the wrong one.
    OggReader(const OggReader&) = delete;
    OggReader& operator=(const OggReader&) = delete;

    float length() { return open_ ? float(ov_time_total(&file_, -1)) : -1; }
    // The 1 only keeps the arithmetic of a reader that failed to open valid; its next returns
    // false at once.
    int rate() override { return open_ ? int(ov_info(&file_, -1)->rate) : 1; }
    bool rewind(float seconds) override {
        // Discards the decoded block: as place_ is never below 0, next has to decode afresh from
        // the new position.
        count_ = 0;
        return open_ && ov_time_seek(&file_, seconds) == 0;
    }

    bool next(Sample& sample) override {
        while (place_ >= count_) {
            int section = 0;
            place_ = 0;
            count_ = open_ ? ov_read_float(&file_, &channels_, 1024, &section) : 0;
            // OV_HOLE reports a gap in the data. It is negative, so the loop simply reads on; any
            // other result without samples ends the sound.
            if (count_ <= 0 && count_ != OV_HOLE) return false;
        }
        sample.left = channels_[0][place_];
        // A mono sound goes to both sides; channels beyond the second are not heard.
        sample.right = ov_info(&file_, -1)->channels > 1 ? channels_[1][place_] : sample.left;
        ++place_;
        return true;
    }

private:
    static size_t read(void* to, size_t size, size_t count, void* self) {
        auto& left = static_cast<OggReader*>(self)->left_;
        size_t bytes = std::min(size * count, left.size());
        std::memcpy(to, left.data(), bytes);
        left.remove_prefix(bytes);
        return size ? bytes / size : 0;
    }
    static int seek(void* self, ogg_int64_t offset, int whence) {
        auto* reader = static_cast<OggReader*>(self);
        const auto size = ogg_int64_t(reader->all_.size());
        // Of 100 bytes with 60 left, 40 are used, so an offset of 10 from here leads to 50.
        if (whence == SEEK_CUR) offset += size - ogg_int64_t(reader->left_.size());
        if (whence == SEEK_END) offset += size;
        // The very end is a valid place: the decoder goes there to learn the size.
        if (offset < 0 || offset > size) return -1;
        reader->left_ = reader->all_.substr(size_t(offset));
        return 0;
    }
    static long tell(void* self) {
        auto* reader = static_cast<OggReader*>(self);
        return long(reader->all_.size() - reader->left_.size());
    }

    std::string_view left_;
    const std::string_view all_;
    OggVorbis_File file_{};
    bool open_ = false;
    float** channels_ = nullptr;
    long place_ = 0, count_ = 0;
};

float oggLength(const std::string& ogg) {
    return OggReader(ogg).length();
}

Voice::Voice(std::shared_ptr<const std::string> ogg, float from) : ogg_(std::move(ogg)), from_(from) {}
Voice::Voice(std::unique_ptr<SoundReader> reader) : reader_(std::move(reader)) {}
Voice::~Voice() = default;

// Steps to the next sample of the device; false at the end of the sound.
bool Voice::next(int rate) {
    // The decoder is opened at the first block and not in the constructor, which keeps that work
    // off the thread that starts the sound.
    if (!reader_) {
        reader_ = std::make_unique<OggReader>(*ogg_);
        if (from_ > 0) reader_->rewind(from_);
    }
    constexpr float fastest = 100;  // templates may ask for any pitch
    // The distance to move in the source per output sample. At pitch 1, a sound of 22050 on a
    // device of 44100 moves by 0.5, so a new sample is read at every second step and the one
    // between is blended.
    between_ += std::clamp(pitch * float(reader_->rate()) / float(rate), 0.f, fastest);
    for (; between_ >= 1; between_ -= 1) {
        before_ = after_;
        if (reader_->next(after_)) continue;
        // Rewinding is tried once per sample; a looped sound that yields nothing even from its
        // start ends instead of spinning forever.
        if (!loop || !reader_->rewind(0) || !reader_->next(after_)) return false;
    }
    return true;
}

// Changes of volume take the length of the block, so that none is heard as a click.
void Voice::addTo(float* samples, int count, int rate) {
    // Read once, so that a stop arriving in the middle of the block waits for the next one and
    // still gets its full fade.
    const bool isStopped = ended;
    const float goal = isStopped ? 0 : volume.load();
    // A negative value marks the first block. A sound entered midway rises from silence, as its
    // wave may start far from zero; one from the beginning has its volume at once.
    if (heard_ < 0) heard_ = from_ > 0 ? 0 : goal;
    const float step = (goal - heard_) / float(count);
    isOver_ = isStopped;
    for (float* at = samples; at != samples + 2 * count; at += 2) {
        if (!next(rate)) {
            isOver_ = ended = true;
            return;
        }
        heard_ += step;
        at[0] += heard_ * (before_.left + (after_.left - before_.left) * between_);
        at[1] += heard_ * (before_.right + (after_.right - before_.right) * between_);
    }
}

// Many sounds at once are squeezed, as what is cut off crackles.
static float squeezed(float sample) {
    constexpr float knee = 0.7f, room = 1 - knee;
    const float over = std::abs(sample) - knee;
    // Up to 0.7 nothing changes. A sum of 1 is 0.3 over, which gives 0.7 + 0.3 * tanh(1), about
    // 0.93; no sum, however loud, gets beyond 1.
    return over <= 0 ? sample : std::copysign(knee + room * std::tanh(over / room), sample);
}

void Mixer::add(std::shared_ptr<Voice> voice) {
    std::lock_guard lock(mutex_);
    voices_.push_back(std::move(voice));
}

void Mixer::mix(float* samples, int count) {
    std::vector<std::shared_ptr<Voice>> voices;
    {
        // Not held while decoding: the game never waits for it.
        std::lock_guard lock(mutex_);
        std::erase_if(voices_, [](const auto& voice) { return voice->isOver_; });
        // The copy shares ownership, so the voices live through the block; one added meanwhile is
        // first heard in the next.
        voices = voices_;
    }
    // Each voice adds to what is there, so the block has to start from silence.
    std::fill_n(samples, 2 * count, 0.f);
    for (const auto& voice : voices) voice->addTo(samples, count, rate_);
    std::transform(samples, samples + 2 * count, samples, squeezed);
}

}  // namespace halvard
