/*
 * Decodes a film on its own thread into a FilmBuffer, from which the game takes pictures by time
 * and the mixing thread takes sound. The decoder sleeps until one of the two runs low, and every
 * taker wakes it again. Packets come from the container in the order of the file, so those of
 * pictures are queued when only sound is wanted. The count of samples heard serves as a clock,
 * which the game can pass back to takePicture() and isOver().
 */
#include "engine/video/Film.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
}

#include <algorithm>
#include <array>
#include <atomic>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>

#include "engine/audio/Mixer.h"

namespace halvard {
namespace {

constexpr size_t picturesAhead = 4, soundAhead = SoundReader::usualRate;  // a second
// Twenty seconds of sound, and 32 MiB of packets that wait to be decoded.
constexpr size_t mostSound = 20 * soundAhead, mostWaitingBytes = 32 << 20;
constexpr int largestSide = 4096;
constexpr double longestFilm = 600;  // seconds
constexpr int mostBadPackets = 200;  // in a row

// The free functions of FFmpeg take the address of a pointer and set it to null; here that is the
// deleter's own copy.
template <auto release>
struct Release {
    template <class T>
    void operator()(T* object) const {
        release(&object);
    }
};
using Codec = std::unique_ptr<AVCodecContext, Release<avcodec_free_context>>;
using Frame = std::unique_ptr<AVFrame, Release<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Release<av_packet_free>>;
using Resampler = std::unique_ptr<SwrContext, Release<swr_free>>;

// The decoder's rows may be longer than the picture is wide: of a width of 854 in rows of 896
// bytes, the last 42 are left out. The offsets are widened before they are multiplied.
std::vector<uint8_t> copyPlane(const AVFrame& frame, int plane, int width, int height) {
    std::vector<uint8_t> copy(size_t(width) * size_t(height));
    for (int row = 0; row < height; ++row)
        std::memcpy(copy.data() + ptrdiff_t(row) * width,
                    frame.data[plane] + ptrdiff_t(row) * frame.linesize[plane], size_t(width));
    return copy;
}

// The container: a file, or bytes in memory.
class Container {
public:
    // Keeps references to both arguments, which must outlive it. If opening fails, get() gives
    // null.
    Container(const Film::Source& source, const std::stop_token& stop) : source_(source), stop_(stop) {
        av_log_set_level(AV_LOG_QUIET);  // of damage in films the player only needs to know that they end
        format_ = avformat_alloc_context();
        // Asked during slow reads: anything but 0 breaks them off, so that ending a film does not
        // have to wait for the file. It holds this object's address, one reason why a Container
        // cannot be copied.
        format_->interrupt_callback = {
            [](void* self) { return int(static_cast<Container*>(self)->stop_.stop_requested()); }, this};
        if (source_.file.empty()) readFromMemory();
        // Only this kind, as others may lead to further files.
        const std::string address = source_.file.empty() ? "" : "file:" + source_.file;
        if (avformat_open_input(&format_, address.c_str(), av_find_input_format("mp4"), nullptr) < 0)
            format_ = nullptr;  // freed by the call
    }
    ~Container() {
        // The format goes first, as it still refers to the memory reader. FFmpeg leaves a reader
        // it was given to its owner, and freeing that does not free its buffer. The buffer is
        // taken from the reader, since FFmpeg may have replaced the one allocated at first.
        avformat_close_input(&format_);
        if (memory_) av_freep(&memory_->buffer);
        avio_context_free(&memory_);
    }
    Container(const Container&) = delete;
    Container& operator=(const Container&) = delete;

    AVFormatContext* get() const { return format_; }

private:
    void readFromMemory() {
        constexpr int blockSize = 1 << 16;
        memory_ = avio_alloc_context(static_cast<uint8_t*>(av_malloc(blockSize)), blockSize, 0, this, read,
                                     nullptr, seek);
        // Has to be set before the container is opened; the empty address is then not used for
        // reading.
        format_->pb = memory_;
    }
    static int read(void* self, uint8_t* to, int size) {
        auto& [source, at] = static_cast<Container*>(self)->place_;
        // Cannot wrap around, as seek() never lets the place go beyond the end. At the end nothing
        // is left, which must be told as AVERROR_EOF and not as 0.
        const size_t count = std::min(size_t(size), source->size() - at);
        std::memcpy(to, source->data() + at, count);
        at += count;
        return count ? int(count) : AVERROR_EOF;
    }
    static int64_t seek(void* self, int64_t offset, int whence) {
        auto& [source, at] = static_cast<Container*>(self)->place_;
        const auto size = int64_t(source->size());
        // A question for the size, which must not move the place.
        if (whence == AVSEEK_SIZE) return size;
        // All offsets become ones from the start: with 1000 bytes, -100 from the end is 900. The
        // end itself is a valid place.
        if (whence == SEEK_CUR) offset += int64_t(at);
        if (whence == SEEK_END) offset += size;
        if (offset < 0 || offset > size) return AVERROR(EINVAL);
        at = size_t(offset);
        return offset;
    }
    struct Place {
        std::shared_ptr<const std::string> bytes;
        size_t at = 0;
    };

    const Film::Source& source_;
    const std::stop_token& stop_;
    // Without bytes an empty string stands in, so that read() and seek() need no check for null.
    // It is built from source_, which therefore has to be declared before it.
    Place place_{source_.bytes ? source_.bytes : std::make_shared<const std::string>()};
    AVFormatContext* format_ = nullptr;
    AVIOContext* memory_ = nullptr;
};

struct Track {
    int index = -1;
    AVRational unit{0, 1};
    Codec codec;

    // Takes the first stream of that kind and format whose decoder opens, and tries the next one
    // if it does not. Callers must go by codec: index is also set for a stream that failed to
    // open.
    Track(const AVFormatContext& format, AVMediaType kind, AVCodecID id) {
        for (unsigned i = 0; i < format.nb_streams && !codec; ++i) {
            const AVCodecParameters& facts = *format.streams[i]->codecpar;
            if (facts.codec_type != kind || facts.codec_id != id) continue;
            codec.reset(avcodec_alloc_context3(avcodec_find_decoder(id)));
            if (avcodec_parameters_to_context(codec.get(), &facts) < 0 ||
                avcodec_open2(codec.get(), nullptr, nullptr) < 0)
                codec = nullptr;
            index = int(i);
            // Seconds for each step of the stream's timestamps.
            unit = format.streams[i]->time_base;
        }
    }
};

}  // namespace

// Between the decoding thread, the game and the mixing thread.
struct FilmBuffer {
    // Guards the queues and flags once decoding runs. The film, its thread and its sound share the
    // buffer's ownership, so a voice may outlive the film and play what is left.
    std::mutex mutex;
    // The kind that can wait with a stop token, so that a request to stop wakes the decoder.
    std::condition_variable_any wanted;
    std::deque<std::shared_ptr<const FilmPicture>> pictures;
    std::deque<SoundReader::Sample> sound;
    double end = 0;         // of the last decoded picture
    bool hasSound = false;  // that somebody may still hear
    bool hasStarted = false, isComplete = false;
    bool isSoundRead = false;        // there is no more to come
    // Atomic, as the mixing thread counts each sample without taking the lock.
    std::atomic<int64_t> heard = 0;  // samples

    // Both questions need the mutex to be held.
    bool wantsPictures() const { return pictures.size() < picturesAhead; }
    bool wantsSound() const { return hasSound && sound.size() < soundAhead; }
};

namespace {

class Decoder {
public:
    Decoder(Film::Source source, std::stop_token stop, FilmBuffer& buffer)
        : source_(std::move(source)), stop_(std::move(stop)), buffer_(buffer) {}

    // Each round does one thing: it decodes a waiting packet if pictures are wanted, or else reads
    // one more. Sound is decoded as it is read; a picture's packet always joins the queue, which
    // keeps the order that the decoder needs. Returning for any reason ends the film after what is
    // already in the buffer.
    void run() {
        const Container container(source_, stop_);
        if (!container.get()) return;
        Track pictures(*container.get(), AVMEDIA_TYPE_VIDEO, AV_CODEC_ID_H264);
        Track sound(*container.get(), AVMEDIA_TYPE_AUDIO, AV_CODEC_ID_AAC);
        if (!pictures.codec) return;
        buffer_.hasSound = bool(sound.codec);
        while (waitUntilWanted()) {
            if (!waiting_.empty() && wantsPictures()) {
                const Packet next = std::move(waiting_.front());
                waiting_.pop_front();
                if (next) waitingBytes_ -= size_t(next->size);
                decode(pictures, next.get());
                if (!next) return;
                continue;
            }
            Packet packet(av_packet_alloc());
            if (av_read_frame(container.get(), packet.get()) < 0) {
                isAtEnd_ = true;
                // Comes last in the queue, so it is met after all real packets. From then on only
                // pictures can wake the loop, and as the queue is not empty until this entry ends
                // it, nothing more is read.
                waiting_.push_back(nullptr);  // brings what the decoder still holds
            } else if (packet->stream_index == pictures.index) {
                waitingBytes_ += size_t(packet->size);
                waiting_.push_back(std::move(packet));
            } else if (sound.codec && packet->stream_index == sound.index) {
                decode(sound, packet.get());
            }
            if (badPackets_ > mostBadPackets) return;
        }
    }

private:
    bool wantsPictures() {
        const std::lock_guard lock(buffer_.mutex);
        return buffer_.wantsPictures();
    }
    // False if nobody wants more, or the film is too long.
    bool waitUntilWanted() {
        std::unique_lock lock(buffer_.mutex);
        // With too many bytes waiting, reading on for sound stops as well; only decoding pictures
        // makes the queue shorter.
        buffer_.isSoundRead = isAtEnd_ || waitingBytes_ >= mostWaitingBytes;
        buffer_.wanted.wait(lock, stop_, [&] {
            return buffer_.wantsPictures() || (buffer_.wantsSound() && !buffer_.isSoundRead);
        });
        // Sound can pass its second, as it also arrives while packets are read for pictures. If
        // nobody takes it, it piles up to twenty seconds and the film ends there.
        return !stop_.stop_requested() && buffer_.end < longestFilm && buffer_.sound.size() < mostSound;
    }

    void decode(Track& track, const AVPacket* packet) {
        // A null packet tells the decoder that no more will come, and the loop below then gets the
        // pictures it held back. One packet may give no frame or several.
        const bool isSent = avcodec_send_packet(track.codec.get(), packet) >= 0;
        badPackets_ = isSent ? 0 : badPackets_ + 1;
        while (avcodec_receive_frame(track.codec.get(), frame_.get()) >= 0)
            track.codec->codec_type == AVMEDIA_TYPE_VIDEO ? addPicture(track) : addSound();
    }

    void addPicture(const Track& track) {
        const AVFrame& frame = *frame_;
        // Three planes of 8 bits, the colours at half size: the copies below count on that layout.
        const bool isPlain = frame.format == AV_PIX_FMT_YUV420P || frame.format == AV_PIX_FMT_YUVJ420P;
        if (!isPlain || frame.width > largestSide || frame.height > largestSide) {
            badPackets_ = mostBadPackets + 1;
            return;
        }
        const auto picture = std::make_shared<FilmPicture>();
        // Without a time of its own, a picture follows right after the one before.
        picture->time = frame.best_effort_timestamp == AV_NOPTS_VALUE
                            ? buffer_.end
                            : double(frame.best_effort_timestamp) * av_q2d(track.unit);
        picture->width = frame.width;
        picture->height = frame.height;
        // Rounded up, as an odd size has one more column or row of colour: 853 gives 427.
        const int halfWidth = (frame.width + 1) / 2, halfHeight = (frame.height + 1) / 2;
        picture->brightness = copyPlane(frame, 0, frame.width, frame.height);
        picture->blue = copyPlane(frame, 1, halfWidth, halfHeight);
        picture->red = copyPlane(frame, 2, halfWidth, halfHeight);
        // The second format means full range by its name, even if the frame does not say so.
        picture->usesFullRange = frame.color_range == AVCOL_RANGE_JPEG || frame.format == AV_PIX_FMT_YUVJ420P;
        // If the film does not name its colours, the height decides: 720 rows and more count as
        // high definition.
        picture->isHighDefinition = frame.colorspace == AVCOL_SPC_BT709 ||
                                    (frame.colorspace == AVCOL_SPC_UNSPECIFIED && frame.height >= 720);
        const double length = double(frame.pkt_duration) * av_q2d(track.unit);
        // Locked only now, so that nobody waits while the planes are copied.
        const std::lock_guard lock(buffer_.mutex);
        // A wrong length can neither move the end back before the picture nor keep it there for
        // more than a second.
        buffer_.end = picture->time + std::clamp(length, 0.0, 1.0);
        buffer_.pictures.push_back(picture);
        buffer_.hasStarted = true;
    }

    void addSound() {
        // Starts as zeros, so the first frame makes the resampler. The new form is kept even if
        // that fails: its frames are then dropped without another attempt at each.
        const std::array form{frame_->ch_layout.nb_channels, frame_->sample_rate, frame_->format};
        if (std::exchange(soundForm_, form) != form) {
            AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
            SwrContext* made = nullptr;
            swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_FLT, SoundReader::usualRate, &frame_->ch_layout,
                                AVSampleFormat(frame_->format), frame_->sample_rate, 0, nullptr);
            resampler_.reset(made);
            if (!made || swr_init(made) < 0) resampler_ = nullptr;
        }
        if (!resampler_) return;
        // An upper limit, with errors as 0; swr_convert() tells how many there really are, and
        // only those are passed on.
        std::vector<SoundReader::Sample> samples(
            size_t(std::max(swr_get_out_samples(resampler_.get(), frame_->nb_samples), 0)));
        // Written as pairs of floats, left and right in turn, so a Sample must be just that.
        auto* to = reinterpret_cast<uint8_t*>(samples.data());
        const int count = swr_convert(resampler_.get(), &to, int(samples.size()),
                                      const_cast<const uint8_t**>(frame_->extended_data), frame_->nb_samples);
        const std::lock_guard lock(buffer_.mutex);
        // Once the voice is gone, sound is still decoded but no longer kept.
        if (buffer_.hasSound)
            buffer_.sound.insert(buffer_.sound.end(), samples.begin(), samples.begin() + std::max(count, 0));
    }

    const Film::Source source_;
    const std::stop_token stop_;
    FilmBuffer& buffer_;
    const Frame frame_{av_frame_alloc()};
    Resampler resampler_;
    std::array<int, 3> soundForm_{};  // that the resampler takes, which may change on the way
    std::deque<Packet> waiting_;      // of pictures, while only sound is wanted
    size_t waitingBytes_ = 0;
    int badPackets_ = 0;
    bool isAtEnd_ = false;
};

// While the decoder is behind there is silence, and the film's clock stands still.
class FilmSound : public SoundReader {
public:
    explicit FilmSound(std::shared_ptr<FilmBuffer> buffer) : buffer_(std::move(buffer)) {}
    // From here on the decoder neither waits for sound nor stores it; otherwise it would pile up
    // to the limit and end the film early.
    ~FilmSound() override {
        const std::lock_guard lock(buffer_->mutex);
        buffer_->hasSound = false;
        buffer_->sound.clear();
    }

    int rate() override { return usualRate; }
    bool rewind(float) override { return false; }
    bool next(Sample& sample) override {
        // False ends the voice for good, so it is given only when no more sound can come.
        if (place_ == taken_.size() && !takeMore()) return false;
        // Nothing there yet: one silent sample, which is not counted in heard, and the next call
        // asks again.
        if (place_ == taken_.size()) return sample = {}, true;
        sample = taken_[place_++];
        ++buffer_->heard;
        return true;
    }

private:
    bool takeMore() {
        // Taken in blocks, so that the mixing thread needs the lock once for up to 1024 samples.
        constexpr size_t block = 1024;
        const std::lock_guard lock(buffer_->mutex);
        const auto end = buffer_->sound.begin() + ptrdiff_t(std::min(block, buffer_->sound.size()));
        taken_.assign(buffer_->sound.begin(), end);
        buffer_->sound.erase(buffer_->sound.begin(), end);
        place_ = 0;
        buffer_->wanted.notify_all();
        // True with nothing taken means that more is on its way.
        return !taken_.empty() || !(buffer_->isSoundRead || buffer_->isComplete);
    }

    const std::shared_ptr<FilmBuffer> buffer_;
    std::vector<Sample> taken_;
    size_t place_ = 0;
};

}  // namespace

Film::Film(Source source)
    : buffer_(std::make_shared<FilmBuffer>()),
      thread_([buffer = buffer_, source = std::move(source)](const std::stop_token& stop) {
          Decoder(source, stop, *buffer).run();
          const std::lock_guard lock(buffer->mutex);
          buffer->isComplete = true;
      }) {}

// The thread is declared last and so goes first: it is asked to stop, which ends a wait or a slow
// read, and then joined.
Film::~Film() = default;

bool Film::isReady() const {
    const std::lock_guard lock(buffer_->mutex);
    return buffer_->hasStarted;
}

bool Film::hasFailed() const {
    const std::lock_guard lock(buffer_->mutex);
    return buffer_->isComplete && !buffer_->hasStarted;
}

// With pictures at 0.04, 0.08 and 0.12 and a time of 0.1, the first is dropped, the second
// returned and the third stays.
std::shared_ptr<const FilmPicture> Film::takePicture(double time) {
    const std::lock_guard lock(buffer_->mutex);
    std::shared_ptr<const FilmPicture> newest;
    while (!buffer_->pictures.empty() && buffer_->pictures.front()->time <= time) {
        newest = std::move(buffer_->pictures.front());
        buffer_->pictures.pop_front();
    }
    if (newest) buffer_->wanted.notify_all();
    return newest;
}

bool Film::isOver(double time) const {
    const std::lock_guard lock(buffer_->mutex);
    // The end includes the last picture's length, so it is not cut short.
    return buffer_->isComplete && buffer_->pictures.empty() && time >= buffer_->end;
}

// Readers would share one queue and take samples away from each other, so there should be one at a
// time.
std::unique_ptr<SoundReader> Film::sound() const {
    return buffer_->hasSound ? std::make_unique<FilmSound>(buffer_) : nullptr;
}

double Film::soundTime() const {
    return double(buffer_->heard) / SoundReader::usualRate;
}

}  // namespace halvard
