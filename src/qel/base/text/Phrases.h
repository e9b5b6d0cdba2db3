#pragma once

#include <string>

// Words put together with the marks and gaps of the reader's language. Without a part before it, the next stands alone.
namespace Phrases {

// "Attack +3, Health +5"
std::string list(const std::string& before, const std::string& next);
// "All heroes: Attack +3"
std::string about(const std::string& subject, const std::string& words);
// "Ten draws", "It rings. Listen!"
std::string join(const std::string& before, const std::string& next);

}  // namespace Phrases
