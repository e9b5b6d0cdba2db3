#pragma once

// For the .cpp files of this folder.

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <memory>

#include "engine/net/NetworkContext.h"

// Takes in whoever connects to a port, until it is closed.
class SocketAcceptor : public std::enable_shared_from_this<SocketAcceptor> {
 public:
  using Socket = boost::asio::ip::tcp::socket;
  using Handler = Callback<void(Socket&)>;

  static std::shared_ptr<SocketAcceptor> open(int port, bool isPublic, Handler onAccepted);
  SocketAcceptor(int port, bool isPublic, Handler onAccepted);

  int getPort() const { return _acceptor.local_endpoint().port(); }
  void close();

 private:
  void accept();
  void acceptLater();

  boost::asio::ip::tcp::acceptor _acceptor;
  boost::asio::steady_timer _pause;
  Handler _onAccepted;
};
