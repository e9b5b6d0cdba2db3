/*
 * Escapes and unescapes text for URLs, and splits a URL into scheme, path and query. The query is
 * cut at its raw "&" and "=" first and decoded after, so an escaped "%26" stays inside its value.
 */
#include "foundation/Url.h"

#include <cctype>
#include <charconv>

std::string urlEncode(std::string_view text) {
  constexpr char kDigits[] = "0123456789ABCDEF";
  std::string result;
  for (char c : text) {
    auto byte = static_cast<unsigned char>(c);
    if (std::isalnum(byte) || c == '-' || c == '_' || c == '.' || c == '~') {
      result += c;
    } else {
      result += '%';
      // The high four bits come first: a space, 0x20, becomes "%20".
      result += kDigits[byte >> 4];
      result += kDigits[byte & 15];
    }
  }
  return result;
}

std::string urlDecode(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    unsigned code = 0;
    // Both digits must be readable, so "%4x" stays as it is.
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(&text[i + 1], &text[i + 1] + 2, code, 16).ptr == &text[i + 1] + 2) {
      result += static_cast<char>(code);
      i += 2;
    } else {
      result += text[i] == '+' ? ' ' : text[i];
    }
  }
  return result;
}

Url parseUrl(std::string_view text) {
  Url url;
  if (size_t end = text.find("://"); end != text.npos) {
    url.scheme = text.substr(0, end);
    text.remove_prefix(end + 3);
  }
  size_t question = text.find('?');
  url.path = text.substr(0, question);
  if (question == text.npos) return url;
  text.remove_prefix(question + 1);
  while (!text.empty()) {
    std::string_view pair = text.substr(0, text.find('&'));
    // The last pair has no "&" behind it, hence the limit.
    text.remove_prefix(std::min(text.size(), pair.size() + 1));
    size_t equals = pair.find('=');
    if (pair.empty()) continue;
    url.query.set(urlDecode(pair.substr(0, equals)), equals == pair.npos ? "" : urlDecode(pair.substr(equals + 1)));
  }
  return url;
}
