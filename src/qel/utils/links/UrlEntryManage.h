#pragma once

#include <string_view>

#include "qel/utils/links/UrlEntry.h"

// Links that lead the player to screens: "view://chatMainView&viewType=popup&tabType=2". They stand in tables, in texts
// and behind buttons. A view can be linked if its module says `.linked()` after it.
namespace UrlEntryManage {

struct Link {
  Ref<UrlEntry> entry;
  // All values are texts; `asInt` reads them as numbers.
  Value params;
  explicit operator bool() const { return !entry.empty(); }
};

// Returns an empty link if the text is no "view://" link, or if its view can't be linked.
Link resolveUrlWithUserData(std::string_view url);
// Returns the entry of a view, or null if the view can't be linked.
Ref<UrlEntry> createViewEntry(std::string_view viewName);

// A function that runs when a link leads to its view, in place of opening the view. It may ask the server first, add
// data, or refuse. `gotoView` opens the view with the link's parameters and the given data; it is empty if the link has
// no `viewType`.
using TryEnter = Callback<void(URLContext& context, const Value& data, const Callback<void(Value)>& gotoView)>;
void setTryEnter(std::string_view viewName, TryEnter tryEnter);
const TryEnter& getTryEnter(std::string_view viewName);
// Sets a check of the link's parameters, for views whose links name things that may be locked themselves.
void setCheck(const char* viewName, LinkAnswer (*check)(URLContext& context, const Value& params));

}  // namespace UrlEntryManage

// Follows a link: opens the view, or shows a toast that says why not. Web addresses open in the browser. If a popup
// opens, the function {`delegate`} in `extraData` gets the data that it closes with. `extraData` may also hold a
// `wayBack`, which the view gets; other fields only reach a `TryEnter`.
void openUrl(URLContext& context, std::string_view url, const Value& extraData = {});
