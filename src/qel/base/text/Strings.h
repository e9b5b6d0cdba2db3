#pragma once

#include <concepts>

#include "qel/base/text/TextTemplate.h"

// The texts that the player reads, by key, in the current language: `Strings::get("Mail_Days", {{"day", 3}})`. They lie
// in data/texts/. A text without a translation comes in English. A missing key returns "" and is logged once.
namespace Strings {

std::string get(std::string_view key, std::initializer_list<Value::Entry> parameters = {});
// Like the function above, but takes the parameters as a map. It is a template, so that a call with braces never means
// this one.
template <std::same_as<Value> Map>
std::string get(std::string_view key, const Map& parameters);
bool has(std::string_view key);
TextTemplate newTemplate(std::string_view key);
// Returns the message for a result code of the server. Codes without a text of their own share one that names the code.
std::string find(int resultCode);

}  // namespace Strings
