/*
 * Joins two texts through a template in the player's language, so each language sets its own order
 * and punctuation.
 */
#include "qel/base/text/Phrases.h"

#include "qel/base/text/Strings.h"

namespace {

std::string combine(std::string_view key, const std::string& before, const std::string& next) {
  // Callers can build up a list from an empty text without a leading separator.
  return before.empty() ? next : Strings::get(key, {{"before", before}, {"next", next}});
}

}  // namespace

std::string Phrases::list(const std::string& before, const std::string& next) {
  return combine("Phrase_List", before, next);
}

std::string Phrases::about(const std::string& subject, const std::string& words) {
  return combine("Phrase_About", subject, words);
}

std::string Phrases::join(const std::string& before, const std::string& next) {
  return combine("Phrase_Join", before, next);
}
