/*
 * Turns a text of notes into a stereo Ogg sound, played by synthesized instruments. Player reads
 * line by line: a setting changes its state, and a voice, which begins with an instrument, is
 * added to the left and right samples at once. Voices on consecutive lines start together, and an
 * empty line lets the next part begin after the longest of them. Finish then folds or extends the
 * end, adds reverb, scales and encodes. So tempo and damping apply to the voices below them,
 * reverb and looping to the whole sound.
 */
#include "Practice/Pack/Sounds.h"

#include <cmath>
#include <fstream>
#include <sstream>

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Fields.h"
#include "Practice/Pack/Content.h"
#include "Practice/Pack/Ogg.h"

namespace Practice {
namespace {

constexpr int Rate = 44100;  // per second
// Must be a power of two, as PlayTone adds the partials up by halving their number: 8, 4, 2, 1.
constexpr int Partials = 8;
// About 1.5 ms. Pitch and envelope are calculated once per block to save time, and the gains move
// in a straight line in between.
constexpr int Block = 64;  // samples between two steps of the envelope

struct Instrument {
    std::string_view name;
    float strength;                        // evens out how loud the instruments are
    std::array<float, Partials> partials;  // their amplitudes
    float stretch;  // partial n has n^stretch times the pitch: 1 for strings and pipes, more for bells
    float attack;   // in seconds
    float decay;    // seconds until a struck one has lost two thirds; 0: sustained while the note is held
    float vibrato;  // fraction of the pitch
    float noise, noiseAt;  // its amplitude, and the centre of its band as a multiple of the pitch
    int players;           // slightly detuned
    // PlayNote moves the outer players away from this by up to 0.5 if there are three. The sum
    // must stay within -1 and 1, or PlayTone takes the root of a negative number.
    float pan;             // from -1 (left) to 1
};
// Partials that are left out are 0. The brush and the wind have none and consist of noise alone.
constexpr Instrument instruments[] = {
    {"harp", 0.7f, {1, 0.5f, 0.3f, 0.2f, 0.12f, 0.08f, 0.05f}, 1.001f, 0.003f, 0.7f, 0, 0.1f, 3, 1, -0.25f},
    {"strings", 2, {0.5f, 0.4f, 0.28f, 0.2f, 0.15f, 0.1f, 0.08f, 0.05f}, 1, 0.22f, 0, 0.004f, 0.01f, 4, 3, 0},
    {"fiddles", 1.8f, {0.6f, 0.5f, 0.4f, 0.3f, 0.2f, 0.15f, 0.1f}, 1, 0.012f, 0.22f, 0, 0.08f, 4, 3, -0.15f},
    {"choir", 2.2f, {0.6f, 0.35f, 0.3f, 0.08f, 0.05f, 0.08f, 0.04f}, 1, 0.35f, 0, 0.006f, 0.04f, 3, 3, 0},
    {"flute", 1.2f, {1, 0.3f, 0.12f, 0.04f}, 1, 0.06f, 0, 0.005f, 0.12f, 3, 1, 0.2f},
    {"horn", 1.5f, {0.7f, 0.7f, 0.55f, 0.4f, 0.28f, 0.18f, 0.12f, 0.07f}, 1, 0.07f, 0, 0.002f, 0, 1, 2, 0.3f},
    {"bass", 0.5f, {1, 0.6f, 0.3f, 0.15f, 0.08f, 0.04f}, 1, 0.008f, 1.1f, 0, 0.06f, 6, 1, 0},
    {"bell", 1.4f, {1, 0.45f, 0.25f, 0.12f}, 1.48f, 0.002f, 0.9f, 0, 0.03f, 4, 1, 0.25f},
    {"drum", 1.3f, {1, 0.5f, 0.3f, 0.2f, 0.1f}, 0.67f, 0.002f, 0.18f, 0, 1.2f, 12, 1, 0},
    {"wood", 1.5f, {1, 0.4f, 0.15f}, 1.45f, 0.001f, 0.035f, 0, 0.3f, 3, 1, -0.1f},
    {"brush", 3, {}, 1, 0.002f, 0.05f, 0, 1.2f, 1, 1, 0.15f},
    {"wind", 2, {}, 1, 0.06f, 0, 0, 1.2f, 1, 2, 0},
};

// Returns the frequency of "C4", "F#3" or "Bb2". A4 has 440 Hz.
float PitchOf(std::string_view note) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // from A on
    if (note.size() < 2 || note[0] < 'A' || note[0] > 'G')
        throw ContentError("'" + std::string(note) + "' isn't a note");
    int step = steps[note[0] - 'A'];
    if (note[1] == '#') ++step;
    if (note[1] == 'b') --step;
    const int octave = note.back() - '0';
    if (octave < 0 || octave > 8) throw ContentError("'" + std::string(note) + "' isn't a note");
    // Counts semitones from A4. "F#3" has step 5 + 1 and octave 3, so 6 - 9 - 12 = -15, about 185
    // Hz. A step may leave its octave: "Cb4" gives -10, just like "B3".
    return 440 * std::exp2(static_cast<float>(step - 9 + 12 * (octave - 4)) / 12);
}

// Lengths can't be 0 for two more reasons: PlayVoice marks loudnesses with a length of 0, and
// PlayTone divides by the time a note is held.
float AboveZero(const std::string& text) {
    float number = 0;
    if (!Engine::ReadNumbers(text, &number, 1) || number <= 0)
        throw ContentError("'" + text + "' isn't a number above 0");
    return number;
}

class Player {
public:
    void Read(std::istream& file) {
        for (std::string text; std::getline(file, text);) {
            // Counted before parsing, so that Line() gives the right line when something throws.
            ++line;
            std::istringstream words(text.substr(0, text.find("//")));
            std::string first;
            if (!(words >> first)) {
                // A line with nothing but a comment gets here too, and ends the part as well.
                partStart = partEnd;
            } else if (first == "tempo") {
                if (!(words >> tempo) || tempo <= 0) throw ContentError("tempo takes the beats per minute");
            } else if (first == "reverb") {
                if (!(words >> reverb) || reverb < 0 || reverb > 1) throw ContentError("reverb takes 0 to 1");
            } else if (first == "damped") {
                std::string seconds;
                words >> seconds;
                longestDecay = AboveZero(seconds);
            } else if (first == "loops") {
                loops = true;
            } else {
                PlayVoice(first, words);
            }
        }
    }

    std::string Finish() {
        if (loops) {
            // Notes that ring beyond the end go on at the beginning.
            const std::size_t length = std::max(static_cast<std::size_t>(partEnd * Rate), std::size_t{1});
            for (std::vector<float>* side : {&left, &right}) {
                // A tail longer than the loop goes round several times: with a length of 100,
                // sample 250 is added to sample 50.
                for (std::size_t i = length; i < side->size(); ++i) (*side)[i % length] += (*side)[i];
                side->resize(length);
            }
        } else {
            // Leaves two seconds for the reverb to die away. By then, even the longest delay line
            // has been passed 32 times, and 0.84^32 is about 0.004.
            Lengthen(left.size() + (reverb > 0 ? 2 * Rate : 0));
        }
        if (reverb > 0) AddReverb();

        // Not 0, so that silence isn't divided by zero.
        float loudest = 0.001f;
        const auto loudness = [&](std::size_t i) { return std::max(std::abs(left[i]), std::abs(right[i])); };
        for (std::size_t i = 0; i < left.size(); ++i) loudest = std::max(loudest, loudness(i));
        // Below 1, as encoded sounds overshoot.
        for (std::vector<float>* side : {&left, &right}) {
            for (float& sample : *side) sample *= 0.75f / loudest;
        }
        // `loudness` reads the samples as they are now, after scaling. Loops keep their exact
        // length, as a fade would be heard at each repetition.
        if (!loops) TrimEnd(loudness);
        return WriteOgg(left, right, Rate, loops);
    }

    int Line() const { return line; }

private:
    // Cuts off the inaudible end and fades out.
    void TrimEnd(const auto& loudness) {
        constexpr std::size_t fade = Rate / 20;
        std::size_t end = left.size();
        while (end > fade && loudness(end - 1) < 0.004f) --end;
        for (std::vector<float>* side : {&left, &right}) {
            side->resize(end);
            for (std::size_t i = 0; i < std::min(fade, end); ++i)
                (*side)[end - 1 - i] *= static_cast<float>(i) / fade;
        }
    }

    // Collects the words first and plays them afterwards, so that repeated notes get their own
    // small variations. A loudness or length holds until the next one: in "0.4 C4/2 D4 E4+G4/1",
    // D4 takes two beats too.
    void PlayVoice(const std::string& name, std::istringstream& words) {
        const auto* const instrument = std::ranges::find(instruments, name, &Instrument::name);
        if (instrument == std::end(instruments)) throw ContentError("there is no instrument " + name);
        float loudness = 0.5f, beats = 1, at = partStart;
        std::vector<std::pair<std::string, float>> notes;  // and their beats; 0 for a loudness
        for (std::string word; words >> word;) {
            if (std::isdigit(static_cast<unsigned char>(word[0]))) {
                notes.emplace_back(word, 0);
            } else if (word[0] == 'x') {
                const auto once = notes;
                // "x3" adds two more copies of all that precedes it on the line: "C4 x2 D4 x2"
                // plays C4 C4 D4 C4 C4 D4. `once` is a copy because a vector can't insert a range
                // of itself.
                for (float round = AboveZero(word.substr(1)); round > 1; --round)
                    notes.insert(notes.end(), once.begin(), once.end());
            } else {
                if (const std::size_t slash = word.find('/'); slash != word.npos) {
                    beats = AboveZero(word.substr(slash + 1));
                    word.resize(slash);
                }
                notes.emplace_back(word, beats);
            }
        }
        for (const auto& [word, length] : notes) {
            if (length == 0) {
                loudness = AboveZero(word);
                continue;
            }
            const float seconds = length * 60 / tempo;
            std::istringstream chord(word);
            for (std::string note; std::getline(chord, note, '+');) {
                if (note != "-") PlayNote(*instrument, note, loudness, at, seconds);
            }
            at += seconds;
        }
        partEnd = std::max(partEnd, at);
    }

    void PlayNote(const Instrument& instrument, const std::string& note, float loudness, float start,
                  float held) {
        // "C4>E4" glides from the first pitch to the second; without '>', both are the same.
        const std::size_t slide = std::min(note.find('>'), note.size());
        const float pitch = PitchOf(note.substr(0, slide));
        const float goal = slide < note.size() ? PitchOf(note.substr(slide + 1)) : pitch;
        // Vary loudness and timing a little, as people do.
        loudness *=
            instrument.strength * (1 + 0.07f * Noise()) / std::sqrt(static_cast<float>(instrument.players));
        // Up to 6 ms late but never early, as a note at the very beginning would get a negative
        // position.
        start += 0.003f * (1 + Noise());
        for (int player = 0; player < instrument.players; ++player) {
            // Gives -1, 0 and 1 for three players, -0.5 and 0.5 for two. A distance of 1 is about
            // 6 cents in pitch.
            const float aside = static_cast<float>(2 * player - instrument.players + 1) / 2;
            const float tuned = 1 + 0.0035f * aside;
            PlayTone(instrument, pitch * tuned, goal * tuned, loudness, instrument.pan + 0.5f * aside, start,
                     held);
        }
    }

    // Adds up the partials, each a rotating vector. The louder they are, the brighter.
    void PlayTone(const Instrument& instrument, float pitch, float goal, float loudness, float pan,
                  float start, float held) {
        constexpr float release = 0.16f;
        const float decay = std::min(instrument.decay, longestDecay);
        // A struck note rings for five decay times, until e^-5 or 0.7% is left, however short its
        // beats are.
        const float seconds = decay > 0 ? decay * 5 : held + release;
        auto at = static_cast<std::size_t>(start * Rate);
        const int blocks = static_cast<int>(seconds * Rate / Block) + 1;
        // Must come before the loop, which writes to the samples without checking the size.
        Lengthen(at + static_cast<std::size_t>(blocks * Block));
        // The squares add up to 1, so a tone has the same power wherever it is placed.
        const float toLeft = std::sqrt((1 - pan) / 2), toRight = std::sqrt((1 + pan) / 2);
        std::array<float, Partials> x, y{}, gain{}, step, sine, cosine, ratio;
        x.fill(1);
        for (int k = 0; k < Partials; ++k) ratio[k] = std::pow(static_cast<float>(k + 1), instrument.stretch);
        float noiseGain = 0, low = 0, band = 0;
        for (int block = 0; block < blocks; ++block) {
            // The end of the block, since that is where the gains arrive at their new values.
            const float time = static_cast<float>((block + 1) * Block) / Rate;
            float envelope = std::min(time / instrument.attack, 1.0f);
            if (decay > 0) {
                envelope *= std::exp(-time / decay) * std::min((seconds - time) * 20, 1.0f);
            } else if (time > held) {
                envelope *= 1 - (time - held) / release;
            }
            // The last block can end after `seconds`, where the factors above are negative and the
            // power below would give NaN.
            envelope = std::max(envelope, 0.0f);
            // The glide covers equal intervals in equal times: halfway through an octave, the
            // factor is 2^0.5. Including the pan in the vibrato keeps the players from swaying in
            // step.
            float now = pitch * std::pow(goal / pitch, std::min(time / held, 1.0f)) *
                        (1 + instrument.vibrato * std::sin(time * 33 + pan * 9) * std::min(time * 2, 1.0f));
            if (instrument.stretch < 1) now *= 1 + std::exp(-time * 40);  // the pitch of a drum drops
            float level = loudness * envelope;
            const float mellowed = std::pow(envelope, 0.4f);
            // Partial k gets envelope^(1 + 0.4k): at an envelope of 0.5, the first keeps 0.5 and
            // the eighth about 0.07.
            for (int k = 0; k < Partials; ++k, level *= mellowed) {
                const float turn = 2 * Engine::Pi * now * ratio[k] / Rate;
                sine[k] = std::sin(turn);
                cosine[k] = std::cos(turn);
                // 2.8 radians per sample are about 19.7 kHz. Higher partials fade to 0, since
                // beyond half the sample rate they would return as wrong, lower tones.
                step[k] = ((turn < 2.8f ? instrument.partials[k] * level : 0) - gain[k]) / Block;
            }
            // The coefficient of the band filter below. The limit of 7000 Hz keeps it under 1, as
            // such a filter becomes unstable when it is too large.
            const float width = 2 * std::sin(Engine::Pi * std::min(now * instrument.noiseAt, 7000.0f) / Rate);
            const float noiseStep = (loudness * instrument.noise * envelope * envelope - noiseGain) / Block;
            for (int i = 0; i < Block; ++i, ++at) {
                std::array<float, Partials> heard;
                for (int k = 0; k < Partials; ++k) {
                    heard[k] = y[k] * gain[k];
                    gain[k] += step[k];
                    // Turns the vector by one sample's angle, without a sine per sample. As x and
                    // y carry over between blocks, the wave stays continuous when the pitch
                    // changes.
                    const float turned = x[k] * cosine[k] - y[k] * sine[k];
                    y[k] = x[k] * sine[k] + y[k] * cosine[k];
                    x[k] = turned;
                }
                // Add up in pairs, which can be vectorized.
                for (int half = Partials / 2; half > 0; half /= 2) {
                    for (int k = 0; k < half; ++k) heard[k] += heard[k + half];
                }
                float value = heard[0];
                if (instrument.noise > 0) {
                    low += width * band;
                    band += width * (Noise() - low - 0.7f * band);
                    value += band * noiseGain;
                    noiseGain += noiseStep;
                }
                left[at] += value * toLeft;
                right[at] += value * toRight;
            }
        }
    }

    // Both sides always grow together, as loops over the size of `left` also index `right`.
    void Lengthen(std::size_t samples) {
        if (samples <= left.size()) return;
        left.resize(samples);
        right.resize(samples);
    }

    // Always the same, so that equal notes give equal files.
    float Noise() {
        // Wraps around at 2^32 by design. The upper 24 bits give a number from -1 to just below 1.
        // Each call advances the sequence, so an added note also changes the variations of those
        // after it.
        chance = chance * 1664525u + 1013904223u;
        return static_cast<float>(chance >> 8) / (1 << 23) - 1;
    }

    // A feedback delay network of eight delay lines.
    void AddReverb() {
        // From 25 to 61 ms, without common factors, so that the echoes rarely coincide.
        constexpr std::array<std::size_t, 8> lengths{1123, 1327, 1553, 1789, 2003, 2221, 2467, 2707};
        std::array<std::vector<float>, 8> lines;
        std::array<float, 8> heard{};
        for (std::size_t k = 0; k < lines.size(); ++k) lines[k].resize(lengths[k]);
        std::size_t now = 0;
        // A loop takes two passes: the first one leaves the reverb of its end in the delay lines.
        for (int round = loops ? 0 : 1; round < 2; ++round) {
            for (std::size_t i = 0; i < left.size(); ++i, ++now) {
                float sum = 0;
                for (std::size_t k = 0; k < lines.size(); ++k) {
                    // A low-pass filter, which makes high tones die away sooner, as in a room.
                    heard[k] += 0.65f * (lines[k][now % lengths[k]] - heard[k]);
                    sum += heard[k];
                }
                for (std::size_t k = 0; k < lines.size(); ++k) {
                    // Subtracting a quarter of the sum mixes the eight lines without changing
                    // their energy, so 0.84 alone sets how fast they fade. This needs the complete
                    // sum, hence the second loop, and must read the dry samples before the reverb
                    // is added to them.
                    lines[k][now % lengths[k]] = (k % 2 ? right[i] : left[i]) + 0.84f * (heard[k] - sum / 4);
                }
                if (round == 0) continue;
                left[i] += reverb * (heard[0] - heard[2] + heard[4] - heard[6]);
                right[i] += reverb * (heard[1] - heard[3] + heard[5] - heard[7]);
            }
        }
    }

    int line = 0;
    float tempo = 100;
    bool loops = false;
    float reverb = 0.12f;
    // Longer than any decay in the table, so it has no effect until "damped" lowers it.
    float longestDecay = 10;           // in seconds
    float partStart = 0, partEnd = 0;  // in seconds
    std::vector<float> left, right;
    std::uint32_t chance = 1;
};

}  // namespace

std::string PlayNotes(const std::filesystem::path& file) {
    std::ifstream notes(file);
    if (!notes) throw ContentError(file.string() + ": the file can't be read");
    Player player;
    try {
        player.Read(notes);
    } catch (const std::exception& error) {
        throw ContentError(file.string() + ":" + std::to_string(player.Line()) + ": " + error.what());
    }
    return player.Finish();
}

}  // namespace Practice
