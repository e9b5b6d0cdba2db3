#pragma once

#include <map>
#include <string>

#include "qel/battle/view/behavior/BehaviorNode.h"

// Builds behaviour trees from configurations such as {`type` "seq", `subActions` [...]}. The owner of a factory can add
// more types, as the battle ground does with "move" and "anim".
class BehaviorNodeFactory {
 public:
  using Creator = Callback<Ref<BaseBehaviorNode>(const BehaviorNodeFactory&, const Value& configuration)>;

  BehaviorNodeFactory();
  // Adds a type, or replaces an older one of the same name.
  void addActionCreator(std::string_view type, Creator creator);
  // Adds all types of the map. Entries without a function are left out.
  void extentByActionCreaterMap(const std::map<std::string, Creator, std::less<>>& creators);
  // Returns null if the configuration is missing, or if its type is unknown. Some types also need an `action` that can
  // be built.
  Ref<BaseBehaviorNode> createAction(const Value& configuration) const;

 private:
  std::map<std::string, Creator, std::less<>> _creators;
};
