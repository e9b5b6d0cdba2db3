#pragma once

#include "qel/battle/core/basics/Name.h"
#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/basics/StateVisitor.h"

// The statuses of a unit. Several effects can give the same status, which lasts until the last of them has ended.
class StatusComponent {
 public:
  // Both return how many effects give the status now.
  int addStatus(Name status);
  int removeStatus(Name status);
  void clearStatus() { _held.clear(); }

  bool hasStatus(Name status) const { return countOf(status) > 0; }
  int countOf(Name status) const {
    for (const Held& held : _held)
      if (held.status == status) return held.count;
    return 0;
  }

  void visitState(StateVisitor& visit) const {
    for (auto& held : _held) visit(held.status.text().data(), held.count);
  }

 private:
  struct Held {
    Name status;
    int count;
  };
  SmallList<Held, 8> _held;
};
