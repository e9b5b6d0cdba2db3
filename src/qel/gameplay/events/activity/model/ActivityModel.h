#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "foundation/Ref.h"

class BaseActivity;
class BaseActivityMediator;
class Injector;

// The kinds of events, by the `Type` of their rows in "Activity".
namespace ActivityModel {

struct Page {
  Ref<BaseActivityMediator> (*make)();
  std::string_view layout;
};

void addRecord(std::string_view type, Ref<BaseActivity> (*make)(const std::string& id));
void addPage(std::string_view type, std::string_view ui, Page page);

// Nothing for an event of an unknown kind.
Ref<BaseActivity> createRecord(Injector& injector, const std::string& id);
// That for the `UI`, else the kind's own; null when it has none.
const Page* findPage(std::string_view type, std::string_view ui);

}  // namespace ActivityModel

// Brings a kind into the game. It stands in the feature's module file:
//
//   const ActivityKind<FundActivity, FundPageMediator> kFundKind("FUND");
//   const ActivityKind<GoldEggActivity> kEggKind("GOLDEGG");  // the hub shows a poster that leads to its `View`
//
// With a `ui` the page serves only the events that have this `UI`.
template <class Record, class Page = void>
struct ActivityKind {
  explicit ActivityKind(std::string_view type, [[maybe_unused]] std::string_view ui = {}) {
    ActivityModel::addRecord(type, [](const std::string& id) { return Ref<BaseActivity>(make<Record>(id)); });
    if constexpr (!std::is_void_v<Page>)
      ActivityModel::addPage(type, ui, {[] { return Ref<BaseActivityMediator>(make<Page>()); }, Page::kLayout});
  }
};
