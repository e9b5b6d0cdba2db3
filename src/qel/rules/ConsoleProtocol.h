#pragma once

#include <string>

// What the developer console and the server agree on.
namespace ConsoleProtocol {

// {key}: gives the session the right to the other one.
inline constexpr int kUnlock = 43800;
// {op, values}. The answer has `text`, one line on what was done or why not, and the server's time `now`, in ms.
inline constexpr int kCommand = 43801;

inline constexpr int kUnknownOp = 53800, kUnknownId = 53802, kOutOfBounds = 53803, kNotNow = 53804;

inline constexpr size_t kShortestKey = 16;

// The key in that file, without the blanks around it. Throws when it can't be read or is too short.
std::string readKeyFile(const std::string& path);

}  // namespace ConsoleProtocol
