#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// One way to grow stronger, from the table "BeStrongerMaster".
class BeStrong {
 public:
  explicit BeStrong(const Value& record) : _record(record) {}

  std::string getId() const { return _record["Id"].asText(); }
  std::string_view getType() const { return _record["Type"].text(); }
  int getOrder() const { return _record["Order"].asInt32(); }
  std::string getName() const;
  std::string getDesc() const;
  std::string getIcon() const { return _record["Icon"].asText(); }
  std::string getUrl() const { return _record["URL"].asText(); }
  // Returns the condition under which the entry is shown.
  const Value& getCondition() const { return _record["Condition"]; }

 private:
  Value _record;
};

// All ways to grow stronger, and all recommendations, both sorted by their `Order`.
class BeStrongManager : public Object {
 public:
  BeStrongManager();

  const std::vector<BeStrong>& getBeStrongs() const { return _ways; }
  const std::vector<BeStrong>& getBeStrongsRecommend() const { return _recommendations; }

 private:
  std::vector<BeStrong> _ways, _recommendations;
};
