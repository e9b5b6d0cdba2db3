#pragma once

#include <concepts>

#include "qel/base/text/TextTemplate.h"

// What the player reads, by key, in the language in force: `Strings::get("Mail_Days", {{"day", 3}})`.
// The texts lie in data/texts/. A missing key gives an empty text and one line in the log.
namespace Strings {

std::string get(std::string_view key, std::initializer_list<Value::Entry> parameters = {});
// A template, so that braces always mean the entries above.
template <std::same_as<Value> Map>
std::string get(std::string_view key, const Map& parameters);
bool has(std::string_view key);
TextTemplate newTemplate(std::string_view key);
// The message for a result code; codes without a text of their own share one that names the code.
std::string find(int resultCode);

}  // namespace Strings
