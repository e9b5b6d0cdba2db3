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

// Returns null for an event of an unknown kind.
Ref<BaseActivity> createRecord(Injector& injector, const std::string& id);
// Returns the page for events with that `UI`, else the kind's general page; null if there is neither.
const Page* findPage(std::string_view type, std::string_view ui);

}  // namespace ActivityModel

// Adds a kind of event to the game. It stands in the feature's module file:
//
//   const ActivityKind<FundActivity, FundPageMediator> kFundKind("FUND");
//   const ActivityKind<GoldEggActivity> kEggKind("GOLDEGG");  // the hub shows a poster that leads to its `View`
//
// If `ui` is given, the page is only used for events with this `UI`.
template <class Record, class Page = void>
struct ActivityKind {
  explicit ActivityKind(std::string_view type, [[maybe_unused]] std::string_view ui = {}) {
    ActivityModel::addRecord(type, [](const std::string& id) { return Ref<BaseActivity>(make<Record>(id)); });
    if constexpr (!std::is_void_v<Page>)
      ActivityModel::addPage(type, ui, {[] { return Ref<BaseActivityMediator>(make<Page>()); }, Page::kLayout});
  }
};
