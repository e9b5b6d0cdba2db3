#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Callback.h"

// Loads the picture sheets that a skeleton needs, before the skeleton is shown. Skeletons are named by their file:
// "H026.skel".
namespace AnimLoadUtils {

// Returns the skeleton's sheets, which "AnimMainfest.json" lists; the build writes that file beside the game tables. A
// skeleton that isn't listed, for instance a downloaded one, has the sheet of its own name, if that exists.
std::vector<std::string> findSheets(std::string_view skeletonFile);

// Loads the sheets and the skeleton at once, for loading tasks.
void preLoadSkeletonAnimation(std::string_view skeletonFile);
// Loads the sheets in the background, then the skeleton, and calls the handler with the skeleton's path. Only the
// handler of the latest call is called.
void asyncLoadSkeletonAnimation(std::string_view skeletonFile, Callback<void(const std::string& path)> handler);
// Loads the sheets in the background. Each call gets its callback, also if another call follows: at once if the
// skeleton has no sheets.
void loadInBackground(std::string_view skeletonFile, Callback<void()> done);

}  // namespace AnimLoadUtils
