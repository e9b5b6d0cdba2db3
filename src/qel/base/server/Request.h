#pragma once

#include <vector>

#include "foundation/Value.h"
#include "qel/rules/ResultCode.h"

// The answer to a request. What it changes of the player's data is applied before anybody sees it.
struct Response {
  int resCode = GS_SUCCESS;
  Value data;
  // The player's changed fields, and what went away.
  Value d, del;

  bool isSuccess() const { return resCode == GS_SUCCESS; }
};
using ResponseCallback = Callback<void(const Response&)>;

// A question to the game server.
struct Request {
  int operation;
  Value params;
  // Called exactly once, whatever happens.
  ResponseCallback callback;
  // Codes whose message the caller shows itself; for all others the player sees a toast.
  std::vector<int> ownCodes;

  Request&& answering(std::vector<int> codes) && {
    ownCodes = std::move(codes);
    return std::move(*this);
  }
};
