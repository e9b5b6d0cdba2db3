#pragma once

#include <algorithm>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The canteen: several meals a day, each of which gives energy.
class FreeStaminaActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "FREESTAMINA";
  // A warm meal is free, a cold one costs diamonds.
  enum class MealState { kCooking, kWarm, kCold, kEaten };

  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override {
    BaseActivity::synchronize(data);
    if (data.has("meals")) _meals = data["meals"];
  }
  bool hasRedPointAt(int64_t seconds) const override {
    return std::ranges::any_of(_meals.items(),
                               [&](const Value& meal) { return getState(meal, seconds) == MealState::kWarm; });
  }

  // Returns today's meals, each as {`startTime`, `endTime`, `isTaken`}. `getMenu` returns {`name`, `picture`} in the
  // same order.
  const Value& getMeals() const { return _meals; }
  const Value& getMenu() const { return getActivityConfig()["menu"]; }
  static MealState getState(const Value& meal, int64_t seconds) {
    if (meal["isTaken"].isOn()) return MealState::kEaten;
    if (seconds < meal["startTime"].asInt()) return MealState::kCooking;
    return seconds < meal["endTime"].asInt() ? MealState::kWarm : MealState::kCold;
  }
  int64_t getPowerAmount() const { return getActivityConfig()["power"].asInt(); }
  int64_t getCostNum() const { return getActivityConfig()["cost"].asInt(); }

 private:
  Value _meals;
};
