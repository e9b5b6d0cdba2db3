#include "qel/gameplay/lobby/heroPoster/HeroPoster.h"

namespace {

void mergePoster(Value& record, const Value& diff) {
  for (const auto& [key, value] : diff.entries())
    if (key == "unset")
      for (const Value& gone : value.items()) record.erase(gone.text());
    else if (value.isMap())
      mergePoster(record.edit(key), value);
    else
      record.set(key, value);
}

}  // namespace

void HeroPoster::synchronize(const Value& data) { mergePoster(_record, data); }
