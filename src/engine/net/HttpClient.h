#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "foundation/Callback.h"

struct HttpAnswer {
  // 0: no answer came, and `problem` says why.
  int status = 0;
  std::string body;
  std::string problem;
};

struct HttpRequest {
  std::string url;
  // Sent as it is, by POST; without one the request is a GET.
  std::optional<std::string> postBody;
  // Where the body of a good answer goes instead of into memory: a place on disk. It is written under
  // another name first, so a broken download leaves nothing there.
  std::string file;
  // Counts as answered with status 0 after this much time without an end (a file: without anything new);
  // 0 waits for ever.
  int64_t timeoutMs = 15000;
  Callback<void(int64_t received, int64_t expected)> onProgress;
  // Called once, on the frame thread.
  Callback<void(const HttpAnswer&)> onDone;
};

// A request under way. Nobody needs to keep it.
class HttpCall : public Object {
 public:
  // It ends without calling back.
  virtual void cancel() = 0;
};

// Web requests over HTTP and HTTPS.
namespace HttpClient {

Ref<HttpCall> send(HttpRequest request);

}  // namespace HttpClient
