#pragma once

// Systems whose start after the login has a fixed place, in this order. All others follow them, and need no
// line here.
enum class LoginTurn {
  kSetting = -8,
  kPoster,
  kNews,
  kClub,
  kChat,
  kMail,
  kActivity,
  kStage,
  kAnyOther,
};
static_assert(LoginTurn::kAnyOther == LoginTurn{});
