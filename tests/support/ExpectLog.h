#pragma once

// Every test fails on a warning or error in the log that it does not expect.

#include <string>
#include <vector>

namespace halvard {

// Says that the rest of this test logs a warning or error with this text in it, at least once.
void expectLog(std::string text);

// Whether this test has already failed by a warning or error.
bool hasLoggedFaults();

// The warnings and errors of this test so far, and its plain messages.
std::vector<std::string> loggedTexts();

}  // namespace halvard
