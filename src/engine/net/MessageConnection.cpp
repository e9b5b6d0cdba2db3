#include "engine/net/MessageConnection.h"

#include <array>
#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>

#include "engine/net/SocketAcceptor.h"
#include "foundation/ErrorTrap.h"

using boost::asio::ip::tcp;
using Error = boost::system::error_code;

namespace {

constexpr size_t kHeadSize = 4;
// Whoever doesn't read what we send him is cut off at this much.
constexpr size_t kMostUnsent = 4 * MessageConnection::kLongestMessage;

size_t readLength(const char* head) {
  size_t length = 0;
  for (size_t i = 0; i < kHeadSize; ++i) length = length << 8 | static_cast<unsigned char>(head[i]);
  return length;
}

}  // namespace

// Lives as long as an operation of its socket is under way; the connection may be gone by then.
class MessageConnection::Socket : public std::enable_shared_from_this<Socket> {
 public:
  explicit Socket(tcp::socket socket) : _socket(std::move(socket)), _resolver(networkContext()) {}

  void connect(const std::string& address, int port) {
    auto self = shared_from_this();
    const auto onConnected = [self](const Error& problem, const auto&...) {
      if (problem || self->_isClosed) return self->fail(problem.message());
      self->begin();
      self->tell([](MessageConnection& owner) { owner.onOpened(); });
    };
    // A number needn't wait for the thread that looks up names.
    Error isName;
    const auto number = boost::asio::ip::make_address(address, isName);
    if (!isName && port > 0 && port <= UINT16_MAX)
      return _socket.async_connect({number, static_cast<uint16_t>(port)}, onConnected);
    _resolver.async_resolve(address, std::to_string(port), [self, onConnected](const Error& error, const auto& places) {
      if (error || self->_isClosed) return self->fail(error.message());
      boost::asio::async_connect(self->_socket, places, onConnected);
    });
  }

  void begin() {
    if (_isClosed) return;
    Error ignored;
    _socket.set_option(tcp::no_delay(true), ignored);
    _socket.non_blocking(true, ignored);
    _isOpen = true;
    read();
  }

  void send(std::string_view message) {
    if (!_isOpen) return;
    if (message.size() > kLongestMessage) return fail("a message of " + std::to_string(message.size()) + " bytes");
    std::array<char, kHeadSize> head;
    for (size_t i = 0; i < kHeadSize; ++i) head[i] = static_cast<char>(message.size() >> 8 * (kHeadSize - 1 - i));
    _unsent.append(head.data(), head.size()).append(message);
    if (_unsent.size() > kMostUnsent) return fail("the other side doesn't read");
    if (!_isWriting) write();
  }

  void close() {
    _owner = nullptr;
    shut();
  }

  bool isOpen() const { return _isOpen; }
  bool isFromThisMachine() const {
    Error error;
    const tcp::endpoint peer = _socket.remote_endpoint(error);
    return !error && peer.address().is_loopback();
  }
  void setOwner(MessageConnection* owner) { _owner = owner; }

 private:
  // At once as far as it goes, so that a message leaves in the frame that sent it.
  void write() {
    Error error;
    size_t written = _socket.write_some(boost::asio::buffer(_unsent), error);
    _unsent.erase(0, written);
    if (error && error != boost::asio::error::would_block) return failLater(error.message());
    if (_unsent.empty()) return;
    _isWriting = true;
    _socket.async_wait(tcp::socket::wait_write, [self = shared_from_this()](const Error& problem) {
      self->_isWriting = false;
      if (self->_isClosed) return;
      if (problem) return self->fail(problem.message());
      self->write();
    });
  }

  void read() {
    _socket.async_read_some(boost::asio::buffer(_chunk), [self = shared_from_this()](const Error& error, size_t count) {
      if (self->_isClosed) return;
      if (error) return self->fail(error.message());
      self->_received.append(self->_chunk.data(), count);
      if (self->handleMessages()) self->read();
    });
  }

  bool handleMessages() {
    size_t at = 0;
    while (!_isClosed && _received.size() - at >= kHeadSize) {
      size_t length = readLength(&_received[at]);
      if (length > kLongestMessage) {
        fail("a message of " + std::to_string(length) + " bytes");
        return false;
      }
      if (_received.size() - at - kHeadSize < length) break;
      std::string_view message(&_received[at] + kHeadSize, length);
      at += kHeadSize + length;
      tell([&](MessageConnection& owner) { owner.onMessage(message); });
    }
    _received.erase(0, at);
    return !_isClosed;
  }

  void tell(const Callback<void(MessageConnection&)>& what) {
    if (!_owner) return;
    Ref<MessageConnection> keep(_owner);
    trycall([&] { what(*keep); });
  }

  // Not inside the caller's `send`.
  void failLater(const std::string& reason) {
    _isOpen = false;
    boost::asio::post(_socket.get_executor(), [self = shared_from_this(), reason] { self->fail(reason); });
  }

  void fail(const std::string& reason) {
    if (_isClosed) return;
    shut();
    tell([&](MessageConnection& owner) { owner.onClosed(reason); });
  }

  void shut() {
    _isOpen = false;
    _isClosed = true;
    Error ignored;
    _resolver.cancel();
    _socket.shutdown(tcp::socket::shutdown_send, ignored);
    _socket.close(ignored);
  }

  tcp::socket _socket;
  tcp::resolver _resolver;
  MessageConnection* _owner = nullptr;
  std::array<char, 64 * 1024> _chunk;
  std::string _received;
  std::string _unsent;
  bool _isOpen = false;
  bool _isClosed = false;
  bool _isWriting = false;
};

MessageConnection::MessageConnection(std::shared_ptr<Socket> socket) : _socket(std::move(socket)) {
  _socket->setOwner(this);
}

MessageConnection::~MessageConnection() { close(); }

Ref<MessageConnection> MessageConnection::connect(const std::string& address, int port) {
  auto socket = std::make_shared<Socket>(tcp::socket(networkContext()));
  auto connection = Ref<MessageConnection>::adopt(new MessageConnection(socket));
  socket->connect(address, port);
  return connection;
}

bool MessageConnection::isOpen() const { return _socket->isOpen(); }
bool MessageConnection::isFromThisMachine() const { return _socket->isFromThisMachine(); }
void MessageConnection::send(std::string_view message) { _socket->send(message); }
void MessageConnection::close() { _socket->close(); }

MessageListener::MessageListener(int port, bool isPublic, Callback<void(const Ref<MessageConnection>&)> onAccepted)
    : _acceptor(SocketAcceptor::open(port, isPublic, [onAccepted](tcp::socket& socket) {
        auto inner = std::make_shared<MessageConnection::Socket>(std::move(socket));
        onAccepted(Ref<MessageConnection>::adopt(new MessageConnection(inner)));
        inner->begin();
      })) {}

MessageListener::~MessageListener() { _acceptor->close(); }

int MessageListener::getPort() const { return _acceptor->getPort(); }
