#pragma once

#include <initializer_list>
#include <source_location>
#include <string>

#include "qel/rules/ResultCode.h"

class GameServer;
class Record;
class Value;

// A row in a feature's table of refusals: the server must refuse the request with this code and change nothing.
//
//   {"too few days", 12403, R"({"days":3})", GS_NOT_OPEN, R"({"monthSignIn.signInSum":2})"},
struct RefusalCase {
  const char* name;
  int operation;
  // The request's parameters, as JSON.
  const char* params;
  int resCode;
  // What the player has in this case only, as JSON: {path: value}.
  const char* given = "{}";
  std::source_location where = std::source_location::current();
};

// Makes each request directly at the server, past all that the game would check first, and expects it to be refused.
void expectRefusals(GameServer& server, const std::string& rid, std::initializer_list<RefusalCase> cases);

// Sets the player's record back to `data`, which was read from it earlier.
void restorePlayer(Record& player, const Value& data);
