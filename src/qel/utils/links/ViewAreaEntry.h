#pragma once

#include "qel/utils/links/UrlEntry.h"

// Opens a view. The link says how: `viewType` is "switch", "push" or "popup"; `scene` names the scene in
// which the view lives. All other parameters go to the view.
class ViewAreaEntry : public UrlEntry {
 public:
  // `unlockId` is the feature that must be unlocked, or "". `check` may also look at the link's parameters.
  using Check = LinkAnswer (*)(URLContext& context, const Value& params);
  ViewAreaEntry(std::string_view viewName, std::string_view unlockId, Check check = nullptr)
      : _viewName(viewName), _unlockId(unlockId), _check(check) {}

  LinkAnswer checkEnabled(URLContext& context, const Value& params) const override;
  void response(URLContext& context, const Value& params, const Value& extraData = {}) override;

 private:
  void gotoView(URLContext& context, const Value& params, Value data) const;
  std::string _viewName, _unlockId;
  Check _check;
};
