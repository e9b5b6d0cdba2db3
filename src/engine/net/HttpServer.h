#pragma once

#include <memory>
#include <string>

#include "foundation/Callback.h"

// A web server in this process. It calls its handler on the frame thread.
class HttpServer : public Object {
 public:
  struct Question {
    std::string method;
    std::string path;
    std::string body;
    // The address of the machine that sent the request.
    std::string from;
  };
  struct Answer {
    int status = 200;
    std::string body;
    std::string contentType = "application/json";
  };

  // Port 0 takes any free port. Only programs on this machine can connect unless `isPublic`. Throws if the port is
  // taken.
  HttpServer(int port, bool isPublic, Callback<Answer(const Question&)> handler);
  ~HttpServer() override;

  int getPort() const;

 private:
  std::shared_ptr<Callback<Answer(const Question&)>> _handler;
  std::shared_ptr<class SocketAcceptor> _acceptor;
};
