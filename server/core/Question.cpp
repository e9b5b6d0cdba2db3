#include "server/core/Question.h"

#include <algorithm>

#include "foundation/Json.h"

Value readQuestion(std::string_view message) {
  constexpr std::ptrdiff_t kMostValues = 40'000;
  const auto beginsValue = [](char letter) { return letter == ',' || letter == '[' || letter == '{'; };
  return std::ranges::count_if(message, beginsValue) > kMostValues ? Value() : parseJson(message);
}
