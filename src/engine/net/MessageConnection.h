#pragma once

#include <memory>

#include "engine/net/MessagePipe.h"

// A pipe over TCP: each message goes as its length in 4 bytes, highest first, and then its bytes.
class MessageConnection : public MessagePipe {
 public:
  static constexpr size_t kLongestMessage = 8 * 1024 * 1024;

  // To a server, by name or number. Doesn't wait: `onOpened` or `onClosed` tells how it went.
  static Ref<MessageConnection> connect(const std::string& address, int port);

  bool isOpen() const override;
  bool isFromThisMachine() const;
  void send(std::string_view message) override;
  void close() override;
  void trust() override;

 private:
  friend class MessageListener;
  class Socket;

  explicit MessageConnection(std::shared_ptr<Socket> socket);
  ~MessageConnection() override;

  std::shared_ptr<Socket> _socket;
};

// Waits for others to connect. Until a visitor is trusted, he may say little, and is the first to go when there are too
// many.
class MessageListener : public Object {
 public:
  // Port 0 takes any free one. Only programs on this machine can connect unless `isPublic`.
  // Throws when the port is taken.
  MessageListener(int port, bool isPublic, Callback<void(const Ref<MessageConnection>&)> onAccepted);
  ~MessageListener() override;

  int getPort() const;

 private:
  std::shared_ptr<class SocketAcceptor> _acceptor;
};
