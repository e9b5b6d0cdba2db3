#pragma once

#include <string_view>

#include "foundation/Value.h"

// What a phone would send to the game's makers. Here each report becomes a line of JSON in a file under "logs", one
// file a day. Tokens and passwords are replaced by "***".
namespace Statistics {

void write(const Value& record);

}  // namespace Statistics

// Reports of errors in the game, sent by the game's error handler.
namespace juxBugTracer {

void reportLuaError(std::string_view line, std::string_view message, std::string_view traceback);
// Sets who plays, as JSON. Every later report of an error names them.
void setUserId(std::string_view user);

}  // namespace juxBugTracer

// Returns a copy in which secrets are replaced by "***", however deep they lie. Use it before logging data.
Value withoutSecrets(const Value& data);

// For tests: returns what was reported since the last call, the oldest first.
namespace Reports {

Value take();

}  // namespace Reports
