#pragma once

// Only for the .cpp files of this folder.

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <memory>
#include <vector>

#include "engine/net/NetworkContext.h"

// Accepts whoever connects to a port, until it is closed. When there are too many connections, the machine that has the
// most of them loses its oldest one. Connections of visitors who aren't trusted yet go first.
class SocketAcceptor : public std::enable_shared_from_this<SocketAcceptor> {
 public:
  using Socket = boost::asio::ip::tcp::socket;
  using Address = boost::asio::ip::address;
  // An accepted connection. The acceptor doesn't keep it alive.
  class Visit {
   public:
    virtual ~Visit() = default;
    // Closes the connection to make room for another. Calls no callback before it returns.
    virtual void dismiss() = 0;

   protected:
    bool isKnown = false;

   private:
    friend class SocketAcceptor;
    Address _from;
  };
  using Handler = Callback<std::shared_ptr<Visit>(Socket&)>;

  static std::shared_ptr<SocketAcceptor> open(int port, bool isPublic, Handler onAccepted);
  SocketAcceptor(int port, bool isPublic, Handler onAccepted);

  int getPort() const { return _acceptor.local_endpoint().port(); }
  void close();

 private:
  void accept();
  void acceptLater();
  void welcome(Socket& socket);
  bool makeRoomFor(const Address& newcomer);

  boost::asio::ip::tcp::acceptor _acceptor;
  boost::asio::steady_timer _pause;
  Handler _onAccepted;
  // The connections in the order in which they were accepted.
  std::vector<std::weak_ptr<Visit>> _visits;
};
