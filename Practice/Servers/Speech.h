#pragma once

namespace Practice {

// Selects between English and Chinese texts by the machine's language: the protocol doesn't tell the
// client's. Not needed for texts with a text key, which clients translate themselves.
//
//     world.say("Good morning!", "早上好！")
class Speech {
public:
    Speech();
    const char* operator()(const char* english, const char* chinese) const {
        return isChinese ? chinese : english;
    }

private:
    bool isChinese;
};

}  // namespace Practice
