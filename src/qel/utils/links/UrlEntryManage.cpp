/*
 * Turns the text of a link into an action. `openUrl` hands web addresses to the app; for others it
 * parses the view's name and parameters, asks the entry whether the player may enter, and then
 * runs it or shows the reason. Modules can register a check or an entrance function for a view
 * beforehand. The check is put into the entry when the link is resolved, while the entrance
 * function is looked up separately through `getTryEnter`.
 */
#include "qel/utils/links/UrlEntryManage.h"

#include <algorithm>
#include <map>

#include "host/App.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/links/ViewAreaEntry.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injectable.h"
#include "vosk/ModuleRecord.h"

namespace UrlEntryManage {
namespace {

constexpr std::string_view kScheme = "view://";

std::string_view trim(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n\v\f";
  size_t first = text.find_first_not_of(kBlanks);
  return first == std::string_view::npos ? std::string_view()
                                         : text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

// The view's name ends at the first other character, such as the "?" or "&" before the parameters.
bool isNameLetter(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
         std::string_view("_-./").find(c) != std::string_view::npos;
}

// Moves one "?key=value" or "&key=value" from the front of the text into `params`. Returns false if the text doesn't
// begin with one.
bool processNextParam(Value& params, std::string_view& text) {
  if (!text.starts_with('?') && !text.starts_with('&')) return false;
  size_t equals = text.find('=', 1);
  // A piece without "=" or with an empty key ends the parsing, as does an empty value below.
  if (equals == std::string_view::npos || equals == 1) return false;
  size_t end = std::min(text.find('&', equals + 1), text.size());
  if (end == equals + 1) return false;
  params.set(text.substr(1, equals - 1), text.substr(equals + 1, end - equals - 1));
  // From "&viewType=popup&tabType=2" this leaves "&tabType=2" for the next call.
  text.remove_prefix(end);
  return true;
}

// The map is created on first use, so registering works even while other static objects are being
// set up. `std::less<>` allows a search by `string_view` without building a string.
std::map<std::string, TryEnter, std::less<>>& entrances() {
  static std::map<std::string, TryEnter, std::less<>> registered;
  return registered;
}

std::map<std::string_view, ViewAreaEntry::Check>& checks() {
  static std::map<std::string_view, ViewAreaEntry::Check> registered;
  return registered;
}

}  // namespace

// The map keeps only a view of the name, so the text must live as long as the program, as a
// literal does.
void setCheck(const char* viewName, LinkAnswer (*check)(URLContext&, const Value&)) { checks()[viewName] = check; }

Link resolveUrlWithUserData(std::string_view url) {
  url = trim(url);
  if (!url.starts_with(kScheme)) return {};
  url.remove_prefix(kScheme.size());
  size_t length = static_cast<size_t>(std::find_if_not(url.begin(), url.end(), isNameLetter) - url.begin());
  Ref<UrlEntry> entry = createViewEntry(url.substr(0, length));
  if (!entry) return {};
  url.remove_prefix(length);
  Value params = Value::map();
  // Stops at the first piece that is no parameter. The rest is ignored, and the link stays valid
  // with what was read.
  while (processNextParam(params, url)) {
  }
  return {entry, params};
}

Ref<UrlEntry> createViewEntry(std::string_view viewName) {
  // A null pointer ends the list of modules.
  for (const ModuleRecord* const* module = kAllModules; *module; ++module)
    for (const ModuleRecord::View& view : (*module)->views)
      if (view.isLinked && view.name == viewName)
        return make<ViewAreaEntry>(view.name, view.unlockId, checks()[view.name]);
  return {};
}

void setTryEnter(std::string_view viewName, TryEnter tryEnter) {
  entrances().insert_or_assign(std::string(viewName), std::move(tryEnter));
}

const TryEnter& getTryEnter(std::string_view viewName) {
  // Returned for views without an entrance function, so that the reference stays valid and callers
  // just test whether it is empty.
  static const TryEnter kNone;
  auto found = entrances().find(viewName);
  return found == entrances().end() ? kNone : found->second;
}

}  // namespace UrlEntryManage

void openUrl(URLContext& context, std::string_view url, const Value& extraData) {
  if (url.starts_with("http://") || url.starts_with("https://")) {
    app::openUrl(url);
    return;
  }
  UrlEntryManage::Link link = UrlEntryManage::resolveUrlWithUserData(url);
  if (!link) {
    // Links also come from the server, which may be newer than the game and know other views.
    if (url.starts_with("view://")) context.dispatch(ShowTipEvent(Strings::get("Link_Unknown")));
    return;
  }
  if (LinkAnswer answer = link.entry->checkEnabled(context, link.params))
    link.entry->response(context, link.params, extraData);
  else if (!answer.tip.empty())
    context.dispatch(ShowTipEvent(answer.tip));
}
