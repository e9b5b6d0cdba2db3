#include "qel/battle/view/behavior/BehaviorNodeFactory.h"

#include "qel/battle/view/behavior/BehaviorNodes.h"

namespace {

using Factory = BehaviorNodeFactory;

template <class Composite>
Ref<BaseBehaviorNode> composite(const Factory& factory, const Value& data) {
  return make<Composite>(BehaviorChildren(factory, data["subActions"]));
}

Ref<BaseBehaviorNode> conditional(const Factory& factory, const Value& data) {
  Ref<BaseBehaviorNode> child = factory.createAction(data["action"]);
  const bool isFailure = !data["failResult"].isOn();
  return child ? make<ConditionalBehaviorNode>(child, data["cond"],
                                               isFailure ? BehaviorResult::Failure : BehaviorResult::Success)
               : nullptr;
}

}  // namespace

BehaviorNodeFactory::BehaviorNodeFactory() {
  addActionCreator("seq", composite<SequenceBehavior>);
  addActionCreator("sel", composite<SelectorBehavior>);
  addActionCreator("parallel_seq", composite<ParallelSequenceBehavior>);
  addActionCreator("parallel_sel", composite<ParallelSelectorBehavior>);
  addActionCreator("repeat_while", [](const Factory& factory, const Value& data) {
    return make<RepeatNode>(factory.createAction(data["action"]), data["cond"]);
  });
  addActionCreator("delay", [](const Factory& factory, const Value& data) {
    Ref<BaseBehaviorNode> child = factory.createAction(data["action"]);
    return make<DelayBehaviorNode>(child ? child : make<EmptyBehaviorNode>(), data["delay"].asNumber());
  });
  addActionCreator("cond", conditional);
  addActionCreator("result_converter", [](const Factory& factory, const Value& data) -> Ref<BaseBehaviorNode> {
    Ref<BaseBehaviorNode> child = factory.createAction(data["action"]);
    return child ? make<ConvertResultNode>(child, data["converter"]) : nullptr;
  });
  addActionCreator("call",
                   [](const Factory&, const Value& data) { return make<CallFuncBehaviorNode>(data["callback"]); });
}

void BehaviorNodeFactory::addActionCreator(std::string_view type, Creator creator) {
  _creators.insert_or_assign(std::string(type), std::move(creator));
}

void BehaviorNodeFactory::extentByActionCreaterMap(const std::map<std::string, Creator, std::less<>>& creators) {
  for (const auto& [type, creator] : creators)
    if (creator) addActionCreator(type, creator);
}

Ref<BaseBehaviorNode> BehaviorNodeFactory::createAction(const Value& configuration) const {
  auto creator = _creators.find(configuration["type"].text());
  return creator == _creators.end() ? nullptr : creator->second(*this, configuration);
}
