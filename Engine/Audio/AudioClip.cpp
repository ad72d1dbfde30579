/*
 * Checks a sound file and works out its length from the headers, without decoding any audio.
 * FromFile picks the parser by the first four bytes; both parsers read their fields through
 * Number, which throws at the end of the data. FromFile turns each such exception into a log entry
 * and a null result.
 */
#include "Engine/Audio/AudioClip.h"

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

// Reads a little-endian number, starting with its last and most significant byte: 44 AC 00 00
// gives 0xAC44, or 44100.
std::uint64_t Number(std::string_view bytes, std::size_t at, int size) {
    if (at + static_cast<std::size_t>(size) > bytes.size())
        throw std::runtime_error("unexpected end of file");
    std::uint64_t value = 0;
    for (int i = size - 1; i >= 0; --i) {
        value = value << 8 | static_cast<unsigned char>(bytes[at + static_cast<std::size_t>(i)]);
    }
    return value;
}

double WavSeconds(std::string_view bytes) {
    std::uint64_t bytesPerSecond = 0;
    for (std::size_t at = 12;;) {
        const std::uint64_t size = Number(bytes, at + 4, 4);
        // Number has already proved that the 8 bytes of the chunk header exist, so the subtraction
        // can't wrap around.
        if (size > bytes.size() - at - 8) throw std::runtime_error("unexpected end of file");
        const std::string_view kind = bytes.substr(at, 4);
        if (kind == "fmt ") bytesPerSecond = Number(bytes, at + 16, 4);
        if (kind == "data") {
            if (bytesPerSecond == 0) throw std::runtime_error("the format chunk is missing");
            return static_cast<double>(size) / static_cast<double>(bytesPerSecond);
        }
        // Chunks start at even offsets: one of 5 bytes takes 8 + 5 + 1 = 14.
        at += 8 + size + size % 2;
    }
}

// The last page contains the number of samples.
double OggSeconds(std::string_view bytes) {
    const auto head = bytes.substr(0, 256).find("\x01vorbis");
    if (head == bytes.npos) throw std::runtime_error("not a Vorbis stream");
    // The sample rate follows the 7 bytes of the marker, 4 of version and 1 of channel count.
    const std::uint64_t rate = Number(bytes, head + 12, 4);
    const std::uint64_t samples = Number(bytes, bytes.rfind("OggS") + 6, 8);
    // The limit is ten hours.
    if (rate == 0 || samples > rate * 36'000) throw std::runtime_error("invalid length");
    return static_cast<double>(samples) / static_cast<double>(rate);
}

}  // namespace

std::unique_ptr<AudioClip> AudioClip::FromFile(std::string name, std::string file) {
    try {
        std::unique_ptr<AudioClip> clip(new AudioClip);
        if (file.starts_with("RIFF")) {
            clip->length = static_cast<float>(WavSeconds(file));
        } else if (file.starts_with("OggS")) {
            clip->length = static_cast<float>(OggSeconds(file));
        } else {
            throw std::runtime_error("neither a WAV nor an Ogg file");
        }
        clip->file = std::make_shared<const std::string>(std::move(file));
        clip->SetName(std::move(name));
        return clip;
    } catch (const std::exception& e) {
        WriteLog(LogLevel::Error, "The sound '" + name + "' is damaged: " + e.what());
        return nullptr;
    }
}

}  // namespace Engine
