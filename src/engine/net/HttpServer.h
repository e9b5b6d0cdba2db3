#pragma once

#include <memory>
#include <string>

#include "foundation/Callback.h"

// Answers web requests in this process, on the frame thread.
class HttpServer : public Object {
 public:
  struct Question {
    std::string method;
    std::string path;
    std::string body;
    // The asking machine's address.
    std::string from;
  };
  struct Answer {
    int status = 200;
    std::string body;
    std::string contentType = "application/json";
  };

  // As for MessageListener.
  HttpServer(int port, bool isPublic, Callback<Answer(const Question&)> handler);
  ~HttpServer() override;

  int getPort() const;

 private:
  std::shared_ptr<Callback<Answer(const Question&)>> _handler;
  std::shared_ptr<class SocketAcceptor> _acceptor;
};
