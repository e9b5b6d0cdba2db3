#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

// Exchanges whole messages with another program, in the order in which they were sent. The callbacks run on the frame
// thread. The pipe has to be kept by whoever uses it.
class MessagePipe : public Object {
 public:
  Callback<void()> onOpened;
  // Called with the bytes of a message, which are valid only during the call.
  Callback<void(std::string_view)> onMessage;
  // Called when the connection has ended or couldn't be made, perhaps inside `send`. Not called after `close`.
  Callback<void(const std::string& reason)> onClosed;

  virtual bool isOpen() const = 0;
  virtual void send(std::string_view message) = 0;
  virtual void close() = 0;
  // Call it when the other side has proved who it is. A server then accepts longer messages from it.
  virtual void trust() {}
};
