#include "host/Reports.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "foundation/Clock.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "foundation/TimeUtil.h"

namespace {

// The number of reports that `Reports::take` can return, which is more than any test looks at. Older ones are dropped,
// so that a long game doesn't fill the memory.
constexpr size_t kRememberedReports = 200;

Value& recent() {
  static Value instance = Value::list();
  return instance;
}

Value& bugUser() {
  static Value instance;
  return instance;
}

bool isSecret(std::string_view name) {
  std::string word(name);
  std::transform(word.begin(), word.end(), word.begin(), [](unsigned char c) { return std::tolower(c); });
  for (const char* secret : {"token", "password", "passwd", "secret", "gamepass", "sdk_params"})
    if (word.find(secret) != std::string::npos) return true;
  return word == "pass";
}

void report(const char* file, const Value& record) {
  Value clean = withoutSecrets(record);
  recent().add(clean);
  if (recent().size() > kRememberedReports) recent().eraseAt(0);
  if (Files::getWritablePath().empty()) return;
  std::string day = TimeUtil::localDate("%Y-%m-%d", static_cast<int64_t>(Clock::wallSeconds()));
  Files::append(StringFormat("logs/{}-{}.log", file, day), writeJson(clean) + "\n");
}

}  // namespace

Value withoutSecrets(const Value& data) {
  if (data.isList()) {
    Value list = Value::list();
    for (const Value& item : data.items()) list.add(withoutSecrets(item));
    return list;
  }
  if (!data.isMap()) return data;
  Value map = Value::map();
  for (const auto& [name, value] : data.entries()) map.set(name, isSecret(name) ? Value("***") : withoutSecrets(value));
  return map;
}

void Statistics::write(const Value& record) { report("statistics", record); }

void juxBugTracer::reportLuaError(std::string_view line, std::string_view message, std::string_view traceback) {
  report("bugs", Value::map({{"report", line}, {"message", message}, {"traceback", traceback}, {"user", bugUser()}}));
}

void juxBugTracer::setUserId(std::string_view user) { bugUser() = parseJson(user); }

Value Reports::take() { return std::exchange(recent(), Value::list()); }
