#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ClubSystem;

// A full screen that another embeds: it reads in `enterWithData`, and draws when its host says so.
class ClubPageMediator : public QelAreaViewMediator {
 public:
  // Makes the view of that name, in place of what the node holds; tests find it there as "view".
  static ClubPageMediator* embed(BaseViewMediator& host, Node* place, std::string_view viewName);

  virtual void refreshView() = 0;
  // Opened by itself, it has no host to ask for that.
  void setupUIViewHierarchy(const Value&) override { refreshView(); }

 protected:
  Inject<ClubSystem> _clubSystem{this};
};
