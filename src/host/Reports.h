#pragma once

#include <string_view>

#include "foundation/Value.h"

// What a phone would send home: each report is a JSON line in a file of the day under "logs". Values
// whose names speak of tokens and passwords are left out.
namespace Statistics {

void write(const Value& record);

}  // namespace Statistics

// Errors of the game, told by whoever traps them.
namespace juxBugTracer {

void reportLuaError(std::string_view line, std::string_view message, std::string_view traceback);
// Who had the error: a JSON text, added to every later report.
void setUserId(std::string_view user);

}  // namespace juxBugTracer

// A copy in which secrets are replaced by "***", at any depth; for whoever logs data.
Value withoutSecrets(const Value& data);

// What was reported since the start or the last call, oldest first; for tests.
namespace Reports {

Value take();

}  // namespace Reports
