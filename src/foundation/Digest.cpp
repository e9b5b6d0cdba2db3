/*
 * Wraps OpenSSL and zlib for checksums, hashes, Base64 and random tokens. Hashes, HMACs and tokens
 * are made as raw bytes and pass through `toHex`, so they come out as text twice as long. Failing
 * hash and random calls throw, while undecodable Base64 gives an empty string.
 */
#include "foundation/Digest.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <zlib.h>

#include <stdexcept>
#include <vector>

namespace {

std::string toHex(const unsigned char* bytes, size_t count) {
  constexpr char kDigits[] = "0123456789abcdef";
  std::string text;
  text.reserve(2 * count);
  for (size_t i = 0; i < count; ++i) {
    // The high half of the byte comes first: 0x3f becomes "3f".
    text += kDigits[bytes[i] >> 4];
    text += kDigits[bytes[i] & 15];
  }
  return text;
}

const unsigned char* bytesOf(std::string_view data) { return reinterpret_cast<const unsigned char*>(data.data()); }

std::string digest(std::string_view data, const EVP_MD* kind) {
  unsigned char bytes[EVP_MAX_MD_SIZE];
  unsigned int size = 0;
  if (!EVP_Digest(data.data(), data.size(), bytes, &size, kind, nullptr)) throw std::runtime_error("no digest");
  return toHex(bytes, size);
}

}  // namespace

uint32_t crc32(std::string_view data) { return static_cast<uint32_t>(::crc32_z(0, bytesOf(data), data.size())); }

std::string md5(std::string_view data) { return digest(data, EVP_md5()); }
std::string sha256(std::string_view data) { return digest(data, EVP_sha256()); }

std::string hmacSha256(std::string_view key, std::string_view text) {
  unsigned char code[EVP_MAX_MD_SIZE];
  unsigned int size = 0;
  if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), bytesOf(text), text.size(), code, &size))
    throw std::runtime_error("no HMAC");
  return toHex(code, size);
}

std::string base64Encode(std::string_view data) {
  // Each started group of 3 bytes takes 4 characters, and the extra one is for the zero that
  // OpenSSL writes at the end. For 4 bytes that is 8 + 1, and the resize below cuts the zero off.
  std::string text(4 * ((data.size() + 2) / 3) + 1, '\0');
  int size =
      EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytesOf(data), static_cast<int>(data.size()));
  text.resize(static_cast<size_t>(size));
  return text;
}

std::string base64Decode(std::string_view text) {
  std::string data(text.size() / 4 * 3 + 1, '\0');
  int size =
      EVP_DecodeBlock(reinterpret_cast<unsigned char*>(data.data()), bytesOf(text), static_cast<int>(text.size()));
  if (size < 0) return {};
  // OpenSSL counts padding as decoded zero bytes, so each "=" at the end takes one off: "TQ=="
  // decodes to 3 bytes, of which 1 remains.
  for (size_t i = text.size(); i-- > 0 && text[i] == '=' && size > 0;) --size;
  data.resize(static_cast<size_t>(size));
  return data;
}

std::string randomToken(int bytes) {
  std::vector<unsigned char> buffer(static_cast<size_t>(bytes));
  if (RAND_bytes(buffer.data(), bytes) != 1) throw std::runtime_error("no random bytes");
  return toHex(buffer.data(), buffer.size());
}

bool isSameSecret(std::string_view one, std::string_view other) {
  // Different lengths return at once. For equal ones `CRYPTO_memcmp` goes through all the bytes,
  // where an ordinary comparison could stop at the first difference.
  return one.size() == other.size() && CRYPTO_memcmp(one.data(), other.data(), one.size()) == 0;
}
