#pragma once

#include "server/core/Operations.h"

// Shows that a request happens once, wherever the line is cut. While this lives it keeps, for each operation, a request
// that went well (one that pays or takes, if there is one) with a copy of the store from before. On that copy the
// request is then sent under one number again and again:
//
//   the server stops before it has read it; it fails while saving; the answer is lost; the line breaks; the server
//   starts anew. An order is paid, too, and told as paid again.
//
// `CUT_REQUESTS=1 ./test` does this with the requests of every test, and prints what became of each operation.
class CutRequests {
 public:
  CutRequests();
  ~CutRequests();

  // Answers with the number of those that changed the player's bag.
  int expectEachHappensOnce();

 private:
  Topics::Extra _listener;
};
