#pragma once

#include <algorithm>

#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event in which heroes with certain tags fight with a buff.
class HeroBuffActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;

  const Value& getHeroTags() const { return getActivityConfig()["heroTags"]; }
  const Value& getBuffShow() const { return getActivityConfig()["buffShow"]; }
  const Value& getEnvTypes() const { return getActivityConfig()["effectRange"]; }
  bool isEvnMatched(std::string_view env) const {
    return std::ranges::count(getEnvTypes().items(), env, &Value::text) > 0;
  }
  // Descriptions of the heroes that get the buff, and of what it does.
  std::string getTargetStr() const { return Strings::get(getActivityConfig()["heroTagsDesc"].text()); }
  std::string getEffectStr() const { return Strings::get(getActivityConfig()["buffDesc"].text()); }
};
