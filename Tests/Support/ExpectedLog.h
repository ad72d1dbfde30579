#pragma once

#include <string>

// Expects a warning or an error in the log. All others fail the running test.
//   ExpectedLog expected{"UIMail: no Button 'claimBtn'"};
// The line must contain this text, and must be logged before the end of the scope.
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
