#pragma once

#include <cstdint>
#include <string_view>

// What holds for every test of every program: it begins at the same moment, and an error in the log fails it.

// Saturday, 13 June 2026, 12:05 on the server's calendar.
inline constexpr int64_t kTestsBeginAt = 1781323500;

// An error that says this must come before the test ends, once or often.
void expectError(std::string_view part);
// For tests that feed the game nonsense: errors that say this may come; "" is any.
void allowErrors(std::string_view part = {});
