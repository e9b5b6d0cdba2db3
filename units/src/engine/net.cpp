// Written by CMake.
#include "src/engine/net/HttpClient.cpp"
#include "src/engine/net/HttpServer.cpp"
#include "src/engine/net/MessageConnection.cpp"
#include "src/engine/net/Network.cpp"
#include "src/engine/net/SocketAcceptor.cpp"
#include "src/engine/net/Turn.cpp"
