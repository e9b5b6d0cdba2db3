#pragma once

#include "foundation/Callback.h"
#include "foundation/Value.h"

// Returns the callback as a value, so that it can be a part of the data that a view gets:
// `{"callback", toFunction(whileAlive([this] { goOn(); }))}`.
inline Value toFunction(Callback<void()> callback) {
  return Value::Function([callback = std::move(callback)](const Value&) {
    callback();
    return Value();
  });
}
