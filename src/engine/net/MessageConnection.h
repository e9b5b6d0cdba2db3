#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "foundation/Callback.h"

// Whole messages over TCP: each goes as its length in 4 bytes, highest first, and then its bytes.
// The callbacks run on the frame thread; whoever sets them keeps the connection.
class MessageConnection : public Object {
 public:
  static constexpr size_t kLongestMessage = 8 * 1024 * 1024;

  // To a server, by name or number. Doesn't wait: `onOpened` or `onClosed` tells how it went.
  static Ref<MessageConnection> connect(const std::string& address, int port);

  Callback<void()> onOpened;
  // The bytes are gone after the call.
  Callback<void(std::string_view)> onMessage;
  // The other side went, or sent what can't be right. Not called after `close`.
  Callback<void(const std::string& reason)> onClosed;

  bool isOpen() const;
  void send(std::string_view message);
  void close();

 private:
  friend class MessageListener;
  class Socket;

  explicit MessageConnection(std::shared_ptr<Socket> socket);
  ~MessageConnection() override;

  std::shared_ptr<Socket> _socket;
};

// Waits for others to connect.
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
