/*
 * Reads story files, and signs and checks those that are downloaded. A signed file starts with a
 * line that holds the mark, the signature and the time, and the text follows. `sign` writes this
 * form and `takeApart` splits it again, so both must change together. The signature covers path,
 * time and text, so a file that is moved to another path no longer passes.
 */
#include "story/script/StoryFiles.h"

#include <algorithm>
#include <filesystem>

#include "engine/files/Files.h"
#include "foundation/Format.h"
#include "foundation/Signature.h"
#include "foundation/Split.h"
#include "host/App.h"

namespace story::StoryFiles {
namespace {

constexpr uintmax_t kLargestFile = 1 << 20;
constexpr std::string_view kSignedMark = "// signed ";

struct SignedFile {
  std::string_view signature, time, text;
};

// The parts are views into `file`, which must outlive them. In "// signed abc 100" the blank is at
// 13 and the line break at 17, which gives "abc" and "100". `blank >= end` also covers a line
// without a second part.
std::optional<SignedFile> takeApart(std::string_view file) {
  const size_t end = file.find('\n'), blank = file.find(' ', kSignedMark.size());
  if (!file.starts_with(kSignedMark) || end == std::string_view::npos || blank >= end) return {};
  return SignedFile{file.substr(kSignedMark.size(), blank - kSignedMark.size()),
                    file.substr(blank + 1, end - blank - 1), file.substr(end + 1)};
}

// Joins what the signature covers. A path holds no line break, so the parts can't be mistaken for each other.
std::string joinSigned(std::string_view path, std::string_view time, std::string_view text) {
  return std::string(path).append("\n").append(time).append("\n").append(text);
}

}  // namespace

bool staysInFolder(std::string_view path) {
  // The sign is unsigned because bytes above 127 could otherwise be negative and count as control
  // signs.
  const auto isBadSign = [](unsigned char sign) { return sign < ' ' || sign == 127 || sign == '\\' || sign == ':'; };
  // An empty part stands for a slash at the start or end, or two in a row, so absolute paths fail
  // here.
  const auto isBadPart = [](const std::string& part) { return part.empty() || part == "." || part == ".."; };
  return std::ranges::none_of(path, isBadSign) && std::ranges::none_of(split(path, "/"), isBadPart);
}

std::string getDownloadPath(std::string_view relativePath) {
  return Files::getWritablePath() + "stories/" + std::string(relativePath);
}

std::optional<std::string> read(const std::string& path) {
  std::error_code error;
  const uintmax_t size = std::filesystem::file_size(path, error);
  // The size is tested before the text is loaded. Exactly 1048576 bytes still pass.
  if (error || size > kLargestFile) return {};
  return Files::readText(std::filesystem::absolute(path, error).string());
}

std::optional<std::string> readSigned(std::string_view relativePath) {
  std::optional<std::string> file = read(getDownloadPath(relativePath));
  const std::optional<SignedFile> parts = file ? takeApart(*file) : std::nullopt;
  const std::string_view publicKey = app::pkgConfig()["storyPublicKey"].text();
  if (!parts || !isSignedBy(joinSigned(relativePath, parts->time, parts->text), parts->signature, publicKey)) return {};
  // Returns the whole file with its first line, since `getSigningTime` needs the time in it.
  return file;
}

// Doesn't check the signature. A file without a signed first line gives 0.
int64_t getSigningTime(std::string_view file) {
  const std::optional<SignedFile> parts = takeApart(file);
  return parts ? Value(parts->time).asInt() : 0;
}

std::string sign(std::string_view text, std::string_view relativePath, int64_t signedAt, std::string_view secretKey) {
  const std::string time = std::to_string(signedAt);
  const std::string signature = signText(joinSigned(relativePath, time, text), secretKey);
  return signature.empty() ? "" : StringFormat("{}{} {}\n{}", kSignedMark, signature, time, text);
}

}  // namespace story::StoryFiles
