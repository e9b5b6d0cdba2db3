#include "engine/net/SocketAcceptor.h"

#include "foundation/ErrorTrap.h"

using boost::asio::ip::address_v4;
using boost::asio::ip::tcp;
using Error = boost::system::error_code;

std::shared_ptr<SocketAcceptor> SocketAcceptor::open(int port, bool isPublic, Handler onAccepted) {
  auto acceptor = std::make_shared<SocketAcceptor>(port, isPublic, std::move(onAccepted));
  acceptor->accept();
  return acceptor;
}

SocketAcceptor::SocketAcceptor(int port, bool isPublic, Handler onAccepted)
    : _acceptor(networkContext(), tcp::endpoint(isPublic ? address_v4::any() : address_v4::loopback(),
                                                static_cast<unsigned short>(port))),
      _pause(networkContext()),
      _onAccepted(std::move(onAccepted)) {}

void SocketAcceptor::accept() {
  _acceptor.async_accept([self = shared_from_this()](const Error& error, tcp::socket socket) {
    if (!self->_acceptor.is_open()) return;
    if (error) return self->acceptLater();
    trycall([&] { self->_onAccepted(socket); });
    self->accept();
  });
}

// Too many open files, say: trying again at once would never end.
void SocketAcceptor::acceptLater() {
  _pause.expires_after(std::chrono::seconds(1));
  _pause.async_wait([self = shared_from_this()](const Error& error) {
    if (!error && self->_acceptor.is_open()) self->accept();
  });
}

void SocketAcceptor::close() {
  Error ignored;
  _acceptor.close(ignored);
  _pause.cancel();
  _onAccepted = nullptr;
}
