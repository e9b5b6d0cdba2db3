#pragma once

#include <vector>

#include "foundation/Value.h"
#include "qel/rules/ResultCode.h"

// The answer to a request. Its changes of the player's data have been applied before the callback runs.
struct Response {
  int resCode = GS_SUCCESS;
  Value data;
  // The changed fields of the player's data, and the deleted ones.
  Value d, del;

  bool isSuccess() const { return resCode == GS_SUCCESS; }
};
using ResponseCallback = Callback<void(const Response&)>;

// A request to the game server, with the callback for its answer.
struct Request {
  int operation;
  Value params;
  // Called exactly once, also if the connection is lost.
  ResponseCallback callback;
  // Result codes that the caller explains to the player itself. All other failures are shown as a toast.
  std::vector<int> ownCodes;

  Request&& answering(std::vector<int> codes) && {
    ownCodes = std::move(codes);
    return std::move(*this);
  }
};
