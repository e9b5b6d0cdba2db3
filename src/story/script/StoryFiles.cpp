#include "story/script/StoryFiles.h"

#include <algorithm>
#include <filesystem>

#include "engine/files/Files.h"
#include "foundation/Signature.h"
#include "foundation/Split.h"
#include "host/App.h"

namespace story::StoryFiles {
namespace {

constexpr uintmax_t kLargestFile = 1 << 20;
constexpr std::string_view kSignedMark = "// signed ";

}  // namespace

bool staysInFolder(std::string_view path) {
  const auto isBadSign = [](unsigned char sign) { return sign < ' ' || sign == 127 || sign == '\\' || sign == ':'; };
  const auto isBadPart = [](const std::string& part) { return part.empty() || part == "." || part == ".."; };
  return std::ranges::none_of(path, isBadSign) && std::ranges::none_of(split(path, "/"), isBadPart);
}

std::string getDownloadPath(std::string_view relativePath) {
  return Files::getWritablePath() + "stories/" + std::string(relativePath);
}

std::optional<std::string> read(const std::string& path) {
  std::error_code error;
  const uintmax_t size = std::filesystem::file_size(path, error);
  if (error || size > kLargestFile) return {};
  return Files::readText(std::filesystem::absolute(path, error).string());
}

std::optional<std::string> readSigned(const std::string& path) {
  std::optional<std::string> file = read(path);
  const size_t end = file ? file->find('\n') : std::string::npos;
  if (end == std::string::npos || !file->starts_with(kSignedMark)) return {};
  const std::string_view text = *file, signature = text.substr(kSignedMark.size(), end - kSignedMark.size());
  if (!isSignedBy(text.substr(end + 1), signature, app::pkgConfig()["storyPublicKey"].text())) return {};
  return file;
}

std::string sign(std::string_view text, std::string_view secretKey) {
  const std::string signature = signText(text, secretKey);
  return signature.empty() ? "" : std::string(kSignedMark).append(signature).append("\n").append(text);
}

}  // namespace story::StoryFiles
