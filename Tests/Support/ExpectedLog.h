#pragma once

#include <string>

// A warning or an error in the log fails the running test, unless the test announced it:
//   ExpectedLog expected{"UIMail: no Button 'claimBtn'"};
// An announced line (any line that holds the text) must come before the announcement goes out of scope.
class ExpectedLog {
public:
    explicit ExpectedLog(std::string text);
    ~ExpectedLog();
    ExpectedLog(const ExpectedLog&) = delete;
    int Count() const;

private:
    std::string text;
};

// Installs the check for all tests of the program.
void WatchLog();
