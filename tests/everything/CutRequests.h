#pragma once

#include "tests/everything/KeptRequests.h"

// Shows that a request happens once, wherever the line is cut. While this lives the requests are kept (KeptRequests.h),
// and each is then sent to its copy of the store under one number again and again:
//
//   the server stops before it has read it; it fails while saving; the answer is lost; the line breaks; the server
//   starts anew. An order is paid, too, and told as paid again.
//
// `CUT_REQUESTS=1 ./test` does this with the requests of every test, and prints what became of each operation.
class CutRequests {
 public:
  CutRequests();

  // Answers with the number of those that changed the player's bag.
  int expectEachHappensOnce();

 private:
  KeptRequests _requests;
};
