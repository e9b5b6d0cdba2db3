#pragma once

#include <string>

// What the developer console and the server agree on.
namespace ConsoleProtocol {

// {key}: gives the session the right to send commands.
inline constexpr int kUnlock = 43800;
// {op, values}: runs the command `op`. The answer has `text`, a line that says what was done or why nothing was, and
// `now`, the server's time in milliseconds, which is missing if the command was refused.
inline constexpr int kCommand = 43801;

inline constexpr int kUnknownOp = 53800, kUnknownId = 53802, kOutOfBounds = 53803, kNotNow = 53804;

inline constexpr size_t kShortestKey = 16;

// Returns the first word of the file, which is the key. Throws if the file can't be read or the key is too short.
std::string readKeyFile(const std::string& path);

}  // namespace ConsoleProtocol
