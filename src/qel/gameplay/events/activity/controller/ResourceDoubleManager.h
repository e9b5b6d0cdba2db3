#pragma once

#include <initializer_list>
#include <string_view>

#include "foundation/Value.h"
#include "vosk/Command.h"

// The kinds of stages whose drops an event can multiply.
namespace ResourceDoubleActivityEvn {
inline constexpr std::string_view kNormal = "NORMAL", kElite = "ELITE";
}

// Knows which stages' drops are multiplied now.
class ResourceDoubleManager : public Injectable {
 public:
  // Returns the settings of the event that multiplies drops, with the factor `rate`, for the first of these kinds of
  // stages that has such an event now; else `Value()`.
  Value getDoubleResConfigByEvn(std::initializer_list<std::string_view> stageKinds) const;
  void refresh();

 private:
  Value _configByStageKind;
};

// The command that runs at `EVT_RESOURCEDOUBLE_REFRESH`.
class ResourceDoubleRefreshCommond : public Command {
 public:
  void execute(const Event&) override { _manager->refresh(); }

 private:
  Inject<ResourceDoubleManager> _manager{this};
};
