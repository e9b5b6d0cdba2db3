/*
 * Holds the registry that turns an event's `Type` into a record object and a page. `ActivityKind`
 * fills it at startup, and lookups read it afterwards.
 */
#include "qel/gameplay/events/activity/model/ActivityModel.h"

#include <map>
#include <stdexcept>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/rules/ActivityRules.h"
#include "vosk/Injector.h"

namespace {

struct KnownKind {
  Ref<BaseActivity> (*makeRecord)(const std::string&) = nullptr;
  // The keys are views and copy no text, so the strings passed at registration must outlive the
  // registry.
  std::map<std::string_view, ActivityModel::Page> pagesByUI;
};

std::map<std::string_view, KnownKind>& knownKinds() {
  // Created at first use, so it exists even when constants in other files register before this
  // file's statics are initialized.
  static std::map<std::string_view, KnownKind> kinds;
  return kinds;
}

}  // namespace

void ActivityModel::addRecord(std::string_view type, Ref<BaseActivity> (*make)(const std::string&)) {
  knownKinds()[type].makeRecord = make;
}

void ActivityModel::addPage(std::string_view type, std::string_view ui, Page page) {
  // `emplace` never overwrites, so a second page for the same type and `ui` is reported instead of
  // being lost.
  if (!knownKinds()[type].pagesByUI.emplace(ui, page).second)
    throw std::logic_error("two pages for the events of type " + std::string(type));
}

Ref<BaseActivity> ActivityModel::createRecord(Injector& injector, const std::string& id) {
  const Value& config = ConfigReader::getRecordById("Activity", ActivityRules::getRealId(id));
  const auto kind = knownKinds().find(config["Type"].text());
  if (kind == knownKinds().end()) return {};
  Ref<BaseActivity> record = kind->second.makeRecord(id);
  // Done before the record is returned, so its injected members are set when the first data
  // arrive.
  injector.injectInto(record.get());
  return record;
}

const ActivityModel::Page* ActivityModel::findPage(std::string_view type, std::string_view ui) {
  const auto kind = knownKinds().find(type);
  if (kind == knownKinds().end()) return nullptr;
  const auto& pages = kind->second.pagesByUI;
  const auto page = pages.find(pages.contains(ui) ? ui : "");
  return page == pages.end() ? nullptr : &page->second;
}
