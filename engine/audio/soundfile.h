#pragma once
// A sound file that is read from front to back. One thread at a time.

#include <sndfile.h>

#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

namespace engine {

struct SoundFile {
    SF_INFO info{};
    SNDFILE* file;

    explicit SoundFile(const std::string& path) : file(sf_open(path.c_str(), SFM_READ, &info)) {
        if (!file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
    }
    ~SoundFile() { sf_close(file); }
    SoundFile(const SoundFile&) = delete;

    void Seek(sf_count_t frame) { sf_seek(file, frame, SEEK_SET); }

    // So many frames, channel by channel in turn; fewer at the end.
    std::vector<std::int16_t> Read(sf_count_t frames) {
        std::vector<std::int16_t> samples(static_cast<std::size_t>(frames * info.channels));
        const sf_count_t read = sf_readf_short(file, samples.data(), frames);
        samples.resize(static_cast<std::size_t>(read * info.channels));
        return samples;
    }
};

}  // namespace engine
