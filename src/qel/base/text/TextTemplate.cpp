#include "qel/base/text/TextTemplate.h"

namespace {

Value findValue(std::string_view name, const Value& values, const Value& more) {
  size_t colon = name.find(':');
  if (colon == name.npos) return values[name] ? values[name] : more[name];
  const Value::Function& function = more[name.substr(0, colon)].asFunction();
  return function(values[name.substr(colon + 1)]);
}

}  // namespace

std::string TextTemplate::stringify(const Value& values, const Value& more) const {
  std::string result;
  std::string_view rest = _text;
  for (size_t begin; (begin = rest.find("${")) != rest.npos;) {
    size_t end = rest.find('}', begin);
    if (end == rest.npos) break;
    result += rest.substr(0, begin);
    Value value = findValue(rest.substr(begin + 2, end - begin - 2), values, more);
    if (value)
      result += value.asText();
    else
      result += rest.substr(begin, end + 1 - begin);
    rest.remove_prefix(end + 1);
  }
  return result.append(rest);
}
