/*
 * Masks words in two passes, first marking the bytes of each match and then writing the result, so
 * that one word's asterisks can't hide another that overlaps it.
 */
#include "Hotfix/Social/WordsToolHelper.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/UI/TextHelper.h"

namespace Hotfix {

std::string WordsToolHelper::Replace(std::string_view text) {
    std::vector<bool> isForbidden(text.size());
    for (const illegal_words* row : ConfigComponent::GetAll<illegal_words>()) {
        const std::string& word = row->illegal_word;
        if (word.empty()) continue;
        // Moves on by one byte, not by the word's length: in "ababa", "aba" is found at 0 and at
        // 2.
        for (auto at = text.find(word); at != std::string_view::npos; at = text.find(word, at + 1)) {
            std::fill_n(isForbidden.begin() + static_cast<std::ptrdiff_t>(at), word.size(), true);
        }
    }
    std::string shown;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // UTF-8 continuation bytes have the form 10xxxxxx, so a forbidden letter of three bytes
        // gives one asterisk.
        const bool beginsLetter = (static_cast<unsigned char>(text[i]) & 0xC0) != 0x80;
        if (!isForbidden[i]) {
            shown += text[i];
        } else if (beginsLetter) {
            shown += '*';
        }
    }
    return shown;
}

bool WordsToolHelper::IsEmpty(std::string_view text) { return InputFieldHelper::Trimmed(text).empty(); }

}  // namespace Hotfix
