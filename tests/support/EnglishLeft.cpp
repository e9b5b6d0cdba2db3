#include "tests/support/EnglishLeft.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <set>
#include <string>

#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"

namespace {

constexpr size_t kShortestWord = 3;
// Words that are the same in every language. "Ann" is the player of the tests.
constexpr std::string_view kFair[] = {"Ann", "EXP", "NEW", "QEL", "SSR", "VIP"};

bool holdsEnglish(std::string_view text) {
  const auto isLetter = [](unsigned char c) { return std::isalpha(c) != 0; };
  for (auto begin = text.begin(); (begin = std::find_if(begin, text.end(), isLetter)) != text.end();) {
    const auto end = std::find_if_not(begin, text.end(), isLetter);
    const std::string_view word(begin, end);
    if (word.size() >= kShortestWord && std::ranges::find(kFair, word) == std::end(kFair)) return true;
    begin = end;
  }
  return false;
}

void tellBelow(const Node& node) {
  static std::set<std::string> told;
  if (!node.isVisible()) return;
  std::string text;
  if (auto* label = dynamic_cast<const Text*>(&node)) text = label->getString();
  if (auto* label = dynamic_cast<const RichText*>(&node)) text = label->getPlainText();
  if (holdsEnglish(text) && told.insert(text).second)
    std::fprintf(stderr, "English left: \"%s\" at %s\n", text.c_str(), node.describePath().c_str());
  for (const Ref<Node>& child : node.getChildren()) tellBelow(*child);
}

}  // namespace

void tellEnglishLeft() {
  static const bool isWanted = std::getenv("ENGLISH_LEFT") != nullptr;
  if (!isWanted) return;
  if (Stage::getRunningScene()) tellBelow(*Stage::getRunningScene());
  tellBelow(*Stage::getNotificationNode());
}
