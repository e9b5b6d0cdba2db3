#pragma once

#include "foundation/Value.h"

// How the player closed a popup that asked something: the `response` in its close data.
namespace AlertResponse {

inline constexpr const char* kOK = "ok";
inline constexpr const char* kCancel = "cancel";
inline constexpr const char* kClose = "close";

}  // namespace AlertResponse

inline bool isConfirmed(const Value& closeData) { return closeData["response"].text() == AlertResponse::kOK; }
