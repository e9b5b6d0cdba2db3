#pragma once

#include "foundation/Callback.h"
#include "foundation/Value.h"

// A callback as a part of entry data: `{"callback", toFunction(whileAlive([this] { goOn(); }))}`.
inline Value toFunction(Callback<void()> callback) {
  return Value::Function([callback = std::move(callback)](const Value&) {
    callback();
    return Value();
  });
}
