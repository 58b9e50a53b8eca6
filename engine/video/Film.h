#pragma once

// Decodes a film in a thread of its own, a few pictures and a second of sound ahead. It reads MP4 files with
// H.264 and AAC; what is damaged, larger than 4K or longer than ten minutes fails, or ends there.

#include <memory>
#include <string>
#include <thread>
#include <vector>

namespace halvard {

class SoundReader;
struct FilmBuffer;

struct FilmPicture {
    double time = 0;  // seconds from the start
    int width = 0, height = 0;
    // Rows from the top, without gaps: brightness, and in half the size the shares of blue and red.
    std::vector<uint8_t> brightness, blue, red;
    bool isHighDefinition = false;  // says how the colours are mixed
    bool usesFullRange = false;
};

class Film {
public:
    struct Source {
        std::string file;                          // or, if that is empty,
        std::shared_ptr<const std::string> bytes;  // its content
    };
    explicit Film(Source source);
    ~Film();  // waits for the picture that is being decoded

    bool isReady() const;    // the first picture is there
    bool hasFailed() const;  // there will be none
    // The newest picture for that time, once; none if the last one still holds.
    std::shared_ptr<const FilmPicture> takePicture(double time);
    bool isOver(double time) const;  // the last picture has had its time, too

    // The film's sound, for a voice; none without a track. Call it once the film is ready.
    std::unique_ptr<SoundReader> sound() const;
    double soundTime() const;  // how far that has been heard

private:
    std::shared_ptr<FilmBuffer> buffer_;
    std::jthread thread_;
};

}  // namespace halvard
