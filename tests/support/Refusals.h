#pragma once

#include <initializer_list>
#include <source_location>
#include <string>

#include "qel/rules/ResultCode.h"

class GameServer;
class Record;
class Value;

// A line of a feature's table of refusals: this request gets this code, and changes nothing.
//
//   {"too few days", 12403, R"({"days":3})", GS_NOT_OPEN, R"({"monthSignIn.signInSum":2})"},
struct RefusalCase {
  const char* name;
  int operation;
  // JSON.
  const char* params;
  int resCode;
  // JSON, path to value: how the player differs for this case alone.
  const char* given = "{}";
  std::source_location where = std::source_location::current();
};

// Asks the server itself, past all that the game would check first.
void expectRefusals(GameServer& server, const std::string& rid, std::initializer_list<RefusalCase> cases);

// The player has again what his record held when `data` was read.
void restorePlayer(Record& player, const Value& data);
