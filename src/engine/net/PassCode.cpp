#include "engine/net/PassCode.h"

#include <cctype>

#include "foundation/Digest.h"

namespace {

// The letters of a code, without those that can be mistaken for another one.
constexpr std::string_view kLetters = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";
constexpr size_t kHalf = 5;

char readLetter(char typed) {
  const char letter = static_cast<char>(std::toupper(static_cast<unsigned char>(typed)));
  if (letter == 'O') return '0';
  return letter == 'I' || letter == 'L' ? '1' : letter;
}

}  // namespace

std::string PassCode::make(std::string_view passDigest) {
  const std::string digest = sha256(passDigest);
  std::string code;
  for (size_t i = 0; i < 2 * kHalf; ++i) {
    if (i == kHalf) code += '-';
    code += kLetters[std::stoul(digest.substr(2 * i, 2), nullptr, 16) % kLetters.size()];
  }
  return code;
}

std::string PassCode::read(std::string_view typed) {
  std::string code;
  for (const char one : typed) {
    if (one == '-' || std::isspace(static_cast<unsigned char>(one))) continue;
    if (code.size() == kHalf) code += '-';
    code += readLetter(one);
    if (kLetters.find(code.back()) == kLetters.npos) return {};
  }
  return code.size() == 2 * kHalf + 1 ? code : "";
}
