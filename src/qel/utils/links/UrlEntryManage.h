#pragma once

#include <string_view>

#include "qel/utils/links/UrlEntry.h"

// Links that point the player at screens: "view://chatMainView&viewType=popup&tabType=2". They stand in
// tables, in texts and behind buttons. Which views may be linked says their module file.
namespace UrlEntryManage {

struct Link {
  Ref<UrlEntry> entry;
  // Texts as written; they read as numbers where one is wanted.
  Value params;
  explicit operator bool() const { return !entry.empty(); }
};

// Nothing when it isn't such a link or the view can't be linked.
Link resolveUrlWithUserData(std::string_view url);
// The entry of a view; nothing when it can't be linked.
Ref<UrlEntry> createViewEntry(std::string_view viewName);

// Takes the way over for one view: it may ask the server first, add data, or refuse. `gotoView` opens the
// view with the link's parameters and the given data; it is empty when the link says no `viewType`.
using TryEnter = Callback<void(URLContext& context, const Value& data, const Callback<void(Value)>& gotoView)>;
void setTryEnter(std::string_view viewName, TryEnter tryEnter);
const TryEnter& getTryEnter(std::string_view viewName);
// For a view whose links name things that may be locked themselves.
void setCheck(const char* viewName, LinkAnswer (*check)(URLContext& context, const Value& params));

}  // namespace UrlEntryManage

// Follows any link: opens the view, or tells the player why not; web addresses open in the browser. A function
// under `delegate` in the extra data hears what a popup is closed with.
void openUrl(URLContext& context, std::string_view url, const Value& extraData = {});
