#pragma once

#include <initializer_list>
#include <string_view>

#include "foundation/Value.h"
#include "vosk/Command.h"

// The kinds of stages whose drops an event can multiply.
namespace ResourceDoubleActivityEvn {
inline constexpr std::string_view kNormal = "NORMAL", kElite = "ELITE";
}

// Knows where drops are multiplied just now.
class ResourceDoubleManager : public Injectable {
 public:
  // The event's settings, with `rate`, for the first of these kinds that has any; else nothing.
  Value getDoubleResConfigByEvn(std::initializer_list<std::string_view> stageKinds) const;
  void refresh();

 private:
  Value _configByStageKind;
};

// Runs at `EVT_RESOURCEDOUBLE_REFRESH`.
class ResourceDoubleRefreshCommond : public Command {
 public:
  void execute(const Event&) override { _manager->refresh(); }

 private:
  Inject<ResourceDoubleManager> _manager{this};
};
