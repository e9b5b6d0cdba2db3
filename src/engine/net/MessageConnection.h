#pragma once

#include <memory>

#include "engine/net/MessagePipe.h"

// A pipe over TCP. Each message is sent as its length in 4 bytes, highest first, and then its bytes.
class MessageConnection : public MessagePipe {
 public:
  static constexpr size_t kLongestMessage = 8 * 1024 * 1024;

  // Connects to a server, given by its name or numeric address. Doesn't wait: `onOpened` or `onClosed` is called later.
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

// Accepts connections at a port. Visitors who aren't trusted yet (see `MessagePipe::trust`) may send only short
// messages, and are the first to be cut off when there are too many connections.
class MessageListener : public Object {
 public:
  // Port 0 takes any free port. Only programs on this machine can connect unless `isPublic`. Throws if the port is
  // taken. `onAccepted` has to keep the connection, which closes when the last reference to it goes.
  MessageListener(int port, bool isPublic, Callback<void(const Ref<MessageConnection>&)> onAccepted);
  ~MessageListener() override;

  int getPort() const;

 private:
  std::shared_ptr<class SocketAcceptor> _acceptor;
};
