#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

// A free port that stays this test's own: a server may stop and start on it, and no other program
// gets it meanwhile. It is bound but never listens, so the server can bind it too.
class ReservedPort {
 public:
  ReservedPort() : _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    const int yes = 1;
    setsockopt(_socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(_socket, reinterpret_cast<const sockaddr*>(&address), size);
    getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
    _number = ntohs(address.sin_port);
  }
  ~ReservedPort() { close(_socket); }
  ReservedPort(const ReservedPort&) = delete;
  ReservedPort& operator=(const ReservedPort&) = delete;

  int getNumber() const { return _number; }

 private:
  int _socket;
  int _number = 0;
};
