#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

// Whole messages to somebody and back, in their order. The callbacks run on the frame thread; whoever
// sets them keeps the pipe.
class MessagePipe : public Object {
 public:
  Callback<void()> onOpened;
  // The bytes are gone after the call.
  Callback<void(std::string_view)> onMessage;
  // The other side went, or sent what can't be right. Not called after `close`.
  Callback<void(const std::string& reason)> onClosed;

  virtual bool isOpen() const = 0;
  virtual void send(std::string_view message) = 0;
  virtual void close() = 0;
  // The other side has shown who it is, and may say more.
  virtual void trust() {}
};
