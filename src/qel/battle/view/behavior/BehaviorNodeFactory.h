#pragma once

#include <map>
#include <string>

#include "qel/battle/view/behavior/BehaviorNode.h"

// Builds behaviour trees from their configurations: {`type` "seq", `subActions` [...]}. Types that a record
// doesn't need to know are added by whoever runs the trees.
class BehaviorNodeFactory {
 public:
  using Creator = Callback<Ref<BaseBehaviorNode>(const BehaviorNodeFactory&, const Value& configuration)>;

  BehaviorNodeFactory();
  // In place of an older one of the type.
  void addActionCreator(std::string_view type, Creator creator);
  // Entries without a function are passed over.
  void extentByActionCreaterMap(const std::map<std::string, Creator, std::less<>>& creators);
  // Nothing for a missing configuration or an unknown type.
  Ref<BaseBehaviorNode> createAction(const Value& configuration) const;

 private:
  std::map<std::string, Creator, std::less<>> _creators;
};
