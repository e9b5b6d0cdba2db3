#include "engine/net/SocketAcceptor.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "foundation/ErrorTrap.h"
#include "foundation/Format.h"

using boost::asio::ip::address_v4;
using boost::asio::ip::tcp;
using Error = boost::system::error_code;

namespace {

// The most connections of a port, and the most of visitors who aren't trusted yet. A program may usually have 1024
// files open, and a game server listens at three ports.
constexpr size_t kMostVisits = 250, kMostStrangers = 100;

tcp::acceptor listenAt(int port, bool isPublic) {
  try {
    return {networkContext(),
            tcp::endpoint(isPublic ? address_v4::any() : address_v4::loopback(), static_cast<unsigned short>(port))};
  } catch (const boost::system::system_error& error) {
    throw std::runtime_error(StringFormat("Port {} can't be opened ({}).", port, error.code().message()));
  }
}

}  // namespace

std::shared_ptr<SocketAcceptor> SocketAcceptor::open(int port, bool isPublic, Handler onAccepted) {
  auto acceptor = std::make_shared<SocketAcceptor>(port, isPublic, std::move(onAccepted));
  acceptor->accept();
  return acceptor;
}

SocketAcceptor::SocketAcceptor(int port, bool isPublic, Handler onAccepted)
    : _acceptor(listenAt(port, isPublic)), _pause(networkContext()), _onAccepted(std::move(onAccepted)) {}

void SocketAcceptor::accept() {
  _acceptor.async_accept([self = shared_from_this()](const Error& error, tcp::socket socket) {
    if (!self->_acceptor.is_open()) return;
    if (error) return self->acceptLater();
    trycall([&] { self->welcome(socket); });
    self->accept();
  });
}

void SocketAcceptor::welcome(Socket& socket) {
  Error isGone;
  const tcp::endpoint peer = socket.remote_endpoint(isGone);
  if (isGone || !makeRoomFor(peer.address())) return;
  const std::shared_ptr<Visit> visit = _onAccepted(socket);
  visit->_from = peer.address();
  _visits.push_back(visit);
}

// Closes another connection if there are too many. Returns false if the newcomer has to be turned away instead.
bool SocketAcceptor::makeRoomFor(const Address& newcomer) {
  std::erase_if(_visits, [](const std::weak_ptr<Visit>& visit) { return visit.expired(); });
  std::vector<std::shared_ptr<Visit>> all, strangers;
  for (const std::weak_ptr<Visit>& visit : _visits) all.push_back(visit.lock());
  std::ranges::copy_if(all, std::back_inserter(strangers), [](const auto& visit) { return !visit->isKnown; });
  if (strangers.size() < kMostStrangers && all.size() < kMostVisits) return true;

  const auto& candidates = strangers.empty() ? all : strangers;
  std::map<Address, int> crowds;
  for (const std::shared_ptr<Visit>& visit : candidates) ++crowds[visit->_from];
  const auto leaving =
      std::ranges::max_element(candidates, {}, [&](const auto& visit) { return crowds[visit->_from]; });
  // If all visitors are trusted, one loses the connection only to a machine that has fewer connections, even with the
  // new one.
  if (strangers.empty() && crowds[(*leaving)->_from] <= crowds[newcomer] + 1) return false;
  (*leaving)->dismiss();
  std::erase_if(_visits, [&](const std::weak_ptr<Visit>& visit) { return visit.lock() == *leaving; });
  return true;
}

// Waits a second, since a failure such as too many open files would come again at once.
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
