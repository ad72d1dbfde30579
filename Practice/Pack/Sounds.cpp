#include "Practice/Pack/Sounds.h"

#include <cmath>
#include <fstream>
#include <sstream>

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Fields.h"
#include "Practice/Pack/Content.h"

namespace Practice {
namespace {

constexpr int Rate = 22050;  // samples a second

struct Instrument {
    std::string_view name;
    float harmonics[6];  // loudness of each multiple of the pitch
    float attack;        // seconds until it is at its loudest
    float decay;    // a plucked one loses two thirds in so many seconds; 0: it sounds as long as it is held
    float vibrato;  // share of the pitch
    float noise;
};
constexpr Instrument instruments[] = {
    {"harp", {1, 0.45f, 0.22f, 0.12f, 0.05f}, 0.003f, 0.55f, 0, 0},
    {"strings", {1, 0.6f, 0.4f, 0.25f, 0.16f, 0.1f}, 0.28f, 0, 0.003f, 0},
    {"flute", {1, 0.22f, 0.08f}, 0.06f, 0, 0.004f, 0.01f},
    {"horn", {1, 0.8f, 0.6f, 0.4f, 0.25f, 0.12f}, 0.05f, 0, 0.001f, 0},
    {"bass", {1, 0.5f, 0.15f}, 0.01f, 0.9f, 0, 0},
    {"bell", {1, 0, 0.5f, 0, 0.35f, 0.2f}, 0.002f, 0.8f, 0, 0},
    {"drum", {1, 0.3f}, 0.002f, 0.13f, 0, 0.12f},
    {"wood", {1, 0, 0.5f}, 0.001f, 0.025f, 0, 0.08f},
};

// "C4", "F#3", "Bb2": the fourth octave holds the A of 440 Hz.
float PitchOf(std::string_view note) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // from A on
    if (note.size() < 2 || note[0] < 'A' || note[0] > 'G')
        throw ContentError("no note: " + std::string(note));
    int step = steps[note[0] - 'A'];
    if (note[1] == '#') ++step;
    if (note[1] == 'b') --step;
    const int octave = note.back() - '0';
    if (octave < 0 || octave > 8) throw ContentError("no note: " + std::string(note));
    return 440 * std::exp2(static_cast<float>(step - 9 + 12 * (octave - 4)) / 12);
}

float AboveZero(const std::string& text) {
    float number = 0;
    if (!Engine::ReadNumbers(text, &number, 1) || number <= 0)
        throw ContentError("no number above 0: " + text);
    return number;
}

class Player {
public:
    void Read(std::istream& file) {
        for (std::string text; std::getline(file, text);) {
            ++line;
            std::istringstream words(text.substr(0, text.find("//")));
            std::string first;
            if (!(words >> first)) {
                partStart = partEnd;
            } else if (first == "tempo") {
                if (!(words >> tempo) || tempo <= 0) throw ContentError("tempo takes the beats a minute");
            } else if (first == "loops") {
                loops = true;
            } else {
                PlayVoice(first, words);
            }
        }
    }

    std::string Finish() {
        const auto length = static_cast<std::size_t>(partEnd * Rate);
        if (loops) {
            // What rings on is heard when the piece begins again.
            for (std::size_t i = length; i < samples.size(); ++i) samples[i % length] += samples[i];
            samples.resize(length);
        }
        AddRoom();
        return ToWav();
    }

    int Line() const { return line; }

private:
    void PlayVoice(const std::string& name, std::istringstream& words) {
        const auto* const instrument = std::ranges::find(instruments, name, &Instrument::name);
        if (instrument == std::end(instruments)) throw ContentError("there is no instrument " + name);
        float loudness = 0.5f, beats = 1, at = partStart;
        for (std::string word; words >> word;) {
            if (std::isdigit(static_cast<unsigned char>(word[0]))) {
                loudness = AboveZero(word);
                continue;
            }
            if (const std::size_t slash = word.find('/'); slash != word.npos) {
                beats = AboveZero(word.substr(slash + 1));
                word.resize(slash);
            }
            const float seconds = beats * 60 / tempo;
            std::istringstream chord(word);
            for (std::string note; std::getline(chord, note, '+');) {
                if (note != "-") PlayNote(*instrument, PitchOf(note), loudness, at, seconds);
            }
            at += seconds;
        }
        partEnd = std::max(partEnd, at);
    }

    void PlayNote(const Instrument& instrument, float pitch, float loudness, float start, float held) {
        constexpr float release = 0.12f;
        const float seconds = instrument.decay > 0 ? instrument.decay * 5 : held + release;
        const auto first = static_cast<std::size_t>(start * Rate);
        const auto count = static_cast<std::size_t>(seconds * Rate);
        samples.resize(std::max(samples.size(), first + count));
        const std::vector<float> wave = OnePeriod(instrument, pitch);
        float phase = 0;
        for (std::size_t i = 0; i < count; ++i) {
            const float time = static_cast<float>(i) / Rate;
            float envelope = std::min(time / instrument.attack, 1.0f);
            if (instrument.decay > 0) {
                envelope *= std::exp(-time / instrument.decay);
            } else if (time > held) {
                envelope *= 1 - (time - held) / release;
            }
            // Struck ones start higher than they sound.
            const float bend = instrument.noise > 0.05f ? 1 + std::exp(-time * 40) : 1;
            phase += pitch * bend * (1 + instrument.vibrato * std::sin(time * 34)) / Rate;
            phase -= std::floor(phase);
            const float value = wave[static_cast<std::size_t>(phase * static_cast<float>(wave.size()))];
            samples[first + i] += loudness * envelope * (value + instrument.noise * Noise() * 4);
        }
    }

    // Without harmonics that these samples can't hold.
    static std::vector<float> OnePeriod(const Instrument& instrument, float pitch) {
        std::vector<float> wave(2048);
        for (int h = 0; h < 6 && pitch * static_cast<float>(h + 1) < Rate / 2; ++h) {
            const float step = 2 * Engine::Pi * static_cast<float>(h + 1) / static_cast<float>(wave.size());
            for (std::size_t i = 0; i < wave.size(); ++i) {
                wave[i] += instrument.harmonics[h] * std::sin(step * static_cast<float>(i));
            }
        }
        return wave;
    }

    // Always the same, so that equal notes give equal files.
    float Noise() {
        chance = chance * 1664525u + 1013904223u;
        return static_cast<float>(chance >> 8) / (1 << 23) - 1;
    }

    // A few echoes that fade, as in a hall.
    void AddRoom() {
        for (const auto& [seconds, share] :
             {std::pair{0.031f, 0.22f}, {0.047f, 0.18f}, {0.083f, 0.13f}, {0.127f, 0.09f}}) {
            const auto distance = static_cast<std::size_t>(seconds * Rate);
            for (std::size_t i = distance; i < samples.size(); ++i)
                samples[i] += share * samples[i - distance];
        }
    }

    std::string ToWav() const {
        float loudest = 0.001f;
        for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
        std::string wav;
        const auto write = [&](auto number) {
            wav.append(reinterpret_cast<const char*>(&number), sizeof number);
        };
        const auto bytes = static_cast<std::uint32_t>(samples.size() * 2);
        wav += "RIFF";
        write(36 + bytes);
        wav += "WAVEfmt ";
        write(std::uint32_t{16});
        write(std::uint16_t{1});  // plain samples
        write(std::uint16_t{1});  // one channel
        write(std::uint32_t{Rate});
        write(std::uint32_t{Rate * 2});
        write(std::uint16_t{2});
        write(std::uint16_t{16});
        wav += "data";
        write(bytes);
        for (const float sample : samples) write(static_cast<std::int16_t>(sample / loudest * 28000));
        return wav;
    }

    int line = 0;
    float tempo = 100;
    bool loops = false;
    float partStart = 0, partEnd = 0;  // in seconds
    std::vector<float> samples;
    std::uint32_t chance = 1;
};

}  // namespace

std::string PlayNotes(const std::filesystem::path& file) {
    std::ifstream notes(file);
    if (!notes) throw ContentError(file.string() + ": can't be read");
    Player player;
    try {
        player.Read(notes);
    } catch (const std::exception& error) {
        throw ContentError(file.string() + ":" + std::to_string(player.Line()) + ": " + error.what());
    }
    return player.Finish();
}

}  // namespace Practice
