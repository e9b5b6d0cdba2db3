#pragma once

#include "qel/battle/core/basics/Name.h"
#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/basics/StateVisitor.h"

// How many effects hold each status on a unit. A status lasts while one does.
class StatusComponent {
 public:
  // Both give how many hold it now.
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
