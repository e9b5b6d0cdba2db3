#pragma once

#include "tests/everything/KeptRequests.h"

// Shows that a request is carried out only once, wherever the connection breaks. The requests that are made while this
// object lives are kept (KeptRequests.h). Each is then sent several times under one number, to a server on a copy of
// the store:
//
//   The server stops before it has read the request; saving fails; the answer is lost; the connection breaks; the
//   server starts anew. If the request makes an order, the order is paid, and the payment is reported more than once.
//
// `CUT_REQUESTS=1 ./test` does this with the requests of every test, and prints what each operation did.
class CutRequests {
 public:
  CutRequests();

  // Tries the kept requests. Returns how many of them have changed the player's bag.
  int expectEachHappensOnce();

 private:
  KeptRequests _requests;
};
