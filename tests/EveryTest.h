#pragma once

#include <cstdint>
#include <string_view>

// Every test of every program begins at the same moment, and fails if an error is logged.

// Unix time in seconds: Saturday, 13 June 2026, 12:05 on the server's calendar.
inline constexpr int64_t kTestsBeginAt = 1781323500;

// Expects an error whose line contains `part` before the test ends. The test fails if none comes.
void expectError(std::string_view part);
// Allows errors whose lines contain `part`, or all errors if it is "". For tests that feed the game nonsense.
void allowErrors(std::string_view part = {});
