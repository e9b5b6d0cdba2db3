#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ClubSystem;

// A page that another screen, its host, embeds. The host calls `enterWithData`, in which the page reads its data.
// `refreshView` draws the page.
class ClubPageMediator : public QelAreaViewMediator {
 public:
  // Creates the view with that name and puts it into the node, in place of its children. Tests find it there as "view".
  static ClubPageMediator* embed(BaseViewMediator& host, Node* place, std::string_view viewName);

  virtual void refreshView() = 0;
  // Draws the page if it was opened by itself, without a host.
  void setupUIViewHierarchy(const Value&) override { refreshView(); }

 protected:
  Inject<ClubSystem> _clubSystem{this};
};
