/*
 * Evaluates and parses values that change by keyframes. Evaluation finds the two keys around a
 * frame and eases between them, holding the first value before the first key and the last value
 * after the last one. Parsing takes either a single number or a comma-separated list of keys, and
 * guarantees the strictly rising frames that evaluation relies on.
 */
#include "Engine/Effects/Track.h"

namespace Engine {

float Track::operator()(float frame) const {
    // Strictly later, so at a key's own frame that key already counts as the last one.
    const auto next = std::ranges::find_if(keys, [&](const Key& key) { return key.frame > frame; });
    if (next == keys.begin()) return keys.front().value;
    const Key& last = *std::prev(next);
    if (next == keys.end()) return last.value;
    // The ease belongs to the key being approached. With linear keys "0 0.5, 6 1.2", frame 3 gives
    // a share of 0.5 and thus 0.85.
    const float share = Evaluate(next->ease, (frame - last.frame) / (next->frame - last.frame));
    return last.value + (next->value - last.value) * share;
}

namespace {

std::optional<Ease> ReadEase(std::string_view word) {
    constexpr std::pair<std::string_view, Ease> words[] = {{"line", Ease::Linear},
                                                           {"soft", Ease::InOutSine},
                                                           {"in", Ease::InCubic},
                                                           {"out", Ease::OutCubic},
                                                           {"over", Ease::OutBack}};
    const auto found = std::ranges::find(words, word, &std::pair<std::string_view, Ease>::first);
    return found == std::end(words) ? std::nullopt : std::optional(found->second);
}

// Removes the next word from the text and returns it.
std::string_view TakeWord(std::string_view& text) {
    text = Trim(text);
    const std::string_view word = text.substr(0, text.find(' '));
    text.remove_prefix(word.size());
    return word;
}

}  // namespace

bool ReadField(Track& value, std::string_view text, FieldReader&) {
    float constant = 0;
    if (ReadNumbers(text, &constant, 1)) {
        value = constant;
        return true;
    }
    std::vector<Track::Key> keys;
    for (bool more = true; more;) {
        const auto comma = text.find(',');
        std::string_view part = text.substr(0, comma);
        more = comma != text.npos;
        text.remove_prefix(more ? comma + 1 : text.size());
        Track::Key key{0, 0, Ease::Linear};
        if (!ReadNumbers(TakeWord(part), &key.frame, 1) || !ReadNumbers(TakeWord(part), &key.value, 1))
            return false;
        if (const std::string_view word = TakeWord(part); !word.empty()) {
            const auto ease = ReadEase(word);
            if (!ease) return false;
            key.ease = *ease;
        }
        // Rejects leftover words, and frames that don't rise.
        if (!Trim(part).empty() || (!keys.empty() && key.frame <= keys.back().frame)) return false;
        keys.push_back(key);
    }
    // Assigned only after the whole list was read, so bad text leaves the old keys untouched.
    value.keys = std::move(keys);
    return true;
}

}  // namespace Engine
