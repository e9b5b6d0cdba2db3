#include <algorithm>
#include <set>
#include <stdexcept>

#include "server/core/Operations.h"

namespace {

int gTopicsEdition = 1;

std::vector<const Operations*>& editTopics() {
  static std::vector<const Operations*> topics = [] {
    std::vector<const Operations*> all;
    for (const Operations* const* topic = kAllOperations; *topic; ++topic) all.push_back(*topic);
    return all;
  }();
  return topics;
}

}  // namespace

std::span<const Operations* const> Topics::getAll() { return editTopics(); }
int Topics::getEdition() { return gTopicsEdition; }

std::vector<const Operations::HookEntry*> Topics::findListeners(const HookName& hook) {
  std::vector<const Operations::HookEntry*> found;
  for (const Operations* topic : getAll())
    for (const Operations::HookEntry& entry : topic->hooks)
      if (entry.hook == &hook) found.push_back(&entry);
  std::ranges::stable_sort(found, {}, &Operations::HookEntry::order);
  return found;
}

void Topics::checkHooks() {
  std::set<std::pair<const HookName*, std::string_view>> taken;
  for (const Operations* topic : getAll())
    for (const Operations::HookEntry& entry : topic->hooks)
      if (entry.hook->keys == HookName::kOneForEachKey && !taken.emplace(entry.hook, entry.key).second)
        throw std::logic_error("two topics of the server register \"" + entry.key + "\" with " + entry.hook->name);
}

Topics::Extra::Extra(Operations operations) : _operations(std::move(operations)) {
  editTopics().push_back(&_operations);
  ++gTopicsEdition;
}

Topics::Extra::~Extra() {
  std::erase(editTopics(), &_operations);
  ++gTopicsEdition;
}
