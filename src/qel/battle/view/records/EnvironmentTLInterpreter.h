#pragma once

#include "qel/battle/view/records/TLInterpreter.h"

// Shows the timeline of an environment, which is a rule of the battle ground: hands each of its effects to the timeline
// of the fighter or player whom it hits.
class EnvironmentTLInterpreter : public TLInterpreter {
 public:
  using TLInterpreter::TLInterpreter;

 protected:
  std::span<const Handler> getHandlers() const override;

 private:
  struct ActEfftRecord {
    static constexpr const char* kEvent = "ActEfft";
    Value evts;  // list of [timeline id, event, data]

    template <class Self, class Visitor>
    static void visitFields(Self& self, Visitor&& visit) {
      visit("evts", self.evts);
    }
  };
  void forwardEffects(const ActEfftRecord& record);
};
