#pragma once

#include <optional>
#include <string>
#include <string_view>

// Story files on disk. A downloaded one counts only with our signature: its first line is "// signed " and an
// Ed25519 signature of the rest, to be checked with "storyPublicKey" of the package's settings.
namespace story::StoryFiles {

// Whether a relative path from outside means a file inside its folder, on every system.
bool staysInFolder(std::string_view path);
std::string getDownloadPath(std::string_view relativePath);

// Nothing for a file that is missing or larger than 1 MB.
std::optional<std::string> read(const std::string& path);
// Nor for one without a valid signature.
std::optional<std::string> readSigned(const std::string& path);

// The text with its first line in front; empty when the key is none.
std::string sign(std::string_view text, std::string_view secretKey);

}  // namespace story::StoryFiles
