#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "foundation/Callback.h"

struct HttpAnswer {
  // The HTTP status. It is 0 if no whole answer came or its file can't be written, and `problem` says why.
  int status = 0;
  std::string body;
  std::string problem;
};

struct HttpRequest {
  std::string url;
  // The body of a POST request, sent as it is. Without one the request is a GET.
  std::optional<std::string> postBody;
  // A path on disk at which to store the answer's body instead of in `HttpAnswer::body`. The file gets this name only
  // when it is complete, so a broken download leaves nothing there. If the status isn't 200, the body is dropped.
  std::string file;
  // Whether the file may be empty. Otherwise an empty body counts as a failure, and a former file stays as it is.
  bool mayBeEmpty = false;
  // The time after which the request fails if the answer isn't complete, or, with `file`, if nothing new has come. 0
  // waits for ever.
  int64_t timeoutMs = 15000;
  Callback<void(int64_t received, int64_t expected)> onProgress;
  // Called once, on the frame thread, unless the request was cancelled.
  Callback<void(const HttpAnswer&)> onDone;
};

// A request under way. It goes on even if nobody keeps this object.
class HttpCall : public Object {
 public:
  // Ends the request without calling `onDone`.
  virtual void cancel() = 0;
};

// Web requests over HTTP and HTTPS.
namespace HttpClient {

Ref<HttpCall> send(HttpRequest request);

}  // namespace HttpClient
