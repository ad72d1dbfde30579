#pragma once

namespace Practice {

// What the people of the practice world say and are called, in Chinese or English like the machine that it
// runs on: the protocol doesn't tell which language a client shows. What has a text key needs none of this,
// as clients translate it themselves.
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
